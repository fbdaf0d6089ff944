#pragma once

#include <fmt/format.h>

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

#include "platform/scene/Object.h"
#include "platform/scene/Task.h"
#include "platform/system/Native.h"
#include "platform/values/Json.h"

// The client's end of a kit on the phone's native side. There is one of each class; the native side answers
// to an object of the class's name, so its operations under CALLS are the answers:
//
//   class CoffeeShop : public NativeBridge<CoffeeShop> {
//    public:
//     static constexpr std::string_view kNative = "org.example.CoffeeShop";
//     OutcomeWait<bool> Order(int cups) {
//       return ordered_.Ask([&] { CallNative("order", cups); });
//     }
//     void onOrdered(const std::string& answer) { ordered_.Answer(answer == "ok"); }
//     CALLS(CoffeeShop, onOrdered)
//
//    private:
//     Awaited<bool> ordered_;
//   };
//
// What a build sets for it stands in assets/Main/<class>.xml. A call throws when it fails over there, and on
// a device without the kit.
template <class T>
class NativeBridge : public Component {
 public:
  static T& Instance();
  static bool IsThere() { return Native::Has(T::kNative); }  // the kit is on this device

 protected:
  template <class... Args>
  static std::string CallNative(std::string_view method, const Args&... arguments) {
    if (!IsThere()) throw std::runtime_error(fmt::format("{} is not on this device", T::kNative));
    return Native::Call(T::kNative, method, {fmt::format("{}", arguments)...});
  }
};

// A question that waits for its answer. A newer one takes its place, and the task that has asked the older
// one ends. It is answered once; further answers reach nobody.
template <class T>
class Awaited {
 public:
  template <class Start>
  OutcomeWait<T> Ask(Start&& start) {
    auto outcome = std::make_shared<Outcome<T>>();
    if (auto older = std::exchange(outcome_, outcome)) older->End(OutcomeBase::State::Cancelled);
    start();
    return OutcomeWait<T>(std::move(outcome));
  }
  void Answer(T value) {
    auto outcome = std::exchange(outcome_, nullptr);
    if (!outcome) return;
    outcome->value.emplace(std::move(value));
    outcome->End(OutcomeBase::State::Done);
  }
  // False as well when the task has ended since.
  explicit operator bool() const { return outcome_ && outcome_->whenOver; }

 private:
  std::shared_ptr<Outcome<T>> outcome_;
};

namespace bridge {

Object& Receiver(std::string_view name);

// What kits write into an answer: its members by their names in small letters, since they differ in that.
Json Read(std::string_view answer);

}  // namespace bridge

template <class T>
T& NativeBridge<T>::Instance() {
  static Ref<T> instance;
  if (!instance) instance = &bridge::Receiver(ComponentKind::Of<T>().name).template Need<T>();
  return *instance;
}
