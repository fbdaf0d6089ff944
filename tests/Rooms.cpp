#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

// The rooms of src/. A file may include its own room and those above it in this list.
constexpr std::array<std::string_view, 11> kRooms = {
    "platform/", "core/",    "net/",    "ui/framework/", "data/static/", "data/player/",
    "ui/kit/",   "account/", "battle/", "features/",     "app/"};

// Libraries that only the sources of platform/ know.
constexpr std::array<std::string_view, 8> kLibraries = {"<SDL",     "<curl/",    "<asio", "<simdjson",
                                                        "<pugixml", "<openssl/", "<zlib", "<litehtml"};

static size_t Room(std::string_view path) {
  auto holds = [&](std::string_view room) { return path.starts_with(room); };
  return std::ranges::find_if(kRooms, holds) - kRooms.begin();
}

static std::string_view Feature(std::string_view path) {
  return path.starts_with("features/") ? path.substr(0, path.find('/', 9)) : "";
}

// The rule that a file in src/ breaks with this include, written with its quotes or brackets.
static std::string_view BrokenRule(std::string_view file, std::string_view include) {
  if (include.starts_with('<')) {
    bool library = std::ranges::any_of(kLibraries, [&](auto name) { return include.starts_with(name); });
    if (!library || (file.starts_with("platform/") && file.ends_with(".cpp"))) return "";
    return "only sources of platform/ include this library";
  }

  std::string_view path = include.substr(1, include.find('"', 1) - 1);
  if (Room(file) == kRooms.size()) return "every file of src/ lies in a room";
  if (Room(path) == kRooms.size()) return "an include names its room";
  if (Room(path) > Room(file)) return "a room includes only itself and the rooms above it";
  if (Feature(file).empty() || Feature(path).empty() || Feature(file) == Feature(path)) return "";
  return path.ends_with("/Offers.h") ? "" : "a feature includes only Offers.h of another";
}

TEST(Rooms, RulesTellGoodFromBad) {
  struct Case {
    std::string_view file, include;
    bool allowed;
  };
  for (auto& [file, include, allowed] : {
           Case{"net/GameServer.h", "\"platform/values/Json.h\"", true},
           Case{"net/GameServer.h", "\"net/Answer.h\"", true},
           Case{"net/GameServer.h", "\"data/player/UserData.h\"", false},
           Case{"ui/framework/Window.h", "\"ui/kit/Rewards.h\"", false},
           Case{"ui/kit/Rewards.h", "\"ui/framework/Window.h\"", true},
           Case{"net/GameServer.h", "\"Answer.h\"", false},
           Case{"odd/Thing.h", "\"platform/values/Json.h\"", false},
           Case{"features/shop/Shop.cpp", "\"features/shop/Goods.h\"", true},
           Case{"features/shop/Shop.cpp", "\"features/mail/Offers.h\"", true},
           Case{"features/shop/Shop.cpp", "\"features/mail/Mail.h\"", false},
           Case{"app/Start.cpp", "\"features/mail/Mail.h\"", true},
           Case{"platform/network/Http.cpp", "<curl/curl.h>", true},
           Case{"platform/network/Http.h", "<curl/curl.h>", false},
           Case{"core/Client.cpp", "<SDL2/SDL.h>", false},
           Case{"core/Client.cpp", "<string>", true},
       }) {
    EXPECT_EQ(BrokenRule(file, include).empty(), allowed) << file << " includes " << include;
  }
}

TEST(Rooms, IncludeOnlyWhatTheyMay) {
  for (auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (!entry.is_regular_file()) continue;
    std::string path = entry.path();
    std::ifstream file(path);
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
      if (!line.starts_with("#include ")) continue;
      std::string_view rule = BrokenRule(path.substr(4), line.substr(9));
      if (!rule.empty()) ADD_FAILURE_AT(path.c_str(), number) << line << ": " << rule;
    }
  }
}
