#pragma once

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/effects/Effect.h"

class CardData;
class CardObject;
class RuneObject;

struct NewCard {
  const CardData* card = nullptr;
  int level = 0;  // at which a contract is shown
};

// Plays how a card or rune appears: a light is born, the card's back is peeled off it, and it is emphasised
// after its stars. One that has grown takes in a light instead. A new one ends what was playing.
class CardBornEffect : public Component {
 public:
  void InitGatcha(const NewCard& card, Callback<> onFinished);
  // The same, slower: `onBorn` is called when the light has come, for a title.
  void PrayInitGatcha(const NewCard& card, Callback<> onBorn);
  void InitCompose(const CardData& card, Callback<> onFinished);
  void InitEnchant(const UserCardInfo& card, Callback<> onFinished);
  void InitEnchant(const UserRuneInfo& rune, Callback<> onFinished);
  void Skip();  // to the result

  bool playing = false;
  bool gatchaFinished = false;  // the result is being shown

  void Frame() override;
  void Destroyed() override { StopEffects(); }  // or they would report their ends, and the next would begin
  CALLS(CardBornEffect)

  // Their objects' names are those of their sounds.
  FIELD(Effect, effect_born, effect_deplate, effect_absorb, effect_echant);
  FIELD(Effect, effect_emphasizeStrong, effect_emphasizeMedium, effect_emphasizeWeak);
  FIELD(Object, locator_card);
  FIELD(Object, locator_emphasize_cardStrong, locator_emphasize_cardMedium, locator_emphasize_cardWeak);
  FIELD(UIPanel, panel_backface);
  FIELD(Object, m_peel);  // rises with the peel's edge
  SETTING(float, effect_down, 0);
  SETTING(float, effect_up, 0);  // where the edge begins and ends

 private:
  void Init(Callback<> onFinished);
  void StopEffects();
  Task<> Reveal(double pause, Callback<> onBorn);
  Task<> Peel();
  Task<> Compose();
  Task<> Enchant(std::function<void()> show);
  Task<> GathaResult();
  void CreateGatchaCard();
  void FinishSoon();

  Ref<CardObject> cardObject;
  Ref<RuneObject> runeObject;
  NewCard new_;
  Callback<> onFinished_;
};
