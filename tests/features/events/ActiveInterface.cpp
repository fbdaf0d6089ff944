/*
 * Runs the activities window against prepared answers: exchanges of cards, skills and contracts,
 * thieves, level and recharge awards, and spending. Most tests open a tab from the hub, act, and
 * check the page, the requests and the player's data together. UserActivity holds the lists behind
 * the pages and the red marks, and it outlives the window, so several tests close the window or
 * delay an answer and look at what was kept. Faults and replaced answers have to be set before the
 * tap that sends the request.
 */
#include "data/player/UserCards.h"
#include "data/player/UserRunes.h"
#include "data/static/CardDataBase.h"
#include "features/contracts/Offers.h"
#include "features/decks/DeckTour.h"
#include "features/events/Offers.h"
#include "features/events/activities/UserActivity.h"
#include "features/events/activities/exchanges/ExchangeDetails.h"
#include "features/hub/UserInfoNotice.h"
#include "ui/kit/boxes/NoticeUI.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

using events::ActivityType;
constexpr const char *kCollections = "collectCard.php?do=CollectInfo", *kClaim = "shop.php?do=RecieveAward",
                     *kSkills = "collectCard.php?do=FindExchangeCard";

class ActivityTour : public DeckTour {
 protected:
  // Expects the hub on top, since that is where the button is. The returned window may be used
  // until the test closes it.
  static ActiveInterface& Open(std::string_view tab) {
    Tap("m_pobjActivityButton");
    auto& window = Await<ActiveInterface>();
    Tap(tab);
    Settle();
    return window;
  }
  // The last titles lie below the visible part of the list; the pause lets it come to rest before
  // one is tapped.
  static void ShowLastTitles() {
    Drag({-422, -100}, {0, 300});
    StepFor(1);
  }
  // Bonuses appear only after an answer, so the first wait is for one to show; checking at once
  // would find none and return too early. The second clicks the front message on each step until
  // the queue has been shown. The queue may be empty or its front null in between, hence the test
  // before the click.
  static void CloseBonuses() {
    StepUntil([] { return BonusShow::isShowing; });
    StepUntil([] {
      if (!BonusShow::m_queueMsg.empty() && BonusShow::m_queueMsg.front())
        BonusShow::m_queueMsg.front()->OnClick();
      return !BonusShow::isShowing;
    });
    Settle();
  }
  // The picker must offer exactly this one card, so a filter that lets too much through fails here
  // and not later in the exchange.
  static void PickCard(const std::string& id) {
    Tap("card");
    Settle();
    StepFor(1);
    EXPECT_EQ(Listed(), Ids{id});
    TapEntry(id);
    Tap("ok");
    Settle();
  }
  static void Dismiss(std::string_view message) {
    Read(message);
    Settle();
    Tap(message);
    Settle();
  }
  // Reads the mark from the root window, so it can be checked while the activities window lies
  // over the hub.
  static bool HubMark() {
    return *UISystem::RootWindow()->object().Get<UserInfoNotice>()->m_pobjActivityButton->redPointVisible;
  }
  template <class T>
  static std::size_t Count(const Component& below) {
    return below.object().AllBelow<T>(true).size();
  }
};

TEST_F(ActivityTour, CollectsACard) {
  Tap("events");
  Tap("Collectors");
  AwardContent& tab = *Await<ActiveInterface>().CenterContent;
  Read("Exchanges left: 1");
  Shoot("activities-collection");
  FailNext("collectCard.php?do=Exchange");
  Tap("Exchange");
  Read(kRefusal);
  Back();
  Tap("Exchange");
  CloseBonuses();
  Read("Exchanges left: 0");
  EXPECT_FALSE(*tab.RewardContent->m_btnExchange->interactable);
  EXPECT_EQ(Sent("collectCard.php?do=Exchange")["ActivityId"], "11");

  Tap("Pact of the Long Tide");
  Read("Exchanges left: unlimited");
  EXPECT_EQ(Count<CardMaterialItem>(tab), 3u);
  Shoot("activities-collection-short");
  Tap("RewardContent/m_buy");
  // The price comes from the card table, so the expected text follows the data.
  Read(fmt::format("Exchange {} honour", CardDataBase::Instance().GetCardForID("26")->Glory()));
  Tap("sure");
  EXPECT_EQ(Sent("legion.php?do=Buy")["CardId"], "26");
  Read("2");  // of three
}

