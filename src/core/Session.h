#pragma once

#include <memory>

#include "platform/scene/Ref.h"

// The stay of one player, up to the logout. What belongs to a player ends with it, and says so in its own
// file:
//
//   class MailData : public PerPlayer<MailData> { ... };      // MailData::Instance() is new for each player
//   const AtSignOut kForget([] { MailBox::lastTab = 0; });    // for what is no class of its own
//
// It can own callbacks, `{&Session::Current(), [id] { ... }}`, and tasks that take it as their first
// parameter. Tables and the addresses of services are nobody's: they are Singletons.
class Session : public Tracked {
 public:
  static Session& Current();
  static void End();  // a logout, a failed sign-in, the end of a test; the next one begins at once
};

class AtSignOut {
 public:
  explicit AtSignOut(void (*forget)());  // from now on, at the end of every session
};

// A Singleton that is made anew when the session ends, in the same place: a reference to it never dangles.
// Its member tasks and the callbacks that it owns end then.
template <class T>
class PerPlayer : public Tracked {
 public:
  static T& Instance() {
    static T* const instance = new T;  // never destroyed: others may still use it while the program ends
    static const AtSignOut renew([] {
      instance->Expire();
      std::destroy_at(instance);
      new (instance) T;
    });
    return *std::launder(instance);
  }

 protected:
  PerPlayer() = default;
};
