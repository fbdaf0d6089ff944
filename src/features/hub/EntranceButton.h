#pragma once

#include "ui/kit/widgets/ZButton.h"

// An entrance of the hub: a picture over its name.
//
//   <object class="EntranceButton" icon="mail" id="hub_mail" click="OnClickMail"/>
class EntranceButton : public ZButton {
 public:
  void Configure(const Attributes& attributes) override;
  CALLS(EntranceButton)
};

// An event in the activities panel: wider, since it may tell how long it will last.
class ActivityButton : public ZButton {
 public:
  enum class Activity {
    Thieve,
    Devil,
    CollectCards,
    PeakArena,
    DevilTrials,
    Jingjizhiwang,      // the arena king
    ShouRenShangDian,   // the orcs' chop shop
    RanShaoZhengcheng,  // the journey
    ManHuangZhengBa,    // the war of the factions
    KuaFuZhan,          // the war between game servers
    MysteryMaze,
    StarExpedition,
    SecretLand,
    NewDevilTrials,
    InfinitePalace,
    CardAwakening,
    ExchangeStore,
    EvilWave,
    SeasonExpedition,
    SeasonRank,
    SignIn,
    TimeActivities,
    GrowthFund,
    XenoFront,
    ActivityCenter
  };
  SETTING(Activity, activity, Activity::Thieve);

  void Configure(const Attributes& attributes) override;
  const std::string& icon() const { return *icon_->sprite; }
  void ShowTimeLeft(int seconds);  // 0: it has no end
  CALLS(ActivityButton)

 private:
  Ref<Object> time_;
  Ref<Sprite> icon_;
};
constexpr std::string_view NamesOf(ActivityButton::Activity) {
  return "Thieve Devil CollectCards PeakArena DevilTrials Jingjizhiwang ShouRenShangDian RanShaoZhengcheng "
         "ManHuangZhengBa KuaFuZhan MysteryMaze StarExpedition SecretLand NewDevilTrials InfinitePalace "
         "CardAwakening ExchangeStore "
         "EvilWave SeasonExpedition SeasonRank SignIn TimeActivities GrowthFund XenoFront ActivityCenter";
}
