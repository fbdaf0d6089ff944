/*
 * Holds the rune table and answers lookups by id, by name and by a mask of elements and stars.
 * Build replaces the whole set of records at once, and the lookups read the current set. For
 * filtering, MaskOf turns a rune into flags that GetRunes compares with the wanted ones.
 */
#include "data/static/RuneDataBase.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/DebugLog.h"
#include "core/SortList.h"
#include "net/Seams.h"

namespace {

constexpr std::array<std::string_view, 4> kElements = {"地", "水", "风", "火"};  // ids of texts

unsigned MaskOf(const RuneData& rune) {
  const std::string element = rune.Property();
  const int star = rune.Star();
  unsigned mask = 0;
  // Element "3" shifts 1 by two and gives 4; five stars shift 16 by four and give 256, so such a
  // rune has the mask 260. A value out of range sets no flag.
  if (element.size() == 1 && element >= "1" && element <= "4")
    mask |= RuneMask::Property_1 << (element[0] - '1');
  if (star >= 1 && star <= 5) mask |= RuneMask::Star_1 << (star - 1);
  return mask;
}

}  // namespace

RuneDataBase::RuneDataBase()
    : StaticTable({.copy = "AllRunes", .operation = "rune.php?do=GetAllRune", .list = "Runes"}) {
  LoadCopy();
}

void RuneDataBase::Build(const Json& list) {
  // Records throws on a list with a missing or repeated id, before Replace runs, so the old runes
  // stay.
  runes_.Replace({list, "RuneId"});
  DebugLog::Log(fmt::format("Runes: {}", runes_->size()));
}

const RuneData* RuneDataBase::GetRuneForName(std::string_view name) const {
  // Names have no index, so this walks the list; of runes that share a name, the server's first is
  // found.
  const auto found = std::ranges::find(*runes_, name, &RuneData::RuneName);
  return found == runes_->end() ? nullptr : &*found;
}

Json RuneDataBase::GetRuneDataForID(int id) const {
  // Before the table is loaded a miss is expected, so it is not logged.
  if (!IsLoaded()) return {};
  if (const RuneData* rune = GetRuneForID(fmt::to_string(id))) return rune->OriginalData();
  DebugLog::Log(fmt::format("not find rune, id: {}", id));
  return {};
}

void RuneDataBase::EachRuneInDic(const std::function<void(const RuneData&)>& action) const {
  if (action) std::ranges::for_each(*runes_, action);
}

std::vector<const RuneData*> RuneDataBase::GetRunes(unsigned mask) const {
  SortList<const RuneData*> runes(RuneData::ComparerByStar::Compare);
  for (const RuneData& rune : *runes_) {
    // A rune passes when it has no flag outside the mask, so both its element and its star must be
    // allowed. Mask 4084, all stars and element 4, lets 260 through; mask 4 alone does not,
    // because the star flag 256 is left over.
    if (!(MaskOf(rune) & ~mask)) runes.Add(&rune);
  }
  return runes;
}

std::string RuneDataBase::GetRuneRaceStringId(std::string_view property) {
  // A character below '1' wraps to a huge index, and a text of another length takes the size
  // itself, so one check covers both.
  const auto element = property.size() == 1 ? static_cast<std::size_t>(property[0] - '1') : kElements.size();
  return element < kElements.size() ? seams::FillByKey(kElements[element]) : "";
}

// Implements a function of the seams namespace with this table. Unlike NameOfRune, it tells an
// unknown rune from one whose name is empty.
std::optional<std::string> seams::RuneName(const std::string& id) {
  const RuneData* rune = RuneDataBase::Instance().GetRuneForID(id);
  return rune ? std::optional(rune->RuneName()) : std::nullopt;
}
