#pragma once

#include "features/gacha/capsule/CapsuleRound.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/Mark.h"

// A slot of the machine with a random award.
class CapsuleToyAward : public Component {
 public:
  void Init(const Json& award);
  CALLS(CapsuleToyAward)

  MARK(m_itemPop, m_cardPop, m_skinPop, m_received);
  FIELD(Label, m_name);
  FIELD(CommonReward, m_reward);
};

// A final award, a card or an item: in the middle of the machine, or among those to choose from.
class CapsuleFinalAward : public Component {
 public:
  void Init(const Json& award, bool won);
  void OnClickChoose();
  CALLS(CapsuleFinalAward, OnClickChoose)

  MARK(m_received, m_check);
  FIELD(CommonReward, m_item);
  FIELD(Label, m_name);
  FIELD(Object, m_card, m_choose);

 private:
  Ref<CardObject> view_;
};

// The capsule machine. Each draw wins one of the nine slots that are still open in this round. A
// window or a page around it asks for its rounds.
class CapsuleMachine : public Component {
 public:
  void SetRound(const GameServer::Response& event);  // one without data empties the machine
  void ShowRound();
  bool hasRound() const { return static_cast<bool>(round_.event()); }
  bool drawing() const { return drawing_; }

  Callback<> onStonesPaid;  // for a draw
  // After each draw and each reset: whether the round is over. A press that finds no round says so, too.
  Callback<bool> onSettled;
  bool unwatched = false;  // then a spin ends at once

  void OnClickLottery();
  Task<> OnClickExchangeTipPageConfirm();
  void OnClickSelectAwardPage() { OpenPage(*m_selectAwardPage); }
  void SelectAward(int place);
  Task<> OnClickSelectAwardConfirm();
  void ClosePages();
  Task<> OnClickResetAward();
  void OnClickCheck(bool skip);
  void OnClickExchenge();
  Task<> OnClickRule();
  CALLS(CapsuleMachine, OnClickLottery, OnClickExchangeTipPageConfirm, OnClickSelectAwardPage,
        OnClickSelectAwardConfirm, ClosePages, OnClickResetAward, OnClickCheck, OnClickExchenge, OnClickRule)

  SETTING(double, duration, 3.5);  // seconds of a spin
  FIELD(Label, m_time, m_currency, m_consume, m_exchangeTip2, m_exchangeTip3);
  FIELD(CheckBox, m_checkMark);
  FIELDS(CapsuleToyAward, m_awardList);
  FIELDS(Object, checkboxList);  // the lights of the slots
  FIELD(CapsuleFinalAward, m_bestAward);
  FIELD(Button, m_lottery, m_confirmAward);
  FIELD(Object, m_bestAwardSelectBtn, m_selectAwardPage, m_exchangeTipPage);
  FIELD(Grid, m_selectAwardList);
  FIELD(Template, m_place);

 private:
  void OpenPage(Object& page);
  Task<> Spin(std::vector<int> open, int landing);
  Task<> Light(int slot, double seconds);

  gacha::CapsuleRound round_;
  int selectIndex_ = -1;
  bool drawing_ = false;  // from the request until its result is shown
};
