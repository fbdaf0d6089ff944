#pragma once

// What players can choose above a list of cards or runes: the order, and what is left out. The text of each
// choice is found by its number.

enum class UICardSortType {
  OrderByGetTime,
  OrderByAttackUp,
  OrderByAttackDown,
  OrderByHpUp,
  OrderByHpDown,
  OrderByCostUp,
  OrderByCostDown,
  OrderByLevelUp,
  OrderByLevelDown,
  OrderByIdUp,
  OrderByIdDown
};
enum class UIRuneSortType {
  OrderByGetTime,
  OrderByLevelUp,
  OrderByLevelDown,
  OrderByStarUp,
  OrderByStarDown
};
enum class UIContranctSortType { OrderByContranctCard, OrderByContranctCondition };

enum class UIStar { AllStar, OneStar, TwoStar, ThreeStar, FourStar, FiveStar };
enum class UICardRace { AllRace, KingdomRace, ForestRace, SavageRace, HellRace, Monster, protoss };
enum class UIRuneProperty { AllProperty, SoilProperty, WaterProperty, WindProperty, FireProperty };
