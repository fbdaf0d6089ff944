#pragma once

#include <map>

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// One achievement: grey until it is reached. A hidden one tells its condition only then.
class AchieveRecord : public Component {
 public:
  void Init(const Json& definition);
  bool Select(const Json& progress);  // true when that is enough
  void IsReward(bool claimed);        // of one that is reached
  Task<> OnClickPoint();
  CALLS(AchieveRecord, OnClickPoint)

  FIELD(Label, m_labName, m_labContent, m_labAmount);
  FIELD(Texture, m_texPicture);
  FIELD(Object, m_background);
  MARK(m_received, m_notAchieved, m_claim);

 private:
  bool IsHidden() const { return m_JsData["Type"].text() == "2"; }
  void ShowFace(const std::string& picture, std::string condition);
  Json m_JsData;
};

// All achievements, those that the player has reached first.
class AchieveIterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Achievement/Menu_Achievement";

  void OnLoad(Navigation& navigation) override;
  Task<> OnClickReceive();
  void LoadAnew() { LoadProgress(); }
  CALLS(AchieveIterface, OnClickReceive, LoadAnew)

  FIELD(Template, m_row);
  FIELD(Grid, m_grid);
  FIELD(Label, m_labelCnt);
  FIELD(Object, m_claimReward);

 private:
  Task<> Load();
  Task<> LoadProgress();
  std::map<std::string, Ref<AchieveRecord>> m_dicAchievement;
};
