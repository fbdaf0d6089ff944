/*
 * Turns changes in the data of one battle side into views on the table. A card's move has two
 * halves: CardLeft() lets go of the old view and returns the world point where it stood, then one
 * of the CardMoveTo methods creates a view in the new place and flies it from that point. The rows
 * of card data must be up to date by then, since slots and the top of the cemetery are read from
 * them. Animated steps take an onFinish callback, which also runs when there turns out to be
 * nothing to animate.
 */
#include "battle/stage/Fighter.h"

#include "battle/flow/BattleGroundBase.h"
#include "battle/stage/effects/BattleEffects.h"
#include "battle/window/BattleGround_Contract.h"
#include "battle/window/BattleGround_Equip.h"
#include "battle/window/BuffStatistics.h"
#include "battle/window/ChatBox.h"
#include "battle/window/TombShow.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "data/static/CardData.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

constexpr double kHPSeconds = 0.3;

// Puts a view at a point of the world, and flies it to one of its parent.
void Fly(FightCard& view, Vec3 start, Vec3 target, Callback<> arrived) {
  // The start is a point of the world and the target lies in the parent's own space, so only the
  // start is converted. Its depth is dropped.
  view.Trans().SetPosition(view.Trans().parent()->FromWorld(start).xy());
  view.SetCallback(std::move(arrived));
  view.SpringMoveTo(target);
}

// As Fly, for a view that is destroyed when it arrives.
void FlyAway(FightCard& view, Vec3 start, Vec3 target, Callback<> arrived) {
  view.SetCallback({&view, [&view] { view.object().DestroyNow(); }});
  Fly(view, start, target, std::move(arrived));
}

void ShowTop(const FighterBase::CardData* dead, bool shown) {
  if (dead && dead->FightCard) dead->FightCard->object().Show(shown);
}

}  // namespace

void Fighter::Created() {
  if (m_bIsControlSide) return;
  // Only direct children are mirrored: a part at y 120 goes to y -120, and what lies inside it
  // keeps its place relative to the part.
  for (Object* part : object().children()) {
    const Vec3 at = part->position();
    part->SetPosition({at.x, -at.y, at.z});
  }
}

void Fighter::Init(const Json& record) {
  object().Show();
  // A live battle that is rejoined begins on a table that has been played on.
  for (Object* place : {&m_pobjWaitingList->object(), &m_pobjBattleList->object(), m_pobjTomb.get()}) {
    place->DestroyChildren();
  }
  FighterBase::Init(record);
  ShowHero();
  const Json runes = record["Runes"];
  // Every slot is initialised, with null when it has no rune. A rune that is found also gets a
  // link back to its slot.
  for (std::size_t i = 0; i < m_szobjRunes.size(); ++i) {
    RuneData* rune = runes.isArray() ? GetRune(runes[i]["UUID"].text()) : nullptr;
    if (rune) rune->FightRune = m_szobjRunes[i];
    m_szobjRunes[i]->Init(rune);
  }
  objBuffStatistics->Init(SeasonBuffs());
  RefreshTombShow();
  KeepPictures();
}

// The hero

void Fighter::ShowHero() {
  using Type = BattleGroundBase::BattleType;
  const Type type = battleGround->battleType;
  // These flags are for the opposing side only; the player's own hero shows its usual portrait and
  // its HP. In a Thief battle an opponent of type "3" gets the thief's portrait and a known HP,
  // while another type keeps the usual portrait and an unknown HP. Boss and Journey opponents hide
  // their HP too.
  const bool thief = type == Type::Thief && !m_bIsControlSide, knownThief = thief && Thievetype() == "3";
  const bool boss = (type == Type::Boss || type == Type::Journey) && !m_bIsControlSide;

  m_pobjLabelNickName->text = fmt::format("Lv.{} {}", Level(), Nick());
  ImgLoader::Show(m_pobjHeadImg, knownThief ? Common::GetCardHeadPath(ThievesAvatar(), ThievesSex())
                                            : Common::GetCardHeadPath(Avatar(), Sex()));
  m_pobjLabelHP->SetMax(HPMax());
  if (boss || (thief && !knownThief)) return m_pobjLabelHP->SetUnknown();
  m_pobjLabelHP->SetCurrent(HP);
}

