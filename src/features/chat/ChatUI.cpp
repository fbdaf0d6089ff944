/*
 * Runs the chat panel from its creation to its end. Instance makes it, Open slides it in and
 * borrows the back key of the window below, and SlideOut gives the key back and destroys the
 * panel. Each frame, TakeNewLines turns a few of the chat server's lines into rows of the current
 * channel; what is typed goes through OnSubmit to Send, which picks the server and the channel.
 * Channel and whisper partner live in Remembered, outside the panel, so a new panel takes up where
 * the last one ended.
 */
#include "features/chat/ChatUI.h"

#include <map>

#include "core/LanguageSystem.h"
#include "core/ResourceSystem.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserFriends.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "features/chat/Offers.h"
#include "features/coopmaze/Offers.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/text/ChatLinks.h"

namespace {

using chat::Tint;

struct Channel {
  std::string_view name;
  Tint input;  // None: that of the player's faction
};
// The order is that of m_tabs, since an index found here is used there; a new channel needs its
// tab at the same place. The first entry also serves for unknown names.
constexpr Channel kChannels[] = {
    {"all", Tint::Common},   {"world", Tint::Common},    {"legion", Tint::Legion},   {"wisper", Tint::Wisper},
    {"faction", Tint::None}, {"FactionAll", Tint::None}, {"coopParty", Tint::Legion}};

constexpr double kComing = 0.25, kLeaving = 0.5;  // seconds. Who knows the way presses its line soon after
constexpr float kRowGap = 10, kRowMargin = 70;
constexpr int kRowsPerFrame = 4;  // a flood of lines must not hold up a frame
constexpr int kRussianChatLevel = 15;

struct Remembered : PerPlayer<Remembered> {
  std::string m_strChannel, m_strWisperTargetUID;
  std::map<std::string, std::string> m_dictTempUserNames;
};

Ref<ChatUI> instance;

// Rows hang downwards: one at -30 with a height of 20 ends at -50.
float BottomOf(const ChatMessage& row) {
  return row.object().position().y - static_cast<float>(row.Height());
}

}  // namespace

ChatUI& ChatUI::Instance() {
  if (instance) return *instance;
  Object& panel = ResourceSystem::Load<Layout>(kPath)->Create(UISystem::uiCamera());
  instance = panel.Get<ChatUI>();
  for (UIPanel* part : panel.AllBelow<UIPanel>()) part->SetSortingOrder(instance->SortingOrder());
  return *instance;
}

ChatUI* ChatUI::Opened() {
  return instance && !instance->leaving_ ? &*instance : nullptr;
}

int ChatUI::SortingOrder() const {
  return UISystem::GuideDialog / 2;  // in front of every window
}

// Coming and going.

void ChatUI::Open(float z, std::string openMode) {
  mode = std::move(openMode);
  leaving_ = false;
  m_closer->Enable(true);
  object().SetPosition({0, 0, z});
  // The panel may still be sliding out, and the end of that movement would destroy it just after
  // it was opened again.
  Tween::StopAll(m_slider.get());
  m_slider->SetPosition(Outside());
  Tween::Position(*m_slider, {}, kComing).ease(Ease::OutCubic);
  // Only when no window is held yet. A second Open would otherwise save the panel's own handler as
  // the window's, and the back key could never be given back.
  if (!below_ && (below_ = UISystem::TopWindow()))
    belowCloses_ = std::exchange(below_->closesPanel, {this, &ChatUI::ShutdownSelf});
  // Once for each panel, and after mode is set, because the tabs to show depend on it.
  if (!std::exchange(m_bInited, true)) SetUpTabs();
}

void ChatUI::Shutdown() {
  if (instance) instance->SlideOut();
}

void ChatUI::OnClickscreenShield() {
  SlideOut();
  UISystem::CreateWindow("GUI/Society/black/BalckListInterface");
}

void ChatUI::SlideOut() {
  // A second call must not start the movement again.
  if (std::exchange(leaving_, true)) return;
  m_closer->Enable(false);
  m_input->Focus(false);
  // The window may have gone in the meantime; then there is nothing to give back.
  if (below_) below_->closesPanel = belowCloses_;
  below_ = nullptr;
  Tween::StopAll(m_slider.get());
  const auto end = [this] { object().DestroyNow(); };
  Tween::Position(*m_slider, Outside(), kLeaving).ease(Ease::InOutQuad).then({this, end});
}

// Channels.

int ChatUI::ChannelNameToIndex(std::string_view channel) {
  const Channel* found = std::ranges::find(kChannels, channel, &Channel::name);
  return found == std::end(kChannels) ? 0 : static_cast<int>(found - kChannels);
}

void ChatUI::EnableChannel(int index, bool enable) {
  // An index without a tab is ignored.
  if (index >= 0 && std::cmp_less(index, m_tabs.size())) m_tabs[index]->object().Show(enable);
}

bool ChatUI::isChannelEnable(std::string_view channel) const {
  return m_tabs[ChannelNameToIndex(channel)]->object().shown();
}

