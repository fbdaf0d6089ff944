#pragma once

#include "battle/stage/CardRow.h"
#include "battle/stage/FightCard.h"
#include "battle/stage/FightRune.h"
#include "ui/kit/text/TweenNumber.h"

class BattleGround_Equip;
class BuffStatistics;
class ChatBox;
class Picture;
class TombShow;

// A side of the battle as it is seen: its hero and runes, its rows, its stock and its cemetery. It turns each
// move of a card into a new view, which flies from where the old one stood.
//
// The layout is that of the player's side. The opponent's is its reflection.
class Fighter : public FighterBase {
 public:
  void Init(const Json& record) override;
  void CreateHeroEffect(const std::string& name, Callback<Effect*> created) override;
  void CreateTombEffect(const std::string& name, Callback<Effect*> created) override;
  void TidyRune() override;
  void Say(const std::string& words) override;

  Vec3 StockPosition() const { return m_pobjStock->ToWorld({}); }
  float BattleCellWidth() const { return m_pobjBattleList->cell; }
  float WaitingCellWidth() const { return m_pobjWaitingList->cell; }

  void OnContractClick();
  void OnClickTombShow();
  void OnClickEquip();
  void OnHideEquip();

  void Created() override;
  CALLS(Fighter, OnContractClick, OnClickTombShow, OnClickEquip, OnHideEquip)

  FIELD(Label, m_pobjLabelNickName);
  FIELD(TweenNumber, m_pobjLabelHP);
  FIELD(Texture, m_pobjHeadImg);
  FIELD(CardRow, m_pobjWaitingList, m_pobjBattleList);
  FIELDS(FightRune, m_szobjRunes);
  FIELD(Object, m_pobjTomb, m_pobjStock);
  FIELD(Object, m_pobjStatusManaged, m_pobjStatusOffline, m_pobjStatusSurrender);
  FIELD(TombShow, m_pobjTombShow);
  FIELD(BattleGround_Equip, m_EquipPanel);
  FIELD(::ChatBox, ChatBox);
  FIELD(BuffStatistics, objBuffStatistics);

 protected:
  Vec3 CardLeft(CardData& card, Area from) override;
  void CardMoveToStock(CardData& card, Vec3 start, Callback<> onFinish) override;
  void CardMoveToWaiting(CardData& card, Vec3 start, Callback<> onFinish) override;
  void CardMoveToBattle(CardData& card, Vec3 start, Callback<> onFinish) override;
  void CardMoveToCemetery(CardData& card, Vec3 start, Callback<> onFinish) override;
  void ShowTidied(Callback<> onFinish) override;
  void ShowPicked(CardData& card, Callback<> onFinish) override;
  void ShowUnpicked(CardData& card, Callback<> onFinish) override;
  void DropPreview(CardData& card) override;
  void ShowHPChange(int change, bool critical, Callback<> onFinish) override;
  void ShowStatus() override;
  void ShowBuff(CardData& card, const BuffData& buff) override;
  void HideBuff(CardData& card, int buffId) override;
  void ShowBuffStat(int effect, int stacks) override;

 private:
  void ShowHero();
  void KeepPictures();
  void ShowFall(CardData& card, Vec3 place);
  void RefreshTombShow();

  Ref<CardData> leftBattle_;  // the card that has just left the battle row
  std::vector<std::shared_ptr<const Picture>> pictures_;
};