// Views come and go with every move; their pictures are loaded once, before the first.
void Fighter::KeepPictures() {
  std::vector<std::shared_ptr<const Picture>> pictures;
  for (const Json entry : record()["Cards"]) {
    const CardData* card = GetCard(entry["UUID"].text());
    // The frame's path depends on the prototype's contract flag, so a card without prototype data
    // adds no pictures.
    if (!card || !card->ProtoData()) continue;
    const std::string id = card->Prototype();
    for (const std::string& path :
         {Common::GetCardHeadPath(id), Common::GetCardImgPath(id),
          Common::GetCardSmallFramePath(card->Race, card->IsEvolution(), card->ProtoData()->isContract())}) {
      pictures.push_back(ResourceSystem::Load<Picture>(path));
    }
  }
  // The old list is held until the new one is complete.
  pictures_ = std::move(pictures);
}

void Fighter::ShowHPChange(int change, bool critical, Callback<> onFinish) {
  // The label runs to HP as it stands now; the change itself is only written on the floating
  // number. The caller waits for that number's callback, not for the label, and goes on at once if
  // the effect could not be made.
  m_pobjLabelHP->StepTo(HP, kHPSeconds);
  auto show = [change, critical, onFinish](Effect* number) {
    if (!number) return onFinish();
    number->object().Call("SetNumber", change);
    number->object().Call("SetCritical", critical);
    number->m_pfunCallback = onFinish;
  };
  // A change of 0 counts as damage here; healing starts at 1.
  CreateHeroEffect(change < 1 ? "fx_floatnumber_damage" : "fx_floatnumber_heal", {Forever, show});
}

void Fighter::ShowStatus() {
  m_pobjStatusManaged->Show(status() == Status::Managed);
  m_pobjStatusOffline->Show(status() == Status::Offline);
  m_pobjStatusSurrender->Show(status() == Status::Surrender);
}

void Fighter::CreateHeroEffect(const std::string& name, Callback<Effect*> created) {
  Object* anchor = object().Child("Head/skillAnchorPoint");
  // Without the anchor the callback still runs, with null, so a caller that waits for it is not
  // left hanging.
  anchor ? battle::CreateEffect(name, *anchor, std::move(created)) : created(nullptr);
}

void Fighter::CreateTombEffect(const std::string& name, Callback<Effect*> created) {
  battle::CreateEffect(name, *m_pobjTomb, std::move(created));
}

void Fighter::TidyRune() {
  for (FightRune* slot : m_szobjRunes) slot->Tidy();
}

void Fighter::Say(const std::string& words) {
  ChatBox->Add(words);
}

// Moves

Vec3 Fighter::CardLeft(CardData& card, Area from) {
  if (from == Area::Cemetery) {
    // CardMoveToCemetery() hides the card below the top one, so whichever card is last now has to
    // be shown again.
    ShowTop(LastDeadCard(), true);
    RefreshTombShow();
  }
  // Remembered for CardMoveToCemetery(), which shows a fall only for a card that had a view in the
  // battle row. Any other departure resets it, so an old value cannot start a fall later.
  leftBattle_ = from == Area::Fighting && card.FightCard ? &card : nullptr;
  if (!card.FightCard) return StockPosition();
  // The position is read before Leave(), so nothing that Leave() does to the view can change the
  // starting point.
  const Vec3 start = card.FightCard->Trans().ToWorld({});
  card.FightCard->Leave();
  return start;
}

void Fighter::CardMoveToStock(CardData& card, Vec3 start, Callback<> onFinish) {
  // This view is not stored in card.FightCard: it exists for the flight alone. It shows its back
  // unless the owner's deck is visible.
  auto& view = FightCard::Create("WaitingCard", *m_pobjStock, card, Area::Waiting);
  view.SetBackface(!card.Owner->DeckVisible);
  FlyAway(view, start, {}, std::move(onFinish));
}

