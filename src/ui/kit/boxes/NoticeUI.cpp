/*
 * Shows banners one after another. A request waits for the end of a battle, loads the layout and
 * joins the back of a static queue, whose front is the visible banner. Destroying a banner takes
 * it out of the queue and shows the new front, whose slide then starts to move.
 */
#include "ui/kit/boxes/NoticeUI.h"

#include "core/ResourceSystem.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "net/Seams.h"
#include "platform/scene/Stage.h"
#include "ui/framework/UISystem.h"

std::vector<NoticeUI*> NoticeUI::m_queNotices;

// The loop ends because DestroyNow takes effect at once, so Find does not meet the same notice
// again.
static const AtSignOut kForget([] {
  while (auto* notice = Stage::Find<NoticeUI>()) notice->object().DestroyNow();
});

void NoticeUI::Create(std::string stringID, std::vector<std::string> paramList, double lifeTime,
                      Callback<> onFinished) {
  CreateAfterBattle(std::move(stringID), std::move(paramList), lifeTime, std::move(onFinished));
}

Task<> NoticeUI::CreateAfterBattle(std::string stringID, std::vector<std::string> paramList, double lifeTime,
                                   Callback<> onFinished) {
  const Ref<Session> session = &Session::Current();
  co_await Until([] { return !UserData::Instance().InBattle; });
  auto layout = co_await ResourceSystem::LoadAsync<Layout>("GUI/Common/Notice/NoticeUI");
  // The session and the camera are checked after both waits, since either may have gone in the
  // meantime.
  if (!session || !layout || !UISystem::uiCamera()) co_return;
  Object& made = layout->Create(UISystem::uiCamera());
  made.SetPosition({0, 0, UILayer::Layer_Dialogue});
  auto& notice = made.Need<NoticeUI>();
  if (lifeTime > 0) notice.m_fLifeTime = lifeTime;
  notice.onFinished = std::move(onFinished);
  m_queNotices.push_back(&notice);
  // The size counts the new one too: at 1 it is the front and stays visible, at 2 it hides behind
  // another.
  if (m_queNotices.size() > 1) made.Hide();
  notice.begin(std::move(stringID), std::move(paramList));
}

Task<> NoticeUI::begin(std::string stringID, std::vector<std::string> paramList) {
  m_pobjNoticeLabel->stringID = std::move(stringID);
  m_pobjNoticeLabel->Format(paramList);
  m_pobjTopBar->Reset();
  co_await m_pobjTopBar->Play();  // a hidden one does not move: it waits here for its turn
  co_await Seconds(m_fLifeTime);
  co_await m_pobjTopBar->Reverse();
  object().Destroy();
  std::exchange(onFinished, nullptr)();
}

void NoticeUI::Destroyed() {
  std::erase(m_queNotices, this);
  if (!m_queNotices.empty()) m_queNotices.front()->object().Show();
}

void seams::PopNotice(std::string id, std::vector<std::string> values) {
  NoticeUI::Create(std::move(id), std::move(values));
}
