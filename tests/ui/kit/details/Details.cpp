/*
 * Opens the details box for cards, runes, contracts and skins and checks its rows, buttons, links
 * and enlarged picture. The fixture starts a sample server, loads the static tables and then the
 * player's cards and decks from it, since the box draws on all of them. Tests open a box, press
 * its buttons and compare the texts; those about locks and skins also look into the player's
 * lists, which must follow the server even when the box is closed or the lists are replaced
 * meanwhile.
 */
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/DatabaseController.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillData.h"
#include "data/static/SkinDataBase.h"
#include "sample/Server.h"
#include "ui/kit/Kit.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsBox.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/details/DetailSkillItem.h"
#include "ui/kit/details/ShownSkills.h"

namespace {

using Box = CardRuneDetailsWindow;
using Type = Box::ButtonType;
using Texts = std::vector<std::string>;

class Details : public Kit {
 protected:
  Details() {
    // The address has to be set before the first request, which UpdateAll makes.
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
    CardDataBase::Instance().QueryAwakingCard();
    const Task<bool> cards = UserData::RequestUserCards(), decks = UserData::RequestUserCardGroup();
    // QueryAwakingCard hands back nothing to wait for here, so the arrival of the data for card 7
    // serves as the sign that it is done.
    EXPECT_TRUE(StepUntil([&] {
      return !cards.running() && !decks.running() && CardDataBase::Instance().GetAwakingCardDataForID("7");
    }));
  }
  ~Details() override {
    EXPECT_EQ(server.Complaints(), Texts());
    // The player's data is static and would otherwise reach into the next test.
    UserData::Clear();
  }

