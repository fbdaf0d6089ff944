/*
 * Keeps the client's copy of the season in step with the service. After an operation its Book
 * method takes the answer and writes the changes into the JSON behind abyssData, mostly by Put,
 * Add and Copy; prayer stones and the count of the refresh item are kept outside it. Some answers
 * carry new totals, which are copied, others gains and prices, which are added or subtracted, so
 * booking one of those twice would count it twice.
 */
#include "features/abyss/service/UserAbyssData.h"

#include "core/Session.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardData.h"
#include "features/abyss/Rules.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/TakeAwards.h"

using namespace abyss;

namespace {

// Both are static and outlive a session, so without this the next player to sign in would start
// with the season of the last one.
const AtSignOut kForget([] {
  UserAbyssData::abyssData = {};
  UserAbyssData::refreshBuffPropIdCnt = 0;
});

constexpr std::string_view kOffer = "player_buff_options_with_state";

Json Season() {
  return UserAbyssData::abyssData.OriginalData();
}

// The record comes by value, yet the change reaches the stored season, as copies of a Json share
// their data. An empty value removes the key.
void Put(Json record, std::string_view key, const Json& value) {
  if (!record.isObject()) return;
  if (value)
    record.set(key, value);
  else
    record.erase(key);
}

void Add(const Json& record, std::string_view key, std::int64_t amount) {
  Put(record, key, record[key].integer() + amount);
}

// A key that the source lacks is removed from the target, not left at its old value, so name only
// keys that the answer is meant to carry.
void Copy(const Json& from, const Json& to, std::initializer_list<std::string_view> keys) {
  for (std::string_view key : keys) Put(to, key, from[key]);
}

void CopyRefreshCounters(const Json& data) {
  Copy(data, Season(),
       {"item_limit", "itemid", "item_count", "next_refresh_cost", "refresh_item_count",
        "refresh_stone_count"});
}

void Gain(const Json& awards) {
  for (const auto& award : ListOf<AbyssCommonAwardData>(awards)) {
    if (award.AwardType() == award::kAbyssEnergy) Add(Season(), "energy", award.AwardValue());
    if (award.AwardType() == award::kAbyssCrystals) Add(Season(), "abcrystal", award.AwardValue());
  }
}

void Pay(const Json& consume) {
  const AbyssCommonAwardData price(consume);
  if (price.AwardType() == award::kInoriStones) {
    UserData::Info()->SetInoriStone(UserData::Info()->InoriStone() - price.AwardValue());
  } else if (price.AwardType() == award::kAbyssCrystals) {
    // Widened before the sign is turned, so that even the smallest int can be negated.
    Add(Season(), "abcrystal", -std::int64_t{price.AwardValue()});
  } else if (price.AwardType() == award::kItem && price.AwardValue() == UserAbyssData::abyssData.itemid()) {
    UserAbyssData::refreshBuffPropIdCnt -= price.AwardNum();
  }
}

void EndRun(const LayerComplete& summary) {
  if (!summary) return;
  for (const auto& award : summary.awards()) {
    if (award.AwardType() == award::kAbyssEnergy) Add(Season(), "energy", award.AwardValue());
  }
  Add(Season(), "abcrystal", CrystalsObtained(summary));
  Add(Season(), "abcrystal_week", CrystalsObtained(summary));
  Copy(summary.OriginalData(), Season(), {"abcrystal_week_limit"});
  // Tested first, because Put would erase the present story if the summary brought none.
  if (const Json story = summary.OriginalData()["story"]) Put(Season(), "story", story);
}

// How many of these cards the default deck holds, each once however many copies it has.
int InDefaultDeck(const std::vector<int>& cards) {
  if (!UserData::Info() || !UserData::CardGroup() || !UserData::Cards()) return 0;
  const auto deck = UserData::CardGroup()->GetUserCardGroup(UserData::Info()->DefaultGroup());
  if (!deck) return 0;
  std::vector<std::string> held;
  for (const std::string& id : Text::Split(deck->UserCardIds(), "_")) {
    const UserCardInfo card = UserData::Cards()->GetUserCardInfo(id);
    if (card && card.BaseCard()) held.push_back(card.BaseCard()->CardId());
  }
  // Counts over the cards asked for, not over the deck: with 7, 7 and 9 held, the list 7, 8, 9
  // gives 2. The held ids are text, hence the conversion.
  return static_cast<int>(
      std::ranges::count_if(cards, [&](int id) { return std::ranges::count(held, std::to_string(id)) > 0; }));
}

}  // namespace

AbyssRecordsData UserAbyssData::DeepestCleared() {
  AbyssRecordsData deepest;
  for (const auto& layer : abyssData.layers()) {
    // The layers come sorted by number, so the last match is the deepest. With none cleared the
    // record stays empty.
    if (layer.state() == AbyssRecordsData::Cleared) deepest = layer;
  }
  return deepest;
}

