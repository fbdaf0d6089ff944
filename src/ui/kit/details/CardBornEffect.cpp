/*
 * Plays the appearance of cards and runes as chains of coroutines that wait for effects. A new
 * card goes through Reveal, Peel and GathaResult, a composed one through Compose, Peel and
 * GathaResult, and one that has grown through Enchant alone. Each chain ends in FinishSoon, which
 * reports to the owner. Skip jumps to GathaResult, and Frame clips the card's back to the moving
 * edge.
 */
#include "ui/kit/details/CardBornEffect.h"

#include "data/static/CardData.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"

void CardBornEffect::StopEffects() {
  for (Effect* effect : object().AllBelow<Effect>()) effect->Stop();  // and with it whoever waits for it
}

void CardBornEffect::Init(Callback<> onFinished) {
  // Timers and effects of the last run are stopped before the callback and flags are set, so that
  // nothing of it can finish the new run.
  CancelAll();
  StopEffects();
  panel_backface->object().Hide();
  if (cardObject) cardObject->object().DestroyNow();
  if (runeObject) runeObject->object().DestroyNow();
  onFinished_ = std::move(onFinished);
  playing = true;
  gatchaFinished = false;
}

// Cards that are new

void CardBornEffect::InitGatcha(const NewCard& card, Callback<> onFinished) {
  Init(std::move(onFinished));
  new_ = card;
  Reveal(0, {});
}

void CardBornEffect::PrayInitGatcha(const NewCard& card, Callback<> onBorn) {
  constexpr double kPause = 2;
  Init({});
  new_ = card;
  Reveal(kPause, std::move(onBorn));
}

void CardBornEffect::InitCompose(const CardData& card, Callback<> onFinished) {
  Init(std::move(onFinished));
  // Only the pointer is kept, so the card must outlive the playing.
  new_ = {&card};
  Compose();
}

Task<> CardBornEffect::Reveal(double pause, Callback<> onBorn) {
  effect_born->Play();
  co_await effect_born->Trigger();
  panel_backface->object().Show();
  // InitGatcha passes an empty callback and so goes without this effect.
  if (onBorn) effect_echant->Play();
  onBorn();
  co_await effect_born->Finish();
  CreateGatchaCard();
  // The name lets GathaResult cancel the peeling when Skip comes during the pause.
  After(pause, [this] { Peel(); }, "peel");
}

Task<> CardBornEffect::Compose() {
  panel_backface->object().Show();
  CreateGatchaCard();
  effect_absorb->Play();
  co_await effect_absorb->Finish();
  Peel();
}

Task<> CardBornEffect::Peel() {
  effect_deplate->Play();
  co_await effect_deplate->Finish();
  GathaResult();
}

void CardBornEffect::Skip() {
  if (playing && !gatchaFinished) GathaResult();
}

Task<> CardBornEffect::GathaResult() {
  // Set first, so that a second Skip does nothing while the result is playing.
  gatchaFinished = true;
  Cancel("peel");
  // This also ends the steps that wait for these effects; after a Skip they would otherwise reach
  // the result a second time.
  for (Effect* before : {effect_born.get(), effect_deplate.get(), effect_absorb.get()}) before->Stop();
  panel_backface->object().Hide();
  // Skip can come before Reveal has made the card.
  if (!cardObject) CreateGatchaCard();
  const int stars = new_.card->Star();
  // Five stars and more are strong, four medium, fewer weak. The locator below is chosen by the
  // same limits and has to match the effect.
  Effect& emphasis = stars > 4   ? *effect_emphasizeStrong
                     : stars > 3 ? *effect_emphasizeMedium
                                 : *effect_emphasizeWeak;
  emphasis.Play();
  // The card hangs on the effect's own locator until the trigger, and then returns to its usual
  // place.
  cardObject->object().SetParent(stars > 4   ? locator_emphasize_cardStrong
                                 : stars > 3 ? locator_emphasize_cardMedium
                                             : locator_emphasize_cardWeak);
  co_await emphasis.Trigger();
  cardObject->object().SetParent(locator_card);
  co_await emphasis.Finish();
  FinishSoon();
}

void CardBornEffect::CreateGatchaCard() {
  cardObject = CardObject::Create(CardObject::Type::Big, locator_card);
  cardObject->touch->Enable(false);  // touches are for the window
  // Only a contract is shown with its level; at the current maximum it also appears evolved.
  const int level = new_.card->isContract() ? new_.level : 0;
  cardObject->Init(new_.card, {.isEvolution = level == UserCardInfo::CurrentMaxLevel(), .lv = level});
}

// What has grown

void CardBornEffect::InitEnchant(const UserCardInfo& card, Callback<> onFinished) {
  Init(std::move(onFinished));
  cardObject = CardObject::Create(CardObject::Type::Big, locator_card);
  cardObject->touch->Enable(false);
  // The card is captured by value, because Enchant calls this again at the trigger, after the
  // caller has returned.
  Enchant([this, card] { cardObject->Init(card); });
}

void CardBornEffect::InitEnchant(const UserRuneInfo& rune, Callback<> onFinished) {
  Init(std::move(onFinished));
  runeObject = RuneObject::Create(RuneObject::Type::Big, locator_card);
  Enchant([this, rune] { runeObject->Init(rune); });
}

Task<> CardBornEffect::Enchant(std::function<void()> show) {
  show();
  effect_absorb->Play();
  co_await effect_absorb->Finish();
  effect_echant->Play();
  co_await effect_echant->Trigger();
  show();  // as it is now
  co_await effect_echant->Finish();
  FinishSoon();
}

void CardBornEffect::FinishSoon() {
  After(0, [this] {
    // Cleared before the callback, which may look at it: CardRuneBornWindow::OnClick would take a
    // run that still plays for one to skip.
    playing = false;
    // Emptied before the call, since the callback may start the next run and set onFinished_ anew.
    std::exchange(onFinished_, nullptr)();
  });
}

// The back is seen above the edge that peels it off.
void CardBornEffect::Frame() {
  if (!playing) return;
  // Until the peeling starts, the edge rests at effect_down and the back is whole.
  const float edge = effect_deplate->playing() ? m_peel->position().y : *effect_down;
  const Vec2 size = panel_backface->clipSize;
  // With the top at 200 and the edge at 0, the back is 200 high around 100. The height never falls
  // below 1, even when the edge passes the top.
  panel_backface->clipCentre = Vec2{0, (edge + effect_up) / 2};
  panel_backface->clipSize = Vec2{size.x, std::max(effect_up - edge, 1.f)};
}
