/*
 * Turns the service's JSON answers into the records that the rest of the pass works with. Every
 * Read builds its whole record in one expression and hands nested parts to One, List or Optional
 * with the type of that part, so a BattlePassAllInfo is read from the top down. Many of these
 * initializers are positional and depend on the order in which the header declares the fields.
 * Change differs from the others in keeping a part that was not sent apart from an empty one. The
 * two helpers, remaining and isClaimed, work only on fields already read.
 */
#include "features/battlepass/Records.h"

#include <algorithm>

namespace battlepass {

using namespace rest;

Roleinfo Roleinfo::Read(const Json& json) {
  // Positional: all five fields are 64-bit integers, so a swap here or in the header would still
  // compile and put, say, exp into Level.
  return {Whole(json["level"]), Whole(json["exp"]), Whole(json["exp_cum"]), Whole(json["bpcoins"]),
          Whole(json["vip"])};
}

Confinfo Confinfo::Read(const Json& json) {
  return {Whole(json["level_exp"]),       Whole(json["level_consume"]),  Whole(json["exp_limit"]),
          rest::Text(json["start_time"]), rest::Text(json["left_time"]), rest::Text(json["img_url"])};
}

Daily Daily::Read(const Json& json) {
  // The cast uses the result of Choice as the enumerator's number, so the names must stand in the
  // order of Kind: Daily 0, Seasonly 1, Weekly 2. A new kind has to be added at the same place in
  // both.
  return {.QuestId = Whole(json["quest_id"]),
          .Class = static_cast<Kind>(Choice(json["class"], {"Daily", "Seasonly", "Weekly"})),
          .Type = Whole(json["type"]),
          .Value = Whole(json["value"]),
          .Exp = Whole(json["exp"]),
          .Description = rest::Text(json["description"]),
          .Jump = rest::Text(json["jump"]),
          .Progress = Whole(json["progress"]),
          .Finished = Flag(json["finished"]),
          .Rewared = Flag(json["rewared"]),
          .Awards = List<Award>(json["award"])};
}

Quests Quests::Read(const Json& json) {
  // Qualified because Quests has a member called Daily, which hides the type of that name in here.
  // The four lists share one type, so their order must follow the declaration.
  const auto tasks = List<battlepass::Daily>;
  return {tasks(json["daily"]), tasks(json["weekly"]), tasks(json["seaonly"]), tasks(json["vip_check"])};
}

Product Product::Read(const Json& json) {
  // As with the tasks, both name lists must keep the order of their enums, Period and Frame.
  return {.ProductId = Whole(json["product_id"]),
          .Description = rest::Text(json["description"]),
          .Limit = static_cast<Period>(Choice(json["limit"], {"Day", "Season", "Week"})),
          .Rarity = static_cast<Frame>(Choice(json["rarity"], {"R", "Sr", "Ssr", "Ur"})),
          .UnlockLevel = Whole(json["unlock_level"]),
          .PriceRaw = Whole(json["price_raw"]),
          .PriceDiscount = Whole(json["price_discount"]),
          .Quantity = Whole(json["quantity"]),
          .Award = One<rest::Award>(json["award"]),
          .Finished = Flag(json["finished"]),
          .Newquantity = Flag(json["newquantity"]),
          .Progress = Whole(json["progress"])};
}

std::int64_t Product::remaining() const {
  // A negative count is taken as nothing bought, so the rest can't exceed the stock. With a stock
  // of 5, 3 bought leaves 2, and 7 bought leaves 0 instead of -2.
  const std::int64_t bought = std::max<std::int64_t>(Progress, 0);
  return Quantity > bought ? Quantity - bought : 0;
}

Awardscfg Awardscfg::Read(const Json& json) {
  return {Whole(json["level"]), List<Award>(json["vip0awards"]), List<Award>(json["vip1awards"]),
          List<Award>(json["vip2awards"])};
}

MaxInfo MaxInfo::Read(const Json& json) {
  return {Whole(json["max_level"]), Whole(json["rec_num"]), Whole(json["rec_advancenum"])};
}

LevelAward LevelAward::Read(const Json& json) {
  return {List<battlepass::Awardscfg>(json["awardscfg"]), Wholes(json["rec_normal"]),
          Wholes(json["rec_advanced"]), One<battlepass::MaxInfo>(json["max_info"])};
}

AwardStage AwardStage::Read(const Json& json) {
  return {Whole(json["upg_cum"]), List<Award>(json["awards"])};
}

GlobalAward GlobalAward::Read(const Json& json) {
  return {Whole(json["vip_purchased"]), Whole(json["bpass_level_limit"]), Wholes(json["award_received"]),
          List<AwardStage>(json["award_stages"])};
}

bool GlobalAward::isClaimed(std::size_t stage) const {
  // Stages are counted from 0 here: with 0 and 2 received, stage 1 is still unclaimed. A number
  // received twice does no harm.
  return std::ranges::count(AwardReceived, static_cast<std::int64_t>(stage)) > 0;
}

UpAward UpAward::Read(const Json& json) {
  return {List<Award>(json["award_vip1"]), List<Award>(json["award_vip2"]), Wholes(json["vip1_preview"])};
}

BattlePassAllInfo BattlePassAllInfo::Read(const Json& json) {
  return {
      One<battlepass::Roleinfo>(json["roleinfo"]),      One<battlepass::Confinfo>(json["confinfo"]),
      One<battlepass::Quests>(json["quests"]),          List<Product>(json["stores"]),
      One<battlepass::LevelAward>(json["level_award"]), One<battlepass::GlobalAward>(json["global_award"]),
      One<battlepass::UpAward>(json["up_award"]),       rest::Text(json["week_remaining_time"])};
}

ParticipateServerData ParticipateServerData::Read(const Json& json) {
  return {rest::Text(json["realm"]), rest::Text(json["name"])};
}

Change Change::Read(const Json& json) {
  // What is absent must stay nullopt, because UserBattlePassData::Apply overwrites each part that
  // has a value. An empty product list in place of a missing store would wipe the shop.
  return {Optional<battlepass::Roleinfo>(json["roleinfo"]),
          Optional<battlepass::LevelAward>(json["level_award"]),
          Optional<battlepass::MaxInfo>(json["max_info"]),
          Optional<battlepass::GlobalAward>(json["global_award"]),
          json["store"] ? std::optional(List<Product>(json["store"])) : std::nullopt,
          Whole(json["level_add"]),
          Whole(json["stone_consume"]),
          List<Award>(json["awards"])};
}

}  // namespace battlepass
