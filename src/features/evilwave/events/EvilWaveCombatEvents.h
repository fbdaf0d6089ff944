#pragma once

#include "features/evilwave/team/DetailCardHead.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"

// The place of one card in a line-up. A click tells about its card, or lets the player fill it.
class EvilWaveCombatCardSocket : public Component {
 public:
  void Init(const UserCardInfo& card, bool showSkill);  // none: it is empty
  void OnClickSocket();
  CALLS(EvilWaveCombatCardSocket, OnClickSocket)

  FIELD(DetailCardHead, CardSocketObj);
  MARK(TipObject, BackObj, IsSupportCard);
};

// A step that is a fight: the enemy's cards, those that stand with the player anyway, and slots for the team.
class EvilWaveCombatEvents : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/CombatEvents";
  void Init(const Json& block);

  void OnLoad(Navigation& navigation) override {}
  void OnClickSelectCards();
  Task<> OnClickSupport();
  Task<> OnCanSelectCard();
  Task<> OnClickFight();
  void OnClickClose() override;
  void LoadAnew();
  CALLS(EvilWaveCombatEvents, OnClickSelectCards, OnClickSupport, OnCanSelectCard, OnClickFight, LoadAnew)

  FIELD(Label, TitleLabel, Def_CardCout, My_CardCount, ConsumePropNumLabel);
  FIELD(Grid, Def_CardGrid, My_CardGrid, My_Select_CardGrid);
  FIELD(Template, m_socket);
  FIELDS(Object, SupportBtnState);  // supported; support can be called; a card is still to be chosen
  MARK(SupportBtn, UnableCombatButtonBg, EnableCombatButtonBg);

 private:
  void ShowSupport(const Json& step);
  void ShowSide(Grid& grid, Label& count, const Json& cards, bool lastSupports);
  void ShowSlots();
  bool ready() const { return std::ssize(team_) >= minSelectCount; }

  std::vector<UserCardInfo> team_;  // in the slots
  int minSelectCount = 0, slots_ = 0;
  std::int64_t propNum = 0;
  bool isAddCardTimes = false, isSelectAddCard = false;
  Json selectCardDate;
};

// Which of the support cards is to come along.
class EvilWaveSelectSupportCard : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveSelectSupportCard";
  void init(const Json& cards);
  void OnRule();
  CALLS(EvilWaveSelectSupportCard, OnRule)

  FIELD(Grid, m_gridCards);
  FIELD(Template, m_item);

 private:
  Task<> SendSelectCard(int position);
};
