/*
 * Fills one window for the player's own profile and for anybody else's. Init takes the uid,
 * settles IsMe, arranges the buttons and sends the request; Fill spreads the answer over
 * standings, title, last login and showcase. The own name, level and picture come from UserData
 * through OnUpdateUserInfo, another player's from the answer. The showcase in m_jsCardsData is
 * shared: ShowCards stores it, ShowNewCards empties it before asking again, and OnClickEditCards
 * hands it to the editor.
 */
#include "features/profile/PlayerInfo.h"

#include <cstdlib>

#include "account/UserPassportData.h"
#include "account/profile/ChageAccount.h"
#include "battle/Battle.h"
#include "core/GameClient.h"
#include "data/player/BlackList.h"
#include "data/player/UserData.h"
#include "data/player/UserFriends.h"
#include "data/player/UserInfo.h"
#include "features/chat/Offers.h"
#include "features/profile/ChangeNickNameInterface.h"
#include "features/profile/DisplayCardsSet.h"
#include "features/profile/GiftCode.h"
#include "features/profile/HeadersInterface.h"
#include "net/Ask.h"
#include "platform/system/Device.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr const char* kProfile = "peruser.php?do=GetUserInfo";
constexpr int kLowestFloor = 120;

bool HasServiceToken() {
  const std::string& game = *GameClient::Instance().m_strGameName;
  return game == "MIRVANE-ANDROID-CHS" || game == "MIRVANE-ANDROID-CHS-TAPTAP" ||
         game == "MIRVANE-IPHONE-CHS" || game == "MIRVANE-STEAM-CHS";
}
bool OnSteam() {
  return GameClient::Instance().hasPlatform(GameClient::AuthPlatform::Steam);
}

// A text of the language table, and what is put into it.
struct Since {
  const char* id;
  std::int64_t count = 0;
};
Since TimeSince(const Clock::Date& login, const Clock::Date& now) {
  // Counts whole calendar months; the last term takes one off while the day of the month is not
  // yet reached. From 20 January to 10 March that is 2 - 1 = 1, so the first text is used; to 10
  // February it is 1 - 1 = 0, and the minutes decide.
  const int months = (now.year - login.year) * 12 + now.month - login.month - (now.day < login.day);
  if (months >= 1) return {"ui_LastloginDate_MoreThan1Month"};
  // The absolute value keeps a login that lies ahead of now from giving a negative count.
  // Divisions drop the rest: 90 minutes are 1 hour, 3000 minutes are 2 days.
  const std::int64_t minutes = std::abs(Clock::FromUtc(now) - Clock::FromUtc(login)) / 60000;
  if (minutes >= 24 * 60) return {"ui_LastloginDate_Date", minutes / (24 * 60)};
  if (minutes >= 60) return {"ui_LastloginDate_Hour", minutes / 60};
  if (minutes >= 1) return {"ui_LastloginDate_Minute", minutes};
  return {"ui_LastloginDate_Less1Minute"};
}

// As if it were the player's own, for all that shows cards.
UserCardInfo CardOfOther(const Json& card) {
  // The id is replaced in a clone, so that the answer itself keeps the id it came with.
  Json shown = card.clone();
  shown.set("UserCardId", "0");
  return UserCardInfo(shown);
}

}  // namespace

// Opening

void PlayerInfo::ShowMyself() {
  OpenWindow(&PlayerInfo::Init, UserData::Info()->UID(), false);
}
void PlayerInfo::ShowOther(const std::string& uid, bool canFight) {
  if (uid.empty() || uid == UserData::Info()->UID()) return;
  // The chat offers names over an open profile, too.
  if (auto* open = UISystem::FindWindow<PlayerInfo>()) {
    // The same player on top stays as he is. A profile that is covered, or that shows somebody
    // else, is destroyed first, so that the new one does not pile up over it.
    if (open->UID == uid && open->isTopWindow()) return;
    UISystem::DestroyWindow(open);
  }
  OpenWindow(&PlayerInfo::Init, uid, canFight);
}

void PlayerInfo::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  m_labServerName->text = UserPassportData::ServerName();
  m_ObjInter->Show(isShowGSCode);
  // The token button needs both the flag and one of the listed game names. The flag is read while
  // the window loads, so a later change does not reach a window that is already open.
  m_BtnUUID->Show(isShowGSCode && HasServiceToken());
  if (OnSteam()) m_labAccountSwitch->stringID = "ui_account_leave";
}

