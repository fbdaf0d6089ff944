#pragma once

#include "data/static/DatabaseController.h"
#include "net/NetTest.h"
#include "platform/values/Text.h"

// The client with the game's tables as the sample game has them. They are shared with every other test of the
// program, so each test fetches them anew.
class TableTest : public NetTest {
 protected:
  TableTest() { EXPECT_TRUE(Update(true)); }

  static bool Update(bool force, Asker asker = Asker::Client) {
    std::optional<bool> result;
    DatabaseController::UpdateAll(force, {Forever, [&](bool success) { result = success; }}, asker);
    EXPECT_TRUE(StepUntil([&] { return result.has_value(); })) << "the update never ended";
    return result.value_or(false);
  }
  static bool Refresh(StaticTable& table) {
    std::optional<bool> result;
    table.Refresh({Forever, [&](const GameServer::Response& answer) { result = answer.Success(); }});
    EXPECT_TRUE(StepUntil([&] { return result.has_value(); })) << "the refresh never ended";
    return result.value_or(false);
  }
};
