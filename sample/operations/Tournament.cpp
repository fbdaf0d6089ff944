// Tournaments of eight. One is played, all three days of it, when the player comes back with a deck.

#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Both the path of a request and the name of the data that Info reads, so the operation and the
// stored entry share one string.
constexpr const char* kInfo = "melee.php?do=GetInfo";
enum Group { kWinners = 1, kLosers, kOut };

// `record` is left out of kept(), and PlayWhatIsDue counts on that: a tournament marked as played
// but with an empty record is an earlier one.
struct Tournament {
  std::string key, currency;
  // The number also picks the dealt pool, since Cards takes it as seed. 2, 1 and 0 stand for the
  // first deal and the two new ones.
  std::int64_t dealsLeft = 2;
  std::string others = {}, prize = {};  // the player's deck
  Json record = Json::Array();
  auto kept() { return std::tie(dealsLeft, others, prize); }
};
struct Tournaments {
  Tournament coins{"coins", "Coins"}, cash{"cash", "Cash"};
  auto kept() { return std::tie(coins, cash); }
};

// Any type but "2" means coins. The reference leads into the game's state, so what a caller
// changes stays changed.
Tournament& Asked(Call& call) {
  Tournaments& both = call.game.State<Tournaments>();
  return call["type"] == "2" ? both.cash : both.coins;
}

Json Info(Game& game, const Tournament& tournament) {
  return game.Data(kInfo)[tournament.key];
}
std::int64_t Fee(Game& game, const Tournament& tournament) {
  return Info(game, tournament)["EntryFee"].integer();
}

// Ids run from 1 to 48 and depend on the seed alone, so the same pool can be worked out again
// instead of being stored. Seed 2 gives 11, 22, 33, 44, 7 and so on. As 11 and 48 have no common
// factor, no id repeats within 48 cards.
std::string Cards(std::int64_t seed, int count) {
  std::vector<std::int64_t> ids;
  for (int i = 0; i < count; ++i) ids.push_back(1 + (seed * 5 + i * 11) % 48);
  return fmt::format("{}", fmt::join(ids, "_"));
}

// An entrant with his deck, and with the player's pool.
Json Entrant(Game& game, const Tournament& tournament, const std::string& uid) {
  Json entrant = Someone(game, uid);
  const bool me = uid == game.player().id();
  entrant.set("HP", DeckOf(game, uid)["HP"]);
  entrant.set("Cost", 100);
  // A rival's six cards come from his uid, so he holds the same ones at every call. The player's
  // are empty until SetCardGroup has stored them.
  entrant.set("OtherCardId", me ? tournament.others : Cards(Json(uid).integer(), 6));
  entrant.set("PrizeCardId", me ? tournament.prize : "12");
  // SetCardGroup checks a deck against the same Cards call, so the seed and the 15 must agree in
  // both places.
  entrant.set("CardAll", Cards(tournament.dealsLeft, 15));
  entrant.set("ResetTime", tournament.dealsLeft);
  entrant.set("ResetPrice", Fee(game, tournament) / 5);
  return entrant;
}

// "1" is open for entry, "2" is paid and choosing a deck, "3" is played. An operation asks for its
// state before it changes anything.
void NeedState(Call& call, std::string_view state) {
  if (Info(call.game, Asked(call))["isApply"].text() != state) throw Refusal("It is not the time for that.");
}

void TellDeal(Call& call) {
  call.answer.set("data", Entrant(call.game, Asked(call), call.player.id()));
}

class Bracket {
 public:
  Bracket(Game& game, const Tournament& tournament) : game_(game), tournament_(tournament) {}

  // The player is field[0], and `me` is a second handle on that entrant. Match writes Bonus and
  // Group through such handles, so `me` holds his final result after the last match.
  Json Play() {
    std::vector<Json> field{Entrant(game_, tournament_, game_.player().id())}, winners, losers;
    const Json others = Others(game_), me = field[0];
    // Entries 8 to 14 become the seven rivals, so the list of others must hold at least fifteen.
    for (std::size_t i = 8; field.size() < 8; ++i)
      field.push_back(Entrant(game_, tournament_, others[i]["Uid"].text()));
    for (Json& entrant : field) entrant.set("Group", kWinners);
    // Four matches leave four winners and four losers, which the fixed indexes of the second day
    // rely on.
    for (std::size_t i = 0; i < field.size(); i += 2) Match(field[i], field[i + 1], kLosers);
    for (const Json& entrant : field)
      (entrant["Group"].integer() == kWinners ? winners : losers).push_back(entrant);
    // A clone, so that the two counts stay in the day's data and do not stick to the entrant.
    Json first = me.clone();
    first.set("WinNum", winners.size());
    first.set("LoseNum", losers.size());
    EndDay("1", "friend", first);

    const Json upper = Json::Array({Match(winners[0], winners[1]), Match(winners[2], winners[3])});
    const Json lower = Json::Array({Match(losers[0], losers[1]), Match(losers[2], losers[3])});
    EndDay("2", "friend", Json::Object({{"WinList", upper}, {"LoseList", lower}}));

    // The pairs are crossed: each survivor of the winners meets one of the losers, and the two who
    // win play for the title. A player beaten on the first day can still be champion.
    const Json one = Match(upper[0], lower[1]), other = Match(upper[1], lower[0]),
               champion = Match(one, other);
    EndDay("3", "last4",
           Json::Object({{"Champion", champion}, {"Bonus", me["Bonus"].integer()}, {"Group", me["Group"]}}));
    return record_;
  }

