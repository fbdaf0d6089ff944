/*
 * Turns a received chat line into markup and a tint. TextOf first takes the faction mark off the
 * content, then finds the channel's tag, builds the head and lets Markup choose between legion
 * news, a boss notice and ordinary words. For a player's line the sender's link is built from the
 * uid and name in the line's own fields, and links or colours inside his words are reduced to
 * plain text. Line breaks are settled last, over the finished markup.
 */
#include "features/chat/ChatText.h"

#include "core/LanguageSystem.h"
#include "data/static/CardDataBase.h"
#include "data/static/MapDataBase.h"
#include "net/ChatMarkup.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace chat {
namespace {

using Line = ChatServer::Chat;
constexpr std::string_view kUserLink = R"(<a href="event:user_)", kLinkMiddle = R"("><u>)",
                           kLinkEnd = "</u></a>", kTitle = "<font ", kTitleEnd = "</font>";

// What the lines of a channel carry: the key of its shown name in the language table, and their
// tint.
struct Tag {
  std::string_view channel, id;
  Tint tint;
};
constexpr Tag kSystem = {"sys", "Chat_sys", Tint::System};
constexpr Tag kTags[] = {{"world", "Chat_world", Tint::Common},
                         {"legion", "Chat_gonghui", Tint::Legion},
                         {"coopParty", "ui_coopmaze_party", Tint::Legion},
                         {"wisper", "Chat_pri", Tint::Wisper},
                         kSystem};

// The system flag goes before the channel, so a system line looks the same wherever it was sent.
// Both faction channels share their names and tints, chosen by the faction alone. An unknown
// channel gets an empty tag without a tint.
Tag TagOf(const Line& line, std::string_view faction) {
  if (line.bIsSystem) return kSystem;
  if (line.channelName == "faction" || line.channelName == "FactionAll")
    return {{}, faction == "1" ? "Chat_faction_1" : "Chat_faction_2", FactionTint(faction)};
  const Tag* tag = std::ranges::find(kTags, line.channelName, &Tag::channel);
  return tag == std::end(kTags) ? Tag{} : *tag;
}

// A link to a player. Uid and name are markup already, so neither is escaped.
std::string UserLink(std::string_view uid, std::string_view name) {
  // Uid 7 and name Bo give a link to user_7##Bo that shows Bo.
  return fmt::format("{}{}##{}{}{}{}", kUserLink, uid, name, kLinkMiddle, name, kLinkEnd);
}

// Takes an element off the front of a text; empty when that begins otherwise.
std::string_view Take(std::string_view& text, std::string_view begin, std::string_view end) {
  // The element is taken with its end mark. If the text begins otherwise, or the end mark is
  // nowhere in it, nothing is removed and the result is empty.
  const std::size_t at = text.starts_with(begin) ? text.find(end) : text.npos;
  const std::string_view taken = text.substr(0, at == text.npos ? 0 : at + end.size());
  text.remove_prefix(taken.size());
  return taken;
}

// Of the elements that begin so, only what they show is left.
std::string Unwrapped(std::string_view words, std::string_view begin, std::string_view middle,
                      std::string_view end) {
  std::string plain;
  for (std::size_t at; (at = words.find(begin)) != words.npos;) {
    plain += words.substr(0, at);
    words.remove_prefix(at);
    // The whole element leaves the words first, then its opening part leaves the element, and what
    // stands before the last end mark is kept. A red "Hi" followed by " you" thus becomes "Hi
    // you". An element that never ends is not taken: the loop stops and the rest is appended as it
    // stands.
    std::string_view element = Take(words, begin, end);
    if (Take(element, begin, middle).empty()) break;
    plain += element.substr(0, element.rfind(end));
  }
  return plain.append(words);
}

// Names that a player has linked would look like senders, and his colours like another channel.
std::string OwnWords(std::string_view words) {
  return Unwrapped(Unwrapped(words, kUserLink, kLinkMiddle, kLinkEnd), kTitle, ">", kTitleEnd);
}

// The game's own lines come without a sender, or under a name that is not shown.
bool IsPlayers(const Line& line) {
  // A uid that begins with php counts as the game's only while the line has no name.
  const bool unnamed = line.srcName.empty() && line.srcUID.starts_with("php");
  return !line.bIsSystem && !line.srcUID.empty() && !unnamed;
}
const std::string& NameOf(const Line& line) {
  return line.srcName.empty() ? line.srcUID : line.srcName;
}

std::string Words(const Line& line, std::string_view content) {
  if (!IsPlayers(line)) return std::string(content);
  if (line.channelName != "world" && line.channelName != "legion") return OwnWords(content);
  std::string_view words = content;
  // In the world and legion channels the content may bring a title and a link that names its
  // sender. That link is dropped for the one built from the line's fields, and the title stays in
  // front. Without such a link the whole content, title included, counts as the player's own
  // words.
  const std::string_view title = Take(words, kTitle, kTitleEnd);
  const std::string sender = UserLink(line.srcUID, NameOf(line));
  if (Take(words, kUserLink, kLinkEnd).empty()) return sender + " : " + OwnWords(content);
  return fmt::format("{}{}{}{}", title, title.empty() ? "" : " ", sender, OwnWords(words));
}

std::string Sender(const Line& line, const std::string& head, const Reader& reader) {
  if (line.channelName != "wisper") return head;
  // The player's own whisper names the partner, whose name is plain text and so must be escaped
  // here; a received one names the sender.
  if (line.bIsMe) {
    const std::string partner = UserLink(line.dstName, ChatMarkup::Escape(reader.partnerName));
    return head + Common::FillByKey("Chat_pri_tip", {partner});
  }
  // Here even the channel's name is left out.
  if (line.srcUID.empty()) return {};
  return head + UserLink(line.srcUID, NameOf(line)) + Common::FillByKey("Chat_pri_tip2");
}

// News of a legion, as a text of the language table. Players choose the names in it, so they are escaped.
std::string LegionNews(std::string_view content, std::string_view id, const char* first, const char* second) {
  const Json news = Json::TryParse(content);
  // Content that is no JSON object is shown as it came, but escaped.
  if (!news.isObject()) return ChatMarkup::Escape(content);
  const MapData* map = MapDataBase::Instance().GetMapData(news["Id"].text());
  // The order is that of the places in the language text: both names, the map, the date. An
  // unknown map leaves its place empty.
  std::vector values{news[first].text(), news[second].text(), map ? map->Name() : "", news["Date"].text()};
  for (std::string& value : values) value = ChatMarkup::Escape(value);
  return Common::FillByKey(id, values);
}

std::string BossComing(std::string_view content) {
  std::vector<std::string> pieces = Text::Split(content, "_");
  // The first piece is never looked up. Of a_12_b, 12 becomes a link to card_12 if there is such a
  // card, and b stays text if there is none.
  for (std::size_t i = 1; i < pieces.size(); ++i) {
    if (const CardData* card = CardDataBase::Instance().GetCardForID(pieces[i]))
      pieces[i] = ChatMarkup::Link("card_" + pieces[i], card->CardName());
  }
  return Common::FillByKey("bossComing", pieces);
}

std::string Markup(const Line& line, const std::string& sender, std::string_view content) {
  using namespace ChatProtocol;
  if (line.type == ChatMessageType_CheckInLegionBattleEnding)
    return sender + LegionNews(content, "legionFightBMResult", "AtkName", "DefName");
  if (line.type == ChatMessageType_LegionBattleEnd)
    return sender + LegionNews(content, "legionFightResult", "WinLegionName", "LoseLegionName");
  // A notice that was not broadcast is treated as ordinary words, and one that was is shown
  // without head or sender.
  if (line.type == ChatMessageType_BossComingNotice && line.bBroadCast) return BossComing(content);
  return sender + Words(line, content);
}

}  // namespace

