#pragma once

#include "features/hub/Offers.h"
#include "ui/kit/rewards/CommonReward.h"

// An award as welfares number them: card, rune, tickets, coins, crystals.
class WelfareAward : public Component {
 public:
  void Init(const Json& award);
  CALLS(WelfareAward)
  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labName);
};

// What the first purchase brings, in a panel over the hub. A chest on it shakes, opens and sparkles. The
// entrance in the hub goes away when all has been received.
class FirstPayController : public Component {
 public:
  // The hub makes the panel when it opens. It asks by itself whether there is something to have, and shows
  // the entrance that opens it.
  static void CreateIn(Object& place);
  static void Open();
  static void Refresh();  // the player is back in the hub: what was refused is asked for again

  static constexpr std::string_view FirstPayID = "1001";  // among the welfares
  static inline Ref<FirstPayController> current;          // null while there is no hub

  Task<> OnClickBtnFirstPay();  // opens it
  void OnClickCloseFirstPay() { CloseFirstPay(); }
  Task<> OnClickBtnRecharge();
  Task<> OnClickBtnRecieve();
  Task<> CloseFirstPay();

  void Created() override;
  void LoadAnew() {
    if (m_objFirstPayPanel->shown()) CloseFirstPay();  // to open it is to ask
  }
  CALLS(FirstPayController, OnClickBtnFirstPay, OnClickCloseFirstPay, OnClickBtnRecharge, OnClickBtnRecieve,
        LoadAnew)

  FIELD(Object, m_objFirstPayPanel, m_objContent, m_objBtnRecharge, m_objBtnRecieve);
  FIELD(Widget, m_objMask, m_objLight);
  FIELD(TweenRotation, m_tweenBox);
  FIELD(Object, m_objBoxCover);
  FIELDS(StarPlayer, m_stars);
  FIELD(WelfareAward, m_bigAward);
  FIELD(Grid, m_gridSmall);
  FIELDS(WelfareAward, m_smallAwards);
  SETTING(double, m_bBoxCoverMoveTime, 0.6);
  SETTING(Vec3, m_vecBoxCoverClose, {0, 0, -18});

 private:
  Task<bool> RequestWelfareData(Asker asker);  // whether there is something to show
  void ShowAwards(const Json& awards);
  Task<> PlayBox();
  Task<> Sparkle();

  bool m_bInLoading = false, m_bBoxShaking = false;
  bool known_ = false;  // the server has told what there is to have
};

// Hands BonusShow what a claim of welfare has brought: the data of its answer, with one award or a list.
void AddWelfareBonuses(const Json& data);