void PlayerInfo::Init(std::string uid, bool canFight) {
  UID = std::move(uid);
  // Has to be settled before anything below: OnUpdateUserInfo returns at once while it is false,
  // and Fill chooses by it whose name to write.
  IsMe = UID == UserData::Info()->UID();
  m_objBtnsIsMe->Show(IsMe);
  m_objBtnsIsOthers->Show(!IsMe);
  m_objBtnChangeName->Show(IsMe);
  m_objViewDetailsMask->Show(IsMe);
  if (IsMe) {
    OnUpdateUserInfo();
  } else {
    m_objBtnFight->Show(canFight);
    ShowBlackListButtons();
    // A friend list that is already there gives the buttons at once, and OnGetUserFriends sets
    // them again when a newer one arrives. Without a list there is nothing to look the player up
    // in.
    if (UserData::Friends()) ShowFriendButtons();
    UserData::RequestFriendList();  // he may have accepted meanwhile
  }
  RequestPlayerInfo();
}

// Achievements open places in the showcase, and its editor fills them.
void PlayerInfo::OnRefresh(Navigation&) {
  // The request needs the UID that Init sets.
  if (inited()) ShowNewCards();
}

void PlayerInfo::OnUpdateUserInfo() {
  if (!IsMe) return;
  const UserInfo& player = *UserData::Info();
  // Set before ShowName, which joins it with the level.
  NickName = player.NickName();
  ShowName(std::to_string(player.Level()));
  ShowHead(player.Avatar(), std::to_string(player.Sex()));
}

void PlayerInfo::LoadAnew() {
  UserData::RequestFriendList();
  // The titles listed here are the player's own, so another player's profile does not need them.
  if (IsMe) UserData::RequestAppellation();
  RequestPlayerInfo();
}

Task<> PlayerInfo::RequestPlayerInfo() {
  Fill(co_await AskToOpen(this, kProfile, {{"tuid", UID}}));
}

void PlayerInfo::Fill(const GameServer::Response& profile) {
  const Json data = profile.Data();
  if (!IsMe) {
    NickName = data["NickName"].text();
    ShowName(data["UserLevel"].text());
    ShowHead(data["Avatar"].text(), data["Sex"].text());
  }
  // "0" stands for no title, and a missing value is read as "0" too, so both leave the label
  // empty.
  const std::string title = data["UserGlory"]["defaultGlory"].text("0");
  m_appellationtxt->text = title == "0" ? "" : title;
  ShowStandings(data);
  ShowLastLogin(profile);
  ShowCards(data["Boxs"]);
}

void PlayerInfo::ShowName(const std::string& level) {
  // Level 30 and the name Ann give "Lv.30 Ann"; the level also stands alone in its own label.
  m_labPlayerName->text = fmt::format("Lv.{} {}", level, NickName);
  m_labLevel->text = level;
}
void PlayerInfo::ShowHead(const std::string& avatar, const std::string& sex) {
  ImgLoader::Show(m_texAvatar.get(), Common::GetCardHeadPath(avatar.empty() ? "0" : avatar, sex));
}

void PlayerInfo::ShowStandings(const Json& data) {
  const std::int64_t layer = data["DungeonLayer"].integer();
  // Shows the floor after the stored layer, except at the end: 57 shows 58 and 119 shows 120, but
  // 120 stays 120. The saturating sum keeps extreme values from overflowing.
  m_strlabDungeonLv->text = layer == kLowestFloor ? layer : SaturatedSum(layer, 1);
  m_labMapStars->text = SaturatedSum(data["mapStar"].integer(), data["mapHardStar"].integer());
  m_strlabFriendsNum->text = data["FriendNum"].text();
  m_labArenaRank->text = data["ArenaRank"].text();
  m_labArenaWinRate->text = data["ArenaRate"].text();
  m_labCollectionRank->text = data["IllusRank"].text();
  m_labCollectedCount->text = data["IllusNum"].text();
  m_labCollectedRate->text = data["IllusRate"].text();
  m_labLevelRank->text = data["UserRank"].text();
  m_strlabLevelBeated->Format({data["UserBeat"].text()});
}

