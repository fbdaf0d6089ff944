#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/static/Record.h"
#include "net/GameServer.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"

// The player's profile: level, currencies, energy, counters, tutorial steps and feature switches. What a
// window changes here is told to all of them in the next frame ("OnUpdateUserInfo"), however much it was:
//
//   UserData::Info()->SetCoins(UserData::Info()->Coins() - price);
class UserInfo : public Record {
 public:
  UserInfo() = default;
  explicit UserInfo(Json data);

  std::string UID() const { return Text("Uid"); }
  std::string UserName() const { return Text("UserName"); }  // of the account
  std::string NickName() const { return Text("NickName"); }
  void SetNickName(std::string_view name) { Change("NickName", name); }
  std::string Avatar() const { return Text("Avatar"); }
  void SetAvatar(std::string_view id) { Change("Avatar", id); }
  int Sex() const { return Whole("Sex"); }
  bool isMale() const { return Sex() == 0; }
  bool isFemale() const { return Sex() == 1; }

  int Level() const { return Whole("Level"); }
  void SetLevel(int level) { Change("Level", level); }
  std::int64_t Exp() const { return Long("Exp"); }
  void SetExp(std::int64_t exp) { Change("Exp", exp); }
  std::int64_t PrevExp() const { return Long("PrevExp"); }  // where this level began
  void SetPrevExp(std::int64_t exp) { Change("PrevExp", exp); }
  std::int64_t NextExp() const { return Long("NextExp"); }  // where the next one begins
  void SetNextExp(std::int64_t exp) { Change("NextExp", exp); }

  // What the player pays with.
  std::int64_t Coins() const { return Long("Coins"); }
  void SetCoins(std::int64_t coins) { Change("Coins", coins); }
  std::int64_t Cash() const { return Long("Cash"); }
  void SetCash(std::int64_t cash) { Change("Cash", cash); }
  std::int64_t InoriStone() const { return Long("InoriStone"); }
  void SetInoriStone(std::int64_t stones) { Change("InoriStone", stones); }
  std::int64_t DragonGlass() const { return Long("DragonGlass"); }
  void SetDragonGlass(std::int64_t glass) { Change("DragonGlass", glass); }
  int Ticket() const { return Whole("Ticket"); }
  void SetTicket(int tickets) { Change("Ticket", tickets); }
  // Any of them by its name, as answers with awards have it.
  void Gain(std::string_view currency, std::int64_t amount) { Change(currency, Long(currency) + amount); }
  // A look tells what he holds of them, in its data or a part of that. What it leaves out stays.
  void Correct(const GameServer::Response& look, const Json& held);
  void Correct(const GameServer::Response& look) { Correct(look, look.Data()); }
  int ContractTicket() const { return Whole("ContractTicket"); }
  void SetContractTicket(int tickets) { Announce("ContractTicket", tickets); }
  int ConCertificate() const { return Whole("ConCertificate"); }
  void SetConCertificate(int certificates) { Announce("ConCertificate", certificates); }

  int MoodValue() const { return Whole("moodValue"); }
  void SetMoodValue(int mood) { Announce("moodValue", mood); }
  int MoodValueMax() const { return Whole("moodValueMax"); }
  void SetMoodValueMax(int mood) { Announce("moodValueMax", mood); }
  int MoodValueMin() const { return Whole("moodValueMin"); }
  void SetMoodValueMin(int mood) { Announce("moodValueMin", mood); }

  int Energy() const { return Whole("Energy"); }
  void SetEnergy(int energy) { Change("Energy", energy < 0 ? 0 : energy); }
  int EnergyMax() const { return Whole("EnergyMax"); }
  int EnergyLastTime() const { return Large("EnergyLastTime"); }
  int EnergyBuyCount() const { return Whole("EnergyBuyCount"); }
  void SetEnergyBuyCount(int count) { Change("EnergyBuyCount", count); }
  std::string EnergyBuyTime() const { return Text("EnergyBuyTime"); }
  void SetEnergyBuyTime(std::string_view time) { Write("EnergyBuyTime", time); }

