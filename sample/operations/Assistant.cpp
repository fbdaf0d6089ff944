/*
 * Stores the mood named in the request in the profile and answers with the Interaction data.
 */
#include "sample/Operations.h"

namespace sample {
namespace {

const Operations kAssistant{
    {"kanban.php?do=KanBanConf",
     [](Call& call) {
       call.player.profile().set("moodValue", Json(call["Mood"]).integer());
       call.answer.set("data", call.game.Data("kanban.php?do=Interaction"));
     }},
};

}  // namespace
}  // namespace sample
