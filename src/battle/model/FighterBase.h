#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "battle/model/Figures.h"
#include "platform/scene/Component.h"

class BattleGroundBase;
class CardData;
class Effect;
class FightCard;
class FightRune;
class RuneData;

// One side of a battle, as the server has last told it: the hero, the cards by their battle ids and where
// each stands, the runes, and what the player has picked for the next turn. It has no rules of its own.
//
// Every change is made here, and is complete without a view. A view derives from this class and overrides the
// protected operations: they are called when the change has been made, and only show it.
class FighterBase : public Component {
 public:
  enum class Status { Normal, Managed, Offline, Surrender };  // of the player's connection, in live battles
  enum class Area { Instock, Waiting, Fighting, Cemetery };
  struct BuffData {
    int buffId = 0;
    int effect = 0;  // its kind, as the season's counter knows it
    int stack = 0;
    int vfx = 0;           // the number of its icon
    bool primary = false;  // stands in the upper row of icons
    int duration = 0, coutdown = 0;
  };
  class CardData;
  class RuneData;
  using Row = std::vector<Ref<CardData>>;  // an empty entry is the gap that a card has left

  FighterBase();
  ~FighterBase() override;

  // Builds the side anew from "AttackPlayer" or "DefendPlayer" of a fight answer.
  virtual void Init(const Json& record);

  // The hero.
  const Json& record() const { return m_pobjData; }
  std::string UID() const { return m_pobjData["Uid"].text(); }
  std::string UUID() const { return m_pobjData["UUID"].text(); }
  std::string Nick() const { return m_pobjData["NickName"].text(); }
  std::string Level() const { return m_pobjData["Level"].text(); }
  std::string Avatar() const { return m_pobjData["Avatar"].text(); }
  std::string Sex() const { return m_pobjData["Sex"].text(); }
  int HPMax() const { return battle::FigureOf(m_pobjData["HP"]); }
  Json HeroSpells() const { return m_pobjData["hero_spells"]; }
  std::string Thievetype() const { return m_pobjData["thievetype"].text(); }
  std::string ThievesAvatar() const { return m_pobjData["thievesAvatar"].text(); }
  std::string ThievesSex() const { return m_pobjData["thievesSex"].text(); }
  std::vector<int> SeasonBuffs() const;  // the kinds of buff that its counter shows

  Status status() const { return m_pobjStatus; }
  void SetStatus(Status status);
  bool isAttacker() const;
  bool isMyRound() const;
  void ChangeHP(int change, bool critical, Callback<> onFinish);  // it may fall below 0

  // Cards and runes. A card is found on the side that has brought it, wherever it stands now.
  CardData* GetCard(std::string_view uuid) const;
  RuneData* GetRune(std::string_view uuid) const;
  void AddCard(const Json& record);  // into the stock; one that is known only takes the new record

  // Takes a card of either side into an area of this one. It leaves a gap in a row, and joins one at its end.
  void MoveCard(CardData* card, Area target, bool resetData, Callback<> onFinish);
  void TidyCard(Callback<> onFinish);  // closes the gaps
  void ChangeWaitForAll(int change);
  void CalcSeasonBuffStat(int effect);

  const Row& WaitingCards() const { return m_listWaitingCards; }
  const Row& BattleCards() const { return m_listBattleCards; }
  const Row& DeadCards() const { return m_listDeadCards; }  // without gaps; the last one lies on top
  int GetWaitingCardIndex(const CardData* card) const;      // -1 for one that is not there
  int GetBattleCardIndex(const CardData* card) const;
  int GetDeadCardIndex(const CardData* card) const;
  int NextWaitingCardIndex() const { return static_cast<int>(m_listWaitingCards.size()); }
  int NextBattleCardIndex() const { return static_cast<int>(m_listBattleCards.size()); }
  CardData* FirstWaitingCard() const;
  CardData* LastDeadCard() const;

