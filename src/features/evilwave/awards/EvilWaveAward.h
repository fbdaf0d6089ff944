#pragma once

#include "core/Session.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/widgets/Mark.h"

class EvilWaveAwardItem : public Component {
 public:
  void Init(const Json& award);
  void OnClickRange();
  CALLS(EvilWaveAwardItem, OnClickRange)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labName, m_lblAwardCount);
  MARK(m_NewMember);

 private:
  award::Type awardType{};
  std::string value_;
};

// Shows every award of the evil wave. An award list is an object with "NorMalAward" and "SpecialAward".
class EvilWaveAward : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/EvilWaveAward";
  static constexpr std::string_view kClearancePath = "GUI/EvilWave/EvilWaveClearance";

  struct Split {
    std::vector<Json> listed, TrendValues;
  };
  static Split TranverseData(const Json& awards);
  // When they arrive; showing credits nothing.
  static void Book(const Json& awards);
  static void BookCommon(const Json& awards);  // without the run's tokens and points

  // Ends when this box and that of the trends have been closed; at once when there is nothing to show.
  static Task<> ShowAward(Json awards, ZOrder layer = Layer_MessageBox_Low);
  // For passing the last map. Closing it ends the run and leads to the hub, also when the server refuses.
  static Task<> ShowClearanceAward(Json awards);

  void Cancel() override { CloseSelf(); }
  Task<> CloseSelf();
  bool endsRun() const { return static_cast<bool>(endsRunOf_); }
  CALLS(EvilWaveAward, CloseSelf)

  FIELD(Grid, ItemGrid);
  FIELD(Template, m_item);

 private:
  static Task<> Show(const Session& owner, Split awards, ZOrder layer);
  void Init(const std::vector<Json>& awards);
  Ref<Session> endsRunOf_;  // a logout closes the box and ends no run
};

// Which of the run's trends have risen or fallen.
class EvilWaveTrendValues : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveTrendValues";
  static Task<> ShowTrendValues(std::vector<Json> changes, ZOrder layer);
  CALLS(EvilWaveTrendValues)

  FIELD(Grid, m_gridLines);
  FIELD(Template, m_line);
};
