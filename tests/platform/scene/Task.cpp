/*
 * Follows coroutine tasks that live with a component: they run at once up to the first wait, go on
 * with frames and game time, and end with their owner. Worker holds member tasks; WaitFor and Ask
 * are free functions and take the owner as first parameter. Tasks append to a log whose text shows
 * the order of events.
 */
#include "platform/scene/Task.h"

#include <gtest/gtest.h>

#include "Harness.h"
#include "platform/system/Time.h"

namespace {

struct Worker : Component {
  Task<> Count(std::string& log) {
    log += "start ";
    co_await NextFrame();
    log += "next ";
    co_await Seconds(1);
    log += "second ";
  }
  Task<int> Sum(int a, int b) {
    if (a < 0) throw std::runtime_error("negative");
    co_await Seconds(0.5);
    co_return a + b;
  }
  Task<> Leave(std::string& log) {
    log += "in ";
    object().DestroyNow();
    log += "still ";
    co_await NextFrame();
    log += "never ";
  }
};

Task<> Use(Worker& worker, std::string& log) {
  try {
    log += std::to_string(co_await worker.Sum(1, 2)) + " ";
    co_await worker.Sum(-1, 0);
  } catch (const std::runtime_error& problem) {
    log += problem.what();
  }
}

Task<> WaitFor(Component& self, Worker& other, std::string& log) {
  try {
    co_await other.Sum(1, 2);
  } catch (const Cancelled&) {
    log += "cancelled ";
    // Thrown on, so that the waiting task ends as cancelled instead of finishing normally.
    throw;
  }
}

Task<> Ask(Component& self, Callback<int>& keep, int& out) {
  out = co_await Reply<int>([&](Callback<int> report) { keep = std::move(report); });
}

using TaskTest = Harness;

TEST_F(TaskTest, GoesOnOverFramesAndGameTime) {
  std::string log;
  Worker& worker = Object::Create("a").Add<Worker>();
  Task<> task = worker.Count(log);
  EXPECT_EQ(log, "start ");
  Stage::Step(0.1);
  EXPECT_EQ(log, "start next ");
  // With game time standing still the 5 seconds do not count towards Seconds(1); later 0.6 at
  // scale 2 gives 1.2.
  Time::SetScale(0);
  Stage::Step(5);
  EXPECT_TRUE(task.running());
  Time::SetScale(2);
  Stage::Step(0.6);
  EXPECT_EQ(log, "start next second ");
  EXPECT_TRUE(task.done());
}

TEST_F(TaskTest, ResultsAndExceptionsReachWhoWaits) {
  std::string log;
  Worker& worker = Object::Create("a").Add<Worker>();
  Use(worker, log);
  StepFor(1);
  EXPECT_EQ(log, "3 negative");
  ExpectLogged("negative");
  worker.Sum(-1, 0);  // nobody waits
}

TEST_F(TaskTest, EndsWithItsOwnerAndTellsWhoWaits) {
  std::string log;
  Worker& worker = Object::Create("a").Add<Worker>();
  Worker& waiter = Object::Create("b").Add<Worker>();
  worker.Count(log);
  WaitFor(waiter, worker, log);
  worker.Leave(log);
  // Leave runs on to its next wait, and the waiter hears of the end only in a later step.
  EXPECT_EQ(log, "start in still ");
  StepFor(2);
  EXPECT_EQ(log, "start in still cancelled ");
}

TEST_F(TaskTest, RepliesComeFromCallbacks) {
  Callback<int> kept;
  int result = 0;
  Worker& worker = Object::Create("a").Add<Worker>();
  Task<> answered = Ask(worker, kept, result);
  kept(7);
  // The waiting task goes on inside the call, without a step.
  EXPECT_EQ(result, 7);
  Task<> dropped = Ask(worker, kept, result);
  EXPECT_TRUE(dropped.running());
  // Once the last callback is gone no reply can come, so the task ends without being done.
  kept = nullptr;
  Stage::Step(0.1);
  EXPECT_FALSE(dropped.running());
  EXPECT_FALSE(dropped.done());
  Task<> ended = Ask(worker, kept, result);
  worker.object().DestroyNow();
  kept(9);  // too late for anybody
  EXPECT_EQ(result, 7);
}

}  // namespace
