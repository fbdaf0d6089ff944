/*
 * Plays short battle records on a stage and checks what they leave behind. The rows of kCases pair
 * actions with the state they should bring about; they are played whole, without effect assets,
 * interrupted half way and with spoiled members, so a row added there goes through all of these.
 * Smaller tables cover spell banners, timing, critical hits and the focus. BuildAnew resets the
 * stage between the rows of kCases, while in the smaller tables a row meets what the row before
 * has left.
 */
#include "TempAssets.h"
#include "battle/record/BattleAction.h"
#include "battle/stage/StageTest.h"
#include "battle/stage/effects/BattleGroundCastEffect.h"

namespace {

// One row of the table. For example, a stack of 2 from opcode 5001 and a change of 4 from 5003 end
// as "buff 3x6", and a hero at 1000 who takes -1200 stands at "-200", as hit points are not cut
// off at zero.
struct Case {
  std::string_view actions;
  // A side, "atk" or "def", or the UUID of a card. Where the action names something that does not
  // exist, such as 'x', this is a side or card whose state is still worth checking afterwards.
  std::string_view who, state;  // afterwards; see State
  // Part of a line that the log must show; left empty when the row expects none.
  std::string_view logged = {};
};

// Every opcode, on each of its roads.
constexpr Case kCases[] = {
    {"{'Opp':1015,'UUID':'atk_8','Value':2}", "atk_8", "atk Waiting 3"},
    {"{'Opp':1015,'UUID':'atk_4','Value':3}", "atk_4", "atk Fighting 3"},
    {"{'Opp':1015,'UUID':'atk_2','Value':4}", "atk_2", "atk Cemetery 1"},
    {"{'Opp':1015,'UUID':'atk_7','Value':5}", "atk_7", "atk Instock"},
    {"{'Opp':1015,'UUID':'atk_1','Value':9}", "atk_1", "atk Instock"},
    {"{'Opp':1015,'UUID':'def_1','Value':2,'Extra':{'change_side':true}}", "def_1", "atk Waiting 3"},
    {"{'Opp':1015,'UUID':'def_9','Value':3,'Extra':{'from':9},'Target':{'UUID':'def_9','CardId':5,'HP':7,'"
     "Attack':10}}",
     "def_9", "def Fighting 3 hp 7"},
    {"{'Opp':1040,'Target':'atk_1','Value':-5},{'Opp':1015,'UUID':'atk_1','Value':2}", "atk_1",
     "atk Waiting 3"},
    {"{'Opp':1040,'Target':'atk_1','Value':-5},{'Opp':1015,'UUID':'atk_1','Value':2,'Extra':{'reset_off':"
     "true}}",
     "atk_1", "atk Waiting 3 hp 95"},
    {"{'Opp':1003,'UUID':'atk_1','Value':2}", "atk_1", "atk Cemetery 1", "推定目标区域:4"},
    {"{'Opp':1013,'UUID':'atk_8'}", "atk_8", "atk Fighting 3", "【旧格式】atk_8"},
    {"{'Opp':1015,'UUID':'atk_1','Value':3}", "atk_1", "atk Fighting 0", "has already in"},
    {"{'Opp':1015,'UUID':'atk_1','Value':7}", "atk_1", "atk Fighting 0", "卡牌atk_1 移动失败: 目标区域7未知"},
    {"{'Opp':1015,'UUID':'x','Value':2}", "atk", "1000", "卡牌x 移动失败: 卡牌未找到"},
    {"{'Opp':1015,'UUID':'atk_2','Value':4},{'Opp':1060}", "atk_3", "atk Fighting 1"},
    {"{'Opp':1060}", "atk_3", "atk Fighting 2"},

    {"{'Opp':1020,'Target':['atk_1','atk_4','atk_7','atk_8','def_2'],'Value':5}", "def_2",
     "def Fighting 1 atk 15"},
    {"{'Opp':1020,'Target':['x','atk_1'],'Value':0,'Extra':{'atk_power':4}}", "atk_1",
     "atk Fighting 0 power 4", "Card AT vary card not found"},
    {"{'Opp':1040,'Target':['atk_4','atk_8','def_2'],'Value':-30}", "def_2", "def Fighting 1 hp 70"},
    {"{'Opp':1040,'Target':'atk_7','Value':30}", "atk_7", "atk Cemetery 0 hp 130"},
    {"{'Opp':1040,'Target':'atk_1','Value':'shield5'}", "atk_1", "atk Fighting 0 shield 5"},
    {"{'Opp':1040,'Target':['x','atk_1'],'Value':-1,'Extra':{'hp':10}}", "atk_1", "atk Fighting 0 hp 10",
     "Card HP vary not found"},
    {"{'Opp':1022,'Target':['atk','def'],'Value':-1200}", "def", "-200"},
    {"{'Opp':1022,'Target':'atk','Value':50}", "atk", "1050"},
    {"{'Opp':1022,'Target':'def','Value':0}", "def", "1000"},
    {"{'Opp':1021,'Value':-1}", "def_6", "def Waiting 2 wait 1"},
    {"{'Opp':1021,'Target':['x','atk_6'],'Value':3}", "atk_6", "atk Waiting 2 wait 5"},
    {"{'Opp':1023,'Target':'atk_6','Value':3}", "atk_6", "atk Waiting 2 wait 3"},
    {"{'Opp':1024,'Target':['x','atk_1'],'Value':4}", "atk_1", "atk Fighting 0 race 4"},
    {"{'Opp':1050,'UUID':'x_rune','Value':1}", "atk", "1000", "Rune didn't found!ID:x_rune"},

    {"{'Opp':1104,'UUID':'atk_1','Value':1},{'Opp':1104,'Target':['atk_1','def_1'],'Value':1}", "atk_1",
     "atk Fighting 0 fx_buff_1104"},
    {"{'Opp':1116,'UUID':'atk_1','Value':1},{'Opp':1116,'UUID':'atk_1','Value':0}", "atk_1",
     "atk Fighting 0"},
    {"{'Opp':1105,'UUID':'def_4','Value':1}", "def_4", "def Waiting 0", "not in fighting but inWaiting"},
    {"{'Opp':1101,'UUID':'x','Value':1}", "atk", "1000", "Add debuff to card not found"},
    {"{'Opp':5001,'UUID':'atk_1','Value':3,'Extra':{'buffId':9,'effect':5,'stack':2,'vfx':1}},"
     "{'Opp':5003,'UUID':'atk_1','Value':3,'Extra':{'change':4}}",
     "atk_1", "atk Fighting 0 buff 3x6"},
    {"{'Opp':5001,'UUID':'atk_1','Value':3,'Extra':{'stack':2,'vfx':1}},{'Opp':5002,'UUID':'atk_1','Value':"
     "3}",
     "atk_1", "atk Fighting 0"},
    {"{'Opp':5001,'UUID':'atk_1','Value':3}", "atk_1", "atk Fighting 0", "extra 字段为空"},
    {"{'Opp':5001,'UUID':'x','Value':3}", "atk", "1000", "Error: Card x not found"},
    {"{'Opp':5002,'UUID':'atk_1','Value':0}", "atk", "1000", "Buff ID 0 not valid"},
    {"{'Opp':5002,'UUID':'atk_1','Value':8}", "atk", "1000", "BuffID 不存在: atk_1"},
    {"{'Opp':5003,'UUID':'atk_1','Value':8}", "atk", "1000", "Buff ID 8 stack change 0"},

    {"{'Opp':2000,'UUID':'atk_1','Extra':{'spell_id':101,'vfx':11}}", "atk_1", "atk Fighting 0 lifted"},
    {"{'Opp':2000,'UUID':'atk_1','Extra':{'vfx':11,'dismiss':true}},{'Opp':2000,'UUID':'atk_1','Extra':{'"
     "finish':true}}",
     "atk_1", "atk Fighting 0"},
    {"{'Opp':2000,'UUID':'def_7','Extra':{'vfx':12}},{'Opp':2000,'UUID':'def_8','Extra':{'vfx':12}}", "def",
     "1000"},
    {"{'Opp':2000,'UUID':'def','Extra':{'vfx':13,'cast_counters':{'def':2}}}", "def", "1000 casts 2"},
    {"{'Opp':2000,'UUID':'def','Extra':{'no_cast_fx':true,'cast_counters':{'def':2}}}", "def", "1000"},
    {"{'Opp':2000,'UUID':'atk_rune_1'},{'Opp':2001,'UUID':'atk_rune_1','Target':'def_1','Extra':{'vfx':8}}",
     "atk", "1000"},
    {"{'Opp':2000,'UUID':'x_rune'}", "atk", "1000", "Error: Rune x_rune not found"},
    {"{'Opp':2000,'UUID':'x'}", "atk", "1000", "Error: Card x not found"},
    {"{'Opp':1030,'UUID':'atk_1','Target':['def_1','def']}", "atk_1", "atk Fighting 0"},
    {"{'Opp':1030,'UUID':'x','Target':'def'}", "atk", "1000", "Error: Card x not found"},
    {"{'Opp':37,'Target':['atk','def_1','def_4','def_7','def_8','x']}", "atk", "1000",
     "Card x be attacked not found"},
    {"{'Opp':2001,'Target':'def_1'},{'Opp':0,'Target':'x'},{'Opp':9999}", "atk", "1000"},
};

class BattleActions : public StageTest {
 protected:
  // A hero's hit points, or a card's side, area and place; then whatever is not as it was in the beginning.
  std::string State(std::string_view who) const {
    std::string state;
    // Only a value that differs from the usual one is told, so a change that the row does not
    // expect makes the text longer and fails it.
    const auto note = [&](std::string_view name, const auto& value, const auto& usual) {
      if (value != usual) state += fmt::format(" {} {}", name, value);
    };
    // Three letters can only be a hero, as a card's name goes on after "atk" or "def".
    if (who.size() == 3) {
      const Fighter& side = who == "atk" ? Me() : Him();
      note("casts", side.CastCounter, 0);
      return std::to_string(side.HP) + state;
    }
    const FighterBase::CardData& card = Card(who);
    // The side comes from the card's present owner and not from its name: def_1 sent over with
    // change_side reads "atk Waiting 3".
    const FighterBase& side = *card.currFighter;
    state = fmt::format("{} {}", side.isAttacker() ? "atk" : "def", NameOf(card.status()));
    // A card stands in one row at most and the other rows give a negative index, so the largest is
    // its place. A card in the stock has no place and reads just "atk Instock".
    const int place = std::max(
        {side.GetWaitingCardIndex(&card), side.GetBattleCardIndex(&card), side.GetDeadCardIndex(&card)});
    if (place >= 0) state += fmt::format(" {}", place);
    note("atk", card.currATK, 10);
    note("power", card.atkPower, 0);
    note("hp", card.currHP, 100);
    note("shield", card.currShield, 0);
    note("wait", card.currWait, 0);
    // Cards whose name ends in 3 start with another race than the rest.
    note("race", card.Race, who.ends_with('3') ? "3" : "1");
    // What follows is read off the card's view, which not every card has.
    if (!card.FightCard) return state;
    for (BuffsIcon* icon : card.FightCard->object().AllBelow<BuffsIcon>(true))
      state += fmt::format(" buff {}x{}", icon->buff().buffId, icon->buff().stack);
    if (card.FightCard->cardObject->showHalo) state += " lifted";
    // Counts only when the text begins with a buff effect, so that a passing one alone, such as a
    // floating number, is not taken for part of the state.
    if (const std::string effects = EffectsOn(card.FightCard->object()); effects.starts_with("fx_buff"))
      state += " " + effects;
    return state;
  }

