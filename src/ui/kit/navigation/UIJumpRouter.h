#pragma once

#include <string>
#include <string_view>

#include "platform/scene/Task.h"

// Where a task of the server can send the player.
struct UIJumpTarget {
  static constexpr std::string_view HomePage = "HomePage";
  static constexpr std::string_view Map = "map";
  static constexpr std::string_view Shop = "shop";
  static constexpr std::string_view Equip = "equip";
  static constexpr std::string_view CardStrengthenShop = "CardStrengthenShop";
  static constexpr std::string_view EquipCastingShop = "EquipCastingShop";
  static constexpr std::string_view InoriShop = "inoriShop";
  static constexpr std::string_view Arena = "Arena";
  static constexpr std::string_view MysTower = "MysTower";
  static constexpr std::string_view EleTower = "EleTower";
  static constexpr std::string_view OrcShop = "OrcShop";
  static constexpr std::string_view SecLand = "SecLand";
  static constexpr std::string_view PVE = "PVE";
  static constexpr std::string_view Palace = "Palace";
  static constexpr std::string_view BossTower = "BossTower";
  static constexpr std::string_view NewBoss = "NewBoss";
  static constexpr std::string_view EvilWave = "EvilWave";
  static constexpr std::string_view Abyss = "Abyss";
  static constexpr std::string_view SeasonArena = "SeasonArena";
  static constexpr std::string_view CardComposeShop = "CardComposeShop";
  static constexpr std::string_view EnergyBuy = "EnergyBuy";
  static constexpr std::string_view BPBuy = "BPBuy";
  static constexpr std::string_view Yunyou = "Yunyou";
};

// Takes the player there. Whoever calls it has closed its own window before:
//
//   UIJumpRouter::Jump(task["Jump"].text());
class UIJumpRouter {
 public:
  static bool Jump(std::string_view target);  // false when there is no such target

  static Task<> OpenTreasureShop();
  static void OpenMysticMaze();  // or tells that it is closed
  // With the operation of a building, also what a click on that opens.
  static void OpenInnerCity(std::string_view building = {});
};
