/*
 * Builds lists of players from the "players" data and the game's own profile. The player's listed
 * record is taken out of a copy, and one brought up to date from the profile is put in, so he
 * appears once. Ranking writes scores and ranks into such copies, which leaves the game's data as
 * it was.
 */
#include "sample/world/Others.h"

#include "sample/world/Lists.h"

namespace sample {
namespace {

// The player as the others see them.
Json Myself(Game& game) {
  const Json profile = game.player().profile();
  // Cloned before the writes below, which would otherwise change the game's data.
  Json me = Find(game.Data("players"), "Uid", game.player().id()).clone();
  if (!me) me = Json::Object({{"Uid", game.player().id()}, {"LegionName", ""}});
  for (const char* name : {"NickName", "Avatar", "Sex"}) me.set(name, profile[name].text());
  for (const char* name : {"Level", "Rank", "Win", "Lose"}) me.set(name, profile[name].integer());
  return me;
}

}  // namespace

Json Others(Game& game) {
  const Json others = game.Data("players").clone();
  Remove(others, "Uid", game.player().id());
  return others;
}

Json Everybody(Game& game) {
  Json all = Others(game);
  all.push(Myself(game));
  return Sorted(all, [](const Json& one) { return one["Rank"].integer(); });
}

Json Someone(Game& game, std::string_view uid) {
  if (uid == game.player().id()) return Myself(game);
  return Need(game.Data("players"), "Uid", uid, "There is no such player.").clone();
}

void Refresh(Game& game, const Json& list) {
  for (Json one : list)
    for (const auto& [name, value] : Someone(game, one["Uid"].text()).members()) one.set(name, value);
}

Json Ranking(Game& game, std::string_view scoreName, std::int64_t best, std::int64_t playersScore) {
  Json all = Others(game);
  const auto count = static_cast<std::int64_t>(all.size());
  std::int64_t behind = count;
  for (Json other : all) {
    // With four others and a best of 1000 the scores are 1000, 562, 250 and 62. An empty list
    // never gets here, so count is not 0.
    if (!other.has(scoreName)) other.set(scoreName, best * behind * behind / (count * count));
    --behind;
  }
  Json me = Myself(game);
  me.set(scoreName, playersScore);
  all.push(me);
  // Sorted puts the lowest first, hence the minus. Equal scores keep their order, so the player,
  // pushed last, comes after others with his score.
  all = Sorted(all, [&](const Json& one) { return -one[scoreName].integer(); });
  int rank = 0;
  for (Json one : all) one.set("Rank", ++rank);
  return all;
}

}  // namespace sample