TEST_F(ActivityTour, TheLookForNewsFailsInSilence) {
  // These lists are asked for without the player's doing, so a failure must not put a message in
  // his way.
  for (const char* list : {kCollections, kSkills, "collectCard.php?do=GetActInfo"}) {
    FailNext(list);
    UserData::RequestUserActivity();  // as at the sign-in
    StepFor(0.5);
    EXPECT_FALSE(UISystem::TopMessageBox()) << list;
  }
  Open("Exchanges");
  FailNext(kCollections);
  Tap("Exchange");
  CloseBonuses();
  EXPECT_FALSE(UISystem::TopMessageBox());
  // The refreshed list was refused, yet the count is 0: the exchange is booked from its own
  // answer.
  Read("Exchanges left: 0");

  server.SetAnswer(kCollections, R"({"data": [], "AchievementInfos": [{"Name": "First"}]})");
  UserData::RequestUserActivity();
  StepUntil([] { return UISystem::uiCamera()->GetBelow<NoticeUI>(); }, 5);
}

TEST_F(ActivityTour, AnOldPageOffersNothingWhileTheListIsOnItsWay) {
  const ActiveInterface& window = Open("Exchanges");
  // Two faults wait in line for the same list: the first request is refused and the next one is
  // held until Release. In that time the old page must be hidden, or its exchange could be pressed
  // again, but the player must still be able to leave.
  FailNext(kCollections);
  server.Next(sample::Fault::Late, kCollections);
  Tap("Exchange");
  StepFor(3);
  EXPECT_FALSE(window.CenterContent->RewardContent->object().shownInTree());
  EXPECT_FALSE(UISystem::inLoading()) << "five lists of a silent line would lock him in for minutes";
  server.Release();
  CloseBonuses();
  Read("Exchanges left: 0");
}

TEST_F(ActivityTour, AnExchangeIsBookedWithoutItsWindow) {
  constexpr const char* kExchange = "collectCard.php?do=Exchange";
  server.SetAnswer(kSkills, R"({"data": []})");
  ActiveInterface& window = Open("Exchanges");
  // With no skills and no level awards, the collection is the one reason left for a note, so the
  // later check depends on the exchange alone.
  UserActivity::Instance().m_levelWelfare = {};
  EXPECT_TRUE(UserActivity::Instance().hasNote());
  const int cardLists = Asked("card.php?do=GetUserCards");
  // Both clicks happen before an answer can arrive, and one request may result. The window is
  // destroyed while that request is under way, so the booking cannot rely on it.
  for (int i = 0; i < 2; ++i) window.CenterContent->OnClickExchange();
  UISystem::DestroyWindow(&window);
  StepFor(1);
  EXPECT_EQ(Asked(kExchange), 1);
  EXPECT_GT(Asked("card.php?do=GetUserCards"), cardLists);
  EXPECT_FALSE(UserActivity::Instance().hasNote());
  CloseBonuses();  // the card
}

TEST_F(ActivityTour, ATradeThatUsesUpACollectionsCardPutsOutItsMark) {
  server.SetAnswer("cardExchange.php?",
                   R"({"data": [{"ActivityId": "1", "Title": "A rival bid", "RemainTimes": "1",
    "status": "1", "Condition": [{"CardId": "8002", "Num": "1", "CollectNum": "1"}],
    "ExchangeList": [{"goodsId": "1", "AwardType": "1", "AwardValue": "5"}]}]})");
  AwardContent& tab = *Open("Exchanges").CenterContent;
  // Looks the title up afresh on each call, because the list may have been rebuilt between the two
  // checks.
  const auto marked = [] { return bool(Seen("Admiral Saltlace")->GetAbove<SmallTitleBtnSet>()->Note); };
  EXPECT_TRUE(marked());
  Tap("A rival bid");
  Tap("Exchange");
  Tap("sure");
  Settle();
  EXPECT_FALSE(marked());
  Tap("Admiral Saltlace");
  EXPECT_FALSE(*tab.RewardContent->m_btnExchange->interactable);
}

