#include "sample/Operations.h"

namespace sample {
namespace {

constexpr int kExperience = 5000;  // in one diary

// What a bag gives: all that is certain, or the one that the player has chosen.
Json AwardsOf(Call& call, const Json& bag) {
  if (bag["Type"].text() == "3" || call["PropNumConsume"] != "1") return bag["FixedAward"];
  const std::string chosen = call["PropFixedIndexConsume"];
  const Json award = bag["FixedAward"][Json(chosen).integer(-1)];
  if (!award) throw Complaint("the bag has no award " + chosen);
  return Json::Array({award});
}

void Learn(Call& call, std::int64_t experience) {
  call.player.Gain("Exp", experience);
  Json profile = call.player.profile();
  for (const Json& level : call.game.Data("prop.php?do=GetUserExpInfo")["LevelInfo"]) {
    if (level["Exp"].integer() > profile["Exp"].integer()) {
      profile.set("NextExp", level["Exp"]);
      break;
    }
    profile.set("Level", level["Level"]);
    profile.set("PrevExp", level["Exp"]);
  }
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
       for (Json owned : call.game.Data("prop.php?do=GetUserProps")["Props"]) {
         const std::int64_t left = owned["Cnt"].integer() - count;
         if (owned["PropId"].text() != id || count < 1 || left < 0) continue;
         const Json bag = call.game.Data("prop.php?do=GetUserFixedPropInfo")[id];
         call.answer.set("data", Json::Object({{"Award", bag ? AwardsOf(call, bag) : Json::Array()}}));
         if (id == "100000") Learn(call, kExperience * count);
         owned.set("Cnt", std::to_string(left));
         return;
       }
       throw Refusal("You do not have that many.");
     }},
};

}  // namespace
}  // namespace sample
