#pragma once

#include "features/gacha/results/PrayResultList.h"
#include "ui/framework/UIWindow.h"

// The results of an earlier prayer, which the server keeps until they are received.
class PrayResult : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/PrayResult";

  void OnLoad(Navigation& navigation) override;
  Task<> OnClickReceive();
  CALLS(PrayResult, OnClickReceive)

  FIELD(PrayResultList, m_results);
  FIELD(Object, m_close);  // after a refusal

 private:
  Task<> Load();
};
