#include <fmt/chrono.h>

#include <ctime>

#include "sample/Now.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

constexpr const char* kProfileOf = "peruser.php?do=GetUserInfo";

std::string Ago(std::time_t seconds) {
  return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::localtime(Now() - seconds));
}

std::string Percent(std::int64_t part, std::int64_t all) {
  return fmt::format("{}%", all ? 100 * part / all : 0);
}

// The seasoned player's figures stand in his answer; a newcomer's are counted.
void ShowOwn(Game& game, Json shown) {
  shown.set("LastLoginDate", Ago(0));
  if (!game.Data("ledger")["newcomer"].flag()) return;
  std::int64_t stars = 0;
  for (const Json stage : game.Data("mapstage.php?do=GetUserMapStages"))
    stars += stage["FinishedStage"].integer();
  std::int64_t collected = 0, all = 0;
  for (const Json id : game.Data("card.php?do=GetUserCardIds")["CardIds"])
    collected += FillsAlbum(TableCard(game, id.text()));
  for (const Json card : game.Data("card.php?do=GetAllCard")["Cards"]) all += FillsAlbum(card);
  const Json others = Others(game);
  const std::int64_t level = game.player().Amount("Level"), won = game.player().Amount("Win"),
                     behind = std::ranges::count_if(
                         others, [&](const Json& one) { return one["Level"].integer() < level; });
  shown.set("mapStar", stars);
  shown.set("FriendNum", std::ssize(game.Data("friend.php?do=GetFriends")["Friends"]));
  shown.set("ArenaRank", game.player().Amount("Rank"));
  shown.set("IllusNum", collected);
  shown.set("IllusRate", Percent(collected, all));
  shown.set("ArenaRate", Percent(won, won + game.player().Amount("Lose")));
  shown.set("UserRank", std::ssize(others) - behind + 1);
  shown.set("UserBeat", Percent(behind, std::ssize(others)));
}

// What somebody has made of his own profile, as others see it: with the cards themselves.
Json SeenByOthers(Game& owner) {
  Json shown = owner.Data(kProfileOf).clone();
  ShowOwn(owner, shown);
  for (Json box : shown["Boxs"]) {
    Json cards = Json::Array();
    for (const Json card : box["Cards"]) cards.push(OwnedCard(owner, card["UserCardId"].text()));
    box.set("Cards", cards);
  }
  return shown;
}

// Players without a client have the same profile, but for their names, levels and faces.
void ShowPlayer(Call& call) {
  if (call["tuid"] == call.player.id()) return ShowOwn(call.game, call.answer["data"]);
  Game* owner = call.game.PlayedBy(call["tuid"]);
  Json shown = owner ? SeenByOthers(*owner) : call.game.Answer("visited")["data"].clone();
  if (!owner) shown.set("LastLoginDate", Ago(3 * 3600));
  const Json known =
      owner ? Someone(*owner, call["tuid"]) : Find(call.game.Data("players"), "Uid", call["tuid"]);
  shown.set("NickName", known["NickName"].text("A stranger"));
  shown.set("UserLevel", known["Level"].integer(20));
  shown.set("Avatar", known["Avatar"].text("0"));
  shown.set("Sex", known["Sex"].text("0"));
  call.answer.set("data", shown);
}

// "1_50001|2_0": a card for each box, or none.
void SelectCards(Call& call) {
  const std::string chosen = "|" + call["Id_Str"] + "|";
  for (Json box : call.game.Data(kProfileOf)["Boxs"]) {
    const std::string id = "|" + box["Id"].text() + "_";
    const std::size_t at = chosen.find(id);
    if (at == chosen.npos) continue;
    const std::size_t card = at + id.size();
    const std::string owned = chosen.substr(card, chosen.find('|', card) - card);
    box.set("Cards", owned == "0" ? Json::Array() : Json::Array({Json::Object({{"UserCardId", owned}})}));
  }
}

void BearTitle(Call& call) {
  for (Json title : call.game.Data("user.php?do=GetGlory")) {
    const bool chosen = title["Glory"].text() == call["glory"];
    if (chosen && title["Hold"].text() != "1") throw Refusal("This title is not yours yet.");
    title.set("Default", chosen ? "1" : "0");
    if (!chosen) continue;
    const Json borne = Json::Object({{"defaultGlory", title["GloryName"]}, {"Color", title["Color"]}});
    call.player.profile().set("UserGlory", borne);
    call.game.Data(kProfileOf).set("UserGlory", borne);
  }
}

void Count(Call& call, const char* counter) {
  Json today = call.game.Data("user.php?do=GetChangeNickCash");
  today.set(counter, std::to_string(today[counter].integer() + 1));
}

const Operations kProfile{
    {kProfileOf, ShowPlayer},
    {"peruser.php?do=SelectCard", SelectCards},
    {"user.php?do=SetGlory", BearTitle},
    {"user.php?do=EditAvatar", [](Call& call) { call.player.profile().set("Avatar", call["Avatar"]); }},
    {"user.php?do=TryChangeNick", [](Call& call) { Count(call, "TryChangeByDay"); }},
    {"user.php?do=ChangeNick",
     [](Call& call) {
       call.player.Pay("Cash", call.game.Data("user.php?do=GetChangeNickCash")["Cash"].integer());
       call.player.profile().set("NickName", call["NickName"]);
       Count(call, "ChangeSuccessByDay");
     }},
    {"friend.php?do=DelFriend",
     [](Call& call) {
       if (!Remove(call.game.Data("friend.php?do=GetFriends")["Friends"], "Uid", call["FUid"]))
         throw Refusal("That is no friend of yours.");
     }},
    // The code "LANTERN" is good once.
    {"activityCode.php?do=GetActiveCodeReward",
     [](Call& call) {
       Json used = call.game.Answer("accounts")["usedCodes"];
       if (call["Gscode"] != "LANTERN") return call.answer.set("errorcode", 10);
       if (used[0]) return call.answer.set("errorcode", 30);
       used.push("LANTERN");
       call.player.Gain("DragonGlass", 5);
       call.answer.set("errorcode", 0);
       call.answer.set("DragonGlass", "5");
       call.answer.set("Cash", "0");
     }},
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
