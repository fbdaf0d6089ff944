// Stands in for live battles; whoever builds the real thing deletes this file.

#include "net/Seams.h"

namespace seams {

void RegisterLiveMessages() {}
void UpdateLiveBattle() {}

}  // namespace seams
