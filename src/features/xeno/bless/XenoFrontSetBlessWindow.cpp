/*
 * Lets blessings be put into slots and levels be bought, while choice_, the draggable items in
 * choosedModlist and the marks in the list of all are kept in step. Load asks the service and
 * settles choice_ before RefreshPage draws from it and from the stored record. Equipping,
 * unloading and exchanging work on choice_ and then on the views that stand for it. The service
 * learns of the choice only in SaveAndLeave.
 */
#include "features/xeno/bless/XenoFrontSetBlessWindow.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

using namespace xeno;

namespace {

constexpr const char* kDetailsPopup = "GUI/XenoFront/UIXenoFrontBlessDetailsPopup";
constexpr double kTipSeconds = 2;

}  // namespace

void XenoFrontSetBlessWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  // Taken before Load, since UpdateExpProgress counts every shift of the strip from here.
  originalP = progressBar->object().position();
  Load();
}

Task<> XenoFrontSetBlessWindow::Load() {
  const Loading loading(this);
  const auto answer = co_await Service::GetBlessInfo(Asker::Player);
  // With no answer now and none stored earlier there is nothing to draw, so the window goes back.
  if (!known().userBlessInfo) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  // exchange yields the value from before this load. If it was true, the player may already have
  // rearranged blessings, so choice_ is kept and only told the new record. Otherwise it is built
  // anew and the slots are filled from it.
  const bool arranges = std::exchange(fresh_, answer.success());
  m_outOfDate->Show(!fresh_);
  m_buyBtn->Show(fresh_);
  if (arranges) {
    choice_.Know(known().userBlessInfo);
  } else {
    choice_ = BlessChoice(known().userBlessInfo);
    for (int slot = 0; slot < BlessChoice::kSlots; ++slot) {
      if (choice_.at(slot)) FillSlot(slot);
    }
  }
  RefreshPage();
}

void XenoFrontSetBlessWindow::RefreshPage() {
  const UserBlessInfo info = known().userBlessInfo;
  // Levels run from 1 to the first that the record lacks, so a gap ends the strip.
  std::vector<LevelShow> levels;
  while (const LevelShow next = info.ShowOf(static_cast<int>(levels.size()) + 1)) levels.push_back(next);
  FillGrid(m_progressItemGrid, m_progressItem, levels, &ProgressItem::InitItem);
  m_progressItemGrid->Reposition();
  UpdateExpProgress();

  auto mods = info.BlessmodList();
  std::ranges::sort(mods, {}, &BlessmodByLevel::Deblockinglevel);
  // The mark comes from choice_, not from the record, so unsaved changes survive a redraw.
  FillGrid(m_blessItemGrid, m_blessItem, mods, [this](BlessItem& item, const BlessmodByLevel& mod) {
    item.InitItem(mod, choice_.SlotOf(mod.Id()).has_value());
  });

  for (int slot = 0; slot < std::ssize(m_slot); ++slot) {
    m_slot[slot]->Child("iocn")->Show(slot < info.RoleSlotNum());
    m_slot[slot]->Child("lock")->Show(slot >= info.RoleSlotNum());
  }
  ShowCost();
}

void XenoFrontSetBlessWindow::UpdateExpProgress() {
  const Levels levels = known().getExpStage();
  const int level = known().userLv();
  m_blessLv->text = std::to_string(level);
  // With thresholds 100, 300 and 600, an experience of 150 is level 1 and reads 50/200.
  m_nextLv->text =
      fmt::format("{}/{}", known().userBlessInfo.RoleExp() - levels.Begin(level), levels.Span(level));
  m_nextLv->Show(level < levels.top() - 1);

  // At level 3 with cells 120 wide the shift is 240; levels 0 and 1 give none.
  const float passed = static_cast<float>(std::max(0, level - 1)) * m_progressItemGrid->cell->x;
  progressBar->MoveTo(originalP - Vec3(passed, 0));
  progressBar->RestrictWithinBounds(true);
}

void XenoFrontSetBlessWindow::ShowCost() {
  m_costNum->text = fmt::format("{}/{}", choice_.Cost(), known().userBlessInfo.RoleCosts());
}

// Choosing

Vec3 XenoFrontSetBlessWindow::PlaceOf(int slot) const {
  return {m_slot.at(slot)->position().xy(), -2};
}

