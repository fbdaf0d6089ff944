/*
 * Lets the head pick the legion's picture and raise the level of the frame around it. A clicked
 * picture reports its number to the box above it, which previews it and sends it only on saving.
 * The frame box draws the present and the next level from one table and redraws itself after a
 * successful upgrade. Both boxes reload the tab control's list after a success.
 */
#include "features/legion/boxes/EmblemBoxes.h"

#include <numeric>

#include "data/player/UserData.h"
#include "data/static/LegionSetting.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "features/legion/pages/MyLegionInterface.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

void BadgePrefab::Init(int number) {
  number_ = number;
  // The name is padded, the picture's path is not: number 7 gives badge0007 but asks for the path
  // of "7".
  object().SetName(fmt::format("badge{:04}", number));
  m_picture->path = Common::GetLegionHeadPath(std::to_string(number));
}

void BadgePrefab::OnClick() {
  object().GetAbove<ChangeBadgeInterface>()->ChangeBadge(number_);
}

void ChangeBadgeInterface::Init(const Json& legion, const std::string& slogan) {
  // The pictures on offer are numbered 1 to 50, without gaps.
  std::array<int, 50> pictures;
  std::iota(pictures.begin(), pictures.end(), 1);
  FillGrid(m_grid, m_badge, pictures, &BadgePrefab::Init);
  m_preview->Show(legion);
  m_name->text = legion["Name"].text();
  m_slogan->text = slogan;
}

void ChangeBadgeInterface::ChangeBadge(int number) {
  selected_ = number;
  m_btnSave->interactable = true;
  m_preview->ShowPicture(std::to_string(number));
}

Task<> ChangeBadgeInterface::OnClickSave() {
  if (!selected_) co_return;
  // Copied before the wait, since another click may change selected_ while the request runs. The
  // page must then show the number that was sent.
  const int number = *selected_;
  const auto book = [window = Ref<LegionTabControl>(&GetTabControl())] {
    if (!window) UserData::RequestLegionList();  // else the window asks
  };
  if (!co_await Act(this, "legion.php?do=Emblem", {{"Emblem", number}}, book)) co_return;
  GetTabControl().m_objLegionMyLegionInterface->ChangeEmblem(number);
  AlphaBox::Tell("LegionBadgeModified");
  GetTabControl().ReloadList();
}

void UpgradeBadgeInterface::Init(const Json& legion) {
  m_old->Show(legion);
  m_new->Show(legion);
  // The clamp keeps a negative level at 0 and leaves room for the level + 1 in ShowLevel.
  ShowLevel(std::clamp<std::int64_t>(legion["EmblemLevel"].integer(), 0, INT32_MAX));
}

void UpgradeBadgeInterface::ShowLevel(std::int64_t level) {
  level_ = level;
  // The terms for leaving a level are filed under that level: at 3 the entry "3" is read and the
  // new frame is 4. Without an entry both frames stay the same, and the button and the terms are
  // hidden.
  const Json terms = LegionSetting::Instance().Emblem()[std::to_string(level)];  // none at the top
  m_old->ShowFrame(std::to_string(level));
  m_new->ShowFrame(std::to_string(terms ? level + 1 : level));
  m_upgrade->Show(static_cast<bool>(terms));
  m_secondLine->object().Show(static_cast<bool>(terms));
  // Has to be set before Format, which fills the level into the chosen text.
  if (!terms) m_firstLine->stringID = "LegionUpToTop";
  m_firstLine->Format({std::to_string(level)});
  m_secondLine->Format(
      {terms["Cash"].text(), terms["Member"].text(), terms["Contribute"].text(), terms["Honor"].text()});
}

Task<> UpgradeBadgeInterface::OnClickUpgrade() {
  if (!co_await AgreeCancelBox::Ask("HD_legion_confirm_updateBadge")) co_return;
  // The amount comes from the server's answer, not from the terms on show.
  const auto pay = [](const auto& answer) { legion::SpendCash(answer["Cash"].integer()); };
  if (!co_await Act(this, "legion.php?do=UpEmblem", {}, pay)) co_return;
  ShowLevel(level_ + 1);
  AlphaBox::Tell("LegionBadgeUpdated");
  GetTabControl().ReloadList();
}
