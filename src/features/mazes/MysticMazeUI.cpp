/*
 * Shows the doors of the mazes and runs the clock of the tower. LoadState fetches the flags, the
 * time and the offer; ShowMazes derives from the flags whether the tower is open and starts the
 * clock and the effect. Frame closes everything when the time is up, and OnClickAdd extends it.
 * The clock is kept as the moment of closing, closesAt_, from which the seconds left are computed.
 */
#include "features/mazes/MysticMazeUI.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/mazes/MazeShow.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/motion/Tween.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/time/Duration.h"

namespace {

// Slot 0 of m_Mazes is map 2, slot 1 is map 3, and so on.
constexpr int kFirstMap = 2;

// Who has come this far needs no guide through mazes.
void EndMazeGuides() {
  constexpr std::pair<const char*, int> kLastSteps[] = {{"7", 7}, {"8", 3}};
  for (const auto& [guide, last] : kLastSteps) {
    // A guide already at its last step is passed over, so opening the window again sends nothing.
    // Guide "7" at step 5 sends "7_7" and is then stored as 7.
    if (!UserData::Info() || UserData::Info()->GetFreshStep(guide) >= last) continue;
    GameServer::Request("user.php?do=EditFresh", {{"FreshStep", fmt::format("{}_{}", guide, last)}},
                        Asker::Debtor);
    GuideSystem::RemoveGuide(guide);
    UserData::Info()->SetFreshStep(guide, last);
  }
}

}  // namespace

void MysticMazeUI::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  LoadState();
  EndMazeGuides();
}

Task<> MysticMazeUI::LoadState() {
  const Json data = (co_await AskToOpen(this, "maze.php?do=ShowMysticMaze")).Data();
  ShowMazes(data["subMazeInfo"], Narrow(data["expire"].integer()));
  TakeOffer(data);
  m_n32Layer = Narrow(data["layer"].integer(1));
}

void MysticMazeUI::ShowMazes(const Json& cleared, int seconds) {
  bool open = true;
  for (std::size_t slot = 0; slot < m_Mazes.size(); ++slot) {
    const int map = kFirstMap + static_cast<int>(slot);
    const int flag = Narrow(cleared[std::to_string(map)].integer());
    m_Mazes[slot]->Init(flag, map);
    // One flag of 0 is enough to keep the tower closed.
    open = open && flag != 0;
  }
  m_MyMaze->Init(open, {this, &MysticMazeUI::EnterTower});
  SetT(open ? seconds : 0);
  if (open) Open();
}

void MysticMazeUI::TakeOffer(const Json& data) {
  m_n32M = Narrow(data["restTime"].integer());
  m_strCash = data["cash"].text();
  m_n32lastAddTime = Narrow(data["addTime"].integer());
}

void MysticMazeUI::EnterTower() {
  OpenWindow(&MazeShow::Init, "", GetLayer());
}

void MysticMazeUI::SetT(int seconds) {
  m_objT->Show(seconds > 0);
  closesAt_ = Time::Real() + seconds;
  m_labelT->SetText(ShortTime(seconds));
}

int MysticMazeUI::SecondsLeft() const {
  // The fraction is cut off, so 0.7 seconds left already count as 0.
  return std::max(0, static_cast<int>(closesAt_ - Time::Real()));
}

void MysticMazeUI::Frame() {
  if (!m_objT->shown()) return;
  // Without flags no maze counts as cleared, so the tower closes. The 0 seconds also hide m_objT,
  // which makes the check above end later frames early.
  if (SecondsLeft() == 0) return ShowMazes({}, 0);
  m_labelT->SetText(ShortTime(SecondsLeft()));
}

// The land darkens while the tower lights up.
void MysticMazeUI::Open() {
  Effect::Create("Skill/EF_ShenMiZhiTa01", {this, [this](Effect* effect) {
                                              if (!effect) return;
                                              // Each reload with an open tower comes here again,
                                              // so the former effect must go before m_pobjEffect
                                              // is overwritten.
                                              StopEffect();
                                              m_bk->color = Color{0.5f, 0.5f, 0.5f, 1};
                                              m_pobjEffect = effect;
                                              effect->object().SetParent(&m_MyMaze->object());
                                              effect->object().SetPosition({0, 0, -5});
                                              effect->m_pfunCallback = {
                                                  this, [this] { Tween::Color(m_bk, {1, 1, 1, 1}, 0.8); }};
                                            }});
}

void MysticMazeUI::StopEffect() {
  if (m_pobjEffect) m_pobjEffect->object().DestroyNow();
  // The tween has to stop before the colour is set, or it would go on changing it.
  Tween::StopAll(&m_bk->object());
  m_bk->color = Color{1, 1, 1, 1};
}

void MysticMazeUI::OnHide(const Navigation&) {
  StopEffect();
}

Task<> MysticMazeUI::OnClickAdd() {
  if (m_n32M < 1) co_return co_await AlphaBox::Tell("mystic_nochance");
  auto question = co_await UISystem::OpenBox<AgreeCancelRechargeBox>();
  // The seconds are shown as whole minutes: 600 becomes 10.
  question->Init("mystic_buytime", {std::to_string(m_n32lastAddTime / 60), m_strCash});
  if (co_await question->Result() != 1) co_return;
  const auto answer = co_await Act(this, "maze.php?do=BuyTime", {}, [] { UserData::RequestUserInfo(); });
  if (!answer) co_return;
  // Frame may have closed the tower during the question or the request.
  const bool closedMeanwhile = !m_MyMaze->lit();
  // Must precede TakeOffer, which replaces m_n32lastAddTime with the seconds of the next purchase.
  // With 40 seconds left and 600 bought the clock shows 640.
  SetT(SecondsLeft() + m_n32lastAddTime);
  TakeOffer(answer.Data());
  // Frame has wiped the flags by then, so the doors need them from the server again.
  if (closedMeanwhile) LoadState();
}
