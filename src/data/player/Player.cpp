#include "data/player/Player.h"

Player& Player::Current() {
  static Player player;
  return player;
}
