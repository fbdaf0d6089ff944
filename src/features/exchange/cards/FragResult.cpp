/*
 * Shows the yields of a decomposition, first summed over all cards and then card by card.
 * FragResult keeps the raw yields, draws their sum through ChipAwards and hands the same data to
 * FragDetail when details are asked for. There each card's yields become one FragDetailItem, whose
 * slots are drawn by the same FragDecoAward as the sum.
 */
#include "features/exchange/cards/FragResult.h"

#include "features/exchange/cards/ExchangeRules.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardSource.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/NamedAward.h"

void FragDecoAward::Init(const Json& award) {
  const NamedAward named(award);
  named.Draw(*m_reward);
  m_LabelName->text = AwardSource(award);
  // Diamonds and chips show their count, other awards their description.
  const bool counted = named.type == award::kDiamonds || named.type == award::kChips;
  m_LabelValue->text = counted ? named.count : named.Describe();
}

void FragResult::Init(const Json& info) {
  ucid = info["data"];
  m_pobjjyzcNum->text = info["num"].text("0");
  FillGrid(m_gridItem, m_cell, exchange::ChipAwards(ucid), &FragDecoAward::Init);
}

void FragResult::OnDetail() {
  OpenWindow(&FragDetail::Init, ucid);
}

void FragDetailItem::Init(const Json& yields) {
  std::vector<Json> awards;
  // The card itself takes the first slot, with its id read from the first yield. Without yields
  // there is no id to read, so the row stays empty.
  if (!yields.empty())
    awards.push_back(Json::Object(
        {{"AwardNum", "1"}, {"AwardType", award::kCard}, {"AwardValue", yields[0]["CardId"].text()}}));
  for (const Json yield : yields)
    awards.push_back(exchange::ChipAward(yield["ChipId"].text(), yield["ChipNum"].integer()));
  for (std::size_t i = 0; i < Items.size(); ++i) {
    // Two yields make three awards, so a fourth slot is hidden. Awards beyond the last slot are
    // left out.
    Items.at(i)->object().Show(i < awards.size());
    if (i < awards.size()) Items.at(i)->Init(awards[i]);
  }
}

void FragDetail::Init(const Json& ucid) {
  FillGrid(m_gridItem, m_row, ucid, &FragDetailItem::Init);
}