void Fighter::CardMoveToWaiting(CardData& card, Vec3 start, Callback<> onFinish) {
  m_pobjWaitingList->MakeRoomFor(NextWaitingCardIndex());
  card.FightCard = &FightCard::Create("WaitingCard", m_pobjWaitingList->object(), card, Area::Waiting);
  // The index comes from the row's data, so the card must have been entered there before this
  // call.
  Fly(*card.FightCard, start, m_pobjWaitingList->Slot(GetWaitingCardIndex(&card)), std::move(onFinish));
}

void Fighter::CardMoveToBattle(CardData& card, Vec3 start, Callback<> onFinish) {
  card.FightCard = &FightCard::Create("BattleCard", m_pobjBattleList->object(), card, Area::Fighting);
  Fly(*card.FightCard, start, m_pobjBattleList->Slot(GetBattleCardIndex(&card)), std::move(onFinish));
}

void Fighter::CardMoveToCemetery(CardData& card, Vec3 start, Callback<> onFinish) {
  if (leftBattle_ == &card) ShowFall(card, start);
  card.FightCard = &FightCard::Create("DeadCard", *m_pobjTomb, card, Area::Cemetery);
  // The new card is already the last in the row, so the former top is the one before it: with
  // three dead cards, index 1 is hidden. The size check keeps the unsigned subtraction from
  // wrapping when there is a single card. The hiding happens as the flight begins, not when it
  // ends.
  if (const Row& dead = DeadCards(); dead.size() > 1) ShowTop(dead[dead.size() - 2], false);
  RefreshTombShow();
  Fly(*card.FightCard, start, {}, std::move(onFinish));
}

void Fighter::ShowFall(CardData& card, Vec3 place) {
  auto fill = [&card, place](Effect* fall) {
    Object* remains = fall ? fall->object().Descendant("remains") : nullptr;
    if (!remains) return;
    Object& it = fall->object();
    // Moves the effect across to where the card stood but keeps the effect's own depth.
    it.SetPosition({it.parent()->FromWorld(place).xy(), it.position().z});
    CardObject* view = CardObject::Create(CardObject::Type::Small, remains);
    // A separate picture of the card, because its real view is on its way to the tomb. It shows
    // the card's current wait and attack with 0 HP, in grey and deaf to touch.
    view->Init(card.ProtoData(),
               {.isEvolution = card.IsEvolution(), .lv = card.Level(), .skinId = card.SkinId});
    view->ShowStars(false);
    view->SetWait(card.currWait);
    view->SetAtk(card.currATK);
    view->SetHp(0);
    view->SetMonochrome(true);
    if (view->touch) view->touch->Enable(false);
  };
  battle::CreateEffect("fx_fall", m_pobjBattleList->object(), {&card, fill});
}

void Fighter::ShowTidied(Callback<> onFinish) {
  battleGround->MoveBattleAreaToFocusOn(0, {});
  m_pobjWaitingList->MakeRoomFor(NextWaitingCardIndex());

  // Starts at 1 for this method itself, so that a view arriving early cannot finish the whole step
  // while others are still being sent. With two moving cards it rises to 3, the last call below
  // makes it 2, and the second arrival brings it to 0. With none moving, the last call alone ends
  // it, and onFinish still runs on the next tick.
  const auto sliding = std::make_shared<int>(1);
  const auto arrived = [sliding, onFinish] {
    if (--*sliding == 0) GameClient::NextTick(onFinish);
  };
  const auto slide = [&](FightCard* view, Vec3 slot) {
    // Compares where the view is heading, not where it is, so a card already flying to the right
    // slot is left alone.
    if (!view || (view->Destination() - slot.xy()).length() < 0.01f) return;
    ++*sliding;
    view->SetCallback({Forever, arrived});
    // SpringMove() gets a distance here, unlike SpringMoveTo(), which gets a target.
    view->SpringMove(slot - view->Trans().position());
  };
  for (int i = 0; const CardData* card : WaitingCards()) slide(card->FightCard, m_pobjWaitingList->Slot(i++));
  int slot = 0;
  for (const CardData* card : BattleCards()) slide(card->FightCard, m_pobjBattleList->Slot(slot++));
  // Previews continue the count of the battle row: behind three cards they take slots 3, 4 and so
  // on. A card without a view still uses up its slot.
  for (const CardData* card : PendingSimulateCards())
    slide(card->SimulateCard, m_pobjBattleList->Slot(slot++));
  arrived();
}

