/*
 * Takes the equipment window through wearing, forging, melting and making, with the picker as the
 * common step between them. A test enters a tab, chooses pieces in the picker, returns to the page
 * and presses its button; the request sent, the player's balance and the page's labels show the
 * result. Failed and late answers are ordered from the server before the press that meets them.
 * Picker entries are named by position, so "000" means another piece once the filter, the order or
 * the stock has changed.
 */
#include "features/equipment/HeroEquip.h"

#include "features/exchange/TradeTour.h"
#include "sample/battle/Decks.h"

using namespace equipment;

namespace {

constexpr const char *kEquips = "equip.php?do=UserEquip", *kWear = "equip.php?do=SetEquitGroup",
                     *kForge = "equip.php?do=Forge", *kMelt = "equip.php?do=Terminate",
                     *kMake = "equip.php?do=Syn", *kGroup = "equip.php?do=EquipGroupInfo",
                     *kProps = "prop.php?do=GetUserProps", *kLock = "card.php?do=LockCard";

// The weapons, as the picker lists them: 70005, 70004 (an oar at +60 of 100) and 70001.
class EquipTour : public TradeTour {
 protected:
  static void Enter(std::string_view tab = "wearTab") {
    Visit<HeroEquip>("Btn_EquipUI");
    Tap(tab);
    Settle();
  }
  // Goes to the picker and back. Both waits are needed: the entry can be tapped only once the
  // picker is on top, and the caller goes on with the page beneath it. Pages that wear pieces pass
  // their own button in place of the confirming one.
  static void Choose(std::string_view button, std::string_view entry,
                     std::string_view ok = "m_btn_XuanZeQueren") {
    Tap(button);
    Await<SelectEquip>();
    Tap(entry);
    Tap(ok);
    Await<HeroEquip>();
  }
  // Reads the cells of the top window, so the picker must be on top; the result keeps the order in
  // which they are listed.
  static std::string Offered() {
    Items items;
    for (auto* view : UISystem::TopWindow()->object().AllBelow<SelectEquipItem>(true))
      items.push_back(view->data);
    return JoinedIds(items);
  }
};

TEST_F(EquipTour, PiecesArePutOnResonateAndComeOff) {
  Enter();
  Tap("rules");
  Shoot("equip-rules");
  Back();
  Tap("weapon");
  Await<SelectEquip>();
  Tap("m_btn_TiHuan");
  Told("Choose a piece of equipment first.");
  Tap("002");
  Shoot("equip-picker");
  Tap("m_btn_XiangQing");
  Shoot("equip-detail");
  Tap("putOn");
  Await<HeroEquip>();
  EXPECT_EQ(Sent(kWear)["GroupId"], "");

  Choose("accessory", "000", "m_btn_TiHuan");
  // The first request had no group to name and sent an empty id. By now the server's answer has
  // supplied 401, and the second piece joins that group, placed before the weapon.
  EXPECT_EQ(Sent(kWear)["GroupId"], "401");
  EXPECT_EQ(Sent(kWear)["Cards"], "70003_70001");
  const WearPage& page = The<WearPage>();
  EXPECT_EQ(*page.m_objTiHuan.at(0)->skills.at(1)->m_labName->text, "[6fdfff]Night Passage");
  Shoot("equip-worn");
  Tap("Night Passage");
  ExpectTop("SkillResonance");
  Settle();
  EXPECT_TRUE(The<SkillResonance>().skill2->Current->shown() &&
              !The<SkillResonance>().skill1->Current->shown());
  Shoot("equip-resonance");
  Back();

  Choose("weapon", "002", "m_btn_XieXia");
  Choose("accessory", "000", "m_btn_XieXia");
  EXPECT_EQ(Sent(kWear)["Cards"], "");
  EXPECT_EQ(*page.m_objTiHuan.at(2)->m_labelName->text, "");
  Back();
  ExpectTop("InnerCity");
}

TEST(EquipInBattle, WhatIsWornAddsHitPoints) {
  sample::Game game("sample/answers");
  const std::int64_t bare = sample::PlayersDeck(game)["HP"].integer();
  // This changes the sample game's stored answer in place, so the next deck is built with piece
  // 70003 worn. The bare figure has to be taken before it.
  game.Answer("equip.php?do=EquipGroupInfo")["info"]["card"].set("70003", 1);
  EXPECT_EQ(sample::PlayersDeck(game)["HP"].integer(), bare + 700);
}

TEST_F(EquipTour, ThePickerFilters) {
  Enter();
  Tap("weapon");
  Await<SelectEquip>();
  EXPECT_EQ(Offered(), "70005_70004_70001");
  Tap("order");
  Shoot("equip-order");
  Tap("condition_btn_BloodDown");
  EXPECT_EQ(Offered(), "70001_70004_70005");
  Tap("tier");
  Tap("condition_btn_1");
  Tap("names");
  Tap("m_tex_CancelSelectAll");
  Back();
  Tap("names");
  Tap("m_tex_CancelSelectAll");  // what was not confirmed is forgotten
  Tap("m_name_gridItem/m_texName");
  Shoot("equip-names");
  // Tier 1 has already removed 70001, but the tapped name does not count until namesOk is pressed;
  // then 70004 goes too.
  EXPECT_EQ(Offered(), "70004_70005");
  Tap("namesOk");
  EXPECT_EQ(Offered(), "70005");
  Tap("accessories");
  EXPECT_EQ(Offered(), "") << "the tier is kept";
  Tap("weapons");
  EXPECT_EQ(Offered(), "70004_70005") << "the names are not";
  Tap("tier");
  Back();
  ExpectTop("SelectEquip");
}

TEST_F(EquipTour, APieceIsForgedToTheTopAndAdvances) {
  Enter("forgeTab");
  const std::int64_t coins = Coins();
  Choose("forgePage/choose", "001");
  Read("60%");
  Shoot("equip-forge");
  Tap("m_btnDuanzhao");
  Tap("cancel");
  EXPECT_EQ(Asked(kForge), 0);
  Agree("m_btnDuanzhao");
  Told("Well forged!");
  Read("MAX");
  Agree("m_btnJinjie");
  Read("A tier higher!");
  StepFor(0.5);
  Shoot("equip-advanced");
  EXPECT_EQ(The<EquipAdvanced>().m_Tex_NewGet->position().y, -97);
  Tap("close");
  // After the advance the piece stands at 100 of 300: the bonus that filled the first tier is
  // where the second begins.
  Read("+100[FFFFFF]/300");
  EXPECT_EQ(Coins(), coins - 4000);
  EXPECT_EQ(UserData::Info()->DragonGlass(), 11);

  Tap("forgePage/choose");
  Await<SelectEquip>();
  Tap("order");
  Tap("condition_btn_BloodDown");
  Tap("m_btn_XuanZeQueren");  // it is still the one in question
  Await<HeroEquip>();
  EXPECT_EQ(Sent("equip.php?do=ForgeInfo")["UserCardId"], "70004");

  Tap("forgePage/choose");
  Await<SelectEquip>();
  Tap("accessories");
  Tap("000");
  Tap("m_btn_XuanZeQueren");
  Await<HeroEquip>();
  // This accessory cannot rise any further, so the page shows the notice in place of the cost and
  // turns the advance button off.
  EXPECT_TRUE(Seen("m_objMaxLevel") && !Seen("m_objCost"));
  EXPECT_FALSE(*Seen("m_btnJinjie")->Get<Button>()->interactable);
}

TEST_F(EquipTour, NoFailureLocksTheForgeOrShowsTheWrongPrice) {
  Enter("forgeTab");
  Choose("forgePage/choose", "002");
  FailNext(kEquips);  // and, below, once more
  for (const char* failing : {kForge, kEquips}) {
    FailNext(failing);
    Agree("m_btnDuanzhao");
    while (UISystem::TopMessageBox()) Back();
    // A loading state left behind by either failure would block the presses that follow.
    EXPECT_FALSE(UISystem::inLoading()) << failing;
  }
  Tap("m_btnDuanzhao");
  EXPECT_FALSE(UISystem::TopMessageBox()) << "the price was that of the last forging";
  FailNext("equip.php?do=ForgeInfo");
  Tap("forgePage/choose");
  Await<SelectEquip>();
  Tap("000");
  Tap("m_btn_XuanZeQueren");
  Told(kRefusal);
  // Without an answer for the new piece the old price must not stay on the page. The first press
  // therefore opens no box to agree to, and the next one finds a price and forges.
  EXPECT_EQ(*The<ForgePage>().m_label_BloodValue->text, "");
  Tap("m_btnDuanzhao");
  EXPECT_FALSE(UISystem::TopMessageBox()) << "there was no price";
  Agree("m_btnDuanzhao");
  Told("Well forged!");
}

TEST_F(EquipTour, WhatIsNeitherWornNorLockedIsMelted) {
  Enter();
  Choose("weapon", "002", "m_btn_TiHuan");
  Tap("meltTab");
  Tap("m_btnRoulian");
  Told("Choose a piece of equipment first.");
  Tap("meltPage/choose");
  Await<SelectEquip>();
  EXPECT_EQ(Offered(), "70005_70004");
  for (const char* entry : {"000", "001"}) {
    Tap(entry);
    Tap("m_btn_XuanZhong");
  }
  Tap("m_btn_SuoDing");
  Told("Take it out before you lock it.");
  Shoot("equip-melt-picker");

  Tap("armours");
  Tap("000");
  Tap("m_btn_XuanZhong");
  Told("This piece is locked.");
  FailNext(kLock);
  Tap("m_btn_QuXiaoSuoDing");
  Told(kRefusal);
  EXPECT_FALSE(Seen("m_btn_SuoDing")) << "it is still locked";
  Tap("m_btn_QuXiaoSuoDing");
  EXPECT_EQ(Sent(kLock)["Lock"], "0");
  EXPECT_TRUE(Seen("m_btn_SuoDing"));
  Tap("m_btn_XuanZhong");
  Tap("m_btn_XuanZeQueren");
  Await<HeroEquip>();
  EXPECT_EQ(*The<MeltPage>().m_label_longjinNum->text, "9");
  Shoot("equip-melt");

  // Tapping a piece on the page takes it out of the choice again, so the oar, 70004, is spared and
  // two of the three chosen pieces are sent.
  Tap("Oar of Argument");
  FailNext("equip.php?do=UserEquip");  // the pieces are melted all the same
  Agree("m_btnRoulian");
  Told("Melted down.");
  EXPECT_EQ(Sent(kMelt)["UserCardIds"], "70005_70002");
  EXPECT_EQ(UserData::Info()->DragonGlass(), 21);
  EXPECT_EQ(*The<MeltPage>().m_label_longjinNum->text, "0");
  // The list could not be fetched again, so the two melted pieces must have been removed from the
  // player's own copy.
  EXPECT_EQ(JoinedIds(AllOwned()), "70004_70003_70001");
}

TEST_F(EquipTour, AChosenPieceThatIsLockedAfterAllIsNotMelted) {
  Enter("meltTab");
  Tap("meltPage/choose");
  Await<SelectEquip>();
  for (const char* step : {"000", "m_btn_XuanZhong", "001", "m_btn_XuanZhong", "m_btn_XuanZeQueren"})
    Tap(step);
  Await<HeroEquip>();
  Tap("meltPage/choose");
  Await<SelectEquip>();
  // Piece 70005 is released and locked, but Back discards the release and leaves it chosen. The
  // lock itself has already taken effect, so melting has to check it again and sends 70004 alone.
  for (const char* step : {"000", "m_btn_QuXiaoXuanZhong", "m_btn_SuoDing"}) Tap(step);
  Back();  // which keeps the earlier choice
  Await<HeroEquip>();
  server.Next(sample::Fault::Late, kEquips);
  Agree("m_btnRoulian");
  EXPECT_EQ(Sent(kMelt)["UserCardIds"], "70004");
  Told("Melted down.");
  Tap("meltPage/choose");
  Await<SelectEquip>();
  EXPECT_EQ(Offered(), "70005_70001") << "without the melted one";

  for (const char* step : {"001", "m_btn_XuanZhong", "m_btn_XuanZeQueren"}) Tap(step);
  Await<HeroEquip>();
  // The list held back since the melting arrives now, after 70001 has been chosen. Renewing the
  // pieces must not empty that choice.
  server.Release();
  StepFor(1);
  EXPECT_NE(*The<MeltPage>().m_label_longjinNum->text, "0") << "late news leave the choice";
  Tap("meltPage/choose");
  Await<SelectEquip>();
  for (const char* step : {"001", "m_btn_QuXiaoXuanZhong", "m_btn_XuanZeQueren"}) Tap(step);
  Await<HeroEquip>();
  EXPECT_EQ(*The<MeltPage>().m_label_longjinNum->text, "0");
}

TEST_F(EquipTour, NothingIsPutOnMeltedOrMadeByAGuess) {
  Enter();
  Choose("weapon", "002", "m_btn_TiHuan");
  Tap("accessory");
  Await<SelectEquip>();
  Tap("000");
  FailNext(kGroup);
  Tap("m_btn_TiHuan");
  Told(kRefusal);
  const int asked = Asked(kGroup);
  // The failed answer leaves the worn group unknown, so the tab asks again, but two quick presses
  // make one request. The armour that follows is added to all that is worn, including the
  // accessory whose confirmation was lost.
  for (int press = 0; press < 2; ++press) Tap("wearTab");
  EXPECT_EQ(Asked(kGroup), asked + 1);
  Choose("armour", "000", "m_btn_TiHuan");
  EXPECT_EQ(Sent(kWear)["Cards"], "70002_70003_70001");

  FailNext(kGroup);
  Tap("meltTab");
  Told(kRefusal);
  Tap("meltPage/choose");
  Await<SelectEquip>();
  EXPECT_EQ(Offered(), "70005_70004") << "without the weapon that is worn";
  Back();
  Await<HeroEquip>();

  FailNext(kProps);
  Tap("makeTab");
  Told(kRefusal);
  Tap("makePage/choose");
  Await<SelectEquip>();
  // The tip marks a piece that can be made, which depends on the materials. Seeing it means that
  // the refused list of props has been fetched after all.
  EXPECT_TRUE(Seen("000/m_texTip"));
}

TEST_F(EquipTour, APieceIsMadeWhileTheMaterialsLast) {
  Enter("makeTab");
  const std::int64_t coins = Coins();
  Tap("makePage/choose");
  Await<SelectEquip>();
  EXPECT_TRUE(Seen("000/m_texTip") && !Seen("001/m_texTip"));
  Tap("000");
  Tap("m_btn_XuanZeQueren");
  Await<HeroEquip>();
  Shoot("equip-make");
  Agree("m_btnZhuzhao");
  Told("The new piece is yours.");
  EXPECT_EQ(Coins(), coins - 8000);
  EXPECT_EQ(AllOwned().at(0).Name(), "Brass Storm Lantern");
  EXPECT_EQ(AllOwned().size(), 6u);

  // The first piece used up the materials. The second attempt is turned down on the page, before a
  // request is sent.
  Tap("m_btnZhuzhao");
  Told("You do not have enough of this item.");
  EXPECT_EQ(Asked(kMake), 1);
}

}  // namespace