  // The picks for a manual turn. They stay in the waiting row until the server has answered.
  void CardSimulateEnter(const std::string& cardID, Callback<> onFinish);
  void CardSimulateExit(const std::string& cardID, Callback<> onFinish);
  void ManagedCardEnter(Callback<> onFinish);  // all that are ready, without previews
  void ClearSimulateBattleCard();
  const Row& PendingSimulateCards() const { return m_listPicks; }
  int FieldLength() const { return NextBattleCardIndex() + static_cast<int>(m_listPicks.size()); }
  bool hasActiveWaitingCard() const;
  bool hasManualBattleCard() const { return !m_listPicks.empty(); }
  std::string ManualBattleCards() const;  // "atk_1,atk_4,"

  // What only a view can do. Without one there is no effect, and the callback gets null.
  virtual void CreateHeroEffect(const std::string& name, Callback<Effect*> created) { created(nullptr); }
  virtual void CreateTombEffect(const std::string& name, Callback<Effect*> created) { created(nullptr); }
  virtual void TidyRune() {}                     // a new round: runes that have fired stop glowing
  virtual void Say(const std::string& words) {}  // in the hero's speech bubble

  Ref<BattleGroundBase> battleGround;  // from Init on
  int HP = 0;
  int MaxSpecCasts = 0, CastCounter = 0;  // special casts: allowed and used
  bool DeckVisible = true;                // else its waiting cards lie face down
  SETTING(bool, m_bIsControlSide, false);
  CALLS(FighterBase)

 protected:
  // A move. First, on the side where the card has stood: it is out of its list, its view is to go, and the
  // answer is where in the world its flight begins. Then, on this side: it is the last of its new list.
  virtual Vec3 CardLeft(CardData& card, Area from) { return {}; }
  virtual void CardMoveToStock(CardData& card, Vec3 start, Callback<> onFinish) { onFinish(); }
  virtual void CardMoveToWaiting(CardData& card, Vec3 start, Callback<> onFinish) { onFinish(); }
  virtual void CardMoveToBattle(CardData& card, Vec3 start, Callback<> onFinish) { onFinish(); }
  virtual void CardMoveToCemetery(CardData& card, Vec3 start, Callback<> onFinish) { onFinish(); }
  virtual void ShowTidied(Callback<> onFinish) { onFinish(); }  // cards and previews slide to their slots

  virtual void ShowPicked(CardData& card, Callback<> onFinish) { onFinish(); }    // it is the last pick
  virtual void ShowUnpicked(CardData& card, Callback<> onFinish) { onFinish(); }  // ShowTidied follows
  virtual void DropPreview(CardData& card) {}  // the picks are cleared; it may have none

  virtual void ShowHPChange(int change, bool critical, Callback<> onFinish) { onFinish(); }
  virtual void ShowStatus() {}
  virtual void ShowBuff(CardData& card, const BuffData& buff) {}  // new or changed, of a card standing here
  virtual void HideBuff(CardData& card, int buffId) {}
  virtual void ShowBuffStat(int effect, int stacks) {}

 private:
  void PlaceSnapshot(const Json& entries, Area area);
  Row* RowOf(Area area);
  Area TakeOut(CardData& card);

  Status m_pobjStatus = Status::Normal;
  Json m_pobjData;
  std::map<std::string, std::unique_ptr<CardData>, std::less<>> m_dictobjCards;
  std::map<std::string, std::unique_ptr<RuneData>, std::less<>> m_dictobjRunes;
  Row m_listWaitingCards, m_listBattleCards, m_listDeadCards, m_listPicks;
};

std::string_view NameOf(FighterBase::Area area);  // "Waiting"

// A card in a battle. Actions write its figures, views read them.
class FighterBase::CardData : public Tracked {
 public:
  using Status = Area;
  CardData(Json record, FighterBase& owner);

