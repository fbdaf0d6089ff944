/*
 * Feeds cards and runes to a target and checks the price, the experience, the request and what is
 * booked afterwards. Materials are chosen by hand or by the automatic choice, and the answer then
 * decides which card has grown and what it cost. Several tests hold that answer back and close the
 * window first, since the booking must not depend on the window. The rest covers refusals, from a
 * missing target to a failed request.
 */
#include "RoomTour.h"

namespace {

constexpr const char* kStrengthen = "streng.php?do=Card";

TEST_F(RoomTour, StrengthensACard) {
  Open("Strengthen room");
  Shoot("rooms-empty");
  Tap("strengthen");
  Dismiss("Choose what is to grow first.");
  const Ids targets = Choose("target", {"50013"});
  EXPECT_EQ(std::ranges::count(targets, "50004"), 1) << "evolved";
  for (const char* id : {"50002", "151", "50036"}) EXPECT_EQ(std::ranges::count(targets, id), 0) << id;
  Tap("preview");
  Dismiss("Choose materials first.");

  Choose("materials", {"50030", "50033", "50034", "50017"});
  // This tap takes 50030 back out, so three materials are priced, and the request further down
  // names just those three.
  Tap("Materia_1");
  // The sum of 8272 times 8 is 66176, which is cut to tens.
  EXPECT_EQ(Says("m_uilabPrice"), "66170");  // (924 + 4224 + 3124) * 8, with the legion's 10 percent
  Shoot("rooms-strengthen");
  const std::int64_t coins = Coins();
  Tap("preview");
  Await<StrengthenResult>();
  Read("LV7");
  Done();
  EXPECT_EQ(Card("50013").Level(), 4);

  Tap("strengthen");
  Dismiss("Among the materials");
  EXPECT_EQ(Asked(kStrengthen), 0);
  FailNext(kStrengthen);
  Tap("strengthen");
  Agree();
  Dismiss(kRefusal);
  EXPECT_EQ(Coins(), coins);
  Tap("strengthen");
  Agree();
  WatchReveal();
  Shoot("rooms-strengthen-result");
  EXPECT_EQ(Sent(kStrengthen)["UserCardId2"], "50033_50034_50017");
  EXPECT_EQ(Says("m_labelExp"), "8272");
  Done();
  EXPECT_EQ(Says("m_labLevel"), "7");
  EXPECT_FALSE(Seen("Materia_1"));
  EXPECT_EQ(Coins(), coins - 66170);
  ExpectBooked("50013");
  EXPECT_FALSE(Card("50034"));
}

TEST_F(RoomTour, NeverChoosesTheTargetAsItsOwnMaterialAndPaysOnce) {
  Open("Strengthen room");
  Choose("target", {"50026"});
  Tap("auto");
  server.Next(sample::Fault::Late, kStrengthen);
  Tap("strengthen");
  // The handler is called directly for a second press while the first answer is held back; still
  // one request may go out.
  UISystem::TopWindow()->object().GetBelow<CardRuneMsg>()->OnButtonStrengthen();
  // Read after the request but before its answer, so the lower figure at the end shows that the
  // coins are booked when the answer comes.
  const std::int64_t coins = Coins();
  UISystem::BacktoRoot();
  server.Release();
  StepFor(1);
  EXPECT_EQ(Asked(kStrengthen), 1);
  EXPECT_EQ(Sent(kStrengthen)["UserCardId2"],
            "50034_50033_50032_50031_50030_50029_50024_50022_50025_50020_50016");
  EXPECT_LT(Coins(), coins);
  ExpectBooked("50026");
}

TEST_F(RoomTour, ALockedCardIsNotFed) {
  Open("Strengthen room");
  Choose("target", {"50026"});
  Choose("materials", {"50030", "50033"});
  Tap("target");  // where any card can be looked at, and locked
  Await<SelectBase>();
  Centre("50030");
  Tap("m_objCardSeeDetails");
  Settle();
  Tap("Lock");
  Back();
  StepFor(1);
  Tap("ok");
  StepFor(1);
  Tap("strengthen");
  // 50030 was locked after it had been chosen, so it must be missing from the request while the
  // other material still goes.
  EXPECT_EQ(Sent(kStrengthen)["UserCardId2"], "50033");
}

TEST_F(RoomTour, FollowsACardThatComesBackUnderAnotherId) {
  // The answer names 50025 although 50026 was the target, so level 2 has to go to 50025, and 50026
  // stays at 0.
  server.SetAnswer(kStrengthen,
                   R"({"data": {"Coins": "10", "Exp": 400, "CardLevel": 2, "usercardid": "50025"}})");
  Open("Strengthen room");
  Choose("target", {"50026"});
  Choose("materials", {"50030"});
  Tap("strengthen");
  WatchReveal();
  EXPECT_TRUE(Seen("CardElement_50025"));
  Done();
  EXPECT_TRUE(Seen("CardElement_50025"));
  EXPECT_EQ(Card("50025").Level(), 2);
  EXPECT_EQ(Card("50026").Level(), 0);

  Choose("materials", {"50033"});
  server.Next(sample::Fault::Late, kStrengthen);
  Tap("strengthen");
  UISystem::BacktoRoot();
  StepFor(1);
  // Counted before the release, so that the one further request for the card list comes from
  // handling the late answer.
  const int lists = Asked("card.php?do=GetUserCards");
  server.Release();
  StepFor(1);
  EXPECT_EQ(Asked("card.php?do=GetUserCards"), lists + 1) << "also when the window has gone";
}

TEST_F(RoomTour, StrengthensARune) {
  Open("All rooms");
  Shoot("rooms-all");
  Tap("runes");
  Choose("target", {"60003"});
  Tap("auto");
  Shoot("rooms-rune");
  Tap("strengthen");
  WatchReveal();
  Shoot("rooms-rune-result");
  Done();
  const int exp = growth::OwnedRune("60003").Exp();
  EXPECT_GT(exp, 300);
  // Card 50001 takes no part here. The call compares coins and cash and reloads the runes too, so
  // the next line sees the server's exp.
  ExpectBooked("50001");
  EXPECT_EQ(growth::OwnedRune("60003").Exp(), exp);
  Tap("auto");
  Dismiss("You have no spare materials.");
  Tap("close");
  ExpectTop("StrengthenMainInterface");
}

TEST_F(RoomTour, ClosesWithoutWhatATabNeeds) {
  for (const auto& [tab, operation] :
       {std::pair{"tabStrengthen", "card.php?do=GetCardGroup"}, {"tabWash", "evolution.php?do=getcolor"}}) {
    OpenTab("tabSoul");
    FailNext(operation);
    Tap(tab);
    Dismiss(kRefusal);
    ExpectTop("MainInterface");
    Settle();
  }
}

TEST_F(RoomTour, TheHallHoldsBackBelowLevel30AndOutlivesFailedEquipment) {
  // The Json shares its data with the client's profile, so the level changes in place; 29 is the
  // last one below the limit.
  Json profile = UserData::Info()->OriginalData();
  profile.set("Level", 29);
  Open("All rooms");
  Tap("m_buttonDecompose");
  Dismiss("This opens at level 30.");
  FailNext("equip.php?do=UserEquip");
  Tap("equipment");
  Dismiss(kRefusal);
  EXPECT_FALSE(UISystem::inLoading());
  ExpectTop("StrengthenMainInterface");
}

}  // namespace
