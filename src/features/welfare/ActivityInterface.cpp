/*
 * Asks the server for banners and fills a grid with them, one cell each. A cell loads its own
 * picture from the web, and a touch opens the address it was given, if there is one.
 */
#include "features/welfare/ActivityInterface.h"

#include <set>

#include "core/GameClient.h"
#include "features/welfare/AnnouncementInterface.h"
#include "net/Ask.h"
#include "platform/system/Device.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

Task<> ActivityInterface::Enter() {
  const auto answer = co_await Ask(this, "activity.php?do=ActivityInfo",
                                   {{"GameName", *GameClient::Instance().m_strGameName}});
  // Without an answer the grid is left as it was, and the tabs above are told to ask again.
  if (!answer) co_return object().GetAbove<AnnouncementInterface>()->m_tabs->AskAgain();
  std::vector<Json> banners;
  std::set<std::string> pictures;
  for (const Json& banner : answer.Data()) {
    // Of banners with the same picture the first stays; one without a picture is never taken for a
    // duplicate.
    const bool isNew = !banner["Pic"] || pictures.insert(banner["Pic"].text()).second;
    if (isNew) banners.push_back(banner);
  }
  m_objNone->Show(banners.empty());
  FillGrid(m_objUIGrid, m_objActivityPrefab, banners, &ActivityPrefab::Show);
  m_objUIGrid->object().GetAbove<ScrollPanel>()->ResetPosition();
}

// A banner is touched for what it shows, so it waits for its picture.
Task<> ActivityPrefab::Show(Json banner) {
  m_strUrl = banner["Url"].text();
  const std::string name = banner["Pic"].text();
  m_objUITexture->Enable(name.empty());
  if (co_await ImgLoader::ShowWeb(*m_objBanner, name.empty() ? "" : *m_strLaction + name))
    m_objUITexture->Enable(true);
}

void ActivityPrefab::OnClickDetail() {
  if (!m_strUrl.empty()) Device::OpenAddress(m_strUrl);
}
