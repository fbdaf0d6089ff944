#include "data/player/BlackList.h"

#include <fmt/format.h>

#include <charconv>

#include "data/player/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/files/Preferences.h"
#include "platform/values/Text.h"

// The list is stored as one text. Each player has "uid_nickname" in it, with its length in UTF-16 units
// before it, two hexadecimal digits: "07123_Bob".
namespace {

constexpr std::size_t kLongest = 0xff;

std::string Key() {
  const std::string server = seams::GameServerID();
  const std::string player = UserData::Uid();  // whom one has blocked is nobody else's business
  return server.empty() ? server : "blacklist_" + server + (player.empty() ? "" : "_" + player);
}

}  // namespace

void BlackList::Load() {
  const std::string key = Key();
  if (key.empty()) return;
  black_list.clear();
  const std::string stored = Preferences::Text(key);
  // Reading ends at a damaged entry; those before it are kept.
  for (std::string_view rest = stored; rest.size() > 2;) {
    std::size_t length = 0;
    if (std::from_chars(rest.data(), rest.data() + 2, length, 16).ptr != rest.data() + 2) return;
    rest.remove_prefix(2);
    const std::string_view entry = Text::CutToUtf16(rest, length);
    if (Text::Utf16Length(entry) != length) return;
    rest.remove_prefix(entry.size());
    const std::size_t end = entry.find('_');
    if (end == entry.npos) continue;
    if (!black_list.emplace(entry.substr(0, end), entry.substr(end + 1)).second) return;
  }
}

void BlackList::Save() const {
  const std::string key = Key();
  if (key.empty()) return;
  std::string stored;
  for (const auto& [uid, nickName] : black_list) {
    const std::string entry = uid + "_" + nickName;
    const std::string_view fitting = Text::CutToUtf16(entry, kLongest);
    stored += fmt::format("{:02X}{}", Text::Utf16Length(fitting), fitting);
  }
  Preferences::SetText(key, stored);
  Preferences::Save();
}

void BlackList::Add(std::string_view uid, std::string_view nickName) {
  if (black_list.emplace(uid, nickName).second) Save();
}
void BlackList::Remove(std::string_view uid) {
  auto found = black_list.find(uid);
  if (found == black_list.end()) return;
  black_list.erase(found);
  Save();
}
void BlackList::Clear() {
  black_list.clear();
  Save();
}

bool BlackList::Contains(std::string_view uid) const {
  if (UserData::Info() && UserData::Info()->UID() == uid) return false;
  return black_list.contains(uid);
}
