/*
 * Works out what a player's profile shows and handles the requests that change it. The table at
 * the end leads each request to its handler, and the handlers write into the game's stored
 * answers, where later requests read them again. ShowPlayer picks between the asker himself,
 * another player with a game here, and one who stands in the lists alone; all three go through
 * Introduce, which fills a record from the lists and rankings. A Json passed by value still refers
 * to the same record, so what a helper sets in "shown" reaches its caller.
 */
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

// A local time that lies this many seconds back: 0 gives the present moment, 3 * 3600 gives three
// hours ago.
std::string Ago(std::time_t seconds) {
  return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::localtime(Now() - seconds));
}

// Whole percents, cut and not rounded: 2 of 3 gives "66%". When there is nothing to compare with,
// the answer is "0%" and no division by zero takes place.
std::string Percent(std::int64_t part, std::int64_t all) {
  return fmt::format("{}%", all ? 100 * part / all : 0);
}

// Adds up the finished stages of one map. The caller names the request whose data holds them, so
// the normal and the hard map share this.
std::int64_t Stars(Game& game, const char* progress) {
  std::int64_t stars = 0;
  for (const Json stage : game.Data(progress)) stars += stage["FinishedStage"].integer();
  return stars;
}

// Who somebody is, and how he stands among all players.
void Introduce(Game& game, std::string_view uid, Json shown) {
  const Json who = Someone(game, uid), all = Everybody(game);
  for (const char* name : {"NickName", "Avatar", "Sex"}) shown.set(name, who[name]);
  shown.set("UserLevel", who["Level"]);
  // Counts the players whose level compares so with his. With levels 50, 40, 40 and 30 and his own
  // at 40, one is higher, so he ranks 2, and he beats one of three others, "33%". Players of equal
  // level share a rank.
  const auto count = [&](auto compares) {
    return std::ranges::count_if(
        all, [&](const Json& one) { return compares(one["Level"].integer(), who["Level"].integer()); });
  };
  shown.set("UserRank", count(std::greater()) + 1);
  shown.set("UserBeat", Percent(count(std::less()), std::ssize(all) - 1));
  shown.set("ArenaRank", who["Rank"]);
  shown.set("ArenaRate", Percent(who["Win"].integer(), who["Win"].integer() + who["Lose"].integer()));

  // The same test, FillsAlbum, counts both sides, so that the collected cards and the whole table
  // stay comparable. The player's ids must first be looked up as table cards.
  std::int64_t collected = 0, cards = 0;
  for (const Json id : game.Data("card.php?do=GetUserCardIds")["CardIds"])
    collected += FillsAlbum(TableCard(game, id.text()));
  for (const Json card : game.Data("card.php?do=GetAllCard")["Cards"]) cards += FillsAlbum(card);
  const Json dungeon = game.Data("dungeon.php?do=GetUserDungeon")["UserDungeon"];
  // Builds the ranking with this game's player at "mine", then reads back the row of uid. The
  // value shown comes from that row and not from "mine", because uid may be somebody else.
  const auto score = [&](const char* name, std::int64_t best, std::int64_t mine) {
    const Json scored = Find(Ranking(game, name, best, mine), "Uid", uid);
    shown.set(name, scored[name]);
    return scored["Rank"];
  };
  score("mapStar", 45, Stars(game, "mapstage.php?do=GetUserMapStages"));
  // The deeper of the two layers counts.
  score("DungeonLayer", 60, std::max(dungeon["CurrentLayer"].integer(), dungeon["RaidsLayer"].integer()));
  // This must come before the rate below, which reads the "IllusNum" that score has just set.
  shown.set("IllusRank", score("IllusNum", cards, collected));
  shown.set("IllusRate", Percent(shown["IllusNum"].integer(), cards));
}

// Adds to the introduction what only the player's own game can tell: his hard map and his friends.
void ShowOwn(Game& game, Json shown) {
  Introduce(game, game.player().id(), shown);
  shown.set("LastLoginDate", Ago(0));
  shown.set("mapHardStar", Stars(game, "mapstagehard.php?do=GetUserMapStages"));
  shown.set("FriendNum", std::ssize(game.Data("friend.php?do=GetFriends")["Friends"]));
}

// What somebody has made of his own profile, as others see it: with the cards themselves.
Json SeenByOthers(Game& owner) {
  // The clone keeps the computed fields and the full cards out of the stored profile, whose boxes
  // hold bare card ids.
  Json shown = owner.Data(kProfileOf).clone();
  ShowOwn(owner, shown);
  for (Json box : shown["Boxs"]) {
    Json cards = Json::Array();
    for (const Json card : box["Cards"]) cards.push(OwnedCard(owner, card["UserCardId"].text()));
    box.set("Cards", cards);
  }
  return shown;
}

