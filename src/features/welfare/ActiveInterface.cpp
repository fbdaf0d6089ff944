/*
 * Opens the activity window only once the server has answered, so a failed request puts nothing on
 * the screen.
 */
#include "features/welfare/ActiveInterface.h"

#include "net/Ask.h"
#include "ui/framework/UISystem.h"

Task<> ActiveInterface::Open() {
  const auto answer = co_await Ask(nullptr, "collectCard.php?do=GetActInfo");
  auto* window = answer ? UISystem::CreateWindow<ActiveInterface>(kPath) : nullptr;
  if (!window) co_return;
  // The update log is handed over before Init picks the tab.
  window->Announcement->m_update->m_jsData = answer.Data()["UpdateLog"];
  window->Announcement->Init(AnnouncementInterface::TabType::Activity);
}

void ActiveInterface::OnClickClose() {
  UISystem::Backward(this);
}
