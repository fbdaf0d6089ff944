// Where the hub leads to.

#include "data/player/OpenEvents.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/Offers.h"
#include "features/battlepass/Offers.h"
#include "features/chat/Offers.h"
#include "features/events/Offers.h"
#include "features/exchange/Offers.h"
#include "features/hub/MainInterface.h"
#include "features/profile/Offers.h"
#include "features/seasons/Offers.h"
#include "features/store/Offers.h"
#include "features/tutorial/Offers.h"
#include "features/welfare/Offers.h"
#include "features/xeno/Offers.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OfferCrystals.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/navigation/ShortcutButtons.h"

namespace {

// A button's operation, the window that it opens, and what is called on that then.
struct Entrance {
  // An empty then means that nothing is called after opening. The views refer to string literals,
  // which live as long as the program.
  std::string_view operation, path, then = {};
};
// A plain entrance needs no more than a row here; TableOf makes its function. Several operations
// may share a window, as OnClickThieveWar and OnClickThieveList do. An entrance that has to check,
// ask or set something first is written as a method below.
constexpr Entrance kEntrances[] = {
    // The city
    {"OnInsideCity", "GUI/MainInterface/InnerCity"},
    {"OnOutCity", "GUI/OutCity/OutCityUI"},
    {"OnButtonMap", "GUI/MapStage/MapSelectorUI"},
    // Cards
    {"OnClickCardGroup", "GUI/CardGroup/CardGroup"},
    {"OnCollection", "GUI/Album/AlbumInterface"},
    {"OnClickPray", "GUI/Pray/Pray"},
    {"OnClickCardAwakening", "GUI/StrengthenRoom/CardAwakening"},
    {"OnclickTimeActivities", "GUI/CardAwake/UISelectCardWindow", "OnClickSoulSizerItem_1"},
    {"OnClickDeco", "GUI/StrengthenRoom/FragDecompose"},
    {"OnClickCapsuleToy", "GUI/CapsuleToy/CapsuleToyWindow"},
    // Fights
    {"OnClickRankSeasion", "GUI/Arena/RankBattle/RankBattleSeason"},
    {"OnClickCompete", "GUI/Arenaking/ArenakingEnterGame"},
    {"OnClickBossWar", "GUI/BossWar/BossWar"},
    {"OnClickThieveWar", "GUI/ThieveWar/ThieveList"},
    {"OnClickThieveList", "GUI/ThieveWar/ThieveList"},
    {"OnClickFightRecords", "GUI/Menu_FightRecords/Menu_FightRecords"},
    // Journeys
    {"OnClickMysticMaze", "GUI/MysticMaze/MysticMazeUI"},
    {"OnClickJourney", "GUI/Journey/JourneyInterface"},
    {"OnClickStarExpedition", "GUI/StarExpedition/StarExpeditionInterface"},
    {"OnClickSecretLand", "GUI/RuinExplorers/RuinExplorers"},
    {"OnClickInfinitePalace", "GUI/EndlessPalace/UIEndlessPalace"},
    {"OnClickEvilWave", "GUI/EvilWave/EvilWave"},
    {"OnClickCrystalAbyss", "GUI/CrystalAbyss/CrystalAbyssMain"},
    // Rewards and shops
    {"OnClickAward", "GUI/MainInterface/Award/AwardInterface"},
    {"OnClickTask", "GUI/Dailytasks/Dailytasks"},
    {"OnClickLastingLogin", "GUI/Activity/LastingLogin/LastingLoginWindow"},
    {"OnClickFirstAccrualRecharge", "GUI/MainInterface/FirstAccrualRecharge", "init"},
    {"OnClickGrowthFund", "GUI/GrowthFund/GrowthFundWindow"},
    {"OnClickExchangeStore", "GUI/ExchangeStore/ExchangeStore"},
    {"OnClickChopShopBtn", "GUI/ChopShop/ChopShop"},
    // Players and settings
    {"OnSociety", "GUI/Society/friend/FriendListInterface"},
    {"OnClickWorship", "GUI/RankList/RankMain"},
    {"OnClickMail", "GUI/Menu_Mail/Menu_Mail"},
    {"OnClickSettings", "GUI/Menu_Set/NewSetPanel/NewMenuSet"},
};

// The row's index is a template argument, so every row has a function of its own that needs no
// stored state. That is why a bare function pointer is enough for the table.
template <std::size_t index>
void Enter(Component&, const Arg&) {
  constexpr const Entrance& it = kEntrances[index];
  UIWindow* window = UISystem::CreateWindow(it.path);
  // The call is made only if the window could be created. OnclickTimeActivities, for one, opens
  // the card selection and then calls OnClickSoulSizerItem_1 in it.
  if (window && !it.then.empty()) window->object().CallBelow(it.then, {}, Object::Receiver::Needed);
}

template <std::size_t... index>
CallTable TableOf(std::index_sequence<index...>) {
  // Expands to one pair for each index: {"OnInsideCity", &Enter<0>}, {"OnOutCity", &Enter<1>} and
  // so on. Name and function come from the same index, so rows can be moved freely.
  return {{kEntrances[index].operation, &Enter<index>}...};
}

}  // namespace

