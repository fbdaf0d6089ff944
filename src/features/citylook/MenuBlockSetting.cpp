/*
 * Lets the player pick the poster girl of the hub. Load refreshes NewMenuData, builds a list entry
 * for each girl and chooses the current one. A click on an entry calls Choose above it, which sets
 * currentSelect, the state that saving and the full picture work from. Saving stores the choice
 * and, under certain conditions, warns once and signs the player out.
 */
#include "features/citylook/MenuBlockSetting.h"

#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/static/PropDataBase.h"
#include "features/citylook/NewMenuData.h"
#include "features/hub/Offers.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr std::string_view kWarned = "FirstAcitve";

// The girl who is listed last comes first.
std::vector<BlockPrefab::Girl> Girls() {
  const NewMenuData& data = NewMenuData::Instance();
  std::vector<BlockPrefab::Girl> girls;
  // The id ties three sources together: the picture, the name in the kanban list and the unlock
  // state.
  for (const auto& [id, picture] : data.m_blockJsonData.members()) {
    const Json unlock = data.m_kanbanUnlock[id];
    girls.push_back({.id = std::string(id),
                     .picture = picture.text(),
                     .kanbanname = data.m_kanbanData["List"][id]["Name"].text(),
                     .message = unlock["Message"].text(),
                     .isunlock = unlock["status"].text(),
                     .deBlockTool = unlock["PropId"].text(),
                     .harmonious = unlock["Harmonious"].text()});
  }
  std::ranges::reverse(girls);
  return girls;
}

}  // namespace

void BlockPrefab::Init(const Girl& shown) {
  girl = shown;
  m_labName->text = girl.kanbanname;
  // The tenth girl is no card: the layout has her picture.
  if (girl.id != "10") ImgLoader::Show(m_texMaintexture, "Imgs/Cards/Img/img_maxCard_" + girl.picture);
  // Anything but "1" counts as locked, an empty status too.
  const bool locked = girl.isunlock != "1";
  unlock->Show(locked);
  m_texMaintexture->SetAlpha(locked ? 0.7f : 1);
}

// What the hub has heard at the sign-in may be locked no more.
Task<> MenuBlockSetting::Load() {
  // Has to finish first, because Girls reads what it brings.
  co_await Ask(this, NewMenuData::GetData);
  FillGrid(m_objUIGrid, m_objBlockPrefab, Girls(), &BlockPrefab::Init);
  for (BlockPrefab* item : m_objUIGrid->object().AllBelow<BlockPrefab>()) {
    // If no entry has the default id, nothing is chosen and currentSelect stays empty, so
    // OnClickSave does nothing.
    if (item->girl.id != PosterGirlController::DefaultID()) continue;
    Choose(*item);
    Preferences::SetText("HarmoniousProp", item->girl.harmonious);
  }
}

void MenuBlockSetting::Choose(BlockPrefab& item) {
  const BlockPrefab::Girl& girl = item.girl;
  currentSelect = girl.id;
  // Compares addresses, not ids, so exactly the entry that was passed in gets the mark.
  for (BlockPrefab* each : m_objUIGrid->object().AllBelow<BlockPrefab>()) each->ChangeState(each == &item);
  m_btnSave->Show(girl.isunlock == "1");
  m_btnUnlock->Show(girl.isunlock != "1");
  m_objTalkLabel->text = girl.message;
  if (girl.isunlock == "0") {
    const PropData* key = PropDataBase::Instance().GetPropDataForID(girl.deBlockTool);
    Common::LoadPropImg(girl.deBlockTool, m_FailedLabel);
    // An item missing from the table leaves its name and the tip empty instead of being
    // dereferenced.
    m_objPropId->text = key ? key->Name() : "";
    m_objRoleTip->text = key ? Common::FillByKey("ui_MenuBlockSetting_1", {key->Name()}) : "";
  }
  m_objRoleTip->text = *m_objRoleTip->text + " [52CCFF]" + girl.kanbanname;
}

Task<> MenuBlockSetting::OnClickSave() {
  if (currentSelect.empty()) co_return;
  // Stored before the checks, so the choice holds whether or not the sign-out follows.
  PosterGirlController::SetDefaultID(currentSelect);
  // The warning and the sign-out need all three: a harmonious user, the harmonious item, and no
  // earlier warning on record.
  if (!UserData::isHarmoniousUser() || !UserData::isHaveHarmoniousProp() || Preferences::Has(kWarned)) {
    co_await AlphaBox::Tell("ui_MenuSaveSuccess");
    co_return;
  }
  // Waits until the box is answered, so the sign-out does not come while the player is reading.
  // The answer itself is not used.
  co_await Reply<int>([](Callback<int> read) {
    GeneralMessageBoxController::Pop("local_con_imgsecurity", "", std::move(read));
  });
  // Written before Logout, so that the next save takes the short way above.
  Preferences::SetText(kWarned, "1");
  UISystem::OnLoadOK();
  GameClient::Instance().Logout();
}

void MenuBlockSetting::OnKanbanUnlock() {
  m_objKanbanrole->Show();
  // While the full picture is up, the window's closesPanel leads to OnClose, which hides the
  // picture and empties the handler again.
  object().GetAbove<UIWindow>()->closesPanel = {this, &MenuBlockSetting::OnClose};
  ImgLoader::Show(m_objRoleImg, fmt::format("PosterGirl/{}/Picture", currentSelect));
}

void MenuBlockSetting::OnClose() {
  m_objKanbanrole->Hide();
  object().GetAbove<UIWindow>()->closesPanel = {};
}