  // The reference holds only as long as the box does: opening another one may destroy it. The
  // extra 0.3 seconds let the box settle before it is read or tapped.
  Box& Opened(const Box::Opened& opening) {
    EXPECT_TRUE(StepUntil([&] { return !opening.running(); }));
    StepFor(0.3);
    return *opening.result();
  }
  // Lists the shown buttons in the order of the grid, each followed by a space, so one button
  // reads "Lock " and none reads "".
  static std::string Buttons(const Box& box) {
    std::string texts;
    for (Object* button : box.obj_buttonGrid->object().children()) {
      if (button->shown()) texts += *button->Get<Button>()->label()->text + " ";
    }
    return texts;
  }
  // The types count from 1 and the buttons from 0. A type of value 0 would wrap to a huge index,
  // at which at() throws.
  static void Press(const Box& box, Type type) {
    Input::Tap(box.obj_buttons.at(static_cast<std::size_t>(type) - 1)->object());
    StepFor(0.3);
  }
  // "name of the row: skill, locked", from the top down.
  static std::vector<std::string> Skills(const Box& box) {
    std::vector<std::string> rows;
    for (auto* row : box.m_skillRows->AllBelow<DetailSkillItem>(true)) {
      rows.push_back(fmt::format(
          "{}{}", *row->label_name->text,
          row->label_unlockCondition->object().shown() ? " " + row->label_unlockCondition->text() : ""));
    }
    return rows;
  }
  sample::Server server;
};

TEST_F(Details, ACardOfTheTableHasWhatItsLevelUnlocks) {
  Box& box = Opened(Box::ShowBaseCard("1"));
  Save("details-base");
  EXPECT_EQ(*box.label_name->text, "Lantern Apprentice");
  EXPECT_EQ(*box.label_level->text, "0");
  EXPECT_EQ(Buttons(box), "");
  EXPECT_EQ(Skills(box),
            (Texts{"Lamplighter", "Trim the Wick", "Warm Soup From level 5", "Spare Oil From level 10"}));

  // Level 12 is past 5 and 10, so both table skills are unlocked, though the label still says 0.
  // Of "102_0_104" the 0 gives no row; the other two come first and wait for level 15.
  Box& grown = Opened(Box::ShowBaseCard("1", {.level = 12, .spellUltima = "102_0_104", .superWash = 3}));
  EXPECT_EQ(*grown.label_level->text, "0");
  EXPECT_EQ(Skills(grown), (Texts{"Warm Soup From level 15", "Scratch From level 15", "Lamplighter",
                                  "Trim the Wick", "Warm Soup", "Spare Oil"}));
  const auto rows = grown.m_skillRows->AllBelow<DetailSkillItem>(true);
  EXPECT_EQ(*rows.at(0)->label_washtime->text, "Washed: 0   Super: 3   High: 0");
  // The wash counts stand on the first added skill alone, not on the second.
  EXPECT_FALSE(rows.at(1)->label_washtime->object().shown());
  EXPECT_EQ(camera->AllBelow<Box>().size(), 1u);  // the one before has gone
}

TEST_F(Details, AwakeningIsLookedAtStepByStep) {
  Box& box = Opened(Box::ShowUserCard("50004"));
  Save("details-user");
  const Texts own = Skills(box);
  EXPECT_EQ(*box.label_JuexingLevel->text, "Not awakened");
  Input::Tap(*box.btn_RightDetail);
  StepFor(0.2);
  Save("details-awake");
  EXPECT_EQ(*box.label_JuexingLevel->text, "Awakening 1");
  EXPECT_EQ(Skills(box).at(1), "Spare Oil");
  // The steps go round in a circle: left from 1 is not awakened, and left again is the last step,
  // 3. One step right from there leads back to the start.
  for (const char* level : {"Not awakened", "Awakening 3"}) {
    Input::Tap(*box.btn_LeftDetail);
    StepFor(0.2);
    EXPECT_EQ(*box.label_JuexingLevel->text, level);
  }
  // The third awakening replaces the skills in the middle; the first and last rows stay the card's
  // own.
  EXPECT_EQ(Skills(box), (Texts{own.at(0), "Land on Its Feet", "Nine Errands", "Scratch", own.back()}));
  Input::Tap(*box.btn_RightDetail);
  StepFor(0.2);
  EXPECT_EQ(Skills(box), own);
}

TEST_F(Details, WhatIsAskedForInABoxOpensInFrontOfIt) {
  AlphaBox::Tell("agree", {}, UILayer::Layer_MessageBox_Medium);
  StepFor(0.3);
  Opened(Box::ShowBaseCard("2"));
  // The message box below lies on the medium layer, so the details must be placed above it to
  // become the top one.
  Box& box = Opened(Box::ShowUserCard(UserCardInfo({.baseCardId = "7", .ExtraSkills = "101_102"})));
  EXPECT_EQ(UISystem::TopMessageBox(), &box);
  Input::Tap(*box.btn_seasonCardSkill);
  StepFor(0.3);
  EXPECT_EQ(UISystem::TopMessageBox()->object().name(), "FightCooperationPower");
  CardRuneDetailsBox::Open("skill:101");
  StepFor(0.3);
  EXPECT_TRUE(dynamic_cast<CardRuneDetailsBox*>(UISystem::TopMessageBox()));
}

TEST_F(Details, DecksWearANewSkinThoughTheBoxHasGone) {
  Box& box = Opened(Box::ShowBaseCard("2"));
  box.cardSkinManager->OpenCardSkin();
  box.object().AllBelow<CardSkinItem>().front()->Select();  // its own look
  // Makes sure that the skin is 1 beforehand; otherwise the 0 expected below would prove nothing.
  ASSERT_EQ(UserData::CardGroup()->GetUserCardInfo("50005").UserWearSkinId(), 1);
  box.cardSkinManager->EquipCardSkin();
  // No step lies between the request and this, so the answer finds the box gone.
  box.object().DestroyNow();
  ASSERT_TRUE(StepUntil([] { return UserData::Cards()->GetUserCardInfo("50005").UserWearSkinId() == 0; }));
  // Cards and decks keep the skin separately, so both must have changed by the time the first one
  // has.
  EXPECT_EQ(UserData::CardGroup()->GetUserCardInfo("50005").UserWearSkinId(), 0);
}

TEST_F(Details, ALinkedCardLacksTheBonusesOfThePlayers) {
  Box& box = Opened(Box::ShowUserCard("50005"));
  box.OnLinkClicked("card:3");
  // The first entry of the table's attack values is what a card has without the player's level or
  // bonuses.
  EXPECT_EQ(*box.obj_cardruneObjectParent->GetBelow<CardObject>()->label_atk->text,
            std::to_string(CardDataBase::Instance().GetCardForID("3")->AttackArray().front()));
}

TEST_F(Details, TheLockIsWhatWasSent) {
  Box& box = Opened(Box::ShowUserCard("50001"));
  // The button names what a press will do, so "Unlock" means that the card is locked now.
  ASSERT_EQ(Buttons(box), "Unlock ");
  Press(box, Type::Unlock);
  ASSERT_TRUE(StepUntil([&] { return Buttons(box) == "Lock "; }));
  EXPECT_EQ(server.Requests("card.php?do=LockCard").back().fields["Lock"], "0");
  EXPECT_FALSE(UserData::Cards()->GetUserCardInfo("50001").Lock());
  EXPECT_FALSE(UserData::CardGroup()->GetUserCardInfo("50001").Lock());

  // A newer list of cards comes before the answer.
  Press(box, Type::Lock);
  const Task<bool> cards = UserData::RequestUserCards();
  ASSERT_TRUE(StepUntil([&] { return !cards.running() && Buttons(box) == "Unlock "; }));
  // The lock has to be in the list that is current now, not only in the one from which the box was
  // opened.
  EXPECT_TRUE(UserData::Cards()->GetUserCardInfo("50001").Lock());
}

TEST_F(Details, TheLockOutlivesTheBoxAndItsButtonANewerList) {
  Box& box = Opened(Box::ShowUserCard("50002"));
  const Task<bool> cards = UserData::RequestUserCards(), decks = UserData::RequestUserCardGroup();
  // Both lists have been replaced, so the box was opened with a card from lists that are no longer
  // in use.
  ASSERT_TRUE(StepUntil([&] { return cards.done() && decks.done(); }));
  UserData::UpdateCard("50002", 3, 1);  // and they tell of it otherwise
  Press(box, Type::Lock);
  ASSERT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  EXPECT_EQ(Buttons(box), "Unlock ");

  // Called directly and followed at once by the destruction, so the change must be finished
  // without the box.
  box.OnClickButton(static_cast<int>(Type::Unlock));
  box.object().DestroyNow();
  EXPECT_TRUE(StepUntil([] { return !UserData::Cards()->GetUserCardInfo("50002").Lock(); }));
}

TEST_F(Details, EarlierAwakeningsLackWhatLaterOnesHaveTaught) {
  const CardData card(Json::Parse(R"({"CardId": "7", "Skill": "1", "LockSkill1": "2", "LockSkill2": "3"})"));
  const UserCardInfo mine(Json::Parse(R"({"AwakingLevel": "2", "NewSkill1": "11", "NewSkill2": "12"})"));
  const Json steps =
      Json::Parse(R"({"Order": ["1", "2", "3"], "NewSkill1": "11", "NewSkill2": "12", "NewSkill3": "13"})");
  // The player's card stands at awakening 2 with skills 11 and 12. Shown at 1 it must fall back
  // from 12 to the table's 2, and shown at 3 it takes 13 from the steps, as the card itself does
  // not have it yet.
  for (auto [level, expected] : {std::pair{0, "1 2 3 "}, {1, "11 2 3 "}, {2, "11 12 3 "}, {3, "11 12 13 "}}) {
    std::string ids;
    for (const ShownSkill& skill : SkillsOf(card, mine, {.awakening = level, .awakeningSteps = steps}))
      ids += skill.id + " ";
    EXPECT_EQ(ids, expected);
  }
}

TEST_F(Details, AContractLooksEvolvedByTheLevelShown) {
  // A copy that outlives both boxes, since ShowBaseCard is given its address.
  const CardData contract = *CardDataBase::Instance().GetCardForID("10002");
  for (const int level : {15, 10}) {
    Box& box = Opened(Box::ShowBaseCard(&contract, {.level = level}));
    EXPECT_EQ(box.object().GetBelow<CardObject>()->tex_frame->picture()->name(),
              Common::GetCardLargeFramePath("10000", level == 15, true));
    box.object().DestroyNow();
  }
}

TEST_F(Details, ButtonsAreTheCallersAndTheLock) {
  struct Case {
    Type up, down;
    std::string_view buttons;
  };
  // The upper button comes before the lock and the lower one after it. With both given the lock is
  // left out, and Hide removes it as well.
  for (const auto& [up, down, buttons] : {
           Case{Type::Unequip, Type::None, "Take out Lock "},
           Case{Type::None, Type::Equip, "Lock Take "},
           Case{Type::ConfigureSkill, Type::Equip, "Choose skill Take "},
           Case{Type::Hide, Type::Hide, ""},
       }) {
    EXPECT_EQ(Buttons(Opened(Box::ShowUserCard("50002", {.btnUp = up, .btnDown = down}))), buttons);
  }
  // Card data made by hand gets no buttons, even when its id is that of a card the player owns.
  const UserCardInfo madeUp({.userCardId = "50002", .baseCardId = "6", .level = 10});
  EXPECT_EQ(Buttons(Opened(Box::ShowUserCard(madeUp))), "");

  // A Ref, because the press below destroys the box and the test then asks whether it is gone.
  Ref<Box> box = &Opened(Box::ShowUserCard("50002", {.btnUp = Type::Unequip}));
  std::vector<Type> pressed;
  box->onClosed = {Forever, [&](Type type) { pressed.push_back(type); }};
  Input::Tap(box->obj_buttons.at(3)->object());  // the first tap of two
  // No step lies between the two taps, and only the later one may be reported.
  Press(*box, Type::Unequip);
  EXPECT_FALSE(box);
  EXPECT_EQ(pressed, std::vector{Type::Unequip});
}

TEST_F(Details, LinksToCardsStayInTheBox) {
  Box& box = Opened(Box::ShowUserCard("50002", {.btnUp = Type::Unequip}));
  box.OnLinkClicked("keyword:lantern");
  StepFor(0.3);
  ASSERT_TRUE(UISystem::FindMessageBox<CardRuneDetailsBox>());
  // Closes the popup of the keyword before the next link is followed.
  UISystem::FindMessageBox<CardRuneDetailsBox>()->OnClick();
  StepFor(0.3);
  box.OnLinkClicked("card:12");
  EXPECT_EQ(box.baseId(), "12");
  // The caller's button and the lock belonged to the player's card, so they go once a link shows
  // another one.
  EXPECT_EQ(Buttons(box), "");
  box.OnLinkClicked("card:777");
  EXPECT_EQ(*box.label_name->text, "????");
  EXPECT_TRUE(box.object().AllBelow<CardObject>().at(0)->backface);
  EXPECT_EQ(Skills(box), Texts());
}

TEST_F(Details, WhatDoesNotExistLiesOnItsFace) {
  Box& card = Opened(Box::ShowUserCard("1"));
  EXPECT_EQ(*card.label_name->text, "????");
  EXPECT_TRUE(card.object().GetBelow<CardObject>()->backface);
  Save("details-unknown");
  Box& rune = Opened(Box::ShowBaseRune("777"));
  EXPECT_TRUE(rune.object().GetBelow<RuneObject>()->backface);
  EXPECT_FALSE(rune.strengthenBtn->shown());
}

TEST_F(Details, OfRunesAndContracts) {
  Box& rune = Opened(Box::ShowUserRune(UserRuneInfo("1", "3", 3)));
  Save("details-rune");
  const RuneData& base = *RuneDataBase::Instance().GetRuneForID("3");
  EXPECT_EQ(Skills(rune), Texts{base.GetSkill(3)->Name()});
  // The same rune, but asked about for season 99, in which its skill does not apply.
  Box& inBattle = Opened(
      Box::ShowUserRune(UserRuneInfo("1", "3", 3), {.seasonSpecific = 99, .spellDescSpecialMode = true}));
  EXPECT_EQ(Skills(inBattle), Texts{base.GetSkill(3)->Name() + " Rests this season"});

  const CardData& contract = *CardDataBase::Instance().GetCardForID("10002");
  Box& box = Opened(Box::ShowBaseCard(&contract, {.level = 15, .spellUltima = "103"}));
  Save("details-contract");
  // A contract shows the level it was opened with, whereas an ordinary table card opened at level
  // 12 shows 0.
  EXPECT_EQ(*box.object().GetBelow<CardObject>()->label_level->text, "15");
}

TEST_F(Details, TheCardIsEnlargedThenItsPictureAlone) {
  Opened(Box::ShowSkinCard(*SkinDataBase::Instance().GetSkinForID("111")));
  StepFor(0.5);
  Save("details-skin");
  Box& box = Opened(Box::ShowUserCard("50005"));
  const auto tap = [](Vec2 place) {
    // Waits first, so that the change begun by the previous tap is over before this one arrives.
    StepFor(0.4);
    Input::Press(place, 1);
    Input::Release(1);
    StepFor(0.1);
  };
  tap({-380, 100});
  EXPECT_TRUE(box.obj_cardBigParent->shown());
  Save("details-large");
  tap({0, 0});
  Save("details-picture");
  tap({0, 0});
  EXPECT_FALSE(box.obj_cardBigParent->shown());
  tap({-380, 100});
  Input::Key("Escape");
  StepFor(0.1);
  // Escape closes only the enlarged card; the box underneath must stay open.
  EXPECT_FALSE(box.obj_cardBigParent->shown());
  EXPECT_FALSE(box.destroyed);
}

}  // namespace
