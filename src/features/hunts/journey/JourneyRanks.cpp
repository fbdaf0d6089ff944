/*
 * Shows ranking lists of players or legions and the awards for their places. The kind, held in
 * m_type, picks an entry of kLists, and with it the requests and the key of the award list.
 * Switching the tab changes the kind and loads the top, while the other buttons load a list for
 * the current kind or open the award window with it.
 */
#include "features/hunts/journey/JourneyRanks.h"

#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rows/RangeAwardRow.h"

namespace {

using enum award::Type;

// Indexed by JourneyRankKind: Personal is entry 0 and Legion entry 1. A new kind needs its entry
// at the matching position.
const struct {
  const char *top, *mine, *awards, *awardList;
} kLists[] = {
    {"Journey.php?do=GetRandList", "Journey.php?do=GetMyRandList", "Journey.php?do=GetRankRewardList",
     "rankRewardList"},
    {"Journey.php?do=GetLegionRankList", "Journey.php?do=GetMyLegionRankList",
     "Journey.php?do=GetLegionRankRewardList", "legionRewardList"},
};

const auto& ListOf(JourneyRankKind kind) {
  return kLists[static_cast<int>(kind)];
}

}  // namespace

void JourneyRankItem::Init(const Json& entry, JourneyRankKind kind) {
  m_labLeader->Show(kind == JourneyRankKind::Legion);
  if (kind == JourneyRankKind::Personal) return Show(entry, kSmallRankKeys);
  Show(entry, {.uid = "", .name = "legionName", .level = "", .score = "point", .rank = "rank"});
  m_labLeader->text = fmt::format("{}: {}", Common::FillByKey("legionHead"), entry["headName"].text());
  ImgLoader::Show(m_objHeaderTex, Common::GetLegionHeadPath(entry["emblem"].text()));
}

void JourneyRankInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  OnClickTop();
}

void JourneyRankInterface::OnTab(int index) {
  const auto kind = static_cast<JourneyRankKind>(index);
  // The exchange stores the new kind and gives back the old one, so choosing the open tab again
  // loads nothing.
  if (std::exchange(m_type, kind) != kind) OnClickTop();
}
void JourneyRankInterface::OnClickTop() {
  Load(false);
}
void JourneyRankInterface::OnClickMyRank() {
  Load(true);
}

Task<> JourneyRankInterface::Load(bool aroundMe) {
  // Taken before the wait, as a tab click can change m_type while the answer is on its way, and
  // the rows must be drawn for the list that was asked for.
  const JourneyRankKind kind = m_type;
  Form form{{"Amount", 150}};
  if (!aroundMe) form.Add("StartRank", 1);
  const auto answer =
      co_await AskToOpen(this, aroundMe ? ListOf(kind).mine : ListOf(kind).top, std::move(form));
  m_strSelectUdid.Select(std::nullopt);
  m_list->Init(answer["rankList"], [this, kind](JourneyRankItem& row, const Json& entry) {
    row.Init(entry, kind);
    m_strSelectUdid.Show(row, row.uid());
  });
  m_list->ResetPosition();
}

void JourneyRankInterface::SelectRecord(const std::string& uid) {
  // A row without a uid leaves the selection as it was.
  if (!uid.empty()) m_strSelectUdid.Select(uid);
}

void JourneyRankInterface::OnClickAwards() {
  using Awards = JourneyRankAwardInterface;
  const std::string_view path = m_type == JourneyRankKind::Legion ? Awards::kLegionPath : Awards::kPath;
  if (auto* awards = UISystem::CreateWindow<Awards>(path)) awards->Init(m_type);
}

Task<> JourneyRankAwardInterface::Init(JourneyRankKind kind) {
  static const AwardForm kForm{.type = "type",
                               .amount = "value",
                               .id = "id",
                               .count = "value",
                               .shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem},
                               .countText = "x {}",
                               .anyCard = true};
  const auto answer = co_await AskToOpen(this, ListOf(kind).awards);
  m_labPoints->text = answer["point"].text();
  // kForm is static, so the row callback can use it without a capture, even after this coroutine
  // has ended.
  m_list->Init(answer[ListOf(kind).awardList], [](RangeAwardRow& row, const Json& entry) {
    row.ShowPlaces(entry["range"]);
    row.ShowAwards(entry, kForm);
  });
}
