#pragma once

#include "features/campaign/board/BoardWindow.h"

// The map of a season or of a DLC chapter, with the player's points and the time that is left. The server
// keeps the progress: it is asked again after every battle.
//
//   OpenWindow(&SeasonMapUI::LoadMap, mapId, SeasonMapUI::kChapter);
class SeasonMapUI : public BoardWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MapStage/SeasonMapUI";
  static constexpr const char *kChapter = "1", *kSeason = "2";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  Task<> LoadMap(std::string id, std::string type);
  void LoadAnew() { LoadMap(m_Map_Id, m_Map_Type); }
  Task<> LoadStage(std::string id) override;

  void OnClickPary();
  void OnClickedCardGroup();
  CALLS(SeasonMapUI, LoadAnew, OnClickPary, OnClickedCardGroup)

  FIELD(Label, mLabName, mLabScore, mLabTime);
  FIELD(Texture, mTextureBG);
  // Where backgrounds come from that the client lacks: in Chinese, and in all other languages.
  SETTING(std::string, m_strPicturesChs, {});
  SETTING(std::string, m_strPictures, {});

 private:
  Task<> Reload();  // after a failure the window closes, and whoever waits ends
  void ShowMap();
  Task<> ShowMapBg();
  Task<> FightStage(std::string id) override;

  std::string m_Map_Id, m_Map_Type;
};
