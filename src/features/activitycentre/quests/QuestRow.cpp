/*
 * Fills a quest row and acts on its buttons. Bind keeps a copy of the quest and its season, and
 * the click handlers later work from that copy, so a row has to be bound before a click can do
 * anything useful. ActivityQuestCollectionObj::Refresh binds first and then writes its own labels
 * and icon. After a claim the row does not change itself; the centre redraws the current page.
 */
#include "features/activitycentre/quests/QuestRow.h"

#include "features/activitycentre/ActivityCenterWindow.h"
#include "features/activitycentre/quests/QuestController.h"
#include "features/activitycentre/quests/QuestRules.h"
#include "features/battlepass/Offers.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/UIJumpRouter.h"

void QuestRow::Bind(const QuestSeasonTaskData& data, const std::string& currentSeasonUUID) {
  taskData = data;
  seasonUUID = currentSeasonUUID;
  btn_received->Show(data.Rewarded());
  btn_receive->Show(data.HasClaimableReward());
  // A finished but unclaimed quest shows the claim button even if it has a jump target, and a
  // quest with no target shows neither.
  btn_forward->Show(!data.Rewarded() && !data.HasClaimableReward() && !data.Jump.empty());
}

Task<> QuestRow::OnClickForward() {
  // Copied before the wait below, as Bind may give this row another quest while Prepare runs.
  const std::string target = taskData.Jump;
  // The pass's offer does not stay open without its goods.
  if (target == UIJumpTarget::BPBuy && !co_await battlepass::Prepare()) co_return;
  if (auto* centre = ActivityCenterWindow::Find()) UISystem::Backward(centre);
  UIJumpRouter::Jump(target);
}

Task<> QuestRow::OnClickReceive() {
  // Without a season there is nothing to address the claim to.
  if (seasonUUID.empty()) co_return;
  co_await Act(this, [this] {
    return QuestController::Instance().ClaimQuestReward(seasonUUID, taskData.QuestId, true);
  });
  if (auto* centre = ActivityCenterWindow::Find()) centre->RefreshCurrentModuleView();
}

void ActivityQuestCollectionObj::Refresh(const QuestSeasonTaskData& data,
                                         const std::string& currentSeasonUUID,
                                         const std::string& expIconName) {
  Bind(data, currentSeasonUUID);
  txt_desc->text = data.Description;
  txt_award_num->text = std::to_string(data.Exp);
  txt_progress->text = quests::BuildProgressText(data);
  quests::SetIconTexture(*tex_icon, expIconName);
}

void quests::SetIconTexture(Texture& texture, const std::string& iconName) {
  texture.object().Show(!iconName.empty());
  // An empty name still goes through ImgLoader, so the texture is not left to the previous icon's
  // request alone.
  iconName.empty() ? ImgLoader::Show(&texture, "") : Common::LoadPropIcon(iconName, &texture);
}
