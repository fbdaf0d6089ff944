/*
 * Reads the rewards in a battle's result for three uses: Book adds them to the player's data,
 * BattleBonuses and ClearBonuses make coded strings of them, and AwardText makes a line to read.
 * The rewards of the single battle come from Award and CardChip, those for clearing the maze from
 * Clear. The latter count only when IsClear is 1, which Cleared tests for both Book and
 * ClearBonuses.
 */
#include "features/mazes/MazeRewards.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

namespace maze {
namespace {

// An id or amount of 0 means that there is nothing to give, so no entry is made for it.
bool Some(const Json& value) {
  return value.integer() != 0;
}

const CardData* Card(const Json& id) {
  return CardDataBase::Instance().GetCardForID(id.text());
}

// Each card gets an entry of its own, while a prop carries its number: prop 12 with Num 3 becomes
// "Prop_12&3".
void AddSecondDrops(const Json& reward, std::vector<std::string>& bonuses) {
  for (const Json card : reward["SecondDropCard"]) bonuses.push_back("Card_" + card["CardId"].text());
  for (const Json item : reward["SecondDropProp"])
    bonuses.push_back(fmt::format("Prop_{}&{}", item["PropId"].text(), item["Num"].text()));
}

std::string Caption(std::string_view id) {
  return fmt::format("{}:", Text::Trim(Common::FillByKey(id)));
}

// A card that is not in the database leaves the caption without a name.
std::string CardText(const Json& id) {
  return fmt::format("{}{} ", Caption("Award_4"), Card(id) ? Card(id)->CardName() : "");
}

}  // namespace

bool Cleared(const Json& result) {
  return result["Clear"]["IsClear"] == 1;
}

void Book(const Json& result, bool won) {
  // Without the player's data nothing is booked, as the coins below are added through it.
  if (!UserData::Info()) return;
  battle::BookAward(result, kBattleEnergy);
  // The coins for clearing stand apart from the battle's award, so they are added on top of it,
  // and only after a win.
  if (won && Cleared(result)) UserData::Info()->Gain("Coins", result["Clear"]["Coins"].integer());
}

std::vector<std::string> BattleBonuses(const Json& result) {
  const Json award = result["Award"];
  std::vector<std::string> bonuses;
  if (Some(award["CardId"])) bonuses.push_back("Card_" + award["CardId"].text());
  if (award["Chip"]) bonuses.push_back("Chip_" + award["Chip"].text());
  for (const Json chip : result["CardChip"]) {
    // Chips of an unknown card are left out here, whereas AwardText still writes their caption.
    if (Card(chip["ChipId"]))
      bonuses.push_back(fmt::format("CardChip_{}_{}", chip["ChipId"].text(), chip["Num"].text()));
  }
  AddSecondDrops(award, bonuses);
  return bonuses;
}

std::vector<std::string> ClearBonuses(const Json& result) {
  if (!Cleared(result)) return {};
  const Json clear = result["Clear"];
  std::vector<std::string> bonuses;
  // The last part is fixed at 0, so 500 coins become "MazeCoinsExp_500_0".
  if (Some(clear["Coins"])) bonuses.push_back(fmt::format("MazeCoinsExp_{}_0", clear["Coins"].text()));
  if (Some(clear["TrialStone"])) bonuses.push_back("TrialStone_" + clear["TrialStone"].text());
  if (Some(clear["CardId"])) bonuses.push_back("MazeCard_" + clear["CardId"].text());
  AddSecondDrops(clear, bonuses);
  return bonuses;
}

std::string AwardText(const Json& result) {
  const Json award = result["Award"];
  std::string text;
  if (Some(award["CardId"])) text += CardText(award["CardId"]);
  if (award["Chip"]) text += fmt::format("{}{} ", Common::FillByKey("magicChip"), award["Chip"].text());
  for (const Json chip : result["CardChip"]) {
    text += Caption("Award_7");
    if (const CardData* card = Card(chip["ChipId"]))
      text += fmt::format("{} x{}", card->CardName(), chip["Num"].text());
    text += " ";
  }
  for (const Json card : award["SecondDropCard"]) text += CardText(card["CardId"]);
  // The caption stands once before all props, unlike that of the cards, which is repeated for
  // each. Props are listed by name, without their number.
  if (!award["SecondDropProp"].empty()) text += "  " + Caption("items");
  for (const Json item : award["SecondDropProp"]) {
    text += fmt::format("{} ", NameOfItem(item["PropId"].text()));
  }
  return text;
}

Task<> TellCleared(const std::string& mapId) {
  return AlphaBox::Tell(mapId == Common::m_mysticMazeMapID ? "mystic_cleartips" : "mazeChallengeSuccess");
}

}  // namespace maze
