/*
 * Shows one card or rune in its place, or the empty sign. Both forms of Show clear the place
 * first, create the view under m_parent and end in Filled, which swaps the empty sign for the
 * details button.
 */
#include "features/growth/result/TargetView.h"

#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

void TargetView::Show(const UserCardInfo& card, std::string_view awakening) {
  Clear();
  if (!card) return;
  card_ = CardObject::Create(CardObject::Type::Middle, m_parent);
  card_->Init(card);
  // Turns off the card's own touch area, so that it does not take touches meant for the place.
  if (card_->touch) card_->touch->Enable(false);
  // An empty text leaves the picture as Init set it; "0" hides it, and "3" shows the image
  // Imgs/CardAwakening/3.
  if (card_->tex_awakeLevel && !awakening.empty()) {
    card_->tex_awakeLevel->object().Show(awakening != "0");
    ImgLoader::Show(card_->tex_awakeLevel, fmt::format("Imgs/CardAwakening/{}", awakening));
  }
  Filled(card_->object(), "CardElement_" + card.UserCardId());
}

void TargetView::Show(const UserRuneInfo& rune) {
  Clear();
  if (!rune) return;
  rune_ = RuneObject::Create(RuneObject::Type::Middle, m_parent);
  rune_->Init(rune);
  Filled(rune_->object(), "RuneElement_" + rune.UserRuneId());
}

void TargetView::Filled(Object& view, std::string name) {
  view.SetName(std::move(name));
  m_empty->Hide();
  m_details->Show();
}

// card_ and rune_ are not reset here. OnClickDetails relies on a Ref testing false once its object
// is destroyed; otherwise it would open the details of an earlier card.
void TargetView::Clear() {
  m_parent->DestroyChildren();
  m_empty->Show();
  m_details->Hide();
}

void TargetView::OnClickDetails() {
  if (card_) CardRuneDetailsWindow::ShowUserCard(card_->userCardInfo().UserCardId());
  if (rune_) CardRuneDetailsWindow::ShowUserRune(rune_->userRuneInfo().UserRuneId());
}
