#pragma once

// What other features may use of the chat.
#include "features/chat/ChatMessage.h"
