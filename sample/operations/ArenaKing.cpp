// The arena king: a draft, decks of its pool with chosen skills, and fights up through three war zones.

#include <algorithm>

#include "platform/values/Text.h"
#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// A drafted pool has ten cards before extra draws, a player keeps at most four decks, and a deck
// carries at most four runes.
constexpr std::size_t kPool = 10, kDecks = 4, kRunes = 4;
constexpr std::int64_t kRecovery = 1800, kRecovered = 5;  // seconds for a battle, up to so many
constexpr int kCost = 150, kZoneScore = 100, kZones = 3, kSkillPrice = 10, kResetPrice = 100;

// Pool cards and decks get the id size + 1. That stays unique because entries are never removed
// one by one: a reset replaces the whole draft.
struct ArenaKingDraft {
  Json pool = Json::Object(), decks = Json::Object();  // by "1", "2", ...
  std::string offer, defaultDeck;
  int extraDraws = 2;
  auto kept() { return std::tie(pool, decks, offer, defaultDeck, extraDraws); }
};

// The draft is nested here, so resetting it leaves score, wins and battles alone. battlePrice, log
// and avenged are not among the fields that kept() ties.
struct ArenaKingSeason {
  ArenaKingDraft draft;
  int offers = 0, score = 70, wins = 0, battles = 4, battlePrice = 20;
  std::int64_t rested = 0;
  Json log = Json::Array();
  bool avenged = false;
  // Zones are 100 points wide and the last one is open upwards: 70 gives zone 1, 110 gives zone 2,
  // and 350 would give 4 but is capped at 3.
  int zone() const { return std::min(1 + score / kZoneScore, kZones); }
  auto kept() { return std::tie(draft, offers, score, wins, battles, rested); }
  // Fills up to four battles and takes none away from a player who holds more.
  void NewDay() { battles = std::max(battles, 4); }
};

// With the battles that have come back.
ArenaKingSeason& Season(Call& call) {
  auto& season = call.game.State<ArenaKingSeason>();
  // Bought battles may lift the count above five. The clamp then asks for zero battles to come
  // back, where a plain difference would be negative.
  const std::int64_t lacking = std::max<std::int64_t>(kRecovered - season.battles, 0);
  season.battles += static_cast<int>(Regained(season.rested, Now(), kRecovery, lacking));
  return season;
}
ArenaKingDraft& Draft(Call& call) {
  return Season(call).draft;
}
void Tell(Call& call, const Json& data) {
  call.answer.set("data", data);
}
bool Among(const std::string& joined, const std::string& id) {
  return std::ranges::count(Pieces(joined), id) > 0;
}

// Three of `kinds` ids from `first` on, other ones each time.
std::string Deal(Call& call, int first, int kinds) {
  // The counter is shared by card and skill offers and sits in the season, so a draft reset does
  // not restart it. For cards (first 1, 48 kinds) the first deal has n = 5 and gives 6_19_32, the
  // next has n = 12 and gives 13_26_39. The offsets 13 and 26 keep the three ids distinct, as
  // neither is a multiple of 48 or 39.
  const int n = 7 * Season(call).offers++ + 5;
  return fmt::format("{}_{}_{}", first + n % kinds, first + (n + 13) % kinds, first + (n + 26) % kinds);
}

// Callers set fields on the returned card and never store it back, so they rely on it sharing the
// pool's own entry.
Json PoolCard(Call& call, const std::string& id) {
  const Json card = Draft(call).pool[id];
  if (!card) throw Refusal("That card is not in your pool.");
  return card;
}

// Cash is the price of the next refresh and must follow the same formula that FreshSkill charges:
// with Wash at 2 it is 30.
void TellSkills(Call& call, const Json& card) {
  Tell(call, Json::Object({{"Skills", card["Offer"]},
                           {"Cash", std::to_string(kSkillPrice * (1 + card["Wash"].integer()))},
                           {"Refresh", card["Refresh"].integer()}}));
}

