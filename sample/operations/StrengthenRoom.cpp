/*
 * Improves cards and runes, mostly by using up others: feeding them for experience, evolving or
 * washing a card for a new skill, washing it with items, and awakening it with a copy. What a
 * preview tells and what is then done come from the same functions: Feed, EvolutionOffer and
 * TellAwakening. Owned cards share their content with the player's list, so setting a member on
 * one is enough to keep the change. Conditions on cards and materials are checked before anything
 * is spent.
 */
#include <algorithm>
#include <array>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

Json MyCards(Game& game) {
  return game.Data("card.php?do=GetUserCards")["Cards"];
}

// The stars are the Color in the card table, not a member of the owned card.
std::int64_t Stars(Game& game, const Json& card) {
  return TableCard(game, card["CardId"].text())["Color"].integer();
}

// The card comes by value, but the count lands in the player's own card.
void Count(Json card, const char* member) {
  card.set(member, card[member].integer() + 1);
}

Json Holdings(Call& call) {
  return Json::Object({{"Coins", call.player.Amount("Coins")}, {"Cash", call.player.Amount("Cash")}});
}

// Strengthening

struct Kind {
  // Also the stem of the member names: "Card" makes UserCardId1, CardId and CardLevel.
  std::string name;
  // The first looks up a piece the player owns by its own id, the second the table entry for its
  // kind.
  Json (*owned)(Game&, std::string_view), (*table)(Game&, std::string_view);
  Json (*take)(Game&, const std::string&);
  std::array<int, 5> percent, price;  // by stars: what a material passes on, and a point's price for a target
};
// Feed tells cards from runes by comparing addresses with these two objects, so it must be handed
// them and not copies.
const Kind kCard{"Card", OwnedCard, TableCard, TakeCard, {60, 70, 80, 90, 100}, {2, 3, 5, 8, 10}};
const Kind kRune{"Rune", OwnedRune, TableRune, TakeRune, {100, 100, 100, 100, 100}, {10, 12, 20, 30, 40}};

// Works out the experience, price and level for both preview and deed, and changes nothing before
// the preview returns.
void Feed(Call& call, const Kind& kind, bool preview) {
  const auto tableOf = [&](const Json& own) { return kind.table(call.game, own[kind.name + "Id"].text()); };
  const auto byStars = [&](const std::array<int, 5>& values, const Json& own) {
    // Stars outside 1 to 5 count as the nearest of them, which keeps the index within 0 to 4.
    return values[static_cast<std::size_t>(std::clamp<std::int64_t>(tableOf(own)["Color"].integer(), 1, 5) -
                                           1)];
  };
  const std::string id = call["User" + kind.name + "Id1"];
  const std::vector<std::string> materials = Pieces(call["User" + kind.name + "Id2"]);
  Json target = kind.owned(call.game, id);
  std::int64_t gain = 0;
  for (const std::string& each : materials) {
    // Each id is looked up afresh, so one named twice would add its experience twice, and the
    // target would feed on itself.
    if (each == id || std::ranges::count(materials, each) > 1) throw Complaint("a material counts twice");
    const Json material = kind.owned(call.game, each);
    if (material["Lock"].flag()) throw Refusal("A locked card cannot be used up.");
    // A three-star card with 300 Exp and a BaseExp of 200 passes on 80 percent of 500, which is
    // 400. Each material is rounded down on its own.
    gain += (material["Exp"].integer() + tableOf(material)["BaseExp"].integer()) *
            byStars(kind.percent, material) / 100;
  }
  // The legion's bonus is a percentage of the sum: 400 with 5 percent becomes 420. It raises the
  // price as well, since coins are reckoned from the gain.
  gain += gain * call.game.Data("legion.php?do=GetUserLegion")["StrengExpAdd"].integer() / 100;
  const Json begins = tableOf(target)["ExpArray"];
  // Runes stop at level 4, cards at 10, and evolved cards at 15.
  const int cap = &kind == &kRune ? 4 : target["Evolution"].flag() ? 15 : 10;
  if (target["Level"].integer() >= cap) throw Refusal("It cannot grow any further.");
  // Experience stops where the highest level begins, but the price below is for the whole gain.
  const std::int64_t exp = std::min(target["Exp"].integer() + gain, begins[cap].integer());
  // Rounded down to a multiple of ten: a gain of 423 at a price of 3 makes 1269, so 1260 coins are
  // paid.
  const std::int64_t coins = gain * byStars(kind.price, target) / 10 * 10;
  // The level follows from the total experience, counted up from 0, so one feeding can bring
  // several levels. If levels 1, 2 and 3 begin at 100, 300 and 600, then 350 means level 2.
  int level = 0;
  while (level < cap && exp >= begins[level + 1].integer()) ++level;
  call.answer.set(
      "data", Json::Object({{"Coins", std::to_string(coins)}, {"Exp", exp}, {kind.name + "Level", level}}));
  if (preview) return;
  call.player.Pay("Coins", coins);
  // Only cards count as a deed, named by their stars, such as "Enchant3".
  if (&kind == &kCard) Did(call.game, "Enchant" + tableOf(target)["Color"].text());
  target.set("Exp", exp);
  target.set("Level", level);
  for (const std::string& each : materials) kind.take(call.game, each);
}

