#pragma once

#include <memory>

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/rewards/AwardHandler.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/widgets/Mark.h"

class EvilWaveAwardItem : public Component {
 public:
  void Init(const Json& award, IAwardDataHandler& handler);  // shows it and credits it
  void OnClickRange();
  CALLS(EvilWaveAwardItem, OnClickRange)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labName, m_lblAwardCount);
  MARK(m_NewMember);

 private:
  AwardType awardType{};
  std::string value_;
};

// Shows every award of the evil wave, and credits it as it is listed. An award list is an object with
// "NorMalAward" and "SpecialAward".
class EvilWaveAward : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/EvilWaveAward";
  static constexpr std::string_view kClearancePath = "GUI/EvilWave/EvilWaveClearance";
  using Handler = std::shared_ptr<IAwardDataHandler>;

  struct Split {
    std::vector<Json> listed, TrendValues;
  };
  static Split TranverseData(const Json& awards);

  // Ends when this box and that of the trends have been closed; at once when there is nothing to show.
  static Task<> ShowAward(Json awards, Handler handler, ZOrder layer = Layer_MessageBox_Low);
  // For passing the last map. Closing it ends the run, and it stays until the server has done that.
  static Task<> ShowClearanceAward(Json awards);

  void Cancel() override { CloseSelf(); }
  Task<> CloseSelf();
  CALLS(EvilWaveAward, CloseSelf)

  FIELD(Grid, ItemGrid);
  FIELD(Template, m_item);

 private:
  void Init(const std::vector<Json>& awards, IAwardDataHandler& handler);
  bool endsRun_ = false;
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