TEST_F(ActivityTour, AnOfferForAnyCardTellsItsSkill) {
  server.SetAnswer("collectCard.php?do=FindExchangeContract",
                   R"({"data": [{"ActivityId": "1", "Title": "For all",
    "Exchange": [{"CardId": "0", "ContractCondition": "109", "ExchangeCondition": "112", "SkillNew": "132"}]}]})");
  Open("Exchanges");
  Tap("For all");
  Read("any card");
  Read("Thunderclap");
  Shoot("activities-any-card");
}

TEST_F(ActivityTour, HeadingsFoldAndAnyEventCanBeChosen) {
  Open("Exchanges");
  Tap("Pact of the Long Tide");
  TapTwice("Collect cards");
  EXPECT_FALSE(Seen("Admiral Saltlace"));
  EXPECT_EQ(Sent("collectCard.php?do=CollectDetail")["ActivityId"], "12");
  // Titles under other headings can be tapped directly, without first closing the one that is
  // open.
  Tap("One or the other");
  Read("Exchanges left: 1");
}

TEST_F(ActivityTour, ExchangesASkill) {
  AwardContent& tab = *Open("Exchanges").CenterContent;
  Tap("The knight's lesson");
  Settle();
  Shoot("activities-skills");
  // The grid's height in the world stands for the scroll position; it is compared again after the
  // exchange has rebuilt the page.
  const auto place = [&] { return tab.SkillReward->m_grid->object().ToWorld({}).y; };
  Drag({100, -150}, {0, 40}, 0.5);
  StepFor(3);
  const float scrolled = place();
  Tap("Exchange");
  Await<ExchangeSkillDetail>();
  // The checks run in a fixed order, card before skill, so each press gets one message and the
  // next step answers it.
  Tap("exchange");
  Dismiss("Pick a card first.");
  PickCard("50004");
  Tap("exchange");
  Dismiss("Pick a skill first.");
  Tap("Thunderclap");
  Shoot("activities-skill-detail");
  Tap("exchange");
  // The thieves' list is held back until after the page has shown its new count. An exchange that
  // waited for all the lists would stop at the Read below.
  server.Next(sample::Fault::Late, "thieve.php?do=ActThive");
  Tap("sure");
  Dismiss("The card has its new skill.");
  EXPECT_EQ(UserData::Cards()->GetUserCardInfo("50004").SkillNew(), "132");
  Tap("cancel");
  Read("Exchanges left: 0");
  server.Release();  // its page does not wait for the lists of all the others
  Settle();
  EXPECT_NEAR(place(), scrolled, 1);
  EXPECT_EQ(tab.GetCurActivity(), ActivityType::SkillExchange);
  EXPECT_EQ(Count<BigTitleBtnSet>(tab), 6u);
  Tap("Admiral Saltlace");
  tab.ReflashExchangeInterface();
  EXPECT_EQ(tab.GetCurActivity(), ActivityType::SkillExchange);
}

TEST_F(ActivityTour, ExchangesAContractsCondition) {
  constexpr const char* kExchange = "collectCard.php?do=ExchangeContract";
  AwardContent& tab = *Open("Exchanges").CenterContent;
  Tap("The notary's week");
  Settle();
  Shoot("activities-contracts");
  Tap("Exchange");
  Await<ExchangeContractDetail>();
  PickCard("49001");
  Shoot("activities-contract-detail");
  // A refusal leaves the detail window and its chosen card as they were, so the second attempt
  // needs no new pick. Two messages have to be closed first: the server's refusal and the window's
  // own.
  FailNext(kExchange);
  Tap("exchange");
  Tap("sure");
  Read(kRefusal);
  Back();
  Dismiss("The condition was not exchanged.");
  Tap("exchange");
  Tap("sure");
  Dismiss("The contract has its new condition.");
  ExpectTop("ActiveInterface");
  EXPECT_EQ(Sent(kExchange)["ContractCondition"], "132");
  EXPECT_FALSE(*tab.object().GetBelow<ContractExchangePrefab>()->m_btn->interactable)
      << "no card is left for it";
}

