#include "features/welfare/AnnouncementInterface.h"

#include "ui/framework/UISystem.h"

void AnnouncementInterface::Init(TabType tab) {
  if (tab == TabType::None) {
    UISystem::Backward(this);
  } else {
    SwitchTab(tab);
  }
}

bool AnnouncementInterface::SwitchTab(TabType tab) {
  if (tab == m_curType || !m_tabBtns[static_cast<std::size_t>(tab)]->object().shownInTree()) return false;
  if (m_curType != TabType::None) ShowTab(m_curType, false);
  ShowTab(m_curType = tab, true);
  if (tab == TabType::Activity) m_activity->Enter();
  if (tab == TabType::SignAward) m_signAward->Enter();
  if (tab == TabType::Update) m_update->Enter();
  return true;
}

void AnnouncementInterface::ShowTab(TabType tab, bool selected) {
  const std::array<Component*, 3> pages{m_activity, m_signAward, m_update};
  const auto index = static_cast<std::size_t>(tab);
  pages[index]->object().Show(selected);
  m_tabBtns[index]->sprite = selected ? "dayeqian_xuanzhong" : "dayeqian_weixuanzhong";
}
