/*
 * Draws one card of the model and moves it about. Create runs Init, which ties the view to card
 * and battle ground, and then SetStatus, which builds the CardObject that the later calls work on.
 * A flight starts in Fly and ends in Arrive, which unlocks touches and runs the callbacks that
 * wait. Frame copies wait and race from the model, while changes of hit points and attack are
 * shown when TweenHP and TweenATK are called. Picks go through the owner, and the view stays
 * locked until the owner calls back.
 */
#include "battle/stage/FightCard.h"

#include "battle/flow/BattleGroundBase.h"
#include "battle/stage/effects/BattleEffects.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "platform/scene/Input.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/text/TweenNumber.h"

namespace {

constexpr Vec3 kAbove{0, 0, -50};  // where flights run
constexpr float kLift = 10;

// A lunge draws back, strikes just before the blow's effect lands, and ends this far from its target.
constexpr double kLungeSeconds = 0.6;
constexpr float kLungeShort = 105, kDrawBack = 16;

template <class T>
T& CreatePrefab(std::string_view name, Object& parent) {
  const std::string path = fmt::format("GUI/Battle/Prefabs/{}", name);
  const auto layout = ResourceSystem::Load<Layout>(path);
  // A missing layout throws, so callers get a reference and need no check.
  if (!layout) throw LayoutError("there is no " + path);
  return layout->Create(&parent).Need<T>();
}

}  // namespace

FightCard& FightCard::Create(std::string_view prefab, Object& parent, FighterBase::CardData& card,
                             Area look) {
  auto& view = CreatePrefab<FightCard>(prefab, parent);
  view.object().SetName(card.UUID());
  // Must come before SetStatus, which reads Card; run later, it would also clear the buff effects
  // that SetStatus has asked for.
  view.Init(&card);
  view.SetStatus(look);
  return view;
}

void FightCard::Init(FighterBase::CardData* card) {
  Card = card;
  battleGround = object().GetAbove<BattleGroundBase>();
  object().SetRotation({});
  Mover = object().Get<TweenPosition>();
  // The tick in between leaves time for a new flight to start, which Arrive then notices.
  if (Mover) Mover->finished.also = {this, [this] { GameClient::NextTick({this, &FightCard::Arrive}); }};
  // A view that can fly starts locked, until Arrive or a caller unlocks it. One without a Mover is
  // open at once.
  SetCanOperate(!Mover);
  m_dictBuffVFXs.clear();
}

void FightCard::SetStatus(Area look) {
  CardObject::Destroy(cardObject);
  status = look;
  const bool small = look == Area::Fighting;
  cardObject =
      CardObject::Create(small ? CardObject::Type::Small : CardObject::Type::Head, locatorCardObject);
  CardObject& view = *cardObject;
  // Touches are taken by m_touch alone, which UpdateTouch switches.
  if (view.touch) view.touch->Enable(false);
  view.Init(Card->ProtoData(),
            {.isEvolution = Card->IsEvolution(), .lv = Card->Level(), .skinId = Card->SkinId});
  if (small) view.ShowStars(false);
  if (auto* counter = m_hpBar && view.label_hp ? view.label_hp->object().Get<TweenNumber>() : nullptr) {
    counter->m_pobjProgressBar = m_hpBar.get();
  }
  view.SetMaxHp(Card->HP());
  view.SetHp(Card->currHP);
  view.SetShield(Card->currShield);
  view.SetMaxAtk(Card->ATK());
  view.SetAtk(Card->currATK);
  view.SetWait(Card->currWait);
  // race_ remembers what is drawn, so that Frame redraws only when the model differs.
  view.SetRace(race_ = Card->Race);

  // The model may be ahead of the view: one drawn for Fighting keeps its colours and its wait even
  // if the card is already in the Cemetery.
  const bool dead = !small && Card->status() == Area::Cemetery;
  view.showWait = !dead;
  if (dead) view.SetMonochrome(true);
  if (Card->status() == Area::Waiting && !Owner()->DeckVisible) SetBackface(true);
  // A new view has none of the old one's effects, so those noted in the model are made again.
  if (Card->status() == Area::Fighting && Card->buffVFXsCache.isArray()) {
    for (const Json vfx : Card->buffVFXsCache) CreateBuffVFX(battle::FigureOf(vfx));
  }
  for (const auto& [id, buff] : Card->dictBuffs) SetBuff(buff);
}