void UserAbyssData::RestAbyssLayerInstanceData(const Json& instance) {
  Put(Season(), "layer_instance", instance);
}

std::string UserAbyssData::GetBuffNameById(int category) {
  // Categories 31 to 33 take the names 1 to 3, so 32 reads CrystalAbyss_BuffName2. Others have no
  // name.
  if (category < 31 || category > 33) return {};
  return Common::FillByKey("CrystalAbyss_BuffName" + std::to_string(category - 30));
}

std::int64_t UserAbyssData::HeldFor(const CargoProductsData& product) {
  if (product.pricing_unit() == CargoProductsData::Crystals) return abyssData.abcrystal();
  if (product.pricing_unit() == CargoProductsData::PrayerStones) return UserData::Info()->InoriStone();
  return std::numeric_limits<std::int64_t>::max();  // only the service knows
}

int UserAbyssData::AbyssAdditonRate() {
  const DestinyCardConfigData destined = abyssData.destiny_card_config();
  return Narrow(BoundedProduct(destined.resource_rate(), InDefaultDeck(destined.resource_cards())));
}

bool UserAbyssData::isOpenTianxuan() {
  return InDefaultDeck(abyssData.destiny_card_config().enhance_cards()) > 0;
}

void UserAbyssData::BookDynamicInfo(const Json& data) {
  if (!data.isObject()) return;
  Copy(data, Season(),
       {"energy", "energy_limit", "next_energy_cost", "buy_count", "next_update_seconds", "energy_restore",
        "consume_energy"});
  CopyRefreshCounters(data);
}

void UserAbyssData::BookEntry(const Json& data) {
  if (!data.isObject()) return;
  RestAbyssLayerInstanceData(data["instance"]);
  Copy(data, Season(), {"energy", "next_update_seconds"});
}

void UserAbyssData::BookEnergy(const Json& data) {
  if (!data.isObject()) return;
  Gain(data["items"]);
  Pay(data["consume"]);
  Copy(data, Season(), {"next_energy_cost"});
  // Checked after Gain, so that the energy just bought counts. At the limit there is nothing left
  // to wait for.
  if (abyssData.energy() >= abyssData.energy_limit()) Put(Season(), "next_update_seconds", 0);
}

void UserAbyssData::BookBattle(const BattleResult& result) {
  const LayerComplete summary = result.layer_complete();
  if (!summary) return;  // the battle was left undecided
  RestAbyssLayerInstanceData(result.layer_instance().OriginalData());
  const Json layers = Season()["layer_records"]["records"];
  if (const auto layer = result.cur_layer()) Put(layers, std::to_string(layer.level()), layer.OriginalData());
  // Runs after the current layer was put, so where both carry the same level, the record of the
  // summary stands. The raw members are used because their keys are needed.
  for (auto [key, layer] : summary.OriginalData()["records"].members()) Put(layers, key, layer);
  if (summary.state() == LayerComplete::Cleared || summary.state() == LayerComplete::Lost) EndRun(summary);
}

void UserAbyssData::BookRetreat(const Json& data) {
  // The run goes even if the answer has no summary; EndRun then credits nothing.
  RestAbyssLayerInstanceData({});
  EndRun(LayerComplete(data["layer_complete"]));
}

void UserAbyssData::BookChoice(const Json& data) {
  // The new run is stored before the offer is removed. The other way round, an offer within it
  // would come back.
  if (data["layer_instance"]) RestAbyssLayerInstanceData(data["layer_instance"]);
  Put(abyssLayerInstanceData().OriginalData(), kOffer, {});  // an empty one would be offered, too
  if (!data.isObject()) return;
  Copy(data, Season(), {"nob_limits"});
  CopyRefreshCounters(data);
}

void UserAbyssData::BookRefresh(const Json& data) {
  if (!data.isObject()) return;
  // Paid before the counters are copied, since Pay compares the price with the itemid that they
  // overwrite.
  Pay(data["consume"]);
  CopyRefreshCounters(data);
  Copy(data, abyssLayerInstanceData().OriginalData(), {kOffer, "rate", "special_pool"});
}

void UserAbyssData::BookPurchase(const Json& data, const CargoProductsData& product, int count) {
  Pay(data["consume"]);
  Gain(data["items"]);
  // Written into the JSON of the product itself, so a list that holds this product shows the new
  // count at once.
  Add(product.OriginalData(), "count", count);
  FetchAwards(product.product());
}

void UserAbyssData::BookSettlement() {
  FetchAwards();
}

// Marks the local copy alone; the service is told by AbyssServiceController::ShowTheme.
void UserAbyssData::BookThemeSeen() {
  Put(Season(), "show_theme", true);
}