  void PlayAllCases(bool withEffects) {
    window->RecordPlayer->SetPlaySpeed(BattleRecordPlayer::Speed::X4);
    for (const Case& it : kCases) {
      SCOPED_TRACE(it.actions);
      // Each row starts from a fresh stage and a cast counter of 0, so the order of the rows does
      // not matter.
      BuildAnew();
      Him().CastCounter = 0;
      StepFor(0.25);
      // Announced before the action plays, as the line is logged while it does.
      if (!it.logged.empty()) ExpectLogged(std::string(it.logged));
      Play(it.actions);
      // Gives the views half a second to settle before they are compared with the data.
      StepFor(0.5);
      // A state with "fx_" in it names an effect, which cannot appear without its assets, so it is
      // not checked then; the log and the views still are.
      if (withEffects || it.state.find("fx_") == it.state.npos) EXPECT_EQ(State(it.who), it.state);
      ExpectShownAsItIs(Me());
      ExpectShownAsItIs(Him());
    }
  }

  // The log may tell what is wrong with a record. It may not tell of a second completion, or of an exception.
  struct Lenient {
    // Replaces the log listener for as long as the object lives, and the destructor puts the
    // former one back, so a test has to hold it as a local from before it plays anything. A line
    // with one of these fragments passes at any level; every other line must be Info.
    Log::Listener before = Log::Listen([](Log::Level level, std::string_view line) {
      for (std::string_view known : {"Error: ", "卡牌", "旧格式", "Buff", "Rune didn't", " Move Card: "}) {
        if (line.find(known) != line.npos) return;
      }
      EXPECT_EQ(level, Log::Level::Info) << line;
    });
    ~Lenient() { Log::Listen(before); }
  };