void FightCard::Leave() {
  // Buff effects lie under EffectRoot too. If they did not go first, the next loop would hand them
  // to the parent, where they would outlive the card.
  for (const auto& [vfx, effect] : m_dictBuffVFXs) {
    if (effect) effect->object().DestroyNow();
  }
  for (Object* child : EffectRoot().children()) {
    const auto* effect = child->Get<Effect>();
    // The glow of a ready card is left behind, so it goes down with the view.
    if (effect && m_pobjActiveEffect != effect) child->MoveTo(object().parent());
  }
  object().DestroyNow();
}

void FightCard::Destroyed() {
  // Whoever waits for a flight must still be called when the view goes, or the wait would not end.
  // The next tick runs them outside the destruction.
  for (Callback<>& waiting : std::exchange(m_pfunCallback, {})) GameClient::NextTick(std::move(waiting));
}

void FightCard::Frame() {
  if (!Card || !cardObject) return;
  UpdateWait();
  if (race_ != Card->Race) cardObject->SetRace(race_ = Card->Race);
}

// Touches

void FightCard::SetBackface(bool faceDown) {
  backface = faceDown;
  if (cardObject) cardObject->backface = faceDown;
  // With a cover, the face is hidden as a whole; without one, only the CardObject is told.
  if (m_back) {
    m_back->Show(faceDown);
    locatorCardObject->Show(!faceDown);
  }
  UpdateTouch();
}

void FightCard::SetCanOperate(bool operable) {
  operable_ = operable;
  UpdateTouch();
}

void FightCard::SetOpacity(float opacity) {
  object().Need<UIPanel>().alpha = opacity;
  seen_ = opacity > 0.5f;
  UpdateTouch();
}

void FightCard::UpdateTouch() {
  // CardRow sets the opacity in every frame, so the touch area is switched only on a real change.
  if (const bool on = CanOperate() && seen_; on != m_touch->enabled()) m_touch->Enable(on);
}

void FightCard::OnClick() {
  if (!CanOperate() || !Card) return;
  if (GameClient::Instance().debug && Input::IsHeld("Left Ctrl")) return ToggleDetailDatas();
  // Previews, cards that are not ready and managed battles only show details. Otherwise a click
  // picks the card, or takes the pick back.
  if (isSimulate || !IsReady() || battleGround->Managed) return ShowDetails();
  Card->SimulateCard ? SimulateExit() : SimulateEnter();
}

void FightCard::ShowDetails() {
  // The details window takes a UserCardInfo, so one is filled with the figures of the battle's
  // card.
  const UserCardInfo shown(UserCardInfo::Values{.userCardId = "0",
                                                .baseCardId = Card->Prototype(),
                                                .level = Card->Level(),
                                                .isEvolution = Card->IsEvolution(),
                                                .newSkill = Card->SkillNew(),
                                                .washTime = Card->WashTime(),
                                                .superWashTime = Card->SuperWashTime(),
                                                .addatk = Card->AddAtk(),
                                                .addhp = Card->AddHp(),
                                                .SoulMark = Card->SoulFetters(),
                                                .GodGraceCamp = Card->GodGraceCamp(),
                                                .ExtraSkills = Card->ExtraSkills(),
                                                .NewSkill1 = Card->NewSkill1(),
                                                .NewSkill2 = Card->NewSkill2(),
                                                .NewSkill3 = Card->NewSkill3(),
                                                .SkinId = Card->SkinId});
  constexpr auto kHide = CardRuneDetailsWindow::ButtonType::Hide;
  CardRuneDetailsWindow::ShowUserCard(shown, {.btnUp = kHide,
                                              .btnDown = kHide,
                                              .seasonSpecific = battleGround->Season,
                                              .spellDescSpecialMode = true});
}

void FightCard::ToggleDetailDatas() {
  if (detailDataObj) return detailDataObj->object().DestroyNow();
  detailDataObj = &CreatePrefab<FightCardDetailDatas>("DetailDatas", object());
  detailDataObj->Init(Card);
}

// Read anew in each frame, so the figures follow the model without being told of changes.
void FightCardDetailDatas::Frame() {
  if (!cardData) return;
  labelUUID->text = cardData->UUID();
  labelATK->text = cardData->atk;
  labelATKRaw->text = cardData->rawATK;
  labelATKPower->text = cardData->atkPower;
  labelATKPowerMax->text = cardData->atkPowerMax;
  labelHPMax->text = cardData->hpMax;
  labelHPMaxRaw->text = cardData->rawHPMax;
  labelHPPower->text = cardData->hpPower;
  labelHPPowerMax->text = cardData->hpPowerMax;
}

