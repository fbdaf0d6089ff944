/*
 * Builds groups of condition buttons from the server's answer and turns the selected ones into a
 * filter for a ContractList. Open either loads the groups, the first time, or puts back what was
 * last confirmed. Clicks change only the buttons; OnClickComfirm records them, has the list pick
 * its cards and then calls the opener back. Closing by any other way leaves the list as it was.
 */
#include "features/contracts/ConstractConditionSet.h"

#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "features/contracts/ContractList.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/FillGrid.h"

void ConditionBtnSet::Init(const Json& skill) {
  btnText->text = skill["skillName"].text();
  m_constract.clear();
  for (const Json& id : skill["skillIds"]) m_constract.push_back(id.text());
  const auto& owned = UserData::Cards();
  // One contract card with one of the button's skills is enough. A usable button starts out
  // selected, and Confirm makes that the state to which Restore returns.
  const bool usable =
      owned && std::ranges::any_of(owned->GetUserContractCardIDs(true), [&](const std::string& id) {
        return std::ranges::count(m_constract, owned->GetUserCardInfo(id).ContractSkill()) > 0;
      });
  ChangeState(usable ? BtnStates::SELECTED : BtnStates::DISABLE);
  Confirm();
}

void ConditionBtnSet::ChangeState(BtnStates state) {
  // Indexed by the state, so the colours must keep the order of BtnStates.
  static const Color kTitles[] = {Color::Bytes(0xa6, 0xa6, 0xa6), Color::Bytes(0x6d, 0xdb, 0xff),
                                  Color::Bytes(0x79, 0xbc, 0xd2)};
  btnText->color = kTitles[static_cast<int>(state)];
  ShowMarks(state);
}

void ConditionBtnSet::ShowMarks(BtnStates state) {
  m_states = state;
  disable->Show(state == BtnStates::DISABLE);
  selected->Show(state == BtnStates::SELECTED);
  btnBG->Show(state == BtnStates::UNSELECTED);
}

void ConditionBtnSet::isSelect(bool on) {
  // A disabled button stays disabled whatever "all" or "none" asks, since no card of the player
  // would match it.
  if (m_states != BtnStates::DISABLE) ShowMarks(on ? BtnStates::SELECTED : BtnStates::UNSELECTED);
}

void ConditionBtnSet::OnBtnClick() {
  if (m_states != BtnStates::DISABLE)
    ChangeState(m_states == BtnStates::SELECTED ? BtnStates::UNSELECTED : BtnStates::SELECTED);
}

float ConditionSet::Init(const Json& group) {
  constexpr float kTitleRoom = 52;
  m_title->text = group["title"].text();
  FillGrid(m_grid, m_conditionBtn, group["skills"], &ConditionBtnSet::Init);
  // Rounds up to whole rows: 5 skills with 2 per line give (5 + 2 - 1) / 2 = 3.
  const int rows = (static_cast<int>(group["skills"].size()) + m_grid->perLine - 1) / m_grid->perLine;
  const float height = kTitleRoom + static_cast<float>(rows) * m_grid->cell->y;
  m_bg->SetSize({m_bg->size().x, height});
  return height;
}

void ConstractConditionSet::Open(ContractList& list, Callback<> picked) {
  list_ = &list;
  picked_ = std::move(picked);
  object().Show();
  object().GetAbove<UIWindow>()->closesPanel = {this, &ConstractConditionSet::Close};
  if (isStart)
    Restore();
  else
    ShowData();
}

// What was not confirmed the last time is forgotten.
void ConstractConditionSet::Restore() {
  // The click handler flips the order, so one call is enough to bring back both the order and its
  // arrow.
  if (ascOrDesc != confirmedOrder_) OnClickSortRule();
  const auto buttons = m_grid->AllBelow<ConditionBtnSet>();
  for (ConditionBtnSet* button : buttons) button->Restore();
  // Selecting all is offered as soon as one usable button is unselected; disabled ones don't
  // count.
  OfferAll(std::ranges::count(buttons, ConditionBtnSet::BtnStates::UNSELECTED, &ConditionBtnSet::m_states) >
           0);
}

void ConstractConditionSet::Close() {
  object().Hide();
  object().GetAbove<UIWindow>()->closesPanel = {};
}

Task<> ConstractConditionSet::ShowData() {
  constexpr float kGap = 8;
  const Once once(this, "conditions");
  const auto answer = co_await GameServer::Request("contractScreen.php?", {}, Asker::Player);
  if (!answer) co_return;
  float top = 0;
  for (const Json& group : answer.Data()) {
    auto& set = m_conditionInterface->Create<ConditionSet>(m_grid);
    set.object().SetPosition({0, top, 0});
    // Groups hang downwards, hence the falling numbers: after a first group 152 high, the second
    // begins at -160.
    top -= set.Init(group) + kGap;
  }
  // Set only once the groups are there, so that after a failed request the next Open asks again.
  isStart = true;
  SelectAllBtn(true);
}

void ConstractConditionSet::SelectAllBtn(bool on) {
  OfferAll(!on);
  for (ConditionBtnSet* button : m_grid->AllBelow<ConditionBtnSet>()) button->isSelect(on);
}

void ConstractConditionSet::OfferAll(bool offer) {
  isSelectAll = !offer;
  m_allBtn->Show(offer);
  m_noneBtn->Show(!offer);
}

void ConstractConditionSet::OnClickSortRule() {
  ascOrDesc = !ascOrDesc;
  m_ascBtn->Show(ascOrDesc);
  m_descBtn->Show(!ascOrDesc);
}

void ConstractConditionSet::OnClickComfirm() {
  Close();
  // ConstractPick reads the player's cards without a check, so it must not be reached before they
  // are known.
  if (!isStart || !UserData::Cards()) return;
  std::vector<std::string> conditions;
  confirmedOrder_ = ascOrDesc;
  for (ConditionBtnSet* button : m_grid->AllBelow<ConditionBtnSet>()) {
    button->Confirm();
    if (button->m_states == ConditionBtnSet::BtnStates::SELECTED)
      conditions.insert(conditions.end(), button->m_constract.begin(), button->m_constract.end());
  }
  list_->ConstractPick(conditions, ascOrDesc);
  picked_();
  DebugLog::Log(fmt::format("筛选出契约卡：{}张", list_->cards->size()));
  DebugLog::Log("点击了确定按钮");
}
