#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"

class Object;
class TouchArea;
union SDL_Event;

// The pointer, which is the mouse or the first finger on the screen, and the keys.
//
// The devices report what happens to them, and so do tests and the tour: `Input::Tap(button)`,
// `Input::Key("Escape")`. A report takes effect in the next frame, before anything else moves; all reports of
// one frame do so in their order.
//
// Hurried hands tap twice. What has just opened under them is not meant, and what they have switched on is
// not to go off again. So the second tap of two, a third of a second at most after the first, counts only for
// what lay there then and still looks the same. It still drags.
namespace Input {

// The pointer. Places and distances are in units.
Vec2 Position();
Vec2 PositionIn(const Object& space);  // on that object's own plane
bool IsDown();
bool WentDown();  // in this frame
bool WentUp();
bool IsFinger();                              // which has no place while it is not down
float ClickThreshold();                       // a press that moves further is a drag, and no click
Vec2 DragDistance();                          // from the last press to where the pointer is, or was released
Object* Touched();                            // the last object that was pressed
Object* Hovered();                            // the one that feels the pointer now
std::vector<TouchArea*> AreasAt(Vec2 point);  // that would feel a touch there, from the front to the back

// Keys have the names that are printed on them: "A", "F1", "Return", "`". "Escape" is the phone's back key,
// too. While the player writes into a text input they belong to that, and nobody else sees them.
bool WentDown(std::string_view key);  // in this frame
bool IsHeld(std::string_view key);

// Reports.
constexpr std::int64_t kMouse = -1;
void Press(Vec2 point, std::int64_t finger = kMouse);  // one that comes while another is down does nothing
void Move(Vec2 point, std::int64_t finger = kMouse);
void Release(std::int64_t finger = kMouse);
void Wheel(float steps);         // away from the player: towards the start of a list
void Tap(const Object& object);  // the middle of its touch area, or of its widgets; it never comes too soon
void KeyDown(std::string_view key, bool repeated = false);
void KeyUp(std::string_view key);
void Key(std::string_view key);  // down and up; it never comes too soon
void Type(std::string_view text);

// A window or box has come to the front: presses count only when it can have been seen, after so many
// seconds, or sooner when a press has just brought it.
void CameToFront(double glance);
// From now on the rows and buttons below this object, which stay where they are, stand for others than
// before. When the pictures on a button change as it is clicked, that is seen here.
void ShowsOthers(const Object& rows);

// Reports what an event of the window system says about the pointer or the keys, if anything.
void Take(const SDL_Event& event);
void ShowKeyboard(bool shown);  // the device's own, for a text input
bool HasScreenKeyboard();       // then it covers a part of the screen while the player writes

void Restart();  // tests: nothing is pressed, held or waiting

}  // namespace Input