// Evolution and washes

constexpr int kWashesBeforeChoice = 3, kChoiceCash = 20, kOffered = 4;

// The skills that washes give, in turn.
constexpr std::array kSkills = {"102", "105", "108", "116", "122", "126", "130", "135", "115"};

// Checks the card and its material and names the price and the new skill, but takes nothing; Learn
// does that. With evolution true the card must not be evolved yet, with false it must be. Either
// way it needs level 10.
Json EvolutionOffer(Call& call, bool evolution) {
  const Json card = OwnedCard(call.game, call["UserCardId1"]),
             material = OwnedCard(call.game, call["UserCardId2"]);
  if (card["Level"].integer() < 10 || card["Evolution"].flag() == evolution)
    throw Refusal("That card is not ready.");
  const std::int64_t kind = material["CardId"].integer();
  // A joker stands in for a copy only if it has as many stars as the card.
  const bool joker = kind >= 6001 && kind <= 6005 && Stars(call.game, material) == Stars(call.game, card);
  // The ids must differ as well, because a card would otherwise pass as a copy of itself and be
  // used up.
  if ((!joker && kind != card["CardId"].integer()) || call["UserCardId1"] == call["UserCardId2"])
    throw Refusal("It needs a copy of itself, or a joker.");
  if (material["Lock"].flag()) throw Refusal("A locked card cannot be used up.");
  // WashTime rises only in Learn, so a preview does not move the turn.
  const std::int64_t turn = card["WashTime"].integer();
  // A four-star card pays 8000 coins to evolve and 2000 for a wash.
  return Json::Object({{"Coins", std::to_string(Stars(call.game, card) * (evolution ? 2000 : 500))},
                       {"SkillNew", WashedSkill(call.game, card, kSkills, turn)},
                       {"SkillLevel", turn % 2 ? "A" : "B"}});
}

// Carries out an offer, be it an evolution, a wash or a chosen skill. An evolution counts in
// WashTime, too, so the first wash after it is already a turn further.
void Learn(Call& call, const Json& offer) {
  call.player.Pay("Coins", offer["Coins"].integer());
  Json card = OwnedCard(call.game, call["UserCardId1"]);
  card.set("Evolution", 1);
  card.set("SkillNew", offer["SkillNew"]);
  Count(card, "WashTime");
  TakeCard(call.game, call["UserCardId2"]);
  call.answer.set("data", offer);
}

// The place in kSkills where the offered skills begin. It belongs to the game, not to a card, so a
// refresh for one card moves the offers for all.
struct SkillOffers {
  int turn = 0;
  auto kept() { return std::tie(turn); }
};
// Takes the next four skills the card does not know, starting over at the end of the list. From
// turn 8 these are 115, 102, 105 and 108 if none is known. The loop ends once it has four, so at
// least four of the nine must be unknown to the card.
Json OfferedSkills(Game& game, const Json& card) {
  Json skills = Json::Array();
  const std::set<std::string> known = SkillsOf(game, card);
  for (auto at = static_cast<std::size_t>(game.State<SkillOffers>().turn); skills.size() < kOffered; ++at) {
    const char* skill = kSkills[at % kSkills.size()];
    if (!known.contains(skill)) skills.push(skill);
  }
  return skills;
}

