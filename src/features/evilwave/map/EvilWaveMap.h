#pragma once

#include "features/evilwave/map/EvilWaveTileManager.h"
#include "features/evilwave/map/Steps.h"
#include "net/Form.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// A run under way: the map's tiles and the counters. The windows of a block's steps open above it, and hand
// it their choices.
class EvilWaveMap : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveMap";
  static inline Ref<EvilWaveMap> Instance;
  static void Return();      // closes what lies above it
  static void ReturnAnew();  // and asks how things stand

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnEscape() override { EndDayTips ? OnClickEndDayTips() : OnClickClose(); }

  // When it is on top again, it shows this map, or else asks for its own.
  void SetUpdate(bool resetCenter, Json map = {});
  Task<> ClickSection(int x, int y);
  Task<> DoActionOperation(Form choice);  // and on to the next step, or back here
  Task<> GoToNextMap(Form choice);

  void OnMapDataChanged();
  Task<> OnClickEndToday();
  void OnClickEndDayTips() { EndDayTips = false; }
  void OnClickReset();
  void OnClickFunding();
  void OnClickMembers();
  void OnClickEffects();
  void OnClickAdventures();
  void OnClickClose() override;
  void LoadAnew() { isTopWindow() ? void(RequestMap()) : ReturnAnew(); }
  CALLS(EvilWaveMap, OnMapDataChanged, OnClickEndToday, OnClickEndDayTips, OnClickReset, OnClickFunding,
        OnClickMembers, OnClickEffects, OnClickAdventures, LoadAnew)

  FIELD(EvilWaveTileManager, TileManager);
  FIELD(Label, MapNameLabel, CurDayLabel, CardCountLabel);
  FIELD(Texture, Days);
  MARK(EndDayTips);

 private:
  Task<> RequestMap();
  void Rebuild(const Json& map);
  Task<> GoOn(Json awards, evilwave::Next next, Json block);

  bool needUpdate = true, needResetCenter = false;
  Json mapData;
};
