/*
 * Lists past ranked fights and replays them. Init asks one of two scripts, depending on the mode,
 * and each row keeps the address of its own replay until it is clicked.
 */
#include "features/arena/rank/BattleRecords.h"

#include "battle/Battle.h"
#include "core/framework/TimeUtil.h"
#include "ui/framework/AskToOpen.h"

namespace {

struct Trend {
  const char *arrow, *colour;
  float turn;
};
constexpr Trend kDown{"icon_arrow_down", "[BE1E00]", -90}, kLevel{"icon_arrow_horiz", "[F0B40A]", 0},
    kUp{"icon_arrow_up", "[32BE3C]", 90};

}  // namespace

void BattleRecordTarget::Init(const Json& entry) {
  using namespace ZFramework::Utilities;
  Show(entry);
  url_ = entry["Url"].text();
  m_labelLevel->text = "LV." + entry["Level"].text();
  m_labelTime->text =
      TimeUtil::Format(TimeUtil::ParseTimeStamp(entry["Time"].integer()), "yyyy-MM-dd HH:mm:ss");
  // The win may come as a boolean or as the text "1"; anything else counts as lost.
  m_objWin = entry["IsWin"] == true || entry["IsWin"].text() == "1";
  m_objLost = !m_objWin;
  // "Rank" is read as a change here, not as a place: -3 picks kDown and shows "[BE1E00]-3" beside
  // an arrow turned by -90 degrees, and 0 picks kLevel.
  const std::int64_t change = entry["Rank"].integer();
  const Trend& trend = change < 0 ? kDown : change > 0 ? kUp : kLevel;
  m_objChange->sprite = trend.arrow;
  m_objChange->object().SetRotation({0, 0, trend.turn});
  m_labelChange->text = trend.colour + entry["Rank"].text();
}

void BattleRecordTarget::OnClickPlay() {
  // Selects the row through onChosen before the replay starts.
  OnClickRecord();
  battle::Watch(url_);
}

Task<> BattleRecords::Init(Mode mode) {
  const auto answer = co_await AskToOpen(
      this, mode == Mode::Season ? "seasonArena.php?do=GetRankRecord" : "record.php?do=GetRankRecord");
  m_list->Init(answer["RankRecord"], [this](BattleRecordTarget& row, const Json& entry, int index) {
    row.Init(entry);
    row.onChosen = {this, [this, index] { selected_.Select(index); }};
    selected_.Show(row, index);
  });
}