void TellSkills(Call& call) {
  const Json card = OwnedCard(call.game, call["UserCardId"]);
  call.answer.set("data", Json::Object({{"SkillNews", OfferedSkills(call.game, card)}}));
}

void ChooseSkill(Call& call) {
  Json offer = EvolutionOffer(call, false);
  bool offered = false;
  // The offer is worked out again from the same turn, so it matches what TellSkills told unless
  // there was a refresh or the card's skills changed since.
  for (const Json skill : OfferedSkills(call.game, OwnedCard(call.game, call["UserCardId1"])))
    offered |= skill.text() == call["SkillId"];
  if (!offered) throw Refusal("That skill is not on offer.");
  // Checked ahead of Learn, which takes the coins and the material before the cash is paid.
  if (call.player.Amount("Cash") < kChoiceCash) throw Refusal("You cannot afford that.");
  offer.set("SkillNew", call["SkillId"]);
  Learn(call, offer);
  call.player.Pay("Cash", kChoiceCash);
}

// The prices of a wash, the card member that counts it, and where in kSkills its turns begin. The
// handlers below take one as a template argument, so each wash gets its own set of them.
struct ItemWash {
  const char* count;
  int coins, cash, items, firstSkill;
};
constexpr ItemWash kSuper{"SuperWashTime", 4000, 10, 1, 3}, kSenior{"SeniorWashTimes", 9000, 30, 2, 6};
constexpr char kWashItem[] = "64";

template <const ItemWash& wash>
void TellWash(Call& call) {
  Json data = Holdings(call);
  data.set("WashState", 1);
  data.set("Props",
           Json::Array({Json::Object(
               {{"PropId", kWashItem}, {"Cnt", CountItem(call.game, kWashItem)}, {"Num", wash.items}})}));
  call.answer.set("data", data);
}

// Both item washes are offered for evolved cards only.
void TellWashable(Call& call) {
  Json cards = Json::Array();
  for (const Json card : MyCards(call.game))
    if (card["Evolution"].flag()) cards.push(Json::Object({{"UserCardId", card["UserCardId"]}}));
  call.answer.set("data", Json::Object({{"Cards", cards}}));
}

template <const ItemWash& wash>
void TellWashCost(Call& call) {
  const Json times = OwnedCard(call.game, call["UserCardId"])[wash.count];
  call.answer.set("data", Json::Object({{"Coins", wash.coins}, {"Cash", wash.cash}, {wash.count, times}}));
}

template <const ItemWash& wash>
void WashForItems(Call& call) {
  Json card = OwnedCard(call.game, call["UserCardId"]);
  // Both purses are checked first, since the item is taken before either is charged.
  if (call.player.Amount("Coins") < wash.coins || call.player.Amount("Cash") < wash.cash)
    throw Refusal("You cannot afford that.");
  TakeItem(call.game, kWashItem, wash.items);
  call.player.Pay("Coins", wash.coins);
  call.player.Pay("Cash", wash.cash);
  // The turn uses the count before it rises: a card's first senior wash takes turn 6, its second
  // turn 7.
  card.set("SkillNew", WashedSkill(call.game, card, kSkills, wash.firstSkill + card[wash.count].integer()));
  Count(card, wash.count);
  call.answer.set("data", Json::Object({{"SkillNew", card["SkillNew"]}}));
}

// Awakening

// Tells the next step of a card, and returns the member of the card that takes the new skill.
std::string TellAwakening(Call& call, const Json& card) {
  const Json steps =
      call.game.Data("awakingCard.php?do=GetAwakingCard")["AwakingCardInfos"][card["CardId"].text()];
  // The level picks the entry in Order, and that entry names the slot, 1 to 3, whose skill is
  // replaced.
  const std::int64_t level = card["AwakingLevel"].integer(), slot = steps["Order"][level].integer();
  if (slot < 1 || slot > 3) throw Refusal("That card cannot awaken.");
  constexpr std::array kSlots = {"Skill", "LockSkill1", "LockSkill2"};
  // On the card NewSkill is numbered by slot, in the steps by the level to be reached. At level 1
  // with slot 3, the skill comes from the steps' NewSkill2 and goes to the card's NewSkill3.
  const std::string member = "NewSkill" + std::to_string(slot);
  // A slot that was awakened before holds its skill on the card; otherwise the old skill is the
  // one in the card table.
  std::string old = card[member].text();
  if (old.empty())
    old = TableCard(call.game, card["CardId"].text())[kSlots[static_cast<std::size_t>(slot - 1)]].text();
  call.answer.set(
      "data", Json::Object({{"oldSkill", old},
                            {"newSkill", Pieces(steps["NewSkill" + std::to_string(level + 1)].text()).at(0)},
                            {"oldAwakingLevel", std::to_string(level)},
                            {"newAwakingLevel", std::to_string(level + 1)}}));
  return member;
}

