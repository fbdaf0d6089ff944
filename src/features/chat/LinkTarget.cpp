/*
 * Turns the text of a chat link into a typed target. TargetOf picks a reader by the prefix and
 * hands it what follows; the reader splits that, checks the numbers it needs and returns a filled
 * link. Text that fails a check becomes the empty variant, so callers need no separate error path.
 * Nothing is kept between calls.
 */
#include "features/chat/LinkTarget.h"

#include <utility>

#include "platform/values/Json.h"
#include "platform/values/Text.h"

namespace chat {
namespace {

// Empty text is 0, while other text must pass Text::Int, so a piece left out differs from a bad
// one.
std::optional<int> NumberOrZero(std::string_view text) {
  return text.empty() ? 0 : Text::Int(text);
}

// Id, level, new skill, whether it has evolved, and how often it was washed.
LinkTarget Card(std::string_view rest) {
  std::vector<std::string> pieces = Text::Split(rest, "_");
  // Must be read before the resize, which makes the size 5 for any input. "12_10" gives id 12,
  // grown, level 10, and 0 washes from the padding.
  const bool grown = pieces.size() > 1;
  pieces.resize(5);
  const auto level = NumberOrZero(pieces[1]), washes = NumberOrZero(pieces[4]);
  if (!Text::Int(pieces[0]) || !level || !washes) return {};
  return CardLink{pieces[0], grown, *level, pieces[2], pieces[3] == "1", *washes};
}

LinkTarget Rune(std::string_view rest) {
  const std::vector<std::string> pieces = Text::Split(rest, "_");
  const bool grown = pieces.size() > 1;
  const auto level = grown ? Text::Int(pieces[1]) : 0;
  if (pieces.empty() || !Text::Int(pieces[0]) || !level) return {};
  return RuneLink{pieces[0], grown, *level};
}

LinkTarget Player(std::string_view rest) {
  // Without "##" find gives npos and the whole text is the uid; "77##Ann" gives "77".
  const std::string uid(rest.substr(0, rest.find("##")));
  return uid.empty() ? LinkTarget() : PlayerLink{uid};
}

LinkTarget Room(std::string_view hallId, std::string_view roomId) {
  const auto hall = Text::Int(hallId), room = Text::Int(roomId);
  return hall && room ? RoomLink{*hall, *room} : LinkTarget();
}

LinkTarget CoopRoom(std::string_view rest) {
  const std::vector<std::string> pieces = Text::Split(rest, "_");
  return pieces.size() == 2 ? Room(pieces[0], pieces[1]) : LinkTarget();
}

LinkTarget Invitation(std::string_view rest) {
  // The link carries its JSON with @ in place of the quotes.
  const Json invitation = Json::TryParse(Text::Replace(rest, "@", "\""));
  return Room(invitation["tower"]["id"].text(), invitation["team"]["Id"].text());
}

}  // namespace

LinkTarget TargetOf(std::string_view linkText) {
  constexpr std::pair<std::string_view, LinkTarget (*)(std::string_view)> kKinds[] = {
      {"event:card_", Card},
      {"event:rune_", Rune},
      {"event:user_", Player},
      {"event:coopMaze_", CoopRoom},
      {"event:teammaze_", Invitation}};
  for (const auto& [begin, read] : kKinds) {
    if (linkText.starts_with(begin)) return read(linkText.substr(begin.size()));
  }
  return {};
}

}  // namespace chat
