#pragma once

#include "net/ChatServer.h"
#include "ui/kit/text/HtmlLabel.h"

class ChatUI;

// One line of the chat, on the object of an HtmlLabel. Its links lead to cards, runes, players and rooms.
class ChatMessage : public Component {
 public:
  void Init(ChatUI& panel, const ChatServer::Chat& line);
  void InitMain(const ChatServer::Chat& line);  // as the hub's preview shows the world's channel
  void SetWidth(int width) { label().maxLineWidth = width; }
  int Height() const { return label().Height(); }  // of what it shows now
  int CheckHeight() const;                         // down to its last line
  int Counter() const { return m_n32Counter; }

  void onLinkClicked(HtmlLinkText& link);
  CALLS(ChatMessage, onLinkClicked)

 private:
  HtmlLabel& label() const { return *object().Get<HtmlLabel>(); }
  void Show(const ChatServer::Chat& line, std::string html, Color color);

  int m_n32Counter = 0;
  std::string sender_;       // uid
  bool inCoopMaze_ = false;  // where nobody is challenged
};
