#include "net/Features.h"

#include <dlfcn.h>

#include "data/player/Seams.h"
#include "data/player/UserCardInfo.h"
#include "data/static/CardData.h"
#include "ui/kit/Seams.h"

Features& Features::Instance() {
  static Features features;
  return features;
}

namespace seams {

void GuideLevelUp() {
  Features::Instance().levelTold += "guide ";
  reinterpret_cast<void (*)()>(
      dlsym(RTLD_NEXT, "_ZN5seams12GuideLevelUpEv"))();  // the tutorial hears it, too
}

void ShowObjInfo(const std::string& name, const std::string&) {
  Features::Instance().details += fmt::format("{} ", name);
}

}  // namespace seams
