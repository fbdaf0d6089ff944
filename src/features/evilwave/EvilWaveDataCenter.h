#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Session.h"
#include "net/Form.h"
#include "platform/scene/Task.h"

// What all windows of the evil wave share: the counters of the run, the block that is being played, and what
// the season's configuration says.
class EvilWaveDataCenter : public PerPlayer<EvilWaveDataCenter> {
 public:
  // A number that windows show. However many change in one frame, all hear "OnMapDataChanged" once, in the
  // next.
  class Counter {
   public:
    operator std::int64_t() const { return value_; }
    std::string text() const { return std::to_string(value_); }
    void operator=(std::int64_t value);
    void operator+=(std::int64_t more) { *this = value_ + more; }
    void operator-=(std::int64_t less) { *this = value_ - less; }
    void operator=(const Counter& other) { *this = other.value_; }

   private:
    std::int64_t value_ = 0;
  };

  struct EvilWaveMapData {
    Counter Tokens, Integral, PropNum, SumCardCount, EnableCardCount, CurrentDay;
    std::string MapId, LastBuildingName;
    bool isRefresh = false;  // the way to the next map was offered: the map is to be asked for again
  };

  struct EvilWaveStepInfo {
    enum class StepTypes { Dialogue = 1, Recruit, Revert, Meditate, Combat, Award };
    std::string StepId;
    StepTypes StepType{};
    std::string StepValue;
    std::int64_t NeedCoins = 0;
    std::string StepName;
  };

  struct EvilWaveSectionData {
    enum class SectionType { Main = 1, Branch, Award };
    enum class SectionStatus { Invisible, VisibleUnable, VisibleEnable, Completed };
    void InitFromJsonData(const Json& block);  // one without a step leaves the last step standing

    Json Data;
    int X = 0, Y = 0;
    SectionType Type{};
    SectionStatus Status{};
    EvilWaveStepInfo StepInfo;
  };

  struct AdventureInfo {
    std::int64_t AventureId = 0;
    std::string GroupID, ImgId, Name, Type;
  };

  struct ConsumePropInfo {
    std::int64_t ResetCardPropNum = 0, WashSkillPropNum = 0, ResetSelectCardNum = 0;
  };

  void Configure(const Json& configuration);

  std::map<std::int64_t, std::string> TrendValues;
  std::vector<AdventureInfo> AdventureInfos;
  EvilWaveMapData CurrentMapData;
  EvilWaveSectionData CurrentSectionData;
  ConsumePropInfo ConsumePropInfos;

 private:
  Task<> BroadcastDataChanged();
  bool isDirty = false;
};

namespace evilwave {

inline EvilWaveDataCenter& Centre() {
  return EvilWaveDataCenter::Instance();
}
inline EvilWaveDataCenter::EvilWaveMapData& Run() {
  return Centre().CurrentMapData;
}

// How requests name a step: that of this block, or of the current one.
Form StepForm(const Json& block);
Form StepForm();

// The address of a picture on the content server, such as "Experience" and "20001".
std::string PictureAddress(std::string_view folder, std::string_view name);

// The values of an object or an array, each with its name as a number or with its position.
std::vector<std::pair<std::int64_t, Json>> Numbered(const Json& list);

}  // namespace evilwave
