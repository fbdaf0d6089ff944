#pragma once

#include "features/battlepass/Rules.h"
#include "platform/widgets/Arrange.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

namespace battlepass {

// A stage of the servers' bonus, with the stretch of the bar that leads to it.
class BuyPeopleNumStage : public Component {
 public:
  void Init(std::size_t index);
  Task<> OnClickReceive();
  CALLS(BuyPeopleNumStage, OnClickReceive)

  FIELD(SlicedProgressBar, slider);
  FIELD(Label, sliderLable, m_buyPeopleNum);
  FIELD(Sprite, sliderArrow);
  FIELD(Grid, m_awardItems);
  FIELD(Template, m_awardItem);
  FIELD(Button, m_receiveBtn);
  FIELD(Object, m_underwayBtn);

 private:
  void SetBtnStage();
  std::size_t stage = 0;
};

// What everybody gets when enough players have bought the pass.
class fullServiceBonusPage : public Component {
 public:
  void InitPage();
  Task<> OnClickParticipateServerBtn();
  CALLS(fullServiceBonusPage, OnClickParticipateServerBtn)

  FIELD(Label, m_lable_condition, m_lable_peopleNum);
  FIELD(Grid, m_buyPeopleNumStages);
  FIELD(Template, m_stage);
};

class serverItem : public Component {
 public:
  void InitItem(const ParticipateServerData& server, bool isCurrent);
  CALLS(serverItem)

  FIELD(Label, m_serverName);
  FIELD(Object, m_currentServer);
  FIELD(Sprite, m_uiSprite);
};

// The servers whose buyers count together, the player's own first.
class ParticipateServerMessageBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/BattlePass/ParticipateServerMessageBox";
  void Init();
  void OnClickClose() { Cancel(); }
  CALLS(ParticipateServerMessageBox, OnClickClose)

  FIELD(Grid, m_grid);
  FIELD(Template, m_serverItem);
};

}  // namespace battlepass
