/*
 * Shows what the legion has developed and opens the boxes for donations and the shop. Refresh
 * fetches the technologies, fills the icons and selects one, which draws its details from techs_.
 * The donation boxes call back into this page: Refresh after a gift to a technology,
 * ChangeLegionResource after gold for the resources. InitLegionInfoShow sets the totals on which
 * those changes build.
 */
#include "features/legion/pages/LegionTechnologyInterface.h"

#include "core/DebugLog.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "features/legion/boxes/DonationBoxes.h"
#include "features/legion/boxes/LegionShopInterface.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

void TechIconPrefab::Init(int number) {
  number_ = number;
  object().SetName(fmt::format("{:06}", number));
  ImgLoader::Show(m_picture, fmt::format("Imgs/legion/Techs/tech_{}", number));
}

void TechIconPrefab::OnClick() {
  object().GetAbove<LegionTechnologyInterface>()->SelectTech(number_);
}

void LegionTechnologyInterface::InitLegionInfoShow() {
  m_header->Show(legion::MyLegion());
  // The number is kept beside its label, so later changes are added to it without reading the text
  // back.
  m_resources->text = resources_ = legion::MyLegion()["Resources"].integer();
  contribution_ = legion::MyLegion()["Contribute1"].integer();
}

void LegionTechnologyInterface::ChangeLegionResource(std::int64_t amount) {
  m_resources->text = resources_ = SaturatedSum(resources_, amount);
}

void LegionTechnologyInterface::ChangeLegionLevelContribute(std::int64_t amount) {
  m_header->contribution->text = contribution_ = SaturatedSum(contribution_, amount);
}

Task<> LegionTechnologyInterface::Refresh() {
  const auto answer = co_await Ask(this, "legion.php?do=GetTech");
  if (!answer) co_return GetTabControl().m_tabs->AskAgain();
  techs_ = answer["Techs"];
  std::vector<int> offered;
  // Goes through the numbers rather than the answer, so the icons stand in rising order. If the
  // answer has "3", "0" and "1", the offer is 0, 1, 3.
  for (int number = kResources; number <= kLast; ++number) {
    if (techs_.has(std::to_string(number))) offered.push_back(number);
  }
  FillGrid(m_grid, m_icon, offered, [this](TechIconPrefab& icon, int number) {
    icon.Init(number);
    selected_.Show(icon, number);
  });
  // Selecting the same number again redraws its details from the new answer; without a selection
  // the resources are taken.
  SelectTech(selected_.key().value_or(kResources));
}

void LegionTechnologyInterface::SelectTech(int number) {
  selected_.Select(number);
  const Json tech = techs_[std::to_string(number)];
  // A number that the answer lacks stays selected, but the former details remain on show.
  if (!tech) return;
  DebugLog::Log(tech.dump());
  m_hint->text = tech["Description"].text();
  // A technology without a level or progress hides that line instead of showing an empty value.
  m_levelLine->Show(tech.has("Level"));
  m_level->text = tech["Level"].integer();
  m_progressLine->Show(tech.has("Progress"));
  m_progress->text = tech["Progress"].text();
}

void LegionTechnologyInterface::OnClickDonate() {
  const int number = selected_.key().value_or(kResources);
  // Resources take only an amount of gold, so the choice of kind is skipped. The gold box
  // recognises them by this same number.
  if (number == kResources)
    GetTabControl().Open<DonateCoinWindow>().Init(number);
  else
    GetTabControl().Open<ChangeDonateTypeWindow>().Init(number);
}

void LegionTechnologyInterface::OnClickLegionShop() {
  GetTabControl().Open<LegionShopInterface>().Init();
}
