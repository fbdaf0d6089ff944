#pragma once

#include "platform/scene/Object.h"

// A row of cards on the table. Its cards place themselves; it says where its slots are, and keeps them within
// the room that it has.
class CardRow : public Component {
 public:
  Vec3 Slot(int index) const { return {cell * static_cast<float>(index), 0, 0}; }
  void MakeRoomFor(int cards);  // a row that does not scroll gets smaller when it has more than fit

  void LateFrame() override;
  CALLS(CardRow)

  SETTING(float, cell, 100);
  SETTING(int, fitting, 6);
  OPTIONAL_FIELD(Object, m_scrollsIn);  // cards that leave its middle, where so many fit, fade out
};

// The picture of a battle ground, which is drawn only for the one that is shown.
class GroundPicture : public Component {
 public:
  void Started() override;
  CALLS(GroundPicture)
  SETTING(std::string, picture, {});
};
