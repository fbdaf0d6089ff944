/*
 * Answers two requests about bags: one looks up what a bag holds, the other opens a number of
 * them. Opening settles the awards first, so a bad choice is refused before TakeItem removes
 * anything; the awards are then given once for each bag.
 */
#include "sample/Operations.h"
#include "sample/world/Belongings.h"

namespace sample {
namespace {

constexpr int kExperience = 5000;  // in one diary

// What a bag gives: all that is certain, or the one that the player has chosen.
Json AwardsOf(Call& call, const Json& bag) {
  if (bag["Type"].text() == "3" || call["PropNumConsume"] != "1") return bag["FixedAward"];
  const std::string chosen = call["PropFixedIndexConsume"];
  // An index that cannot be read falls back to -1 instead of 0, so that it does not pass for the
  // first award.
  const Json award = bag["FixedAward"][Json(chosen).integer(-1)];
  if (!award) throw Complaint("the bag has no award " + chosen);
  return Json::Array({award});
}

const Operations kItems{
    {"prop.php?do=GetUserFixedPropInfo",
     [](Call& call) {
       const Json bag = call.answer["data"][call["PropId"]];
       if (!bag) throw Refusal("That is no bag.");
       call.answer.set("data", bag);
     }},
    {"prop.php?do=ConsumeUserPropByType",
     [](Call& call) {
       const std::string id = call["PropIdConsume"];
       const std::int64_t count = Json(call["PropNumConsume"]).integer();
       if (count < 1) throw Refusal("You do not have that many.");
       const Json bag = call.game.Data("prop.php?do=GetUserFixedPropInfo")[id];
       const Json awards = bag ? AwardsOf(call, bag) : Json::Array();
       TakeItem(call.game, id, count);
       for (std::int64_t i = 0; i < count; ++i) Give(call.game, awards);
       // Experience comes on top of the awards: three of these give 15000.
       if (id == "100000") GiveExp(call.game, kExperience * count);
       call.answer.set("data", Json::Object({{"Award", awards}}));
     }},
};

}  // namespace
}  // namespace sample
