// Stands in for the battle; whoever builds the real thing deletes this file.

#include "net/Seams.h"
#include "ui/framework/Seams.h"

namespace seams {

void ResumeBattle(UIWindow&) {}
void RegisterLiveMessages() {}
void UpdateLiveBattle() {}

}  // namespace seams
