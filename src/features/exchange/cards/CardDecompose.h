#pragma once

#include "features/decks/Offers.h"
#include "features/exchange/ExchangePage.h"
#include "features/exchange/cards/ExchangeRules.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/widgets/Mark.h"

// What the server gives for so many decomposed cards.
class DecomposeMilestone : public Component {
 public:
  void Show(const exchange::Milestone& milestone, std::int64_t decomposed);
  CALLS(DecomposeMilestone)

  FIELD(Label, num, SuipianNum, gemNUm);
  MARK(check, checkreach, Mask);
};

// Turns cards of four or five stars into chips and memory dust, so many a day.
class CardDecompose : public ExchangePage {
 public:
  static constexpr std::int64_t kMostAtOnce = 10;

  void Init() override;
  void Refresh() override { DynamisAddCards(); }

  Task<> OnClickSelectCard();
  void OnRemoveCard(const std::string& id);
  Task<> OnDecompose();
  void OnExplain();
  void OnIntroduce();
  CALLS(CardDecompose, OnClickSelectCard, OnRemoveCard, OnDecompose, OnExplain, OnIntroduce)

  FIELD(DynamisObj, m_DynamisObj_Card);
  FIELD(Sprite, m_bar);
  FIELDS(DecomposeMilestone, Items);
  FIELD(Label, m_pobjDecoNum, m_pobjReminNum, m_pobjHasSelect, m_pobjCanGetNum);
  FIELD(Object, rulsInfo);

 private:
  Task<> NetDecCards();
  void ShowInfo();
  void DynamisAddCards();
  std::int64_t leftToday() const { return DecInfo["info"]["DayDec"].integer(); }

  SelectElementData m_CardData;
  Json DecInfo;
};
