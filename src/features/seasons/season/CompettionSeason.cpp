/*
 * Each page is filled from a fresh server answer when its tab is opened or the window refreshes.
 * Between loads the pages keep the award table, which a claim reads to show what was received, and
 * the flag that the season is over, which bars the way to the map. The awards page writes the
 * unclaimed flag into the main interface and then has the window above redraw its red dot from it.
 * Claiming an award reloads that page.
 */
#include "features/seasons/season/CompettionSeason.h"

#include "core/LanguageSystem.h"
#include "core/framework/FlagText.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/SeasonData.h"
#include "features/campaign/Offers.h"
#include "features/events/Offers.h"
#include "features/hub/Offers.h"
#include "features/palace/Offers.h"
#include "features/seasons/SeasonRules.h"
#include "features/seasons/camps/CooperationPower.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/time/Duration.h"

namespace {

// Shared by the leading rows, the list and the player's own row, so the object built for the
// player must name its points "Score" as well.
constexpr RankKeys kKeys{.score = "Score"};

// Of any season's map: none of them may be loaded yet.
std::string StageName(std::string_view id) {
  // The id alone does not tell its map, so every stage of every map is tried until one matches. An
  // id that no map holds ends in the text for "none".
  for (const auto& [mapId, record] : SeasonData::Instance().DLC_MapStageData) {
    const MapData map(record);
    for (int rank = 0; rank < map.StageCount(); ++rank) {
      const StageData* stage = map.Get(rank);
      if (stage && stage->ID() == id) return stage->Name();
    }
  }
  return Common::FillByKey("none");
}

}  // namespace

void CompettionSeason::OnLoad(Navigation&) {
  ShowRedPoint();
  m_tabs->Choose(0);
}

void CompettionSeason::ShowRedPoint() {
  // NoReceive is text, not a bool: just the exact word "True" shows the dot, and without a main
  // interface it stays hidden.
  m_sprSeasonReawardTip->Show(MainInterface::Instace && MainInterface::Instace->NoReceive == "True");
}

// The pages load on their own and nobody waits for them here. The cooperation page reports failure
// through its result, so this method passes it on to the tabs; the ranks and the awards do that
// themselves.
Task<> CompettionSeason::OnTab(int tab) {
  if (tab == 0) m_objSeasonChallenge->init();
  if (tab == 2) m_objThePinnacle->init();
  if (tab == 3) m_objSeasonAwards->init();
  if (tab == 1 && !co_await m_objCooperationPower->Load({})) m_tabs->AskAgain();
}

Task<> SeasonChallenge::init() {
  // Set before the request, so the banner does not wait for the answer.
  ImgLoader::ShowRemote(m_Texbanner, LanguageSystem::lang() == "en" ? *m_strBannerEn : *m_strBanner);
  const auto answer =
      co_await AskToOpen(object().GetAbove<UIWindow>(), "seasonmapstage.php?do=GetUserMapStages");
  m_Title->text = answer["Title"].text();
  // OverTime is a moment on the clock of Common::Epoch, so 5000 at time 4400 leaves 600. A
  // negative value counts as 0.
  const auto left = TimeLeftOf(std::max<std::int64_t>(answer["OverTime"].integer(), 0) - Common::Epoch());
  // Once set, the flag stays for the life of this page, whatever a later answer says.
  isOver = isOver || left.amount == 0;
  OverTimetxt->text = left.amount == 0
                          ? Common::FillByKey("arcade_10007")
                          : std::to_string(left.amount) +
                                Common::FillByKey(LanguageSystem::lang() == "en" ? left.tip : left.unit);
  SeasonPoint->text = answer["point"].text();
  // The stages must be here before the name is looked up; with an empty table StageName would find
  // nothing and show "none".
  if (SeasonData::Instance().DLC_MapStageData.empty()) co_await SeasonData::Instance().Load();
  CuttentProgress->text = StageName(answer["maxMap"].text());
}

void SeasonChallenge::OnEnterMap() {
  // The end of the season comes first. A map window that is already open is returned to, so that
  // no second one is stacked on top.
  if (isOver)
    AlphaBox::Tell("SeasonActivityOver");
  else if (UISystem::HasWindow(SeasonMapUI::kPath))
    UISystem::BackwardTo(SeasonMapUI::kPath);
  else
    OpenWindow(&SeasonMapUI::LoadMap, "2000", SeasonMapUI::kSeason);
}

void SeasonChallenge::OnRole() {
  CommonRole::Show(1);
}

