/*
 * Prepares the tests of owned cards and runes: two small static tables are answered by the server
 * and loaded in the constructor, before a test body runs. A row that lacks a member takes it from
 * the defaults row, so card 9 costs 5 and has an attack of 20 at level 1.
 */
#pragma once

#include "data/player/Player.h"
#include "data/player/UserCardInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"
#include "net/NetTest.h"

// A player in a game of a few cards and runes, whose numbers are easy to follow.
class OwnedTest : public NetTest {
 protected:
  using Ids = std::vector<std::string>;

  OwnedTest() {
    server.SetAnswer("card.php?do=GetAllCard", R"({"data": {"Cards": [
      {"defaults": {"Race": "1", "Color": 3, "Cost": 5, "EvoCost": 5, "Skill": "",
                    "AttackArray": [10, 20, 30], "HpArray": [100, 200, 300], "ExpArray": [0, 7, 19]}},
      {"CardId": "9"},
      {"CardId": "12", "Color": 4},
      {"CardId": "101", "Race": "2", "Color": 5, "Cost": 8, "EvoCost": 2, "AttackArray": [11, 12, 13]},
      {"CardId": "102", "Race": "3", "Cost": 6, "EvoCost": 4, "HpArray": [1, 2, 3]},
      {"CardId": "10001", "Race": "1", "Color": 5, "Cost": 9, "EvoCost": 10},
      {"CardId": "20005", "Color": 5, "Name": "Tin Helmet", "EquipType": "2", "Terminate": "3"},
      {"CardId": "20006", "Name": "Odd Sock", "EquipType": "4"}
    ]}})");
    server.SetAnswer("rune.php?do=GetAllRune", R"({"data": {"Runes": [
      {"defaults": {"ExpArray": [0, 10, 30, 70, 150]}},
      {"RuneId": "500", "Color": 3, "Property": "2"},
      {"RuneId": "700", "Color": 3, "Property": "1"},
      {"RuneId": "900", "Color": 2, "Property": "4"},
      {"RuneId": "10", "Color": 5, "Property": "1"},
      {"RuneId": "20", "Color": 1, "Property": "1"}
    ]}})");
    Refresh(CardDataBase::Instance());
    Refresh(RuneDataBase::Instance());
  }
  // Tests replace the hooks of the current player with lambdas that capture their locals, so the
  // saved state must return before the next test.
  ~OwnedTest() override { Player::Current() = player_; }

  static UserCardInfo Card(std::string_view members) { return UserCardInfo(Json::Parse(members)); }

 private:
  // Steps until the table's callback has come, so the constructor ends with loaded tables.
  static void Refresh(StaticTable& table) {
    bool done = false;
    table.Refresh({Forever, [&](const GameServer::Response&) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
    EXPECT_TRUE(table.IsLoaded());
  }
  // Initialised before the constructor's body, hence before a test changes anything.
  Player player_ = Player::Current();
};
