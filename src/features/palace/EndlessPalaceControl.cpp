/*
 * Sends the palace's requests and opens its boxes and panels. Reading requests go through Ask and
 * put their answer into EndlessPalaceData, while deeds go through Act, some with a callback that
 * books the cost or the choice locally. A scene stores its awards in that data, then
 * ShowLevelAward reloads the main data and shows them. At the two kinds of stall the shop comes
 * first, and the award follows through OnHolyShopClose. The home window may be gone when an answer
 * arrives, so it is looked up again at that moment.
 */
#include "features/palace/EndlessPalaceControl.h"

#include "battle/Battle.h"
#include "core/LanguageSystem.h"
#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/palace/PalaceBoxes.h"
#include "features/palace/PalaceShop.h"
#include "features/palace/UIEndlessPalace.h"
#include "features/palace/relics/ShengwuShop.h"
#include "features/palace/scenes/PalaceLevel.h"
#include "features/palace/scenes/PalaceLevelAward.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/LayerInFront.h"
#include "ui/kit/boxes/WillPay.h"
#include "ui/kit/common/Common.h"

using palace::Ids;
using palace::Say;
using palace::Supply;
using Control = EndlessPalaceControl;
using Response = GameServer::Response;

namespace {

constexpr std::string_view kRelicStall = "2_4", kChargingStall = "2_5";  // types of scenes

struct SupplyTexts {
  std::string_view title, question, full;
};
// The rows must keep the order of Supply::Kind, beginning with kTicket, because OnBuyItem picks
// one by the distance from kTicket.
constexpr SupplyTexts kSupplyTexts[] = {{"Palace_Ticket", "Palace_BuyTicket", "Palace_MaxTicket"},
                                        {"LifePoint", "Palace_BuyLifePoint", "Palace_MaxLifePoint"},
                                        {"ActivePoint", "Palace_BuyActivePoint", "Palace_MaxActivePoint"}};

EndlessPalaceData& Palace() {
  return EndlessPalaceData::Instance();
}

// Null while the home is not open. Look it up after a wait rather than keeping the pointer across
// it, as the player may have left.
UIEndlessPalace* Home() {
  return UISystem::FindWindow<UIEndlessPalace>();
}

void RedrawCounters() {
  if (Home()) Home()->UpdateTopDisplay();
}

// Used by OnBuyHoly and OnChargeHoly, so that the counters show the new balance without another
// request for the main data.
void SpendSpirit(int price) {
  Palace().HolySpirit_Now -= price;
  RedrawCounters();
}

Task<> OfferDiamonds() {
  if (co_await Control::AskFirst("", Say("没有足够的游戏币"))) Control::BuyDiamo();
}

void BuySupply(Supply::Kind type, int price) {
  // With too little cash no request is sent, and the player is offered diamonds instead.
  if (!CanPay({{price, UserData::Info()->Cash(), [] { OfferDiamonds(); }}})) return;
  Act(Home(), "palace.php?do=BuyItem", {{"buyType", static_cast<int>(type)}, {"Price", price}},
      [type, price] {
        UserData::Info()->SetCash(UserData::Info()->Cash() - price);
        Supply& supply = Palace().supply(type);
        // A purchase never lifts the supply above its maximum: 8 plus 5 with a maximum of 10 gives
        // 10.
        supply.Now = std::min(supply.Now + supply.BuyNum, supply.Max);
        RedrawCounters();
      });
}

// After a scene. Those that the home still shows are refused, so it loads anew when this look fails.
Task<> LookAfterScene(bool redraws) {
  if (!co_await Control::RequestMainData(nullptr, redraws)) ask::OnLostAct(nullptr);
}

// The new panel becomes a child of the given parent. The layout at the path must carry the Panel
// component, since the callers get it as a reference and do not check.
template <class Panel>
Panel& MakePanel(std::string_view path, Object& parent) {
  Object& panel = ResourceSystem::Load<Layout>(path)->Create(&parent);
  panel.SetName(UISystem::NameOf(path));
  return panel.Need<Panel>();
}

}  // namespace

// The second value goes in first, so a "{1}" inside the first value is left as it is. "{0} for
// {1}" with 5 and 20 becomes "5 for 20".
std::string palace::Say(std::string_view id, std::string_view first, std::string_view second) {
  return Text::Replace(Text::Replace(Common::FillByKey(id), "{1}", second), "{0}", first);
}

void seams::ShowObjInfo(const std::string& name, const std::string& description) {
  Control::ShowObjInfo(name, description);
}

// Requests

