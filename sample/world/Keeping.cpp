#include "sample/world/Keeping.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "sample/world/Newcomer.h"

namespace sample {
namespace {

constexpr const char* kKept[] = {"ledger",
                                 "httpService.do?do=getUsedGameServers",
                                 "user.php?do=GetUserinfo",
                                 "user.php?do=GetGlory",
                                 "card.php?do=GetUserCards",
                                 "card.php?do=GetUserCardIds",
                                 "card.php?do=GetCardGroup",
                                 "rune.php?do=GetUserRunes",
                                 "rune.php?do=GetUserRuneIds",
                                 "prop.php?do=GetUserProps",
                                 "chip.php?do=GetUserChip",
                                 "equip.php?do=UserEquip",
                                 "equip.php?do=EquipGroupInfo",
                                 "userCardSkins.php?do=GetUserCardSkins",
                                 "friend.php?do=GetFriends",
                                 "friend.php?do=GetFriendApplys",
                                 "legion.php?do=GetUserLegion",
                                 "legion.php?do=GetLegions",
                                 "legion.php?do=GetMember",
                                 "legion.php?do=ApplyList",
                                 "mapstage.php?do=GetUserMapStages",
                                 "mapstagehard.php?do=GetUserMapStages",
                                 "mapstagehard.php?do=GetMapHardState"};

}  // namespace

bool RestorePlayer(Game& game, const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) return false;
  const Json kept = Json::TryParse(std::string(std::istreambuf_iterator<char>(in), {}));
  if (!kept["ledger"]) throw std::runtime_error(file + " is damaged; remove it to begin anew");
  if (kept["ledger"]["data"]["newcomer"].flag())
    MakeNewcomer(game);  // his tables have the talks and first rivals
  for (const char* operation : kKept)
    for (const auto& [name, value] : kept[operation].members())
      if (name != "expects") game.Answer(operation).set(name, value);

  // Each start is a day, and the novice's later stages wait for days.
  Json ledger = game.Data("ledger"), novice = game.Data("noviceTasks.php?do=UserTaskByStage");
  ledger.set("days", ledger["days"].integer() + 1);
  novice.set("RegisterDays", std::to_string(novice["RegisterDays"].integer() + ledger["days"].integer()));
  return true;
}

void RegainEnergy(Game& game, std::int64_t now) {
  constexpr std::int64_t kSecondsAPoint = 30;
  Json ledger = game.Data("ledger");
  Player player = game.player();
  const std::int64_t since = std::min(ledger["rested"] ? ledger["rested"].integer() : now, now),
                     points = (now - since) / kSecondsAPoint,
                     lacking =
                         std::max<std::int64_t>(player.Amount("EnergyMax") - player.Amount("Energy"), 0);
  player.Gain("Energy", std::min(points, lacking));
  ledger.set("rested", points < lacking ? since + points * kSecondsAPoint : now);
}

void KeepPlayer(Game& game, const std::string& file) {
  Json kept = Json::Object();
  for (const char* operation : kKept) kept.set(operation, game.Answer(operation).clone());
  const std::string draft = file + ".new";
  if (!(std::ofstream(draft, std::ios::binary) << kept.dump()).flush())
    throw std::runtime_error("the player cannot be kept in " + file);
  std::filesystem::rename(draft, file);
}

}  // namespace sample
