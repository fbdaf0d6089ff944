/*
 * Turns two hand-typed players into one battle set-up and hands it to a battle service. Loading
 * settles the host, fills in the service address and both forms, and ends with a content check
 * that reports the window as loaded. The start button reads the forms and begins the battle. The
 * update button signs in with the configured account and then fetches the static tables before the
 * content, each step only if the one before it succeeded.
 */
#include "features/gm/LocalBattleLoader.h"

#include "account/PassportAccount.h"
#include "account/UserPassportData.h"
#include "battle/Battle.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "data/static/DatabaseController.h"
#include "features/gm/GMTool.h"
#include "net/Ask.h"
#include "net/HttpUtility.h"
#include "net/Loading.h"
#include "platform/files/Preferences.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr std::string_view kServiceKey = "local_battle_service_url";
constexpr int kAttackerUid = 1001, kDefenderUid = 1002;

}  // namespace

// Before the sign-in there is no game server yet; the sample game has one where its account service is.
std::string LocalBattleLoader::Host() const {
  const GameClient& client = GameClient::Instance();
  if (!localBattleGameServerHost->empty()) return *localBattleGameServerHost;
  return client.m_strHost.empty() ? *client.m_strPassPortLoginURL : client.m_strHost;
}

void LocalBattleLoader::OnLoad(Navigation& navigation) {
  std::string host = GameClient::Instance().m_strHost = Host();
  // Only this copy loses its slash, so that a content path beginning with one does not get two
  // when it is joined on.
  if (host.ends_with('/')) host.pop_back();
  inputServiceURL->text = Preferences::Text(kServiceKey, host);
  formATK->Init("atk");
  formDEF->Init("def");
  const std::string& content = *localBattleContentUrl;
  ResourceSystem::Instance().SetUpdateUrl(content.starts_with('/') ? host + content : content);
  navigation.startLoading = true;
  ResourceSystem::Instance().Check({this, [this] { UISystem::OnLoadOK(this); }});
}

void LocalBattleLoader::OnBtnStartClick() {
  const std::string service = *inputServiceURL->text;
  // Stored before the checks, so the address is kept even when the forms are refused.
  Preferences::SetText(kServiceKey, service);
  Preferences::Save();

  Json attacker = formATK->Get(), defender = formDEF->Get();
  const auto timeout = Text::Int(*inputTimeout->text);
  // A player is absent when one of its lists cannot be read. Season is more lenient and falls back
  // to 0.
  if (!attacker || !defender || !timeout)
    return GMTool::Message("Ids, conditions and the time-out must be whole numbers.");
  // The forms leave Uid at 0 and NickName null, so both are filled in here. The attacker keeps
  // Auto false from its form.
  attacker.set("Uid", kAttackerUid);
  attacker.set("NickName", "进攻方");
  defender.set("Uid", kDefenderUid);
  defender.set("NickName", "防守方");
  defender.set("Auto", true);
  const Json setUp = Json::Object({{"atk", attacker},
                                   {"def", defender},
                                   {"timeout", *timeout},
                                   {"season", Text::Int(*inputSeason->text).value_or(0)}});
  const std::string address = HttpUtility::IsWebAddress(service) ? service : "http://" + service;
  battle::Fight(&BattleGroundBase::StartLocalTestBattle, address, setUp.dump(), *timeout);
}

Task<> LocalBattleLoader::OnBtnUpdateClick() {
  Once once(this, "update");
  Loading loading(this);
  PP::PassportServer::Init();
  const auto account =
      co_await PP::PassportAccount::LoginByUserName(*localBattleAccountName, *localBattleAccountPassword);
  if (!account) co_return;
  Json passport = account.returnObjs();
  passport.set("GS_IP", Host());
  // LoginForPassport takes no arguments, so the passport with its game server address has to be
  // written before that call.
  UserPassportData::writePassPort(passport.dump());
  if (!co_await GameServer::LoginForPassport()) co_return;
  if (co_await Reply<bool>(
          [](Callback<bool> done) { DatabaseController::UpdateAll(true, std::move(done), Asker::Player); }))
    co_await ResourceSystem::Instance().Check({});
  else
    GMTool::Message("获取静态数据失败!");
}