Tint FactionTint(std::string_view faction) {
  return faction == "1" ? Tint::Faction1 : Tint::Faction2;
}

RowText TextOf(const Line& line, const Reader& reader) {
  std::string_view content = line.content(), faction = reader.faction;
  if (line.channelName == "FactionAll") {  // "words|1"
    // In "words|1" the bar is the last character but one, so the faction is 1 and "words" remains.
    // This comes before TagOf, which needs the faction. Without the mark the faction is empty, and
    // TagOf then takes the second one.
    const bool named = content.size() >= 2 && content[content.size() - 2] == '|';
    faction = named ? content.substr(content.size() - 1) : "";
    if (named) content.remove_suffix(2);
  }
  const Tag tag = TagOf(line, faction);
  std::string head;
  if (line.bNeedChannelName) {
    const std::string name = Common::FillByKey(tag.id);
    head = LanguageSystem::lang() == "ru" ? "[" + name + "]" : "【" + name + "】";
  }
  // Line breaks that were written as markup go. A player's would begin a line that looks like another
  // sender's.
  std::string html = Markup(line, Sender(line, head, reader), content);
  for (std::string_view mark : {"<br>", "<br/>"}) html = Text::Replace(html, mark, "");
  // This must follow the loop above, which would otherwise remove the breaks that are written here
  // for the game's own lines. A player's line stays in one piece, with spaces instead.
  return {Text::Replace(html, "\n", IsPlayers(line) ? " " : "<br>"), tag.tint};
}

}  // namespace chat
