/*
 * Draws what the exchange pages have in common: the dates, the times left, the materials with the
 * player's share of each, and the arrows that hint at more below. A page passes its data to
 * ShowHead, whose result tells a different event from a redraw of the same one. Cells can also
 * sell a missing card, after which the page is refreshed through AwardContent.
 */
#include "features/events/activities/exchanges/MaterialsPage.h"

#include "data/static/CardData.h"
#include "features/events/activities/UserActivity.h"
#include "features/events/activities/exchanges/AwardContent.h"
#include "net/Ask.h"
#include "platform/motion/Spring.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"

static constexpr std::size_t kMaterialsInSight = 7;

void CardMaterialItem::Init(const events::Material& material) {
  m_n32ID = material.id;
  Draw(Json::Object(
           {{"AwardType", material.isProp ? award::kItem : award::kCard}, {"AwardValue", material.id}}),
       {});
  m_nowHave->text = std::to_string(material.owned);
  m_totalNeed->text = std::to_string(material.needed);
  m_foreGround->fill = Ratio(material.owned, material.needed);
  // OnClickExChange reads the price from m_cardData, so the button needs card data as well as a
  // shortage: 2 of 3 shows it, 3 of 3 does not.
  m_buy = m_cardData && material.owned < material.needed;
  // Both marks stay off unless Offer is called afterwards, so materials that are all given up show
  // no choice.
  yiXuanZhong = false;
  huanChengTa = false;
}

void CardMaterialItem::Offer(bool chosen, Callback<> onChoose) {
  yiXuanZhong = chosen;
  huanChengTa = !chosen;
  onChoose_ = std::move(onChoose);
}

void CardMaterialItem::OnHuanChengTaClicked() {
  // The choice leads back to Offer, which overwrites onChoose_, so a copy keeps the running
  // callback alive.
  const Callback<> choose = onChoose_;  // it offers this cell anew
  choose();
}

Task<> CardMaterialItem::OnClickExChange() {
  // Copied before the waits, since Init may give this cell another material in the meantime.
  const std::string card = m_n32ID;
  if (!co_await AskWithRecharge("buyCardLegionShopTip", {std::to_string(m_cardData->Glory())}) ||
      !co_await Act(this, "legion.php?do=Buy", {{"CardId", card}}, UserActivity::OnExchanged))
    co_return;
  // Which tells whether the exchange is possible now.
  if (!co_await UserActivity::Instance().news) co_return ask::OnLostAct(nullptr);
  object().GetAbove<AwardContent>()->RefalshInterface();
}

void MoreArrow::showDownTips(bool wanted) {
  m_arrow->Show(wanted);
  if (wanted) TipsDown();
}

void MoreArrow::TipsDown() {
  m_arrow->SetPosition(*upPos);
  // The scroll bar is looked at only between two bounces: at 0.5 the arrow goes on, while at 0.99
  // or with a hidden bar it disappears. It then stays away until showDownTips is called again.
  const auto again = [this] { showDownTips(!m_bar || (m_bar->object().shown() && *m_bar->value < 0.99f)); };
  Spring::To(*m_arrow, *downPos, 40,
             {this, [this, again] { Spring::To(*m_arrow, *upPos, 25, {this, again}); }});
}

bool MaterialsPage::ShowHead(const std::string& activityId, const Json& dates, const std::string& timesLeft,
                             const std::vector<events::Material>& materials) {
  m_timeLabel->text = events::countColor + events::Period(dates);
  m_rewardCount->text = timesLeft;
  FillGrid(m_materilGrid, m_material, materials, &CardMaterialItem::Init);
  // The new id is stored and the former one compared in a single step, so a second call with the
  // same activity gives false and keeps the scroll position.
  const bool isOther = std::exchange(shown_, activityId) != activityId;
  if (isOther) m_materilGrid->object().GetAbove<ScrollPanel>()->ResetPosition();
  m_materialTips->showDownTips(materials.size() > kMaterialsInSight);
  return isOther;
}

void CardCollectionSet::Reflash(const events::ExchangeEvent& event, const Json& materials) {
  std::vector<events::Material> cards;
  for (const Json& entry : materials)
    cards.push_back({entry["MaterialCardId"].text(), false, entry["TotalCount"].integer(),
                     entry["HavedCount"].integer()});
  const std::int64_t left = event.data["RemainCount"].integer();
  // Only -1 counts as unlimited here. The result is not needed, as this page has no further list
  // to reset.
  ShowHead(event.activityID, event.data["ActDate"], events::TimesLeft(left, left == -1), cards);
  m_itemCrad->Init(event.cardId, event.data["Type"].text() == "1" ? event.data["Condition"].text() : "", 0);
  m_labName->text = event.title;
  m_btnExchange->interactable = events::CanExchangeCollection(event.data);
}