Control::Asked Control::RequestMainData(const Component* asker, bool autoUpdte) {
  const auto answer = co_await Ask(asker, "palace.php?do=Default");
  if (!answer) co_return answer;
  Palace().InitHomeData(answer.Data());
  if (autoUpdte && Home()) Home()->UpdateHomeDisplay();
  co_return answer;
}

// Hands over the whole body, as do the two requests after it; the other reading requests that
// store something hand over only the Data part.
Control::Asked Control::RequestAllHoly(const Component* asker) {
  const auto answer = co_await Ask(asker, "palace.php?do=GetAllHolyInfo");
  if (answer) Palace().InitHolyData(answer.Body);
  co_return answer;
}

Control::Asked Control::RequestAllKwLevel(const Component* asker) {
  const auto answer = co_await Ask(asker, "palace.php?do=GetAllSencekeysInfo");
  if (answer) Palace().InitKwLevelData(answer.Body);
  co_return answer;
}

Control::Asked Control::RequestAllKwHoly(const Component* asker) {
  const auto answer = co_await Ask(asker, "palace.php?do=GetAllkeysInfo");
  if (answer) Palace().InitKwHolyData(answer.Body);
  co_return answer;
}

Control::Asked Control::RequestAllKwHolyType(const Component* asker) {
  const auto answer = co_await Ask(asker, "palace.php?do=GetAllkeysType");
  if (answer) Palace().InitKwHolyTypeData(answer.Data());
  co_return answer;
}

// The use travels as its number: 1 for the choice, 2 for a scene, 3 for the bag.
Control::Asked Control::GetCurHolyData(const Component* asker, HolyUse type) {
  const auto answer = co_await Ask(asker, "palace.php?do=GetHoly", {{"type", static_cast<int>(type)}});
  if (answer) Palace().InitCurHolyData(answer.Data());
  co_return answer;
}

// The ids go out joined, as in "3_8_12". The callback holds its own copy of them, because the
// caller's list may be gone when the answer comes.
Control::Asked Control::OnClickedHolyChooseConfirm(const Component* asker, const Ids& ids) {
  return Act(asker, "palace.php?do=SaveSelectedUserHoly", {{"HolyId", Text::Join(ids, "_")}},
             [ids] { Palace().selHolyList = ids; });
}

Control::Asked Control::StartGame(const Component* asker) {
  return Act(asker, "palace.php?do=Risk");
}

Control::Asked Control::SkipLevel(const Component* asker, const std::string& id) {
  // The id is sent as a number, and one that is not a whole number as 0.
  return Act(asker, "palace.php?do=Skip", {{"senceId", Text::Whole(id).value_or(0)}});
}

Control::Asked Control::ResetGame(const Component* asker) {
  return Act(asker, "palace.php?do=Reset");
}

Control::Asked Control::EquipHoly(const Component* asker, const Ids& ids) {
  return Act(asker, "palace.php?do=FitHoly", {{"HolyId", Text::Join(ids, "_")}});
}

Control::Asked Control::OnBuyHoly(const Component* asker, const Ids& ids, int price) {
  return Act(asker, "palace.php?do=BuyHoly", {{"PropId", Text::Join(ids, "_")}},
             [price] { SpendSpirit(price); });
}

Control::Asked Control::OnChargeHoly(const Component* asker, const Ids& ids, int price) {
  return Act(asker, "palace.php?do=Charge", {{"HolyId", Text::Join(ids, "_")}},
             [price] { SpendSpirit(price); });
}

Control::Asked Control::RequestShopData(const Component* asker) {
  return Ask(asker, "palace.php?do=Store");
}

Task<> Control::OnBuyItem(Supply::Kind type) {
  const Supply& supply = Palace().supply(type);
  const SupplyTexts& texts = kSupplyTexts[type - Supply::kTicket];
  // A full supply ends here, before the player is asked to pay for something the cap would cut
  // off.
  if (supply.Now >= supply.Max) {
    ShowMsgBox(Say(texts.full));
    co_return;
  }
  // Only the "chs" text gets the amount; in other languages "{0}" is replaced by nothing.
  const std::string amount = LanguageSystem::lang() == "chs" ? std::to_string(supply.BuyNum) : "";
  // Copied before the wait, so the price the player agrees to is the one sent and deducted, even
  // if the data is reloaded meanwhile.
  const int price = supply.Price;
  if (co_await AskFirst(Say(texts.title), Say(texts.question, amount, std::to_string(price))))
    BuySupply(type, price);
}

void Control::BuyDiamo() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}

// Scenes

