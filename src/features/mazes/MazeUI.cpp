/*
 * Shows how far the player is in one maze and starts entering, resetting or automatic clearing.
 * Init and OnRefresh both end in LoadState, which keeps the server's answer in m_pobjMazeInfo.
 * Passed, ResetIsFree and the prices are read from that answer, so a deed that changes the maze's
 * state has to be followed by LoadState, as the reset is.
 */
#include "features/mazes/MazeUI.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/mazes/AutoMazeInterface.h"
#include "features/mazes/MazeShow.h"
#include "features/mazes/MazeStage.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/WillPay.h"
#include "ui/kit/navigation/OpenWindow.h"

void MazeUI::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  // Stays hidden until LoadState knows whether the maze is passed, since a passed one does not
  // offer it.
  m_pobjAutoMazeButton->object().Hide();
}

void MazeUI::Init(const std::string& stageID) {
  const maze::Stage stage = maze::Stage::Of(stageID);
  m_strStageID = stageID;
  m_strMazeMapID = stage.mapId;
  m_pobjName->text = stage.name;
  m_pobjLabelBrief->stringID = "mazeInfo";
  LoadState();
}

void MazeUI::OnRefresh(Navigation&) {
  m_pobjAutoMazeButton->object().Hide();
  LoadState();
}

Task<> MazeUI::LoadState() {
  m_pobjMazeInfo = (co_await AskToOpen(this, "maze.php?do=Show", ThisMaze())).Data();
  m_pobjLabelFloor->stringID = Passed() ? "ui_maze_passed" : "ui_maze_curFloor";
  m_pobjLabelFloor->Format({m_pobjMazeInfo["Layer"].text()});
  m_pobjHint->Show(Passed() && ResetIsFree());
  m_pobjAutoMazeButton->object().Show(!Passed());
  m_pobjMazeButton->interactable = !Passed();
  GuideSystem::OnEvent(GuideEvent::EnterMaze);
}

void MazeUI::OnStartMaze() {
  if (Passed()) {
    AlphaBox::Tell("mazePass");
    return;
  }
  OpenWindow(&MazeShow::Init, m_strStageID, Narrow(m_pobjMazeInfo["Layer"].integer(1)));
}

Task<> MazeUI::OnResetMaze() {
  // Reads the current answer at each call, so the cost and the question follow a reload that
  // happens while the player decides.
  const auto price = [this] { return ResetIsFree() ? 0 : m_pobjMazeInfo["ResetCash"].integer(); };
  const auto costs = [price] { return Costs{{price()}}; };
  const auto ask = [price] { return AskWithRecharge("mazeResetCost", {std::to_string(price())}); };
  if (!ResetIsFree() && !co_await WillPay(*this, costs, ask)) co_return;
  // Here the price is fixed once, before the request, so a reload during the wait cannot change
  // the sum taken from the cash. A free reset takes 0.
  const auto pay = [price = price()] { UserData::Info()->SetCash(UserData::Info()->Cash() - price); };
  if (!co_await Act(this, "maze.php?do=Reset", ThisMaze(), pay)) co_return;
  AlphaBox::Tell("mazeReset", {m_pobjMazeInfo["Name"].text()});
  LoadState();
}

Task<> MazeUI::OnAutoMaze() {
  // Only status "0" with a price needs a purchase first: "0" and "50" asks for payment, while "0"
  // and "0" opens the window at once.
  const bool toBuy = m_pobjMazeInfo["ClearStatus"].text() == "0" && m_pobjMazeInfo["ClearCash"].text() != "0";
  if (!toBuy || co_await BuyClear()) OpenWindow(&AutoMazeInterface::Init, m_strStageID);
}

Task<bool> MazeUI::BuyClear() {
  const auto costs = [this] { return Costs{Cost::InDiamonds(m_pobjMazeInfo["ClearCash"].integer())}; };
  const auto ask = [this] {
    return AgreeCancelBox::Ask("UI_MazeUI_Cost_Tips", {m_pobjMazeInfo["ClearCash"].text()});
  };
  // Declining returns false, and OnAutoMaze then opens nothing.
  if (!co_await WillPay(*this, costs, ask)) co_return false;
  const auto answer =
      co_await Act(this, "maze.php?do=BuyClear", ThisMaze(), [] { UserData::RequestUserInfo(); });
  co_return answer.Success();
}
