/*
 * Drives the real battle window by touches and by record actions, and checks what the player would
 * see: previews, glows, labels, effects and detail windows. Play, from StageTest, starts one round
 * and steps until the record has finished, so the checks after it see the outcome; touches are
 * followed by a chosen stretch of time instead, which can end in mid-flight. The sound and pet
 * tests at the end need no battle and create their effects directly on plain objects.
 */
#include <set>

#include "battle/stage/StageTest.h"
#include "battle/stage/effects/BattleEffects.h"
#include "battle/stage/effects/BattleGroundCastEffect.h"
#include "battle/stage/effects/CombatPetHelper.h"
#include "battle/stage/effects/SpellEffect.h"
#include "battle/window/TombShow.h"
#include "core/GameClient.h"
#include "platform/scene/Input.h"
#include "platform/sound/Sound.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

class BattleStage : public StageTest {
 protected:
  static void Touch(const Component& view, double seconds = 1) {
    Input::Tap(view.object());
    StepFor(seconds);
  }
  // Turns a position into a slot number. The three fighting cards hold slots 0 to 2, so the first
  // pick lands in 3. Works only while the card has a preview.
  float PreviewSlot(std::string_view uuid) const {
    return Card(uuid).SimulateCard->object().position().x / Me().BattleCellWidth();
  }
  bool IsGrey(std::string_view uuid) const { return View(uuid).cardObject->tex_main->grey; }
  std::string HeroHP(const Fighter& side) const { return side.m_pobjLabelHP->m_pobjLabel->text; }
  // The name is copied before Back closes the window, which also clears the way for the next
  // touch.
  std::string DetailsOf(const Component& view) {
    Touch(view);
    if (!CardRuneDetailsWindow::current) return "nothing";
    std::string name = CardRuneDetailsWindow::current->label_name->text;
    Back();
    return name;
  }
};

TEST_F(BattleStage, CardsArePickedAndWithdrawnByTouch) {
  EXPECT_EQ(EffectsOn(Me().m_pobjWaitingList->object()), "fx_card_active fx_card_active");
  Touch(View("atk_5"), 0.05);
  Touch(View("atk_5"), 0.05);  // it is still on its way
  Touch(View("atk_4"));
  // The second touch on atk_5 came during its flight and did not withdraw it.
  EXPECT_EQ(Me().ManualBattleCards(), "atk_5,atk_4,");
  EXPECT_EQ(PreviewSlot("atk_5"), 3);
  EXPECT_EQ(PreviewSlot("atk_4"), 4);
  EXPECT_TRUE(IsGrey("atk_5"));
  Shoot("stage-picks");

  Touch(View("atk_5"));
  EXPECT_EQ(Me().ManualBattleCards(), "atk_4,");
  EXPECT_FLOAT_EQ(PreviewSlot("atk_4"), 3);
  EXPECT_FALSE(IsGrey("atk_5"));

  // An answer clears the picks, also one that has not arrived.
  Touch(View("atk_5"), 0.1);
  // atk_5 is still flying here, and its landing must not turn it grey afterwards.
  Me().ClearSimulateBattleCard();
  StepFor(1);
  EXPECT_FALSE(IsGrey("atk_4") || IsGrey("atk_5"));
  EXPECT_TRUE(View("atk_5").CanOperate());
  ExpectShownAsItIs(Me());
}

TEST_F(BattleStage, APickThatIsWithdrawnWhileTheNextOneFliesLeavesNoGap) {
  Touch(View("atk_4"));
  Touch(View("atk_5"), 0.15);
  Touch(View("atk_4"));
  // atk_5 set out for slot 4; when atk_4 gives up slot 3, its goal has to move too.
  EXPECT_NEAR(PreviewSlot("atk_5"), 3, 0.001);
  EXPECT_TRUE(View("atk_5").CanOperate());
}

TEST_F(BattleStage, WhatCannotBePickedTellsAboutItself) {
  EXPECT_EQ(DetailsOf(View("atk_6")), "Night Ferry Pilot");
  EXPECT_EQ(DetailsOf(View("def_4")), "Fog Bell Ringer");
  EXPECT_EQ(DetailsOf(View("def_3")), "Kite Goat");
  EXPECT_EQ(DetailsOf(*Him().m_szobjRunes[0]), "Kerbstone Oath");
  EXPECT_EQ(DetailsOf(*Him().m_szobjRunes[1]), "nothing");
  window->Managed = true;
  EXPECT_EQ(DetailsOf(View("atk_4")), "Fog Bell Ringer");
  EXPECT_FALSE(Me().hasManualBattleCard());

  GameClient::Instance().debug = true;
  Input::KeyDown("Left Ctrl");
  EXPECT_EQ(DetailsOf(View("atk_1")), "nothing");
  // With debug on and Ctrl held, a touch shows the figures on the card itself and opens no window.
  EXPECT_EQ(*View("atk_1").object().GetBelow<FightCardDetailDatas>()->labelHPMax->text, "100");
}

