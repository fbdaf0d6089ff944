#include "ui/kit/rewards/TakeAwards.h"

#include "Tour.h"
#include "features/activitycentre/exchangestore/UIExchangeStore.h"
#include "features/chopshop/ChopShopInterface.h"
#include "features/deviltrials/DevilTrialsInterface.h"
#include "features/dungeon/DungeonMain.h"
#include "features/events/fund/GrowthFund.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "features/evilwave/season/EvilWaveStore.h"
#include "features/expedition/StarExpeditionShops.h"
#include "features/hunts/explorers/ExplorersPointExchange.h"
#include "features/palace/EndlessPalaceControl.h"
#include "features/palace/PalaceShop.h"
#include "features/social/mail/Menu_Mail.h"
#include "features/tutorial/tasks/AchieveIterface.h"
#include "features/tutorial/tasks/NewbieTask.h"
#include "features/welfare/AwardInterface.h"
#include "features/welfare/LastingLogin.h"
#include "platform/values/Text.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"
#include "walk/Books.h"

namespace {

const sample::Operations kGive{
    {"test.php?do=Give", [](sample::Call& call) { sample::Give(call.game, Json::Parse(call["Awards"])); }}};

// A card, a rune and dragon glass: one record each, and as an answer has them that calls things by name.
constexpr std::string_view kRecords = R"([{"AwardType": "4", "AwardValue": "12", "AwardNum": "1"},
                                          {"AwardType": "5", "AwardValue": "3", "AwardNum": "1"},
                                          {"AwardType": "13", "AwardValue": "7", "AwardNum": "1"}])";
constexpr std::string_view kNamed =
    R"({"Cards": [{"CardId": "12"}], "Runes": [{"RuneId": "3"}], "DragonGlass": 7})";

// Some have room for less.
constexpr std::string_view kCard = R"([{"AwardType": "4", "AwardValue": "12", "AwardNum": "1"}])";
constexpr std::string_view kCardAndDiamonds = R"([{"AwardType": "4", "AwardValue": "12", "AwardNum": "1"},
                                                  {"AwardType": "2", "AwardValue": "5", "AwardNum": "1"}])";

// An answer in which $ stands for the awards.
std::string With(std::string_view awards, std::string_view answer) {
  return Text::Replace(answer, "$", awards);
}

// The same for a shop that sells the three one by one, and says more of each.
std::string Selling(std::string_view more, std::string_view answer) {
  return With(Text::Replace(kRecords, "}", fmt::format(", {}}}", more)), answer);
}

class AwardsTour : public HubTour {
 protected:
  struct Case {
    std::string operation, answer;
    std::function<void()> open, take;
    std::string_view given = kRecords;
  };
  // The server has given all three when it answers. The client knows it before its window asks for itself.
  void Check(const std::vector<Case>& cases) {
    for (const auto& [operation, answer, open, take, given] : cases) {
      SCOPED_TRACE(operation);
      open();
      Settle();
      server.SetAnswer(operation, answer);
      server.Tell({"test.php?do=Give", {{"Awards", std::string(given)}}});
      const int asked = Asked(operation);
      take();
      StepFor(1);
      EXPECT_GT(Asked(operation), asked);
      EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>());
      while (!BonusShow::m_queueMsg.empty()) Back();
      UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Low);
      UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Medium);
      UISystem::BacktoRoot();
      Settle();
    }
  }

  template <class Window>
  static void Open() {
    OpenWindow<Window>();
  }
  static std::function<void()> OpenPath(std::string path) {
    return [path] { UISystem::CreateWindow(path); };
  }
  template <class Window>
  static Window& Top() {
    return dynamic_cast<Window&>(*UISystem::TopWindow());
  }
  // Each goods of the window on top; who is asked before agrees.
  template <class Item, class Result>
  static void BuyAll(Result (Item::*buy)()) {
    for (std::size_t i = 0; i < 3; ++i) {
      (UISystem::TopWindow()->object().AllBelow<Item>().at(i)->*buy)();
      StepFor(0.5);
      if (Seen("right")) Tap("right");
      Back();  // of what is told after it
    }
  }
};

