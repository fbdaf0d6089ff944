#pragma once

#include "data/static/Record.h"

// One difficulty of a stage; each that is won adds a star.
class MapLevel : public Record {
 public:
  using Record::Record;

  std::string StageID() const { return Text("MapStageDetailId"); }
  int ID() const { return Whole("Level"); }  // from 1
  int HeroLevel() const { return Whole("HeroLevel"); }
  std::string CardList() const { return Text("CardList"); }  // the enemy's
  std::string RuneList() const { return Text("RuneList"); }
  std::string AchievementID() const { return Text("AchievementId"); }
  std::string AchievementText() const { return Text("AchievementText"); }
  int Energy() const { return Whole("EnergyExpend"); }  // of a fight
  int EnergyExplore() const { return Whole("EnergyExplore"); }
  std::string BonusWin() const { return Text("BonusWin"); }
  std::string BonusLose() const { return Text("BonusLose"); }
  std::string AddedBonus() const { return Text("AddedBonus"); }
  std::string FirstBonusWin() const { return Text("FirstBonusWin"); }
  bool FirstBlood() const { return !FirstBonusWin().empty(); }
  std::string BonusExplore() const { return Text("BonusExplore"); }
  std::string BonusChip() const { return "0"; }  // nightmares alone have one
  std::string Hint() const { return Text("Hint"); }
};

// A place on a map where the player fights.
class StageData : public Record {
 public:
  StageData() = default;
  explicit StageData(Json data);

  std::string ID() const { return Text("MapStageDetailId"); }
  std::string Name() const { return Text("Name"); }
  std::string MapID() const { return Text("MapStageId"); }
  int Rank() const { return Whole("Rank"); }  // its slot in the map
  int Type() const { return Whole("Type"); }
  bool isBranch() const { return Type() == 0; }
  bool isTrunk() const { return Type() == 1 || Type() == 2; }
  bool isBoss() const { return Type() == 2; }
  bool isMaze() const { return Type() == 3; }
  bool isCoopMaze() const { return Type() == 4; }
  std::string Icon() const { return Text("Icon"); }
  std::string Fighter() const { return Text("FightName"); }
  std::string FighterFace() const { return Text("FightImg"); }
  int X() const { return Whole("X"); }
  int Y() const { return Whole("Y"); }
  std::string Prev() const { return Text("Prev"); }  // unlocks this one
  std::string Next() const { return Text("Next"); }
  std::string NextBranch() const { return Text("NextBranch"); }
  Json DialoguePrev() const { return OriginalData()["Dialogue"]; }  // before the fight, and after it
  Json DialoguePost() const { return OriginalData()["DialogueAfter"]; }

  int LevelCount() const { return static_cast<int>(levels_.size()); }
  bool hasLevel() const { return !levels_.empty(); }
  const MapLevel* GetLevel(int index) const;  // from 0; null past the end

 private:
  std::vector<MapLevel> levels_;
};

// A map with its stages, each in the slot of its rank. Seasons and DLCs read their maps with it, too.
class MapData : public Record {
 public:
  MapData() = default;
  explicit MapData(Json data);

  std::string ID() const { return Text("MapStageId"); }
  std::string Name() const { return Text("Name"); }
  int Rank() const { return Whole("Rank"); }  // in the chain of maps
  int Reward() const { return Whole("EverydayReward"); }
  int RewardEasy() const { return Reward(); }
  int RewardHard() const { return Reward(); }
  int MazeFloor() const { return Whole("MazeCount"); }
  int NeedStar() const { return Whole("NeedStar"); }  // on the previous map, to open this one
  std::string Prev() const { return Text("Prev"); }   // "0": none
  std::string Next() const { return Text("Next"); }
  std::string HideChip() const { return Text("HideChip"); }

  int StageCount() const { return static_cast<int>(stages_.size()); }
  int StarMax() const;
  const StageData* Get(int index) const;  // null past the end, and for a slot without a stage
  const StageData* BossStage() const { return Get(boss_); }
  const StageData* MazeStage() const { return Get(maze_); }
  const StageData* LastStage() const { return Get(StageCount() - 1); }

 private:
  std::vector<StageData> stages_;
  int boss_ = -1, maze_ = -1;
};

// What a level and a map have in their nightmare form alone.
class NightmareLevel : public MapLevel {
 public:
  using MapLevel::MapLevel;
  explicit NightmareLevel(const MapLevel& level) : MapLevel(level) {}
  std::string BonusChip() const { return Text("BonusChip"); }
};
class NightmareMap : public MapData {
 public:
  using MapData::MapData;
  int RewardEasy() const { return Whole("EasyEverydayReward"); }
  int OpenStatus() const { return Whole("OpenStatus"); }
};
