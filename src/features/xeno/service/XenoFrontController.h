#pragma once

#include "net/RestServiceClient.h"

// The operations of the xeno front's service. Host and queue are those of `Services().xeno`. They tell the
// player why something that he has pressed for has failed.
class XenoFrontController {
 public:
  using Answer = Task<RestServiceClient::Response>;

  // These store their answers in UserXenoFrontData. One that lacks what its windows need counts as failed,
  // and leaves the record as it was.
  static Answer GetXenoFrontInfo(Asker = {});
  static Answer GetBlessInfo(Asker = {});
  static Answer StartMatch();
  static Answer StartBattle();
  static Answer GetRank();
  static Answer StartMatchForTempBattle();
  static Answer StartTempBattle();
  static Answer GetDefenseCardGroup();

  static Answer SaveDefenseCardGroup();
  static Answer BuyBlseeExp(int exp);
  static Answer SaveBlessMod(const std::vector<std::string>& ids);  // in the order of their slots
  static Answer GetDaliyaward(int fightTimes);
  static Answer GetSeasonaward(int id);
  static Answer GetRankAward(int type);  // 1 total, 2 attack, 3 defence
  static Answer Settlement();
  static Answer GetBattleRecord();
  static Answer PlayBattleReport(const std::string& id, const std::string& type);  // "Atk" or "Def"
};
