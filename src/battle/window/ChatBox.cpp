/*
 * Queues texts and shows the front one, which stays in the queue for as long as it is on display.
 * Frame drops it when its time is up, then either shows the next or hides the object.
 */
#include "battle/window/ChatBox.h"

#include "platform/system/Time.h"
#include "ui/kit/text/ChatLinks.h"

namespace {
constexpr double kSecondsALine = 5;
constexpr float kMargin = 16;
}  // namespace

void ChatBox::Add(std::string text) {
  pendingChats.push_back(std::move(text));
  if (object().shown()) return;
  object().Show();
  ShowFirst();
}

void ChatBox::Frame() {
  if (Time::Real() - start < kSecondsALine) return;
  if (!pendingChats.empty()) pendingChats.pop_front();
  pendingChats.empty() ? object().Hide() : ShowFirst();
}

void ChatBox::ShowFirst() {
  start = Time::Real();
  m_pobjText->html = pendingChats.front();
  m_pobjText->Process();
  const auto height = static_cast<float>(m_pobjText->Height());
  Vec3 corner = m_pobjText->object().position();
  corner.y = height / 2;
  m_pobjText->object().SetPosition(corner);
  // The margin counts twice, above and below: a text 40 high gives a bubble 72 high.
  m_bubble->SetSize({m_bubble->size().x, height + 2 * kMargin});
  for (auto* link : m_pobjText->object().AllBelow<HtmlLinkText>()) link->click.Set(object(), "onLinkClicked");
  m_pobjTweener->Reset();
  m_pobjTweener->Play();
}

void ChatBox::onLinkClicked(HtmlLinkText& link) {
  ChatLinks::Follow(link.linkText);
}