TEST_F(BattleStage, AHiddenHandShowsNothingUntilItIsPlayed) {
  Him().DeckVisible = false;
  Play("{'Opp':1015,'UUID':'def_8','Value':2}");
  EXPECT_FALSE(View("def_8").cardObject->object().shownInTree());
  EXPECT_EQ(DetailsOf(View("def_8")), "nothing");
  Play("{'Opp':1015,'UUID':'def_8','Value':3}");
  EXPECT_EQ(DetailsOf(View("def_8")), "Keeper of the Last Wick");
}

TEST_F(BattleStage, ReadyCardsGlowInThePlayersRound) {
  window->RecordPlayer->IsAttackerRound = false;
  StepFor(0.1);
  EXPECT_EQ(EffectsOn(View("atk_4").object()), "");
  // Play marks its round as the player's, which brings the glow back to atk_4. The added wait
  // keeps it from atk_5.
  Play("{'Opp':1021,'Target':'atk_5','Value':1}");
  StepFor(0.1);
  EXPECT_EQ(EffectsOn(View("atk_4").object()), "fx_card_active");
  EXPECT_EQ(View("atk_5").object().GetBelow<Effect>(), nullptr);
}

// The list is opened once and then follows the moves: opcode 1015 with Value 4 buries a card, and
// with 2 it returns the card to the waiting row.
TEST_F(BattleStage, TheGraveyardFollowsTheDead) {
  const auto listed = [&] { return Me().m_pobjTombShow->object().AllBelow<FightCard>().size(); };
  Touch(View("atk_7"));
  EXPECT_EQ(listed(), 1u);
  Play("{'Opp':1015,'UUID':'atk_1','Value':4}");
  EXPECT_EQ(listed(), 2u);
  Play("{'Opp':1015,'UUID':'atk_1','Value':2}");
  EXPECT_EQ(listed(), 1u);
  ExpectShownAsItIs(Me());
}

TEST_F(BattleStage, RunesFireOnceARoundAndTellTheirNameTheFirstTime) {
  constexpr std::string_view kFire = "{'Opp':2000,'UUID':'def_rune_1','Extra':{'spell_effect':-1}}";
  const FightRune& rune = *Him().m_szobjRunes[0];
  const auto count = [&] { return rune.labelCount->object().shown() ? *rune.labelCount->text : "grey"; };
  EXPECT_GT(Play(kFire, 3), 0.8);
  EXPECT_EQ(EffectsOn(*window->m_pobjFSEffectLocator), "fx_rune_1(Kerbstone Oath)");
  Play(kFire, 3);
  Him().TidyRune();
  EXPECT_EQ(count() + EffectsOn(rune.object()), "2fx_rune_active");
  EXPECT_LT(Play(kFire, 5), 0.1);
  Play("{'Opp':1060}", 6);
  Him().TidyRune();
  EXPECT_EQ(count() + EffectsOn(rune.object()), "1");

  Play("{'Opp':1050,'UUID':'def_rune_1','Value':0}");
  // Value 0 has disabled the rune, so this firing must not light it. Value 2 below brings it back
  // with two uses.
  Play(kFire, 7);
  EXPECT_EQ(count() + EffectsOn(rune.object()), "grey");
  Play("{'Opp':1050,'UUID':'def_rune_1','Value':2}");
  EXPECT_EQ(count(), "2");
  EXPECT_FALSE(rune.m_pobjSprite->grey);
}

TEST_F(BattleStage, BossesAndMostThievesKeepTheirHitPointsToThemselves) {
  using Type = BattleGroundBase::BattleType;
  Json thief = Side("def");
  thief.set("thievetype", "3");
  // The type is set before Init, so that the side is built under it. A thief of type 3 is one
  // whose hit points are shown.
  window->battleType = Type::Thief;
  Him().Init(thief);
  EXPECT_EQ(HeroHP(Him()), "1000");
  window->battleType = Type::Boss;
  BuildAnew();
  Play("{'Opp':1022,'Target':['atk','def'],'Value':-5}");
  EXPECT_EQ(HeroHP(Me()) + " " + HeroHP(Him()), "995 ?????");
}

TEST_F(BattleStage, ARejoinedBattleShowsWhatLastsOnItsCards) {
  Json side = Side("def");
  side["StageCards"][1].set("buff", Json::Array({1107, 3}));
  for (int i = 2; i <= 6; ++i)
    side["Runes"].push(Json::Object({{"UUID", fmt::format("def_rune_{}", i)}, {"RuneId", i}}));
  Him().Init(side);
  Him().SetStatus(FighterBase::Status::Offline);
  StepFor(3);
  EXPECT_EQ(EffectsOn(View("def_2").object()), "fx_buff_1107 fx_buff_1104");
  // The model knows the fifth rune too, but the stage has no view for it.
  EXPECT_TRUE(Him().GetRune("def_rune_4")->FightRune && !Him().GetRune("def_rune_5")->FightRune);
  EXPECT_TRUE(Him().m_pobjStatusOffline->shown() && !Him().m_pobjStatusManaged->shown());
  ExpectShownAsItIs(Him());
}

