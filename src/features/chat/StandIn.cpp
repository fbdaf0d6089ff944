// Stands in for the chat; whoever builds the real thing deletes this file.

#include "features/chat/Offers.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

void chat::Open(const std::string&) {
  TellNotBuilt();
}
void chat::WhisperTo(const std::string&, const std::string&) {
  TellNotBuilt();
}
void chat::Close() {}
