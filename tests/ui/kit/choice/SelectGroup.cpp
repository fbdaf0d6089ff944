/*
 * Works the wheel of decks as a finger would: opens it with five entries, drags it and taps. Both
 * callbacks write to told, the chosen id as a plain number and the result of the box in brackets,
 * so one text shows what was chosen, how the box closed and which came first. The tests of naming
 * also look at the request that is sent and at the player's decks afterwards.
 */
#include "ui/kit/choice/SelectGroup.h"

#include "Tour.h"
#include "core/GameClient.h"
#include "data/player/UserCardGroup.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr const char* kRename = "card.php?do=SetCardGroup";

class SelectGroupTour : public HubTour {
 protected:
  SelectGroup& Open(int selected, bool renaming) {
    UISystem::CreateMessageBox(SelectGroup::kPath);
    // The box does not appear at once, and the next line needs it.
    StepUntil([] { return UISystem::FindMessageBox<SelectGroup>() != nullptr; });
    SelectGroup& box = *UISystem::FindMessageBox<SelectGroup>();
    box.ShowChangeName(renaming);
    for (const auto& [name, id] :
         {std::pair{"First", 301}, {"Second", 302}, {"Watch", 303}, {"New", 0}, {"Later", -1}})
      box.AddElement(name, id, false);
    // Selects by id, so the entries must have been added before.
    box.setSelectElement(selected);
    box.ShowGroup({Forever, [this](int id) { told += fmt::format("{} ", id); }});
    box.SetCallback({Forever, [this](int result) { told += fmt::format("({})", result); }});
    // Drops whatever was told while the box was being filled; only what the player does counts.
    told.clear();
    Settle();
    return box;
  }

  static void Turn(float entries) {
    // One entry is 68 high. Dragging up moves on to later entries, a negative number back to
    // earlier ones; the wait lets the wheel come to rest.
    Drag({0, 0}, {0, 68 * entries}, 1.5);
    StepFor(1.5);
  }

  std::string told;
};

TEST_F(SelectGroupTour, ChoosesTheMiddleOrWhatWasSelected) {
  const SelectGroup& box = Open(302, false);
  EXPECT_FLOAT_EQ(box.Centred()->object().scale().x, 1.2f);
  EXPECT_FALSE(Seen("Rename"));
  // An entry outside the middle can be tapped without being chosen, and the wheel does not turn to
  // it either.
  Tap("Watch");
  EXPECT_EQ(told, "");
  Turn(1);
  Tap("Watch");
  // The result is the id plus 2, which keeps 0 for closing without a choice: 303 gives 305, and
  // the lowest id, -1, gives 1.
  EXPECT_EQ(told, "303 (305)");

  Open(302, false);
  Turn(-1);
  Back();
  // The wheel stood at another deck, but going back tells the one that was selected at the start.
  // If that is not in the list, like 999 below, it is 0.
  EXPECT_EQ(told, "302 (0)");

  Open(999, false);
  Tap("close");
  EXPECT_EQ(told, "0 (0)");

  Open(-1, true);
  Tap("Later");
  EXPECT_EQ(told, "-1 (1)");
}

TEST_F(SelectGroupTour, WhoIsSignedOutChoosesNothing) {
  constexpr SelectGroup::Entry kStars[] = {{"allStartLv", 0}};
  const auto choice = SelectGroup::Choose(kStars, 0);
  Read("All stars");
  GameClient::Instance().Logout();
  StepFor(0.5);
  // The choice neither waits nor has ended, so nothing that was to follow it is carried out.
  EXPECT_FALSE(choice.running() || choice.done());
}

TEST_F(SelectGroupTour, NamesDecks) {
  server.SetAnswer(kRename, R"({"data": {"GroupId": "${GroupId}"}})");
  SelectGroup& box = Open(302, true);
  EXPECT_TRUE(box.m_CardGroupNum->text->starts_with("2/"));
  Shoot("choice");
  Tap("Rename");
  EXPECT_EQ(*box.m_inputChangeName->text, "Owls and Soup");
  Shoot("choice-rename");
  Back();
  Tap("Rename");
  box.m_inputChangeName->text = "";
  Tap("OK");
  Read("Type a name");
  Back();
  // An empty name is turned down before anything is sent.
  EXPECT_EQ(Asked(kRename), 0);
  box.m_inputChangeName->text = "Hoot";
  Tap("OK");
  // The whole deck goes along with its new name, not the name alone.
  EXPECT_EQ(Sent(kRename), (sample::Fields{{"Type", "0"},
                                           {"Cards", "50009_50010_50011_50012_50013_50014"},
                                           {"GroupId", "302"},
                                           {"Runes", "60006"},
                                           {"Name", "Hoot"}}));
  EXPECT_EQ(UserData::CardGroup()->GetUserCardGroup("302")->Name(), "Hoot");
  EXPECT_EQ(box.Centred()->m_uilabTxt->text(), "Hoot");

  Turn(1);
  EXPECT_FALSE(Seen("Rename"));  // the deck that defends
  Turn(1);
  Tap("New");
  Back();
  // Tapping the entry for a new deck asks for a name first. That name is kept in m_strTmpName and
  // the choice is told as id 0, hence result 2.
  Tap("New");
  box.m_inputChangeName->text = "Fire";
  Tap("OK");
  EXPECT_EQ(told, "0 (2)");
  EXPECT_EQ(UserCardGroups::m_strTmpName, "Fire");
}

TEST_F(SelectGroupTour, ALostNameClosesTheWheel) {
  SelectGroup& box = Open(302, true);
  Tap("Rename");
  box.m_inputChangeName->text = "Hoot";
  FailNext(kRename);
  Tap("OK");
  Read(kRefusal);
  Back();
  EXPECT_TRUE(box.m_renamePanel->shown()) << "another name may do";
  // A refusal leaves the panel open for another try. When the connection breaks, nobody knows
  // whether the name was taken, so the wheel closes.
  ExpectLogged("transfer closed");
  server.Next(sample::Fault::HangUp, kRename);
  Tap("OK");
  Read("What has happened is being looked up.");
  Back();
  Settle();
  EXPECT_FALSE(UISystem::FindMessageBox<SelectGroup>());
}

}  // namespace
