/*
 * Carries the player's profile over into the hub. OnUpdateUserInfo does the whole refresh: labels
 * and red marks first, then ShowEntrances for the buttons in the hub and ShowEvents for those in
 * the activities panel, which also sets the matching flags in OpenEvents. Remaining times are
 * counted from told_, the moment of the last good answer, so a refresh from an older profile still
 * gives the right countdown. Thieves take a path of their own and touch only their button.
 */
#include "features/hub/UserInfoNotice.h"

#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "data/player/OpenEvents.h"
#include "data/player/Thief.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/Offers.h"
#include "features/hub/MainInterface.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

using Activity = ActivityButton::Activity;

// Events that a key of the profile's "actStatus" opens. Some tell by another key how many seconds are left,
// and some also open a place outside the city.
struct Switch {
  const char* key;
  Activity activity;
  const char* countdown = nullptr;
  bool OpenEvents::* open = nullptr;
};
constexpr Switch kLasting[] = {
    {"BossTowerOpen", Activity::DevilTrials, {}, &OpenEvents::OpenMoShenShiLian},
    {"NewBossOpen", Activity::NewDevilTrials, {}, &OpenEvents::OpenMoShenSiNue},
    {"PalaceIsOpen", Activity::InfinitePalace},
    {"AwarkingCard", Activity::CardAwakening},
    {"EvilWaveIsOpen", Activity::EvilWave},
    {"SecretLandOpen", Activity::SecretLand, {}, &OpenEvents::OpenMiJingTanSuo},
};
// Unlike those in kLasting, these buttons go away when their key is missing. An entry without a
// countdown key is handed 0 seconds.
constexpr Switch kRunningOut[] = {
    {"CrossServerBattle", Activity::KuaFuZhan, "CrossServerBattleCountDown"},
    {"PveOpen", Activity::StarExpedition, "PveOpenCountDown", &OpenEvents::OpenXingChenYuanZheng},
    {"PveSeasonOpen", Activity::SeasonExpedition, {}, &OpenEvents::OpenSaijiYuanZheng},
    {"SeaonArenaIsOpen", Activity::SeasonRank},
};

// Only the text "1" means on; any other value counts as off.
bool IsOn(const Json& value) {
  return value.text() == "1";
}

// May be asked before there is a profile and then says no; ShowNote relies on that.
bool StoreHasNews() {
  return UserData::Info() && IsOn(UserData::Info()->OriginalData()["storeRedFlag"]);
}

}  // namespace

void UserInfoNotice::OnUpdateUserInfo() {
  // Comes before the check for a profile, because the activities can have news without one.
  ShowNote();
  if (!UserData::Info()) return;
  const UserInfo& player = *UserData::Info();
  m_pobjLvLabel->text = fmt::format("LV.{}", player.Level());
  CheckName();
  ImgLoader::Show(m_objHeaderPic, Common::GetCardHeadPath(player.Avatar(), fmt::to_string(player.Sex())));

  m_pobjSocietyButton->redPointVisible = player.FriendApplyNum() >= 1;
  m_pobjMenuButton->redPointVisible = m_pobjMailButton->redPointVisible = player.NewEmail() >= 1;
  ShowEntrances(player);
  ShowEvents(player);
}

// The entrances that lie in the hub itself.
void UserInfoNotice::ShowEntrances(const UserInfo& player) {
  MainInterface& hub = *MainInterface::Instace;
  hub.m_btnExchangeStore->redPointVisible = StoreHasNews();
  // Without "actStatus" these entrances stay as they were.
  if (const Json open = player.OriginalData()["actStatus"]) {
    const std::string gift = open["RechargeGiftByStoneOpen"].text();
    // Two values open the gift, so IsOn would not do here.
    hub.m_pobjRechargeGiftOpen->Show(gift == "1" || gift == "2");
    hub.m_pobjAddExpInfoOpen->Show(IsOn(open["AddExpInfoOpen"]));
    // The fund needs its own status and must not be hidden by the second key.
    hub.m_pobjGrowthFundOpen->Show(IsOn(open["LevelAwardStatus"]) && !IsOn(open["LevelAwardNotShow"]));
    hub.ShowDLCBtnStyle();
  }
  hub.SetLeftBtnsStatusAndReposition();
}

