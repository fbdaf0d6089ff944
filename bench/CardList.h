/*
 * Builds the JSON text of a made-up card table by formatting strings, without a JSON library.
 * CardList joins the texts that Card makes for the ids 1 to 3000, and Card calls Levels for its
 * three arrays. All values are worked out from the id, so the text is the same in each run.
 */
#pragma once

#include <fmt/format.h>

#include <array>
#include <string>

// The card table as a server would send it, the largest text that the client reads while a player waits.

inline std::string Levels(int from, int step) {
  // Sixteen quoted numbers for the levels 0 to 15: Levels(5, 40) runs from "5" and "45" up to
  // "605".
  std::string list = "[";
  for (int level = 0; level <= 15; ++level)
    list += fmt::format("{}\"{}\"", level ? "," : "", from + level * step);
  return list + "]";
}

// Card 7, for example, is "Ember Knight 7" with cost 7, color 3, race 2 and attack 21, and as a
// multiple of 7 it also has MaxInDeck.
inline std::string Card(int id) {
  constexpr std::array kNames = {"森林守护者·艾莉娅", "Warden of the Silent Forest", "烈焰领主",
                                 "Ember Knight"};
  constexpr std::array kPlain = {
      "SeasonCard",       "EvoCost",          "GodGraceCamp",   "Rank",
      "Fragment",         "ComposePrice",     "DecomposeGet",   "RacePacket",
      "RacePacketRoll",   "DungeonsCard",     "ActivityPacket", "ActivityPacketRoll",
      "PriceRank",        "FragMaze",         "FragRobber",     "FragRacePacket",
      "DungeonsFrag",     "FragSeniorPacket", "Glory",          "isSoulFetters",
      "FragMasterPacket", "FragMagicCard"};
  // In a raw string the \n and \" stay as they are and become JSON escapes. The object is left
  // open here and closed by the return below.
  std::string card = fmt::format(
      R"({{"CardId":"{}","CardName":"{} {}","Cost":"{}","Color":"{}","Race":"{}","Attack":"{}","Wait":"{}",)"
      R"("Skill":"{}_{}","LockSkill1":"{}","LockSkill2":"{}","NewSkill":"","ImageId":"{}","FullImageId":"{}",)"
      R"("Price":{},"BaseExp":{},"Description":"当此卡进入战场时，恢复我方英雄\n\"{}\" points of health.")",
      id, kNames[id % kNames.size()], id, id % 18, id % 5 + 1, id % 6 + 1, id * 3, id % 6, id % 700, id % 31,
      id % 500, id % 300, id, id, id * 10, id * 7, id % 90);
  for (std::size_t i = 0; i < kPlain.size(); ++i)
    card += fmt::format(",\"{}\":\"{}\"", kPlain[i], (id + i) % 40);
  if (id % 7 == 0) card += R"(,"MaxInDeck":1)";  // not every card has every member
  return card + fmt::format(R"(,"HpArray":{},"AttackArray":{},"ExpArray":{}}})", Levels(id, 40),
                            Levels(id * 2, 25), Levels(0, 1300));
}

// The 3,000 cards of an answer's list.
inline const std::string& CardList() {
  // Built on the first call and kept, so later calls cost nothing.
  static const std::string text = [] {
    std::string list = "[";
    for (int id = 1; id <= 3000; ++id) list += (id > 1 ? "," : "") + Card(id);
    return list + "]";
  }();
  return text;
}
