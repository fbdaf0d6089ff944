/*
 * Passes a tab's number on to m_tabs, and starts the request of the page that OnTab is told of;
 * Init with None steps back out instead.
 */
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
  return m_tabs->Choose(static_cast<int>(tab));
}

void AnnouncementInterface::OnTab(TabType tab) {
  if (tab == TabType::Activity) m_activity->Enter();
  if (tab == TabType::SignAward) m_signAward->Enter();
  if (tab == TabType::Update) m_update->Enter();
}
