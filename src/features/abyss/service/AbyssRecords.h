/*
 * Gives the JSON answers of the abyss service typed records. A record wraps one JSON object, and
 * its getters look a member up by key when they are called, so what UserAbyssData writes into that
 * JSON shows at the next read. Nested records and lists are built anew from OriginalData() on each
 * call; to keep one is to keep a view of the data of that moment. The enums carry the numbers that
 * the service sends, so their values are part of the protocol.
 */
#pragma once

#include <algorithm>
#include <map>

#include "data/static/Record.h"

// What the abyss service answers. The xeno front shares its awards of ranks.
namespace abyss {

// Wraps each item in a T, in the order of the service. T needs a constructor that takes the JSON
// of one item.
template <class T>
std::vector<T> ListOf(const Json& list) {
  std::vector<T> all;
  for (Json item : list) all.emplace_back(item);
  return all;
}

// The members of an object whose keys are numbers, the smallest first.
template <class T>
std::vector<T> ByKey(const Json& map) {
  // Sorted as numbers, since as text "10" would come before "2". UserAbyssData::DeepestCleared
  // relies on this order. A multimap keeps both members if two keys read as the same number, such
  // as "1" and "01".
  std::multimap<std::int64_t, Json> sorted;
  for (auto [key, value] : map.members()) sorted.emplace(Json(key).integer(), value);
  std::vector<T> all;
  for (const auto& [key, value] : sorted) all.emplace_back(value);
  return all;
}

// An award, a price or a good. The value is an amount of money, or the id of a thing.
class AbyssCommonAwardData : public Record {
 public:
  using Record::Record;
  // Decides how the other two are read. For crystals and prayer stones UserAbyssData::Pay takes
  // AwardValue as the amount. For an item AwardValue is the id and AwardNum how many, so value 7
  // with number 2 costs two of item 7.
  int AwardType() const { return Whole("AwardType"); }
  int AwardValue() const { return Whole("AwardValue"); }
  int AwardNum() const { return Whole("AwardNum"); }
};

// The story that the hub tells.
class AbyssStoreData : public Record {
 public:
  using Record::Record;
  std::string desc_main() const { return Text("desc_main"); }
  std::string desc_sub() const { return Text("desc_sub"); }
};

// A layer of the season.
class AbyssRecordsData : public Record {
 public:
  using Record::Record;
  // Counted from 0, so a cleared layer is 2. They are compared with state() as it was sent, so a
  // new name must not shift the others.
  enum State { Locked, Open, Cleared };
  std::string name() const { return Text("name"); }
  // Also the key of the layer within the season: UserAbyssData::BookBattle stores level 4 under
  // "4".
  int level() const { return Whole("level"); }
  int state() const { return Whole("state"); }
  int best_record() const { return Whole("best_record"); }
  int low_abcrystal() const { return Whole("low_abcrystal"); }
};

// Cards that help when they are in the default deck.
class DestinyCardConfigData : public Record {
 public:
  using Record::Record;
  int enhance_spell() const { return Whole("enhance_spell"); }
  // UserAbyssData::AbyssAdditonRate multiplies it by the number of different resource cards in the
  // deck: 5 with three of them gives 15 percent.
  int resource_rate() const { return Whole("resource_rate"); }  // percent a card
  // One of these in the default deck is enough for UserAbyssData::isOpenTianxuan.
  std::vector<int> enhance_cards() const { return Wholes("enhance_cards"); }
  std::vector<int> resource_cards() const { return Wholes("resource_cards"); }
};

// A card or a contract of the enemy.
class AbyssCardsData : public Record {
 public:
  using Record::Record;
  int CardId() const { return Whole("CardId"); }
  int Attack() const { return Whole("Attack"); }
  int HP() const { return Whole("HP"); }
  int ContractCondition() const { return Whole("ContractCondition"); }
  std::string SkillNew() const { return Text("SkillNew"); }
};

class AbyssRunesData : public Record {
 public:
  using Record::Record;
  int RuneId() const { return Whole("RuneId"); }
};

// A stage of a run.
class AbyssLayerInstanceStagesData : public Record {
 public:
  using Record::Record;
  enum Events { Blessing = 1, Disturbance = 2 };  // what follows a win
  int stage_id() const { return Whole("stage_id"); }
  int base_abcrystal() const { return Whole("base_abcrystal"); }
  bool passed() const { return Flag("passed"); }
  std::string nickname() const { return Text("nickname"); }
  // A stage may carry several events, so the whole list is searched: with 1 and 2 in it, both
  // Blessing and Disturbance are found.
  bool HasEvent(int code) const { return std::ranges::count(Wholes("event"), code) > 0; }
  std::vector<AbyssCardsData> enemy_cards() const {
    return ListOf<AbyssCardsData>(OriginalData()["enemy_cards"]);
  }
  std::vector<AbyssCardsData> enemy_contracts() const {
    return ListOf<AbyssCardsData>(OriginalData()["enemy_contracts"]);
  }
  std::vector<AbyssRunesData> enemy_runes() const {
    return ListOf<AbyssRunesData>(OriginalData()["enemy_runes"]);
  }
  std::vector<int> enemy_equipspells() const { return Wholes("enemy_equipspells"); }
};

// A blessing on offer.
class playerBuffOptionsWithState : public Record {
 public:
  using Record::Record;
  int id() const { return Whole("id"); }
  bool New() const { return Flag("state"); }
};

// A run through one layer.
class AbyssLayerInstanceData : public Record {
 public:
  using Record::Record;
  int level() const { return Whole("level"); }
  int number() const { return Whole("number"); }  // fights used
  int base_abcrystal() const { return Whole("base_abcrystal"); }
  int enhance_abcrystal() const { return Whole("enhance_abcrystal"); }
  // So 125 stands for 12.5 percent. A refresh of the offer brings its own rate, which
  // UserAbyssData::BookRefresh copies together with special_pool.
  int rate() const { return Whole("rate"); }  // of an exceptional blessing, in tenths of a percent
  bool special_pool() const { return Flag("special_pool"); }
  std::vector<int> modifiers_enemy() const { return Wholes("modifiers_enemy"); }
  std::vector<int> ins_buff_player() const { return Wholes("ins_buff_player"); }
  std::vector<AbyssLayerInstanceStagesData> stages() const {
    return ListOf<AbyssLayerInstanceStagesData>(OriginalData()["stages"]);
  }
  // UserAbyssData::BookRefresh replaces this list, and BookChoice takes it out of the run, so it
  // stands there while a choice is pending.
  std::vector<playerBuffOptionsWithState> player_buff_options_with_state() const {
    return ListOf<playerBuffOptionsWithState>(OriginalData()["player_buff_options_with_state"]);
  }
};

// The player's season.
class AbyssData : public Record {
 public:
  using Record::Record;
  DestinyCardConfigData destiny_card_config() const {
    return DestinyCardConfigData(OriginalData()["destiny_card_config"]);
  }
  AbyssStoreData story() const { return AbyssStoreData(OriginalData()["story"]); }
  // A view of the run stored within the season. UserAbyssData takes the key out when the player
  // retreats, so test the record before relying on its numbers.
  AbyssLayerInstanceData layer_instance() const {
    return AbyssLayerInstanceData(OriginalData()["layer_instance"]);
  }
  // The smallest layer first. BookBattle writes to this same path, so a layer that has just been
  // cleared shows here at the next call.
  std::vector<AbyssRecordsData> layers() const {
    return ByKey<AbyssRecordsData>(OriginalData()["layer_records"]["records"]);
  }
  int abcrystal() const { return Whole("abcrystal"); }
  // The crystals of a finished run are added here as well as to abcrystal, while a purchase lowers
  // abcrystal alone.
  int abcrystal_week() const { return Whole("abcrystal_week"); }
  int abcrystal_week_limit() const { return Whole("abcrystal_week_limit"); }
  int energy() const { return Whole("energy"); }
  int energy_limit() const { return Whole("energy_limit"); }
  int next_energy_cost() const { return Whole("next_energy_cost"); }
  int energy_delta() const { return Whole("energy_delta"); }
  int energy_restore() const { return Whole("energy_restore"); }
  int consume_energy() const { return Whole("consume_energy"); }
  int next_update_seconds() const { return Whole("next_update_seconds"); }
  int nob_limits() const { return Whole("nob_limits"); }  // fights that a run allows
  int item_limit() const { return Whole("item_limit"); }
  int itemid() const { return Whole("itemid"); }  // pays for new blessings
  int item_count() const { return Whole("item_count"); }
  int next_refresh_cost() const { return Whole("next_refresh_cost"); }
  int refresh_item_count() const { return Whole("refresh_item_count"); }
  std::string challenge_end_time() const { return Text("challenge_end_time"); }
  std::vector<int> theme_ids() const { return Wholes("theme_ids"); }
  bool show_theme() const { return Flag("show_theme"); }  // the player has seen it
};

// How a run stands after a battle, or when it was given up.
class LayerComplete : public Record {
 public:
  using Record::Record;
  // Counted from 1, unlike the states of a layer: cleared is 1 here and 2 there. Cleared and Lost
  // end the run and have its crystals booked; after GoesOn nothing is credited yet.
  enum State { Cleared = 1, Lost, GoesOn };
  int state() const { return Whole("state"); }
  int extra_abcrystal() const { return Whole("extra_abcrystal"); }
  int loss_abcrystal() const { return Whole("loss_abcrystal"); }
  int base_abcrystal() const { return Whole("base_abcrystal"); }
  int enhance_abcrystal() const { return Whole("enhance_abcrystal"); }
  int fight_num() const { return Whole("fight_num"); }
  bool new_record() const { return Flag("new_record"); }
  bool new_product() const { return Flag("new_product"); }
  bool energy_restore() const { return Flag("energy_restore"); }
  std::vector<AbyssCommonAwardData> awards() const {
    return ListOf<AbyssCommonAwardData>(OriginalData()["awards"]);
  }
  std::vector<AbyssRecordsData> records() const { return ByKey<AbyssRecordsData>(OriginalData()["records"]); }
};

// The answer to a battle. As long as the battle is undecided it has no layer_complete, and
// UserAbyssData::BookBattle then leaves the season untouched. Otherwise the run, the current layer
// and the records of the summary are all stored.
class BattleResult : public Record {
 public:
  using Record::Record;
  LayerComplete layer_complete() const { return LayerComplete(OriginalData()["layer_complete"]); }
  AbyssLayerInstanceData layer_instance() const {
    return AbyssLayerInstanceData(OriginalData()["layer_instance"]);
  }
  AbyssRecordsData cur_layer() const { return AbyssRecordsData(OriginalData()["cur_layer"]); }
};

// An entry of the diary.
class ExperienceModifiersAndBuff : public Record {
 public:
  using Record::Record;
  int id() const { return Whole("id"); }
  bool exist() const { return Flag("exist"); }
};

class ExperienceResp : public Record {
 public:
  using Record::Record;
  std::vector<ExperienceModifiersAndBuff> modifiers() const {
    return ListOf<ExperienceModifiersAndBuff>(OriginalData()["modifiers"]);
  }
  std::vector<ExperienceModifiersAndBuff> ins_buffs() const {
    return ListOf<ExperienceModifiersAndBuff>(OriginalData()["ins_buffs"]);
  }
};

// A row of the ranking. The same record serves for the player's own row in GetRankResp and for his
// rank in AbyssSettleData.
class RankData : public Record {
 public:
  using Record::Record;
  int group_id() const { return Whole("group_id"); }
  int level() const { return Whole("level"); }
  int number() const { return Whole("number"); }
  int rank() const { return Whole("rank"); }
  int serve_rank() const { return Whole("serve_rank"); }
  std::string nickname() const { return Text("nickname"); }
  std::string avatar() const { return Text("avatar"); }
  std::string glory() const { return Text("glory"); }
  std::string sex() const { return Text("sex"); }
  std::string serve_name() const { return Text("serve_name"); }
  std::string limit() const { return Text("limit"); }
  std::string group_name() const { return Text("group_name"); }
};

// Game servers that are ranked together.
class RankGroup : public Record {
 public:
  using Record::Record;
  int id() const { return Whole("id"); }
  std::string name() const { return Text("name"); }
  Json members() const { return OriginalData()["members"]; }
};

// The answer to GetRank: the groups sorted by their numbers, the rows in the order of the service,
// and the player's own row apart from them.
class GetRankResp : public Record {
 public:
  using Record::Record;
  std::vector<RankGroup> groups() const { return ByKey<RankGroup>(OriginalData()["groups"]); }
  std::vector<RankData> rank() const { return ListOf<RankData>(OriginalData()["rank"]); }
  RankData my() const { return RankData(OriginalData()["my"]); }
  std::string rank_time() const { return Text("rank_time"); }
};

// What a range of ranks is awarded.
class AbyssRankAwardData : public Record {
 public:
  using Record::Record;
  int rank_start() const { return Whole("rank_start"); }
  int rank_end() const { return Whole("rank_end"); }
  std::vector<AbyssCommonAwardData> awards() const {
    return ListOf<AbyssCommonAwardData>(OriginalData()["awards"]);
  }
};
using AbyssSettleAwardsData = AbyssRankAwardData;

class AbyssRankAwardsData : public Record {
 public:
  using Record::Record;
  std::vector<AbyssRankAwardData> rank_awards() const {
    return ListOf<AbyssRankAwardData>(OriginalData()["rank_awards"]);
  }
  int my() const { return Whole("my"); }
};

// The end of the last season.
class AbyssSettleData : public Record {
 public:
  using Record::Record;
  bool need_settle() const { return Flag("need_settle"); }
  RankData rank() const { return RankData(OriginalData()["rank"]); }
  AbyssRankAwardData awards() const { return AbyssRankAwardData(OriginalData()["awards"]); }
};

// A good of the shop.
class CargoProductsData : public Record {
 public:
  using Record::Record;
  enum State { OnSale, Sealed, TooDeep };
  // Not the numbers of AbyssServiceController::Payment: prayer stones are 1 here and 2 there. For
  // a unit outside these two, UserAbyssData::HeldFor answers the largest number there is.
  enum Unit { Crystals, PrayerStones };
  int id() const { return Whole("id"); }
  int unlock_level() const { return Whole("unlock_level"); }
  int recall_time() const { return Whole("recall_time"); }  // seconds on sale; 0: withdrawn, below: for good
  int pricing_unit() const { return Whole("pricing_unit"); }
  int price_raw() const { return Whole("price_raw"); }
  int price_discount() const { return Whole("price_discount"); }
  int quantity() const { return Whole("quantity"); }  // 0 is any number
  // UserAbyssData::BookPurchase raises it in place: buying 2 at a count of 3 makes it 5 without
  // another GetCargo.
  int count() const { return Whole("count"); }
  int state() const { return Whole("state"); }
  std::string name() const { return Text("name"); }
  std::string description() const { return Text("description"); }
  // Left as raw JSON, since BookPurchase passes it on to FetchAwards.
  Json product() const { return OriginalData()["product"]; }
};

// A grade of the shop.
class CargoConfigData : public Record {
 public:
  using Record::Record;
  int unlock_level() const { return Whole("unlock_level"); }
  std::string unlock_time() const { return Text("unlock_time"); }
  // Any state but 1 counts as open. This is the state of the grade; that of a good follows
  // CargoProductsData::State, where 1 is sealed.
  bool closed() const { return Whole("state") == 1; }
  std::vector<CargoProductsData> products() const {
    return ListOf<CargoProductsData>(OriginalData()["products"]);
  }
};

// The notice of the season.
class GetBannerResp : public Record {
 public:
  using Record::Record;
  std::string banner_address() const { return Text("banner_address"); }
  std::string main_award() const { return Text("main_award"); }
  std::string rank_section() const { return Text("rank_section"); }
  std::vector<AbyssCommonAwardData> awards() const {
    return ListOf<AbyssCommonAwardData>(OriginalData()["awards"]);
  }
};

}  // namespace abyss
