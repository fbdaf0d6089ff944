#pragma once

#include "features/bosswar/BossPanels.h"
#include "features/bosswar/FightWaiter.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/time/TimeCountdown.h"

// A card against which the boss is weak.
class FeebleCard : public Component {
 public:
  void SetCard(const std::string& cardId);  // hidden for one that the table lacks
  void OnClick();
  CALLS(FeebleCard, OnClick)

  FIELD(Label, m_labelName);
  FIELD(Object, m_tranCardParent);

 private:
  Ref<CardObject> cardObject;
};

// On a notice of the boss inside the hub: a click leads to him.
class bossNoticeBtnMsg : public Component {
 public:
  void OnClick() { object().CallAbove("OnClickBossWar", {}, Object::Receiver::Needed); }
  CALLS(bossNoticeBtnMsg, OnClick)
};

// The boss that all players of a server fight together, each in turn and with a wait between two fights.
class BossWar : public UIWindow {
 public:
  static constexpr int BossLevel = 10;  // at which his card is shown
  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { NetSGetBoss(); }
  void OnEscape() override;
  Task<> NetSGetBoss();

  Task<> OnFight();
  void OnBuyTime();
  void OnClickAutoBattle();
  void OnRanking();
  void OnStore();
  void OnCardGroup();
  void OnClickRule() { m_objRulePanel->Open(); }
  void OnClickBoss();
  Task<> OnBreach();
  void OnBossHPChange(const std::string& hp);
  void OnBuyBossTime(const GameServer::Response& answer);
  void LoadAnew() { NetSGetBoss(); }
  CALLS(BossWar, OnFight, OnBuyTime, OnClickAutoBattle, OnRanking, OnStore, OnCardGroup, OnClickRule,
        OnClickBoss, OnBreach, OnBossHPChange, OnBuyBossTime, LoadAnew)

  FIELD(Texture, m_texBoss);
  FIELD(Label, m_labelBossName, m_labelHP, m_labelMyHonor);
  FIELD(PriceLabel, m_labelCash, m_labelGold);
  FIELD(Label, m_labelbreachLevel, m_labelbreachUpDamage, m_labelbreachUpAttack);
  FIELD(Object, m_spriteOver1, m_spriteOver3);  // he is beaten; he is not
  FIELD(Object, m_flight);                      // when he flees, unless he is beaten or gone
  FIELD(Sprite, m_haemalTrans);                 // his HP
  FIELD(TimeCountdown, m_BossOverTime, m_TimeCount);
  FIELDS(FeebleCard, m_FeebleCards);
  FIELD(BossBreath, m_pobjBreath);
  FIELD(bosswar::PopPanel, m_objRulePanel);
  FIELD(bosswar::FightWaiter, m_waiter);

 private:
  void ShowBoss();
  void setHp(std::int64_t cur, std::int64_t max);
  Task<> NetSGetFightData();

  Json boss_;
  std::int64_t m_n32MyHonor = 0;
  float m_fHaemalLength = 0;
};