TEST_F(ActivityTour, ALostExchangeIsNotSaidToHaveFailed) {
  constexpr const char* kExchange = "collectCard.php?do=ExchangeContract";
  Open("Exchanges");
  Tap("The notary's week");
  Settle();
  Tap("Exchange");
  Await<ExchangeContractDetail>();
  PickCard("49001");
  ExpectLogged("transfer closed");
  // The line is cut without an answer, so whether the exchange took place is unknown. The player
  // is told that it is being looked up, and no failure is claimed.
  server.Next(sample::Fault::HangUp, kExchange);
  Tap("exchange");
  Tap("sure");
  Dismiss("What has happened is being looked up.");
  ExpectTop("ActiveInterface");
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(ActivityTour, TradesCards) {
  CardExchangeSet& page = *Open("Exchanges").CenterContent->CardExchangeReward;
  // The cells share one name, so a tap by path could not tell them apart. The wanted cell gets a
  // name of its own for the tap and its old one back afterwards, or a later call would find two.
  const auto choose = [](Component& cell) {
    cell.object().SetName("wanted");
    Tap("wanted/huanChengTa");
    cell.object().SetName("cell");
  };
  const auto coins = UserData::Info()->Coins();
  Tap("Coal for treasures");
  Settle();
  choose(*page.object().AllBelow<CardExchangeItem>()[1]);
  Shoot("activities-trade");
  EXPECT_TRUE(page.m_tips1->m_arrow->shown());
  Tap("Exchange");
  Tap("sure");
  Read("Exchanges left: 1");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 25000);
  // The page has been filled anew after the exchange, and the chosen award must survive that.
  EXPECT_TRUE(page.object().AllBelow<CardExchangeItem>()[1]->yiXuanZhong.part()->shown()) << "still chosen";
  Tap("Exchange");
  Dismiss("Collect the cards that it takes first.");

  Tap("One or the other");
  Settle();
  EXPECT_FALSE(page.m_tips1->m_arrow->shown());
  // The second option lacks its cards and is refused; switching to the first makes the same button
  // work. The request then names the card of the chosen option, 8003.
  choose(*page.object().AllBelow<CardMaterialItem>()[1]);
  Shoot("activities-trade-options");
  Tap("Exchange");
  Dismiss("Collect the cards that it takes first.");
  choose(*page.object().AllBelow<CardMaterialItem>()[0]);
  choose(*page.object().AllBelow<CardExchangeItem>()[1]);
  const int runes = UserData::Runes()->UserRunesNum();
  Tap("Exchange");
  // The refusal meets the list that is fetched after the exchange, not the exchange itself: the
  // rune has arrived and the count is 0 although the new list never came.
  FailNext("cardExchange.php?");
  Tap("sure");
  Read(kRefusal);
  Back();
  Read("Exchanges left: 0");
  EXPECT_EQ(UserData::Runes()->UserRunesNum(), runes + 1);
  EXPECT_EQ(Sent("cardExchange.php?do=MoreOptionExchange")["ConditionCardId"], "8003");
  Tap("Exchange");
  Dismiss("You have no exchanges left.");
}

TEST_F(ActivityTour, ListsThievesByKind) {
  ThiefContent& page = *Open("Exchanges").CenterContent->ThiefReward;
  ShowLastTitles();
  Tap("Beat thieves");
  Read("Thieves beaten: 10");
  Tap("Show all");
  EXPECT_EQ(Count<TierRow>(page), 3u);
  Shoot("activities-thieves");
  Tap("Elite");
  Read("Elites beaten: 6");
  Read("over level 30");

  // The level arrives with quotation marks inside the string, and the page must still read "over
  // level 9". The only step in this answer is 2, which becomes the number of elites to beat.
  server.SetAnswer("thieve.php?do=ActThive",
                   R"({"info": {"Award": {"elite": {"level": "\"9\"", "2": []}}}})");
  Tap("Exchanges");
  ShowLastTitles();
  Tap("Beat thieves");
  Tap("Normal");
  Read("Elites beaten: 2");
  Read("over level 9");

  // Here the info is an empty list instead of an object; what the earlier answer showed has to go.
  server.SetAnswer("thieve.php?do=ActThive", R"({"info": []})");
  UISystem::FindWindow<ActiveInterface>()->LoadAnew();
  Settle();
  EXPECT_FALSE(Seen("over level 9")) << "they have gone";
}

