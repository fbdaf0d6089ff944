#pragma once

// The one shared instance of a class that is made on first use and lives as long as the program:
//
//   class CardDataBase : public Singleton<CardDataBase> { ... };
//   CardDataBase::Instance().GetCardForID(id);
template <class T>
class Singleton {
 public:
  Singleton(const Singleton&) = delete;
  Singleton& operator=(const Singleton&) = delete;

  static T& Instance() {
    static T* instance = new T;  // never destroyed: others may still use it while the program ends
    return *instance;
  }

 protected:
  Singleton() = default;
};

namespace ZFramework::Utilities {
using ::Singleton;
}
