/*
 * Plays evolution, wash and awakening through their windows and checks both what the player sees
 * and what reaches the sample server. The usual path is a target, then a material, a press, the
 * reveal and the result, and several tests end by comparing the client's books with the server's.
 * The order matters, because materials are listed for the target chosen before them. Faults are
 * set just before the tap whose request they are to hit.
 */
#include "RoomTour.h"
#include "features/growth/rooms/StrengthenSetSkill.h"

namespace {

constexpr const char *kPreview = "evolution.php?do=Preview", *kSetSkill = "evolution.php?do=SetSkill";

TEST_F(RoomTour, Evolves) {
  OpenTab("tabEvolution");
  Tap("material");
  Dismiss("Choose a card first.");
  Choose("target", {"50002"});
  Tap("btn_evolution");
  Dismiss("Choose one card as material.");
  EXPECT_EQ(Choose("material", {"106"}), Ids{"106"});
  EXPECT_EQ(Says("m_coins"), "6000");
  Shoot("rooms-evolution");
  Tap("preview");
  Await<StrengthenResult>();
  Read("A preview");
  Done();
  EXPECT_EQ(Sent(kPreview)["Type"], "1");

  // The card handed out shares its data with the client's own record, so the lock is found by the
  // next press although the material is not chosen again.
  Card("106").SetLock(true);
  Tap("btn_evolution");
  Dismiss("The material is locked.");
  Card("106").SetLock(false);
  Tap("btn_evolution");
  WatchReveal();
  Read("Warm Soup");
  EXPECT_FALSE(Seen("m_LabelPreview"));
  Done();
  EXPECT_FALSE(Seen("CardElement_50002")) << "it has evolved";
  ExpectBooked("50002");
  EXPECT_FALSE(Card("106"));
  Choose("target", {"50005"});
  Tap("preview");
  Dismiss("Choose one card as material.");  // not the preview of the card before
}

TEST_F(RoomTour, WashesUntilTheSkillIsChosen) {
  Open("All rooms");
  FailNext("evolution.php?do=GetSetSkillSetting");  // which is asked for again before a card is washed
  Tap("evolution");
  Dismiss(kRefusal);
  Tap("toWash");
  Choose("target", {"50004"});
  Choose("material", {"107"});
  Shoot("rooms-wash");
  // Type 1 went out for an evolution and 2 goes out for a wash; here it is sent without a tap on a
  // preview button.
  EXPECT_EQ(Sent(kPreview)["Type"], "2");
  Tap("btn_wash");
  WatchReveal();
  Shoot("rooms-wash-result");
  Read("Stand Firm");
  Done();

  Choose("material", {"108"});
  FailNext("evolution.php?do=GetSKills");
  Tap("btn_canSelectSkills");
  Dismiss(kRefusal);
  Tap("btn_canSelectSkills");
  Await<StrengthenSetSkill>();
  Tap("skill1");
  // Fetching other skills drops the choice of skill1, so the save that follows sends nothing until
  // skill2 is tapped in the new list.
  Tap("others");
  Tap("save");
  EXPECT_EQ(Asked(kSetSkill), 0) << "a fresh list has no choice";
  Tap("skill2");
  Shoot("rooms-skills");
  Tap("save");
  WatchReveal();
  Read("Thorn Coat");
  EXPECT_EQ(Says("m_labelMaxLevel"), "S");
  Done();
  EXPECT_EQ(UserData::Info()->Cash(), 740);
  ExpectBooked("50004");
}

TEST_F(RoomTour, AWashWhoseAnswerGotLostIsFollowedByNoEvolution) {
  OpenTab("tabWash");
  Choose("target", {"50004"});
  Choose("material", {"107"});
  ExpectLogged("transfer closed");
  // The connection breaks instead of bringing an answer. Afterwards the wash panel must still be
  // there, and the other tab must open as usual.
  server.Next(sample::Fault::HangUp, "evolution.php?do=Wash");
  Tap("btn_wash");
  Dismiss("cannot be reached");
  Settle();
  EXPECT_TRUE(Seen("btn_wash"));
  Tap("tabEvolution");
  EXPECT_TRUE(Seen("btn_evolution"));
}

TEST_F(RoomTour, TheSkillChoiceShowsWhatFitsAndLeavesWithoutItsCard) {
  Reload();
  server.SetAnswer("evolution.php?do=GetSKills", R"({"data": {"SkillNews": [101, 102, 103, 104, 105]}})");
  // One of these two ids shows up as Nine Errands, while skill1 and skill3 must be hidden and not
  // keep a skill of the first list.
  server.SetAnswer("evolution.php?do=RefreshSkills", R"({"data": {"SkillNews": [999999, 106]}})");
  OpenWindow(&StrengthenSetSkill::Init, "50004", "107", 20);
  Read("Scratch");
  Tap("others");
  Read("Nine Errands");
  EXPECT_FALSE(Seen("skill1") || Seen("skill3"));
  Tap("close");
  StepFor(1);

  // The player owns no card 1, so the window has to close by itself and may not leave the loading
  // state behind.
  OpenWindow(&StrengthenSetSkill::Init, "1", "107", 20);
  StepFor(1);
  ExpectTop("MainInterface");
  EXPECT_FALSE(UISystem::inLoading());
}

TEST_F(RoomTour, AChosenSkillIsBookedAlsoWhenTheWindowHasGone) {
  Reload();
  OpenWindow(&StrengthenSetSkill::Init, "50004", "107", 20);
  Await<StrengthenSetSkill>();
  Tap("skill2");
  // The answer is held back until Release, when the window that asked is gone; the skill must
  // still reach the card.
  server.Next(sample::Fault::Late, kSetSkill);
  Tap("save");
  UISystem::BacktoRoot();
  StepFor(1);
  server.Release();
  StepFor(1);
  EXPECT_EQ(Card("50004").SkillNew(), Sent(kSetSkill)["SkillId"]);
  ExpectBooked("50004");
}

TEST_F(RoomTour, AnAwakeningUsesUpItsMaterialAlsoWhenTheWindowHasGone) {
  TapEvent("Awaken");
  ExpectTop("CardAwakening");
  Choose("target", {"50004"});
  Choose("material", {"107"});
  server.Next(sample::Fault::Late, "awakingCard.php?do=UpgradeUserAwakingCard");
  Tap("awaken");
  Agree();
  StepFor(1);
  UISystem::BacktoRoot();
  StepFor(1);
  EXPECT_TRUE(Card("107"));
  server.Release();
  StepFor(1);
  EXPECT_FALSE(Card("107"));
}

TEST_F(RoomTour, Awakens) {
  TapEvent("Awaken");
  ExpectTop("CardAwakening");
  EXPECT_EQ(Choose("target", {"50004"}), (Ids{"107", "108", "50004"}));
  EXPECT_EQ(Choose("material", {"107"}), (Ids{"107", "108"}));
  Shoot("rooms-awakening");
  Tap("rules");
  Shoot("rooms-rules");
  Back();
  Tap("preview");
  Read("Spare Oil");
  Done();
  Card("107").SetLock(true);
  Tap("awaken");
  Dismiss("The material is locked.");
  Card("107").SetLock(false);
  Tap("awaken");
  Read("Awaken Harbour Knight Ysolt?");
  Agree();
  WatchReveal();
  Shoot("rooms-awakening-result");
  Done();
  EXPECT_EQ(Card("50004").AwakingLevel(), "1");
  EXPECT_FALSE(Card("107") || Seen("CardElement_50004"));
  // The awakening has emptied the target's place, so the card is chosen again, now at level 1 and
  // with other demands on its material.
  Choose("target", {"50004"});
  EXPECT_EQ(Choose("material", {}), Ids{}) << "108 is less awake";
}

}  // namespace
