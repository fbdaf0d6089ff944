#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <string>

namespace {

std::set<std::string> FunctionsIn(const std::filesystem::path& path) {
  static const std::regex definition(R"(^[\w:<>]+ (?:seams::)?(\w+)\()");
  std::set<std::string> names;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) {
    if (std::smatch found; std::regex_search(line, found, definition)) names.insert(found[1]);
  }
  return names;
}

// A function of the tests takes the place of the client's without a word, and would hide the real one.
TEST(StandIns, GoWhenTheRealOneComes) {
  std::set<std::string> missing;
  for (auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (entry.path().filename() == "StandIn.cpp") missing.merge(FunctionsIn(entry.path()));
  }
  for (const std::string& name : FunctionsIn("tests/net/Features.cpp")) {
    EXPECT_TRUE(missing.contains(name)) << name << " exists by now: take it out of tests/net/Features.cpp";
  }
}

}  // namespace
