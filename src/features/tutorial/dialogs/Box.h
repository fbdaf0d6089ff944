#pragma once

#include <optional>

#include "platform/scene/Object.h"

namespace tutorial {

// Points at one thing in the top window, and keeps touches from all others by four walls around it:
//
//   <object use="GUI/Guide/Parts/Pointer" targets="CardGroup/close MapUI/decks"/>
//
// A target is a window's name, and then names or tags of what is shown in it. The first one that can be seen
// counts, a grey button only when there is no other; further ones lead back a player whom a failure has sent
// elsewhere. While there is none, nothing is barred.
class Box : public Component {
 public:
  void Init();  // fits the walls to where the target is now
  void LateFrame() override { Init(); }
  const std::optional<Rect>& hole() const { return hole_; }
  CALLS(Box)

  SETTING(std::string, targets, {});
  SETTING(bool, points, true);  // off: no hand, since the target is only talked about
  FIELD(Object, m_walls, m_left, m_right, m_up, m_bottom, m_frame, m_hand);

 private:
  std::optional<Rect> FindHole() const;
  std::optional<Rect> hole_;
};

}  // namespace tutorial
