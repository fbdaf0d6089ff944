#pragma once

#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// What UISystem::StartLoading shows while the player waits. UISystem::OnLoadOK takes all of them down.

// The usual one: a dimmed screen and something that turns.
class LoadingUI : public Component {
 public:
  FIELD(Widget, background);
  FIELD(Widget, tex);
  SETTING(float, speed, 1);  // steps a second
  void Started() override;
  void Frame() override;
  CALLS(LoadingUI)

 private:
  float step = -14.4f;  // degrees
};

// Waits for another player, for so long and no longer:
//
//   UISystem::StartLoading(LoadingBoxCountdown::kPath, {this, [this](Object* box) {
//     box->Get<LoadingBoxCountdown>()->Init("ui_coopmaze_tryJoining", 15, {this, &Hall::OnNobodyCame});
//   }});
class LoadingBoxCountdown : public Component {
 public:
  static constexpr std::string_view kPath = "GUI/Common/LoadingBox/LoadingBoxCountdownPrefab";
  // When the player gives up, `onCancelled` is called, or else `onExpired`, too.
  void Init(std::string_view infoId, double expires, Callback<> onExpired, Callback<> onCancelled = {});
  void OnClickCancel();
  void Frame() override;
  CALLS(LoadingBoxCountdown, OnClickCancel)
  FIELD(StringIDLabel, m_pobjInfo);
  FIELD(SlicedProgressBar, m_pobjProgress);

 private:
  double total = 0, end = 0;  // seconds, and the moment by Time::Real()
  void End(Callback<> report);
  Callback<> onExpired, onCancelled;
};

// Shows how far many requests have come.
class LoadingProgress : public Component {
 public:
  static constexpr std::string_view kPath = "GUI/Common/LoadingBox/LoadingProgressPrefab";
  void Init(std::string_view infoId, int total = 0);  // without a total it shows no numbers
  void SetValue(float value);                         // the number done; without a total, a part of 1
  int Total = 0;
  CALLS(LoadingProgress)
  FIELD(StringIDLabel, m_pobjInfo);
  FIELD(SlicedProgressBar, m_pobjProgress);
  FIELD(Label, m_pobjNumCurrent);  // in an object of its own with the total
  FIELD(Label, m_pobjNumTotal);
};
