/*
 * Runs the draft: the entry answer fills the grid of heads, and the offer in it is dealt to the
 * card slots. A pick goes to the server first, and the next offer from its answer waits in
 * m_nextCards until the slot reports that the chosen card has landed. An extra draw joins the same
 * path at OptionalCardIds. From the hall, the pool may come from a second request instead.
 * EnterSelect reads m_bIsHall after its await, so Init must have set it by then.
 */
#include "features/arenaking/draft/UIArenakingGetCard.h"

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "features/arenaking/Mode.h"
#include "features/arenaking/UIArenakingRule.h"
#include "features/arenaking/draft/ArenakingRunes.h"
#include "net/Ask.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr double kDealInterval = 0.5, kGlowSeconds = 0.7;

// A text of "-1" or a value that is no text gives an empty list, which OptionalCardIds takes as no
// offer.
decks::Ids IdsIn(const Json& joined) {
  return joined.isText() && joined.text() != "-1" ? decks::SplitIds(joined.text()) : decks::Ids();
}

}  // namespace

void UIArenakingCardPlaceElement::setCardID(const std::string& id) {
  cardId = id;
  CardObject::Destroy(cardObject);
  cardObject = CardObject::Create(CardObject::Type::Head, &object());
  cardObject->Init(CardDataBase::Instance().GetCardForID(id));
  cardObject->SetIndependentPanel(false);
}

void UIArenakingCardPlaceElement::OnClick() {
  arenaking::ShowDraftCard(cardId);
}

void UIArenakingGetCard::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  EnterSelect();
}

void UIArenakingGetCard::Init(const Json& entry, bool fromHall) {
  m_data = entry;
  m_bIsHall = fromHall;
  m_LabelTopTxt->stringID = fromHall ? "extraCardTips" : "createGroupTips";
  m_objFangpai->Show(fromHall);
  m_objNexthui->Show(!fromHall);
  m_objNextliang->Hide();
}

Task<> UIArenakingGetCard::EnterSelect() {
  const auto answer = co_await GameServer::Request("arenaking.php?do=EnterSelect", {}, Asker::Player);
  if (!answer) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  SetExtraCount(answer["ExtraCount"].integer());

  const Json taken = answer["SelectedCardIds"];
  if (m_bIsHall && taken.isText()) {
    // Not awaited, so the offer below does not wait for the pool. LoadPool reports the window as
    // loaded itself, once its own answer is there.
    LoadPool();
  } else {
    UISystem::OnLoadOK(this);
    InitImageHeadArray(IdsIn(taken));
  }
  OptionalCardIds(answer["OptionalCardIds"]);
  // With no card drafted yet, the rules open by themselves.
  if (!m_bIsHall && heads() == 0) OnShowRulePanel();
}

Task<> UIArenakingGetCard::LoadPool() {
  const auto answer = co_await GameServer::Request("arenaking.php?do=EnterConfigure", {}, Asker::Player);
  if (!answer) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  UISystem::OnLoadOK(this);
  decks::Ids cardIds;
  if (answer["CardInfos"]) {
    UserData::setArenakingCards(answer["CardInfos"]);
    const UserCards& pool = *UserData::ArenaKingCards();
    // The pool is listed by user card id, while a head looks its card up by card id, so each entry
    // is translated.
    for (const std::string& id : pool.GetUserCardIDs()) cardIds.push_back(pool.GetUserCardInfo(id).CardId());
  }
  InitImageHeadArray(cardIds);
}

void UIArenakingGetCard::InitImageHeadArray(const std::vector<std::string>& cardIds) {
  for (const std::string& id : cardIds) addImageHead(id);
  // An open offer counts as one card still to come. With kDeckCards + 1 heads, 2 extra draws and
  // an open offer the total is kDeckCards + 4; with fewer heads than kDeckCards, that constant
  // takes their place.
  const auto total = m_strExtraCount + std::max(arenaking::kDeckCards, heads()) + m_nOptionalCard;
  m_CardGroup->Format({std::to_string(heads()), std::to_string(total)});
}

