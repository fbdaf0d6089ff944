#pragma once

#include "core/Session.h"
#include "features/coopmaze/CoopMazeMainChatInput.h"
#include "features/coopmaze/CoopMazeMap.h"
#include "features/coopmaze/CoopMazeProtocol.h"
#include "net/Form.h"
#include "ui/framework/UIWindow.h"

class CoopMazeThreeButtonMessageBox;

namespace coopmaze {
// After a lost answer: asks until the server has paid the run's award, whatever becomes of the window.
Task<GameServer::Response> ClaimAward(Session&, Form run);
}  // namespace coopmaze

// One run. The player's deeds go to the game server, and its answers to the board and to the party. Between
// answers the window keeps time and stamina by itself.
class CoopMazeMain : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CoopMaze/CoopMazeMain";
  enum Status { Running, Won, Failed };

  Task<> Init(Json hall, int hallNumber, int room, std::int64_t team,
              std::vector<std::string> uids);  // the master
  Task<> Join(int room, Json teamInfo);        // the others

  void OnSyncStatusNotify(const CoopMazeProtocol::SyncData& sync);
  void OnFightFinishNotify(const CoopMazeProtocol::FightFinishNotify&) { OnMemberSays(Won); }
  void OnChatLogin();
  void OnFightQuitNotify(const CoopMazeProtocol::FightQuitNotify& member) { map->OnUserRemove(member.uid); }

  // For the board.
  Task<> OnClickHeroMove(CoopMazeMap::Direction direction);
  Task<> OnHeroDie();
  void OnMazeStatusChanged(std::int64_t status);
  Task<> OnMemberSays(std::int64_t status = Running, bool byFight = false);
  void OnBattleWin();
  void DisableRefreshButton(double seconds);
  void OnGainStanima(double amount) { fStanima += amount; }

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override { OnClickBackWard(); }
  void Frame() override;
  Task<> OnClickBackWard();
  Task<> OnClickRefresh();
  void OnClickDeck();
  void OnClickRules();
  void OnClickButtonChat();
  void LoadAnew() { OnClickRefresh(); }
  CALLS(CoopMazeMain, OnClickBackWard, OnClickRefresh, OnClickDeck, OnClickRules, OnClickButtonChat, LoadAnew)

  FIELD(Label, labelMazeName, labelBoss, labelElite, labelMob, labelTime, labelMembers, labelStamina);
  FIELD(Button, btnRefresh);
  FIELD(CoopMazeMainChatInput, objChatInput);
  FIELD(CoopMazeMap, map);

 private:
  bool isFinish() const { return finishStatus != Running; }
  Form ThisRun(const Form& more = {}) const;
  Form ThisTeam() const { return {{"tid", tid}, {"did", hallId}}; }
  Json FightInfo() const { return Json::Object({{"phpTeamID", tid}, {"towerId", hallId}}); }

  void CreateMaze(const Json& maze);
  Task<> OnClickMonster(int seat);
  void OnRefusal(const GameServer::Response& answer);
  Task<> GetReviveCost();
  void ShowReviveCost();
  Task<bool> Revive(bool onTheSpot);
  void OnClickSendChat(const std::string& typed);
  Task<> CheckOver();
  void FinishAndShowResult(std::int64_t status);
  Task<> ShowResult();
  Task<GameServer::Response> AskForAward();
  Task<GameServer::Response> AwardIfSoon();
  Task<> QuitMaze();
  Task<> BackToHall();

  Json data;
  struct Claim {
    std::int64_t status;
    bool byFight;
  };
  std::optional<Claim> claim;  // of a member, to be looked up
  int hallId = 0, roomId = 0;
  std::int64_t tid = 0, finishStatus = Running;
  std::optional<std::int64_t> reviveCost;
  Ref<CoopMazeThreeButtonMessageBox> reviveBox;
  double fStanima = 0, fElapse = 0, counted = 0;  // up to that moment of Time::Real()
  bool bRegenStanima = false, over = false, leaving = false;
};
