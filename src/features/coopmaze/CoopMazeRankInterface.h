/*
 * Declares the window of a maze's daily ranking and its row; GetDayRank has to be called to load
 * the list, and the number of name labels in a row decides how many members it shows.
 */
#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"

class CoopMazeRankItem : public Component {
 public:
  void Init(const Json& record);
  CALLS(CoopMazeRankItem)
  FIELDS(Label, m_labelNames);
  FIELD(Label, m_labelTime, m_labelRank);
};

// Today's quickest parties of one maze.
class CoopMazeRankInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CoopMaze/CoopMazeRankInterface";
  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  Task<> GetDayRank(int hallId);
  CALLS(CoopMazeRankInterface)
  FIELD(ListCycle, m_Cycle);
};
