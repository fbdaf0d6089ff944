/*
 * Shows buttons in their states and a tabbed page of pictures and stars. OnLoad locks the tower
 * button and then draws the chosen element and tab, so the page is right before the first click.
 */
#include "features/gallery/GalleryButtons.h"

#include "ui/framework/UISystem.h"

void GalleryButtons::OnLoad(Navigation&) {
  Common::disabledBtn(*m_btnTower);
  // Clicks now go to ShowLockTip; the returned target is kept so that OnClickUnlock can put it
  // back.
  tower_ = Common::setLevelfunctionName(*m_btnTower, "ShowLockTip");
  ShowElements();
  ShowPage(m_tabs->CurrentIndex());
}

Task<> GalleryButtons::OnClickClaim() {
  m_btnClaim->loading = true;
  co_await Seconds(2);
  m_btnClaim->loading = false;
  m_btnClaim->redPointVisible = false;
}

void GalleryButtons::ShowLockTip() {
  UISystem::PopupMsg("The tower is locked");
}
void GalleryButtons::OnClickUnlock() {
  Common::availableBtn(*m_btnTower, tower_);
}
void GalleryButtons::OnClickTower() {
  UISystem::PopupMsg("Welcome to the tower");
}

void GalleryButtons::ShowElements() {
  for (ZButton* button : m_groupElements->buttons()) {
    button->background()->sprite = m_groupElements->IsSelected(button) ? "rowSelected" : "raised";
  }
}

void GalleryButtons::ShowPage(int page) {
  // The page is the index here, so it must be 0, 1 or 2. Pictures are numbered from 11 on each
  // page.
  constexpr const char* kPictures[] = {"Imgs/Cards/Img/img_maxCard_", "Imgs/Runes/shade/img_rune_",
                                       "Imgs/Equips/Equip_"};
  int number = 11;
  for (const Ref<Texture>& picture : m_pictures) {
    picture->path = kPictures[page] + std::to_string(number++);
    picture->SetSize(page == 0 ? Vec2{150, 200} : Vec2{170, 170});
  }
  // Old stars go first, or they would add up; page 2 then gets 3.
  m_gridStars->object().DestroyChildren();
  for (int star = 0; star < 5 - page; ++star) m_star->Create(&m_gridStars->object());
  m_gridStars->RefreshPosition();
}

void GalleryButtons::OnClickGrey() {
  grey_ = !grey_;
  Common::setGrayColor(*m_objPage, grey_);
}
