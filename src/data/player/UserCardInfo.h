#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/static/Record.h"

class CardData;

// A card that the player owns: a card of the table, and what has become of it.
//
//   if (UserCardInfo card = UserData::Cards()->GetUserCardInfo(id)) m_labLevel->text = card.Level();
//
// Handed around by value: all copies see the same changes. One that is kept can still be read when the server
// has sent a newer list.
//
// Another thread may build records over a text that it has parsed itself, and hands over all of them at once.
// Whatever looks into the card table is for the main thread: `Evolution`, `BaseCard`, the tags, and building
// a card from values.
class UserCardInfo : public Record {
 public:
  // A card that no server has sent as such, for display and for the arena king's decks.
  struct Values {
    std::string userCardId, baseCardId;
    int level = 0;
    bool isEvolution = false;
    std::string newSkill;
    int washTime = 0, superWashTime = 0, superHighWashTime = 0;
    int addatk = 0, addhp = 0;
    std::string contractSkill;
    int SoulMark = 0, GodGraceCamp = 0;
    std::string ExtraSkills, NewSkill1, NewSkill2, NewSkill3;
    int SkinId = 0;
  };

  using Record::Record;
  explicit UserCardInfo(const Values& values);

  std::string UserCardId() const { return Text("UserCardId"); }  // of this very card
  std::string CardId() const { return Text("CardId"); }          // in the card table
  const CardData* BaseCard() const;                              // null when the table lacks it
  int CardNumber() const { return Whole("CardId"); }
  bool IsContract() const { return CardNumber() > 9999; }
  bool IsArenaking() const { return m_bIsArenaking; }

  int Level() const { return Whole("Level", -1); }  // -1: the server has not said
  static int CurrentMaxLevel();
  int Exp() const { return Whole("Exp"); }
  bool Evolution() const;
  std::string SkillNew() const { return Text("SkillNew"); }  // learned by evolution
  bool HasNoSkillNew() const { return SkillNew().empty() || SkillNew() == "0"; }
  int WashTime() const { return Whole("WashTime"); }
  void SetWashTime(int times) { Write("WashTime", times); }
  int SuperWashTime() const { return Whole("SuperWashTime"); }
  int SuperHighWashTime() const { return Whole("SeniorWashTimes"); }
  bool Lock() const { return Text("Lock", "0") != "0"; }  // not to be sold or used up
  void SetLock(bool lock) { Write("Lock", lock ? "1" : "0"); }
  int AddAtk() const { return Whole("AddAtk"); }
  void SetAddAtk(int bonus) { Write("AddAtk", std::to_string(bonus)); }
  int AddHp() const { return Whole("AddHp"); }
  void SetAddHp(int bonus) { Write("AddHp", std::to_string(bonus)); }
  int SoulMark() const { return Whole("isSoulFetters"); }
  int GodGraceCamp() const { return Whole("GodGraceCamp"); }
  std::string ExtraSkills() const { return Text("extraSkills"); }
  std::string NewSkill1() const { return Text("NewSkill1"); }  // by ascension
  std::string NewSkill2() const { return Text("NewSkill2"); }
  std::string NewSkill3() const { return Text("NewSkill3"); }
  std::string AwakingLevel() const { return Text("AwakingLevel"); }
  std::string ContractSkill() const { return Text("ContractCondition"); }
  int UserWearSkinId() const { return Whole("SkinId"); }  // 0: the card's own look
  void SetUserWearSkinId(int skin) { Write("SkinId", skin); }
  std::string EquipType() const { return Text("EquipType", "0"); }  // "1": worn by the hero

  // What the card table says for this card as it is now; 0 when it says nothing. Bonuses come on top.
  int BaseAttack() const;
  int BaseHp() const;
  int BaseExp(int level) const;
  int DeckCost() const;

  std::string GetTagString() const;
  std::vector<std::string> GetTags() const;  // one empty tag when there is none

  // What growing a card changes. Whoever changes an owned card calls UserData::UpdateCard, which tells its
  // decks, too.
  void UpdateCard(int level, int exp);
  void UpdateCard(std::string_view skill, bool wash);
  void UpdateCardByCardGrowth(int level, std::string_view userCardId);

 private:
  bool m_bIsArenaking = false;
};