TEST_F(ActivityTour, ClaimsPayOnceAndPutOutTheRedMarks) {
  EXPECT_TRUE(events::HasActivityNotes());
  // Without collections and skills, the level award alone can keep the first button's mark lit.
  for (const char* list : {kCollections, kSkills}) server.SetAnswer(list, R"({"data": []})");
  const auto coins = UserData::Info()->Coins();
  ActiveInterface& window = Open("Exchanges");
  Tap("Level awards");
  Shoot("activities-level");
  // Holding the list back keeps the old page in place after the claim. The second press therefore
  // meets a button for an award already paid and must not send another claim.
  server.Next(sample::Fault::Late, "collectCard.php?do=GetActInfo");
  Tap("LevelReward/m_btn");
  CloseBonuses();
  Tap("LevelReward/m_btn");  // the page has not been reloaded yet
  server.Release();
  Read("Level 40 Award");
  EXPECT_EQ(Asked(kClaim), 1);
  EXPECT_EQ(Sent(kClaim)["id"], "2002");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 30000);
  EXPECT_FALSE(*window.CenterContent->LevelReward->m_btn->interactable);
  Tap("Show all");
  Shoot("activities-levels");
  EXPECT_FALSE(window.m_buttons[0]->redPoint);

  EXPECT_TRUE(window.m_buttons[1]->redPoint);
  Tap("Recharge");
  Tap("Recharge Welfare");
  Shoot("activities-welfare");
  Tap("m_payWelfare/m_btn");
  CloseBonuses();
  EXPECT_TRUE(Seen("m_payWelfare")) << "the page stays";
  EXPECT_EQ(Sent(kClaim)["type"], "1");
  EXPECT_FALSE(window.m_buttons[1]->redPoint);
  Json profile = UserData::Info()->OriginalData();
  profile.set("storeRedFlag", "0");  // the store's news light the same mark
  // The hub's mark is still lit while the window is open; it is put out on the return to the hub.
  EXPECT_TRUE(HubMark());
  Tap("close");
  ExpectTop("MainInterface");
  EXPECT_FALSE(HubMark());
}

TEST_F(ActivityTour, ShowsAwardsForRechargingAndSpending) {
  ActiveInterface& window = Open("Recharge");
  Read("A single recharge of");
  Shoot("activities-single");
  Tap("The long voyage");
  Tap("Show all");
  Shoot("activities-cumulative");
  Tap("Again and again");
  Shoot("activities-quota");
  Tap("Day after day");
  Shoot("activities-days");
  std::string lit;
  // One character for each day's marker, "+" where its first child is shown: three of the four
  // days are reached.
  for (Object* marker : window.RechargeAndRebate->m_continuity->m_topBarProcess->m_checks->children())
    lit += marker->children()[0]->shown() ? '+' : '-';
  EXPECT_EQ(lit, "+++-");

  Tap("Spending");
  Read("Spent in all");
  EXPECT_EQ(Count<BigTitleBtnSet>(window), 3u);
  Shoot("activities-spending");
  // The tab was filled a moment ago, but pressing it asks again. When that is refused, the totals
  // are dropped and the remaining page is shown under a single heading.
  FailNext("rebate.php?do=RangeConsume");
  Tap("Spending");
  Read(kRefusal);
  Back();
  Read("As often as you like");
  EXPECT_EQ(Count<BigTitleBtnSet>(window), 1u);
  for (int i = 0; i < 2; ++i) {
    window.Consumption->OnClickTotal();
    Settle();
  }
  // One request opened the tab, one was refused, and one came from the two clicks on the total:
  // the first click fetches the list and the second finds it there.
  EXPECT_EQ(Asked("rebate.php?do=RangeConsume"), 3);
  Tap("Notices");
  Shoot("activities-board");
}

