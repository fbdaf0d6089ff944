/*
 * Takes one offered card through its slot: a delayed deal, a flight in, a pick reported to the
 * window above, and a flight to the pool or a plain drop. Init and MoveCardEndpos both rely on
 * Drop to clear the slot and to outdate a deal that is still waiting.
 */
#include "features/arenaking/draft/animationCard.h"

#include "data/static/CardDataBase.h"
#include "features/arenaking/Mode.h"

void animationCard::Init(const std::string& id, double delay, int index) {
  Drop();
  cardId = id;
  m_index = index;
  Deal(delay);
}

Task<> animationCard::Deal(double delay) {
  // Drop raises deals_, so a deal that wakes to another number has been replaced and must not
  // create a card.
  const int deal = deals_;
  co_await Seconds(delay);
  if (deal != deals_) co_return;
  cardObject = CardObject::Create(CardObject::Type::Middle, &object());
  cardObject->Init(CardDataBase::Instance().GetCardForID(cardId));
  cardObject->object().SetScale(0.8f);
  Fly(PlaceOf("from"), PlaceOf("to"));
  AllowPick(true);
}

Tween animationCard::Fly(Vec3 from, Vec3 to) {
  return Tween::Position(cardObject, to, *m_speed).from(from);
}

void animationCard::AllowPick(bool allow) {
  isCanClick = allow;
  m_objPick = allow;
}

void animationCard::Drop() {
  ++deals_;
  CardObject::Destroy(cardObject);
  cardObject = nullptr;
  isMoving = false;
  AllowPick(false);
}

void animationCard::OnSelectBtn() {
  if (!isCanClick || !resting()) return;
  const Arg pick = m_index == kPlain ? Arg(cardId) : Arg(Pick(cardId, m_index));
  object().CallAbove("OnSelectCard", pick, Object::Receiver::Needed);
}

void animationCard::OnClick() {
  if (resting()) arenaking::ShowDraftCard(cardId);
}

bool animationCard::checkThis(std::string_view id, int index) const {
  return id == cardId && (m_index == kPlain || m_index == index);
}

void animationCard::MoveCardEndpos(const std::string& id, int index) {
  const bool taken = cardObject && checkThis(id, index);
  const std::string held = std::exchange(cardId, {});
  if (!taken) return Drop();
  isMoving = true;
  AllowPick(false);
  // The target is taken relative to the slot: endTo at x 500 and the slot at 200 give 300.
  const Vec3 pool = object().parent()->Child("endTo")->position() - object().position();
  // Drop comes before the report, since the window may answer by dealing a new card into this
  // slot.
  Fly(PlaceOf("to"), pool).then({this, [this, held] {
                                   Drop();
                                   object().CallAbove("OnMoveCardEnd", held, Object::Receiver::Needed);
                                 }});
}
