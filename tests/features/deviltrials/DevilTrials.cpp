/*
 * Plays through the trials in both generations: making teams, fighting, sweeping, buying buffs and
 * goods, and looking at ranks and awards. Enter opens the interface from the hub; after that the
 * tests tap, read the texts and compare the player's money with the number of requests sent.
 * Prepared answers bring in cards the player or the table lacks, and lost or late answers show
 * that what the server has done is shown and booked once.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "battle/flow/BattleGroundBase.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "features/deviltrials/DevilTrialsConfigure.h"
#include "features/deviltrials/DevilTrialsOffers.h"
#include "features/deviltrials/DevilTrialsRanks.h"
#include "features/hub/Offers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

class DevilTrialsTour : public HubTour {
 protected:
  static void Enter(std::string_view entrance = "hub_trials") {
    TapEvent(Common::FillByKey(entrance));
    Read("Layer 1");
    Settle();
  }
};

TEST_F(DevilTrialsTour, TeamsAreMadeAndFight) {
  Enter();
  Tap("teams");
  // The second round needs the first: it has to see that the card already given to team 1 is not
  // used again.
  for (const char* team : {"Team 1", "Team 3"}) {  // the answer knows none of them
    Tap(team);
    Tap("editCards");
    Settle();
    auto& editor = *UISystem::FindWindow<DevilSetCardRune>();
    // The cards arrive some time after the window opens, so the test waits until an entry has come
    // to the middle.
    StepUntil([&] { return !editor.m_parentCardLoop->centredId().empty(); });
    Drag({0, -88}, {}, 0.05);
    StepFor(0.5);
    // One card has been placed, so the joined text is a single id and can be looked up as one.
    const std::string id = decks::JoinIds(editor.m_UICardPlaceMain->GetEquipCards());
    const std::string race = CardDataBase::Instance().GetCardForID(decks::OwnedCard(id).CardId())->Race();
    EXPECT_TRUE(race == "1" || race == "5") << race;
    // In the first round nothing has been sent yet. In the second the last request is still the
    // one for team 1, whose card must be a different one.
    if (Asked("bosstower.php?do=SetUserCardGroup"))
      EXPECT_NE(Sent("bosstower.php?do=SetUserCardGroup")["CardIds"], id);
    Shoot("trials-editor");
    Tap("Save");
    ExpectTop("DevilTrialsConfigure");
    EXPECT_EQ(Sent("bosstower.php?do=SetUserCardGroup")["CardIds"], id);
  }
  EXPECT_EQ(Sent("bosstower.php?do=SetUserCardGroup")["GroupType"], "3");
  Settle();
  Shoot("trials-teams");
  Back();
  Settle();
  Shoot("trials");

  const auto coins = UserData::Info()->Coins();
  const int level = UserData::Info()->Level();
  // The level is lowered on the player's side alone, so it can be right after the fight only if
  // the data has been fetched again.
  UserData::Info()->SetLevel(level - 1);
  Tap("fight");
  // Each team may have a battle of its own, so battles are played until the interface is back; the
  // comma lets a second pass before each look.
  do PlayBattle();
  while (StepFor(1), !UISystem::InWindow("DevilTrialsInterface"));
  EXPECT_EQ(UserData::Info()->Level(), level) << "before he goes on to something else";
  Settle();
  EXPECT_GT(UserData::Info()->Coins(), coins);
  EXPECT_EQ(Asked("bosstower.php?do=Default"), 3);
  FailNext("bosstower.php?do=Sweep");
  Tap("sweep");
  Read(kRefusal);
  Back();
  Tap("sweep");
  Read("Exp * 20");
}

TEST_F(DevilTrialsTour, SellsBuffsAndGoods) {
  Enter();
  const auto cash = UserData::Info()->Cash();
  Tap("buffs");
  // The gain is unknown to the server. The window must count with it at once, so 20 paid from cash
  // + 100 leaves cash + 80.
  UserData::Info()->Gain("Cash", 100);  // bought in a window above
  StepFor(0.1);
  Tap("btnExchange");
  Tap("sure");
  EXPECT_EQ(UserData::Info()->Cash(), cash + 100 - 20);
  Tap("refresh");
  Shoot("trials-buffs");
  // This tap comes before the wait is over, so it brings up a question about paying, and Back
  // declines it. No request goes out.
  Tap("refresh");
  Back();
  StepFor(301);
  Tap("refresh");
  // The three requests are the opening of the window, the first refresh and this one after 301 s.
  EXPECT_EQ(Asked("bosstower.php?do=GetGain"), 3) << "a wait that is over costs nothing";
  // The answer brings the server's own count, so the 100 from above has gone and only the 20 that
  // were paid are missing.
  EXPECT_EQ(UserData::Info()->Cash(), cash - 20);
  Tap("refresh");
  Back();
  Tap("clear");
  Tap("sure");
  // Clearing costs 10 and must not set off the refresh that was declined just before; the count of
  // requests stays at 3.
  EXPECT_EQ(UserData::Info()->Cash(), cash - 20 - 10);
  EXPECT_EQ(Asked("bosstower.php?do=GetGain"), 3) << "the cancelled question has left no wish behind";
  Back();
  EXPECT_FALSE(Seen("nobuff"));

  Tap("exchange");
  Tap("buy");
  Tap("sure");
  Back();
  Shoot("trials-shop");
  Back();
  Read("180");
  Tap("ranks");
  Shoot("trials-ranks");
  Tap("head");
  ExpectTop("PlayerInfo");
  Back();
  Tap("awards");
  Read("2~10");
}

TEST_F(DevilTrialsTour, AnAnswerWithoutDiamondsTakesNone) {
  // A null amount must leave the player's diamonds alone and not be read as 0.
  server.SetAnswer("bosstower.php?do=GetGain", R"({"data": {"Cash": null}})");
  Enter();
  const auto cash = UserData::Info()->Cash();
  Tap("buffs");
  Settle();
  EXPECT_EQ(UserData::Info()->Cash(), cash);
}

TEST_F(DevilTrialsTour, WhatWasDoneBeforeAnAnswerWasLostIsShown) {
  Enter();
  Tap("buffs");
  // The first request is the opening and the second is lost. The third is the window's own look at
  // what has become of it, since the tap on refresh that follows brings up the question again; the
  // two Backs close the question and the window.
  server.Next(sample::Fault::HangUp, "bosstower.php?do=GetGain");
  ExpectLogged("transfer closed");
  Tap("refresh");
  Settle();
  Back();
  Tap("refresh");
  EXPECT_EQ(Asked("bosstower.php?do=GetGain"), 3) << "others have been drawn: more cost diamonds";
  Back();
  Back();

  Tap("teams");
  Tap("editCards");
  Settle();
  server.Next(sample::Fault::HangUp, "bosstower.php?do=SetUserCardGroup");
  ExpectLogged("transfer closed");
  Tap("Save");
  Settle();
  Back();
  ExpectTop("DevilTrialsInterface");
  // The lost save has to end in a new look at the teams, which is the third request of this kind.
  EXPECT_EQ(Asked("bosstower.php?do=Default"), 3);
}

TEST_F(DevilTrialsTour, WhatIsSoldOutIsNotForSale) {
  server.SetAnswer("bosstower.php?do=Store", R"({"data": {"StoreCards": [{"CardId": "12", "RemainTimes": 0},
    {"CardId": "12", "RemainTimes": 1}, {"CardId": "12", "RemainTimes": -1}]}})");
  Enter();
  Tap("exchange");
  Settle();
  std::string sold;
  for (const auto* offer : UISystem::TopWindow()->object().AllBelow<DevilTrialsShopItem>())
    sold += *offer->m_btnBuy->interactable ? 'x' : '-';
  // With 0 left the button is dead; 1 and -1 both leave it usable, so a negative number does not
  // mean sold out.
  EXPECT_EQ(sold, "-xx");
}

TEST_F(DevilTrialsTour, AFightIsBookedAlsoWhenNobodyWatches) {
  Enter("hub_new_trials");
  // The team is set by a plain request, which spares the way through the editor.
  GameServer::Request("NewBoss.php?do=SetUserCardGroup",
                      {{"GroupType", "1"}, {"CardIds", "50001"}, {"RuneIds", ""}}, Asker::Actor);
  Tap("fight");
  PlayBattle("trials-result");
  Tap("ranks");
  Tap("awards");
  Read("2~10");
  Settle();
  Shoot("trials-awards");
  UISystem::TopWindow()->object().AllBelow<RankDevilTrialsAwardTarget>().at(1)->OnClickTex();
  Settle();
  EXPECT_TRUE(CardRuneDetailsWindow::current->isFragment());
  // Closes the details, the awards and the ranks, in this order.
  for (int open = 0; open < 3; ++open) Back();

  const auto coins = UserData::Info()->Coins();
  // The answer is held back until Release. The player has left for the hub by then, so no battle
  // is shown, and the reward still has to be booked.
  server.Next(sample::Fault::Late, "NewBoss.php?do=Fight");
  Tap("fight");
  UISystem::BacktoRoot();
  server.Release();
  Settle();
  const auto booked = UserData::Info()->Coins();
  EXPECT_GT(booked, coins);
  UserData::RequestUserInfo();
  StepFor(1);
  // The server's own figure has to match what was booked: the reward must be neither missing nor
  // added twice.
  EXPECT_EQ(UserData::Info()->Coins(), booked);
}

struct Advising : sample::Meddler {
  std::optional<sample::Fault> FaultFor(const sample::Request&) override { return {}; }
  void Change(const sample::Request& request, Json answer) override {
    // Answers to other requests pass unchanged; each record of a fight gets an advice that leads
    // to window 5, which the log line below names.
    if (request.operation != "bosstower.php?do=Fight") return;
    for (Json record : answer["data"])
      for (const char* key : {"PomptId", "Jump"}) record["data"]["ExtData"].set(key, "5");
  }
};

TEST_F(DevilTrialsTour, TheNextTeamWaitsWhileThePlayerFollowsAnAdvice) {
  Enter();
  // Team 1 gets 50001 and team 2 gets 50002, so a second fight is waiting when the first ends.
  for (const char* team : {"1", "2"})
    GameServer::Request("bosstower.php?do=SetUserCardGroup",
                        {{"GroupType", team}, {"CardIds", std::string("5000") + team}, {"RuneIds", ""}},
                        Asker::Actor);
  Advising advising;
  server.SetMeddler(&advising);
  Tap("fight");
  StepUntil([] { return UISystem::InWindow("BattleGround") && !UISystem::inLoading(); });
  StepFor(1);
  UISystem::FindWindow<BattleGroundBase>()->Skip();
  Tap("sure");
  ExpectLogged("UIid5");
  Tap("try");
  ExpectTop("CardGroup");
  // Three seconds give the next fight time to push itself in front. The deck overview has to stay
  // on top until the player goes back.
  StepFor(3);
  ExpectTop("CardGroup");
  Back();
  ExpectTop("BattleGround");
  // The server holds a pointer to a local object, so it has to let go before the test ends.
  server.SetMeddler(nullptr);
}

TEST_F(DevilTrialsTour, ACardThatTheTableLacksIsStillAnAward) {
  // The two awards are of different types and neither id is in the table; number and picture must
  // be shown all the same.
  server.SetAnswer("bosstower.php?do=RankAward", R"({"data": {"UserRank": 3, "RankAward": [
    {"range": {"start": 1, "end": 1}, "type": 4, "id": 99999, "num": 2},
    {"range": {"start": 2, "end": 2}, "type": 10, "id": 99998, "num": 5}]}})");
  Enter();
  Tap("ranks");
  Tap("awards");
  Read("x 2");
  Read("x 5");
  const auto rows = UISystem::TopWindow()->object().AllBelow<RankDevilTrialsAwardTarget>();
  for (std::size_t i : {0, 1}) EXPECT_TRUE(rows.at(i)->m_single->m_reward->object().shown());
  Shoot("trials-awards-unknown");
  // A tap on the picture of the unknown card still has to open its details.
  rows.at(0)->OnClickTex();
  Settle();
  EXPECT_TRUE(CardRuneDetailsWindow::current);
}

TEST_F(DevilTrialsTour, ALostCardLeavesItsPlaceEmptyAndCopiesAreLimited) {
  // Team 1 holds 50001, which the player has; team 2 holds 404, which is not among the cards in
  // the next answer, so its place has to stay empty.
  server.SetAnswer("bosstower.php?do=Default", R"({"data": {"Race": 1, "CurrentLayer": 1,
    "CurrentBoss": {"BossCardId": "48"}, "CardGroup": {"1": {"Cards": [{"CardId": "12", "UserCardId": "50001"}]},
    "2": {"Cards": [{"CardId": "12", "UserCardId": "404"}]}}}})");
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": [
    {"UserCardId": "50001", "CardId": "12", "Level": 1}, {"UserCardId": "50002", "CardId": "12", "Level": 1}]}})");
  Enter();
  Tap("teams");
  EXPECT_TRUE(Seen("m_parent"));
  Tap("Team 2");
  EXPECT_FALSE(Seen("m_parent"));
  Tap("Team 1");
  Tap("editCards");
  Settle();
  // 50002 is a second copy of card 12, which team 1 already holds as 50001, so it is refused with
  // a message.
  EXPECT_FALSE(UISystem::FindWindow<DevilSetCardRune>()->OnGUIClickCardEquip("50002", true));
  Read("A team can have only 1 of this card.");
}

TEST_F(DevilTrialsTour, TheNewGenerationSellsMedalsAndShowsWhatFits) {
  // The price comes as text and has to be charged as 20. CardGroup is an empty array here and not
  // an object keyed by team, and a boss with 0 of 0 health shows no bar.
  server.SetAnswer("NewBoss.php?do=Default",
                   R"({"data": {"Race": 9, "Price": "20", "GuardianMedal": "3", "CardGroup": [],
    "CurrentBoss": {"BossCardId": "48", "BossCurrentHp": 0, "BossHp": 0}}})");
  MainInterface::Instace->object().Call("OnClickNewDevilTrials");
  const auto cash = UserData::Info()->Cash();
  Tap("buyMedals");
  Tap("sure");
  EXPECT_EQ(UserData::Info()->Cash(), cash - 20);
  EXPECT_FALSE(Seen("m_bossHealth"));
}

}  // namespace
