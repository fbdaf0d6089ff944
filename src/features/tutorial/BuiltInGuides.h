#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "features/tutorial/Dialogue.h"
#include "platform/values/Json.h"
#include "ui/framework/Guide.h"

namespace tutorial {

// One step of a guide. The tables write it as a sentence: `Point(12, "CardSetting_Dialog",
// EnterSetCard).Pause()`.
struct Step : Dialogue {
  int n32Step = 0;                               // as progress is reported; numbers may be left out
  GuideEvent startCondition = GuideEvent::None;  // None: as soon as the step before has ended
  GuideEvent finishCondition = GuideEvent::Tap;
  std::string opDialog;            // below "GUI/"
  bool bEditPoint = false;         // its end is reported, and the server gives what the next step shows
  int n32LastPoint = -1;           // tells the makers how far players come
  Json localAwards;                // shown in place of a dialog
  std::string controlParam;        // a command for the window
  bool bControlUIWrapper = false;  // the window gets the guide's next command, which leads to an award
  bool bPauseUIonStart = false;

  Step& On(GuideEvent start) { return Set(startCondition, start); }
  Step& Until(GuideEvent finish) { return Set(finishCondition, finish); }
  Step& Says(std::string id) { return Set(strId, std::move(id)); }
  Step& EditPoint() { return Set(bEditPoint, true); }
  Step& Lost(int point) { return Set(n32LastPoint, point); }
  Step& Control(std::string command) { return Set(controlParam, std::move(command)); }
  Step& NextControl() { return Set(bControlUIWrapper, true); }
  Step& Pause() { return Set(bPauseUIonStart, true); }

 private:
  template <class T>
  Step& Set(T& member, T value) {
    member = std::move(value);
    return *this;
  }
};

struct GuidePlan {
  std::string id;
  std::vector<GuideEvent> startConditions;
  std::string previous;  // the guide that must be complete first
  int priority;          // the least level; of guides that start together the lowest comes first
  int logicFinish;       // when this step ends, the guide is reported as done
  int stepMax;           // the progress of a guide that is done
  std::string startUIPath;
  int buildLimit;                // a player who has come further never sees it again
  std::vector<Step> (*build)();  // with the signed-in player's face and name
};

std::span<const GuidePlan> BuiltInGuides();
const GuidePlan* FindGuide(std::string_view id);
std::vector<Step> BuildSteps(const GuidePlan& plan);

}  // namespace tutorial
