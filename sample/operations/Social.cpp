/*
 * Handles mails, rankings, friendships and the energy that friends send each other. Each game
 * holds its own lists of friends and applicants. Where the other player is played by a client,
 * PlayedBy finds his game and the change is made there as well; otherwise just the caller's side
 * changes. Rankings share AnswerRanks, and the searches for players share AnswerPlayers, which
 * takes the condition as a function.
 */
#include "platform/values/Text.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

Json Mails(Call& call) {
  return call.game.Data("ticket.php?do=GetTicket");
}
Json Friends(Game& game) {
  return game.Data("friend.php?do=GetFriends")["Friends"];
}
Json Applicants(Game& game) {
  return game.Data("friend.php?do=GetFriendApplys")["FriendApplys"];
}

// Reading a mail claims its awards.
void ReadMail(Call& call) {
  Json mail = Need(Mails(call), "TicketPostId", call["TicketPostId"], "There is no such mail.");
  // A status other than "0" means the awards were claimed before; reading such a mail again
  // succeeds but gives nothing.
  if (mail["Status"].text() != "0") return;
  mail.set("Status", "1");
  Give(call.game, Json::Parse(mail["Award"].text("[]")));
}

// The status is not looked at, so awards that were not claimed go with the mail.
void DeleteMail(Call& call) {
  if (!Remove(Mails(call), "TicketPostId", call["TicketPostId"])) throw Refusal("There is no such mail.");
}

// Ranks count from 1 and the list from 0: a StartRank of 11 with an Amount of 10 reads indexes 10
// to 19, or fewer where the list ends. Without a StartRank it begins at 1; without an Amount the
// list is empty. UserRank is the player's whole entry, not a number.
void AnswerRanks(Call& call, const Json& all) {
  const std::int64_t first = Text::Whole(call["StartRank"]).value_or(1);
  const std::int64_t amount = Text::Whole(call["Amount"]).value_or(0);
  Json asked = Json::Array();
  for (std::int64_t rank = first; rank < first + amount && all[rank - 1]; ++rank) asked.push(all[rank - 1]);
  call.answer.set("data",
                  Json::Object({{"RankList", asked}, {"UserRank", Find(all, "Uid", call.player.id())}}));
}

void AnswerPlayers(Call& call, const char* name, const Json& players, auto wanted) {
  Json found = Json::Array();
  for (Json one : players) {
    if (wanted(one)) found.push(one);
  }
  call.answer.set("data", Json::Object({{name, found}}));
}

void Recommend(Call& call) {
  const auto stranger = [&](const Json& one) { return !Find(Friends(call.game), "Uid", one["Uid"].text()); };
  AnswerPlayers(call, "AddFriends", Others(call.game), stranger);
}

// Finds the text anywhere in a name, whatever the case. An empty search matches every player in
// the list.
void Search(Call& call) {
  const auto named = [part = Text::Lower(call["NickName"])](const Json& one) {
    return Text::Lower(one["NickName"].text()).find(part) != std::string::npos;
  };
  AnswerPlayers(call, "Friends", Everybody(call.game), named);
}

void ShowBlackListed(Call& call) {
  const auto listed = [uids = Pieces(call["Uids"])](const Json& one) {
    return std::ranges::find(uids, one["Uid"].text()) != uids.end();
  };
  AnswerPlayers(call, "Friends", Others(call.game), listed);
}

// The new friend starts with FEnergySend set, so energy can be sent to him at once.
void Befriend(Game& game, const std::string& uid) {
  if (Find(Friends(game), "Uid", uid)) return;  // each had asked the other
  Friends(game).push(Json::Object({{"Uid", uid}, {"FEnergySend", 1}}));
}

void AnswerRequest(Call& call) {
  const std::string asker = call["ApplyUid"];
  // The request is removed whatever the answer is; any type but "agree" declines it.
  if (!Remove(Applicants(call.game), "Uid", asker)) throw Refusal("That player has not asked.");
  if (call["type"] != "agree") return;
  Befriend(call.game, asker);
  if (Game* other = call.game.PlayedBy(asker)) Befriend(*other, call.player.id());
}

// Whoever is played by a client finds it among his requests.
void AskForFriendship(Call& call) {
  call.acts = true;
  // Asking twice leaves one request, and asking a player whom no client plays succeeds without a
  // trace.
  Game* other = call.game.PlayedBy(call["FUid"]);
  if (other && !Find(Applicants(*other), "Uid", call.player.id()))
    Applicants(*other).push(Json::Object({{"Uid", call.player.id()}}));
}

void EndFriendship(Call& call) {
  if (!Remove(Friends(call.game), "Uid", call["FUid"])) throw Refusal("That is no friend of yours.");
  if (Game* other = call.game.PlayedBy(call["FUid"])) Remove(Friends(*other), "Uid", call.player.id());
}

// Each flag is a permission for one use: it must be set, and it is cleared here before the caller
// goes on.
void UseEnergyFlag(Call& call, const char* flag) {
  Json one = Need(Friends(call.game), "Uid", call["Fid"], "That is no friend of yours.");
  if (!one[flag].flag()) throw Refusal("That is done for today.");
  one.set(flag, 0);
}

const Operations kSocial{
    {"friend.php?do=GetFriends", [](Call& call) { Refresh(call.game, Friends(call.game)); }},
    {"friend.php?do=GetFriendApplys", [](Call& call) { Refresh(call.game, Applicants(call.game)); }},
    {"ticket.php?do=ReadTicket", ReadMail},
    {"ticket.php?do=DelTicket", DeleteMail},
    {"ranks.php?do=Wins",
     [](Call& call) {
       const Json all = Ranking(call.game, "Win", 0, call.player.Amount("Win"));
       // Both rankings tell their value as Score, so the wins are copied there.
       for (Json one : all) one.set("Score", one["Win"]);
       AnswerRanks(call, all);
     }},
    {"ranks.php?do=Coins",
     [](Call& call) { AnswerRanks(call, Ranking(call.game, "Score", 777777, call.player.Amount("Coins"))); }},
    {"friend.php?do=GetAddFriends", Recommend},
    {"friend.php?do=Search", Search},
    {"friend.php?do=Shield", ShowBlackListed},
    {"friend.php?do=Apply", AskForFriendship},
    {"friend.php?do=DisposeFriendApply", AnswerRequest},
    {"friend.php?do=DelFriend", EndFriendship},
    {"fenergy.php?do=SendFEnergy",
     [](Call& call) {
       UseEnergyFlag(call, "FEnergySend");
       // The gift is marked on the friend's entry for the sender. It is a flag, not a count, so
       // two gifts before he collects are worth one.
       if (Game* other = call.game.PlayedBy(call["Fid"]))
         if (Json sender = Find(Friends(*other), "Uid", call.player.id())) sender.set("FEnergySurplus", 1);
     }},
    {"fenergy.php?do=GetFEnergy",
     [](Call& call) {
       // Throws unless a gift from that friend is waiting, so the energy below is gained once per
       // gift.
       UseEnergyFlag(call, "FEnergySurplus");
       call.player.Gain("Energy", 1);
     }},
};

}  // namespace
}  // namespace sample
