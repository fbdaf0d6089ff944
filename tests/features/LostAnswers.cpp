/*
 * Cuts the line at chosen requests and checks that nothing is paid for or done twice, while lost
 * looks are asked again unnoticed. Each test walks to a place, arms the faults on the server,
 * presses, and then counts with Asked how often the operation has reached the server. The order
 * matters: a fault armed before the walk could be used up by a request on the way. LostAnswers
 * runs one such script for each Deed, and the HubTour tests loop over their own small tables.
 */
#include "Tour.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "walk/Books.h"

namespace {

using sample::Fault;

// What a player does once, with the answer lost after the server has acted.
struct Deed {
  // The name becomes part of the test's name, so GoogleTest needs it unique and made of letters,
  // digits or underscores.
  const char *name, *operation;
  // The taps in way lead to the place and meet a sound line; those in press come after the fault
  // is armed.
  std::vector<const char*> way, press;
  const char* truth;           // what he reads then, before he can press again
  const char* gone = nullptr;  // what he no longer sees
};

class LostAnswers : public HubTour, public testing::WithParamInterface<Deed> {
 protected:
  // GoogleTest runs the constructor before SetUp and the test body, so the preference is there
  // before either of them.
  LostAnswers() {  // whom the pass is not offered again
    Preferences::SetText("StartTime1001", "10012024-03-01T05:00:00+08:00");
  }
};

TEST_P(LostAnswers, LeaveTheTruthOnTheScreen) {
  const Deed& deed = GetParam();
  for (const char* step : deed.way) Tap(step);
  Settle();
  server.Next(Fault::HangUp, deed.operation);
  // An operation with a leading slash leaves no such line in the log to expect, so the others
  // alone announce it.
  if (!std::string_view(deed.operation).starts_with("/")) ExpectLogged("transfer closed");
  for (const char* step : deed.press) Tap(step);
  Settle();
  Back();  // what tells of it
  Read(deed.truth);
  // A deed without gone holds null, which ends the condition before Seen is asked.
  EXPECT_FALSE(deed.gone && Seen(deed.gone));
  // The server has acted on the one request although its answer was lost; a second would do the
  // deed again.
  EXPECT_EQ(Asked(deed.operation), 1);
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>());
}

// A look is repeated, whatever road it takes: the player is told nothing, and his books are known.
TEST_F(HubTour, ALostLookIsRepeatedAndNothingElse) {
  struct Look {
    std::string operation;
    std::vector<const char*> way;
  };
  for (const auto& [operation, way] :
       {Look{"/bpass/api/bpass/get", {"m_battlePassBtn"}}, Look{"/abyss/api/getAbyss", {"abyss"}},
        Look{"/xeno/api/getXenofront", {"Far Front"}},
        Look{"/qcenter/api/season/detail", {"Festival", "Lantern Festival"}},
        Look{"record.php?do=GetBattle", {"m_pobjMenuButton", "records", "000/replay"}}}) {
    SCOPED_TRACE(operation);
    // Counted beforehand to show that a lost look does not make the client fetch the cards again.
    const int looks = Asked(operation), cards = Asked("card.php?do=GetUserCards");
    server.Next(Fault::HangUp, operation);
    if (!operation.starts_with('/')) ExpectLogged("transfer closed");
    for (const std::string_view step : way)
      step == "Far Front" || step == "Festival" ? TapEvent(step) : Tap(step);
    // Two more requests than before are awaited: the one that was cut off and its repetition.
    StepUntil([&] { return Asked(operation) == looks + 2; });
    Settle();
    EXPECT_EQ(UISystem::TopMessageBox(), nullptr) << OnScreen();
    EXPECT_EQ(Asked("card.php?do=GetUserCards"), cards);
    while (UISystem::TopWindow() != UISystem::RootWindow()) UISystem::Backward(UISystem::TopWindow());
    Settle();
  }
}

