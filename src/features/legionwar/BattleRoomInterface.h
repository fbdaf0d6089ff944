#pragma once

#include "features/legionwar/Lanes.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// One legion in the room: its name, how many stand for it, and twenty seats of those who wait.
class LegionBench : public Component {
 public:
  static constexpr int kSeats = 20, kPerRow = 5;
  static int FirstShown(int fighters, bool waiting);  // before the fight, the latest rows are

  void Created() override;
  void Seat(const Json& fighters, bool waiting);
  void Change(const Json& fighter, bool joins);
  Task<Json> Enter(std::string uid);  // absent when nobody of that uid waits
  void CountFall() { m_count->text = standing_ = std::max(standing_ - 1, 0); }
  CALLS(LegionBench)

  FIELD(Label, m_name, m_count);
  FIELD(Template, m_seat);

 private:
  std::vector<Json>::iterator Find(std::string_view uid);
  void RefreshPlayers();

  std::vector<Json> fighters_;
  std::vector<Ref<legionwar::BattlePlayerPrefab>> seats_;
  int standing_ = 0;
  bool m_bMove = true;  // the fight has not come yet
};

// The battle for a territory. Fighters gather until its time has come; then the server's fight plays on four
// lanes, which advance together.
class BattleRoomInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/LegionsBattle/BattleRoomInterface";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void OnHide(const Navigation&) override;
  void OnUnload() override;
  Task<> Init(std::string mapId, bool join);

  void OnLegionBattlePersonChange(const std::string& content);
  void OnClickLeave() { Exit(kWithdraw); }
  void OnClickClose() override { Exit(kGo); }
  void OnClickChat();
  void OnClickResult() { m_objResult->Hide(); }
  CALLS(BattleRoomInterface, OnLegionBattlePersonChange, OnClickLeave, OnClickChat, OnClickResult)

  FIELDS(LegionBench, m_benches);
  FIELDS(legionwar::Attacker, m_objAttacks);
  FIELD(StringIDLabel, m_strStartTime);
  FIELD(Label, m_strLabelResult);
  FIELD(Object, m_objResult, m_buttonLeave, m_objEffect);

 private:
  static constexpr int kGo = 1, kWithdraw = 2;  // as the server counts them

  Task<> CountDown(std::int64_t seconds);
  Task<Json> AskForFight();
  Task<> Play(Json fight);
  Task<> Step(legionwar::Attacker& lane, Json step);
  Task<> SideStep(legionwar::Attacker& lane, int side, std::string code, std::string uid);
  Task<> Exit(int type);

  std::string m_strMapId;
  std::map<std::string, Json> m_ListOther;  // who has entered a lane
  bool battleMusic_ = false;
};
