/*
 * Runs the hub's life on the screen. OnLoad puts the scenery into its first state and then starts
 * a table of services, whose answers arrive later and change buttons and red points on their own.
 * OnAtop and OnRefresh bring the hub up to date when the player comes to it, and spend one-shot
 * flags that were set in the meantime. Frame drives what needs no event: the blinking eyes and the
 * preview of the world's chat.
 */
#include "features/hub/MainInterface.h"

#include "account/Edition.h"
#include "account/UserAntindulgence.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/BlackList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/SeasonData.h"
#include "features/chat/Offers.h"
#include "features/citylook/Offers.h"
#include "features/events/Offers.h"
#include "features/store/Offers.h"
#include "features/tutorial/Offers.h"
#include "features/welfare/Offers.h"
#include "net/Patiently.h"
#include "platform/files/Preferences.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"
#include "ui/kit/common/Common.h"

void MainInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = false;  // nobody waits for the answers
  Preferences::SetText(Common::m_strLoginedGame, "true");
  Preferences::Save();
  message1->SetWidth(520);
  message2->SetWidth(520);
  activityPanel->object().Hide();
  UserAntindulgence::UserOnLineEvent.push_back({this, &MainInterface::SetUserOnLine});
  OnMainBG();
  m_btnAnim->ChangeRotateDirection();
  StartServices();
}

// What a signed-in player needs, in this order. One that fails leaves the others alone.
void MainInterface::StartServices() {
  struct Service {
    const char* name;
    // A plain function pointer, so the lambdas in the table may capture nothing; the hub reaches
    // them as their argument.
    void (*start)(MainInterface& hub);
  };
  static constexpr Service kServices[] = {
      {"pending orders", [](MainInterface&) { store::CheckPendingOrders(); }},
      {"harmonious cards", [](MainInterface&) { CardDataBase::Instance().NetSGetAllHarmoniousCard(); }},
      {"awaking cards", [](MainInterface&) { CardDataBase::Instance().QueryAwakingCard(); }},
      {"the poster girl", [](MainInterface& hub) { hub.m_YourWife->Init(hub); }},
      {"the first purchase", [](MainInterface& hub) { FirstPayController::CreateIn(*hub.m_firstPayPanel); }},
      {"novice tasks", [](MainInterface& hub) { hub.OnNewbieTask(); }},
      {"the identity card", [](MainInterface& hub) { hub.CheckBindIDCard(); }},
      {"activities", [](MainInterface&) { UserData::RequestUserActivity(); }},
      {"titles", [](MainInterface&) { UserData::RequestAppellation(); }},
      {"camps", [](MainInterface&) { UntilItComes([] { return UserData::RequestCamp(); }); }},
      {"the black list", [](MainInterface&) { BlackList::Instance().Load(); }},
      {"the chat", [](MainInterface&) { ChatServer::Instance().StartWork(); }},
      {"the tutorial", [](MainInterface&) { GuideSystem::InitGuideData(); }},
      {"the profile's refresh", [](MainInterface&) { UserData::StartRequestUserInfo(); }},
      {"battle grounds", [](MainInterface&) { UntilItComes([] { return UserData::BattleGroundInfo(); }); }},
      {"battle guides", [](MainInterface&) { UntilItComes([] { return UserData::BattleGuideInfo(); }); }},
      {"the heartbeat",
       [](MainInterface&) {
         if (!Edition::HasChannel() && !GameClient::Instance().isChsOverseas())
           UserAntindulgence::StartRequestPPHeart();
       }},
      {"hints that were seen",
       [](MainInterface&) {
         UserData::Instance().ReadPomptIDArray();
         UserData::Instance().ReadStageIDArray();
       }},
      {"the status bar", [](MainInterface& hub) { hub.object().Call("OnUpdateUserInfo"); }},
      {"the thieves of the sign-in", [](MainInterface& hub) { hub.object().Call("OnGetThieves"); }},
      {"the nickname", [](MainInterface& hub) { hub.requestPPNickName(); }},
      {"the first purchase's end", [](MainInterface& hub) { hub.FirstPayTimeLimit(); }},
      {"season rewards", [](MainInterface& hub) { hub.SeasonRewardNoReceive(); }},
      {"season maps", [](MainInterface&) { UntilItComes([] { return SeasonData::Instance().Load(); }); }},
      {"pay channels", [](MainInterface&) { StoreController::Instance().GetPassportPayChannels(); }},
      {"the battle pass", [](MainInterface& hub) { hub.SetbattlePassBtnState(); }},
  };
  // The loop waits for no answer: the order is that in which services start, not that in which
  // they finish. A service must not count on the result of one above it.
  for (const Service& service : kServices) Log::Guard(service.name, [&] { service.start(*this); });
}

