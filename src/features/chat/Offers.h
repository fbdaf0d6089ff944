#pragma once

// What other features may use of the chat.
#include <string>

#include "features/chat/ChatMessage.h"

namespace chat {

void Open(const std::string& uid = {});  // its window, perhaps with a whisper to a friend
void WhisperTo(const std::string& uid, const std::string& nickName);
void Close();

}  // namespace chat
