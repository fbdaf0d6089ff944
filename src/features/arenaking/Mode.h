#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

// What the windows of the arena king have in common.
namespace arenaking {

constexpr int kDeckCards = 10, kDeckRunes = 4, kCardLevel = 15, kTopZone = 6;

inline std::string ZoneName(std::int64_t zone) {  // a text's id
  return fmt::format("warzone_{}", zone);
}
inline std::string ZoneEmblem(std::int64_t zone) {
  return fmt::format("jjc{}", zone);
}

// Details tell of the skills of the mode's season; outside the mode, of none in particular.
CardRuneDetailsOptions Details();
void ShowDraftCard(const std::string& cardId);  // a card of the table, as it would be in the pool
// A card or rune of the pool, with one button. `pressed` runs when the box is closed by that.
Task<> OfferDetails(bool isCard, std::string id, CardRuneDetailsOptions::ButtonType button,
                    Callback<> pressed);

// As AskToOpen, but a failure goes back the ordinary way, so that the window below hears of it.
Task<GameServer::Response> AskOrGoBack(UIWindow& window, std::string operation, Form form = {});

}  // namespace arenaking
