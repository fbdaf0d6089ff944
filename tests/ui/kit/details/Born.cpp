/*
 * Plays the window that presents new or improved cards and checks what it shows, how touches and
 * skipping shorten it, and whom it tells at the end. The fixture loads the card tables and puts a
 * listener on the window that is on top before the tested one opens. Each kind of ending adds its
 * own word to the listener's text, so the text shows both which ending came and how often.
 */
#include "Tour.h"
#include "core/GameClient.h"
#include "data/static/CardDataBase.h"
#include "data/static/DatabaseController.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneBornWindow.h"

namespace {

// The window that is told when it is over.
class Below : public Component {
 public:
  void OnGatchaOver() { told += "gatcha "; }
  void OnEnchantOver() { told += "enchant "; }
  void OnComposeOver() { told += "compose "; }
  void OnContractOver() { told += "contract "; }
  CALLS(Below, OnGatchaOver, OnEnchantOver, OnComposeOver, OnContractOver)
  std::string told;
};

// Counts how often its object is shown.
class Shows : public Component {
 public:
  void Enabled() override { ++*times; }
  // Shared, so that a test can keep the count after the object and this component have been
  // destroyed.
  CALLS(Shows)
  std::shared_ptr<int> times = std::make_shared<int>();
};

class Born : public Tour {
 protected:
  Born() {
    bool done = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
    // This must come before Open, while the window that will lie underneath is still the top one.
    below = &UISystem::TopWindow()->object().Add<Below>();
  }
  static const CardData* Card(const char* id) { return CardDataBase::Instance().GetCardForID(id); }
  static CardRuneBornWindow& Open() {
    return *UISystem::CreateWindow<CardRuneBornWindow>(CardRuneBornWindow::kPath);
  }
  static void Touch() {
    Input::Press({-450, -250}, 1);
    Input::Release(1);
    StepFor(0.1);
  }
  // Gives an empty text while no card is there, so that it can be polled between two cards.
  static std::string Name(const CardRuneBornWindow& window) {
    auto* card = window.object().GetBelow<CardObject>();
    return card ? *card->label_name->text : "";
  }
  Ref<Below> below;
};

TEST_F(Born, CardsFollowOneAnother) {
  CardRuneBornWindow& window = Open();
  window.InitGatcha({{Card("12")}, {Card("777")}, {Card("10")}});
  Film("born-strong", 3.4);
  EXPECT_EQ(Name(window), "The Lighthouse, Awake");
  EXPECT_TRUE(StepUntil([&] { return Name(window) == "Cartographer Quill"; }));
  Touch();
  EXPECT_TRUE(StepUntil([&] { return !below->told.empty(); }));
  EXPECT_EQ(below->told, "gatcha ");
}

TEST_F(Born, ATouchGoesToTheResultAndSkippingToTheEnd) {
  CardRuneBornWindow& window = Open();
  window.InitGatcha({{Card("12")}, {Card("10")}, {Card("7")}});
  // At 0.8 seconds the opening effect is still under way, so the first touch has something to cut
  // short.
  StepFor(0.8);
  Touch();
  EXPECT_TRUE(window.effectCamera->gatchaFinished);
  EXPECT_TRUE(window.effectCamera->effect_emphasizeStrong->playing());
  Touch();
  EXPECT_EQ(Name(window), "The Lighthouse, Awake");
  Tap("Skip");
  StepFor(6);
  EXPECT_EQ(below->told, "gatcha ");

  CardRuneBornWindow& none = Open();
  // An empty list must still come to an end and report it once, which adds the second word.
  none.InitGatcha({});
  StepFor(1);
  Touch();
  EXPECT_EQ(below->told, "gatcha gatcha ");
}

TEST_F(Born, TheBackKeyReportsTheEndAndNothingBeginsInAWindowThatGoes) {
  CardRuneBornWindow& window = Open();
  StepFor(1);
  window.InitCompose(*Card("10"));
  Step();
  // Copies the shared counter, because BacktoRoot takes the window and the effect away before it
  // is read.
  const auto peels = window.effectCamera->effect_deplate->object().Add<Shows>().times;
  UISystem::BacktoRoot();
  // Time enough for a delayed start to show itself, had one survived the window.
  StepFor(3);
  EXPECT_EQ(*peels, 0);
  EXPECT_EQ(below->told, "");

  Open().InitGatcha({{Card("12")}, {Card("10")}});
  StepFor(1);
  Back();
  EXPECT_EQ(below->told, "gatcha ");
}

TEST_F(Born, PrayersHaveTitles) {
  CardRuneBornWindow& window = Open();
  window.PrayShowDrawCard({{Card("12")}, {Card("24")}});
  Film("born-prayer", 6.8);
  EXPECT_EQ(*window.m_pobjUrEffect->m_labName->text, "The Lighthouse, Awake");
  Tap("Next");
  StepFor(0.3);
  EXPECT_FALSE(window.m_pobjUrEffect->object().shown());
  // Cuts short the second title, which has an effect object of its own.
  Touch();
  StepFor(0.6);
  Shoot("born-prayer-skipped");
  EXPECT_EQ(*window.m_pobjUr2Effect->m_labName->text, "Old Mossgate Itself");
  Tap("Next");
  EXPECT_TRUE(StepUntil([] { return !UISystem::FindWindow<CardRuneBornWindow>(); }));
  EXPECT_EQ(below->told, "");
}

TEST_F(Born, WhatHasGrownIsShownAsItIsNow) {
  UserCardInfo card({.userCardId = "1", .baseCardId = "12", .level = 4});
  CardRuneBornWindow& window = Open();
  window.InitEnchant(card);
  // The level rises after InitEnchant has drawn 4. The window has to read the card again during
  // the effect to show 5.
  card.UpdateCard(5, 0);
  EXPECT_EQ(*window.object().GetBelow<CardObject>()->label_level->text, "4");
  Film("born-enchant", 1.6);
  EXPECT_EQ(*window.object().GetBelow<CardObject>()->label_level->text, "5");
  const auto gone = [] { return !UISystem::FindWindow<CardRuneBornWindow>(); };
  EXPECT_TRUE(StepUntil(gone));
  Open().InitCompose(*Card("10"));
  StepFor(0.5);
  UISystem::FindWindow<CardRuneBornWindow>()->OnClickSkipButton();
  EXPECT_TRUE(StepUntil(gone));
  Open().InitContract(card);
  // Skips without a single step in between, so skipping has to work before the effect has
  // advanced.
  UISystem::FindWindow<CardRuneBornWindow>()->OnClickSkipButton();
  EXPECT_TRUE(StepUntil(gone));
  EXPECT_EQ(below->told, "enchant compose contract ");
}

}  // namespace