  int LeaderShip() const { return Whole("LeaderShip"); }  // what the cards of a deck may cost
  int HP() const { return Whole("HP"); }
  void SetHP(int hp) { Change("HP", hp); }
  int FriendCountMax() const { return Whole("FriendNumMax"); }
  int FriendApplyNum() const { return Whole("FriendApplyNum"); }  // who wait for an answer
  void SetFriendApplyNum(int count) { Change("FriendApplyNum", count); }
  int LoginTimes() const { return Whole("LoginContinueTimesXX"); }  // days in a row
  std::string DefaultGroup() const;                                 // the deck that fights
  void SetDefaultGroup(std::string_view deck);
  int Win() const { return Whole("Win"); }
  int Lose() const { return Whole("Lose"); }
  int Rank() const { return Whole("Rank"); }
  int RankTimes() const { return Whole("RankTimes"); }
  void SetRankTimes(int times) { Write("RankTimes", times); }
  int TowerdupStatus() const { return Whole("TowerdupStatus"); }
  int SecretLandStatus() const { return Whole("SecretLandStatus"); }
  int PveStatus() const { return Whole("PveStatus"); }
  int BossStatus() const { return Whole("BossStatus"); }
  bool Boss() const { return Whole("Boss") == 1; }
  void SetBoss(bool open) { Announce("Boss", open); }
  int SalaryCount() const { return Whole("SalaryCount"); }
  void SetSalaryCount(int count) { Change("SalaryCount", count); }
  int SalaryCountLimit() const { return Whole("SalaryCountLimit"); }
  int NewEmail() const { return Whole("NewEmail"); }
  void SetNewEmail(int count) { Change("NewEmail", count); }
  int InviteNum() const { return Whole("InviteNum"); }
  std::string InviteCode() const;  // to be told to friends
  double Discount() const { return Real("discount"); }
  std::string InitKanBanType() const { return Text("initKanBanType"); }  // the hub assistant's first scene
  bool LevelUPAwardStatus() const { return Flag("LevelUPAwardStatus"); }
  std::string TimeLimit() const { return Text("FirstChargeExpire", "0"); }
  std::string GuideLeftTime() const { return Text("GuideLeftTime", "0"); }
  int CompeteCoutdown() const { return Whole("PVPRemainTime"); }
  int WeChatTodayShareCount() const { return Whole("WeChatShareTimes", 10086); }
  void SetWeChatTodayShareCount(int count) { Write("WeChatShareTimes", count); }
  Json WeChatShareAwards() const { return OriginalData()["WeChatShareAward"]; }
  std::string AppellationName() const { return OriginalData()["UserGlory"]["defaultGlory"].text(); }
  std::string AppellationColor() const { return OriginalData()["UserGlory"]["Color"].text(); }
  Json DevoteActStatus() const { return OriginalData()["DevoteActStatus"]; }

  // The month card.
  Clock::Date CardExpire() const;  // the year 1 without one
  bool isCardUser() const;

  // How far the player has come in each tutorial guide. Steps never go back.
  Json FreshStep() const { return OriginalData()["FreshStep"]; }
  int GetFreshStep(std::string_view guide) const { return Narrow(FreshStep()[guide].integer()); }
  void SetFreshStep(std::string_view guide, int step);

  // Features that are open now.
  bool HallOpen() const { return Act("hall") == true; }
  bool Faction() const { return Act("forceBattle") == true; }
  bool PeakArena() const { return Act("PeakArenaOpen") == true; }
  bool CollectCard() const { return Act("collectAction").integer() == 1; }
  bool PeakWar() const { return Act("peakwar").integer() == 1; }
  bool Compete() const { return Act("PVP").integer() == 1; }
  bool CardEnhancement() const { return Act("CardEnhancement").integer() == 1; }
  bool GachaponStatus() const { return Act("GachaponStatus").integer() == 1; }
  bool LastingLogin() const { return Act("lastingLogin").integer() != 0; }
  bool DecoStatus() const { return false; }
  bool WeChatShareIsOpen() const { return false; }

  // Story maps that the player has raised to their nightmare form.
  std::vector<std::string> HardMaps;
  bool IsHardMap(std::string_view map) const;

  // What windows tell each other.
  static inline bool NewbieTaskShow = false;  // the tasks for new players are open
  static inline std::vector<Json> DiscountCouponList;

  bool Dirty() const { return dirty_; }
  void Broadcast();  // what has changed since the last time

  // What a level opens: card slots and rune slots of a deck, and decks.
  static int CardSlotThatLevel(int level);
  static int RuneSlotThatLevel(int level);
  static int CardGroupNumThatLevel(int level);
  static int CardNextSlotLevel(int level);  // the largest int when all are open
  static int RuneNextSlotLevel(int level);
  static int LevelOfCardUnlock(int slot);  // slots and decks count from 1
  static int LevelOfRuneUnlock(int slot);
  static int LevelOfDeckUnlock(int deck);
  static int LevelOfDefenseUnlock() { return LevelOfDeckUnlock(2); }

 private:
  std::int64_t Long(std::string_view key) const { return OriginalData()[key].integer(); }
  Json Act(std::string_view feature) const { return OriginalData()["actStatus"][feature]; }
  template <class T>
  void Change(std::string_view key, const T& value) {
    if (OriginalData()[key].text() != Json(value).text()) Announce(key, value);
  }
  void Announce(std::string_view key, const Json& value) {
    Write(key, value);
    dirty_ = true;
  }
  bool Reach(std::string_view guide, int step);
  bool dirty_ = false;
};
