#include "features/chat/ChatMessage.h"

#include "core/LanguageSystem.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

// A line that was typed with breaks keeps them; one that brings markup for them does not.
static std::string WithoutMarkedBreaks(std::string text) {
  for (std::string_view mark : {"<br>", "<br/>"}) text = Text::Replace(text, mark, "");
  return Text::Replace(text, "\n", "<br>");
}

void ChatMessage::InitMain(const ChatServer::Chat& line) {
  std::string channel;
  if (line.bNeedChannelName) {
    const std::string name = Common::FillByKey(line.bIsSystem ? "Chat_sys" : "Chat_world");
    channel = LanguageSystem::lang() == "ru" ? "[" + name + "]" : "【" + name + "】";
  }
  label().m_FontColor = Color{1, 1, 1, 1};
  label().html = channel + WithoutMarkedBreaks(line.content());
  label().Process();
}
