/*
 * Walks the points shop from the city through an exchange, the ranks and the awards, then builds a
 * single reward row outside any window and feeds it rewards directly to check the name it writes.
 */
#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chopshop/ItemPrefab.h"
#include "platform/scene/Layout.h"
#include "ui/framework/UISystem.h"

namespace {

using ChopShopTour = HubTour;

TEST_F(ChopShopTour, TakesGoodsForPoints) {
  Tap("innerCity");
  Tap("Btn_ChopShopUI");
  Read("40 Point");
  Shoot("chopshop");
  const auto coins = UserData::Info()->Coins();
  Tap("exchange");
  while (UISystem::TopMessageBox()) Back();
  EXPECT_EQ(UserData::Info()->Coins(), coins + 3000);
  // The button is tapped a second time, yet the server has been asked for the reward just once.
  Tap("exchange");
  EXPECT_EQ(Asked("devoteMazeActivity.php?do=GetReward"), 1);
  Tap("ranks");
  Tap("mine");
  Read("Ada Wick");
  Shoot("chopshop-ranks");
  Tap("awards");
  Read("2~10");
  Shoot("chopshop-awards");

  auto& row = Layout::Load("GUI/ChopShop/ItemInfoPrefab")->Create(nullptr).Need<ItemPrefab>();
  // A list without entries and a prop with id 0 both leave the name blank.
  for (const char* reward : {R"({"card": []})", R"({"cardChips": []})", R"({"Prop": [{"PropId": "0"}]})"}) {
    row.Init(Json::Object({{"reward", Json::Parse(reward)}}));
    EXPECT_EQ(*row.m_strlabelName->text, "") << reward;
  }
  row.InitJourney(
      Json::Parse(R"({"status": "0", "point": 9, "reward": {"cardChip": [21], "cardChipNum": [4]}})"));
  EXPECT_TRUE(row.m_strlabelName->text->ends_with("Rootbound Librarian X4"));
  EXPECT_EQ(*row.m_strlabelStatus->text, "Not yet");
  row.Init(Json::Parse(R"({"reward": {"card": [21]}})"));
  EXPECT_EQ(*row.m_strlabelName->text, "Card Rootbound Librarian");
}

}  // namespace
