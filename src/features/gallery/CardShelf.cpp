/*
 * Fills a grid from the card list in the resources and lets rows be removed after a question.
 * Removal isn't stored, so loading the window again brings the cards back.
 */
#include "features/gallery/CardShelf.h"

#include "core/ResourceSystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"

void CardShelf::OnLoad(Navigation&) {
  auto cards = ResourceSystem::Load<TextAsset>("Gallery/cards");
  FillGrid(m_gridCards, m_row, Json::Parse(cards->text), &CardShelfRow::Show);
  ShowCount();
}

Task<> CardShelf::PutAway(Object& row) {
  Ref<Object> chosen = &row;
  if (!co_await AgreeCancelBox::Ask("gallery_put_away")) co_return;
  // Must happen before ShowCount, which counts the grid's children.
  chosen->DestroyNow();
  ShowCount();
}

void CardShelf::ShowCount() {
  m_labCount->text = fmt::format("{} cards", m_gridCards->object().childCount());
}

void CardShelfRow::Show(const Json& card) {
  m_labName->text = card["name"].text();
  m_labStars->text = fmt::format("{} stars", card["stars"].integer());
  m_texCard->path = "Imgs/Cards/img_photoCard_" + card["id"].text();
}

void CardShelfRow::OnClickPutAway() {
  // Found by name: it must match the method listed in CardShelf's CALLS.
  object().CallAbove("PutAway", &object());
}
