#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIMessageBox.h"

// What a sweep has earned, a line for each gain. A touch closes it.
class ShowSweepResult : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/ShowSweepResult";

  static void Book(const GameServer::Response& swept);  // its coins and experience
  // A new level is asked for when it has been closed: that may begin a guide, which leads away.
  static Task<> Show(Json data);
  static std::vector<std::string> Lines(const Json& award);

  void OnClick() { Confirm(); }
  CALLS(ShowSweepResult, OnClick)
  FIELD(Label, m_lines);
};
