#pragma once

#include <deque>
#include <vector>

#include "ui/framework/UIWindow.h"
#include "ui/kit/details/CardBornEffect.h"
#include "ui/kit/details/URDrawShow.h"

// Fills the screen while the player gets or improves a card or rune:
//
//   auto* window = UISystem::CreateWindow<CardRuneBornWindow>(CardRuneBornWindow::kPath);
//   window->InitGatcha(cards);
//
// In the end it goes back, and calls the operation that stands beside each scene of the window below.
class CardRuneBornWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/CardRuneBorn/CardRuneBornWindowPrefab";
  enum class Scene { Gatcha, PrayURDraw, Enchant, Compose, Contract };

  void InitGatcha(const std::vector<NewCard>& cards);        // one after another; OnGatchaOver
  void PrayShowDrawCard(const std::vector<NewCard>& cards);  // each with a title; only skipped: OnGatchaOver
  void InitCompose(const CardData& card);                    // OnComposeOver
  void InitEnchant(const UserCardInfo& card);                // OnEnchantOver
  void InitEnchant(const UserRuneInfo& rune);                // OnEnchantOver
  void InitContract(const UserCardInfo& card);               // OnContractOver

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override { OnClickSkipButton(); }
  void OnClick();            // on the window, and when a card has been revealed
  void OnClickSkipButton();  // drops all that is still to come
  void OnClickSuspend();     // on to the next card of a prayer
  CALLS(CardRuneBornWindow, OnClick, OnClickSkipButton, OnClickSuspend)

  FIELD(CardBornEffect, effectCamera);
  FIELD(URDrawShow, m_pobjUrEffect, m_pobjUr2Effect);  // of the first card, of those that follow
  FIELD(Object, m_pobjSkip, m_pobjConfirm);

 private:
  void Start(Scene scene);
  void ShowNext();
  void PrayShowGatcha();
  void OnBorn();
  URDrawShow& title() { return *(PrayNum == 1 ? m_pobjUrEffect : m_pobjUr2Effect); }
  void Leave();

  Scene currentScene = Scene::Gatcha;
  std::deque<NewCard> gatchaCards;   // still to be revealed
  const CardData* cardId = nullptr;  // of a prayer, that is being revealed
  int PrayNum = 0;                   // cards of a prayer that have been shown, this one included
};