// Picks

void Fighter::ShowPicked(CardData& card, Callback<> onFinish) {
  auto& preview = FightCard::Create("BattleCard", m_pobjBattleList->object(), card, Area::Fighting);
  preview.isSimulate = true;
  preview.SetCallback(std::move(onFinish));
  // Hidden until the area has scrolled; setOut shows it and starts the flight.
  preview.object().Hide();
  card.SimulateCard = &preview;

  // Its slot is taken when it sets out: other picks may have been withdrawn while the area scrolled.
  auto setOut = [this, &preview] {
    const Row& picks = PendingSimulateCards();
    // The place among the pending picks is added to the next free battle slot: if that is 3, the
    // second pick goes to slot 4.
    const auto before = std::ranges::find(picks, preview.Card) - picks.begin();
    const FightCard* waiting = preview.Card->FightCard;
    preview.object().Show();
    Fly(preview, waiting ? waiting->Trans().ToWorld({}) : StockPosition(),
        m_pobjBattleList->Slot(NextBattleCardIndex() + static_cast<int>(before)), {});
  };
  battleGround->MoveBattleAreaToFocusOn(FieldLength(), {&preview, setOut});
}

void Fighter::ShowUnpicked(CardData& card, Callback<> onFinish) {
  if (!card.SimulateCard || !card.FightCard) return onFinish();
  // Read before DropPreview() destroys the view that it comes from.
  const Vec3 start = card.SimulateCard->Trans().ToWorld({});
  DropPreview(card);
  auto& view = FightCard::Create("WaitingCard", m_pobjWaitingList->object(), card, Area::Waiting);
  view.isSimulate = true;
  // The card's waiting view stays in its row all along. This extra one flies to where that view is
  // heading, which is right even while the row is sliding.
  FlyAway(view, start, card.FightCard->Destination(), std::move(onFinish));
}

void Fighter::DropPreview(CardData& card) {
  if (card.SimulateCard) card.SimulateCard->object().DestroyNow();
}

// Buffs

void Fighter::ShowBuff(CardData& card, const BuffData& buff) {
  // A card may have no view, and then there is nothing to mark.
  if (card.FightCard) card.FightCard->SetBuff(buff);
}
void Fighter::HideBuff(CardData& card, int buffId) {
  if (card.FightCard) card.FightCard->RemoveBuff(buffId);
}
void Fighter::ShowBuffStat(int effect, int stacks) {
  objBuffStatistics->Set(effect, stacks);
}

// The side panels

void Fighter::OnContractClick() {
  auto* panel =
      battleGround ? battleGround->object().GetBelow<BattleGround_Contract>() : nullptr;  // one for both
  if (!panel) return;
  panel->object().Show();
  panel->Init(record()["Cards"]);
}

void Fighter::OnClickTombShow() {
  // Toggled before the refresh, because RefreshTombShow() fills the panel only while it is open.
  // Changes made while it is closed therefore appear when it is next opened.
  m_pobjTombShow->Show(!m_pobjTombShow->show());
  RefreshTombShow();
}

void Fighter::RefreshTombShow() {
  if (m_pobjTombShow->show()) m_pobjTombShow->SetCards(DeadCards());
}

void Fighter::OnClickEquip() {
  DebugLog::Log("Click Enemy Equip");
  m_EquipPanel->Init(record());
  m_EquipPanel->object().Show();
}

void Fighter::OnHideEquip() {
  m_EquipPanel->object().Hide();
}
