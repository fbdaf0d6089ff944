/*
 * Paints a quarry's hit points and its fleeing, killed or fled marks, tints the selected list row,
 * and lets a panel take over its window's close action while it is open. QuarryState::Show takes a
 * Json record and sends the hit points through ShowHp; ShowKilled reuses it with a small record of
 * its own. HuntPanel sets the close action in Open and clears it in Close.
 */
#include "features/hunts/HuntViews.h"

#include "features/hunts/HuntRules.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/Ratio.h"

using hunts::FleeState;

void QuarryState::Show(const Json& quarry) {
  // Set before ShowHp runs, as that measures the current hit points against this maximum.
  m_n32HPMax = quarry["HPCount"].integer();
  ShowHp(quarry["HPCurrent"].integer());
  const FleeState state = hunts::FleeStateOf(quarry);
  m_objFleeing = state == FleeState::Fleeing;
  m_objKilled = state == FleeState::Killed;
  m_objFled = state == FleeState::Fled;
  m_timeFlee->SetCallback({this, [this] {
                             m_objFleeing = false;
                             m_objFled = true;
                           }});
  m_timeFlee->setTime(hunts::SecondsOf(quarry["FleeTime"]));
}

void QuarryState::ShowKilled() {
  Show(Json::Object({{"Status", 2}, {"HPCount", m_n32HPMax}}));
}

void QuarryState::HideFleeState() {
  m_objFleeing = false;
  m_objKilled = false;
  m_objFled = false;
}

void QuarryState::ShowHp(std::int64_t current) {
  m_labHp->text = hunts::HpText(current, m_n32HPMax);
  if (!m_barHp) return;
  m_barHp->object().Show(current > 0 && m_n32HPMax > 0);
  m_barHp->value = Ratio(current, m_n32HPMax);
}

void QuarryRow::ShowSelected(bool selected) {
  m_background->Need<Sprite>().sprite = selected ? "rowSelected" : "row";
  m_background->Need<Sprite>().color = selected ? Color{1, 1, 1, 1} : Color{0.55f, 0.55f, 0.55f, 1};
  Common::setGrayColor(*m_background, !selected);
}

void HuntPanel::Open() {
  object().Show();
  object().GetAbove<UIWindow>()->closesPanel = {this, &HuntPanel::OnClickClose};
}

void HuntPanel::Close() {
  // Cleared first, since the callback points to this panel, which may be destroyed on the next
  // line.
  object().GetAbove<UIWindow>()->closesPanel = {};
  made_ ? object().Destroy() : object().Hide();
}