// Flights

void FightCard::SpringMoveTo(Vec3 target) {
  // Both ends are shifted by kAbove; Arrive puts the card back on the table by keeping only x and
  // y.
  Fly(Trans().position() + kAbove, target + kAbove);
}

void FightCard::SpringMove(Vec3 delta) {
  // Counts from where the card is now, not from where it is flying to: at x = 30 on the way to
  // 100, a delta of 50 ends at 80. Destination gives the other point.
  Fly(Trans().position(), Trans().position() + delta);
}

void FightCard::Fly(Vec3 from, Vec3 to) {
  // Locked until Arrive. The view must have a Mover, which is used here unchecked.
  SetCanOperate(false);
  Mover->from = from;
  Mover->to = to;
  Mover->Reset();
  Mover->Play();
  battle::PlaySound(*this, "sfx_cardslide");
}

Vec2 FightCard::Destination() const {
  return Mover && Mover->playing() ? Mover->to->xy() : Trans().position().xy();
}

void FightCard::SetCallback(Callback<> arrived) {
  m_pfunCallback.push_back(std::move(arrived));
}

void FightCard::Arrive() {
  if (Mover->playing()) return;  // it was sent on in the meantime
  Trans().SetPosition(Trans().position().xy());
  // Unlocking comes first, so that a callback may lock the view again. The list is emptied before
  // the calls, so what a callback adds waits for the next arrival.
  SetCanOperate(true);
  for (const Callback<>& waiting : std::exchange(m_pfunCallback, {})) waiting();
}

// The player's turn

bool FightCard::IsReady() const {
  return Card->IsActive() && battleGround->InManualControlling;
}

void FightCard::UpdateWait() {
  if (status != Area::Waiting || !cardObject || backface) return;
  cardObject->SetWait(Card->currWait);
  // operable_ is false while a pick or its return is under way, so the grey is not taken off
  // before that has ended.
  if (picked_ && operable_ && !Card->SimulateCard) ShowPicked(false);  // an answer has cleared the picks
  if (IsReady()) {
    // Sent at each update while the card is ready, so the listener has to bear repeats.
    seams::OnGuideEvent(GuideEvent::AttackerCardWaitReady, &battleGround->Wrapper());
    ShowReady();
  }
  if (!Card->IsActive()) readyShown_ = false;
  object().tag = readyShown_ ? "ready" : "";  // for the tutorial to point at
  // The glow may arrive after the card has ceased to be active; then the next update removes it
  // here. Outside the player's round it is only hidden, and need not be made again.
  if (!m_pobjActiveEffect) return;
  if (!readyShown_) return m_pobjActiveEffect->object().DestroyNow();
  m_pobjActiveEffect->object().Show(battleGround->IsMyRound());
}

void FightCard::ShowReady() {
  // Set before the glow exists, or each frame until its arrival would ask for another.
  if (std::exchange(readyShown_, true)) return;
  CreateEffect("fx_card_active", {this, [this](Effect* glow) { m_pobjActiveEffect = glow; }});
}

void FightCard::ShowPicked(bool picked) {
  picked_ = picked;
  cardObject->SetMonochrome(picked);
}

void FightCard::SimulateEnter(Callback<> onFinish) {
  // When the card cannot be picked now, nothing happens and onFinish is not called.
  if (!CanOperate() || isSimulate || Card->SimulateCard || !IsReady() || battleGround->Managed) return;
  SetCanOperate(false);
  auto arrived = [this, onFinish] {
    SetCanOperate(true);
    seams::OnGuideEvent(GuideEvent::CardManualEnterBattleArea, &battleGround->Wrapper());
    GameClient::NextTick(onFinish);
  };
  Owner()->CardSimulateEnter(Card->UUID(), {this, arrived});
  ShowPicked(true);
  seams::OnGuideEvent(GuideEvent::ClickWaitingCard);
}

void FightCard::SimulateExit(Callback<> onFinish) {
  // Unlike SimulateEnter, this does not ask whether the card is ready or the battle managed, so a
  // pick can still be taken back then.
  if (!CanOperate() || isSimulate || !Card->SimulateCard) return;
  SetCanOperate(false);
  auto back = [this, onFinish] {
    ShowPicked(false);
    SetCanOperate(true);
    GameClient::NextTick(onFinish);
  };
  Owner()->CardSimulateExit(Card->UUID(), {this, back});
}

