#pragma once

#include "net/RestServiceClient.h"

// The operations of the abyss service. Host and queue are those of `Services().abyss`. The player is told of
// every failure, unless it is said otherwise; what an answer changes is booked by UserAbyssData.
class AbyssServiceController {
 public:
  using Answer = Task<RestServiceClient::Response>;
  enum class Payment { Item = 1, PrayerStones };

  static Answer GetAbyss() { return Post("/api/getAbyss"); }
  static Answer EnterLayer(int layer) { return Post("/api/enterLayer", Json::Object({{"level", layer}})); }
  static Answer StartBattle(int stage) { return Post("/api/startBattle", Json::Object({{"stage", stage}})); }
  static Answer ContinueBattle(bool isManual, const std::string& battleId,
                               const std::vector<std::string>& cards);
  static Answer ChossePlayerBuff(int index);  // -1 takes none
  static Answer RefreshPlayerInsBuff(Payment type);
  static Answer CloseInstance() { return Post("/api/closeInstance"); }
  static Answer BuyEnergy() { return Post("/api/buyEnergy"); }
  static Answer Settlement() { return Post("/api/settlement"); }
  static Answer ShowTheme() { return Post("/api/showTheme"); }
  static Answer GetExperience() { return Post("/api/getExperience"); }
  static Answer GetRank(int group) { return Post("/api/getrank", Json::Object({{"group_id", group}})); }
  static Answer GetRankAwards() { return Post("/api/getRankAwards"); }
  static Answer GetCargo() { return Post("/api/getCargo"); }
  static Answer UnlockCargo(int index);  // cargos count from 1
  static Answer CargoBuy(int index, int id, int count);
  // These two the client asks by itself.
  static Answer GetDynamicInfo();
  static Answer GetBanner();

 private:
  static Answer Post(std::string api, Json data = {});
};