void PlayerInfo::ShowLastLogin(const GameServer::Response& answer) {
  const auto login = Clock::Read(answer.Data()["LastLoginDate"].text());
  // Without a readable date the label keeps what it had.
  if (!login) return;
  // The answer's own time is preferred to the client's idea of now, since the login date comes
  // from the server as well.
  const Since since = TimeSince(*login, answer.ServerTime().value_or(UserData::Now()));
  m_labLastLoginDate->stringID = since.id;
  // The two texts without a number get the default count of 0.
  m_labLastLoginDate->Format({std::to_string(since.count)});
}

void PlayerInfo::ShowCards(const Json& boxes) {
  m_jsCardsData = boxes;
  int index = 0;
  for (const Ref<DisplayCardItem>& slot : m_cards) {
    // The index advances for empty places as well, so each slot keeps to its own box. Of a box
    // just the first card is shown.
    const Json box = boxes[index++], card = box["Cards"][0];
    slot->Init(box);
    if (!card.isObject()) continue;
    // An own card is named by its id alone; another player's is built from the data in the answer.
    IsMe ? slot->SetCard(card["UserCardId"].text()) : slot->SetCard(CardOfOther(card));
  }
}

// Leaving: whatever was changed here is known to the hub afterwards.

void PlayerInfo::OnClickClose() {
  UserData::RequestUserInfo();
  UISystem::Backward(this);
}
void PlayerInfo::OnEscape() {
  // One press closes one thing, the innermost first: the name panel, then the titles, then the
  // window.
  if (m_objChangeName) return m_objChangeName->Destroy();
  if (m_objAppellation->shown()) return OnClickAppellationCancel();
  OnClickClose();
}

// The player himself

void PlayerInfo::OnClickEditAvatar() {
  UISystem::CreateMessageBox(HeadersInterface::kPath);
}

void PlayerInfo::OnClickChangeNickName() {
  auto& panel = m_objChangeNamePrefab->Create<ChangeNickNameInterface>(&object());
  // Kept so that OnEscape can close the panel before it leaves the window.
  m_objChangeName = &panel.object();
  panel.Init();
}

Task<> PlayerInfo::OnClickEditCards() {
  // An unknown showcase is fetched first, and ShowNewCards stores it on its way through Fill. If
  // that fails, the editor stays closed.
  if (!m_jsCardsData && !co_await ShowNewCards()) co_return;
  if (auto* window = UISystem::CreateWindow<DisplayCardsSet>(DisplayCardsSet::kPath))
    window->Init(m_jsCardsData);
}

Task<bool> PlayerInfo::ShowNewCards() {
  // Emptied before the request: after a failure the showcase counts as unknown, and
  // OnClickEditCards asks again instead of editing old boxes.
  m_jsCardsData = {};
  const auto profile = co_await Ask(this, kProfile, {{"tuid", UID}});
  if (profile) Fill(profile);
  co_return profile.Success();
}

void PlayerInfo::OnClickAchievement() {
  UISystem::CreateWindow("GUI/Menu_Achievement/Menu_Achievement");
}

Task<> PlayerInfo::OnClickAccountSwitch() {
  // On Steam the button signs out after a question, in keeping with the label set in OnLoad.
  // Elsewhere a box offers the stored passports.
  if (!OnSteam()) {
    auto box = co_await UISystem::OpenBox<ChageAccount>();
    box->Init(UserPassportData::getPassportArray());
  } else if (co_await AgreeCancelBox::Ask("exitLogin")) {
    UserPassportData::SetAbnormalIDCard(false);
    GameClient::Instance().Logout();
  }
}

Task<> PlayerInfo::OnClickInter() {
  co_await GiftCode::Redeem(*this);
}

Task<> PlayerInfo::OnClickUUID() {
  const auto answer = co_await Ask(this, "aacrole.php?do=GetSToken");
  // A failed answer leaves the clipboard as it was.
  if (!answer) co_return;
  Device::SetClipboard(answer["stoken"].text());
  AlphaBox::Tell("ui_copyToClipboard");
}

// Titles

