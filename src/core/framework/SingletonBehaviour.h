#pragma once

#include <string>

#include "platform/scene/Object.h"

namespace ZFramework::Utilities {

// A component of which there is one, on a root of the scene that stays when the interface is built anew:
//
//   class Weather : public SingletonBehaviour<Weather> { ... };
//   Weather::Instance().Change();
//
// It is made on first use. One that stands in the scene already is taken, and every further one leaves its
// object.
template <class T>
class SingletonBehaviour : public Component {
 public:
  static T& Instance() {
    if (!instance_) instance_ = &Object::Create(std::string(ComponentKind::Of<T>().name)).template Add<T>();
    return *instance_;
  }

  void Created() override {
    if (!instance_) instance_ = static_cast<T*>(this);
    if (instance_ != this) object().Remove(*this);
  }

 private:
  inline static Ref<T> instance_;
};

}  // namespace ZFramework::Utilities
