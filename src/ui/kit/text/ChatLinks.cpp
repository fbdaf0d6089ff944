/*
 * Makes links of bracketed names in typed text, and rebuilds the links in received lines. Both
 * directions go through the card and rune tables: a name or id is looked up, and the link is
 * written from the entry found. Received text outside such links is escaped and limited in length.
 * Follow takes the same targets apart again to open the details.
 */
#include "ui/kit/text/ChatLinks.h"

#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"
#include "net/ChatMarkup.h"
#include "platform/values/Text.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

constexpr std::string_view kBegin = R"(<a href="event:)", kEnd = "</u></a>";
constexpr std::string_view kCard = "card_", kRune = "rune_";
// Far more than can be typed.
constexpr std::size_t kLongestLink = 256, kLongestLine = 2048, kMostLetters = 300;

std::string Harmless(std::string_view text) {
  return Text::Replace(Text::Replace(Text::Replace(text, "<", "&lt;"), ">", "&gt;"), "\n", " ");
}

// Empty for what the tables lack.
std::string LinkTo(const CardData* card) {
  return card ? ChatMarkup::Link(fmt::format("{}{}", kCard, card->CardId()), card->CardName()) : "";
}
std::string LinkTo(const RuneData* rune) {
  return rune ? ChatMarkup::Link(fmt::format("{}{}", kRune, rune->RuneId()), rune->RuneName()) : "";
}

std::string LinkNamed(std::string_view name) {
  if (name.empty()) return {};
  // Cards come first, so a name that a card and a rune share leads to the card.
  const CardData* card = CardDataBase::Instance().GetCardForName(name);
  return card ? LinkTo(card) : LinkTo(RuneDataBase::Instance().GetRuneForName(name));
}

const CardData* CardOf(std::string_view target) {
  if (!target.starts_with(kCard)) return nullptr;
  return CardDataBase::Instance().GetCardForID(std::string(target.substr(kCard.size())));
}
const RuneData* RuneOf(std::string_view target) {
  if (!target.starts_with(kRune)) return nullptr;
  return RuneDataBase::Instance().GetRuneForID(std::string(target.substr(kRune.size())));
}

}  // namespace

std::string ChatLinks::FromTyped(std::string_view text) {
  return ProcessLink(Harmless(text));
}

std::string ChatLinks::ProcessLink(std::string_view text) {
  std::string linked;
  // Without an opening bracket the inner search gives npos, the outer one then finds nothing, and
  // the loop ends.
  for (std::size_t close; (close = text.find(']', text.find('['))) != text.npos;) {
    // Searching back from the closing bracket picks the innermost pair, so in "[[Fire Fox]" the
    // name is "Fire Fox". An unknown name stays as it was typed.
    const std::size_t begin = text.rfind('[', close) + 1;
    const std::string_view name = text.substr(begin, close - begin);
    const std::string link = LinkNamed(name);
    linked.append(text.substr(0, begin)).append(link.empty() ? name : link).append("]");
    text.remove_prefix(close + 1);
  }
  return linked.append(text);
}

std::string ChatLinks::KeepOnlyThese(std::string_view line) {
  line = Text::CutToUtf16(line, kLongestLine);
  std::string clean;
  std::size_t room = kMostLetters;  // beside the links
  const auto add = [&](std::string_view words) {
    // Cut before escaping, so no escape is split and an angle bracket uses up one letter, not
    // four. The min below keeps the unsigned room from wrapping past zero.
    words = Text::CutToUtf16(words, room);
    room -= std::min(room, words.size());
    clean += Harmless(words);
  };
  for (std::size_t at; (at = line.find(kBegin)) != line.npos;) {
    add(line.substr(0, at));
    line.remove_prefix(at + kBegin.size());
    // Target and closing tags must both lie within the first 256 characters after the opening.
    const std::string_view near = line.substr(0, kLongestLink), target = near.substr(0, near.find('"'));
    const std::size_t end = near.find(kEnd);
    // The label is written anew from the table: a link to card_12 shows that card's name, whatever
    // the sender put there.
    const std::string link = CardOf(target) ? LinkTo(CardOf(target)) : LinkTo(RuneOf(target));
    if (link.empty() || end == near.npos) {
      // What is no valid link keeps its opening as escaped text. Only the opening has been taken
      // off, so the search goes on right behind it.
      add(kBegin);
    } else {
      clean += link;
      line.remove_prefix(end + kEnd.size());
    }
  }
  add(line);
  return clean;
}

void ChatLinks::Follow(std::string_view linkText) {
  // "event:card_12" gives "card_12". Without a colon, npos + 1 is 0 and the whole text is the
  // target.
  const std::string_view target = linkText.substr(linkText.find(':') + 1);
  if (const CardData* card = CardOf(target)) CardRuneDetailsWindow::ShowBaseCard(card);
  if (const RuneData* rune = RuneOf(target)) CardRuneDetailsWindow::ShowBaseRune(rune);
}
