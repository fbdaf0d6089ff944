#pragma once

// What other features may use of the chat. A screen's own chat button is a piece of layout:
//
//   <object use="GUI/MainInterface/ChatButton" Mode="CoopMaze" z="-100"/>
#include <string>

#include "features/chat/ChatHints.h"
#include "features/chat/ChatMessage.h"

namespace chat {

void Open(const std::string& friendUid = {});  // its panel, perhaps with a whisper to a friend
void WhisperTo(const std::string& uid, const std::string& nickName);
void Close();

// What stands before the player's own words in the world's and the legion's channel: title and name.
std::string SenderPrefix();

}  // namespace chat
