/*
 * Lists the heads that the player may take and saves the one chosen. Init fetches the ids, marks
 * the current one and only then presents the box; if the request fails, it cancels the box
 * instead.
 */
#include "features/profile/HeadersInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void HeaderPrefab::Init(const std::string& id) {
  id_ = id;
  ImgLoader::Show(m_uitexCardTex.get(), Common::GetCardHeadPath(id, std::to_string(UserData::Info()->Sex())));
}

Task<> HeadersInterface::Init() {
  const auto answer = co_await Ask(this, "card.php?do=GetAvatarCardids");
  if (!answer) {
    Cancel();
    co_return;
  }
  m_headerData = {"0"};  // the hero's own
  for (const Json& card : answer.Data()["CardIds"]) m_headerData.push_back(card.text());
  const std::string now = UserData::Info()->Avatar();
  // An empty avatar is treated as "0", the first entry of the list.
  selected_.Select(now.empty() ? "0" : now);
  m_listHeaders->SetBindHandler([this](HeaderPrefab& cell, int index) {
    cell.Init(m_headerData[index]);
    // Set at every binding, so a cell bound to another index does not keep an old mark.
    selected_.Show(cell, m_headerData[index]);
  });
  m_listHeaders->SetItemCount(static_cast<int>(m_headerData.size()));
  // Called on the base by name, because this class's own OnPresent does nothing.
  UIMessageBox::OnPresent();
}

Task<> HeadersInterface::OnSelectHeader(std::string id) {
  // The mark moves only after the server has accepted the change.
  if (co_await Act(this, "user.php?do=EditAvatar", {{"Avatar", id}},
                   [id] { UserData::Info()->SetAvatar(id); }))
    selected_.Select(id);
}
