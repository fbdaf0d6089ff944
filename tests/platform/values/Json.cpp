/*
 * Puts Json values through parsing, reading one kind as another, writing, changing and comparing.
 * A Json is a view that shares its data, so a change made through one is seen through the others,
 * and a part stays usable when the rest is let go; several tests depend on that sharing and check
 * it through dump(). Reading what is absent gives an Absent value or the default passed in, while
 * broken text and impossible changes throw JsonError. The tests of memory work by crashing, or by
 * leaving something for a leak check, when a rule is broken.
 */
#include "platform/values/Json.h"

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <limits>
#include <string>
#include <thread>
#include <vector>

namespace {

// The same fields come as text in the first card and as numbers in the second, so that both have
// to read alike.
const char* const kAnswer =
    R"({"status":1,"data":{"Cards":[{"CardId":"12","Level":"3","Atk":[100,120.5]},)"
    R"({"CardId":13,"Level":4,"Name":"\u6d4b\u8bd5 \"x\""}],"Coins":250,"Gifts":[]}})";

// Returns the message of the failure, or "none" for a text that parses, which no expected place
// matches.
std::string Fault(std::string_view text) {
  try {
    Json::Parse(text);
  } catch (const JsonError& error) {
    return error.what();
  }
  return "none";
}

}  // namespace

TEST(Json, ReadsAnAnswer) {
  const Json answer = Json::Parse(kAnswer);
  const Json cards = answer["data"]["Cards"];
  ASSERT_EQ(cards.size(), 2u);
  EXPECT_EQ(cards[0]["CardId"].text(), "12");
  EXPECT_EQ(cards[1]["CardId"].text(), "13");
  EXPECT_EQ(cards[0]["Level"].integer() + cards[1]["Level"].integer(), 7);
  EXPECT_EQ(cards[0]["Atk"][1].real(), 120.5);
  EXPECT_EQ(cards[1]["Name"].text(), "测试 \"x\"");
  EXPECT_TRUE(answer["data"].has("Coins"));
  // Each step into something missing gives another absent value, so a long path needs no checks on
  // the way.
  EXPECT_FALSE(answer["data"]["Nothing"]["further"][3]);
  EXPECT_EQ(cards[2].kind(), Json::Kind::Absent);
  EXPECT_EQ(cards[-1].kind(), Json::Kind::Absent);
}

TEST(Json, LoopsOverItemsAndMembers) {
  std::vector<std::string> seen;
  for (Json card : Json::Parse(kAnswer)["data"]["Cards"]) seen.push_back(card["CardId"].text());
  for (auto [key, value] : Json::Parse(kAnswer)["data"].members()) {
    // A number has size 0, hence Coins0 although its value is 250.
    seen.push_back(std::string(key) + std::to_string(value.size()));
  }
  EXPECT_EQ(seen, (std::vector<std::string>{"12", "13", "Cards2", "Coins0", "Gifts0"}));
  for (auto [key, value] : Json::Parse("[]").members()) FAIL() << key;

  Json shrinking = Json::Array({1, 2, 3, 4});
  int rounds = 0;
  // The size is looked at again in each round: index 0 gives 1, index 1 gives 3 of [2,3,4], and
  // index 2 is past the end of [3,4].
  for (Json item : shrinking) {
    shrinking.erase(0);
    rounds += item.integer() > 0;
  }
  EXPECT_EQ(rounds, 2);
}

TEST(Json, ReadsOneKindAsAnother) {
  struct Case {
    Json value;
    std::string text;
    std::int64_t integer;
    double real;
    bool flag;
  };
  // integer() is held within plus and minus 2^53, up to which a double is exact for whole numbers;
  // the real column is not cut.
  constexpr auto kMost = std::int64_t{1} << 53;
  const Case cases[] = {
      {Json("12"), "12", 12, 12, true},
      {Json("12.7"), "12.7", 12, 12.7, true},
      {Json(12.7), "12.7", 12, 12.7, true},
      {Json(-3), "-3", -3, -3, true},
      {Json(0), "0", 0, 0, false},
      {Json(true), "true", 1, 1, true},
      {Json("True"), "True", 7, 7.5, true},
      {Json("false"), "false", 7, 7.5, false},
      {Json("12 cards"), "12 cards", 7, 7.5, true},
      {Json(""), "", 7, 7.5, true},
      {Json(INT64_MIN), "-9223372036854775808", -kMost, -0x1p63, true},
      {Json("9223372036854775807"), "9223372036854775807", kMost, 0x1p63, true},
      {Json(1e300), "1e+300", kMost, 1e300, true},
      {Json(std::uint64_t{18446744073709551615u}), "18446744073709551615", kMost, 18446744073709551615.0,
       true},
      {Json(nullptr), "none", 7, 7.5, true},
      {Json(), "none", 7, 7.5, true},
      {Json::Array({1}), "none", 7, 7.5, true},
  };
  // The defaults none, 7, 7.5 and true show in the table wherever a value cannot be read as that
  // kind.
  for (const Case& each : cases) {
    SCOPED_TRACE(each.value.dump());
    EXPECT_EQ(each.value.text("none"), each.text);
    EXPECT_EQ(each.value.integer(7), each.integer);
    EXPECT_EQ(each.value.real(7.5), each.real);
    EXPECT_EQ(each.value.flag(true), each.flag);
  }
  // The text 12 is neither true nor false: the true in the table came from the default.
  EXPECT_FALSE(Json("12").flag());
}

