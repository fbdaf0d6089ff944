/*
 * Fills the page on which the player trades cards for one of several goods, and sends that trade.
 * Show picks the entries of one activity out of the list's answer, and ReflashCardExchange draws
 * an entry and keeps it in entry_, from which the later handlers read. The chosen goods and, in
 * the more-option form, the chosen material are kept by id, so a redraw of the same activity can
 * find them again. After a successful exchange the list is fetched anew and goes through Show once
 * more.
 */
#include "features/events/activities/exchanges/CardExchangeSet.h"

#include "features/events/activities/UserActivity.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {
using enum award::Type;

const AwardForm kGoods{.count = "AwardNum Num",
                       .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kStamina, kChips, kStones, kItem,
                                 kTrialCoins, kContractTickets, kDragonGlass, kSkin},
                       .anyCard = true};
constexpr std::size_t kGoodsInSight = 4;

// The first one, when none has this id.
int IndexOf(const Json& list, const char* key, const std::string& id) {
  int index = 0;
  for (const Json& entry : list) {
    if (entry[key].text() == id) return index;
    ++index;
  }
  // An empty list gives 0 as well, so the result does not prove that there is an entry at that
  // index.
  return 0;
}
}  // namespace

void CardExchangeItem::Init(const Json& goods) {
  const NamedAward named = Draw(goods, kGoods);
  m_labName->text = named.name;
  // A count of "5" is shown as "x5"; a count of 1 or less, or an unknown award, leaves the label
  // blank.
  m_reward->ShowCount(named.known() && Json(named.count).integer() > 1 ? "x" + named.count : "");
  m_sign = named.known() && named.type == kSkin;
  if (goods.has("ContractCondition")) contract_.superWash = 0;
  ShowSkillBadge(contract_.spellUltima);
}

void CardExchangeItem::UpdataState(bool chosen) {
  yiXuanZhong = chosen;
  huanChengTa = !chosen;
}

void CardExchangeSet::Show(const Json& body, const std::string& activityId) {
  // The more-option list comes second, so an activity that stands in both lists ends up drawn in
  // that form.
  for (const bool moreOption : {false, true}) {
    for (const Json& entry : body[moreOption ? "MoreOption" : "data"]) {
      if (entry["ActivityId"].text() == activityId) ReflashCardExchange(entry, moreOption);
    }
  }
}

void CardExchangeSet::ReflashCardExchange(const Json& entry, bool moreOption) {
  entry_ = entry;
  isMoreOperation = moreOption;
  std::vector<events::Material> materials;
  for (const Json& condition : entry["Condition"])
    materials.push_back(
        {condition["CardId"].text(), false, condition["Num"].integer(), condition["CollectNum"].integer()});
  const std::int64_t left = entry["RemainTimes"].integer();
  const bool isOther = ShowHead(entry["ActivityId"].text(), entry, events::TimesLeft(left, false), materials);
  // With the ids cleared, IndexOf falls back to the first goods and the first material. On a
  // redraw of the same activity they stay, so the player's choice survives an exchange.
  if (isOther) m_goodsId = m_cardId = "";

  FillGrid(m_awardGrid, m_award, entry["ExchangeList"], &CardExchangeItem::Init);
  if (isOther) m_awardGrid->object().GetAbove<ScrollPanel>()->ResetPosition();
  m_tips1->showDownTips(entry["ExchangeList"].size() > kGoodsInSight);
  // This has to follow FillGrid, because it marks the cells that are in the grid.
  OnChangeGoods(IndexOf(entry["ExchangeList"], "goodsId", m_goodsId));
  // In the more-option form the status of the chosen material decides, and the times left are
  // tested only on the click. In the plain form the entry's own status and the times left decide
  // together.
  moreOption ? OnChangeMateria(IndexOf(entry["Condition"], "CardId", m_cardId))
             : SetStatus(entry["status"].text() == "1" && left > 0);
}

void CardExchangeSet::OnChangeGoods(int index) {
  m_goodsId = entry_["ExchangeList"][index]["goodsId"].text();
  int at = 0;
  for (auto* cell : m_awardGrid->object().AllBelow<CardExchangeItem>()) cell->UpdataState(at++ == index);
}

void CardExchangeSet::OnChangeMateria(int index) {
  const Json condition = entry_["Condition"][index];
  m_cardId = condition["CardId"].text();
  int at = 0;
  for (auto* cell : m_materilGrid->object().AllBelow<CardMaterialItem>()) {
    // The callback holds its own copy of the index, since the loop moves on long before a click.
    cell->Offer(at == index, {this, [this, at] { OnChangeMateria(at); }});
    ++at;
  }
  SetStatus(condition["status"].text() == "1");
}

void CardExchangeSet::SetStatus(bool possible) {
  m_Status = possible;
  Common::setGrayColor(*m_receiveButton, !possible);
}

Task<> CardExchangeSet::OnReceiveButtonClicked() {
  Once once(this, "exchange");
  const bool noneLeft = entry_["RemainTimes"].integer() < 1;
  // A click on the greyed button still gets an answer. When no times are left, that message wins
  // over the one about missing cards.
  if (noneLeft || !m_Status) {
    AlphaBox::Tell(noneLeft ? "ui_awardContent_exchangeCard_NotEnough"
                            : "ui_awardContent_exchangeCard_CollectCard");
    co_return;
  }
  // The id and the form are taken before the first wait, so a choice that changes while the
  // question is open does not alter what is sent.
  const std::string id = entry_["ActivityId"].text();
  const Form form = isMoreOperation
                        ? Form{{"ActivityId", id}, {"goodsId", m_goodsId}, {"ConditionCardId", m_cardId}}
                        : Form{{"ActivityId", id}, {"goodsId", m_goodsId}};
  const char* operation =
      isMoreOperation ? "cardExchange.php?do=MoreOptionExchange" : "cardExchange.php?do=Exchange";
  if (!co_await AgreeCancelBox::Ask("Exchange_Consumption_Voucher")) co_return;

  Loading loading(this);
  const auto answer = co_await Act(this, operation, form, UserActivity::OnExchanged);
  if (!answer || answer.Status() != 1) co_return;
  const auto list = co_await UserActivity::Instance().GetCardExchange();
  if (list)
    Show(list.Body, id);
  else
    ask::OnLostAct(nullptr);  // the old offer looks as if nothing had been exchanged
}
