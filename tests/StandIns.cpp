#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <string>

// Stand-ins for features that do not exist yet would hide the real ones without a word: a class of the same
// name, or a function of the tests that takes the place of the client's.

namespace {

std::set<std::string> NamesIn(const std::filesystem::path& path, const std::regex& declaration) {
  std::set<std::string> names;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) {
    if (std::smatch found; std::regex_search(line, found, declaration)) names.insert(found[1]);
  }
  return names;
}

TEST(StandIns, GoWhenTheRealOneComes) {
  const std::regex classes(R"(^(?:class|struct) (\w+)(?: final)?(?: :| \{))");
  const auto standIns = NamesIn("src/app/NotYet.h", classes);
  for (auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (entry.path().extension() != ".h" || entry.path().filename() == "NotYet.h") continue;
    for (const std::string& name : NamesIn(entry.path(), classes)) {
      EXPECT_FALSE(standIns.contains(name))
          << entry.path() << " has " << name << ": take it out of src/app/NotYet.h";
    }
  }
  const std::regex functions(R"(^[\w:<>]+ (\w+)\()");
  const auto missing = NamesIn("src/app/NotYet.cpp", functions);
  for (const std::string& name : NamesIn("tests/net/Features.cpp", functions)) {
    EXPECT_TRUE(missing.contains(name)) << name << " exists by now: take it out of tests/net/Features.cpp";
  }
}

}  // namespace
