// The client object's start-up, frame loop and logout: the one place where all features meet in a fixed
// order.

#include "account/PassportServer.h"
#include "account/PluginConnect.h"
#include "account/UserPassportData.h"
#include "account/login/UpdateMessagebox.h"
#include "battle/flow/BattleGroundBase.h"
#include "core/AudioSystem.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserSettings.h"
#include "features/chat/Offers.h"
#include "features/gm/GMTool.h"
#include "features/store/Offers.h"
#include "features/tutorial/Offers.h"
#include "net/ChatServer.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/system/Device.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"

void GameClient::Started() {
  if (InitFinished || !Stage::Find<UIRoot>()) return;  // a tool or a test that only wants the settings
  Log::Info("isPlaying");
  Device::SetFrameRate(60);
  AudioSystem::Instance().Init();
  LanguageSystem::Instance().Init();
  UserSettings::Init();
  Device::AllowSleep(false);
  UserPassportData::Init();
  UISystem::Init();
  HttpVersion = CachedHttpVersion();
  UISystem::topWindowLoadNavigation();
  // Nothing leaves the device before the player has agreed, where that is asked for.
  if (*m_strLanguage == "en" || Preferences::Has("PersonalConceal")) {
    PluginConnect::Instance().initSDK();
    PP::PassportServer::Init();
    StoreController::Instance().Init();
  }
  InitFinished = true;
}

void GameClient::Frame() {
#ifndef WITHOUT_TESTERS_TOOLS
  if (debug && Input::WentDown("`")) GMTool::Toggle();
#endif
  if (InitFinished) UISystem::OnUpdate();
  _intervalTime -= Time::Delta();
  if (_intervalTime <= 0) {
    _intervalTime = IntervalTime;
    StoreController::Instance().UpdatePendingOrderQueue();
  }
}

void GameClient::Paused(bool paused) {
  if (!paused) return;
  Preferences::Save();
  ProtectedStore::Save();
}

// A battle adds to the progress that the update loads, so it ends first. What cannot be had is asked for
// again some minutes later, and then ever more seldom, since the box lies in the player's way.
static Task<> UpdateAfterBattle(Session&) {
  for (double pause = 300;; pause *= 2) {
    co_await NextFrame();  // the answer that has told of new data may begin one
    co_await Until([] { return !UISystem::HasWindow(BattleGroundBase::kPath); });
    if (const auto box = co_await UISystem::OpenBox<UpdateMessagebox>()) {
      box->Init(false);
      if (co_await box->Result() != 0) co_return;
    }
    co_await RealSeconds(pause);
  }
}

void GameClient::StartUpdate() {
  UpdateAfterBattle(Session::Current());
}

void GameClient::Logout() {
  PluginConnect::Instance().exitGameMes();
  m_bUpdating = true;
  Session::End();
  if (isPassport()) UserPassportData::deletePassPort();
  ChatServer::Instance().StopWork();
  chat::Close();
  GuideSystem::Clear();
  UserSettings::Init();
  Log::Info("+++++ Log out and clear all status!!!");
  // Details and offers are the player's, too. The messages in front of them stay: they may tell why.
  UISystem::CloseAllMessagebox(UILayer::Layer_Dialogue);  // what has opened in front of a box
  UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Medium);
  UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Low);
  UISystem::CreateRootWindow("GUI/LoginRegister/LoginRegister", {0, 0, 0, 0});
  GC(true);
}
