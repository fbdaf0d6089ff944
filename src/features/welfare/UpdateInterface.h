#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

// What is new in the game: each version's day, and its changes, numbered.
class UpdateInterface : public Component {
 public:
  void Enter();
  static std::string Describe(const Json& log);
  CALLS(UpdateInterface)

  Json m_jsData;  // the log, as the server has told it
  FIELD(Label, m_containsLabel);
};
