#pragma once

#include "battle/model/FighterBase.h"
#include "platform/motion/DesignedTween.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/effects/Effect.h"

class CardObject;

// For developers: a card's figures as the server has them.
class FightCardDetailDatas : public Component {
 public:
  void Init(FighterBase::CardData* card) { cardData = card; }
  void Frame() override;
  CALLS(FightCardDetailDatas)

  FIELD(Label, labelUUID, labelATK, labelATKRaw, labelATKPower, labelATKPowerMax);
  FIELD(Label, labelHPMax, labelHPMaxRaw, labelHPPower, labelHPPowerMax);

 private:
  Ref<FighterBase::CardData> cardData;
};

// A card of a battle in one place: waiting, fighting, dead, in flight, or as the preview of a pick. A card
// that changes its area gets a new view.
class FightCard : public Component {
 public:
  using Area = FighterBase::Area;

  // From a layout of "GUI/Battle/Prefabs/", named like the card.
  static FightCard& Create(std::string_view prefab, Object& parent, FighterBase::CardData& card, Area look);
  void Init(FighterBase::CardData* card);
  void SetStatus(Area look);  // draws it anew from the model
  void Leave();               // destroys it; what has just hit it plays on where it stood

  FighterBase* Owner() const { return Card ? Card->Owner.get() : nullptr; }
  Object& Trans() const { return object(); }
  bool Backface() const { return backface; }
  void SetBackface(bool faceDown);
  bool CanOperate() const { return operable_ && !backface; }
  void SetCanOperate(bool operable);
  void SetOpacity(float opacity);  // one that is hardly seen takes no touches

  // Flights within its parent; it takes no touches meanwhile.
  void SpringMoveTo(Vec3 target);        // over the other cards
  void SpringMove(Vec3 delta);           // among them
  Vec2 Destination() const;              // where it stands, or will when it has arrived
  void SetCallback(Callback<> arrived);  // runs once: when this flight or the next is over, or the view is

  // The player's turn.
  void UpdateWait();
  void SimulateEnter(Callback<> onFinish = {});
  void SimulateExit(Callback<> onFinish = {});
  void OnClick();
  void ToggleDetailDatas();

  // What actions show.
  void BeginAttack();  // it rises
  void EndAttack();
  void Lunge(Vec3 target);  // at a point of the world, and back
  void UnderAttack();
  void TweenHP(int target, double duration, Callback<> onFinish);
  void TweenATK(int target, double duration, Callback<> onFinish);
  void SetShield(int target);
  void SetBuff(const FighterBase::BuffData& buff);
  void RemoveBuff(int buffId);
  void CreateEffect(const std::string& name, Effect::OnEffectCreate created);
  OutcomeWait<Effect*> CreateEffect(const std::string& name);  // to be awaited
  void CreateBuffVFX(int vfx, Effect::OnEffectCreate created = {});
  void RemoveBuffVFX(int vfx);

  Area status = Area::Instock;  // the look that it was made for
  Ref<FighterBase::CardData> Card;
  Ref<CardObject> cardObject;
  bool isSimulate = false;  // a preview, or its way back

  void Frame() override;
  void Destroyed() override;
  CALLS(FightCard, OnClick)

  FIELD(Object, locatorCardObject);
  FIELD(TouchArea, m_touch);
  OPTIONAL_FIELD(Object, m_body);           // what rises and lunges
  OPTIONAL_FIELD(TweenPosition, AnimRoot);  // what shakes under a hit, with the card's effects
  OPTIONAL_FIELD(Object, m_back);           // covers a head that lies face down
  OPTIONAL_FIELD(Sprite, m_hpBar);

 private:
  void Fly(Vec3 from, Vec3 to);
  void Arrive();
  void UpdateTouch();
  void PlaceBody();
  bool IsReady() const;  // the player could pick it, if it is his turn
  void ShowReady();
  void ShowPicked(bool picked);
  void ShowDetails();
  Object& EffectRoot() const { return AnimRoot ? AnimRoot->object() : Trans(); }

  Ref<BattleGroundBase> battleGround;
  Ref<TweenPosition> Mover;  // none on views that do not fly
  std::vector<Callback<>> m_pfunCallback;
  bool backface = false, operable_ = false, seen_ = true, picked_ = false;
  bool m_bInAttack = false;
  Vec2 lunge_;
  std::string race_;
  Ref<Effect> m_pobjActiveEffect;
  bool readyShown_ = false;  // or on its way
  std::map<int, Ref<Effect>> m_dictBuffVFXs;
  Ref<FightCardDetailDatas> detailDataObj;
};
