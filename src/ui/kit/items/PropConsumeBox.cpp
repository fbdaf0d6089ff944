/*
 * Asks for consent and turns the result of the box into a yes or no. The tick for skipping
 * animations is stored as soon as it is clicked, whatever the answer will be.
 */
#include "ui/kit/items/PropConsumeBox.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/files/Preferences.h"
#include "ui/kit/boxes/LayerInFront.h"
#include "ui/kit/common/Common.h"

namespace {

std::string SkipKey() {
  // The player's id is part of the key, so that players on the same device keep separate choices.
  return "skipAnimation" + UserData::Uid();
}

}  // namespace

Task<bool> PropConsumeBox::Ask(std::string question, Look look) {
  auto box = co_await UISystem::OpenBox<PropConsumeBox>(look.layout, LayerInFront(Layer_MessageBox_Low));
  box->m_labContent->text = question;
  box->m_btnLeft->text = look.no.empty() ? Common::FillByKey("cancel") : look.no;
  box->m_btnRight->text = look.yes.empty() ? Common::FillByKey("agree") : look.yes;
  box->m_texPropIcon->Show(!look.prop.empty());
  if (!look.prop.empty()) Common::LoadPropImg(look.prop, box->m_texPropIcon);
  box->m_checkBtn->Show(look.hasAnimation);
  box->m_confirm->Show(SkipsAnimation());
  // Runs after the standard texts and pictures are set, so that it can override them.
  if (look.arrange) look.arrange(*box);
  // Any result but 1 is a no, so nothing is spent by merely closing the box.
  co_return co_await box->Result() == 1;
}

bool PropConsumeBox::SkipsAnimation() {
  return Preferences::Text(SkipKey()) == "True";
}

void PropConsumeBox::OnClickChick() {
  m_confirm->Show(!m_confirm->shown());
  Preferences::SetText(SkipKey(), m_confirm->shown() ? "True" : "False");
}
