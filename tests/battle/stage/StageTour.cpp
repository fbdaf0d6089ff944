/*
 * Plays set scenes and whole battles in the battle window, taking pictures and films on the way
 * and checking hit points, effects and the final state of the stage. The first two tests use the
 * window and cards that StageTest has set up. The last closes that window and opens one for each
 * battle a Referee has played out.
 */
#include "battle/stage/StageTest.h"
#include "sample/battle/Decks.h"
#include "sample/battle/Referee.h"

namespace {

using StageTour = StageTest;

TEST_F(StageTour, Blows) {
  // A blow on a card uses opcode 1040, one on the hero 1022. Damage is passed as a positive number
  // and negated for Value; doubled braces come out single.
  const auto blow = [](std::string_view from, std::string_view at, int opcode, int damage) {
    return fmt::format(
        "{{'Opp':2000,'UUID':'{0}','Extra':{{'spell_effect':10000}}}}, "
        "{{'Opp':1030,'UUID':'{0}','Target':'{1}'}},"
        "{{'Opp':{2},'Target':'{1}','Value':{3}}}, {{'Opp':2000,'UUID':'{0}','Extra':{{'finish':true}}}}",
        from, at, opcode, -damage);
  };
  // Start does not wait, so the film catches the blows; Finish then runs the record out before HP
  // is read.
  Start(Actions(blow("atk_2", "def_2", 1040, 100) + ",{'Opp':1015,'UUID':'def_2','Value':4}," +
                blow("atk_3", "def", 1022, 240) + ",{'Opp':1060},{'Opp':1015,'UUID':'def_4','Value':3}"));
  Film("stage-blows", 3.6, 24);
  Finish();
  // Only the second blow reaches the hero: 1000 - 240.
  EXPECT_EQ(Him().HP, 760);
  Start(Actions(R"({'Opp':2000,'UUID':'atk_rune_1','Extra':{'spell_id':102}},
                   {'Opp':2000,'UUID':'def_1','Extra':{'spell_id':105,'vfx':1}},
                   {'Opp':2001,'UUID':'def_1','Target':['atk_1','atk_2','atk_3'],'Extra':{'vfx':1}},
                   {'Opp':1040,'Target':['atk_1','atk_2','atk_3'],'Value':-35})"));
  Film("stage-cast", 3, 20);
}

TEST_F(StageTour, SpellsAndLastingEffects) {
  Play(R"({'Opp':1015,'UUID':'atk_4','Value':3}, {'Opp':1015,'UUID':'atk_5','Value':3},
          {'Opp':1015,'UUID':'def_4','Value':3}, {'Opp':1015,'UUID':'def_5','Value':3})");
  // 0 to 4 are def_1 to def_5, and 5 to 9 are atk_1 to atk_5; the moves above have brought all ten
  // into battle.
  const auto card = [&](int i) -> FightCard& {
    return View(fmt::format("{}_{}", i < 5 ? "def" : "atk", i % 5 + 1));
  };
  for (int i = 0; i < 10; ++i) card(i).CreateEffect(fmt::format("fx_skill_{}", i + 1), {});
  StepFor(0.25);
  Shoot("stage-spells");
  StepFor(2);
  EXPECT_EQ(EffectsOn(*Me().m_pobjBattleList->object().parent()), "");
  for (const int first : {1101, 1109}) {
    for (int i = 0; i < 8; ++i) card(i).CreateBuffVFX(first + i);
    StepFor(3);
    Shoot(fmt::format("stage-lasting-{}", first));
    for (int i = 0; i < 8; ++i) {
      EXPECT_EQ(EffectsOn(card(i).object()), fmt::format("fx_buff_{}", first + i));
      // Taken off so that the second pass, 1109 to 1116, finds the cards bare.
      card(i).RemoveBuffVFX(first + i);
    }
  }
}

TEST_F(StageTour, WholeBattles) {
  window->OnClose();
  StepFor(1);
  sample::Game game("sample/answers");
  for (const unsigned seed : {1u, 2u, 3u, 4u}) {
    sample::Referee referee(game, sample::PlayersDeck(game), sample::Rival(game, "Rusk", 35), seed);
    referee.PlayOut();
    Json data = referee.Answer("1");
    data.set("ExtData", Json::Object({{"FightScenes", std::string(1, "ABCD"[seed - 1])}}));
    window = battle::Open();
    window->PlayBattleRecord(GameServer::Response(Json::Object({{"status", 1}, {"data", data}})));
    window->RecordPlayer->SetPlaySpeed(BattleRecordPlayer::Speed::X32);
    StepUntil([&] { return window->RecordPlayer->currRound >= 11; }, 1000);
    window->RecordPlayer->SetPlaySpeed(BattleRecordPlayer::Speed::X1);
    StepFor(1);
    Shoot(fmt::format("stage-ground-{}", seed));
    if (seed == 1) Film("stage-battle", 8, 24);
    window->RecordPlayer->SetPlaySpeed(BattleRecordPlayer::Speed::X32);
    StepUntil([&] { return window->RecordPlayer->Finished; }, 10000);
    StepFor(1);
    ExpectShownAsItIs(Me());
    ExpectShownAsItIs(Him());
    Back();
    // The next pass opens its battle into the same Ref, so the old window has to be gone first.
    StepUntil([&] { return !window; });
  }
}

}  // namespace