void PlayerInfo::ListTitles() {
  const auto& titles = UserData::Appellation();
  FillGrid(m_Appellation_gridItem, m_Appellation_prefabItem, titles,
           [this](AppellationTypeName& row, const AppellationInfo& title) {
             row.AppelliationInit(title);
             selected_.Show(row, title.EnName());
           });
  // The title marked Default is chosen beforehand, or else the first one marked Hold. With
  // neither, the button stays off until OnSelectTab turns it on.
  auto chosen = std::ranges::find_if(titles, &AppellationInfo::Default);
  if (chosen == titles.end()) chosen = std::ranges::find_if(titles, &AppellationInfo::Hold);
  m_btnWear->interactable = chosen != titles.end();
  if (chosen != titles.end()) selected_.Select(chosen->EnName());
}

void PlayerInfo::OnSelectTab(const std::string& title) {
  selected_.Select(title);
  m_btnWear->interactable = true;
}

Task<> PlayerInfo::OnClickAppellation() {
  // A failed request is no obstacle while an earlier list is still there; the notice comes when
  // there is nothing to list.
  if (!co_await Ask(this, UserData::RequestAppellation) && UserData::Appellation().empty())
    co_return GeneralMessageBoxController::PopOnce("http_io");
  ListTitles();
  m_objAppellation->Show();
  m_Appellation_gridItem->Reposition();
  m_Appellation_drgpanelItems->ResetPosition();
}

Task<> PlayerInfo::OnClickAppellationConfirm() {
  if (!selected_.key()) co_return;
  // A copy, because the selection can change while the server's answer is awaited.
  const std::string title = *selected_.key();
  if (!co_await Act(this, "user.php?do=SetGlory", {{"glory", title}}, UserData::RequestAppellation))
    co_return;
  const auto& titles = UserData::Appellation();
  const auto chosen = std::ranges::find(titles, title, &AppellationInfo::EnName);
  // The server is told the EnName, while the label shows the Name. If the title is no longer
  // listed, the label stays and the panel closes all the same.
  if (chosen != titles.end()) m_appellationtxt->text = chosen->Name();
  m_objAppellation->Hide();
}

// Other players

void PlayerInfo::Offer(Object& one, Object& other, bool first) {
  // Exactly one of the two is shown, and the grid then closes the gap. For a friend, the button to
  // delete is shown and the one to add is hidden.
  one.Show(first);
  other.Show(!first);
  m_gridOthers->RepositionSoon();
}

void PlayerInfo::OnGetUserFriends(const GameServer::Response& answer) {
  if (answer && !IsMe) ShowFriendButtons();
}
void PlayerInfo::ShowFriendButtons() {
  // Needs a friend list, so Init checks for one first and OnGetUserFriends waits for a good
  // answer.
  Offer(*m_objBtnDelFriend, *m_objBtnAddFriend, static_cast<bool>(UserData::Friends()->GetFriend(UID)));
}

// Leaves the buttons alone, since applying does not make a friend yet.
Task<> PlayerInfo::OnClickAddFriend() {
  if (co_await Act(this, "friend.php?do=Apply", {{"FUid", UID}}))
    GeneralMessageBoxController::Pop("已发送好友申请");
}

Task<> PlayerInfo::OnClickDelFriend() {
  if (!co_await AgreeCancelBox::Ask("删除好友确认")) co_return;
  if (!co_await Act(this, "friend.php?do=DelFriend", {{"FUid", UID}}, [] { UserData::RequestFriendList(); }))
    co_return;
  // Set directly and not through ShowFriendButtons, because the new friend list may still be on
  // its way and the old one contains him.
  Offer(*m_objBtnDelFriend, *m_objBtnAddFriend, false);
}

void PlayerInfo::ShowBlackListButtons() {
  Offer(*m_objBtnRemoveFromBlackList, *m_objBtnAddToBlackList, BlackList::Instance().Contains(UID));
}
void PlayerInfo::OnClickAddToBlackList() {
  // The name goes along with the uid; for another player it is the one that Fill took from the
  // answer.
  BlackList::Instance().Add(UID, NickName);
  ShowBlackListButtons();
}
void PlayerInfo::OnClickRemoveFromBlackList() {
  BlackList::Instance().Remove(UID);
  ShowBlackListButtons();
}

void PlayerInfo::OnClickChat() {
  chat::WhisperTo(UID, NickName);
}
void PlayerInfo::OnClickFight() {
  battle::Fight(&BattleGroundBase::StartFreeBattle, UID, false);
}
