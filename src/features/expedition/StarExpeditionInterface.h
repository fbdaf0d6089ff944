#pragma once

#include "features/expedition/StageMap.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/widgets/Mark.h"

namespace expedition {

// How the mode's windows show a card: with the skills of the expedition's season, and no others.
CardRuneDetailsOptions DetailsOptions();
int Season();                  // of the open expedition; 0 is none
void Close(UIWindow& window);  // unless it has been left, or another one lies on it

class StagePoint : public Component {
 public:
  void Show(const StageOnMap& stage);
  CALLS(StagePoint)

  FIELD(Texture, BG);
  MARK(OK, Fight, Effect, Tip);
};

}  // namespace expedition

// The star expedition: a run over a map of stages, with a team whose fallen cards stay fallen. The server
// keeps the run; this window asks for it whenever it comes to the top, and leads to all else of the mode.
class StarExpeditionInterface : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { RequestStarExpeditionData(); }
  void OnEscape() override;
  Task<> RequestStarExpeditionData();
  void initMessageBoxStarExpedition(const std::string& score, const std::string& stage);  // a head start
  int Season = 0;

  Task<> OnBeginStarExpedition();
  Task<> OnFighting();
  void OnZDHF();  // replays the last fight
  Task<> OnStartReset();
  Task<> OnClickAddCnt();  // buys a ticket
  void OnCardGroup();
  Task<> RequestConfigurationCard();
  void OnPreGroup() { ChooseTeam(true); }
  void OnRanking();
  void OnPauseReward();
  void OnShop();
  void MapClick() { m_ShowEnemies->Show(); }
  void OnAllTheme();
  void OnAllThemeClose() { obj_AllTheme->Hide(); }
  void OnIntroduce() { rulsInfo->Show(!rulsInfo->shown()); }
  void OnClickConfirm() { m_messageBoxStarExpedition->Hide(); }
  void OnLinkClicked(const std::string& linkText);
  void Backward() { expedition::Close(*this); }
  void LoadAnew() { RequestStarExpeditionData(); }
  CALLS(StarExpeditionInterface, RequestStarExpeditionData, OnBeginStarExpedition, OnFighting, OnZDHF,
        OnStartReset, OnClickAddCnt, OnCardGroup, RequestConfigurationCard, OnPreGroup, OnRanking,
        OnPauseReward, OnShop, MapClick, OnAllTheme, OnAllThemeClose, OnIntroduce, OnClickConfirm,
        OnLinkClicked, Backward, LoadAnew)

  FIELD(Label, m_stateName, m_stateRequire, m_BP, m_Tickets, m_stateDate, m_exchangeDate, m_playerName);
  FIELD(Label, m_labelHP, m_5s_RemainingCard, m_4s_RemainingCard, m_labelrule, m_lableNum, lifeNum);
  FIELD(Texture, m_texAvatar, m_mapBackGround);
  FIELD(Sprite, m_spriteHP, m_spriteHPBG);
  FIELD(Template, m_enemyPoint);
  FIELD(Object, m_enemyPointParent, statenull, m_fighting);
  FIELD(Object, m_ShowEnemies, obj_AllTheme, rulsInfo, m_messageBoxStarExpedition);  // the panels
  FIELD(Button, setcards, m_beigin, m_cardsConfig);
  FIELDS(Object, m_roles);   // the rules: in other languages, in English
  FIELDS(Object, m_titles);  // the usual one, a season's

 private:
  void ShowFrame();
  void ShowRun();
  void Map();
  void ShowSliderHP(std::int64_t hp, std::int64_t hpMax);
  void SetLifeNum(const std::string& left, const std::string& right) { lifeNum->text = left + "/" + right; }
  void ChooseTeam(bool isPreset);
  void MessageAfterBonuses(const char* id);
  bool isStarExpeditionBegin() const { return run_["openstatus"].integer() != 0; }
  bool OpenEntryStatus() const { return run_["EntryStatus"].text() == "1"; }

  Json run_;  // the last answer
};