  std::string Banners() const {
    std::vector<std::string> all;
    // Each banner becomes its spell and its spot, as in "Warm Soup at Opponent grey". A label
    // counts as grey when the red of its colour is below 1.
    for (auto* banner : window->object().AllBelow<BattleGroundCastEffect>()) {
      all.push_back(fmt::format("{} at {}{}", *banner->labelSpellName->text,
                                SpotName(*banner->object().parent()),
                                banner->labelSpellName->color->r < 1 ? " grey" : ""));
    }
    return Text::Join(all, ", ");
  }
  static std::string SpotName(const Object& spot) {
    // A spot on a card goes by the card's name, any other by the name of the object that holds it,
    // such as "Cemetery".
    if (const auto* card = spot.GetAbove<FightCard>()) return card->object().name();
    return spot.parent()->name();
  }
};

TEST_F(BattleActions, ChangeTheSidesAndShowIt) {
  PlayAllCases(true);
}

TEST_F(BattleActions, NeedNoEffects) {
  // Has to be read before TempAssets takes the folder over. Only the three folders below are
  // linked in, so the assets of effects are not found.
  const auto real = std::filesystem::absolute(Assets::Folder());
  TempAssets assets;
  for (const char* folder : {"texts", "GUI", "Imgs"})
    std::filesystem::create_directory_symlink(real / folder, assets.folder() / folder);
  PlayAllCases(false);
}

TEST_F(BattleActions, CompleteWhenTheirViewsAreDestroyedHalfWay) {
  const Lenient log;
  for (const Case& it : kCases) {
    // From no frame at all to 26, about 0.43 seconds, so that the views vanish at different stages
    // of an action.
    for (const int frames : {0, 2, 6, 14, 26}) {
      SCOPED_TRACE(fmt::format("{} after {} frames", it.actions, frames));
      // Start does not wait for the record, so BuildAnew can take the views away while it plays;
      // Finish then has to see it complete all the same.
      Start(Actions(it.actions));
      StepFor(frames / 60.0);
      BuildAnew();
      Finish();
    }
  }
}

TEST_F(BattleActions, CompleteOnCardsThatAreNotSeen) {
  Him().DeckVisible = false;
  // The stage is built again with his deck hidden, before any card is moved.
  BuildAnew();
  Play("{'Opp': 1015, 'UUID': 'def_1', 'Value': 4}");     // it covers def_7
  for (const char* card : {"def_4", "def_7", "def_8"}) {  // face down, covered, in the stock
    SCOPED_TRACE(card);
    // X becomes the card's name in each of the four actions. Together they must take less than 4
    // seconds, though there may be no view whose animation tells them to go on.
    EXPECT_LT(Play(Text::Replace(
                  "{'Opp': 1020, 'Value': 5, 'Target': 'X'}, {'Opp': 1040, 'Value': -5, 'Target': 'X'},"
                  "{'Opp': 2000, 'UUID': 'X', 'Extra': {'vfx': 1}},"
                  "{'Opp': 2001, 'UUID': 'atk_1', 'Target': 'X', 'Extra': {'vfx': 1}}",
                  "X", card)),
              4);
    // The usual 10 and the 5 from opcode 1020: the numbers change even when the card is not seen.
    EXPECT_EQ(Card(card).currATK, 15);
  }
}

TEST_F(BattleActions, CompleteHoweverTheyAreSpoiled) {
  const Lenient log;
  window->RecordPlayer->SetPlaySpeed(BattleRecordPlayer::Speed::X32);
  // Twenty values, each put in the place of four members, make 80 actions for a row. Among them
  // are names of the wrong kind of thing, a list within a list and numbers too large for 32 bits.
  const Json spoils = Actions(
      "null, '', 'atk', 'def_7', 'atk_4', 'atk_8', 'def_rune_1', 'shield', 'critical', -1, 3, 2.5, 9e30, "
      "99999999999,"
      "true, [], ['def_1', ['def_1', 5]], {}, {'UUID': 'atk_1'},"
      "{'vfx': -4, 'spell_effect': 24, 'spell_slot': 9, 'from': 9, 'hp': [], 'cast_counters': 'x', 'change': "
      "2147483647}");
  for (const Case& it : kCases) {
    Json actions = Json::Array();
    for (const char* member : {"UUID", "Value", "Target", "Extra"}) {
      for (const Json spoil : spoils) {
        // Only the row's first action is used. It is parsed anew each time, so that one spoiled
        // member does not stay for the next.
        Json action = Actions(it.actions)[0];
        action.set(member, spoil);
        // Through text and back, so that no two actions share the same spoiled value.
        actions.push(Json::Parse(action.dump()));
      }
    }
    SCOPED_TRACE(it.actions);
    BuildAnew();
    const int before = BattleAction::Counter;
    Start(actions);
    // Waits for one action after the other, so that the time limit of StepUntil applies to each
    // and not to all 80 together.
    while (!window->RecordPlayer->Finished) {
      const int at = BattleAction::Counter;
      StepUntil([&] { return BattleAction::Counter > at || window->RecordPlayer->Finished; });
    }
    // Each action counts once: fewer would mean that some were skipped, more that one was counted
    // again.
    EXPECT_EQ(BattleAction::Counter - before, static_cast<int>(actions.size()));
  }
}

TEST_F(BattleActions, SpellsAreNamedAtTheirCaster) {
  // The spot depends on the caster. A card in play shows the name on itself, atk_7 at the
  // cemetery, atk_8 in the stock at "Head", and a hero or rune at its side. A dismissed spell is
  // grey for the hero but not for the rune. An id of 0 gives the text for an unknown spell with
  // its effect number, and the last row shows no banner at all.
  constexpr std::pair<std::string_view, std::string_view> kCasts[] = {
      {"'UUID':'atk_2','Extra':{'spell_slot':2,'spell_id':101}", "Land on Its Feet at atk_2"},
      {"'UUID':'atk_2','Extra':{'spell_slot':4,'spell_id':101}", "Trim the Wick at atk_2"},
      {"'UUID':'def_4','Extra':{'spell_effect':10000,'spell_id':101}", "Strike at def_4"},
      {"'UUID':'atk_7','Extra':{'spell_id':102}", "Warm Soup at Cemetery"},
      {"'UUID':'atk_8','Extra':{'spell_id':0,'spell_effect':17}", "未知技能(17) at Head"},
      {"'UUID':'def','Extra':{'spell_id':102,'dismiss':true}", "Warm Soup at Opponent grey"},
      {"'UUID':'atk_rune_1','Extra':{'spell_id':102,'dismiss':true}", "Warm Soup at Myself"},
      {"'UUID':'atk_1','Extra':{'spell_id':102,'spell_effect':-1,'vfx':5}", ""},
  };
  for (const auto& [cast, banner] : kCasts) {
    // Doubled braces come out as single ones, so the row's members end up inside one action.
    Play(fmt::format("{{'Opp':2000,{}}}", cast));
    EXPECT_EQ(Banners(), banner);
    // A banner has to be gone by then, which also keeps it out of the next row.
    StepFor(2.1);
    EXPECT_EQ(Banners(), "");
  }
}

TEST_F(BattleActions, WaitForWhatMustBeSeenAndNoLonger) {
  struct Timing {
    std::string_view action, effects;  // on the table when it has completed
    // Bounds for the seconds that Play reports. The same cast takes 0.6 to 0.7, but only 0.14 to
    // 0.2 when it is dismissed; damage to a card holds the record up for 0.1 at most, damage to a
    // hero for at least 0.5. With 0 and 0 no time may pass.
    double least, most;
  };
  constexpr Timing kTimings[] = {
      {"{'Opp':1030,'UUID':'atk_1','Target':'def_1'}", "fx_attack_weapon", 0.4, 0.6},
      {"{'Opp':2001,'UUID':'atk_3','Target':['def_1','def'],'Extra':{'spell_effect':10000}}",
       "fx_attack_claw fx_attack_claw", 0.4, 0.6},
      {"{'Opp':2001,'UUID':'atk','Target':['def_1','def_2'],'Extra':{'vfx':431}}",
       "fx_skill_431 fx_skill_431", 0.5, 0.7},
      {"{'Opp':2001,'Target':'def_1','Extra':{'vfx':1,'deprecated_spell_log':true}}", "", 0, 0},
      {"{'Opp':2000,'UUID':'atk','Extra':{'vfx':2}}", "fx_skill_2", 0.6, 0.7},
      {"{'Opp':2000,'UUID':'atk','Extra':{'vfx':2,'dismiss':true}}", "fx_skill_2", 0.14, 0.2},
      {"{'Opp':1040,'Target':'def_1','Value':-30}", "fx_floatnumber_damage(-30)", 0, 0.1},
      {"{'Opp':1040,'Target':'def_1','Value':4}", "fx_floatnumber_heal(+4)", 0, 0.1},
      {"{'Opp':1040,'Target':'def_1','Value':'shield5'}", "fx_floatnumber_shield(+5)", 0, 0.1},
      {"{'Opp':1040,'Target':'def_1','Value':0}", "", 0, 0},
      {"{'Opp':1020,'Target':['def_1','def_4'],'Value':3}", "fx_floatnumber_ATup(+3)", 0.05, 0.2},
      {"{'Opp':1022,'Target':'def','Value':-9}", "fx_floatnumber_damage(-9)", 0.5, 0.6},
      {"{'Opp':1015,'UUID':'def_8','Value':3,'Extra':{'from':9}}", "fx_skill_1013", 0.8, 1.1},
      // The blow that kills is still read when its card has gone.
      {"{'Opp':1040,'Target':'def_1','Value':-100},{'Opp':1015,'UUID':'def_1','Value':4}",
       "fx_floatnumber_damage(-100) fx_fall(2)", 0.6, 0.85},
  };
  Play("{'Opp':1023,'Target':['atk_4','atk_5'],'Value':1}");  // no card glows
  for (const Timing& it : kTimings) {
    SCOPED_TRACE(it.action);
    // Two seconds clear away earlier effects, since EffectsOn looks at the whole window here.
    StepFor(2);
    const double seconds = Play(it.action);
    EXPECT_GE(seconds, it.least);
    EXPECT_LE(seconds, it.most);
    EXPECT_EQ(EffectsOn(window->object()), it.effects);
  }
}

TEST_F(BattleActions, CriticalHitsThrob) {
  // Extra can mark a critical hit as plain text or as a member. Only damage throbs: the heal of 9
  // in the last row is marked critical too and stays still.
  for (const auto& [action, throbs] :
       {std::pair{"{'Opp':1022,'Target':'def','Value':-9,'Extra':'critical'}", true},
        {"{'Opp':1022,'Target':'def','Value':-9}", false},
        {"{'Opp':1040,'Target':'def_1','Value':-9,'Extra':{'critical':true}}", true},
        {"{'Opp':1040,'Target':'def_1','Value':9,'Extra':{'critical':true}}", false}}) {
    Play(action);
    StepFor(0.1);
    EXPECT_EQ(window->object().GetBelow<Effect_FloatNumber>()->object().GetBelow<TweenScale>()->enabled(),
              throbs)
        << action;
    // Lets the number vanish, as GetBelow gives just one and must not find the old one in the next
    // row.
    StepFor(2);
  }
}

TEST_F(BattleActions, BringTheirCardIntoView) {
  // The rows share one stage, so a focus can be left over from the row before: def_4 goes to
  // fighting place 3, and when def_5 then goes to the cemetery the focus is still 3. Of two
  // targets, opcode 5 ends with the last in view, def_3 at 2, and opcode 1020 with the first,
  // def_2 at 1.
  for (const auto& [action, focus] :
       {std::pair{"{'Opp':5,'Target':['def_2','def_3']}", 2},
        {"{'Opp':5,'Target':'def_1','Extra':{'spell_effect':24}}", 2},
        {"{'Opp':2000,'UUID':'def_1','Extra':{'spell_effect':25}},{'Opp':2000,'UUID':'def_4'}", 2},
        {"{'Opp':1020,'Target':['def_2','def_3'],'Value':1}", 1},
        {"{'Opp':1015,'UUID':'def_4','Value':3}", 3},
        {"{'Opp':1015,'UUID':'def_5','Value':4}", 3},
        {"{'Opp':1015,'UUID':'def_2','Value':1}", 1},
        {"{'Opp':1060}", 0}}) {
    Play(action);
    EXPECT_EQ(window->BattleAreaFocusIndex, focus) << action;
  }
}

}  // namespace