TEST(Json, WritesWhatItRead) {
  for (const char* text : {
           R"({"z":1,"a":"1","m":true,"n":null,"l":[],"o":{},"deep":[[[{"x":[1]}]]]})",
           R"([0,-9223372036854775808,9223372036854775807,18446744073709551615])",
           R"([0.1,1.0,-0.0,100000.0,1e-07,1.5e+300,123456789.125])",
           R"("line\n\ttab \"quoted\" back\\slash \u0001 é 卡")",
           "12",
       }) {
    EXPECT_EQ(Json::Parse(text).dump(), text);
  }
  EXPECT_EQ(Json::Parse(R"({"a":[1,{}],"b":{"c":2}})").pretty(),
            "{\n  \"a\": [\n    1,\n    {}\n  ],\n  \"b\": {\n    \"c\": 2\n  }\n}");
}

TEST(Json, LastOfRepeatedKeysWinsInTheFirstPlace) {
  const Json list = Json::Parse(R"([{"a":{"x":1},"b":2,"a":[3]},{"a":1,"b":2,"a":4},{"a":5,"b":6}])");
  EXPECT_EQ(list.dump(), R"([{"a":[3],"b":2},{"a":4,"b":2},{"a":5,"b":6}])");
}

TEST(Json, SaysWhereATextIsBroken) {
  struct Case {
    const char* text;
    const char* place;
  };
  // Columns count characters, not bytes: after ["卡卡" and a space the 1 stands in column 7.
  for (const auto& [text, place] : {
           Case{"", "line 1, column 1"},
           Case{"{\"a\":1,\n \"b\":}", "line 2, column 6"},
           Case{"[1,2,]", "line 1, column 6"},
           Case{"[\"卡卡\" 1]", "line 1, column 7"},
           Case{"{\"a\":1} x", "line 1, column 9"},
           Case{"[\"open]", "line 1, column 8"},
           Case{"[\"\xC3(\"]", "line 1, column 3"},
           Case{"[\"\\ud800\"]", "line 1, column 3"},
           Case{"[12, 01]", "line 1, column 6"},
           Case{"[1e999]", "line 1, column 2"},
           Case{"[tru]", "line 1, column 2"},
           Case{"{\"a\" 1}", "line 1, column 6"},
       }) {
    EXPECT_NE(Fault(text).find(place), std::string::npos) << text << ": " << Fault(text);
    EXPECT_EQ(Json::TryParse(text).kind(), Json::Kind::Absent);
  }
  EXPECT_NE(Fault(std::string(100'000, '[')), "none");
}

// The parser likes to look ahead; nothing may lie behind the text.
TEST(Json, ReadsNothingBehindTheText) {
  const auto page = static_cast<std::size_t>(sysconf(_SC_PAGESIZE));
  void* memory = mmap(nullptr, page * 2, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
  ASSERT_NE(memory, MAP_FAILED);
  char* end = static_cast<char*>(memory) + page;
  // The second page cannot be touched, so reading even one byte past the text at gap 0 ends the
  // process.
  ASSERT_EQ(mprotect(end, page, PROT_NONE), 0);
  const std::string_view text = R"({"a":[1,"two"]})";
  for (std::size_t gap : {0, 1, 63, 64, 65}) {
    char* start = end - gap - text.size();
    std::copy(text.begin(), text.end(), start);
    EXPECT_EQ(Json::Parse({start, text.size()}).dump(), text);
    // With sevens all the way to the page, the view of two characters must still give 77.
    std::fill(start, end, '7');  // what lies there is no part of a number either
    EXPECT_EQ(Json::Parse({start, 2}).integer(), 77);
  }
  munmap(memory, page * 2);
}

TEST(Json, WritesAreSeenThroughEveryView) {
  Json a = Json::Parse(R"({"list":[{"n":1},{"n":2}]})");
  // A view into a, not a copy: the sets below change a itself.
  Json record = a["list"][1];
  record.set("n", 5);
  record.set("new", "text");
  EXPECT_EQ(a.dump(), R"({"list":[{"n":1},{"n":5,"new":"text"}]})");

  Json b = Json::Parse(R"({"name":"some text","items":[]})");
  a.set("b", b);
  a.set("name", b["name"]);
  // Both b and a's list now hold this one record, so setting n to "one" through the list shows in
  // both places.
  b["items"].push(a["list"][0]);
  // a keeps its parts alive when the other views let go.
  b = Json();
  record = Json();
  a["list"][0].set("n", "one");
  EXPECT_EQ(a.dump(), R"({"list":[{"n":"one"},{"n":5,"new":"text"}],)"
                      R"("b":{"name":"some text","items":[{"n":"one"}]},"name":"some text"})");
}

TEST(Json, ValuesOutliveWhatTheyCameFrom) {
  Json list = Json::Parse(R"([{"name":"a text of the parsed document"}])");
  const Json name = list[0]["name"];
  Json record = list[0];
  list.clear();
  list = Json();
  EXPECT_EQ(record.dump(), R"({"name":"a text of the parsed document"})");
  record = Json();
  EXPECT_EQ(name.text(), "a text of the parsed document");
}

// The leak check of the sanitizers is what makes this a test.
TEST(Json, DocumentsMayHoldPartsOfEachOther) {
  Json a = Json::Parse(R"({"x":{},"y":{"v":1}})");
  Json b = Json::Parse(R"({"x":{},"y":{"v":2}})");
  // Each document now holds a part of the other, a circle that plain reference counting of whole
  // documents would never free.
  a["x"].set("b", b["y"]);
  b["x"].set("a", a["y"]);
  EXPECT_EQ(a["x"].dump() + b["x"].dump(), R"({"b":{"v":2}}{"a":{"v":1}})");
}

TEST(Json, RefusesAValueInsideItself) {
  Json a = Json::Parse(R"({"x":{"y":[]}})");
  EXPECT_THROW(a.set("a", a), JsonError);
  EXPECT_THROW(a["x"]["y"].push(a), JsonError);
  Json list = Json::Array();
  EXPECT_THROW(list.push(list), JsonError);
  EXPECT_EQ(a.dump() + list.dump(), R"({"x":{"y":[]}}[])");
}

TEST(Json, FreesDeepNestingWithoutRecursion) {
  Json nested = Json::Array();
  for (int i = 0; i < 200'000; ++i) nested = Json::Array({nested});
  EXPECT_EQ(nested.size(), 1u);
}

TEST(Json, RefusesMoreValuesThanAnyAnswerHas) {
  // Ten million bytes of short arrays hold over three million values.
  std::string packsWell = "[[]";
  while (packsWell.size() < 10'000'000) packsWell += ",[]";
  EXPECT_THROW(Json::Parse(packsWell + "]"), JsonError);
}

TEST(Json, ChangesContainers) {
  Json list = Json::Array({1, "two", 3.5});
  list.erase(0);
  // An absent value is stored as null.
  list.set(0, Json());
  list.push(false);
  EXPECT_EQ(list.dump(), "[null,3.5,false]");
  // Index 3 is one past the end: set replaces but does not append.
  EXPECT_THROW(list.set(3, 1), JsonError);
  EXPECT_THROW(list.set("key", 1), JsonError);
  EXPECT_THROW(Json(5).push(1), JsonError);

  Json records = Json::Parse(R"([{"a":1,"b":2},{"a":3,"b":4}])");  // the records share their names
  records[0].erase("a");
  records[0].set("c", 5);
  records[1].clear();
  EXPECT_EQ(records.dump(), R"([{"b":2,"c":5},{}])");

  Json gifts = Json::Parse(R"({"gifts":[]})");  // a server's empty map
  // An empty list becomes an object when a key is set; the list with items above refused one.
  gifts["gifts"].set("7", 1);
  EXPECT_EQ(gifts.dump(), R"({"gifts":{"7":1}})");
}

TEST(Json, ClonesAndCompares) {
  const Json a = Json::Parse(R"({"a":[1,{"b":"c"}],"d":null})");
  Json copy = a.clone();
  EXPECT_EQ(copy, a);
  EXPECT_EQ(a, Json::Parse(R"({"d":null,"a":[1,{"b":"c"}]})"));
  copy["a"][1].set("b", "changed");
  EXPECT_EQ(a["a"][1]["b"].text(), "c");
  EXPECT_NE(copy, a);
  EXPECT_NE(Json(1), Json("1"));
  EXPECT_NE(Json(1), Json(true));
  EXPECT_NE(Json::Parse(R"({"a":null})"), Json::Parse(R"({"b":null})"));
}

TEST(Json, FindsMembersOfLargeObjects) {
  Json table = Json::Object();
  for (int id = 0; id < 5000; ++id) table.set(std::to_string(id), id);
  // The 2500 odd ids stay, and new makes 2501; -7 marks an id that must be missing.
  for (int id = 0; id < 5000; id += 2) table.erase(std::to_string(id));
  table.set("new", -1);
  const Json parsed = Json::Parse(table.dump());
  for (const Json& each : {table, parsed}) {
    ASSERT_EQ(each.size(), 2501u);
    for (int id = 0; id < 5000; ++id) ASSERT_EQ(each[std::to_string(id)].integer(-7), id % 2 ? id : -7);
    EXPECT_EQ(each["new"].integer(), -1);
  }
}

TEST(Json, IsReadByAWorkerAndHandedOver) {
  Json read;
  // Joined before the value is used, so it must live on after the thread that parsed it is gone.
  std::thread([&] { read = Json::Parse(kAnswer); }).join();
  read["data"].set("Coins", 1);
  EXPECT_EQ(read["data"]["Coins"].integer(), 1);
}
