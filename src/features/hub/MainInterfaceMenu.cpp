// The hub's slide-out menu, and what makes way for the scenery.

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/Offers.h"
#include "features/hub/MainInterface.h"
#include "features/tutorial/Offers.h"
#include "platform/drawing/Pictures.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/effects/Effect.h"

void MainInterface::SetMenuOpen(bool open) {
  if (std::exchange(m_bMenuOpen, open) == open) return;
  open ? m_objMenuParent->Play() : m_objMenuParent->Reverse();
  m_sprBtnMenu->sprite = open ? "xiala_shou" : "xiala_kai";
  closesPanel = open ? Callback<>(this, &MainInterface::CloseMenu) : Callback<>();
}

void MainInterface::ClosePanels() {
  chat::Close();  // it may have been opened over a window that has gone
  std::exchange(closesPanel, {})();
  CloseMenu();  // a panel may have opened over it
}

Task<> MainInterface::OnMenu() {
  SetMenuOpen(!m_bMenuOpen);
  GuideSystem::OnEvent(GuideEvent::CilckMainMenu);
  co_await events::RefreshActivities();
  object().Get<UserInfoNotice>()->ShowNote();
}

void MainInterface::OnClickBlank() {
  if (!m_YourWife->ClickedPosterGirl()) CloseMenu();
}

// The first press takes the menu's button away, the second one all others, the third brings them back.
void MainInterface::_onClickChangeMenuBtn() {
  TweenPosition* const others[] = {FolderBtns, topRightBar, topLeftBar, bottomLeftBar};
  constexpr const char* kPictures[] = {"yincang_icon1", "yincang_icon2", "xianshi_icon"};
  _btnMenuStatu = (_btnMenuStatu + 1) % 3;
  _spriteHide->sprite = kPictures[_btnMenuStatu];
  if (_btnMenuStatu == 1) {
    CloseMenu();
    BtnMenu->Play();
  } else if (_btnMenuStatu == 2) {
    for (TweenPosition* group : others) group->Play();
    if (!interactionPossible) return;
    _btnTalk->object().Show();
    _btnTalk->Play();
  } else {
    BtnMenu->Reverse();
    for (TweenPosition* group : others) group->Reverse();
    _btnTalk->Reset();
    _btnTalk->object().Hide();
  }
}

void MainInterface::OnClickGift() {
  if (m_pobjGiftEffect || std::exchange(giftComes_, true)) return;
  const auto place = [this](Effect* effect) {
    giftComes_ = false;
    if (!effect) return;
    m_pobjGiftEffect = &effect->object();
    Object* marked = m_pobjBackground->Descendant("EFF_YanHua_Da");
    effect->object().SetParent(marked ? marked : m_pobjBackground);
  };
  Effect::Create("EFF_XinNian/EFF_YanHua_Da", {this, place});
}

// The picture of the chapter that is open, else the common one.
void MainInterface::ShowDLCBtnStyle() {
  const Json chapter = UserData::Info()->OriginalData()["actStatus"]["SeasonDlcInfo"];
  if (!chapter) return;
  std::string id = chapter["MapId"].text("0");
  const std::string status = chapter["Status"].text("0");
  if (status == "-1" || status == "0" || id == "0") id = "2000";
  m_DLC_New->Show(chapter["ThreeDays"].text() == "1");
  const std::string language = LanguageSystem::lang() == "chs" ? "chs" : "en";
  const std::string path = fmt::format("Localization/{}/textures/DLC/Title_{}", language, id);
  if (Pictures::Has(path)) return ImgLoader::Show(m_DLC_Btn_BG, path);
  if (!m_strDLCPictures->empty())
    ImgLoader::ShowRemote(m_DLC_Btn_BG, fmt::format("{}/{}/Title_{}.jpg", *m_strDLCPictures, language, id));
}
