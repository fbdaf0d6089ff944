#pragma once

#include "features/tournament/TournamentInfoInterface.h"
#include "ui/kit/lists/DynamisObj.h"

// A match: its winner on the left, its loser on the right.
class DetailResultItem : public Component {
 public:
  void Init(const Json& match);
  void OnClickPlay();
  CALLS(DetailResultItem, OnClickPlay)

  FIELD(TournamentEntrant, m_left, m_right);
  FIELD(Sprite, m_background);
  MARK(m_replay);

 private:
  std::string video_;
};

// An entrant after his matches of a day.
class FriendInfoItem : public RankRow {
 public:
  void Init(const Json& matches);
  void OnClickDetail();
  CALLS(FriendInfoItem, OnClickDetail)

  FIELD(StringIDLabel, m_status);
  FIELD(Label, m_prize);
  FIELD(Sprite, m_prizeIcon);

 private:
  Json m_JsData;
};

class TournamentList : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  CALLS(TournamentList)

  FIELD(DynamisObj, m_list);
};

// The player's matches of a day.
class DetailGamesInterface : public TournamentList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/DetailGamesInterface";
  void Init(int day, const Json& record);
  void OnClickGames();  // of his friends
  CALLS(DetailGamesInterface, OnClickGames)

  FIELD(StringIDLabel, m_status);

 private:
  Json friends_;
};

// The player's friends of a day, or the last four.
class FriendGamesInterface : public TournamentList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/FriendGamesInterface";
  void Init(const Json& entrants) { m_list->Init(entrants, &FriendInfoItem::Init); }
  void LastResult();
  CALLS(FriendGamesInterface)

  FIELD(StringIDLabel, m_title);
  MARK(m_button);  // back to the player's own matches
};

// The matches of one of them.
class FriendDetailGamesInterface : public TournamentList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/FriendDetailGamesInterface";
  void Init(const Json& matches) { m_list->Init(matches, &DetailResultItem::Init); }
  CALLS(FriendDetailGamesInterface)
};
