/*
 * Presses the gallery's buttons and tabs: the tower refuses at first and opens after unlock, and a
 * third tab choice is refused.
 */
#include "Tour.h"
#include "platform/scene/Input.h"

TEST_F(Tour, ButtonsAndTabs) {
  StepFor(1);
  Tap("buttons");
  StepFor(3);
  Shoot("buttons");
  Tap("m_btnTower");
  Read("The tower is locked");
  Input::Key("Escape");
  Tap("unlock");
  Tap("runes");
  Tap("shield");
  Tap("heart");  // a third one, which is refused
  Tap("m_btnClaim");
  Tap("grey");
  Shoot("buttons-used");
  Tap("m_btnTower");
  Read("Welcome to the tower");
}
