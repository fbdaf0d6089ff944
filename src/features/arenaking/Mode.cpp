/*
 * Holds what the mode's windows share: the test for whether one of them is on top, the options and
 * opening of the details box, and a request that leaves the window when it fails. Details supplies
 * the season's options to ShowDraftCard and OfferDetails, taking the season from the entry window.
 */
#include "features/arenaking/Mode.h"

#include "data/player/Seams.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"

bool seams::ArenaKingIsOnTop() {
  // The cast crosses from the window to its other base, so it succeeds for windows that also
  // derive from ModeWindow; with no window on top it gives false.
  return dynamic_cast<const arenaking::ModeWindow*>(UISystem::TopWindow());
}

namespace arenaking {

using ButtonType = CardRuneDetailsOptions::ButtonType;

CardRuneDetailsOptions Details() {
  const auto* entry = UISystem::FindWindow<UIArenakingEnterGame>();
  return {.seasonSpecific = entry ? entry->Season : 0, .spellDescSpecialMode = true};
}

void ShowDraftCard(const std::string& cardId) {
  const UserCardInfo card(UserCardInfo::Values{
      .userCardId = "0", .baseCardId = cardId, .level = kCardLevel, .isEvolution = true});
  CardRuneDetailsWindow::ShowUserCard(card, Details());
}

Task<> OfferDetails(bool isCard, std::string id, ButtonType button, Callback<> pressed) {
  // An empty slot has no id and opens nothing.
  if (id.empty()) co_return;
  CardRuneDetailsOptions options = Details();
  options.btnUp = button;
  options.btnDown = ButtonType::Hide;
  auto opening = isCard ? CardRuneDetailsWindow::ShowUserCard(id, options)
                        : CardRuneDetailsWindow::ShowUserRune(id, options);
  const auto box = co_await opening;
  if (!box) co_return;
  box->onClosed = {Forever, [button, pressed](ButtonType closedBy) {
                     if (closedBy == button) pressed();
                   }};
}

Task<GameServer::Response> AskOrGoBack(UIWindow& window, std::string operation, Form form) {
  // Noted before the wait. On failure, a window that is not on top is destroyed if it was still
  // opening, and left alone if it was already in use.
  const bool opening = !window.inited();
  auto answer = co_await Ask(&window, std::move(operation), std::move(form));
  UISystem::OnLoadOK(&window);
  if (answer) co_return answer;
  if (window.isTopWindow())
    UISystem::Backward(&window);
  else if (opening)
    UISystem::DestroyWindow(&window);
  // Ends the calling coroutine too, so callers use the answer without testing it.
  throw Cancelled();
}

}  // namespace arenaking
