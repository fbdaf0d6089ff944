#pragma once

#include "net/RestServiceClient.h"

// The operations of the abyss service. Host and queue are those of `Services().abyss`. The player is told of
// every failure, unless it is said otherwise; what an answer changes is booked by UserAbyssData.
class AbyssServiceController {
 public:
  using Answer = Task<RestServiceClient::Response>;
  enum class Payment { Item = 1, PrayerStones };

  // He looks.
  static Answer GetAbyss() { return Post("/api/getAbyss", {}, Asker::Player); }
  static Answer GetExperience() { return Post("/api/getExperience", {}, Asker::Player); }
  static Answer GetRank(int group);
  static Answer GetRankAwards() { return Post("/api/getRankAwards", {}, Asker::Player); }
  static Answer GetCargo() { return Post("/api/getCargo", {}, Asker::Player); }
  // He acts.
  static Answer EnterLayer(int layer);
  static Answer StartBattle(int stage);
  static Answer ContinueBattle(bool isManual, const std::string& battleId,
                               const std::vector<std::string>& cards);
  static Answer ChossePlayerBuff(int index);  // -1 takes none
  static Answer RefreshPlayerInsBuff(Payment type);
  static Answer CloseInstance() { return Post("/api/closeInstance", {}, Asker::Actor); }
  static Answer BuyEnergy() { return Post("/api/buyEnergy", {}, Asker::Actor); }
  static Answer Settlement() { return Post("/api/settlement", {}, Asker::Actor); }
  static Answer UnlockCargo(int index);  // cargos count from 1
  static Answer CargoBuy(int index, int id, int count);
  // These the client sends by itself, so the player is told nothing.
  static Answer GetDynamicInfo();
  static Answer GetBanner();
  static Answer ShowTheme();  // it was seen

 private:
  static Answer Post(std::string api, Json data, Asker asker);
};