// Adds zone, win rate and opponent fields to the ranking in which the player stands with the
// present score. The ranking, the opponent list and FightInfo all read these rows.
Json Standings(Call& call) {
  const Json ranks = Ranking(call.game, "Score", 290, Season(call).score);
  for (Json entry : ranks) {
    const std::int64_t score = entry["Score"].integer(), wins = entry["Win"].integer();
    entry.set("WarZone", std::min<std::int64_t>(1 + score / kZoneScore, kZones));
    // The zone that 30 more points would reach: a score of 70 is in zone 1 with 2 as the next.
    entry.set("NextWarZone", std::min<std::int64_t>(1 + (score + 30) / kZoneScore, kZones));
    // A whole percentage, so 3 wins and 1 loss give 75. The lower bound of 1 keeps a row without
    // any fights from dividing by zero.
    entry.set("WinRate", 100 * wins / std::max<std::int64_t>(wins + entry["Lose"].integer(), 1));
    entry.set("OUid", entry["Uid"]);
    // The player's own row goes without this field, and GetOpponent skips rows that lack it.
    if (entry["Uid"].text() != call.player.id()) entry.set("Opponent", entry["Uid"]);
  }
  return ranks;
}

// A zone that the table does not list gives an empty array. FightInfo can ask for zone 4, since it
// adds one to the player's zone.
Json ZoneAwards(Call& call, int zone) {
  const Json awards = call.game.Data("arenaking.php?do=WarZoneReward")["WarZoneReward"][std::to_string(zone)];
  return awards ? awards : Json::Array();
}

Json FightInfo(Call& call) {
  const ArenaKingSeason& season = Season(call);
  // Rank and next zone come from the player's own row in the standings; the other figures are read
  // straight from the season.
  const Json me = Find(Standings(call), "Uid", call.player.id());
  return Json::Object({{"ExtraCount", season.draft.extraDraws},
                       {"WarZone", season.zone()},
                       {"NextWarZone", me["NextWarZone"]},
                       {"NextZoneReward", ZoneAwards(call, season.zone() + 1)},
                       {"Rank", me["Rank"]},
                       {"Score", season.score},
                       {"Win", season.wins},
                       {"FightCount", season.battles},
                       {"BuyBattlesCash", season.battlePrice},
                       {"ResetCash", kResetPrice},
                       {"RecoverCD", season.rested + kRecovery - Now()}});
}

// Keeps the order of the standings and stops adding rows once the Amount of the request is
// reached. The filter decides which rows count towards it.
template <class Listed>
void TellRanks(Call& call, Listed listed) {
  Json ranks = Json::Array();
  for (Json entry : Standings(call))
    if (listed(entry) && std::ssize(ranks) < Text::Whole(call["Amount"])) ranks.push(entry);
  Tell(call, Json::Object({{"Ranks", ranks}}));
}

void ZoneRanks(Call& call) {
  call.acts = false;
  // Serves both rank requests: without a ZoneId the player's own zone is meant. It stays a text
  // because the rows are compared as text below.
  const std::string zone =
      call.request.fields.has("ZoneId") ? call["ZoneId"] : std::to_string(Season(call).zone());
  TellRanks(call, [&](const Json& entry) { return entry["WarZone"].text() == zone; });
}

// Turns the default deck into a fighter. Each card enters at level 15 and each rune at level 4, so
// the arena ignores how far the player has raised them elsewhere. Cards are looked up in the pool
// at fight time, so a skill chosen after the deck was saved takes part.
Json Champion(Call& call) {
  const Json deck = Need(Draft(call).decks, "GroupId", Draft(call).defaultDeck, "Build a deck first.");
  Json hero = PlayersDeck(call.game, "", "");
  for (const std::string& id : Pieces(deck["UserCardIds"].text())) {
    const Json card = PoolCard(call, id);
    hero["Cards"].push(BattleCard(call.game, Json::Object({{"UserCardId", id},
                                                           {"CardId", card["CardId"]},
                                                           {"Level", 15},
                                                           {"Evolution", 1},
                                                           {"SkillNew", card["NewSkill"]}})));
  }
  // Decks store plain rune ids and no owned runes, so the same id fills both fields.
  for (const std::string& id : Pieces(deck["UserRuneInfo"].text()))
    hero["Runes"].push(Json::Object({{"UserRuneId", id}, {"RuneId", id}, {"Level", 4}}));
  return hero;
}

