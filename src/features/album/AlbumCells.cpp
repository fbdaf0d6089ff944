/*
 * Fills and empties the album's cells from static card and rune data or from JSON records of
 * items. Init, or Active for a CardElement, keeps the id or record that the click handlers read to
 * open details, so a cleared cell ignores clicks. Lists reuse cells, so Clear has to take away
 * what the last content left showing.
 */
#include "features/album/AlbumCells.h"

#include "core/LanguageSystem.h"
#include "data/static/CardData.h"
#include "data/static/PropData.h"
#include "data/static/RuneData.h"
#include "platform/look/Look.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropDetailBox.h"

void CardElementSingle::Init(const CardData* card, bool show) {
  if (!card) return Clear();
  m_strID = card->CardId();
  Common::LoadCardHead(m_strID, m_uitexCardTex);
  m_uitexCardTex->Show(true);
  m_uiHeaderSprite->Show(!show);
  m_StarNumManager->setStarNum(card->Star(), true);
  m_labName->text = card->CardName();
  // In Russian a covered card takes no clicks; in other languages it still opens its details.
  m_itemCollider->Enable(show || LanguageSystem::lang() != "ru");
}

void CardElementSingle::Clear() {
  m_strID.clear();
  m_uitexCardTex->Show(false);
  m_uiHeaderSprite->Hide();
  m_StarNumManager->setStarNum(0);
  m_labName->text = "";
  m_itemCollider->Enable(true);
}

void CardElementSingle::OnClickCard() {
  if (!m_strID.empty()) CardRuneDetailsWindow::ShowBaseCard(m_strID);
}

void RuneElement::Init(const RuneData* rune, bool show) {
  if (!rune) return Clear();
  m_strID = rune->RuneId();
  ImgLoader::Show(m_uitexRuneTex, Common::GetRuneIconPath(m_strID));
  m_uitexRuneTex->Show(true);
  m_uiHeaderSprite->Show(!show);
  m_StarNumManager->setStarNum(rune->Star(), true);
  m_labName->text = rune->RuneName();
}

void RuneElement::Clear() {
  m_strID.clear();
  ImgLoader::Show(m_uitexRuneTex, "");
  m_uitexRuneTex->Show(false);
  m_uiHeaderSprite->Hide();
  m_StarNumManager->setStarNum(0);
  m_labName->text = "";
}

void RuneElement::OnClickRune() {
  if (!m_strID.empty()) CardRuneDetailsWindow::ShowBaseRune(m_strID);
}

void CardElement::Init(const CardData& card) {
  constexpr std::string_view kRaces[] = {"wangguo", "senlin", "manhuan", "diyu", "mozu", "shenzu"};
  // Empties m_strID, so clicks do nothing until Active sets it, and hides the stars, which Active
  // shows again.
  Clear();
  m_StarNumManager->setStarNum(card.Star(), true);
  // Race is text that counts from 1: "1" gives icon_wangguo.jpg and "6" gives icon_shenzu.jpg.
  // Text that is no number becomes 0 and, like anything above 6, leaves the sprite as it was.
  if (const auto race = Text::Whole(card.Race()).value_or(0); race >= 1 && race <= std::ssize(kRaces))
    m_uiHeaderSprite->sprite = fmt::format("icon_{}.jpg", kRaces[race - 1]);
  m_uiHeaderSprite->Show(true);
}

void CardElement::HaveCard(std::string_view have) {
  // The cover is optional in the layout; without it the call does nothing.
  if (m_uiHeaderSpriteunlock) m_uiHeaderSpriteunlock->Show(have == "0");
}

void CardElement::Active(const CardData& card, int skinId) {
  m_strID = card.CardId();
  Common::LoadCardHead(m_strID, m_uitexCardTex, skinId);
  Common::LoadCardSkinHeadFliker(&card, skinId, *m_shimmer, 0.8f);
  m_shimmer->Show();
  m_uitexCardTex->Show(true);
  m_StarNumManager->object().Show();
  m_uiHeaderSprite->Show(false);
}

void CardElement::Clear() {
  m_strID.clear();
  m_uitexCardTex->Show(false);
  m_shimmer->Hide();
  m_uiHeaderSprite->Show(false);
  HaveCard("1");
  m_StarNumManager->object().Hide();
  m_itemCollider->Enable(true);
}

void CardElement::OnClickCard() {
  if (!m_strID.empty()) CardRuneDetailsWindow::ShowBaseCard(m_strID);
}

void ShengwuElement::Init(const Json& record, const Json& owned) {
  constexpr Color kNone = Look::kGood, kSome = Look::Hex(0x7fc8ff), kFull = Look::kBad;
  item = record;
  const PropData prop(record);
  Common::LoadPropImg(prop.PropId(), m_texItem);
  m_labName->text = prop.Name();
  m_labCount->text = owned["Cnt"].text("0");
  // No record gives kNone; with a maximum of 10, a count of 9 gives kSome and 10 or more gives
  // kFull.
  m_labCount->color = !owned ? kNone : owned["Cnt"].integer() < prop.MaxNum() ? kSome : kFull;
  m_labCountMax->text = fmt::format("/{}", prop.MaxNum());
}

void ShengwuElement::Clear() {
  item = {};
  ImgLoader::Show(m_texItem, "");
  m_labName->text = "";
  m_labCount->text = "";
  m_labCountMax->text = "";
}

void ShengwuElement::OnClickItem() {
  if (item) ShowDetails(item);
}

// Takes the record by value, since the cell may be cleared or given another item while the box
// opens.
Task<> ShengwuElement::ShowDetails(Json record) {
  if (auto box = co_await UISystem::OpenBox<PropDetailBox>()) box->init(record);
}