  // As it came into the battle.
  const Json& record() const { return m_pobjData; }
  void SetData(Json record) { m_pobjData = std::move(record); }
  std::string UUID() const { return Text("UUID"); }
  std::string Prototype() const { return Text("CardId"); }
  const ::CardData* ProtoData() const;  // null for one that the table lacks
  std::string Name() const;
  std::string GUID() const { return Text("UserCardId"); }
  int ATK() const { return Whole("Attack"); }
  int HP() const { return Whole("HP"); }
  int AddAtk() const { return Whole("AddAtk"); }
  int AddHp() const { return Whole("AddHp"); }
  int Wait() const { return Whole("Wait"); }
  int Level() const { return Whole("Level"); }
  int Evolution() const { return Whole("Evolution"); }
  bool IsEvolution() const { return Evolution() == 1; }
  std::string SkillNew() const { return Text("SkillNew"); }
  int WashTime() const { return Whole("WashTime"); }
  int SuperWashTime() const { return Whole("SuperWashTime"); }
  int SoulFetters() const { return Whole("isSoulFetters"); }
  int GodGraceCamp() const { return Whole("GodGraceCamp"); }
  std::string ExtraSkills() const { return Text("extraSkills"); }
  std::string NewSkill1() const { return Text("NewSkill1"); }
  std::string NewSkill2() const { return Text("NewSkill2"); }
  std::string NewSkill3() const { return Text("NewSkill3"); }
  std::string GetSpellInSlot(int slot) const;  // 1 to 4; empty for any other

  Area status() const { return m_eStatus; }
  bool IsActive() const;  // the player may pick it
  bool IsPicked() const;
  FighterBase* currOpponent() const;

  void Reset();  // figures, wait and race; not its buffs
  void ChangeWait(int level, bool bAbsolute);
  void ChangeRace(std::string race) { Race = std::move(race); }
  void ChangeStandFighter(FighterBase& side) { currFighter = &side; }

  // The last two answer with nothing for a buff that the card lacks.
  void AddBuff(const BuffData& buff);
  std::optional<BuffData> ChangeBuffStack(int buffId, int change);
  std::optional<BuffData> RemoveBuff(int buffId);
  std::vector<BuffData> FindBuffByEffect(int effect) const;

  Ref<::FightCard> FightCard,
      SimulateCard;              // its view and the preview of its pick; the side's view sets them
  const Ref<FighterBase> Owner;  // who has brought it
  Ref<FighterBase> currFighter;  // where it stands
  std::string Race;
  int atk = 0, rawATK = 0, atkPower = 0, atkPowerMax = 0;
  int hpMax = 0, rawHPMax = 0, hpPower = 0, hpPowerMax = 0;
  int SkinId = 0;
  int currATK = 0, currHP = 0, currShield = 0, currWait = 0;  // what is shown
  Json buffVFXsCache;  // the lasting effects of a card that a rejoined battle finds in the battle row
  std::map<int, BuffData> dictBuffs;

 private:
  friend class FighterBase;
  std::string Text(std::string_view key) const { return m_pobjData[key].text(); }
  int Whole(std::string_view key) const { return battle::FigureOf(m_pobjData[key]); }
  int WaitAfterReset();

  Json m_pobjData;
  Area m_eStatus = Area::Instock;
  int selfcount = 0, enemycount = 0;  // what skills have added to its wait
};

class FighterBase::RuneData : public Tracked {
 public:
  RuneData(Json record, FighterBase& owner);

  std::string UUID() const { return m_pobjData["UUID"].text(); }
  std::string ProtoType() const { return m_pobjData["RuneId"].text(); }
  std::string GUID() const { return m_pobjData["UserRuneId"].text(); }
  int Level() const { return battle::FigureOf(m_pobjData["Level"]); }
  int RemainSkillTimes() const;  // when the side was built

  const Json m_pobjData;
  Ref<::FightRune> FightRune;  // its slot, if it has one
  const Ref<FighterBase> Owner;
  const ::RuneData* const ProtoData;  // null for one that the table lacks
};