Task<> Control::StartBattle(std::string sceneid) {
  const battle::End end = co_await battle::Fight(&BattleGroundBase::StartPalaceBattle, sceneid);
  OnBattleResult(end.won, end.result);
}

Task<> Control::OnBattleResult(bool bWin, Json result) {
  if (bWin) {
    // Must be stored before ShowLevelAward, which takes the award from the palace's data and not
    // from the result.
    if (result["Awards"]) Palace().SetLevelAwardData(result["Awards"]);
    ShowLevelAward();
  } else {
    // Loads without redrawing, because the fresh InChallenge decides what to draw: the whole home
    // when the challenge is over, otherwise just the counters.
    co_await LookAfterScene(false);
    if (Home() && !Palace().InChallenge) co_return Home()->UpdateHomeDisplay();  // it was the last life
    RedrawCounters();
  }
}

Control::Asked Control::StartNotBattle(const Component* asker, const std::string& levelID,
                                       const std::string& type) {
  return Act(asker, "palace.php?do=NoCombat", {{"SenceId", levelID}}, [type](const Response& answer) {
    // Stored before the check for the home, so the award is kept even if that window has closed.
    if (answer["Awards"]) Palace().SetLevelAwardData(answer["Awards"]);
    if (!Home()) return;
    if (type == kRelicStall) {
      // No award box yet: it comes when the shop closes and calls OnHolyShopClose. The same holds
      // for the charging stall.
      ShowShengwuShop(Home()->object()).Init(ShengwuShop::Type::Buy, answer["HolyStore"]);
    } else if (type == kChargingStall) {
      ShowShengwuShop(Home()->object()).Init(ShengwuShop::Type::Charge, answer["HolyCharge"]);
    } else {
      // This function is static, while ShowLevelAward belongs to the player's instance.
      Instance().ShowLevelAward();
    }
  });
}

Task<> Control::ShowLevelAward() {
  // The main data is loaded anew even when there is no award to show, so a scene without one still
  // updates the home.
  co_await LookAfterScene(true);
  if (!Palace().LevelAwardData) co_return;
  if (auto box = co_await UISystem::OpenBox<PalaceLevelAward>()) box->Init(Palace().LevelAwardData);
}

// Boxes and panels

Task<> Control::ShowObjInfo(std::string name, std::string info) {
  auto box = co_await UISystem::OpenBox<KeywordInfo>(std::string(KeywordInfo::kPath),
                                                     LayerInFront(UILayer::Layer_MessageBox_Medium));
  if (box) box->Init(name, info);
}

Task<> Control::ShowHolyKeywordInfo(std::string id) {
  // The keyword is looked up only once the box is there, so it comes from the data as it stands
  // after the wait.
  if (auto box = co_await UISystem::OpenBox<HolyKeywordInfo>()) box->Init(Palace().GetKeyWordHolyData(id));
}

Task<> Control::ShowHolyInfo(std::string id) {
  if (auto box = co_await UISystem::OpenBox<HolyInfo>()) box->Init(Palace().GetHolyModelData(id));
}

Task<> Control::ShowTipWindow(std::string title, std::string info, std::string left, std::string right,
                              Callback<int> clickedevent) {
  if (auto box = co_await UISystem::OpenBox<PalaceTipWindow>())
    box->Init(title, info, left, right, clickedevent);
}

Task<bool> Control::AskFirst(std::string title, std::string info) {
  // Turns the box's callback into a value to wait for. The texts can be captured by reference
  // because this coroutine holds them until the reply has come.
  const int button = co_await Reply<int>([&](Callback<int> report) {
    ShowTipWindow(title, info, Say("cancel"), Say("agree"), std::move(report));
  });
  // Only the right button, "agree", reports 1; "cancel" reports 0 and counts as a refusal.
  co_return button == 1;
}

Task<> Control::ShowMsgBox(std::string info) {
  if (auto box = co_await UISystem::OpenBox<PalaceMsgBox>()) box->Init(info);
}

PalaceShop& Control::ShowPalaceShop(Object& parent) {
  return MakePanel<PalaceShop>("GUI/EndlessPalace/PalaceShop", parent);
}

// The panel comes without content; the caller has to follow with Init, as StartNotBattle does with
// Buy or Charge and the matching part of the answer.
ShengwuShop& Control::ShowShengwuShop(Object& parent) {
  return MakePanel<ShengwuShop>("GUI/EndlessPalace/ShengwuShop", parent);
}

PalaceLevelInfo& Control::ShowLevelInfo(Object& parent) {
  return MakePanel<PalaceLevelInfo>("GUI/EndlessPalace/PalaceLevelInfo", parent);
}