void MainInterface::OnAtop(const Navigation&) {
  SetLeftBtnsStatusAndReposition();
  // The flag is spent as it is read, so several changes of the girl while the hub was covered cost
  // one reload.
  if (std::exchange(m_bReloadYourWife, false)) m_YourWife->PrepareReloadYourWife();
  // The exchange stands first in the condition, so the chance is used up on the first visit even
  // if no award waits then. An award that turns up later is not shown from here.
  if (std::exchange(bFirstBlood, false) && UserData::Instance().hasNewSignAward) events::ShowSignAward();
  GuideSystem::OnEvent(GuideEvent::EnterMainUI);
  m_pobjBackground->Show();
  OnMainBG();
  // While the guide talks, neither the announcements nor the abyss notice may come over it; they
  // get another chance the next time the hub is on top.
  if (tutorial::GuideTalks()) return;
  if (UpdateAnnouncementMgr::m_isFirstMainUIEnter) UpdateAnnouncementMgr::RequerUpdateTips(true);
  OpenCrystalAbyssNotice();
}

void MainInterface::OnRefresh(Navigation&) {
  // OnClickCurrencyExchange leaves this flag. The player's data is asked for again once after that
  // visit, not at every refresh.
  if (std::exchange(isEnterCurrency, false)) UserData::RequestUserInfo();
  // This tests the time from an earlier answer, since OnNewbieTask below only sends the next
  // request and its answer comes later.
  if (HasNoviceTime()) After(0.5, [] { tutorial::GuideToDecks(); }, "GuideToDecks");
  OnNewbieTask();
  if (m_objSeason->redPointVisible) SeasonRewardNoReceive();  // they may have been claimed
  m_btnAnim->ChangeRotateDirection();
  GuideSystem::InitGuideData();
  object().Call("OnUpdateUserInfo");
  SetbattlePassBtnState();
  FirstPayController::Refresh();
}

void MainInterface::OnHide(const Navigation&) {
  chat::Close();
  m_YourWife->ResetClickCount();
  activityPanel->Close();
}

void MainInterface::Destroyed() {
  chat::Close();
}

void MainInterface::Frame() {
  BlinkEyes();
  ShowChat();
}

// Exactly one of the two dresses is on afterwards. Any weather but NewYear gets the everyday one.
void MainInterface::OnMainBG() {
  const bool newYear = NewMenuData::m_mainInterfaceWeather() == WeatherType::NewYear;
  m_pobjNewMain->SetAnimOn(newYear);
  m_pobjOldMain->SetAnimOn(!newYear);
}

void MainInterface::KanbanAmi(std::string_view girl) {
  // Kept beyond this call: _onClickChangeMenuBtn reads it to decide whether the talk button slides
  // in once the other buttons are gone.
  interactionPossible = girl == "10";
  m_pobjCharModel->Show(interactionPossible);
  m_YourWife->m_texYourWife->Show(!interactionPossible);  // her model stands in its place
  m_pobjInteraction->Show(interactionPossible);
  m_objKanban9->Show(girl == "9");
  m_objKanban11->Show(girl == "11");
}

void MainInterface::BlinkEyes() {
  constexpr double kClosed = 0.12;
  const bool seen = m_objKanban11->shownInTree() && m_YourWife->m_texYourWife->alpha() == 1;
  // The time runs only while she is seen, because the test of seen cuts the subtraction off.
  // Hidden or half faded, she keeps what is left of her pause. The timer starts at 0, so she
  // blinks on the first frame on which she is seen.
  if (!seen || (timer -= Time::Delta()) > 0) return;
  timer = Random::Whole(3, 5);
  m_objEyeAnim->Show();
  After(kClosed, [this] { m_objEyeAnim->Hide(); });
}

