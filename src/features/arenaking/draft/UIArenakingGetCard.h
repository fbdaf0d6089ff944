#pragma once

#include "features/arenaking/ModeWindow.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "features/arenaking/draft/animationCard.h"
#include "platform/widgets/Arrange.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// A card of the pool, by its head.
class UIArenakingCardPlaceElement : public Component {
 public:
  void setCardID(const std::string& id);
  void OnClick();
  CALLS(UIArenakingCardPlaceElement, OnClick)

 private:
  std::string cardId;
  Ref<CardObject> cardObject;
};

// The draft: of each offer one card joins the pool, until the server offers no more. From the hall it serves
// the extra draws.
class UIArenakingGetCard : public UIWindow, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingGetCard";

  void OnLoad(Navigation& navigation) override;
  void Init(const Json& entry, bool fromHall);

  Task<> OnSelectCard(std::string cardId);
  void OnMoveCardEnd(const std::string& cardId);
  Task<> OnGetNewCard();
  void OnNext();
  void OnShowRunes();
  Task<> OnShowRulePanel();
  void LoadAnew() { UIArenakingEnterGame::EnterAnew(); }
  CALLS(UIArenakingGetCard, OnSelectCard, OnMoveCardEnd, OnGetNewCard, OnNext, OnShowRunes, OnShowRulePanel,
        LoadAnew)

  FIELD(StringIDLabel, m_LabelTopTxt, m_CardGroup, m_GetCardNum);
  FIELDS(animationCard, m_animationCards);
  FIELD(Grid, m_grid);
  FIELD(Template, m_head);
  FIELD(Object, m_objFangpai, m_objNexthui, m_objNextliang);  // extra draw; next, grey and lit
  FIELD(Widget, m_objGuideEffect);

 private:
  Task<> EnterSelect();
  Task<> LoadPool();
  void InitImageHeadArray(const std::vector<std::string>& cardIds);
  void addImageHead(const std::string& cardId);
  void OptionalCardIds(const Json& offer);  // anything but a text of ids is the end of the offers
  Task<> OfferNext();
  void SetExtraCount(std::int64_t count);
  int heads() const { return static_cast<int>(m_grid->object().childCount()); }

  Json m_data, m_nextCards;
  std::int64_t m_strExtraCount = 0;
  int m_nOptionalCard = 0;  // 1 while an offer is on the table
  bool m_bIsHall = false;
  bool flying_ = false;  // a card is on its way to the pool
};
