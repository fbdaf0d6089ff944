/*
 * Passes requests from other features on to the one ChatUI instance and builds the marked-up
 * sender prefix for channel messages. It keeps no state of its own.
 */
#include "features/chat/Offers.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chat/ChatUI.h"
#include "net/ChatMarkup.h"
#include "platform/values/Text.h"

namespace {
constexpr float kUsualDepth = -100, kWhisperDepth = -200;
}

void chat::Open(const std::string& friendUid) {
  ChatUI::Instance().Open(friendUid.empty() ? kUsualDepth : kWhisperDepth);
  // The whisper follows once the panel is open, at depth -200 instead of the usual -100.
  if (!friendUid.empty()) ChatUI::Instance().OnWisperToFriend(friendUid);
}

void chat::WhisperTo(const std::string& uid, const std::string& nickName) {
  ChatUI::Instance().Open(kWhisperDepth);
  ChatUI::Instance().WisperToTarget(uid, nickName);
}

void chat::Close() {
  ChatUI::Shutdown();
}

std::string chat::SenderPrefix() {
  const UserInfo& player = *UserData::Info();
  std::string prefix;
  // A title of "0" counts as none.
  if (const std::string title = player.AppellationName(); !title.empty() && title != "0") {
    // Turns a colour written "[ff0000]" into "#ff0000".
    const std::string colour = Text::Replace(Text::Replace(player.AppellationColor(), "[", "#"), "]", "");
    prefix = fmt::format("<font color='{}'>{}</font>", ChatMarkup::Escape(colour), ChatMarkup::Escape(title));
  }
  const std::string name = player.NickName();
  // The uid stands before "##", where the Player reader of LinkTarget.cpp cuts the text.
  return prefix + ChatMarkup::Link(fmt::format("user_{}##{}", player.UID(), name), name) + " : ";
}
