#pragma once

// Who waits for an answer, and so who hears of a failure, and what becomes of a lost answer. A look may be
// repeated, an act may not. A refusal is an answer. Whoever asks for others passes on their choice.
enum class Asker {
  Client,  // looks by itself: once and in silence, unless the sign-in has run out
  Player,  // looks at something: up to three times within half a minute, then he is told
  Actor,   // the player, who changes something: once, and he is told
  Debtor,  // owes the server word of something: in silence, until it answers or the player signs out
};