const std::string& ChatUI::Faction() const {
  return isCrossServerBattle() ? UserData::Instance().MyCrossServerFaction : UserData::Instance().MyFaction;
}

Color ChatUI::ColorOf(Tint tint) const {
  switch (tint) {
    case Tint::System:
      return m_colorSystem;
    case Tint::Legion:
      return m_colorLegion;
    case Tint::Wisper:
      return m_colorWisper;
    case Tint::Faction1:
      return m_colorFaction_1;
    case Tint::Faction2:
      return m_colorFaction_2;
    default:
      return m_colorCommon;
  }
}

void ChatUI::SetUpTabs() {
  for (const char* channel : {"faction", "FactionAll"})
    EnableChannel(ChannelNameToIndex(channel), isFaction() || isCrossServerBattle());
  EnableChannel(ChannelNameToIndex("coopParty"), isCoopMaze());
  m_tabGrid->Reposition();
  // The remembered channel is taken out, not just read: OnSwitchChannel does nothing for the
  // channel that is already set, and this panel would stay without rows and a chosen tab. If the
  // channel's tab is hidden in this mode, "all" takes its place.
  const std::string last = std::exchange(Remembered::Instance().m_strChannel, {});
  OnSwitchChannel(last.empty() || !isChannelEnable(last) ? "all" : last);
}

void ChatUI::ShowTabs(std::string_view channel) {
  constexpr Color kResting{174 / 255.f, 192 / 255.f, 202 / 255.f, 1};
  constexpr Color kChosen{225 / 255.f, 232 / 255.f, 236 / 255.f, 1};
  for (std::size_t i = 0; i < std::size(kChannels); ++i) {
    const auto [name, input] = kChannels[i];
    const bool chosen = name == channel;
    m_tabs[i]->background()->sprite = chosen ? "button_huodong1" : "button_huodong2";
    m_tabs[i]->background()->depth = chosen ? 3 : 1;
    m_tabs[i]->label()->depth = 4;
    m_tabs[i]->label()->color = chosen ? kChosen : kResting;
    // The faction channels have no tint of their own in the table, so they take that of the
    // player's side.
    if (chosen) m_input->activeColor = ColorOf(input == Tint::None ? chat::FactionTint(Faction()) : input);
  }
}

void ChatUI::OnSwitchChannel(std::string channel) {
  Remembered& remembered = Remembered::Instance();
  // This also ends the mutual calls with WisperToTarget, which switches to "wisper" itself.
  if (std::exchange(remembered.m_strChannel, channel) == channel) return;
  ShowTabs(channel);
  // The rows of the old channel go, and the counter starts again at 0 so that TakeNewLines goes
  // through the held lines for the new one.
  m_n32LastChatCounter = 0;
  m_listMessages.clear();
  for (Object* row : m_rows->children()) row->DestroyNow();
  m_input->text = "";
  m_labPrefix->color = *m_input->activeColor;
  m_labPrefix->text = "";
  const std::string& target = remembered.m_strWisperTargetUID;
  // The prefix was emptied above, so it is set again even when WisperToTarget began the switch.
  // Its own call back to here then finds "wisper" already set and returns.
  if (channel == "wisper" && !target.empty()) WisperToTarget(target, GetUserName(target));
}

std::string ChatUI::GetUserName(const std::string& uid) {
  const auto& names = Remembered::Instance().m_dictTempUserNames;
  return names.contains(uid) ? names.at(uid) : "";
}

void ChatUI::WisperToTarget(std::string uid, std::string name) {
  // Name and target are stored before the switch, because OnSwitchChannel reads both back.
  Remembered::Instance().m_dictTempUserNames.emplace(uid, name);
  Remembered::Instance().m_strWisperTargetUID = uid;
  m_input->text = "";
  m_labPrefix->text = Common::FillByKey("Chat_pri_input", {name});
  OnSwitchChannel("wisper");
}

void ChatUI::OnWisperToFriend(const std::string& uid) {
  const Friend partner = UserData::Friends() ? UserData::Friends()->GetFriend(uid) : Friend();
  // Somebody who is not among the friends, or a list that has not come, changes nothing.
  if (partner) WisperToTarget(uid, partner.Name());
}

// Reading.

void ChatUI::Frame() {
  if (std::exchange(m_bFirstBlood, false)) return;
  TakeNewLines();
  const float lift = m_input->focused() && Input::HasScreenKeyboard() ? *m_fInputHeight : 0;
  if (m_rowArea->position().y != lift) m_rowArea->SetPosition({0, lift});
}

