/*
 * Shows how many players have bought the pass, the stages that number leads to, and the servers
 * taking part. InitPage fills a cell per stage; a cell keeps its index and reads the pass again by
 * it, so a claim can redraw the buttons without refilling the page. The servers are asked for on a
 * click, and their box reads them from UserBattlePassData.
 */
#include "features/battlepass/pages/fullServiceBonusPage.h"

#include "account/UserPassportData.h"
#include "features/battlepass/NamedAwardCell.h"
#include "net/Ask.h"
#include "platform/look/Look.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

namespace battlepass {
namespace {

constexpr Color kReached = Look::Hex(0xfdcb65), kAhead = Look::Hex(0x5b5b5d);
constexpr Color kOwnServer{0.239f, 0.313f, 0.443f, 1};

}  // namespace

void fullServiceBonusPage::InitPage() {
  const GlobalAward& globalAward = UserBattlePassData::Pass()->GlobalAward;
  m_lable_condition->text =
      Common::FillByKey("BattlePass_condition", {std::to_string(globalAward.BpassLevelLimit)});
  m_lable_peopleNum->text =
      Common::FillByKey("BattlePass_people", {std::to_string(globalAward.VipPurchased)});
  FillGrid(m_buyPeopleNumStages, m_stage, globalAward.AwardStages,
           [](BuyPeopleNumStage& stage, const AwardStage&, int index) { stage.Init(index); });
}

Task<> fullServiceBonusPage::OnClickParticipateServerBtn() {
  const Result result = co_await Ask(this, [] { return BattlePassController::GetParticipateServerGroup(); });
  BattlePassController::OpenMessageBox(result.error);
  // A failed request still opens the box when there are servers stored to show.
  if (!result && UserBattlePassData::Instance().ParticipateServer.empty()) co_return;
  (co_await UISystem::OpenBox<ParticipateServerMessageBox>())->Init();
}

// A stage

void BuyPeopleNumStage::Init(std::size_t index) {
  stage = index;
  object().SetName(fmt::format("Stage_{}", stage));
  const GlobalAward& bonus = UserBattlePassData::Pass()->GlobalAward;
  const Segment segment = SegmentOf(bonus, stage);
  slider->value = segment.fill;
  sliderLable->text = segment.text;
  sliderArrow->color = segment.reached ? kReached : kAhead;
  m_buyPeopleNum->text = bonus.AwardStages[stage].UpgCum;
  FillGrid(m_awardItems, m_awardItem, bonus.AwardStages[stage].Awards, &NamedAwardCell::InitItem);
  SetBtnStage();
}

void BuyPeopleNumStage::SetBtnStage() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (!pass || stage >= pass->GlobalAward.AwardStages.size()) return object().Hide();
  const GlobalAward& bonus = pass->GlobalAward;
  // Takes both the number of buyers and the player's own level. With 5000 buyers and level 10
  // required, 5200 buyers and level 9 still show the underway button.
  const bool reached =
      bonus.VipPurchased >= bonus.AwardStages[stage].UpgCum && pass->Roleinfo.Level >= bonus.BpassLevelLimit;
  m_underwayBtn->Show(!reached);
  m_receiveBtn->object().Show(reached);
  // A claimed stage keeps its button in view, unclickable and with another text.
  m_receiveBtn->interactable = !bonus.isClaimed(stage);
  m_receiveBtn->SetText(
      Common::FillByKey(bonus.isClaimed(stage) ? "lastinglogin_yilingqu" : "firewar_getprice"));
}

Task<> BuyPeopleNumStage::OnClickReceive() {
  const Result result =
      co_await Act(this, [&] { return BattlePassController::ReceiveFullServiceBonus(stage); });
  // Runs after a failure too, and reads the pass afresh, as it may have changed during the wait.
  SetBtnStage();
  BattlePassController::OpenMessageBox(result.error);
}

// The servers

void ParticipateServerMessageBox::Init() {
  std::vector<ParticipateServerData>& servers = UserBattlePassData::Instance().ParticipateServer;
  // Brings the player's own server to the front of the stored list itself and tells whether it was
  // there. If it was not, the first cell must not be marked as current.
  const bool listed = PutFirst(servers, UserPassportData::GameServerIP());
  FillGrid(m_grid, m_serverItem, servers,
           [&](serverItem& cell, const ParticipateServerData& server, int index) {
             cell.InitItem(server, listed && index == 0);
           });
}

void serverItem::InitItem(const ParticipateServerData& server, bool isCurrent) {
  m_serverName->text = server.name;
  m_currentServer->Show(isCurrent);
  // Other cells keep the colour they came with.
  if (isCurrent) m_uiSprite->color = kOwnServer;
}

}  // namespace battlepass