TEST_F(BattleStage, LongRowsKeepToTheirRoom) {
  // 11 to 15 join the waiting row and 16 to 20 the battle row, so both grow from three cards to
  // eight.
  for (int i = 11; i <= 20; ++i) {
    Me().AddCard(Json::Object({{"UUID", fmt::format("atk_{}", i)}, {"CardId", i}, {"HP", 5}}));
    Play(fmt::format("{{'Opp':1015,'UUID':'atk_{}','Value':{}}}", i, i <= 15 ? 2 : 3));
  }
  StepFor(1);
  Shoot("stage-long-rows");
  const auto seen = [&](std::string_view uuid) { return *View(uuid).object().Get<UIPanel>()->alpha; };
  EXPECT_EQ(seen("atk_20"), 1);
  // atk_17 stands in the middle of the crowded row. It fades out and, being unseen, takes no
  // touch.
  EXPECT_EQ(seen("atk_17"), 0);
  EXPECT_FALSE(View("atk_17").m_touch->enabled());
  EXPECT_LT(View("atk_15").object().ToWorld({}).x, Me().m_pobjTomb->ToWorld({}).x - Me().WaitingCellWidth());
}

TEST_F(BattleStage, BannersStack) {
  auto& spot = *Me().object().Child("CastEffectsHero")->Get<BattleGroundCastEffectManager>();
  spot.createEffect().Play();
  StepFor(1);
  const Ref<BattleGroundCastEffect> second = &spot.createEffect();
  second->Play();
  // The first banner is still up, so the second is set back to -5 and comes to 0 later, when its
  // turn has come.
  EXPECT_EQ(second->object().position().z, -5);
  StepFor(1.2);
  EXPECT_EQ(second->object().position().z, 0);
  StepFor(1);
  EXPECT_FALSE(second);
}

using BattleSpells = Harness;

TEST_F(BattleSpells, EachKindHasASoundOfItsOwn) {
  std::set<std::string> heard;
  Object& table = Object::Create("table");
  for (const char* name : {"attack_weapon", "attack_claw", "skill_1013", "skill_1", "skill_22", "skill_33",
                           "skill_4", "skill_5", "skill_6", "skill_7", "skill_8", "skill_9", "skill_990"}) {
    SpellEffect* spell = nullptr;
    battle::CreateEffect(fmt::format("fx_{}", name), table,
                         {Forever, [&](Effect* made) { spell = dynamic_cast<SpellEffect*>(made); }});
    ASSERT_TRUE(spell) << name;
    const auto clip = Clip::Load("Sound/" + *spell->sound);
    ASSERT_TRUE(clip) << name;
    // Compares the bytes of the clips, so one recording under two names fails.
    EXPECT_TRUE(heard.insert(clip->bytes()).second) << name;
    const int loudest = std::ranges::max(*clip->samples());
    EXPECT_TRUE(loudest > 3000 && loudest < 30000) << name << " is silent or harsh: " << loudest;
  }
}

using BattlePet = Harness;

TEST_F(BattlePet, MakesTheEffectsOfItsAnimationInTime) {
  Object& root = Layout::Parse(R"(<object><object name="pet" class="Clips CombatPetHelper" at="10 0">
      <object name="mouth" at="0 5"/>
      <clip name="attack" seconds="3"/>
      <object field="Plays" class="CombatEffectPlayHelper" Action="attack" Delay="0.5" bone="mouth">
        <template field="m_template" class="BoneFollower"/></object>
      <object field="Plays" class="CombatEffectPlayHelper" Action="attack" Delay="2"><template field="m_template"/></object>
      <object field="Plays" class="CombatEffectPlayHelper" Action="attack" Delay="4"><template field="m_template"/></object>
      <object field="Plays" class="CombatEffectPlayHelper" Action="sleep"><template field="m_template"/></object>
    </object></object>)",
                               "Pet")
                     ->Create(nullptr);
  // Two of the four entries play: Delay 4 lies beyond the 3 second clip, and sleep is another
  // action. The effects begun at 0.5 and 2 last about ten seconds, so one is left at 10.7 and none
  // at 12.2.
  root.GetBelow<CombatPetHelper>()->PlayAni("attack");
  const double start = Time::Now();
  for (const auto& [second, effects] :
       {std::pair{0.4, 0u}, {0.6, 1u}, {2.1, 2u}, {10.4, 2u}, {10.7, 1u}, {12.2, 0u}}) {
    // Steps to a time counted from the start, so that overshoots do not add up.
    StepFor(start + second - Time::Now());
    EXPECT_EQ(root.childCount() - 1, effects) << second;
    // The first effect sits at the mouth: the pet's 10 0 plus the bone's 0 5.
    if (second == 2.1) EXPECT_EQ(root.children()[1]->position(), Vec3(10, 5));
  }
}

}  // namespace
