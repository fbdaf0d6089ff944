#pragma once

#include <span>

#include "data/player/UserCardInfo.h"
#include "platform/widgets/Widgets.h"

class CardObject;

// A card in the list of those that can grow. A click opens its growth window.
class SelectCardAwake : public Component {
 public:
  void Init(const UserCardInfo& card);
  void OnClickCard();
  CALLS(SelectCardAwake, OnClickCard)

 private:
  UserCardInfo card_;
  Ref<CardObject> view_;
};

// A row of that list.
class CardAwakeCardElement : public Component {
 public:
  void Init(std::span<const UserCardInfo> cards);  // as many of them as it has cells
  CALLS(CardAwakeCardElement)

  FIELDS(SelectCardAwake, cardObj);
};