// The line stays dead for a while. The books catch up by themselves then, but not what a window shows.
TEST_F(HubTour, NoPressPaysAgainBeforeTheClientKnows) {
  struct Press {
    const char* operation;
    std::vector<const char*> way, press;
  };
  for (const auto& [operation, way, press] :
       {Press{"InoriExchange.php?do=ExchangeStone", {"moneyChanger"}, {"exchange", "OK"}},
        Press{"/abyss/api/buy",  // from a box that closes
              {"abyss", "receive", "close", "shop"},
              {"Product2", "buy"}},
        Press{"boss.php?do=Fight", {"events", "Boss War"}, {"fight"}},
        Press{"arena.php?do=RankFight", {"arena", "rankBattle"}, {"fight"}}}) {
    SCOPED_TRACE(operation);
    for (const char* step : way) Tap(step);
    Settle();
    // Both are armed before the first press. With the user info lost as well, the client cannot
    // learn from it at once that the payment went through.
    for (const char* lost : {operation, "user.php?do=GetUserinfo"}) {
      server.Next(Fault::HangUp, lost);
      if (*lost != '/') ExpectLogged("transfer closed");
    }
    // The same button is pressed in two rounds, ten seconds apart, with every message box closed
    // in between. Just one request may come of it.
    for (int time = 0; time < 2; ++time) {
      for (const char* step : press) Tap(step);
      Settle();
      while (UISystem::TopMessageBox()) Back();
      StepFor(10);
    }
    EXPECT_EQ(Asked(operation), 1);
    while (UISystem::TopWindow() != UISystem::RootWindow()) Back();
  }
}

// The books are soon known again, but what the window shows is long on its way.
TEST_F(HubTour, NoPressPaysAgainBeforeTheWindowKnows) {
  struct Press {
    const char *operation, *look;
    std::vector<const char*> way;
    const char* button;
  };
  for (const auto& [operation, look, way, button] :
       {Press{"/abyss/api/buyEnergy", "/abyss/api/getAbyss", {"abyss", "receive", "close"}, "addEnergy"},
        Press{"/xeno/api/buyExp",
              "/xeno/api/roleBlessModInfo",
              {"Far Front", "receive", "blessings"},
              "buy"}}) {
    SCOPED_TRACE(operation);
    for (const std::string_view step : way) step == "Far Front" ? TapEvent(step) : Tap(step);
    Settle();
    server.Next(Fault::HangUp, operation);
    // Late holds the look back until Release, so the window still shows the old state when the
    // button is pressed for the second time.
    server.Next(Fault::Late, look);
    Tap(button);
    Tap("sure");
    Read("is being looked up");
    Back();
    Tap(button);
    // The second press may be turned away at once or still ask for a confirmation. Either will do,
    // as long as the operation is not sent again.
    if (Seen("sure")) Tap("sure");
    server.Release();
    Settle();
    EXPECT_EQ(Asked(operation), 1);
    while (UISystem::TopWindow() != UISystem::RootWindow()) Back();
  }
}

// Each deed stands for another way of sending and showing a result. The truth is a text that fits
// the state after the deed, not before it; where a clock runs, as in 09:5, the last digit is left
// open.
INSTANTIATE_TEST_SUITE_P(
    AfterEachKindOfDeed, LostAnswers,
    testing::Values(
        Deed{"InAWindow", "InoriExchange.php?do=ExchangeStone", {"moneyChanger"}, {"exchange", "OK"}, "120"},
        Deed{"InABox",
             "prop.php?do=ConsumeUserPropByType",
             {"album", "warehouse", "Usable", "Well-Thumbed Diary", "Use"},
             {"more", "Use"},
             "6"},
        Deed{"OfAChoice",
             "equip.php?do=Forge",
             {"innerCity", "Btn_EquipUI", "forgeTab", "forgePage/choose", "001", "m_btn_XuanZeQueren"},
             {"m_btnDuanzhao", "sure"},
             "0%",
             "m_btnJinjie"},
        Deed{
            "OfAnAmount",
            "strengandwash.php?do=StrengCard",
            {"innerCity", "Btn_CardRuneUI", "m_orderSizer", "Highest level", "Ysolt", "m_addBtn", "m_addBtn"},
            {"m_confirmBtn"},
            "LV.12",
            "+2"},
        Deed{"OfAService",
             "/abyss/api/buyEnergy",
             {"abyss", "receive", "close"},
             {"addEnergy", "sure"},
             "60/60"},
        Deed{"OfAController",
             "/bpass/api/levelaward/claim",
             {"m_battlePassBtn"},
             {"Level_4/free/claim"},
             "120",
             "Level_4/free/claim"},
        Deed{"ThatBooksNothing",
             "activitydaily.php?do=GetPoint",
             {"tasks"},
             {"Task_1/receive"},
             "has earned you a gift"},
        Deed{"ThatIsABattle", "arena.php?do=RankFight", {"arena", "rankBattle"}, {"fight"}, "09:5"}),
    [](const auto& info) { return info.param.name; });

}  // namespace