const CallTable& MainInterface::Entrances() {
  // Built on the first call and then kept, so the reference stays valid for the entrances_ member
  // of any hub made later.
  static const CallTable table = TableOf(std::make_index_sequence<std::size(kEntrances)>());
  return table;
}

void MainInterface::OnClickArenan() {
  constexpr int kArenaLevel = 11;
  // Level 10 still gets the message, level 11 enters.
  if (UserData::Info()->Level() < kArenaLevel)
    object().Call("OnUnLock11");
  else
    UISystem::CreateWindow("GUI/Arena/Arena");
}

void MainInterface::OnClickAvatar() {
  PlayerInfo::ShowMyself();
}
void MainInterface::OnClickActivity() {
  ActiveInterface::Open();
}
void MainInterface::OnClickCollections() {
  ActiveInterface::OpenCollections();
}
void MainInterface::OnClickFirstPay() {
  FirstPayController::Open();
}
void MainInterface::OnClickActivityCenter() {
  activitycentre::Show();
}
void MainInterface::OnClickChat() {
  chat::Open();
}
void MainInterface::OnWisperToFriend(const std::string& uid) {
  chat::Open(uid);
}

void MainInterface::OnShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}
void MainInterface::OnClickTreasureShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::VIP);
}
void MainInterface::OnRewardStore() {
  CardExchange::Show(CardExchange::Module::CardShop);
}
void MainInterface::OnClickBuyGem() {
  ButtonCharge::OpenShop();
}
Task<> MainInterface::OnClickDiamondExchangeForMainInterface() {
  return OfferCrystals(this);
}
void MainInterface::OnClickCurrencyExchange() {
  // Tells OnRefresh to ask for the player's data once more when the hub is back.
  isEnterCurrency = true;
  UISystem::CreateWindow("GUI/Pray/CurrencyExchange/CurrencyExchangeWindowPrefab");
}

void MainInterface::OnClickDevilTrials() {
  // Both forms of the trials open the same window, and this flag is all that tells them apart.
  // Both methods therefore set it, and do so before the window is created; otherwise the choice of
  // an earlier visit would still stand.
  OpenEvents::Instance().isOldDevil = true;
  UISystem::CreateWindow("GUI/DevilTrials/DevilTrialsInterface");
}
void MainInterface::OnClickNewDevilTrials() {
  OpenEvents::Instance().isOldDevil = false;
  UISystem::CreateWindow("GUI/DevilTrials/DevilTrialsInterface");
}

void MainInterface::OnOpenUpWasteland() {
  UISystem::CreateWindow("GUI/OpenUpWasteland/NewbieTask");
  // The novice tasks are where the guide may have been leading, so its dialogue, if there is one,
  // and the guidance to the decks end here.
  if (UISystem::Dialogue()) UISystem::DestroyGuideDialog();
  tutorial::EndGuideToDecks();
}

Task<> MainInterface::OnClickBattlePass() {
  // The window waits for the preparation and stays closed if that reports false.
  if (co_await battlepass::Prepare()) UISystem::CreateWindow("GUI/BattlePass/BattlePass");
}

Task<> MainInterface::OnClickXenoFront() {
  // Without this first answer the window does not open. The second request is waited for as well,
  // but its result is not looked at: the window opens even if it failed.
  if (!co_await Ask(this, XenoFrontController::GetXenoFrontInfo)) co_return;
  co_await Ask(this, [] { return XenoFrontController::GetBlessInfo(); });
  OpenWindow<XenoFrontWindow>();
}

// A chapter is closed for those of too low a level, and for all while there is none.
void MainInterface::OnSeasonMap() {
  const Json chapter = UserData::Info()->OriginalData()["actStatus"]["SeasonDlcInfo"];
  const std::string status = chapter["Status"].text("0");
  // A missing status is read as "0". So "0" tells that no chapter is open, "-1" that the level is
  // too low, and any other value, such as "1", goes on to the chapters together with its MapId.
  if (status == "-1" || status == "0") {
    AlphaBox::Tell(status == "0" ? "DLC_NotOpenDLC" : "DLC_NotEnoughLV");
  } else {
    seasons::ShowChapters(chapter["MapId"].text(), status);
  }
}

void MainInterface::OnClickExpState() {
  constexpr std::string_view kBox = "GUI/MainInterface/ExpStatesDetails";
  // Init is called from the callback, which is where the finished box is handed over.
  UISystem::CreateMessageBox(kBox, {this, [](UIMessageBox* box) { box->object().Call("Init"); }});
}

void MainInterface::OnClickOpenActivityPanel() {
  // The panel is laid out afresh before the decision. If there is no activity, the player gets a
  // message instead of an empty panel.
  activityPanel->updateLayout();
  if (ActivitiesEntrance::HaveAnyActivity) {
    activityPanel->Open();
  } else {
    object().Call("OnShowNoActivityMsg");
  }
}
