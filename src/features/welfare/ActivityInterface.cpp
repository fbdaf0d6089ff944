#include "features/welfare/ActivityInterface.h"

#include <set>

#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "net/Ask.h"
#include "net/WebRequest.h"
#include "platform/system/Device.h"
#include "ui/kit/lists/FillGrid.h"

Task<> ActivityInterface::Enter() {
  const auto answer = co_await Ask(this, "activity.php?do=ActivityInfo",
                                   {{"GameName", *GameClient::Instance().m_strGameName}});
  if (!answer) co_return;
  std::vector<Json> banners;
  std::set<std::string> pictures;
  for (const Json& banner : answer.Data()) {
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
  const std::string name = picture_ = banner["Pic"].text();
  const auto& known = UserData::Instance().m_objTextureData;
  const auto cached = known.find(name);
  auto picture = cached == known.end() ? nullptr : cached->second;
  m_objBanner->SetPicture(picture);
  m_objUITexture->Enable(picture || name.empty());
  if (picture || name.empty()) co_return;

  picture = co_await WebRequest::GetUrl(*m_strLaction + name);
  if (!picture) co_return;
  UserData::Instance().AddTexture(name, picture);
  if (name != picture_) co_return;  // it has another banner now
  m_objBanner->SetPicture(picture);
  m_objUITexture->Enable(true);
}

void ActivityPrefab::OnClickDetail() {
  if (!m_strUrl.empty()) Device::OpenAddress(m_strUrl);
}