 private:
  Json Deck(const Json& entrant) {
    Json deck = Rival(game_, entrant["NickName"].text(), 35,
                      entrant["OtherCardId"].text() + "_" + entrant["PrizeCardId"].text(), "");
    for (const char* name : {"Uid", "Avatar", "Sex", "Level"}) deck.set(name, entrant[name].text());
    return deck;
  }

  // The entrants are const here, yet the new Bonus and Group reach the caller's own, because a
  // copied Json shares its content. With a fee of 100 each win adds 150.
  Json Match(const Json& one, const Json& other, Group beaten = kOut) {
    const Verdict verdict = Simulate(game_, Deck(one), Deck(other));
    Json winner = verdict.won ? one : other, loser = verdict.won ? other : one;
    // Cloned before the bonus is added, so the record shows both sides as they entered the match.
    const Json sides = Json::Object({{"win", winner.clone()}, {"lose", loser.clone()}});
    winner.set("Bonus", winner["Bonus"].integer() + Fee(game_, tournament_) * 3 / 2);
    loser.set("Bonus", loser["Bonus"].integer());
    loser.set("Group", beaten);
    for (const Json& side : {winner, loser}) {
      Json entry = side.clone();
      entry.set("Record", sides);
      entry.set("Video", verdict.url);
      // An array already there is kept, so the second match of a finalist on the third day joins
      // his first.
      today_.try_emplace(side["Uid"].text(), Json::Array()).first->second.push(entry);
    }
    return winner;
  }

  void EndDay(const char* number, std::string_view list, const Json& extData) {
    Json day = Json::Object({{"ExtData", extData.clone()}, {list, Json::Array()}});
    // Taking the matches out leaves the map empty for the next day. The player's own go under
    // "me", and into the list as well only on the last day.
    for (const auto& [uid, matches] : std::exchange(today_, {})) {
      const bool me = uid == game_.player().id();
      if (me) day.set("me", matches);
      if (!me || list == "last4") day[list].push(matches);
    }
    record_.set(number, day);
  }

  Game& game_;
  const Tournament& tournament_;
  std::map<std::string, Json> today_;  // each entrant's matches
  Json record_ = Json::Object();
};

void PlayWhatIsDue(Call& call) {
  call.acts = false;
  Tournaments& both = call.game.State<Tournaments>();
  for (Tournament* tournament : {&both.coins, &both.cash}) {
    Json info = Info(call.game, *tournament);
    if (info["isApply"].text() == "3" && tournament->record.empty()) {  // that was yesterday
      tournament->dealsLeft = 2;
      tournament->others = tournament->prize = "";
      info.set("isApply", "1");
    }
    // An empty prize card means that no deck is set, and a filled record that the tournament is
    // already played. Without the second test each visit would play and pay again.
    if (tournament->prize.empty() || !tournament->record.empty()) continue;
    tournament->record = Bracket(call.game, *tournament).Play();
    const std::int64_t bonus = tournament->record["3"]["ExtData"]["Bonus"].integer();
    if (bonus > 0) Bring(call.game, "26", Award(tournament == &both.coins ? 1 : 2, bonus));
    info.set("isApply", "3");
    const Json champion = tournament->record["3"]["ExtData"]["Champion"];
    info.set("Winner", champion["NickName"]);
    for (const char* name : {"Avatar", "Sex", "Bonus"}) info.set(name, champion[name]);
  }
}

// The requests follow the state: Apply moves "1" to "2", new deals and the deck need "2", and the
// next GetInfo plays and moves to "3".
const Operations kTournament{
    {kInfo, PlayWhatIsDue},
    {"melee.php?do=Apply",
     [](Call& call) {
       NeedState(call, "1");
       call.player.Pay(Asked(call).currency, Fee(call.game, Asked(call)));
       Info(call.game, Asked(call)).set("isApply", "2");
       TellDeal(call);
     }},
    {"melee.php?do=ResetCardGroupAll",
     [](Call& call) {
       NeedState(call, "2");
       Tournament& tournament = Asked(call);
       if (tournament.dealsLeft < 1) throw Refusal("You have no new deal left.");
       call.player.Pay(tournament.currency, Fee(call.game, tournament) / 5);
       --tournament.dealsLeft;
       // The old choice came from the old pool. Emptying it also keeps PlayWhatIsDue from playing
       // before a new deck is set.
       tournament.others = tournament.prize = "";
       TellDeal(call);
     }},
    {"melee.php?do=SetCardGroup",
     [](Call& call) {
       NeedState(call, "2");
       const std::vector<std::string> pool = Pieces(Cards(Asked(call).dealsLeft, 15));
       const std::vector<std::string> deck = Pieces(call["OtherCardId"] + "_" + call["PrizeCardId"]);
       // Six cards and the prize card, joined by underscores, make seven pieces, and each must be
       // in the current pool.
       if (deck.size() != 7 ||
           !std::ranges::all_of(deck, [&](const auto& id) { return std::ranges::count(pool, id) > 0; }))
         throw Refusal("A deck is seven of your dealt cards.");
       Asked(call).others = call["OtherCardId"];
       Asked(call).prize = call["PrizeCardId"];
     }},
    {"melee.php?do=GetCardGroup",
     [](Call& call) { call.answer.set("data", Entrant(call.game, Asked(call), call["Uid"])); }},
    {"melee.php?do=GetRecord", [](Call& call) { call.answer.set("data", Asked(call).record); }},
};

}  // namespace
}  // namespace sample
