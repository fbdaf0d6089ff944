/*
 * Checks three small tables: skins, equipment and items. The first two lean on the cards, since a
 * card's own look counts as its first skin and equipment is picked out of the card list. The
 * fixture is TableTest itself, so each test starts with the sample tables; two of them then set
 * answers of their own and fetch again.
 */
#include "data/static/SkinDataBase.h"

#include "data/static/EquipDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/TableTest.h"

namespace {

using SmallTables = TableTest;

TEST_F(SmallTables, ACardsOwnLookIsItsFirstSkin) {
  const SkinDataBase& skins = SkinDataBase::Instance();
  const auto* cat = skins.GetSkinDatasForCardID("2");
  ASSERT_TRUE(cat);
  std::string names;
  for (const SkinData* skin : *cat)
    names += fmt::format("{} {} +{}|", skin->SkinId(), skin->SkinName(), skin->AddHP());
  EXPECT_EQ(names, "0 Dockside Cat +0|1 Captain Whiskers +30|2 Cat of Ash +50|");
  EXPECT_EQ(cat->front()->SkinStory(), "The look it has always had.");
  // The lookup id here is the card's id followed by the skin's: card 2 with skin 2 is "22", and
  // its own look is "20".
  EXPECT_EQ(skins.GetSkinForID("22"), cat->back());
  EXPECT_EQ(skins.GetSkinForID("20"), cat->front());
  EXPECT_EQ(skins.GetSkinForID("29"), nullptr);
  EXPECT_EQ(skins.GetSkinDatasForCardID("1"), nullptr);
  int all = 0;
  skins.EachSkinInDic([&](const SkinData&) { ++all; });
  EXPECT_EQ(all, 7);
}

TEST_F(SmallTables, EquipmentLivesAmongTheCards) {
  EquipDataBase& equipment = EquipDataBase::Instance();
  const EquipData* compass = equipment.GetForEquipId("5");
  ASSERT_TRUE(compass);
  // Equipment 5 is card 20000 + 5.
  EXPECT_EQ(compass->CardId(), "20005");
  EXPECT_EQ(compass->ImageId(), "5");
  EXPECT_EQ(compass->maxExp(), "700");
  EXPECT_EQ(compass, equipment.GetEquipForCardId("20005"));
  for (const char* id : {"", "x", "999"}) EXPECT_EQ(equipment.GetForEquipId(id), nullptr) << id;
  EXPECT_EQ(EquipData(Json::Parse(R"({"LevelExp": "1_5"})")).maxExp(), "");

  server.SetAnswer(
      "card.php?do=GetAllCard",
      R"({"data": {"Cards": [{"CardId": 20100}, {"CardId": 20999}, {"CardId": 20007}, {"CardId": 21000}]}})");
  EXPECT_TRUE(Update(true));
  std::string ids;
  for (const EquipData* equip : equipment.GetAllEquip()) ids += equip->EquipId() + " ";
  // Cards 20100 and 21000 do not count as equipment, and the other two come in ascending order.
  // The answer names no equipment id, so EquipId gives the card's.
  EXPECT_EQ(ids, "20007 20999 ");
}

TEST_F(SmallTables, ItemsMayQuoteTheirNumbers) {
  // The price arrives with quotation marks inside the text and still reads as 120, while a type
  // that is no number reads as 0.
  server.SetAnswer("prop.php?do=GetAllProp",
                   R"({"data": {"Props": [{"PropId": 7, "Price": "\"120\"", "Type": "x", "MaxNum": 3}]}})");
  EXPECT_TRUE(Refresh(PropDataBase::Instance()));
  const PropData& prop = *PropDataBase::Instance().GetPropDataForID("7");
  EXPECT_EQ(prop.Price(), 120);
  EXPECT_EQ(prop.Type(), 0);
  EXPECT_EQ(prop.MaxNum(), 3);
  EXPECT_EQ(PropDataBase::Instance().GetPropForID("7")["PropId"].text(), "7");
  EXPECT_FALSE(PropDataBase::Instance().GetPropForID("1"));

  // The planned failure takes away the loaded state, so that checkNetGetProps has a reason to ask.
  // Once the items are loaded, the second call must send nothing.
  server.Next(sample::Fault::Failure3, "prop.php?do=GetAllProp");
  EXPECT_FALSE(Refresh(PropDataBase::Instance()));
  CloseBox();
  PropDataBase::Instance().checkNetGetProps();
  EXPECT_TRUE(StepUntil([] { return PropDataBase::Instance().IsLoaded(); }));
  const std::size_t asked = server.Requests("prop.php?do=GetAllProp").size();
  PropDataBase::Instance().checkNetGetProps();
  EXPECT_EQ(server.Requests("prop.php?do=GetAllProp").size(), asked);
}

}  // namespace
