/*
 * Holds what the boards share: starting a postponed fight, playing talks and bonuses, and pointing
 * out a newly opened stage. The steps are coroutines, so a caller can await one before the next.
 */
#include "features/campaign/board/BoardWindow.h"

#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/campaign/StageRules.h"
#include "features/tutorial/Offers.h"
#include "platform/drawing/Pictures.h"
#include "ui/kit/boxes/NoticeUI.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

constexpr int kGuidedStages = 2;  // the tutorial points at these itself
constexpr float kShineDrop = 70;

}  // namespace

void BoardWindow::OnRefresh(Navigation&) {
  // The id is taken out before the fight starts, so a later refresh does not start it again.
  if (!pendingAttackStageId.empty()) FightStage(std::exchange(pendingAttackStageId, {}));
}

// Stage and record are copies, because the coroutine may outlive those of its caller.
Task<> BoardWindow::TalkBefore(StageData stage, UserStage record, std::string_view markName) {
  const campaign::DialogueMark mark(UserData::Info()->UID().append(markName));
  if (mark.IsDue(stage, record)) DialogueShowController::Add(stage.DialoguePrev());
  co_await ShowTalks();
  // Passed only after the talk, so one that was broken off is due again.
  mark.Pass(stage);
}

Task<> BoardWindow::ShowTalks() {
  co_await Reply<int>(DialogueShowController::Show);
}

Task<> BoardWindow::ShowBonuses() {
  co_await Reply<int>(BonusShow::Show);
}

void BoardWindow::AnnounceStage(const StageData* opened, const StageData& by) {
  if (!opened) return;
  NoticeUI::Create("stageUnlocked", {opened->Name()});
  if (opened->MapID() == by.MapID()) CreateUnlockStageEffect(opened->ID());
}

Task<> BoardWindow::CreateUnlockStageEffect(std::string id) {
  co_await NextFrame();  // the board is built anew first
  // Looked up after the frame, as an earlier button would belong to the old board.
  const ButtonStage* button = m_pobjMapInstance->getButtonStage(id);
  if (!button || campaign::NumberOf(id) <= kGuidedStages) co_return;
  shineAttention->SetPosition(button->GetBgTransform().PointIn(*shineAttention->parent()) -
                              Vec3(0, kShineDrop));
  shineAttention->Show();
}

Task<std::shared_ptr<const Picture>> BoardWindow::PaintedPicture(std::string path) {
  auto picture = co_await ResourceSystem::LoadAsync<Picture>(path);
  // Null when Pictures lacks the path and the loaded picture is the very object that its Load
  // returns.
  if (!Pictures::Has(path) && picture == Pictures::Load(path)) picture = nullptr;
  co_return picture;
}