// Starts a fight here and settles it in the callback, where score, wins, battles and the log
// change once the verdict is known.
void Duel(Call& call, bool revenge) {
  if (Season(call).battles < 1) throw Refusal("You have no battle left.");
  Json other = Someone(call.game, call["Opponent"]);
  // The opponent is captured by value because the callback gets a Call of its own and must not
  // refer to locals of Duel. It is mutable since the result is written into that copy before it is
  // logged.
  const auto end = [other, revenge](Call& last, const Verdict& verdict) mutable {
    ArenaKingSeason& season = Season(last);
    // The old zone has to be read before the points are added, as the award below depends on the
    // change. A loss costs no points.
    const int zone = season.zone(), points = verdict.won ? 40 : 0;
    --season.battles;
    season.score += points;
    season.wins += verdict.won;
    // Once set by a won revenge it stays set, and RevengeList then comes back empty.
    season.avenged |= revenge && verdict.won;
    other.set("BattleId", verdict.battleId);
    other.set("Url", verdict.url);
    // GetOpponent later finds this log entry by Uid and shows the value as the Flag of that
    // opponent.
    other.set("IsWin", verdict.won ? "1" : "2");
    other.set("Score", points);
    other.set("Challenger", "You");
    other.set("Time", "Today");
    season.log.push(other);

    Json result = Reward(last.game, 0, 0);
    result["Award"].set("attackPoint", points);
    if (!verdict.won) AddTip(last.game, result);
    // A win brings 40 points and a zone is 100 wide, so at most one border is crossed: 70 becomes
    // 110 and brings the award of zone 2. Fights never lower the score, so a border is not crossed
    // twice, and the cap on zones ends the awards in the third.
    if (season.zone() > zone)
      result.set("AwardCards",
                 Json::Array({Give(last.game, ZoneAwards(last, season.zone()))[0]["AwardValue"]}));
    return result;
  };
  // The number handed to Rival rises with the player's zone: 30, 38, then 46.
  Fight(call, {.attacker = Champion(call),
               .defender = Rival(call.game, other["NickName"].text(), 22 + 8 * Season(call).zone()),
               .end = end,
               .manual = false});
}

// Without a GroupId a new deck is made, with one the named deck is replaced. The draft changes
// only after all checks, so a refusal leaves the stored decks as they were.
void SaveDeck(Call& call) {
  ArenaKingDraft& draft = Draft(call);
  const bool isNew = !call.request.fields.has("GroupId");
  // The limit holds for new decks only; a player with four can still change them.
  if (isNew && draft.decks.size() == kDecks) throw Refusal("You have four decks already.");
  const std::string id = isNew ? std::to_string(draft.decks.size() + 1) : call["GroupId"];
  if (!isNew && !draft.decks.has(id)) throw Refusal("There is no such deck.");

  Json cards = Json::Object();
  std::int64_t cost = 0;
  for (const std::string& card : Pieces(call["UserCardIds"])) {
    // PoolCard refuses an id that was not drafted, so a deck cannot contain foreign cards.
    cards.set(card, PoolCard(call, card));
    cost += TableCard(call.game, cards[card]["CardId"].text())["EvoCost"].integer();
  }
  if (cards.empty() || cards.size() > kPool) throw Refusal("A deck has one to ten cards.");
  if (cost > kCost) throw Refusal("This deck costs too much.");
  // The runes allowed come from the data of EnterGame, and each requested rune has to be among
  // them.
  const std::string usable = call.game.Data("arenaking.php?do=EnterGame")["usableRuneIds"].text();
  const auto runes = Pieces(call["RuneIds"]);
  if (runes.size() > kRunes ||
      !std::ranges::all_of(runes, [&](const auto& rune) { return Among(usable, rune); }))
    throw Refusal("These runes cannot be used.");

  draft.decks.set(id, Json::Object({{"GroupId", id},
                                    {"UserCardIds", call["UserCardIds"]},
                                    {"UserCardInfo", cards},
                                    {"UserRuneInfo", call["RuneIds"]}}));
  // The deck saved last becomes the one that Champion takes into the next fight.
  draft.defaultDeck = id;
}

