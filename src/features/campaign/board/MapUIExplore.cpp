// Exploring the player's latest stage again and again.

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserMapStageManager.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/board/MapUI.h"
#include "features/campaign/stage/Explore.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

// Further taps on the explore button are ignored for this long.
constexpr double kButtonLock = 4;  // seconds
constexpr double FadeTime = 0.65;  // for which each bonus is seen

}  // namespace

void MapUI::ExporeCounter() {
  if (std::exchange(hasClick, true)) return;
  After(kButtonLock, [this] { hasClick = false; });
  // Passing stopExplore turns the state round: while stopped it is true, which means start.
  SetExploring(stopExplore);
  // After a quick stop and start the old loop may still be waiting. It then finds stopExplore
  // false and carries on, so a second loop is not started beside it.
  if (!stopExplore && !exploring_.running()) exploring_ = Explore();
}

void MapUI::SetExploring(bool running) {
  // The loop in Explore reads this flag between rounds, so a stop lets the current round finish.
  stopExplore = !running;
  m_exploreMask->Show(running);
  if (!m_btnExplore->shown()) return;
  LoadExploreFace(*m_texExploreText, running ? "zanting_zi" : "yijiantansuo_zi");
  LoadExploreFace(*m_texExploreIcon, running ? "yijiantansuozanting_icon" : "yijiantansuo_icon");
}

Task<> MapUI::LoadExploreFace(Texture& texture, std::string name) {
  const std::string path = fmt::format("Localization/{}/textures/text/{}", LanguageSystem::lang(), name);
  if (auto picture = co_await PaintedPicture(path)) texture.SetPicture(std::move(picture));
}

Task<> MapUI::Explore() {
  // Stage and cost are fixed for the whole run, even if a later stage opens meanwhile.
  const std::string id = UserData::Stages()->stageID();
  const StageData* stage = campaign::StageOf(id);
  if (!stage) co_return SetExploring(false);
  const int cost = campaign::ExploreEnergy(*stage, UserMapStageManager::GetStage(id).Star());

  while (!stopExplore) {
    // Energy is measured before the request, but acted on after it. With 3 energy and a cost of 5
    // one more request goes out, and then exploring stops.
    const bool nightmare = CurrentIsNightmare(), exhausted = UserData::Info()->Energy() < cost;
    const auto answer =
        co_await Act(this, campaign::StoryOperation(nightmare, "Explore"), {{"MapStageDetailId", id}},
                     [=](const auto& told) { campaign::BookExplore(told.Data(), nightmare, cost); });
    if (!answer) co_return SetExploring(false);
    const bool met = campaign::ShowExplore(answer.Data());
    if (met || exhausted) SetExploring(false);

    co_await Seconds(FadeTime);
    // Closes the queued bonuses one by one, so that the next round starts with an empty queue.
    while (!BonusShow::m_queueMsg.empty()) {
      Slider_MsgBox* box = BonusShow::m_queueMsg.front();
      if (box == UISystem::TopMessageBox())
        box->OnClick();  // a message in front of it is the player's to close
      co_await Seconds(FadeTime);
    }
    co_await OnTop(this);
  }
}