void MainInterface::SetUserOnLine(bool online) {
  // The first object stands for being online, the rest for being offline. With online true, index
  // 0 is shown and index 1 hidden; with false it is the other way round.
  for (std::size_t i = 0; i < m_onLineObj.size(); ++i) m_onLineObj[i]->Show(online == (i == 0));
}

void MainInterface::SetLeftBtnsStatusAndReposition() {
  if (!UserData::Info()) return;
  const UserInfo& player = *UserData::Info();
  m_objAward->Show(player.SalaryCount() > 0);
  m_objNewLastingLogin->Show(player.LastingLogin());
  // The grid is laid out after both entrances have been switched, so that it works with their new
  // state.
  m_pobjLiftButtonParent->Reposition();
}

void MainInterface::ShowFirstPay(bool shown) {
  m_pobjFirstPay->Show(shown);
  m_pobjLiftButtonParent->Reposition();
}

void MainInterface::OnGetUserInfo(const GameServer::Response& answer) {
  // The answer only tells whether the request went well. The time itself is read from UserData.
  if (answer) FirstPayTimeLimit();
}

// Whole days stand still, what is less runs down.
void MainInterface::FirstPayTimeLimit() {
  constexpr int kDay = 86400;
  const int seconds = Text::IntOr(UserData::Info()->TimeLimit());
  m_Timelimit->object().Show(seconds > 0);
  m_Timelimit->setlimitTime(seconds);
  // The countdown runs only below one day. From 86400 seconds on it is switched off, and the label
  // gets a fixed text instead.
  m_Timelimit->Enable(seconds < kDay);
  if (seconds < kDay) return;
  const char* days = LanguageSystem::lang() == "chs" ? "天" : seconds < 2 * kDay ? " day" : " days";
  // Whole days are rounded down: 90000 seconds give "1 day", 200000 give "2 days". The plural
  // starts at 172800, where the division first yields 2.
  m_Timelimit->m_labelTimeTxt->SetText(fmt::format("{}{}", seconds / kDay, days));
}

// The two newest lines of the world's channel, the newer one below. The first two of the list are the chat's
// own greeting.
void MainInterface::ShowChat() {
  const std::deque<ChatServer::Chat>& lines = ChatServer::Chats();
  // Runs on every frame, so it stops here unless the newest line's counter has changed. The
  // exchange notes the new counter in the same step. A new line of another channel passes too, and
  // then the same two lines are laid out again.
  if (lines.empty() || std::exchange(chatShown_, lines.back().counter) == lines.back().counter) return;
  std::vector<const ChatServer::Chat*> newest;
  // Goes from the end towards the start, so front() is the newest line and back() the older one,
  // or the same one if there is just one. Stopping at i > 2 leaves out indexes 0 and 1.
  for (std::size_t i = lines.size(); i > 2 && newest.size() < 2; --i) {
    if (lines[i - 1].channelName == "world") newest.push_back(&lines[i - 1]);
  }
  m_pobjChatHints->Show(newest.empty());
  ChatMessage *upper = message1.get(), *lower = message2.get();
  // The two widgets take turns. If message2 shows line A below and B arrives, A has to move up:
  // the swap makes message2 the upper one, which holds A already, and message1 gets B. When C
  // follows, message1 holds B and is the upper one without a swap.
  if (!newest.empty() && lower->Counter() == newest.back()->counter) std::swap(upper, lower);
  upper->object().Show(!newest.empty());
  lower->object().Show(newest.size() > 1);
  if (newest.empty()) return;
  upper->InitMain(*newest.back());
  upper->object().SetPosition({});
  if (newest.size() > 1) {
    lower->InitMain(*newest.front());
    // The lower line hangs under the upper one, so the upper one must have its text before its
    // height is read. A height of 40 puts the lower line at y = -40.
    lower->object().SetPosition({0, static_cast<float>(-upper->Height())});
  }
  // Short content stays at the top; content that is too long is scrolled down, so that the newest
  // line is in view.
  chat_Panel->contentFits() ? chat_Panel->ToStart() : chat_Panel->ToEnd();
}
