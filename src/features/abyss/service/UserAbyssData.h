#pragma once

#include "features/abyss/service/AbyssRecords.h"

// What is known of the player's season between requests, and the one place that books its gains, prices and
// counters. Without a season everything reads as 0 and nothing is written.
class UserAbyssData {
 public:
  static inline abyss::AbyssData abyssData;
  static inline int refreshBuffPropIdCnt = 0;  // items that pay for new blessings
  static abyss::AbyssLayerInstanceData abyssLayerInstanceData() { return abyssData.layer_instance(); }
  static abyss::AbyssRecordsData DeepestCleared();  // none before the first

  static void ResetAbyssData(const Json& season) { abyssData = abyss::AbyssData(season); }
  static void RestAbyssLayerInstanceData(const Json& instance);  // none closes the run

  static std::string GetBuffNameById(int category);
  static int AbyssAdditonRate();  // the percent more crystals that the default deck earns
  static std::int64_t HeldFor(const abyss::CargoProductsData& product);  // of the money that it costs
  static bool isOpenTianxuan();  // the default deck unlocks the destined enhancement

  // Each takes the "data" of its operation's answer.
  static void BookDynamicInfo(const Json& data);
  static void BookEntry(const Json& data);
  static void BookEnergy(const Json& data);
  static void BookBattle(const abyss::BattleResult& result);
  static void BookRetreat(const Json& data);
  static void BookChoice(const Json& data);
  static void BookRefresh(const Json& data);
  static void BookPurchase(const Json& data, const abyss::CargoProductsData& product, int count);
  static void BookSettlement();
  static void BookThemeSeen();
};
