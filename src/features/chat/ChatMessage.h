#pragma once

#include "net/ChatServer.h"
#include "ui/kit/text/HtmlLabel.h"

// One line of the chat, on the object of an HtmlLabel.
class ChatMessage : public Component {
 public:
  void InitMain(const ChatServer::Chat& line);  // as the hub's preview shows the world's channel
  void SetWidth(int width) { label().maxLineWidth = width; }
  int Height() const { return label().Height(); }  // of what it shows now
  CALLS(ChatMessage)

 private:
  HtmlLabel& label() const { return *object().Get<HtmlLabel>(); }
};
