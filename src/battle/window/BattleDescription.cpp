/*
 * Fills a box that explains a skill on two pages, both with the same text and picture. init keeps
 * the callback and the picture's address, then starts LoadPicture, which may finish after init has
 * returned. A click on the picture swaps the pages, and closing the box reports to the callback.
 */
#include "battle/window/BattleDescription.h"

#include "net/WebPictures.h"
#include "ui/kit/details/CardRuneDetailsBox.h"

void BattleDescription::init(std::string_view skillName, std::string_view description, int type,
                             std::string imageUrl, Callback<bool> onExit) {
  callback = std::move(onExit);
  imgurl = std::move(imageUrl);
  mLabSkillName->text = skillName;
  m_labSkillContext->BattleDescriptionInit(description);
  m_labSkilldetailedContext->BattleDescriptionInit(description);
  LoadPicture();
  // Type 1 gives frame 0, type 2 gives frame 1, and any other value, 7 for instance, gives frame
  // 2.
  const std::size_t frame = type == 1 ? 0 : type == 2 ? 1 : 2;
  for (std::size_t i = 0; i < m_pobjType.size(); ++i) m_pobjType[i]->Show(i == frame);
}

Task<> BattleDescription::LoadPicture() {
  const auto picture = co_await WebPictures::Get(imgurl);
  if (!picture) co_return;
  mTexSmallImg->SetPicture(picture);
  mTexbigImg->SetPicture(picture);
}

void BattleDescription::Cancel() {
  // The member is already empty while the callback runs, so the same callback cannot be called
  // twice from here.
  std::exchange(callback, nullptr)(true);
  UIMessageBox::Cancel();
}

void BattleDescription::OnClickPicture() {
  // m_detailed has to take over m_brief's state before that is flipped. In the other order both
  // pages would end up alike.
  m_detailed->Show(m_brief->shown());
  m_brief->Show(!m_brief->shown());
  closesPanel = m_detailed->shown() ? Callback<>(this, &BattleDescription::OnClickPicture) : Callback<>();
}

void BattleDescription::OnLinkClicked(const std::string& linkText) {
  CardRuneDetailsBox::Open(linkText);
}