TEST_F(AwardsTour, WhatIsBoughtIsThePlayersAtOnce) {
  server.SetAnswer("evilWave.php?do=Store",
                   Selling(R"("goodsId": "3", "point": "0", "buyTimes": "0")",
                           R"({"data": {"UserAvailablePoint": "500", "StoreProps": $}})"));
  server.SetAnswer("palace.php?do=Store", Selling(R"("Price": "0", "Paytype": "1", "BuyTimes": "0")",
                                                  R"({"data": {"StoreProps": $}})"));
  server.SetAnswer(
      "exchangeStores.php?do=GetStores",
      With(kRecords, R"({"data": {"props": {}, "stores": {"on": {"1": {"Id": "1", "goodStatus": "1",
                        "Title": "All three", "IsFree": "1", "ConditionList": {"503": 0}, "AwardList": $}}}}})"));
  Check({{"evilWave.php?do=Exchange", "{}", Open<EvilWaveStore>,
          [] { BuyAll(&EvilWaveStoreItem::OnClickBuy); }},
         {"palace.php?do=buy", "{}",
          [] {
            TapEvent(Common::FillByKey("hub_palace"));
            Tap("shop");
          },
          [] { BuyAll(&PalaceShopItem::OnClickedBuy); }},
         {"exchangeStores.php?do=ExchangeStoreByProp", "{}", Open<UIExchangeStore>,
          [] {
            Tap("All three");
            Tap("exchange");
            Tap("sure");
          }},
         {"pve.php?do=Exchange", "{}", Open<StarExpeditionJiangli>,
          [] { Top<StarExpeditionJiangli>().onClickBuy("1", 0); }},
         {"SecretLand.php?do=Exchange", "{}", Open<ExplorersPointExchange>,
          [] { Top<ExplorersPointExchange>().onClickBuy("1"); }}});
}

TEST_F(AwardsTour, WhatIsClaimedIsThePlayersAtOnce) {
  server.SetAnswer("user.php?do=GetUserSalary", With(kRecords, R"({"SalaryInfos": $})"));
  server.SetAnswer(
      "ticket.php?do=GetTicket",
      With(Json(kRecords).dump(),
           R"({"data": [{"TicketPostId": "73", "Status": "0", "Title": "For you", "Award": $}]})"));
  const Json task = Json::Parse(With(kRecords, R"({"TaskStage": "1", "TaskId": "1", "TaskAward": $})"));
  Check(
      {{"user.php?do=AwardSalary", With(kNamed, R"({"base": $})"),
        OpenPath("GUI/MainInterface/Award/AwardInterface"), [] { Top<AwardInterface>().OnClickReceive(); }},
       {"ticket.php?do=ReadTicket", "{}", OpenPath("GUI/Menu_Mail/Menu_Mail"),
        [] { Top<Menu_Mail>().OnReadMail(0); }},
       {"noviceTasks.php?do=UserTaskReceive", "{}", Open<NewbieTask>,
        [task] { Top<NewbieTask>().ClaimTask(task); }},
       {"palace.php?do=NoCombat", With(kNamed, R"({"Awards": $})"),
        [] {
          TapEvent(Common::FillByKey("hub_palace"));
          Read("Open all season");
        },
        [] { EndlessPalaceControl::StartNotBattle(nullptr, "1", "2_1"); }},
       {"evilWave.php?do=EnterBlock",
        With(kRecords, R"({"data": {"x": 1, "y": 1, "type": 1, "status": 1, "award": {"NorMalAward": $}}})"),
        Open<EvilWaveMap>, [] { Top<EvilWaveMap>().ClickSection(1, 1); }},
       {"activityNewLevelAward.php?do=GetUserLevelAward", With(kRecords, R"({"data": $})"),
        OpenPath("GUI/GrowthFund/GrowthFundWindow"), [] { Top<GrowthFund>().OnClickReceiveBtn(); }},
       {"achievement.php?do=GetAllReward", R"({"data": {"reward": {"Card": ["12"], "Cash": 5}}})",
        Open<AchieveIterface>, [] { Top<AchieveIterface>().OnClickReceive(); }, kCardAndDiamonds},
       {"lastingLogin.php?do=GetActReward",
        R"({"data": {"lastingLoginReward": {"Card": [{"CardId": "12"}], "Cash": 5}}})",
        OpenPath("GUI/Activity/LastingLogin/LastingLoginWindow"),
        [] { Top<LastingLogin>().NetGetActReward("4"); }, kCardAndDiamonds},
       {"devoteMazeActivity.php?do=GetReward",
        R"({"data": {"actStatus": {"reward": {"card": [{"CardId": "12"}], "Cash": 5}}}})",
        Open<ChopShopInterface>, [] { Top<ChopShopInterface>().OnClickExchange(); }, kCardAndDiamonds},
       {"dungeon.php?do=Sweep", R"({"data": {"Award": {"Cards": [{"CardId": "12", "Num": "1"}]}}})",
        Open<DungeonMain>, [] { Top<DungeonMain>().OnClickSweep(); }, kCard},
       {"NewBoss.php?do=Sweep", R"({"data": {"Award": {"Cards": [{"CardId": "12", "Num": "1"}]}}})",
        Open<DevilTrialsInterface>, [] { Top<DevilTrialsInterface>().onQuickBattleClick(); }, kCard}});
}

}  // namespace
