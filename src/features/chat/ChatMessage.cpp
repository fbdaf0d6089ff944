/*
 * Shows one chat line as markup and follows the links in it. Init serves the chat panel and
 * InitMain the preview; both take their text from chat::TextOf and end in Show, which keeps the
 * line's counter and sender for later. A tapped link goes through chat::TargetOf, and the kind of
 * target decides what opens.
 */
#include "features/chat/ChatMessage.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chat/ChatUI.h"
#include "features/chat/LinkTarget.h"
#include "features/coopmaze/Offers.h"
#include "features/profile/Offers.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

using Details = CardRuneDetailsWindow;

void ShowCard(const chat::CardLink& card) {
  if (!card.grown) return void(Details::ShowBaseCard(card.id));
  const UserCardInfo::Values values{.userCardId = "0",
                                    .baseCardId = card.id,
                                    .level = card.level,
                                    .isEvolution = card.evolved,
                                    .newSkill = card.newSkill,
                                    .washTime = card.washTime};
  Details::ShowUserCard(UserCardInfo(values), {.fromBaseCard = true});
}

void ShowRune(const chat::RuneLink& rune) {
  rune.grown ? Details::ShowUserRune(UserRuneInfo("0", rune.id, rune.level)) : Details::ShowBaseRune(rune.id);
}

}  // namespace

void ChatMessage::Init(ChatUI& panel, const ChatServer::Chat& line) {
  inCoopMaze_ = panel.isCoopMaze();
  auto [html, tint] = chat::TextOf(line, {panel.Faction(), ChatUI::GetUserName(line.dstName)});
  Show(line, std::move(html), panel.ColorOf(tint));
}

void ChatMessage::InitMain(const ChatServer::Chat& line) {
  // The counter of the line on show tells whether there is anything to do, so repeated calls with
  // the same line cost no layout.
  if (m_n32Counter != line.counter) Show(line, chat::TextOf(line).html, {1, 1, 1, 1});
}

void ChatMessage::Show(const ChatServer::Chat& line, std::string html, Color color) {
  m_n32Counter = line.counter;
  sender_ = line.srcUID;
  label().m_FontColor = color;
  label().html = std::move(html);
  label().Process();
}

// One font size short of the full height: at height 60 and font size 20 it is 40, where the last
// line begins.
int ChatMessage::CheckHeight() const {
  return Height() - label().fontSize;
}

void ChatMessage::onLinkClicked(HtmlLinkText& link) {
  const Label* words = link.object().Get<Label>();
  if (!words) return;
  DebugLog::Log(fmt::format("OnClick link text {} {}", *words->text, link.linkText));
  const chat::LinkTarget target = chat::TargetOf(link.linkText);
  // The target holds one kind at a time, so at most one of these four tests succeeds.
  if (auto* card = std::get_if<chat::CardLink>(&target)) ShowCard(*card);
  if (auto* rune = std::get_if<chat::RuneLink>(&target)) ShowRune(*rune);
  if (auto* player = std::get_if<chat::PlayerLink>(&target)) PlayerInfo::ShowOther(player->uid, !inCoopMaze_);
  // The player's own invitation does nothing when he taps it.
  if (auto* room = std::get_if<chat::RoomLink>(&target); room && sender_ != UserData::Info()->UID())
    coopmaze::Join(room->hall, room->room, sender_);
}