void XenoFrontSetBlessWindow::FillSlot(int slot) {
  Object& item = m_blessItemBottom->Create(m_slot.front()->parent());
  item.SetName(std::to_string(slot));
  choosedModlist[slot] = item.Get<DraggableItem>();
  choosedModlist[slot]->InitItem(choice_.at(slot), PlaceOf(slot));
}

// Null when no item in the list shows the id; callers check for it.
BlessItem* XenoFrontSetBlessWindow::ItemOf(std::string_view id) const {
  for (BlessItem* item : m_blessItemGrid->object().AllBelow<BlessItem>()) {
    if (item->mod().Id() == id) return item;
  }
  return nullptr;
}

Task<> XenoFrontSetBlessWindow::ShowDetails(BlessmodByLevel mod) {
  const bool chosen = choice_.SlotOf(mod.Id()).has_value();
  const auto popup = co_await UISystem::OpenBox<EntryDetailsPopup>(kDetailsPopup, Layer_Dialogue);
  // Both flags are false without a fresh answer; with one, exactly one of them is true.
  popup->Init(mod.Id(), fresh_ && !chosen, fresh_ && chosen, {this, &XenoFrontSetBlessWindow::EquipBless},
              {this, &XenoFrontSetBlessWindow::UnloadBless});
  popup->setIcon(EntryDetailsPopup::kXenoFrontIcon);
  if (!chosen && !choice_.CanBeEquip(mod, known().userLv())) popup->setEquipBtn();
}

void XenoFrontSetBlessWindow::EquipBless(std::string id) {
  const BlessmodByLevel mod = known().blessItemInfo(id);
  if (!choice_.Affords(mod)) return RectConfirmBox::Show("XenoFront_CostUnenough", "agree");
  // This must come before FillSlot, which reads the blessing back from choice_. Without a slot
  // nothing on screen changes.
  const auto slot = choice_.Equip(mod);
  if (!slot) return;
  if (BlessItem* item = ItemOf(id)) item->Equip();
  FillSlot(*slot);
  ShowCost();
}

void XenoFrontSetBlessWindow::UnloadBless(std::string id) {
  const auto slot = choice_.SlotOf(id);
  if (!slot) return;
  if (BlessItem* item = ItemOf(id)) item->Unload();
  choice_.Unload(*slot);
  choosedModlist[*slot]->object().DestroyNow();
  ShowCost();
}

void XenoFrontSetBlessWindow::Exchange(const std::string& id, const std::string& otherId) {
  const auto one = choice_.SlotOf(id), other = choice_.SlotOf(otherId);
  if (!fresh_ || !one || !other) return;
  choice_.Swap(*one, *other);
  // Swapped along with choice_, so that an index still means the same slot in both when
  // UnloadBless destroys an item.
  std::swap(choosedModlist[*one], choosedModlist[*other]);
  for (int slot : {*one, *other}) choosedModlist[slot]->GlideTo(PlaceOf(slot));
}

Task<> XenoFrontSetBlessWindow::SaveAndLeave() {
  // The window goes back whatever comes of the save.
  if (fresh_) co_await Act(this, [&] { return Service::SaveBlessMod(choice_.ids()); });
  UISystem::Backward(this);
}

// Buying a level

void XenoFrontSetBlessWindow::OnClickBuyLvBtn() {
  const Levels levels = known().getExpStage();
  if (known().userLv() == levels.top()) {
    Tips->Show();
    return After(kTipSeconds, [this] { Tips->Hide(); });
  }
  // Kept for OnClickRight, so that what is bought is what the box has named.
  offer_ = NextLevelOffer(known().userBlessInfo, levels);
  m_nextLvMessageBoxDes->text = Common::FillByKey(
      "XenoFront_RefreshBless2", {std::to_string(offer_.currency), std::to_string(offer_.buyExp)});
  m_nextUnlocks->Show(known().userBlessInfo.ShowOf(known().userLv() + 1));
  ShowPanel(*NextLvMessageBox);
}

Task<> XenoFrontSetBlessWindow::OnClickRight() {
  // Holds its own copy of the offer, so the sums booked do not change if offer_ does during the
  // wait.
  const auto book = [offer = offer_] {
    known().AddBoughtExp(offer.buyExp);
    UserData::Info()->SetInoriStone(UserData::Info()->InoriStone() - offer.currency);
  };
  if (co_await Act(this, [&] { return Service::BuyBlseeExp(offer_.buyExp); }, book)) RefreshPage();
  HidePanel();
}
