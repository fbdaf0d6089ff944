/*
 * Works out what the abyss's windows show and allow, from the service's records: times, the state
 * of layers and runs, changed disturbances, prices and amounts in the shop, and covers over locked
 * products. The functions keep no state of their own and leave the records unchanged, and several
 * build on others, as LayerToFocus does on GetLayerBattleStatus and MostPieces on PiecesLeft.
 */
#include "features/abyss/Rules.h"

#include <cmath>
#include <limits>

#include "core/framework/TimeUtil.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/time/TimeProc.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

namespace abyss {
namespace {

// The length of "2026-01-05T12:00:00"; fractions and the zone follow it.
constexpr std::size_t kUpToSeconds = 19;

std::optional<Clock::Date> DateOf(std::string_view time) {
  return Clock::Read(Text::Replace(time.substr(0, kUpToSeconds), "T", " "));
}

std::string Written(const Clock::Date& date) {
  return TimeUtil::Format(date, "yyyy/MM/dd HH:mm");
}

std::int64_t InstantOf(const Clock::Date& date, std::string_view time) {
  // The search starts behind the seconds, or the hyphens of the date would pass for the sign of an
  // offset.
  const std::size_t zone = time.find_first_of("Z+-", kUpToSeconds);
  if (zone == time.npos) return Clock::FromLocal(date);
  // "+05:30" becomes 530, which the next line turns into 5 * 60 + 30 = 330 minutes; "Z" leaves no
  // digits and gives 0.
  const std::int64_t offset = Text::Whole(Text::Replace(time.substr(zone + 1, 5), ":", "")).value_or(0);
  const std::int64_t minutes = offset / 100 * 60 + offset % 100;
  // Local time is ahead of UTC by a positive offset, so that is subtracted: 12:00+08:00 is 04:00
  // UTC.
  return Clock::FromUtc(date) - (time[zone] == '-' ? -minutes : minutes) * 60'000;
}

}  // namespace

std::string RealmTime(std::string_view time) {
  const auto date = DateOf(time);
  return date ? Written(TimeProc::ToRealmTimeZone(InstantOf(*date, time))) : "";
}

std::string TimeAsWritten(std::string_view time) {
  const auto date = DateOf(time);
  return date ? Written(*date) : "";
}

Entry GetLayerBattleStatus(const AbyssRecordsData& layer, const AbyssLayerInstanceData& run) {
  // Asked before the run, so a layer in any other state is unreachable even if the run is on it.
  if (layer.state() != AbyssRecordsData::Open && layer.state() != AbyssRecordsData::Cleared)
    return Entry::Unreachable;
  if (!run) return Entry::Enter;
  return run.level() == layer.level() ? Entry::Continue : Entry::OtherRunOpen;
}

int LayerToFocus(const AbyssData& season) {
  int index = 0, next = 0;
  for (const auto& layer : season.layers()) {
    if (GetLayerBattleStatus(layer, season.layer_instance()) == Entry::Continue) return index;
    ++index;
    if (layer.state() == AbyssRecordsData::Cleared) next = index;
  }
  // Without a run to continue, this is the layer after the last cleared one. With three layers all
  // cleared, next is 3 and is held to 2; without layers the result is -1.
  return std::min(next, index - 1);
}

bool BlessingIsPending(const AbyssLayerInstanceData& run) {
  // The raw data is asked because all_of also holds for no options: a missing array is not
  // pending, an empty one is.
  return run.OriginalData()["player_buff_options_with_state"].isArray() &&
         std::ranges::all_of(run.player_buff_options_with_state(), &playerBuffOptionsWithState::id);
}

bool ItemsPayRefresh(const AbyssData& season, int itemsOwned) {
  return itemsOwned >= season.item_count() && season.refresh_item_count() < season.item_limit();
}

bool IsBreakThrough(const LayerComplete& summary) {
  return std::ranges::count(summary.records(), int{AbyssRecordsData::Open}, &AbyssRecordsData::state) > 0;
}

int CrystalsObtained(const LayerComplete& summary) {
  int crystals = 0;
  for (const auto& award : summary.awards()) {
    if (award.AwardType() == award::kAbyssCrystals) crystals = award.AwardValue();
  }
  return crystals;
}

DisturbanceChange CompareDisturbances(const std::vector<int>& before, const std::vector<int>& after) {
  DisturbanceChange change;
  for (int id : after) {
    // 121 and 123 share the family 12. From {121} to {123, 305}, before is {121}, after is {123,
    // 305} and the status is Added; an added one has no partner in before, so the lists can differ
    // in length.
    const auto old = std::ranges::find(before, id / 10, [](int it) { return it / 10; });
    if (old == before.end()) {
      change.status = DisturbanceChange::Added;
    } else if (*old == id) {
      continue;
    } else {
      change.status = *old < id ? DisturbanceChange::Raised : DisturbanceChange::Lowered;
      change.before.push_back(*old);
    }
    change.after.push_back(id);
  }
  return change;
}

int PriceOf(const CargoProductsData& product) {
  // A discount of 0 means that there is none.
  return product.price_discount() ? product.price_discount() : product.price_raw();
}

bool IsLocked(const CargoProductsData& product) {
  return product.state() == CargoProductsData::Sealed || product.state() == CargoProductsData::TooDeep;
}

std::optional<int> PiecesLeft(const CargoProductsData& product) {
  // Comes before the test for a limit, so a recall time of 0 leaves nothing even of an unlimited
  // product.
  if (product.recall_time() == 0) return 0;
  if (product.quantity() == 0) return {};
  return std::max(product.quantity() - product.count(), 0);
}

int MostPieces(const CargoProductsData& product, std::int64_t crystals, std::int64_t prayerStones) {
  constexpr int kOfOtherMoney = 20;
  if (IsLocked(product)) return 0;
  if (const auto left = PiecesLeft(product)) return *left;
  const int unit = product.pricing_unit(), price = PriceOf(product);
  if (unit != CargoProductsData::Crystals && unit != CargoProductsData::PrayerStones) return kOfOtherMoney;
  // Also keeps the division below from a zero price.
  if (price <= 0) return 0;
  const std::int64_t money = unit == CargoProductsData::Crystals ? crystals : prayerStones;
  // The quotient is clamped in 64 bits before it is narrowed: 100 crystals at a price of 30 give
  // 3.
  return static_cast<int>(std::clamp<std::int64_t>(money / price, 0, std::numeric_limits<int>::max()));
}

// A slider at 0.3 of 4 means 1.2 and gives 2, while 0 stays 0.
int PiecesAt(float slider, int most) {
  // 7/13 as a float lies a little above seven thirteenths, and still means 7.
  const double exact = double{std::clamp(slider, 0.f, 1.f)} * most, nearest = std::round(exact);
  // The tolerance grows with the value, as the rounding error of a float does.
  const bool whole = std::abs(exact - nearest) <= exact * std::numeric_limits<float>::epsilon();
  return static_cast<int>(whole ? nearest : std::ceil(exact));
}

std::string RemainderTime(int seconds) {
  const auto count = [](int number, const char* unit) {
    return fmt::format("{} {}{}", number, unit, number == 1 ? "" : "s");
  };
  if (seconds >= 86400) return count(seconds / 86400, "day");
  if (seconds >= 3600) return count(seconds / 3600, "hr");
  // The last minute counts as a full one: 59 seconds give "1 min", 7200 give "2 hrs", and 0 or
  // less gives nothing.
  return seconds > 0 ? count(std::max(seconds / 60, 1), "min") : "";
}

std::vector<Cover> CoversOf(std::span<const CargoProductsData> row) {
  std::vector<Cover> covers;
  for (int cell = 0; cell < std::ssize(row); ++cell) {
    if (!IsLocked(row[cell])) continue;
    // A negative depth is raised to 0 so that it cannot be mistaken for kSealed, which is -1.
    const int level = row[cell].state() == CargoProductsData::Sealed ? Cover::kSealed
                                                                     : std::max(row[cell].unlock_level(), 0);
    // A cover grows only while the level is the same and no free cell lies between: depths 5, 5,
    // free, 5 give one cover of two cells and another of one.
    if (covers.empty() || covers.back().level != level || covers.back().first + covers.back().cells != cell)
      covers.push_back({cell, 0, level});
    ++covers.back().cells;
  }
  return covers;
}

}  // namespace abyss
