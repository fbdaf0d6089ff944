#include "sample/Operations.h"

namespace sample {
namespace {

const Operations kProfile{
    {"user.php?do=EditNickName",
     [](Call& call) {
       const std::string name = call["NickName"];
       if (name.find_first_not_of(' ') == name.npos) throw Refusal("A name needs at least one letter.");
       call.player.profile().set("NickName", name);
       call.player.profile().set("Sex", call["Sex"] == "1" ? 1 : 0);
       call.game.Data("login.php?do=PassportLogin").set("isSetNick", 0);
       call.game.Answer("accounts").set("newHero", false);
     }},
};

}  // namespace
}  // namespace sample
