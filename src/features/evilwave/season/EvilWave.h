#pragma once

#include "features/evilwave/season/Entry.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// The door of the season: dates, tickets, and the button that begins a run or goes on with it. It stays below
// all other windows of the mode.
class EvilWave : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWave";
  static void Return();  // from anywhere in the mode; the hub asks anew how things stand
  // Ends the run and returns here. False when the server refuses.
  static Task<bool> EndRun(const Component* asker);
  static Task<> OfferReset(const Component* asker);

  void OnLoad(Navigation& navigation) override;
  Task<> RequestData();

  Task<> OnOpenEvilWave();
  Task<> OnClickAddCnt();
  void OnClickReset();
  void OnClickRank();
  void OnClickStore();
  void OnClickRule();
  void OnMapDataChanged() { ShowStock(); }
  void LoadAnew() { RequestData(); }
  Task<> OnPurchaseArrived();  // items that runs take
  CALLS(EvilWave, OnOpenEvilWave, OnClickAddCnt, OnClickReset, OnClickRank, OnClickStore, OnClickRule,
        OnMapDataChanged, LoadAnew, OnPurchaseArrived)

  FIELD(Label, m_labCurrentNum, m_labMaxNum, m_labStartDate, m_labFightDate, m_labPropNum);
  FIELD(Texture, m_texBackground, m_texProp);
  FIELD(Button, m_btnReset);
  MARK(StartButtonObj, ContinueButtonObj);

 private:
  Task<> Open();
  void ShowEntry(const GameServer::Response& game);
  Task<> BeginRun(bool free);
  void ShowStock();
  evilwave::Entry entry_;
  bool upToDate_ = false;  // else the next press finds out first what it begins
};
