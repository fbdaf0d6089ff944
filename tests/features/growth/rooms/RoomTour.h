/*
 * Gives the room tests a player with extra cards and the steps they share. A test opens a room
 * from the testers' panel, chooses cards in the picker, presses a button, goes through the reveal
 * to the result and leaves it with Done. Most steps end by letting time pass, so the next one
 * finds the windows at rest. Lookups go through the topmost layer and see just what is shown
 * there, and ExpectBooked finally sets the client's figures against a fresh load.
 */
#pragma once

#include "../../decks/DeckTour.h"
#include "../../gm/TestersPanel.h"
#include "core/GameClient.h"
#include "data/player/UserCards.h"
#include "features/growth/Offers.h"
#include "features/growth/result/Lookups.h"
#include "platform/scene/Input.h"
#include "sample/Game.h"
#include "sample/world/Belongings.h"
#include "ui/kit/boxes/GeneralBoxes.h"

// The sample player with some more cards: copies of 50002 and 50004, and two that are fully grown.
class RoomTour : public DeckTour {
 protected:
  RoomTour() {
    // This game serves to make the cards; its card list is then handed to the server as an answer.
    // The fixed ids let the tests name the cards.
    sample::Game game("sample/answers");
    const auto give = [&](const char* id, const char* kind, int level, int soulMark = 0) {
      Json card = sample::GiveCard(game, kind, level);
      card.set("UserCardId", id);
      card.set("isSoulFetters", soulMark);
      if (soulMark == 2) card.set("GodGraceCamp", 1);
    };
    give("106", "6", 10);
    give("107", "7", 10);
    give("108", "7", 10);
    give("151", "11", 15, 1);
    give("152", "23", 15, 2);
    server.SetAnswer("card.php?do=GetUserCards", game.Answer("card.php?do=GetUserCards").dump());
  }

  // The panels name their parts alike: these take the one that is shown.
  static Object* Seen(std::string_view name) { return Below(UISystem::TopLayer()->object(), name); }
  // Searches depth first, an object before its children. A hidden object ends the search in its
  // branch, so parts of a closed panel are not found.
  static Object* Below(Object& object, std::string_view name) {
    if (!object.shown()) return nullptr;
    if (object.name() == name) return &object;
    for (Object* child : object.children())
      if (Object* found = Below(*child, name)) return found;
    return nullptr;
  }
  static void Tap(std::string_view name, Line line = Line::current()) {
    // The inherited tap serves where it would find the same object or where nothing is seen, and
    // gets the caller's line. Otherwise it would hit a part of the same name elsewhere.
    if (!Seen(name) || Seen(name) == Tour::Seen(name)) return Tour::Tap(name, line);
    Input::Tap(*Seen(name));
    StepFor(0.5);
  }

  static void Open(std::string_view button) {  // of the testers' panel
    ShowTestersPanel();
    StepFor(0.1);
    if (!TapTestersButton(button)) GiveUp("the testers' panel lacks the button");
    StepFor(0.5);
    Settle();
  }
  static void OpenTab(std::string_view tab) {
    Open("Strengthen room");
    Tap(tab);
  }

  // Returns what the picker has listed, in the order of the ids.
  static Ids Choose(std::string_view place, const Ids& ids) {
    Tap(place);
    Await<SelectBase>();
    // Read while the picker is still open. With no ids given the call merely lists; the ids sort
    // as text, so 107 comes before 50004.
    Ids listed = Listed();
    for (const std::string& id : ids) TapEntry(id);
    Tap("ok");
    StepFor(1);
    Settle();
    std::ranges::sort(listed);
    return listed;
  }
  static void WatchReveal() {
    ExpectTop("CardRuneBornWindowPrefab");
    Await<StrengthenResult>();
  }
  static void LeaveReveal() {  // by the back key
    ExpectTop("CardRuneBornWindowPrefab");
    Back();
    StepFor(1);
  }
  static void Done() {
    Tap("done");
    StepFor(1);
    Settle();
  }
  static void Dismiss(std::string_view text) {
    Read(text);
    Back();
  }
  static void Agree() {
    StepUntil([] { return UISystem::FindMessageBox<AgreeCancelBox>(); });
    Settle();
    UISystem::FindMessageBox<AgreeCancelBox>()->OnSureButton();
    StepFor(0.5);
  }
  static std::string Says(std::string_view label) {
    const Object* seen = Seen(label);
    // A missing label yields a text, so a comparison fails and names the cause instead of
    // following a null pointer.
    return seen ? *seen->GetBelow<Label>()->text : "(not seen)";
  }

  static std::int64_t Coins() { return UserData::Info()->Coins(); }
  static UserCardInfo Card(std::string_view id) { return growth::OwnedCard(id); }
  static void Reload() {
    UserData::RequestUserInfo();
    UserData::RequestUserCards();
    UserData::RequestUserRunes();
    StepFor(0.5);
  }
  // What the client has booked by itself is what the server has.
  static void ExpectBooked(std::string_view id) {
    // Looks the card up afresh on each call, since a reload may replace the records; runes are not
    // among the figures.
    const auto figures = [id] {
      const UserCardInfo card = Card(id);
      return std::tuple(Coins(), UserData::Info()->Cash(), card.Level(), card.Exp(), card.SkillNew(),
                        card.WashTime());
    };
    const auto booked = figures();
    Reload();
    EXPECT_EQ(booked, figures());
  }
};
