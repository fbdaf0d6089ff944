/*
 * Fills in the testers' battle form, starts a fight and compares the JSON sent to the battle
 * service with what was typed. Open reaches the form through the testers' panel. Closing the
 * window stores both players' forms, and opening it again must bring them back. The second test
 * downloads the tables first, which needs a sign-in with the account set on the window.
 */
#include "features/gm/LocalBattleLoader.h"

#include "Tour.h"
#include "battle/flow/BattleGroundBase.h"
#include "features/gm/GMTool.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "ui/framework/UISystem.h"

namespace {

class LocalBattleTour : public Tour {
 protected:
  // From the testers' panel.
  static LocalBattleLoader& Open() {
    Input::Key("`");
    StepFor(0.2);
    for (Button* button : Stage::Find<GMTool>()->object().AllBelow<Button>())
      if (button->label() && *button->label()->text == "Test battle") Input::Tap(button->object());
    StepFor(0.2);
    // The same key closes the panel again, so that the form is the top window for the taps that
    // follow.
    Input::Key("`");
    ExpectTop("LocalBattleLoader");
    Settle();
    return *UISystem::FindWindow<LocalBattleLoader>();
  }
};

TEST_F(LocalBattleTour, FightsWhatWasTypedAndKeepsIt) {
  EnterHub();
  // The stored text breaks off in the middle, so it cannot be parsed; the form must open empty
  // rather than fail.
  Preferences::SetText("local_battle_player_def", "{\"HP\": 7");
  LocalBattleLoader& window = Open();
  EXPECT_EQ(*window.formDEF->inputHP->text, "");
  const std::string service = fmt::format("127.0.0.1:{}", server.port());
  window.inputServiceURL->text = service;
  window.inputSeason->text = "soon";
  PlayerForm& form = *window.formATK;
  form.inputHP->text = "4 000";
  form.inputHeroSpells->text = "132, 128";
  form.inputContracts->text = "10002";
  // Switches the defender off, which is why his lists are sent as null and his HP as 0.
  Tap("formDEF/checkEnabled");
  // A word and an empty entry are both refused before anything is sent, so no battle has been
  // asked for after the loop.
  for (const char* wrong : {"12,x", "12,,36"}) {
    form.inputCards->text = wrong;
    Tap("Start");
    Read("must be whole numbers");
    Back();
  }
  EXPECT_EQ(Asked("/battle"), 0);

  // The part after the underscore becomes SkillNew, so 12_115 is card 12 with skill 115 and 36 has
  // none. Cards and contracts are both numbered from 10001. Blanks are dropped here and in "4
  // 000", but kept in the hero spells.
  form.inputCards->text = "12_115, 36";
  Shoot("local-battle");
  Tap("Start");
  ExpectTop("BattleGround");
  const sample::Fields sent = Sent("/battle");
  EXPECT_EQ(sent["timeout"] + " " + sent["season"], "30 0");
  EXPECT_EQ(Json::Parse(sent["atk"]), Json::Parse(R"({
    "Uid": 1001, "NickName": "进攻方", "Sex": 0, "Avatar": 2, "Level": 100, "HP": 4000, "RemainHP": 4000,
    "Auto": false, "no_shuffle": true, "Runes": [], "HeroSpells": ["132", " 128"],
    "Cards": [{"UserCardId": 10001, "CardId": 12, "Level": 15, "SkillNew": "115", "Evolution": 1},
              {"UserCardId": 10002, "CardId": 36, "Level": 15, "SkillNew": null, "Evolution": 1}],
    "Contracts": [{"UserCardId": 10001, "CardId": 10002, "Level": 15, "SkillNew": null, "Evolution": 1,
                   "ContractCondition": 0}]})"));
  EXPECT_EQ(Json::Parse(sent["def"]), Json::Parse(R"({
    "Uid": 1002, "NickName": "防守方", "Sex": 0, "Avatar": 2, "Level": 100, "HP": 0, "RemainHP": 0, "Auto": true,
    "no_shuffle": true, "Cards": null, "Runes": null, "Contracts": null, "HeroSpells": null})"));

  const BattleGroundBase& fight = *UISystem::FindWindow<BattleGroundBase>();
  StepUntil([&] { return fight.InManualControlling; });
  // One round by hand sends the first /continue, and switching to automatic sends the second,
  // which plays the fight to its end.
  Tap("m_pobjManualButton");
  EXPECT_FALSE(fight.IsBattleFinished());
  Tap("m_pobjAutoButton");
  StepUntil([&] { return fight.IsBattleFinished(); });
  EXPECT_EQ(Asked("/continue"), 2);
  Back();
  Tap("sure");
  ExpectTop("LocalBattleLoader");
  Tap("formATK/checkEnabled");
  Tap("close");

  const LocalBattleLoader& again = Open();
  EXPECT_EQ(*again.inputServiceURL->text, service);
  // Cards come back without the blank, and the contract with its condition written out, "_0",
  // although none was typed.
  EXPECT_EQ(*again.formATK->inputCards->text, "12_115,36");
  EXPECT_EQ(*again.formATK->inputContracts->text, "10002_0");
  EXPECT_FALSE(again.formATK->Enabled);
  Tap("formATK/inputCards");
  // A form that is switched off must not take the focus.
  EXPECT_FALSE(TextInput::Focused());
}

TEST_F(LocalBattleTour, SignsInForTheTables) {
  LocalBattleLoader& window = Open();
  window.localBattleAccountName = "tester";
  window.localBattleAccountPassword = "word";
  FailNext("card.php?do=GetAllCard");
  Tap("Update tables");
  // One refused table fails the whole update. The player sees the server's refusal first and the
  // general message after it, so two boxes have to be closed.
  Read(kRefusal);
  Back();
  Read("获取静态数据失败!");
  Back();

  Tap("Update tables");
  Settle();
  // The second attempt signs in anew instead of relying on the first.
  EXPECT_EQ(Asked("login.php?do=PassportLogin"), 2);
  for (PlayerForm* form : {&*window.formATK, &*window.formDEF}) {
    form->inputHP->text = "900";
    form->inputCards->text = "1";
  }
  Tap("Start");
  ExpectTop("BattleGround");
  Read("防守方");
}

}  // namespace
