#include "sample/Operations.h"

namespace sample {
namespace {

constexpr int kNightmareLevels = 40;

const Operations kCampaign{
    // The nightmare maps are the story maps with stronger opponents.
    {"mapstagehard.php?do=GetMapStageALL",
     [](Call& call) {
       const Json maps = call.game.Data("mapstage.php?do=GetMapStageALL").clone();
       for (Json map : maps) {
         map.set("OpenStatus", 1);
         for (const Json stage : map["MapStageDetails"])
           for (Json level : stage["Levels"])
             level.set("HeroLevel", level["HeroLevel"].integer() + kNightmareLevels);
       }
       call.answer.set("data", maps);
     }},
};

}  // namespace
}  // namespace sample