// What actions show

void FightCard::BeginAttack() {
  m_bInAttack = true;
  PlaceBody();
}

void FightCard::EndAttack() {
  m_bInAttack = false;
  PlaceBody();
}

void FightCard::Lunge(Vec3 target) {
  // The target is turned into the view's own coordinates, in which the body is placed.
  const Vec2 way = object().FromWorld(target).xy();
  const float length = way.length();
  // A target this near needs no lunge. The check also keeps 1 / length below from dividing by
  // zero.
  if (length <= kLungeShort) return;
  // For a length of 305 the body goes back 16, stands at 200 from 0.46 to 0.54 of the time, which
  // is about 0.28 to 0.32 seconds, is at 40 by 0.8 and ends at 0.
  const Curve reach{{0, 0},
                    {0.26f, -kDrawBack},
                    {0.46f, length - kLungeShort},
                    {0.54f, length - kLungeShort},
                    {0.8f, (length - kLungeShort) / 5},
                    {1, 0}};
  Tween::Number(this, 0, 1, kLungeSeconds, [this, reach, heading = way * (1 / length)](double part) {
    lunge_ = heading * static_cast<float>(reach(part));
    PlaceBody();
  });
}

// Lift and lunge move the body within the view, so that slides and flights never have to reckon with them.
void FightCard::PlaceBody() {
  if (cardObject) cardObject->showHalo = m_bInAttack;
  if (!m_body || !Card) return;
  // The controlling side's card rises by 10, the other side's goes down by 10.
  const float lift = !m_bInAttack ? 0 : Card->currFighter->m_bIsControlSide ? kLift : -kLift;
  const Vec3 away = lunge_ + Vec2{0, lift};
  // Any offset brings the body in front of the other cards; at rest it returns to exact zero.
  m_body->SetPosition(away == Vec3{} ? away : away + kAbove);
}

void FightCard::UnderAttack() {
  if (!AnimRoot) return;
  // Without the reset, a second hit during the shake would not start it from the beginning.
  AnimRoot->Reset();
  AnimRoot->Play();
}

void FightCard::TweenHP(int target, double duration, Callback<> onFinish) {
  cardObject->TweenHP(target, duration, std::move(onFinish));
}
void FightCard::TweenATK(int target, double duration, Callback<> onFinish) {
  cardObject->TweenATK(target, duration, std::move(onFinish));
}
void FightCard::SetShield(int target) {
  cardObject->SetShield(target);
}

void FightCard::SetBuff(const FighterBase::BuffData& buff) {
  if (cardObject->obj_buffs)
    cardObject->obj_buffs->SetBuff({buff.buffId, buff.stack, buff.vfx, buff.primary});
}
void FightCard::RemoveBuff(int buffId) {
  if (cardObject->obj_buffs) cardObject->obj_buffs->RemoveBuff(buffId);
}

void FightCard::CreateEffect(const std::string& name, Effect::OnEffectCreate created) {
  // created is called even when there can be no effect, with null, so that a caller who awaits it
  // goes on. A dead card's effects are left to its owner, at the tomb.
  if (status == Area::Instock || !Card) return created(nullptr);
  if (status == Area::Cemetery) return Owner()->CreateTombEffect(name, std::move(created));
  battle::CreateEffect(name, EffectRoot(), std::move(created));
}

OutcomeWait<Effect*> FightCard::CreateEffect(const std::string& name) {
  return Reply<Effect*>([&](Callback<Effect*> report) { CreateEffect(name, std::move(report)); });
}

void FightCard::CreateBuffVFX(int vfx, Effect::OnEffectCreate created) {
  auto keep = [this, vfx, created](Effect* effect) {
    if (effect) {
      // The old effect goes only when the new one has come. If two requests for one vfx overlap,
      // the later arrival replaces the earlier, and none is lost from the map.
      RemoveBuffVFX(vfx);
      m_dictBuffVFXs[vfx] = effect;
    }
    created(effect);
  };
  CreateEffect(fmt::format("fx_buff_{}", vfx), {this, keep});
}

void FightCard::RemoveBuffVFX(int vfx) {
  const auto gone = m_dictBuffVFXs.extract(vfx);
  // The entry may outlast its effect, so the reference is checked as well.
  if (gone && gone.mapped()) gone.mapped()->object().DestroyNow();
}
