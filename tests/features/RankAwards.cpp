/*
 * Opens the award windows of several rankings with an award of card 99999, six pieces, and expects
 * the number to be shown although the card is unknown. Five windows get it from a server answer
 * that must be set before they open; two are handed the JSON directly.
 */
#include "Tour.h"
#include "features/arena/rank/RankBattleAwards.h"
#include "features/bosswar/BossWarRanks.h"
#include "features/campaign/Offers.h"
#include "features/chopshop/ChopShopInterface.h"
#include "features/expedition/StarExpeditionRanking.h"
#include "features/hunts/explorers/ExplorersLists.h"
#include "features/palace/PalaceRank.h"
#include "features/seasons/chapters/ChapterAwards.h"
#include "features/seasons/chapters/DreamWarDLC.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

using RankAwardsTour = HubTour;

// Rankings may award cards that are newer than the client's tables.
TEST_F(RankAwardsTour, TellHowManyThereAreOfAnUnknownCard) {
  // The windows are opened through plain function pointers, so the lambdas below cannot capture
  // anything.
  struct Ranking {
    const char *operation, *award;
    void (*open)();
  };
  // The same award is spelt differently by each service. In the devoteMazeActivity answer value is
  // the amount and id the card, whereas in the arena answer value is the card and num the amount.
  for (const auto& [operation, award, open] :
       {Ranking{"arena.php?do=GetRankAwardInfo",
                R"({"Rank": 3, "rankList": [{"type": 7, "value": 99999, "num": 6}]})",
                [] { OpenWindow(&RankBattleAwards::Init, RankBattleAwards::kArena); }},
        {"devoteMazeActivity.php?do=GetRankRewardList",
         R"({"rankRewardList": [{"type": 7, "id": 99999, "value": 6}]})",
         [] { OpenWindow<ChopShopAwardInterface>(); }},
        {"pve.php?do=GetRankAwardInfo",
         R"({"Award": [{"AwardType": 7, "AwardValue": 99999, "AwardNum": 6}]})",
         [] { OpenWindow<RankBattleStarExpeditionAwards>(); }},
        {"SecretLand.php?do=RankAward", R"([{"AwardType": 7, "AwardValue": 99999, "AwardNum": 6}])",
         [] { OpenWindow<ExplorersRankAward>(); }},
        {"palace.php?do=RankAward", R"({"RankAward": [{"type": 7, "value": 99999, "num": 6}]})",
         [] { OpenWindow<PalaceRankAwards>(); }}}) {
    server.SetAnswer(operation, fmt::format(R"({{"data": {}}})", award));
    open();
    Settle();
    EXPECT_TRUE(Seen("x 6")) << operation;
    Back();
  }
  OpenWindow(&BossHonorAwards::Init, 0,
             Json::Parse(R"({"RankAwards": [{"AwardType": 7, "AwardValue": 99999, "AwardAmount": 6}]})"));
  Read("x 6");
  Back();
  // This is static state, set before the window opens.
  DreamWarDLC::m_DLC_Type = SeasonMapUI::kSeason;
  OpenWindow(&RankingAwardDLC::Init,
             Json::Parse(R"({"RankAward": [{"AwardType": 7, "AwardValue": 99999, "AwardNum": 6}]})"));
  // This window writes the number without a space, unlike the others.
  Read("x6");
}

}  // namespace
