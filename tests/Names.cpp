#include <fmt/format.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "platform/scene/Component.h"

// The linker takes two types of one name for the same, and says nothing. So the sources are read for them.

namespace {

bool IsLetter(char c) {
  return c == '_' || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}

// Words and signs, without comments, literals and lines for the preprocessor.
std::vector<std::string_view> Tokens(std::string_view text) {
  std::vector<std::string_view> tokens;
  const auto past = [&](std::string_view end, std::size_t from) {
    return std::min(text.find(end, from), text.size()) + end.size();
  };
  for (std::size_t at = 0, end; at < text.size(); at = end) {
    const char c = text[at], next = at + 1 < text.size() ? text[at + 1] : ' ';
    end = at + 1;
    if (c == ' ' || c == '\n') continue;
    if (c == '#' || (c == '/' && next == '/')) {
      do end = past("\n", end);
      while (end < text.size() && text[end - 2] == '\\');
    } else if (c == '/' && next == '*') {
      end = past("*/", end);
    } else if (c == 'R' && next == '"') {
      end = past(fmt::format("){}\"", text.substr(at + 2, text.find('(', at) - at - 2)), end);
    } else if (c == '"' || c == '\'') {
      while (end < text.size() && text[end] != c) end += text[end] == '\\' ? 2 : 1;
      ++end;
    } else {
      const bool number = c >= '0' && c <= '9';
      while (IsLetter(c) && end < text.size() && (IsLetter(text[end]) || (number && text[end] == '\'')))
        ++end;
      if (c == ':' && next == ':') ++end;
      tokens.push_back(text.substr(at, end - at));
    }
  }
  return tokens;
}

struct Definitions {
  std::set<std::string> linked;      // types and inline variables that other sources share
  std::set<std::string> components;  // what layouts can name, also in an unnamed namespace
  std::set<std::string> states;      // types of its own that it keeps in the sample game's State<>
};

Definitions DefinedIn(std::string_view source) {
  struct Scope {
    std::string prefix;
    bool shared;
  };
  Definitions found;
  std::set<std::string> types;
  std::vector<Scope> scopes{{"", true}};
  const std::vector<std::string_view> tokens = Tokens(source);
  const auto token = [&](std::size_t at) { return at < tokens.size() ? tokens[at] : ";"; };
  const auto ahead = [&](std::size_t at, std::string_view signs) {
    while (token(at).size() > 1 || signs.find(token(at)[0]) == signs.npos) ++at;
    return at;
  };
  for (std::size_t at = 0; at < tokens.size(); ++at) {
    const std::string_view word = tokens[at];
    if (word == "{") {
      scopes.push_back({scopes.back().prefix, false});
    } else if (word == "}" && scopes.size() > 1) {
      scopes.pop_back();
    } else if (word == "CALLS") {
      const std::string& prefix = scopes.back().prefix;
      found.components.insert(prefix.substr(0, prefix.size() - 2));
    } else if (word == "State" && token(at + 1) == "<") {
      for (std::size_t part = at + 2, end = ahead(at, "(;"); part < end; ++part)
        if (std::string name(token(part)); types.contains(name)) found.states.insert(name);
    } else if (word == "inline" && scopes.back().shared && token(at + 1) != "namespace") {
      const std::size_t end = ahead(at, "=[{(;");
      if (token(end) != "(" && token(end - 1) != "operator" && IsLetter(token(end - 1)[0]))
        found.linked.insert(scopes.back().prefix + std::string(token(end - 1)));
    } else if (word == "namespace" || word == "class" || word == "struct" || word == "enum" ||
               word == "union") {
      if (token(at + 1) == "class") continue;
      std::size_t end = at + 1;
      if (token(end) == "[") end = ahead(end, "];") + 2;
      std::string name;
      while (token(end) == "::" || (IsLetter(token(end)[0]) && (name.empty() || name.ends_with(':'))))
        name += token(end++);
      if (token(end) == "final") ++end;
      if (token(end) == ":") end = ahead(end, "{;");
      if (token(end) != "{") continue;  // only declared, a template's parameter, or a specialisation
      if (word != "namespace") types.insert(name);
      const Scope& outer = scopes.back();
      const bool shared = outer.shared && !name.empty();
      if (shared && word != "namespace") found.linked.insert(outer.prefix + name);
      scopes.push_back(
          {name.empty() ? outer.prefix : outer.prefix + name + "::", shared && word == "namespace"});
      at = end;
    }
  }
  return found;
}

using Sources = std::map<std::string, Definitions>;

const Sources& SourcesIn(const std::string& folder) {
  static std::map<std::string, Sources> folders;
  Sources& sources = folders[folder];
  if (!sources.empty()) return sources;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
    std::ostringstream text;
    text << std::ifstream(entry.path()).rdbuf();
    sources[entry.path()] = DefinedIn(text.view());
  }
  return sources;
}

