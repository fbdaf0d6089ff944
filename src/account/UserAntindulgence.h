#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

class AlphaBox;

// Minors may play and pay only so much, and so may players who have bound no identity card. The account
// service decides. This asks it when a player signs in, reports the time of play while the hub is there,
// warns, and signs the player out when the time is up.
//
// Only the official Chinese edition has such rules: everywhere else players count as grown-up.
class UserAntindulgence : public Component {
 public:
  enum class UserAge { UnKonw, UnderEight, EightToSixteen, SixteenToEighteen, Audlt };

  static UserAntindulgence& Instance();

  // Runs the callback when the player may go on; else he is told why not.
  static void checkedBindIDStart(Callback<> mayPlay);
  static void StartRequestPPHeart();  // the reports go on until Clear
  static void RequestPPHeart();       // one at once
  static void upDateAntiduInfo();     // the same for a few seconds of play, to learn of changes
  static void Clear();

  static bool checkPay(double price);  // may the player spend as much? He is told when not
  static void enterPayTip();           // how much a minor may spend

  static void setUserAge(std::string_view age);  // in the service's words: "16-8"
  static bool isBindIdentity();
  static void SetBindIdentity(bool bound);
  static bool isAdult();
  static int SurPlusTime() { return _surplusTime; }
  static bool NoTimeLeft() {
    return _surplusTime >= 0 && _surplusTime <= 30;
  }  // or so little that it is none

  static inline int _surplusTime = -1;                // left to play; negative for no limit
  static inline double _dayCost = 0, _monthCost = 0;  // left to spend
  static inline std::string _finalDay;                // by which a card must be bound, "20240305"
  static inline UserAge userAge = UserAge::UnKonw;
  static inline bool isAbnormalIDCard = false;                // the service finds the bound card odd
  static inline std::vector<Callback<bool>> UserOnLineEvent;  // the service answers, or does not

  void Frame() override;
  void Focused(bool focused) override;
  CALLS(UserAntindulgence)

 private:
  Task<> Check(Callback<> mayPlay);
  Task<> Report();
  Task<> SignOutAfter(std::string_view text, bool alsoInLogin = true, Callback<> otherwise = {});
  Task<> enterMainTip();
  void CloseRefusals();
  void RequestPPHeartCheckTips();
  static void SetUserOnLine(bool online);

  Task<> farewell_, warning_;  // of the reports, which may say the same many times before it is read
  std::vector<Ref<AlphaBox>> refusals_;
  bool showMainTips = false;
  bool m_bInRepeating = false;
  bool isRefresh = false;
  double RepeatTime = 3, PerviousTime = 0;  // seconds
};
