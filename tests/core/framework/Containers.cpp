/*
 * Checks the small containers of the framework: an ordered dictionary, a queue between threads, a
 * store of typed values and two kinds of selection group. Each test builds its own container and
 * shares nothing with the others. Much of what they pin down is the answer to a missing key, a
 * wrong type or a refused request, which is usually a default value or no change rather than an
 * exception.
 */
#include <gtest/gtest.h>

#include <future>
#include <set>

#include "core/framework/Channel.h"
#include "core/framework/DicList.h"
#include "core/framework/MetaData.h"
#include "core/framework/SelGroup.h"

namespace {

using namespace ZFramework::Utilities;

TEST(DicList, KeepsTheOrderInWhichValuesCame) {
  DicList<std::string, int> list;
  EXPECT_TRUE(list.AddLast("a", 1));
  EXPECT_TRUE(list.AddFirst("b", 2));
  EXPECT_TRUE(list.AddLast("c", 3));
  EXPECT_FALSE(list.AddFirst("a", 9));
  list.Set("a", 4);
  // Set changes only keys that are present and leaves their place alone, so "x" is not added and
  // "a" stays between the others.
  list.Set("x", 5);
  EXPECT_EQ(list.Values(), (std::vector{2, 4, 3}));
  EXPECT_EQ(list.First(), 2);
  EXPECT_EQ(list.Last(), 3);
  EXPECT_EQ(list.Find("a"), 4);
  // Removing an absent key gives a default value, which can't be told from a stored 0.
  EXPECT_EQ(list.Remove("x"), 0);
  EXPECT_EQ(list.Remove("b"), 2);
  EXPECT_FALSE(list.Contains("b"));
  EXPECT_EQ(list.Keys().size(), 2u);
  list.Clear();
  EXPECT_EQ(list.Count(), 0);
  EXPECT_THROW(list.First(), std::out_of_range);
}

TEST(DicList, WalksMayRemoveWhatTheyMeet) {
  DicList<int, int> list;
  for (int i = 1; i <= 4; ++i) list.AddLast(i, i);
  std::vector<int> met;
  // Returning false ends the walk, so going forwards it meets 1 and 2, and backwards 4, 3 and 2.
  auto untilTwo = [&](int value) {
    met.push_back(value);
    return value != 2;
  };
  list.EachInterruptible(untilTwo);
  list.EachReverseOrder(untilTwo);
  // Each must survive the removal of the very entry it is visiting.
  list.Each([&](int value) { met.push_back(list.Remove(value)); });
  EXPECT_EQ(met, (std::vector{1, 2, 4, 3, 2, 1, 2, 3, 4}));
  EXPECT_EQ(list.Count(), 0);
}

TEST(Channel, GivesInOrderAndWaitsForMore) {
  Channel<std::string> channel;
  channel.Push("a");
  channel.Push("b");
  EXPECT_EQ(channel.Pop(), "a");
  EXPECT_EQ(channel.Pop(), "b");
  // A thread of its own lets Pop block until something is pushed; a deferred call would only run
  // at get, after both pushes.
  auto next = std::async(std::launch::async, [&] { return channel.Pop(); });
  auto afterNext = std::async(std::launch::async, [&] { return channel.Pop(); });
  channel.Push("c");
  channel.Push("d");
  // Which of the two threads gets "c" is not fixed, so the results are compared as a set.
  EXPECT_EQ((std::set{next.get(), afterNext.get()}), (std::set<std::string>{"c", "d"}));
}

TEST(MetaData, ReadsValuesAsWhatTheyWereStored) {
  MetaData data;
  EXPECT_EQ(data.AddKVInt("coins", 5), 5);
  EXPECT_EQ(data.AddKVInt("coins", -2), 3);
  data.SetKV("name", "Fox");
  EXPECT_EQ(data.GetKV<std::string>("name"), "Fox");
  // The type must match exactly: coins is held as an int, so asking for a 64-bit one gives 0.
  EXPECT_EQ(data.GetKV<std::int64_t>("coins"), 0);
  int number = 7;
  EXPECT_FALSE(data.GetKV("name", number));
  // A failed read overwrites the variable with a default instead of leaving the 7.
  EXPECT_EQ(number, 0);
  // Adding to a value of another type counts from 0 and replaces it, so "name" holds an int from
  // here on.
  EXPECT_EQ(data.AddKVInt("name", 1), 1);

  MetaData other;
  other.SetKV("coins", 10);
  data.MergeKV(other);
  EXPECT_EQ(data.GetKV<int>("coins"), 10);
  EXPECT_EQ(data.GetKV<int>("name"), 1);
  data.RemKV("name");
  EXPECT_FALSE(data.ContainsKV("name"));
}

TEST(SelGroup, OneOfManyIsSelected) {
  SelGroupSingle group;
  std::string told;
  group.onSelected.push_back({Forever, [&](int index) { told += fmt::format("+{}", index); }});
  group.onUnselect.push_back({Forever, [&](int index) { told += fmt::format("-{}", index); }});
  group.OnSelect(1);  // nobody allows it
  // One check that agrees is enough: the first refuses everything, yet 3 and 4 pass through the
  // second.
  group.checkDataIndexSelectable = {[](int) { return false; }, [](int index) { return index < 5; }};
  group.OnSelect(5);
  EXPECT_EQ(group.dataIndex, 0);
  group.OnSelect(3);
  group.OnSelect(4);
  EXPECT_EQ(group.dataIndex, 4);
  group.OnUnselect(4);
  EXPECT_EQ(group.dataIndex, -1);
  // Moving from 3 to 4 reports no unselect for 3; only an explicit OnUnselect does.
  EXPECT_EQ(told, "+3+4-4");
}

TEST(SelGroup, UpToSoManyAreSelected) {
  SelGroupMultiple group;
  // The limit starts at 0, so an empty group already counts as full and the permitted 1 is turned
  // away.
  EXPECT_TRUE(group.isFullFilled());
  group.checkDataIndexSelectable.push_back([](int) { return true; });
  group.OnSelect(1);
  EXPECT_TRUE(group.dataIndexSelected.empty());
  group.MaxCount = 3;
  for (int index : {4, 7, 4, 9}) group.OnSelect(index);
  EXPECT_TRUE(group.isFullFilled());
  group.OnUnselect(4);
  // A repeated index takes a place of its own: 4, 7, 4 fill the group, 9 is refused, and
  // unselecting 4 removes only the first of the two.
  EXPECT_EQ(group.dataIndexSelected, (std::vector{7, 4}));
}

}  // namespace
