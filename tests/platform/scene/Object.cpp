/*
 * Drives a tree of scene objects through callback order, calls by name, destruction, placement and
 * delayed calls. Counter writes its lifecycle callbacks to a static log shared by all instances,
 * so a test that compares the log clears it first. Heir adds operations of its own and still
 * answers to those listed for Counter. The tests move frames on themselves with Stage::Step, so
 * what happens at once and what waits for a frame can be told apart.
 */
#include "platform/scene/Object.h"

#include <gtest/gtest.h>

#include "Harness.h"

namespace {

struct Heir;

struct Counter : Component {
  void Created() override { log += "created "; }
  void Enabled() override { log += "enabled "; }
  void Started() override { log += "started "; }
  void Frame() override { log += "frame "; }
  void Disabled() override { log += "disabled "; }
  void Destroyed() override { log += "destroyed "; }
  void Add(int n) { sum += n; }
  void Reset() { sum = 0; }
  void Fail() { throw std::runtime_error("on purpose"); }
  void Leave() {
    object().DestroyNow();
    ++sum;  // still safe: the memory stays until the frame is over
  }
  CALLS(Counter, Add, Reset, Fail, Leave)
  int sum = 0;
  inline static std::string log;
};

struct Heir : Counter {
  void Twice(std::string_view text) { said = std::string(text) + std::string(text); }
  void Meet(Counter& other) { met = &other; }
  CALLS(Heir, Twice, Meet)
  std::string said;
  Counter* met = nullptr;
};

using ObjectTest = Harness;

TEST_F(ObjectTest, ComponentsLiveInOrder) {
  Counter::log.clear();
  Object& object = Object::Create("a");
  object.Hide();
  object.Add<Counter>();
  Stage::Step(0.1);
  EXPECT_EQ(Counter::log, "created ");
  object.Show();
  Stage::Step(0.1);
  // Hidden and shown again between two steps, the component logs both changes but is not started a
  // second time.
  object.Hide();
  object.Show();
  Stage::Step(0.1);
  // Waits for the step, in which the component still gets its frame before it is disabled and
  // destroyed.
  object.Destroy();
  Stage::Step(0.1);
  EXPECT_EQ(Counter::log, "created enabled started frame disabled enabled frame frame disabled destroyed ");
}

TEST_F(ObjectTest, WhatALastCallMakesEndsWithTheTree) {
  struct Maker : Component {
    // Runs while root goes down and hangs a new object under it, which the same DestroyNow must
    // then disable.
    void Destroyed() override { Object::Create("late", object().parent()).Add<Counter>(); }
  };
  Object& root = Object::Create("root");
  Object::Create("child", &root).Add<Maker>();
  Counter::log.clear();
  root.DestroyNow();
  EXPECT_EQ(Counter::log, "created enabled disabled ");
}

TEST_F(ObjectTest, CallsByNameReachDeclaredOperationsOnly) {
  Object& root = Object::Create("root");
  Object& child = Object::Create("child", &root);
  Heir& heir = child.Add<Heir>();
  Counter& counter = root.Add<Counter>();
  // Both calls include the object they start from, so each component gets 2 and then 3.
  EXPECT_TRUE(root.CallBelow("Add", 2));
  EXPECT_TRUE(child.CallAbove("Add", 3));
  EXPECT_EQ(heir.sum, 5);
  EXPECT_EQ(counter.sum, 5);
  EXPECT_TRUE(child.Call("Twice", "ab"));
  EXPECT_EQ(heir.said, "abab");
  EXPECT_TRUE(child.Call("Meet", &counter));
  EXPECT_EQ(heir.met, &counter);
  EXPECT_FALSE(root.Call("Twice", "ab"));
  EXPECT_FALSE(root.CallBelow("Frame"));  // not listed
  ExpectLogged("nobody at root has an operation Nothing");
  root.Call("Nothing", {}, Object::Receiver::Needed);
  ExpectLogged("wrong kind");
  root.Call("Add", "text");
}

TEST_F(ObjectTest, AFailingReceiverDoesNotStopTheOthers) {
  Object& root = Object::Create("root");
  root.Add<Counter>();
  Counter& second = Object::Create("child", &root).Add<Counter>();
  // One message for each Counter: the second is reached although the first threw.
  ExpectLogged("on purpose");
  ExpectLogged("on purpose");
  root.CallBelow("Fail");
  root.CallBelow("Add", 1);
  EXPECT_EQ(second.sum, 1);
}

TEST_F(ObjectTest, DestroyingItselfInACallIsSafe) {
  Object& root = Object::Create("root");
  Object& child = Object::Create("child", &root);
  Ref<Counter> counter = &child.Add<Counter>();
  Object::Create("grandchild", &child).Add<Counter>();
  child.CallBelow("Leave");
  EXPECT_FALSE(counter);
  EXPECT_EQ(root.childCount(), 0u);
  EXPECT_THROW(counter->Reset(), Gone);
  Stage::Step(0.1);
}

TEST_F(ObjectTest, PointersAreFoundAmongReferences) {
  Object& root = Object::Create("root");
  std::vector<Ref<Object>> children;
  for (const char* name : {"a", "b", "c"}) children.push_back(&Object::Create(name, &root));
  Object* second = root.Child("b");
  EXPECT_EQ(std::ranges::find(children, second) - children.begin(), 1);
  second->DestroyNow();
  // The old address is still in second, but the reference to the destroyed object no longer equals
  // it.
  EXPECT_EQ(std::ranges::find(children, second), children.end());
}

TEST_F(ObjectTest, PlacesFollowTheTree) {
  Object& parent = Object::Create("parent");
  Object& child = Object::Create("child", &parent);
  Object& other = Object::Create("other");
  parent.SetPosition({10, 20, 5});
  parent.SetScale(2);
  child.SetPosition({3, 4, 0});
  EXPECT_EQ(child.ToWorld({}), Vec3(16, 28, 5));
  parent.SetRotation({0, 0, 90});
  // The scaled offset (6, 8) turns to (-8, 6), and the parent's (10, 20) makes that (2, 26).
  EXPECT_NEAR(child.ToWorld({}).x, 2, 1e-4);
  EXPECT_NEAR(child.ToWorld({}).y, 26, 1e-4);
  Vec3 before = child.ToWorld({});
  // The place in the world stays, so the child takes on the scale of 2 it had from its old parent.
  child.MoveTo(&other);
  EXPECT_NEAR((child.ToWorld({}) - before).length(), 0, 1e-4);
  EXPECT_EQ(child.scale().x, 2);
  EXPECT_THROW(other.SetParent(&child), std::invalid_argument);
}

TEST_F(ObjectTest, DelayedCallsEndWithTheirOwner) {
  Counter& counter = Object::Create("a").Add<Counter>();
  std::string order;
  counter.After(0.2, [&] { order += "b"; });
  counter.After(0.1, [&] { order += "a"; }, "first");
  counter.Every(0.1, 0.1, [&] { order += "."; }, "tick");
  EXPECT_TRUE(counter.IsPending("first"));
  // A little over 0.1, so the steps pass 0.1, 0.2 and 0.3 and add "a.", "b." and ".".
  for (int i = 0; i < 3; ++i) Stage::Step(0.1001);
  EXPECT_EQ(order, "a.b..");
  EXPECT_FALSE(counter.IsPending("first"));
  counter.object().DestroyNow();
  Stage::Step(1);
  EXPECT_EQ(order, "a.b..");
}

}  // namespace
