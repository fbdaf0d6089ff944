#pragma once

#include "platform/values/Json.h"
#include "ui/kit/cards/StarNumManager.h"

class CardData;
class RuneData;

// A card of the album, covered while the player has never had it.
class CardElementSingle : public Component {
 public:
  void Init(const CardData* card, bool show);
  void Clear();
  void OnClickCard();
  CALLS(CardElementSingle, OnClickCard)

  std::string m_strID;
  FIELD(Texture, m_uitexCardTex);
  FIELD(Object, m_uiHeaderSprite);
  FIELD(StarNumManager, m_StarNumManager);
  FIELD(ClickArea, m_itemCollider);
  FIELD(Label, m_labName);
};

// A rune of the album, covered while the player has never had it.
class RuneElement : public Component {
 public:
  void Init(const RuneData* rune, bool show);
  void Clear();
  void OnClickRune();
  CALLS(RuneElement, OnClickRune)

  std::string m_strID;
  FIELD(Texture, m_uitexRuneTex);
  FIELD(Object, m_uiHeaderSprite);
  FIELD(StarNumManager, m_StarNumManager);
  FIELD(Label, m_labName);
};

// A small card for other windows, which use "GUI/Album/CardElement". It shows no more than the card's race
// until it is made active.
class CardElement : public Component {
 public:
  void Init(const CardData& card);
  void HaveCard(std::string_view have);  // "0" covers it
  void Active(const CardData& card, int skinId = 0);
  void Clear();
  void OnClickCard();
  CALLS(CardElement, OnClickCard)

  std::string m_strID;
  FIELD(Texture, m_uitexCardTex);
  FIELD(Sprite, m_uiHeaderSprite);
  OPTIONAL_FIELD(Object, m_uiHeaderSpriteunlock);
  FIELD(StarNumManager, m_StarNumManager);
  FIELD(ClickArea, m_itemCollider);
  FIELD(Object, m_shimmer);
};

// An item, and how many of it the player has and may have. By itself it is the cell of a relic.
class ShengwuElement : public Component {
 public:
  void Init(const Json& record, const Json& owned);  // of the catalogue; the player's, absent for none
  void Clear();
  void OnClickItem();
  CALLS(ShengwuElement, OnClickItem)

  FIELD(Texture, m_texItem);
  FIELD(Label, m_labName, m_labCount, m_labCountMax);

 protected:
  Json item;

 private:
  Task<> ShowDetails(Json record);
};