void ChatUI::TakeNewLines() {
  const std::deque<ChatServer::Chat>& lines = ChatServer::Chats();
  std::size_t next = ChatServer::GetNewChatIndex(m_n32LastChatCounter);
  // Clearing Dirty also ends the blinking of ChatHintsAnimation. Lines left over from the last
  // frame still get through, since next is then short of the end: ten new lines of this channel
  // become rows in three frames, as 4, 4 and 2.
  if (!std::exchange(ChatServer::Instance().Dirty, false) && next == lines.size()) return;

  // Asked before rows are added, as they would push the end out of sight.
  const bool follow = EndIsInSight();  // who has gone back to older lines is left there
  // Rows go together with the lines that the server's list has dropped from its front.
  while (!m_listMessages.empty() && !lines.empty() &&
         m_listMessages.front()->Counter() < lines.front().counter) {
    m_listMessages.front()->object().DestroyNow();
    m_listMessages.pop_front();
  }
  const std::string& channel = Remembered::Instance().m_strChannel;
  for (int made = 0; next < lines.size() && made < kRowsPerFrame; ++next) {
    // Lines of other channels move the counter too, so they are passed over once and do not count
    // towards the frame's limit.
    m_n32LastChatCounter = lines[next].counter;
    if (channel != "all" && channel != lines[next].channelName) continue;
    CreateMessage(lines[next]);
    ++made;
  }
  if (m_listMessages.empty()) return;

  // The area runs from the bottom of the last row to the top of the first, which no longer lies at
  // 0 once older rows have gone. The rows' own position is added, as the rows are placed relative
  // to it.
  const Vec3 origin = m_rows->position();
  m_scroll->contentArea = Rect{origin.x, origin.y + BottomOf(*m_listMessages.back()), origin.x + 1,
                               origin.y + m_listMessages.front()->object().position().y};
  if (follow) m_scroll->contentFits() ? m_scroll->ToStart() : m_scroll->ToEnd();
  m_scroll->RestrictWithinBounds(true);
}

bool ChatUI::EndIsInSight() const {
  if (m_listMessages.empty()) return true;
  const ChatMessage& last = *m_listMessages.back();
  // The end counts as in sight once the top of the last line of text is level with the bottom line
  // or above it.
  return last.object().PointIn(*m_bottomLine, {0, static_cast<float>(-last.CheckHeight())}).y >= 0;
}

void ChatUI::CreateMessage(const ChatServer::Chat& line) {
  auto& row = m_row->Create<ChatMessage>(m_rows.get());
  // The width comes before Init, which lays out the text, and the height that results decides
  // where the next row goes.
  row.SetWidth(static_cast<int>(m_background->size().x - kRowMargin));
  row.Init(*this, line);
  // After a first row at 0 with a height of 30, the second is placed at -40: the bottom at -30
  // less the gap of 10.
  row.object().SetPosition({0, m_listMessages.empty() ? 0 : BottomOf(*m_listMessages.back()) - kRowGap});
  m_listMessages.emplace_back(&row);
}

// Writing.

void ChatUI::OnSubmit() {
  UserData::RequestSensitive();
  const std::string typed = m_input->text;
  // Submitting nothing puts a screen keyboard away, but keeps the focus where there is none.
  if (typed.empty()) return m_input->Focus(!Input::HasScreenKeyboard());
  if (UserData::Instance().isRequestSuccess) return void(AlphaBox::Tell("SensitiveTips"));
  if (LanguageSystem::lang() == "ru" && UserData::Info()->Level() < kRussianChatLevel) {
    m_input->text = "";
    return void(AlphaBox::Tell("chat_level_5"));
  }
  // If Send refuses, the text stays in the input for another try.
  if (Send(ChatLinks::FromTyped(typed))) m_input->text = "";
}

bool ChatUI::Send(const std::string& content) {
  const std::string& channel = Remembered::Instance().m_strChannel;
  const std::string& target = Remembered::Instance().m_strWisperTargetUID;
  const bool atWar = isFaction() || isCrossServerBattle();
  // In a battle across servers, whispers and both faction channels go through the other client,
  // while world, legion and party keep the usual one. CanSpeak is asked of the client that was
  // chosen.
  const bool acrossServers =
      isCrossServerBattle() && (channel == "wisper" || channel == "faction" || channel == "FactionAll");
  ChatServer& client = acrossServers ? ChatServer::CrossServer() : ChatServer::Instance();
  if (!client.CanSpeak()) return false;
  const bool inClan = UserData::Legion() && UserData::Legion()->LegionID() != 0;
  if (channel == "legion" && !inClan) return AlphaBox::Tell("chat.no_clan"), false;
  if (channel == "wisper" && target.empty()) return AlphaBox::Tell("chat.no_partner"), false;
  // What is typed under "all" goes to the world channel. For "FactionAll" the player's faction is
  // added at the end, as in hello|1, and chat::TextOf takes it off again when the line is shown.
  if (channel == "all" || channel == "world")
    client.SendToWorldChannel(chat::SenderPrefix() + content);
  else if (channel == "legion")
    client.SendToLegion(chat::SenderPrefix() + content);
  else if (channel == "wisper")
    client.SendToTarget(target, content);
  else if (channel == "faction" && atWar)
    client.SendToFaction(Faction(), content);
  else if (channel == "FactionAll" && atWar)
    client.SendToAllFaction(content + "|" + Faction());
  else if (channel == "coopParty" && !coopmaze::SpeakInRoom(content))
    return AlphaBox::Tell("chat.no_party"), false;
  return true;
}