std::vector<std::string> Clashes(const Sources& sources) {
  std::vector<std::string> clashes;
  std::map<std::string, std::string> linked, components, states;  // the file of each name
  for (const auto& [file, defined] : sources) {
    std::map<std::string, std::string> others;
    for (const std::string& name : defined.linked)
      if (auto [first, fresh] = linked.emplace(name, file); !fresh) others.insert(*first);
    for (const std::string& name : defined.components)
      if (auto [first, fresh] = components.emplace(name, file); !fresh) others.insert(*first);
    // State<> tells types apart by their names, which are alike in all unnamed namespaces.
    for (const std::string& name : defined.states)
      if (auto [first, fresh] = states.emplace(name, file); !fresh) others.insert(*first);
    for (const auto& [name, other] : others)
      clashes.push_back(fmt::format("{} in {} and {}", name, other, file));
  }
  return clashes;
}

TEST(Rooms, NamesThatClashAreToldFromThoseThatDoNot) {
  struct Case {
    std::string_view one, other, clash;
  };
  for (auto& [one, other, clash] : {
           Case{"struct Rank { int a; };", "class Rank final : public Row<1> {};", "Rank"},
           Case{"enum class Kind : int { A };", "template <class T> struct [[nodiscard]] Kind {};", "Kind"},
           Case{"namespace a::b { enum E {}; }", "namespace a { namespace b { union E {}; } }", "a::b::E"},
           Case{"inline constexpr int kRows[] = {1};", "inline const std::array<int, 2> kRows{};", "kRows"},
           Case{"namespace { struct Row { CALLS(Row) }; }", "class Row { CALLS(Row) };", "Row"},
           Case{"int n = 1'000; char c = '{'; struct A {};", "auto t = R\"x({)\")x\"; struct A {};", "A"},
           Case{"namespace { struct Bag {}; } auto& a = game.State<Bag>();",
                "namespace { struct Bag {}; } auto& b = game.State<std::map<int, Bag>>();", "Bag"},
           Case{"namespace { struct Bag {}; } auto& a = game.State<Bag>();", "namespace { struct Bag {}; }",
                ""},
           Case{"struct Bag {}; auto& a = game.State<Bag>();", "auto& b = game.State<Bag>();", ""},
           Case{"namespace arena { class Row { CALLS(Row) }; }", "class Row { CALLS(Row) };", ""},
           Case{"namespace { struct Row {}; }", "struct Row {};", ""},
           Case{"struct A { struct Row {}; }; void F() { struct Row {}; }", "struct Row {};", ""},
           Case{"class Row; // struct Row {};\n#define R \\\n struct Row {};", "struct Row {};", ""},
           Case{"template <> struct Row<int> {};", "template <class T> struct Row {};", ""},
           Case{"inline int Sum(int) { return 0; }", "inline int Sum() { return 0; }", ""},
       }) {
    std::vector<std::string> expected;
    if (!clash.empty()) expected.push_back(fmt::format("{} in one and other", clash));
    EXPECT_EQ(Clashes({{"one", DefinedIn(one)}, {"other", DefinedIn(other)}}), expected) << one;
  }
}

TEST(Rooms, NoTwoThingsHaveOneName) {
  std::set<std::string> clashes;
  for (const char* program : {"tests", "bench"}) {
    Sources sources;
    for (const char* folder : {"src", "sample", program}) sources.merge(Sources(SourcesIn(folder)));
    for (const std::string& clash : Clashes(sources)) clashes.insert(clash);
  }
  for (const std::string& clash : clashes)
    ADD_FAILURE() << clash << ": rename one, or put it into its feature's namespace";
}

TEST(Rooms, LayoutsKnowEveryClassWithCalls) {
  int classes = 0;
  for (const auto& [file, defined] : SourcesIn("src")) {
    for (const std::string& name : defined.components) {
      ++classes;
      EXPECT_TRUE(ComponentKind::Find(name))
          << name << " is not registered: " << file << " needs a source of the same name that includes it";
    }
  }
  EXPECT_GT(classes, 0);
}

}  // namespace
