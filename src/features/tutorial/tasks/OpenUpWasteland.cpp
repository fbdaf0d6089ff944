/*
 * Builds an entry for each feature id below kFeatures and passes taps on to the novice
 * destinations. An entry keeps nothing but its id, which picks its texts, its picture and, on a
 * tap, its Way.
 */
#include "features/tutorial/tasks/OpenUpWasteland.h"

#include "core/LanguageSystem.h"
#include "features/store/Offers.h"
#include "features/tutorial/tasks/Destinations.h"
#include "platform/system/Device.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void OpenUpWasteland::OnLoad(Navigation&) {
  for (const bool open : {true, false}) {
    for (int id = 0, place = 0; id < novice::kFeatures; ++id) {
      if (novice::IsFeatureOpen(id) != open) continue;
      GuideItem& entry = m_entry->Create<GuideItem>(&m_grid->object());
      entry.object().SetName(std::to_string(place++));
      entry.Init(id);
    }
  }
  m_grid->Reposition();
}

void OpenUpWasteland::OnClickMore() {
  Device::OpenAddress(LanguageSystem::lang() == "en" ? *articleInEnglish : *article);
}

void OpenUpWasteland::OnClickShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
}

void OpenUpWasteland::OnClickArena() {
  novice::EnterArena();
}

// A closed feature gets paler text and a half transparent picture, but can still be tapped. A new
// id needs its title, tip and banner under the same number.
void GuideItem::Init(int id) {
  Id = id;
  const bool open = novice::IsFeatureOpen(id);
  m_labTitle->text =
      (open ? "" : "[C8BB94]") + Common::FillByKey(fmt::format("OpenUpWasteland_EnterTitle{}", id));
  m_labTip->text = Common::FillByKey(fmt::format("OpenUpWasteland_EnterTip{}", id));
  m_labEnter->text = (open ? "" : "[8A8A8A]") + Common::FillByKey("OpenUpWasteland_Enter");
  m_texIcon->SetAlpha(open ? 1 : 0.5f);
  ImgLoader::Show(m_texIcon, fmt::format("UIAtlas/OpenUpWasteland/kaihuang_banner{}", id));
}

void GuideItem::OnClickEnter() {
  // Needs no check of its own, since EnterFeature shows the refusal when the level is too low.
  novice::EnterFeature(Id);
}