Task<> SeasonAwards::init() {
  const auto answer = co_await Ask(this, "seasonmapstage.php?do=PointAward");
  if (!answer) {
    object().GetAbove<TabPages>()->AskAgain();
    // PointAward holds something only after an earlier success, so a failed first load skips this.
    if (PointAward) ask::OnLostAct(nullptr);  // what is shown may have been claimed
    co_return;
  }
  // Must come before ShowRedPoint, which reads this value.
  if (MainInterface::Instace) MainInterface::Instace->NoReceive = FlagText(answer["NoReceive"]);
  object().GetAbove<CompettionSeason>()->ShowRedPoint();
  PointAward = answer["PointAward"];
  const auto received = [&](const std::string& threshold) {
    return seasons::IsReceived(answer["Receive"], threshold);
  };
  std::vector<std::string> thresholds;
  for (auto [threshold, awards] : PointAward.members()) thresholds.emplace_back(threshold);
  // Thresholds still to be claimed are brought ahead of those already received.
  seasons::BringForward(thresholds, std::not_fn(received));
  const std::int64_t points = answer["UserPoints"].integer();
  FillGrid(
      m_gridItem, m_pobjSeasonAwardsItem, thresholds,
      [&](SeasonReawardsItem& row, const std::string& threshold) {
        row.m_labTitle->text = fmt::format("[9ef9ff]{}[-]/{}", points, threshold);
        // The threshold is a text key and is compared as a number: 250 points reach "200" but not
        // "1000", which as text would sort before "200".
        row.ShowState(ClaimRow::StateOf(points >= Json(threshold).integer(), received(threshold)), threshold);
        FillGrid(row.m_gridItem, row.m_pobjSeasonAwardsType, PointAward[threshold], &SeasonRewardsType::Init);
      });
}

// The threshold is taken by value, because the coroutine still needs it after the caller's string
// may be gone.
Task<> SeasonAwards::OnReceives(std::string threshold) {
  // The awards are copied before the request, so the box shows what was claimed even if PointAward
  // is replaced meanwhile.
  const auto book = [awards = PointAward[threshold]] { rest::ShowReceived(awards); };
  if (co_await Act(this, "seasonmapstage.php?do=ReceivePointAward", {{"ReceivePoint", threshold}}, book))
    init();
}

Task<> ThePinnacle::init() {
  const auto answer = co_await Ask(this, "seasonmapstage.php?do=Rank");
  if (!answer) co_return object().GetAbove<TabPages>()->AskAgain();
  const Json ranks = answer["Ranks"], mine = answer["UserRank"];
  // The heads go by position in the answer, and a head without an entry is hidden: two entries
  // leave the third one out.
  for (std::size_t i = 0; i < m_heads.size(); ++i) {
    m_heads[i]->object().Show(static_cast<bool>(ranks[i]));
    m_heads[i]->Show(ranks[i], kKeys);
  }
  std::vector<Json> others;
  for (const Json& entry : ranks) {
    // The list goes by the Rank field instead of the position: rank 4 is in, rank 3 is not.
    // Entries without a name are dropped.
    if (entry["NickName"] && entry["Rank"].integer() > 3) others.push_back(entry);
  }
  // The callback owns a copy of the entries, since rows can be filled again after this coroutine
  // has ended.
  m_list->Init(static_cast<int>(others.size()), [others](RankRow& row, int index) {
    row.Show(others[static_cast<std::size_t>(index)], kKeys);
  });
  m_list->ResetPosition();

  const UserInfo& player = *UserData::Info();
  const std::string rank = mine["Rank"].text();
  // The player may be missing from the ranks. Name, level and avatar then come from the local
  // profile, sex becomes "0", and an empty rank is replaced by a text.
  m_mine->Show(Json::Object({{"Rank", rank.empty() ? Common::FillByKey("weishangbang") : rank},
                             {"NickName", mine["NickName"].text(player.NickName())},
                             {"Level", mine["Level"].text(std::to_string(player.Level()))},
                             {"Score", mine["Score"].text()},
                             {"Avatar", mine["Avatar"].text(player.Avatar())},
                             {"Sex", mine["Sex"].text("0")}}),
               kKeys);
  m_mine->ShowSelected(true);
}

void ThePinnacle::OnClickSeasonRankAwards() {
  OpenWindow<SeasonRankAwards>();
}

void ThePinnacle::OnRole() {
  CommonRole::Show(3);
}

void SeasonRankAwards::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  Fill();
}

Task<> SeasonRankAwards::Fill() {
  const auto answer = co_await AskToOpen(this, "seasonmapstage.php?do=RankAward");
  // An answer without a rank is shown as 0.
  mLabRank->text = Common::FillByKey("DLC_MyRank_Txt", {answer["UserRank"].text("0")});
  const Json awards = answer["RankAward"];
  LC->Init(static_cast<int>(awards.size()),
           [awards](PalaceRankAwardItem& row, int index) { row.Init(awards[index]); });
}
