/*
 * Fetches and saves the default decomposition, and drops the local copy whenever it may differ
 * from the server's.
 */
#include "features/gacha/PrayData.h"

#include "net/GameServer.h"
#include "net/Loading.h"

Task<> PrayData::UserDefaultDecompose() {
  const int revision = revision_;
  const auto answer = co_await GameServer::Request("Inori.php?do=GetUserRarityAvailable", {}, Asker::Player);
  // A save that began during the wait has raised revision_, so this answer may be older than it.
  if (!answer || revision != revision_) co_return;
  const Json stored = answer["userRarityAvailable"];
  UserDefaultData = stored.isObject() ? stored : Json::Object();
}

Task<bool> PrayData::NeedDefaults() {
  // With no data and a save under way this yields false without asking.
  if (!UserDefaultData && !saving()) co_await UserDefaultDecompose();
  co_return static_cast<bool>(UserDefaultData);
}

Task<> PrayData::SelectArray(gacha::Selection selection) {
  if (!selection.IsValid()) co_return;
  Loading loading(nullptr);
  UserDefaultData = {};  // when the answer is lost, the server may have either
  ++revision_;
  ++saves_;
  const Json wanted = selection.AsDefault();
  const auto answer = co_await GameServer::Request(
      "Inori.php?do=SetUserRarityAvailable",
      {{"UserRarity", wanted.dump()}, {"EmptyRarity", selection.IsSelectNone() ? "1" : "0"}}, Asker::Actor);
  if (answer) co_await UserDefaultDecompose();
  // Lowered only after the reread, so saving() covers that too.
  --saves_;
}