TEST_F(ActivityTour, ASecondPressReplacesTheListThatIsOnItsWay) {
  // The lists come one after another, so holding the skills leaves just the first heading. The
  // second press starts over, and when the held answer arrives its old run must end: otherwise
  // headings would appear twice and the thieves would be asked for a second time.
  server.Next(sample::Fault::Late, kSkills);
  AwardContent& tab = *Open("Exchanges").CenterContent;
  EXPECT_EQ(Count<BigTitleBtnSet>(tab), 1u);
  Tap("Exchanges");
  server.Release();
  StepFor(1);
  EXPECT_EQ(Count<BigTitleBtnSet>(tab), 6u);
  EXPECT_EQ(Asked("thieve.php?do=ActThive"), 1);
}

TEST_F(ActivityTour, AnAnswerAfterTheWindowHasGoneIsStillKept) {
  server.Next(sample::Fault::Late, "thieve.php?do=ActThive");
  Open("Exchanges");
  Tap("close");
  ExpectTop("MainInterface");
  server.Release();
  // The answer goes into the shared data, not into the window, so it can be stored after the
  // window has closed.
  StepUntil([] { return UserActivity::Instance().m_thief.has("Award"); });
}

TEST_F(ActivityTour, TheGuideOpensTheExchangesAndEmptyListsLeaveTheLevels) {
  // With these five lists empty no exchange is left to show, so the guide lands on the level
  // awards, the single heading that remains.
  for (const char* list : {kCollections, kSkills, "collectCard.php?do=FindExchangeContract",
                           "cardExchange.php?", "thieve.php?do=ActThive"})
    server.SetAnswer(list, R"({"data": []})");
  ActiveInterface::OpenForGuide();
  EXPECT_EQ(Count<BigTitleBtnSet>(Await<ActiveInterface>()), 1u);
  Read("Level 30 Award");
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(ActivityTour, CellsTellAboutTheirAward) {
  auto& cell = AddAwardCell<CardAwardPrefab>(UISystem::TopWindow()->object());
  // The options are copied before Back, because the details window they belong to closes with it.
  // The result reads level, skill, condition and washings; an unset text leaves a gap, as in "10
  // 20000 0".
  const auto details = [&](const char* award) {
    cell.Init(Json::Parse(award));
    cell.OnClickCard();
    StepFor(1);
    const auto options = CardRuneDetailsWindow::current->Opt;
    Back();
    return fmt::format("{} {} {} {}", options.level, options.spellUltima, options.spellBase,
                       options.superWash);
  };
  // At level 15 the skill 117 is passed on, while the next case, at level 10, leaves it out and
  // replaces the condition 0 by 20000.
  EXPECT_EQ(details(R"({"AwardType": 4, "AwardValue": 10001, "ContractCondition": "109", "Level": 15,
                        "SkillNew": 117, "WashTime": 2})"),
            "15 117 109 2");
  EXPECT_EQ(
      details(
          R"({"AwardType": 4, "AwardValue": 10001, "ContractCondition": "0", "Level": 10, "SkillNew": 117})"),
      "10  20000 0");
  EXPECT_EQ(details(R"({"AwardType": 4, "AwardValue": 1, "Level": 15, "SkillNew": 117})"), "0   0");
  EXPECT_FALSE(cell.m_reward->mForm_Cont->object().shown());

  cell.Init(Json::Parse(R"({"Type": "31", "AwardType": 7, "AwardValue": 6, "Num": 3})"));
  EXPECT_EQ(*cell.m_LabelName->text + " " + *cell.m_reward->mLabNum->text, "The devil trials 3");
  // The amount may stand in AwardNum or in Num; this cell reads 5 from the one and the next reads
  // 3 from the other.
  cell.Init(Json::Parse(R"({"AwardType": 10, "AwardValue": 99998, "AwardNum": 5})"));
  EXPECT_EQ(*cell.m_reward->mLabNum->text, "5");
  EXPECT_TRUE(cell.m_reward->m_texImg->object().shownInTree());
  cell.Init(Json::Parse(R"({"AwardType": 7, "AwardValue": 99999, "Num": 3})"));
  EXPECT_EQ(*cell.m_reward->mLabNum->text, "3");
  cell.Init(Json::Parse(R"({"AwardType": 2, "AwardValue": 50})"));
  cell.OnClickCard();
  Read("welcome in every shop");
}

}  // namespace
