#pragma once

#include "features/evilwave/team/DetailCardHead.h"
#include "features/evilwave/team/TeamList.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/lists/ListCycle.h"

class EvilWaveTeamSlot : public Component {
 public:
  void Init(const evilwave::CardShowSimple& card, std::size_t index, evilwave::ContentType type);
  void OnClickCard();
  CALLS(EvilWaveTeamSlot, OnClickCard)
  FIELD(DetailCardHead, m_head);
  FIELD(TouchArea, m_touch);
  MARK(m_unusable, m_selected);

 private:
  std::size_t index_ = 0;
};

class CardLine : public Component {
 public:
  static constexpr std::size_t CARD_COUNT = 7;
  void Init(const evilwave::TeamList& list, std::size_t row, evilwave::ContentType type);
  CALLS(CardLine)
  FIELD(Grid, m_gridSlots);
  FIELD(Template, m_slot);
};

// The cards of the team: to look at, or to choose for a meditation, a fight or a rest.
//
//   SelectCards::Open({.type = ContentType::Meditate, .cost = 20, .OnConfirm = {this, &Handle::OnChosen}});
class SelectCards : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveSelectedCard";

  struct Purpose {
    evilwave::ContentType type{};
    Json cards;  // absent: the server is asked
    int MinSelectedCount = 1, MaxSelectedCount = 1;
    std::vector<std::string> chosen;                                  // already, by their user card ids
    std::int64_t cost = 0;                                            // in tokens
    Callback<Ref<SelectCards>, std::vector<UserCardInfo>> OnConfirm;  // which closes the box when it is done
  };
  static Task<> Open(Purpose purpose);

  void OnEnter() override { Fill(); }  // a list cannot be measured while its box still grows
  bool isMindfulMeditation() const { return m_tick; }
  bool ClickCard(std::size_t index);  // false when it cannot be chosen

  void OnClickConfirm();
  Task<> OnClickRaceClass();
  Task<> OnClickStarClass();
  Task<> OnClickCardLevel();
  Task<> OnClickMindfulMeditation();
  void CloseSelf() { Confirm(); }
  CALLS(SelectCards, OnClickConfirm, OnClickRaceClass, OnClickStarClass, OnClickCardLevel,
        OnClickMindfulMeditation, CloseSelf)

  FIELD(ListCycle, m_large, m_small);
  FIELD(Label, m_labTitle, m_labCount, m_labChosen, m_labCost, m_labProps);
  FIELD(Button, m_btnRace, m_btnStar, m_btnOrder, m_btnConfirm);
  MARK(m_viewing, m_choosing, m_cost, m_mindful, m_tick, m_noCards);

 private:
  void Init();
  Task<> Fill();
  ListCycle& rows() const { return m_viewing ? *m_large : *m_small; }
  void List();
  void Relist();
  void ShowChoice();

  Purpose purpose_;
  evilwave::TeamList list_;
  bool entered_ = false;  // it enters again after each box that has come in front
  int race_ = 0, star_ = 0, order_ = 0;
};