void Awaken(Call& call) {
  Json card = OwnedCard(call.game, call["awakingUserCardId"]);
  const Json copy = OwnedCard(call.game, call["delUserCardId"]);
  // The last test keeps a card from serving as its own copy.
  if (copy["CardId"] != card["CardId"] || copy["AwakingLevel"] != card["AwakingLevel"] || copy == card)
    throw Refusal("It needs a copy that is as far awake.");
  // This has to run first, as it fills the answer from which the new skill and level are then
  // taken.
  const std::string member = TellAwakening(call, card);
  card.set(member, call.answer["data"]["newSkill"]);
  card.set("AwakingLevel", call.answer["data"]["newAwakingLevel"]);
  TakeCard(call.game, call["delUserCardId"]);
}

const Operations kStrengthenRoom{
    {"streng.php?do=CardPreview", [](Call& call) { Feed(call, kCard, true); }},
    {"streng.php?do=Card", [](Call& call) { Feed(call, kCard, false); }},
    {"streng.php?do=RunePreview", [](Call& call) { Feed(call, kRune, true); }},
    {"streng.php?do=Rune", [](Call& call) { Feed(call, kRune, false); }},

    {"evolution.php?do=getcolor", [](Call& call) { call.answer.set("data", Json::Object({{"Color", 5}})); }},
    {"evolution.php?do=GetSetSkillSetting",
     [](Call& call) {
       call.answer.set("data",
                       Json::Object({{"WashTime", kWashesBeforeChoice}, {"RefreshCash", kChoiceCash}}));
     }},
    {"evolution.php?do=Preview",
     [](Call& call) { call.answer.set("data", EvolutionOffer(call, call["Type"] == "1")); }},
    {"evolution.php?", [](Call& call) { Learn(call, EvolutionOffer(call, true)); }},
    {"evolution.php?do=Wash", [](Call& call) { Learn(call, EvolutionOffer(call, false)); }},
    {"evolution.php?do=GetSKills", TellSkills},
    {"evolution.php?do=RefreshSkills",
     [](Call& call) {
       // Moves past four places and tells the new offer; ChooseSkill accepts only skills from that
       // one afterwards.
       call.game.State<SkillOffers>().turn += kOffered;
       TellSkills(call);
     }},
    {"evolution.php?do=SetSkill", ChooseSkill},

    {"superwash.php?do=Default", TellWash<kSuper>},
    {"superwash.php?do=SelectCard", TellWashable},
    {"superwash.php?do=WashCost", TellWashCost<kSuper>},
    {"superwash.php?do=Wash", WashForItems<kSuper>},
    {"SeniorWash.php?do=Default", TellWash<kSenior>},
    {"SeniorWash.php?do=SelectCard", TellWashable},
    {"SeniorWash.php?do=WashCost", TellWashCost<kSenior>},
    {"SeniorWash.php?do=Wash", WashForItems<kSenior>},

    {"awakingCard.php?do=GetUserAwakingCard",
     [](Call& call) { TellAwakening(call, OwnedCard(call.game, call["userCardId"])); }},
    {"awakingCard.php?do=UpgradeUserAwakingCard", Awaken},

    {"SoulFetters.php?do=GetSoulFettersCfg", [](Call& call) { call.answer.set("data", Holdings(call)); }},
    {"GodGrace.php?do=GetGodGraceCfg", [](Call& call) { call.answer.set("data", Json::Object()); }},
};

}  // namespace
}  // namespace sample