void UIArenakingGetCard::addImageHead(const std::string& cardId) {
  auto& head = m_head->Create<UIArenakingCardPlaceElement>(&m_grid->object());
  // The number falls as the grid fills: with five heads in it the name starts with 95.
  head.object().SetName(fmt::format("{}_{}", 100 - heads(), cardId));
  head.setCardID(cardId);
}

void UIArenakingGetCard::SetExtraCount(std::int64_t count) {
  m_strExtraCount = count;
  m_GetCardNum->Format({std::to_string(count)});
}

void UIArenakingGetCard::OptionalCardIds(const Json& offer) {
  const decks::Ids ids = IdsIn(offer);
  m_nOptionalCard = ids.empty() ? 0 : 1;
  m_animationCards[0]->object().parent()->Show(!ids.empty());
  // Three cards start at 0, 0.5 and 1 second. Ids beyond the number of slots are not dealt.
  for (std::size_t i = 0; i < std::min(ids.size(), m_animationCards.size()); ++i)
    m_animationCards[i]->Init(ids[i], kDealInterval * static_cast<double>(i), animationCard::kPlain);
  // The way on opens only when the pool is large enough, so the heads must be in the grid before
  // this runs.
  if (ids.empty() && !m_bIsHall && heads() >= arenaking::kDeckCards) OfferNext();
}

Task<> UIArenakingGetCard::OfferNext() {
  m_objNexthui->Hide();
  m_objNextliang->Show();
  // The glow rises fully before the swing between 1 and 0.7 starts. Without the wait two tweens
  // would drive the same alpha.
  co_await Tween::Alpha(m_objGuideEffect, 1, kGlowSeconds).from(0).ease(Ease::InOutQuad);
  Tween::Alpha(m_objGuideEffect, 0.7f, kGlowSeconds).ease(Ease::InOutQuad).style(TweenStyle::BackAndForth);
}

Task<> UIArenakingGetCard::OnSelectCard(std::string cardId) {
  const auto answer = co_await Act(this, "arenaking.php?do=SelectCard", {{"CardId", cardId}});
  if (!answer) co_return;
  m_nOptionalCard = 0;
  m_nextCards = answer.Data();
  flying_ = true;
  // Each slot is told: the one holding the card flies it, the others drop theirs. The next offer
  // and flying_ are set before this, as OnMoveCardEnd needs both.
  for (const auto& slot : m_animationCards) slot->MoveCardEndpos(cardId, animationCard::kPlain);
}

void UIArenakingGetCard::OnMoveCardEnd(const std::string& cardId) {
  if (!std::exchange(flying_, false)) return;  // a card that was offered twice arrives twice
  InitImageHeadArray({cardId});
  // Dealt only after the landing, because Init on a slot destroys the card it holds.
  OptionalCardIds(m_nextCards);
}

Task<> UIArenakingGetCard::OnGetNewCard() {
  if (flying_) co_return;  // a new deal would take the card out of the air
  const auto answer = co_await Act(this, "arenaking.php?do=ExtraCard");
  if (!answer) co_return;
  // The answer is used as the offer alone, so the count is lowered here.
  SetExtraCount(m_strExtraCount - 1);
  OptionalCardIds(answer.Data());
}

void UIArenakingGetCard::OnNext() {
  if (auto* rules = dynamic_cast<UIArenakingRule*>(UISystem::Backward(this))) rules->UpdateSchedule();
}

void UIArenakingGetCard::OnShowRunes() {
  OpenWindow(&ArenakingRunes::Init, m_data["usableRuneIds"].text());
}

Task<> UIArenakingGetCard::OnShowRulePanel() {
  if (const auto box = co_await UISystem::OpenBox<UIRulePanel>()) box->SetData(m_data);
}
