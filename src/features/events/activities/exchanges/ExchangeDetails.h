#pragma once

#include "features/decks/Offers.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"

// A window in which the player picks the card that an offer is to change.
class ExchangeDetail : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void OnRefresh(Navigation&) override { CardSelected(); }
  void OnGetUserCards() { CardSelected(); }
  CALLS(ExchangeDetail, OnGetUserCards)
  FIELD(Object, m_cardParent);

 protected:
  virtual void CardSelected();
  void Allow(std::vector<std::string> userCards, std::string cardId);  // of any card, when that is empty
  UserCardInfo chosen() const;                                         // none before the player has picked
  // Sends the exchange if the player agrees, and tells how it went: by the text `result` with "_1" or "_2".
  Task<bool> Exchange(std::string operation, Form form, std::string result);

  SelectElementData m_CardData;

 private:
  Ref<CardObject> cardObject;
};

class ExchangeSkillDetail : public ExchangeDetail {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/ExchangeSkillDetail";
  void Init(const std::string& cardId, const std::vector<std::string>& skillIds,
            const std::vector<std::string>& userCards, const Json& event);
  void OnClickCard();
  void OnSelect(int index);
  Task<> OnExchange();
  CALLS(ExchangeSkillDetail, OnClickCard, OnSelect, OnExchange)

  FIELD(Grid, m_skillEle);
  FIELD(Template, m_skill);

 private:
  Json currentData;
  std::vector<std::string> skills_;
  int m_selectIndex = -1;
};

class ExchangeContractDetail : public ExchangeDetail {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/ExchangeContractDetail";
  void Init(const std::string& activityId, const std::vector<std::string>& userCards, const Json& offer);
  void OnClickCard();
  void OnLinkClicked();
  Task<> OnExchange();
  CALLS(ExchangeContractDetail, OnClickCard, OnLinkClicked, OnExchange)

  FIELD(Texture, tex_icon);
  FIELD(Label, label_name);
  FIELD(SkillDiscrptionHtml, m_description);

 private:
  void CardSelected() override;
  void RefreshContractSkill();
  std::string ActivityId, ExchangeContract;  // the new condition
};
