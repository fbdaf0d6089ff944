#pragma once

// Who wants to know. What the player has asked for, by a press or by opening a window, is told him when it
// fails. What the client looks up by itself fails in silence, unless the sign-in has run out. Whoever asks
// for others passes on their choice.
enum class Asker { Client, Player };