// The entrances in the activities panel. One that the profile does not mention stays as it was, unless it
// would run out.
void UserInfoNotice::ShowEvents(const UserInfo& player) {
  OpenEvents& events = OpenEvents::Instance();
  ActivitiesEntrance& panel = *m_activityPanel;
  const Json all = player.OriginalData(), open = all["actStatus"], journey = all["JourneyActStatus"];
  for (const Switch& it : kLasting) {
    // No "actStatus" at all tells nothing about these events, so neither their buttons nor their
    // flags change.
    if (!open) break;
    panel.setBtn(it.activity, IsOn(open[it.key]));
    if (it.open) events.*it.open = IsOn(open[it.key]);
  }
  for (const Switch& it : kRunningOut) {
    // A missing key gives false here, which takes the button away, while the flag below is written
    // only when the key is there.
    const bool on = IsOn(open[it.key]);
    panel.setBtn(it.activity, on, it.countdown ? Left(open[it.countdown].integer()) : 0);
    if (it.open && open[it.key]) events.*it.open = on;  // an expedition's place stays as it was
  }
  events.OpenRanShaoZhengTu = journey["isOpen"].flag();
  panel.setBtn(Activity::RanShaoZhengcheng, events.OpenRanShaoZhengTu, Left(journey["countDown"].integer()));

  if (const Json maze = player.DevoteActStatus()["maze"])
    panel.setBtn(Activity::ShouRenShangDian, maze.flag());
  if (const Json maze = all["openMysticalMaze"]) panel.setBtn(Activity::MysteryMaze, IsOn(maze));
  // This key says that the fund is hidden, so its meaning is turned round for the button.
  if (const Json hidden = open["LevelAwardNotShow"]) panel.setBtn(Activity::GrowthFund, !IsOn(hidden));
  panel.setBtn(Activity::Devil, player.Boss());
  panel.setBtn(Activity::ExchangeStore, true);
  panel.setBtn(Activity::ManHuangZhengBa, player.Faction());
  panel.setBtn(Activity::CollectCards, player.CollectCard());
  panel.setBtn(Activity::PeakArena, player.PeakArena());
  panel.setBtn(Activity::Jingjizhiwang, player.Compete(), Left(player.CompeteCoutdown()));
  panel.setBtn(Activity::SignIn, player.LastingLogin());
  panel.setBtn(Activity::TimeActivities, player.CardEnhancement());
  // Once, after the buttons above have been set, so that the panel is arranged for their final
  // state.
  panel.updateLayout();
  // The two entrances below are brought up to date only while no other window lies over the hub.
  if (!MainInterface::Instace->isTopWindow()) return;
  panel.setBtnXenoFront();
  panel.setBtnActivityCenter();
}

// Takes off the time that has passed since the profile came, to the nearest second. If it told 600
// and came 45.4 seconds ago, 555 are left; if it told 30, the result is 0 and not -15.
int UserInfoNotice::Left(std::int64_t seconds) const {
  return Narrow(std::max<std::int64_t>(seconds - std::llround(Time::Real() - told_), 0));
}

void UserInfoNotice::OnGetUserInfo(const GameServer::Response& answer) {
  // A failed answer must not move the time: the old profile is still in use, and its countdowns
  // would jump back up.
  if (answer) told_ = Time::Real();
  if (!answer) DebugLog::Log("Get User Info failure");
}

void UserInfoNotice::CheckName() {
  if (UserData::Info()) m_pobjNameLabel->text = UserData::Info()->NickName();
}

void UserInfoNotice::OnGetThieves() {
  const Known<ThievesInfo>& thieves = UserData::Thieves();
  // Only the first thief decides. If the list has not come, an empty Thief stands in, and the test
  // below hides the button.
  const Thief first = thieves ? thieves->Get(0) : Thief();
  ShowThieves(first && !first.isDead() && first.FleeTime() > 0);
}
// Also called from seams::OnThief with true, which shows the button without looking at the list.
void UserInfoNotice::ShowThieves(bool shown) {
  m_activityPanel->setBtn(Activity::Thieve, shown);
  m_activityPanel->updateLayout();
}

void UserInfoNotice::ShowNote() {
  // News in the store marks this button as well as the store's own.
  m_pobjActivityButton->redPointVisible = events::HasActivityNotes() || StoreHasNews();
}

void UserInfoNotice::TellLevel(std::string level) {
  AlphaBox::Tell("unlockButtonLevel", {std::move(level)});
}
void UserInfoNotice::OnUnLock7() {
  // The level told depends on the language: 4 in English, 7 in the others.
  TellLevel(LanguageSystem::lang() == "en" ? "4" : "7");
}
void UserInfoNotice::OnShowNoActivityMsg() {
  GeneralMessageBoxController::Pop("ui_activity_noActivity");
}