const Operations kArenaKing{
    {"arenaking.php?do=EnterGame",
     [](Call& call) {
       call.acts = false;
       const ArenaKingDraft& draft = Draft(call);
       // "2" means the draft is unfinished, "3" that the pool is full but no deck exists, "1" that
       // the player can fight.
       call.answer["data"].set("Schedule", draft.pool.size() < kPool ? "2" : draft.decks.empty() ? "3" : "1");
     }},
    {"arenaking.php?do=EnterSelect",
     [](Call& call) {
       call.acts = false;
       ArenaKingDraft& draft = Draft(call);
       // A new offer is dealt only when none is open, so entering again shows the same three
       // cards.
       if (draft.pool.size() < kPool && draft.offer.empty()) draft.offer = Deal(call, 1, 48);
       std::vector<std::string> taken;
       for (Json card : draft.pool) taken.push_back(card["CardId"].text());
       Tell(call, Json::Object({{"ExtraCount", draft.extraDraws},
                                {"SelectedCardIds", Text::Join(taken, "_")},
                                {"OptionalCardIds", draft.offer.empty() ? Json(false) : Json(draft.offer)}}));
     }},
    {"arenaking.php?do=SelectCard",
     [](Call& call) {
       ArenaKingDraft& draft = Draft(call);
       if (!Among(draft.offer, call["CardId"])) throw Refusal("That card is not on offer.");
       const std::string id = std::to_string(draft.pool.size() + 1);
       draft.pool.set(id, Json::Object({{"UserCardId", id}, {"CardId", call["CardId"]}, {"NewSkill", "0"}}));
       // Another offer follows until the pool has ten cards. After an extra draw the pool is
       // already full, so a single pick closes that offer.
       draft.offer = draft.pool.size() < kPool ? Deal(call, 1, 48) : "";
       Tell(call, draft.offer.empty() ? Json(false) : Json(draft.offer));
     }},
    {"arenaking.php?do=ExtraCard",
     [](Call& call) {
       ArenaKingDraft& draft = Draft(call);
       if (!draft.offer.empty()) throw Refusal("Take a card of this offer first.");
       if (draft.extraDraws < 1) throw Refusal("You have no extra draw left.");
       // An extra draw goes beyond the ten, so two of them make a pool of twelve, while a deck
       // still takes ten at most.
       --draft.extraDraws;
       Tell(call, draft.offer = Deal(call, 1, 48));
     }},
    {"arenaking.php?do=ResetCard",
     [](Call& call) {
       // Payment comes first, so if it throws, the draft is untouched. The reset also empties the
       // decks and restores the two extra draws.
       call.player.Pay("Cash", kResetPrice);
       Draft(call) = {};
     }},

    {"arenaking.php?do=EnterConfigure",
     [](Call& call) {
       call.acts = false;
       Tell(call, Json::Object({{"CardInfos", Draft(call).pool}, {"Cost", kCost}}));
     }},
    {"arenaking.php?do=SaveCardGroup", SaveDeck},
    {"arenaking.php?do=SwitchGroup",
     [](Call& call) {
       // Takes the id from the deck that was found, so the default names an existing deck.
       Draft(call).defaultDeck = Need(Draft(call).decks, "GroupId", call["GroupId"])["GroupId"].text();
     }},
    {"arenaking.php?do=GetSkill",
     [](Call& call) {
       call.acts = false;
       Json card = PoolCard(call, call["UserCardId"]);
       // The first offer of skills is free and stays on the card, so asking again does not deal
       // others.
       if (!card.has("Offer")) card.set("Offer", Deal(call, 101, 39));
       TellSkills(call, card);
     }},
    {"arenaking.php?do=FreshSkill",
     [](Call& call) {
       Json card = PoolCard(call, call["UserCardId"]);
       // The price is taken from the old count, before Wash goes up: 10, then 20, then 30.
       call.player.Pay("Cash", kSkillPrice * (1 + card["Wash"].integer()));
       card.set("Wash", card["Wash"].integer() + 1);
       card.set("Offer", Deal(call, 101, 39));
       // Opens one more choice for a card that already has a skill; SelectNewSkill closes it
       // again.
       card.set("Refresh", 1);
       TellSkills(call, card);
     }},
    {"arenaking.php?do=SelectNewSkill",
     [](Call& call) {
       Json card = PoolCard(call, call["UserCardId"]);
       if (!Among(card["Offer"].text(), call["Skill"])) throw Refusal("That skill is not on offer.");
       // "0" stands for no skill chosen yet. The first choice is free, a later one needs a paid
       // refresh.
       if (card["NewSkill"].text() != "0" && !card["Refresh"].flag()) throw Refusal("This card has chosen.");
       card.set("NewSkill", call["Skill"]);
       card.set("Refresh", 0);
     }},

    {"arenaking.php?do=EnterArenaHall",
     [](Call& call) {
       call.acts = false;
       Tell(call, Json::Object({{"DefaultGroupId", Draft(call).defaultDeck},
                                {"Groups", Draft(call).decks},
                                {"UserFightInfo", FightInfo(call)}}));
     }},
    {"arenaking.php?do=BuyBattles",
     [](Call& call) {
       call.player.Pay("Cash", Season(call).battlePrice);
       ++Season(call).battles;
       // Raises the price by 10 after the purchase and answers with the new one: pay 20, and 30 is
       // named next.
       Tell(call, Json::Object({{"NextCash", Season(call).battlePrice += 10}}));
     }},
    {"arenaking.php?do=GetOpponent",
     [](Call& call) {
       call.acts = false;
       Json opponents = Json::Object();
       for (Json entry : Standings(call)) {
         // Takes the first three rows of other players, in the order of the standings, from the
         // player's zone or a lower one.
         if (opponents.size() == 3 || !entry["Opponent"] || entry["WarZone"].integer() > Season(call).zone())
           continue;
         entry.set("Flag", Find(Season(call).log, "Uid", entry["Uid"].text())["IsWin"].text());
         opponents.set(std::to_string(opponents.size() + 1), entry);
       }
       Tell(call, Json::Object({{"Opponents", opponents}, {"UserFightInfo", FightInfo(call)}}));
     }},
    {"arenaking.php?do=Fight", [](Call& call) { Duel(call, false); }},
    {"arenaking.php?do=FightRevenge", [](Call& call) { Duel(call, true); }},
    {"arenaking.php?do=BattleLog",
     [](Call& call) {
       call.acts = false;
       Tell(call, Season(call).log);
     }},
    {"arenaking.php?do=RevengeList",
     [](Call& call) {
       call.acts = false;
       Json attacker = Find(Standings(call), "Uid", "1004");
       // The attack is told from the player's side, with "2" for a loss as in the log that Duel
       // writes.
       attacker.set("IsWin", "2");
       attacker.set("Challenger", attacker["NickName"]);
       attacker.set("Time", "Yesterday");
       Tell(call, Season(call).avenged ? Json::Array() : Json::Array({attacker}));
     }},

    {"arenaking.php?do=MyWarZoneRank", ZoneRanks},
    {"arenaking.php?do=WarZoneRank", ZoneRanks},
    {"arenaking.php?do=GetMyRank",
     [](Call& call) {
       call.acts = false;
       const std::int64_t mine = FightInfo(call)["Rank"].integer();
       // Two places to either side make up to five rows; at rank 1 only ranks 1 to 3 match.
       TellRanks(call, [&](const Json& entry) { return std::abs(entry["Rank"].integer() - mine) <= 2; });
     }},
};

}  // namespace
}  // namespace sample