// Players without a client show the same cards.
void ShowPlayer(Call& call) {
  // His own profile is filled in place in the answer, and its boxes keep their ids. For anybody
  // else a separate record is built and put into the answer at the end.
  if (call["tuid"] == call.player.id()) return ShowOwn(call.game, call.answer["data"]);
  Game* owner = call.game.PlayedBy(call["tuid"]);
  Json shown = owner ? SeenByOthers(*owner) : call.game.Answer("visited")["data"].clone();
  if (!owner) {
    Introduce(call.game, call["tuid"], shown);
    shown.set("LastLoginDate", Ago(3 * 3600));
  }
  call.answer.set("data", shown);
}

// "1_50001|2_0": a card for each box, or none.
void SelectCards(Call& call) {
  // Bars at both ends let each choice be found as "|id_", so box 1 is not mistaken for box 11. In
  // "|1_50001|2_0|" box 1 is found at 0, its card starts at 3 and the next bar is at 8, which
  // leaves "50001".
  const std::string chosen = "|" + call["Id_Str"] + "|";
  for (Json box : call.game.Data(kProfileOf)["Boxs"]) {
    const std::string id = "|" + box["Id"].text() + "_";
    const std::size_t at = chosen.find(id);
    // A box that the request does not name keeps its cards.
    if (at == chosen.npos) continue;
    const std::size_t card = at + id.size();
    const std::string owned = chosen.substr(card, chosen.find('|', card) - card);
    box.set("Cards", owned == "0" ? Json::Array() : Json::Array({Json::Object({{"UserCardId", owned}})}));
  }
}

// What waits for the player.
void CountNews(Call& call) {
  Json profile = call.player.profile();
  const Json rewards = call.game.Answer("user.php?do=GetUserSalary")["SalaryInfos"];
  for (const char* counter : {"SalaryCount", "SalaryCountLimit"}) profile.set(counter, rewards.size());
  // A mail with status "0" counts as new.
  const auto unread = [](const Json& mail) { return mail["Status"].text() == "0"; };
  profile.set("NewEmail", std::ranges::count_if(call.game.Data("ticket.php?do=GetTicket"), unread));
  profile.set("FriendApplyNum", call.game.Data("friend.php?do=GetFriendApplys")["FriendApplys"].size());
}

void BearTitle(Call& call) {
  // The walk covers the titles one by one, so that choosing one also takes the default mark from
  // the one borne before.
  for (Json title : call.game.Data("user.php?do=GetGlory")) {
    const bool chosen = title["Glory"].text() == call["glory"];
    if (chosen && title["Hold"].text() != "1") throw Refusal("This title is not yours yet.");
    title.set("Default", chosen ? "1" : "0");
    if (!chosen) continue;
    // The title is stored twice, since the player's profile and the profile page are separate
    // records.
    const Json borne = Json::Object({{"defaultGlory", title["GloryName"]}, {"Color", title["Color"]}});
    call.player.profile().set("UserGlory", borne);
    call.game.Data(kProfileOf).set("UserGlory", borne);
  }
}

// Raises a counter of the day by one. It is kept as text, so "2" is read as a number and written
// back as "3".
void Count(Call& call, const char* counter) {
  Json today = call.game.Data("user.php?do=GetChangeNickCash");
  today.set(counter, std::to_string(today[counter].integer() + 1));
}

const Operations kProfile{
    {"user.php?do=GetUserinfo", CountNews},
    {kProfileOf, ShowPlayer},
    {"peruser.php?do=SelectCard", SelectCards},
    {"user.php?do=SetGlory", BearTitle},
    {"user.php?do=EditAvatar", [](Call& call) { call.player.profile().set("Avatar", call["Avatar"]); }},
    {"user.php?do=TryChangeNick", [](Call& call) { Count(call, "TryChangeByDay"); }},
    {"user.php?do=ChangeNick",
     [](Call& call) {
       // Payment comes first: if it throws, neither the name nor the count of successes changes.
       call.player.Pay("Cash", call.game.Data("user.php?do=GetChangeNickCash")["Cash"].integer());
       call.player.profile().set("NickName", call["NickName"]);
       Count(call, "ChangeSuccessByDay");
     }},
    // The code "LANTERN" is good once.
    {"activityCode.php?do=GetActiveCodeReward",
     [](Call& call) {
       Json used = call.game.Answer("accounts")["usedCodes"];
       // Both refusals return before anything is given: 10 for an unknown code, 30 for one already
       // used. One entry in the list is enough to tell, as only this code is ever pushed here.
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
       // An empty name and one of spaces alone both end here. Any other character will do, a digit
       // too.
       if (name.find_first_not_of(' ') == name.npos) throw Refusal("A name needs at least one letter.");
       call.player.profile().set("NickName", name);
       call.player.profile().set("Sex", call["Sex"] == "1" ? 1 : 0);
       // Only a name that passed the check clears these two marks, one in the login data and one
       // in the accounts.
       call.game.Data("login.php?do=PassportLogin").set("isSetNick", 0);
       call.game.Answer("accounts").set("newHero", false);
     }},
};

}  // namespace
}  // namespace sample
