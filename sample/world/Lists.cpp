/*
 * Looks up, removes and splits by walking from the front, so the first match counts; Need turns a
 * miss into a Refusal.
 */
#include "sample/world/Lists.h"

#include <algorithm>

#include "sample/Request.h"

namespace sample {

Json Find(const Json& list, std::string_view key, std::string_view value) {
  for (const Json record : list)
    if (record[key].text() == value) return record;
  return {};
}

Json Need(const Json& list, std::string_view key, std::string_view value, const std::string& refusal) {
  const Json record = Find(list, key, value);
  if (!record) throw Refusal(refusal);
  return record;
}

bool Remove(Json list, std::string_view key, std::string_view value) {
  for (std::int64_t i = 0; list[i]; ++i) {
    if (list[i][key].text() != value) continue;
    // Erasing reaches the caller's list, since a Json shares its contents. Items behind move up by
    // one, so the loop must not go on counting.
    list.erase(i);
    return true;
  }
  return false;
}

std::vector<std::string> Pieces(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  while (!text.empty()) {
    const std::string_view piece = text.substr(0, text.find(separator));
    // "7__8" gives "7", "" and "8". The last piece has no separator after it, so min keeps the cut
    // within the text.
    text.remove_prefix(std::min(text.size(), piece.size() + 1));
    if (!piece.empty()) pieces.emplace_back(piece);
  }
  return pieces;
}

}  // namespace sample
