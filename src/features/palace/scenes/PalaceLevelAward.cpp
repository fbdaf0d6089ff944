/*
 * Turns a scene's award into uniform entries and shows a cell for each. Entries and the cells both
 * use kLevelAwards, so what was named when the list was made is named the same way when it is
 * drawn. Both CloseSelf and Cancel empty the stored award before the box is confirmed.
 */
#include "features/palace/scenes/PalaceLevelAward.h"

#include "features/palace/EndlessPalaceData.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

// Elsewhere these codes mean other things.
enum PalaceAward { kLifePoints = 14, kActionPoints, kPalaceTickets, kRelicSpirit };

// The enum counts on from 14, so these rows name the codes 14 to 17.
const AwardForm kLevelAwards{
    .kinds = {{kLifePoints, 0, "LifePoint", "", "", "Imgs/Palace/shengmingdian"},
              {kActionPoints, 0, "ActivePoint", "", "", "Imgs/Palace/tongxingdian"},
              {kPalaceTickets, 0, "Palace_Ticket", "", "", "Imgs/Palace/mogongquan"},
              {kRelicSpirit, 0, "Palace_HolySprite", "", "", "Imgs/Palace/shenglingzhijin"}}};

}  // namespace

std::vector<Json> PalaceLevelAward::Entries(const Json& award) {
  std::vector<Json> entries;
  // For plain sums the number is the value and the amount stays "1". For props the id is the
  // value: id 7 with amount 3 gives type "10", value "7", amount "3".
  const auto add = [&](int type, const Json& value, const Json& amount = "1") {
    const Json entry = Json::Object(
        {{"AwardType", std::to_string(type)}, {"AwardValue", value.text()}, {"AwardAmount", amount.text()}});
    // A value that tests false, or a kind for which NamedAward finds no name, gets no cell.
    if (value && !NamedAward(entry, kLevelAwards).name.empty()) entries.push_back(entry);
  };
  add(1, award["Coins"]);
  add(2, award["Cash"]);
  add(3, award["Ticket"]);
  for (Json card : award["Cards"]) add(4, card["CardId"]);
  for (Json rune : award["Runes"]) add(5, rune["RuneId"]);
  for (Json chips : award["Chips"]) add(7, chips["CardId"], chips["Num"]);
  for (auto [id, amount] : award["Props"].members()) add(10, id, amount);
  add(11, award["TrialCoins"]);
  add(12, award["ContractTicket"]);
  add(13, award["DragonGlass"]);
  add(kLifePoints, award["LifePiont"]);
  add(kActionPoints, award["ActionPower"]);
  add(kPalaceTickets, award["PalaceTicket"]);
  add(kRelicSpirit, award["HolyPower"]);
  return entries;
}

void PalaceLevelAward::Init(Json award) {
  // Without an award object the box closes at once and the grid is never filled.
  if (!award.isObject()) return CloseSelf();
  FillGrid(mGird, mItemPre, Entries(award),
           [](AwardCell& cell, const Json& entry) { cell.Show(entry, kLevelAwards); });
}

void PalaceLevelAward::CloseSelf() {
  EndlessPalaceData::Instance().LevelAwardData = {};
  Confirm();
}
