#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

// The scene and its frame loop. Everything happens inside Step, in a fixed order, on the main thread:
//
//   clocks · posted actions · pointer and keys · Started · Frame · delayed calls · tasks · tweens · LateFrame
//   · drawing · end-of-frame tasks · destruction
class Stage {
 public:
  // One frame, this long after the one before. The computer may have slept meanwhile.
  static void Step(double seconds, double slept = 0);

  static std::vector<Object*> Roots();
  static Object* Find(std::string_view path);  // "UIRoot/Camera"
  template <class T>
  static T* Find() {
    for (Object* root : Roots()) {
      if (T* found = root->GetBelow<T>()) return found;
    }
    return nullptr;
  }

  static void Pause(bool paused);
  static void Focus(bool focused);
  static void Quit();  // tells everybody; the program's loop ends when quitting() is true
  static bool quitting();
  static void Clear();  // destroys everything, as at the end of the program

  // Counts what changes the picture, so that an unchanged one is not drawn again.
  static std::uint64_t changes();
  static void Changed();

  // Who takes part in the frame from outside the scene.
  enum class Part { Input, Tweens, Drawing };
  static void SetPart(Part part, std::function<void()> action);

 private:
  friend class Object;
  friend class Component;
  struct State;
  static State& Get();
  static void StartNew();
  static void RunFrames(bool late);
  static void RunDelayed();
  static void Bury();
};
