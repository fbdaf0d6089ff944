#pragma once

#include "platform/motion/Tween.h"
#include "ui/kit/cards/CardObject.h"

// A slot in a row of offered cards: "GUI/Arenaking/Parts/Offer", 200 by 330 units. Its card flies in, may be
// picked, and flies to the object "endTo" beside the slot when the server has accepted the pick.
//
//   slot->Init(cardId, 0.5 * i, animationCard::kPlain);      // its window hears "OnSelectCard" with the id
//   for (auto& slot : row) slot->MoveCardEndpos(cardId, animationCard::kPlain);  // then "OnMoveCardEnd"
//
// Where a card may be offered twice, each slot is dealt an index, and "OnSelectCard" brings a Pick.
class animationCard : public Component {
 public:
  static constexpr int kPlain = -1;
  using Pick = std::pair<std::string, int>;  // card id and index

  // Both end a deal that still waits for its turn.
  void Init(const std::string& id, double delay, int index);
  void MoveCardEndpos(const std::string& id, int index);
  bool checkThis(std::string_view id, int index) const;

  void OnSelectBtn();
  void OnClick();
  CALLS(animationCard, OnSelectBtn, OnClick)

  SETTING(double, m_speed, 0.3);  // seconds of a flight
  MARK(m_objPick);                // shown while the card can be picked

 private:
  Task<> Deal(double delay);
  Tween Fly(Vec3 from, Vec3 to);
  Vec3 PlaceOf(std::string_view child) const { return object().Child(child)->position(); }
  bool resting() const { return cardObject && !cardId.empty() && !isMoving; }
  void AllowPick(bool allow);
  void Drop();

  Ref<CardObject> cardObject;
  std::string cardId;
  int m_index = kPlain;
  int deals_ = 0;
  bool isMoving = false, isCanClick = false;
};
