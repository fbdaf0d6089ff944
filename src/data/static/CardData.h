#pragma once

#include <array>
#include <compare>
#include <memory>

#include "data/static/Record.h"

// A card as the server's table defines it. The id tells its kind: contracts begin at 10000, equipment at
// 20000.
class CardData : public Record {
 public:
  using Record::Record;

  std::string CardId() const { return Text("CardId"); }
  std::string CardName() const { return Text(Has("CardName") ? "CardName" : "Name"); }
  int Cost() const { return Whole("Cost"); }
  int Star() const { return Whole("Color", 1); }
  std::string Race() const;  // "1" to "6", specials from "97"; "10000" for all contracts
  bool isContract() const;   // equipment, too
  int Attack() const { return Whole("Attack"); }
  std::string Wait() const { return Text("Wait"); }    // rounds before it acts
  std::string Skill() const { return Text("Skill"); }  // ids, joined by "_"
  std::string FirstSkill() const;
  bool HasTagSkill() const;
  std::string LockSkill1() const { return Text("LockSkill1"); }
  std::string LockSkill2() const { return Text("LockSkill2"); }
  std::string NewSkill1() const { return Text("NewSkill"); }
  std::string NewSkill2() const { return Text("NewSkil2"); }
  std::string NewSkill3() const { return Text("NewSkil3"); }
  std::string ImageId() const { return Text("ImageId"); }
  std::string FullImageId() const { return Text("FullImageId"); }
  int Price() const { return Whole("Price"); }
  int BaseExp() const { return Whole("BaseExp"); }  // that it gives as material
  int Glory() const { return Whole("Glory"); }
  int EvoCost() const { return Whole("EvoCost"); }  // in place of Cost, once evolved
  int SoulMark() const { return Whole("isSoulFetters"); }
  std::string CardRarity() const { return Text("CardRarity"); }
  int GodGraceCamp() const { return Whole("GodGraceCamp"); }
  int Shimmer() const { return Whole("Shimmer"); }
  int MaxInDeck() const { return Whole("MaxInDeck"); }  // 0: as many as one likes
  int SelfFragNeed() const { return Whole("FragmentCanUse"); }
  int Rank() const { return Whole("Rank"); }
  int Fragment() const { return Whole("Fragment"); }
  int ComposePrice() const { return Whole("ComposePrice"); }
  bool CanDecompose() const { return Whole("CanDecompose") == 1; }
  int DecomposeGet() const { return Whole("DecomposeGet"); }
  int RacePacket() const { return Whole("RacePacket"); }
  int RacePacketRoll() const { return Whole("RacePacketRoll"); }
  int ActivityPacket() const { return Whole("ActivityPacket"); }
  int ActivityPacketRoll() const { return Whole("ActivityPacketRoll"); }
  int PriceRank() const { return Whole("PriceRank"); }
  int DungeonsCard() const { return Whole("DungeonsCard"); }
  int DungeonsFrag() const { return Whole("DungeonsFrag"); }
  int FragMaze() const { return Whole("FragMaze"); }
  int FragRobber() const { return Whole("FragRobber"); }
  int FragSeniorPacket() const { return Whole("FragSeniorPacket"); }
  int FragMasterPacket() const { return Whole("FragMasterPacket"); }
  int FragNewYearPacket() const { return Whole("FragNewYearPacket"); }
  int FragMagicCard() const { return Whole("FragMagicCard"); }
  int FragRacePacket() const { return Whole("FragRacePacket"); }
  std::string SeasonCard() const { return Text("SeasonCard"); }  // seasons, joined by ","

  // By card level; empty when the server has sent none.
  const std::vector<int>& HpArray() const { return levels().hp; }
  const std::vector<int>& AttackArray() const { return levels().attack; }
  const std::vector<int>& ExpArray() const { return levels().exp; }

  // The levels that unlock skills.
  static constexpr int m_cn32SkillLevel1 = 5, m_cn32SkillLevel2 = 10, m_cn32SkillLevel3 = 15;
  static constexpr int MaxLevel = 10;
  static int MaxLevelAfterEvolution();
  // By star - 1: the share of its experience that material passes on, and the price of a point for the card
  // that takes it.
  static constexpr std::array m_zn32CardBaseExp = {0.6, 0.7, 0.8, 0.9, 1.0};
  static constexpr std::array m_zn32CardBaseChg = {2, 3, 5, 8, 10};

  std::array<int, 3> Standing() const;  // star, race and id, by which cards are sorted
  struct ComparerByStar {               // the greatest come first
    static std::weak_ordering Compare(const CardData* x, const CardData* y) {
      return y->Standing() <=> x->Standing();
    }
  };

 private:
  struct Levels {
    std::vector<int> hp, attack, exp;
  };
  const Levels& levels() const;
  mutable std::shared_ptr<const Levels> levels_;
};
