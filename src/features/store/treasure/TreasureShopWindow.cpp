/*
 * Runs the treasure shop window with its modules of passes, gift packs and Inori stones. Open
 * fetches the billing data and then the server's goods, and Reload repeats that pair later, with
 * loading_ and stale_ keeping its rounds from overlapping. What is drawn comes from OnSale, which
 * joins the server's entries with the goods that pay for them. SwitchModule shows a module and
 * places the panels, and ShowGoods fills just the one in sight, so another is filled when the
 * player turns to it.
 */
#include "features/store/treasure/TreasureShopWindow.h"

#include <cmath>

#include "battle/window/Seams.h"
#include "features/store/StoreController.h"
#include "features/store/goods/GoodsTexts.h"
#include "features/store/payment/CouponPopup.h"
#include "features/store/purchases/PassportPay.h"
#include "features/store/treasure/TreasureShopItems.h"
#include "ui/kit/Seams.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

using Sale = TreasureShopItem::Sale;
constexpr float kTabsWidth = 200, kMargin = 30;

// What can be paid for in this edition.
std::vector<Sale> OnSale(std::vector<GSGoodData> GSGoodsResponse::* list) {
  const StoreController& controller = StoreController::Instance();
  if (!controller.GSGoodsRes) return {};
  std::vector<Sale> sales;
  for (int position = 0; const GSGoodData& entry : *controller.GSGoodsRes.*list) {
    // An entry without a way to pay is left out, yet position still counts it, as cards and
    // pictures are chosen by the place in the server's list.
    if (const auto way = controller.GetGSGoodPayChannel(entry))
      sales.push_back({entry, way->goods, position});
    ++position;
  }
  return sales;
}

// Gives a list its place and size. Its grid begins at the left edge.
void Place(ScrollPanel& scroll, Vec2 clipCentre, Vec2 clipSize, Grid& grid, float y) {
  // A spring still at work could pull the panel away from its new place.
  scroll.StopSpring();
  scroll.object().SetPosition({kTabsWidth / 2, 0, 0});
  scroll.panel().clipCentre = clipCentre;
  scroll.panel().clipSize = clipSize;
  // A clip 1050 wide puts the grid at (1050 - 30) * -0.5 = -510.
  grid.object().SetPosition({(clipSize.x - kMargin) * -0.5f, y, 0});
}

}  // namespace

void TreasureShopModuleButton::SetState(bool selected) {
  spr_selected->Show(selected);
  txt_selected->Show(selected);
  txt_unselected->Show(!selected);
}

void TreasureShopWindow::Show(Module module) {
  // The module is set once the window is there, and Open reads it after its requests. Without a
  // window nothing happens.
  if (auto* shop = OpenWindow<TreasureShopWindow>()) shop->CurrModule = module;
}

void seams::ShowTreasureShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}

void seams::ShowGiftPacks() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
}

void TreasureShopWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Open();
}

Task<> TreasureShopWindow::Open() {
  const bool billing = co_await StoreController::Instance().GetBillingDataFromPassport(Asker::Player);
  const bool goods = co_await StoreController::Instance().RequestGSGoods(Asker::Player);
  if (!billing || !goods) {
    UISystem::PopupMsgByKey("商品数据加载失败！");
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  }
  UISystem::OnLoadOK(this);
  topCommonInfoBar->grid->RepositionSoon();
  topCommonInfoBar->SetCurrenyButtons({{TopCommonInfoBar::Crystal, true},
                                       {TopCommonInfoBar::InoriStone, false},
                                       {TopCommonInfoBar::Gold, false}});
  SwitchModule();
  Every(1, 1, [this] { HideWhatHasEnded(); });
  // loading_ has to be cleared first, or Reload would return at once. A reload asked for during
  // the opening is made up for here.
  loading_ = false;
  if (stale_) Reload();
}

void TreasureShopWindow::OnGetUserInfo(const GameServer::Response& answer) {
  if (answer) Reload();
}

// One at a time; whoever asks meanwhile gets one more after it.
Task<> TreasureShopWindow::Reload() {
  stale_ = true;
  if (std::exchange(loading_, true)) co_return;
  // stale_ is cleared before the requests go out, so calls made during them set it again and bring
  // one more round, however many they were. A failed request does not end the round: ShowGoods
  // then draws what the controller holds.
  while (std::exchange(stale_, false)) {
    co_await StoreController::Instance().GetBillingDataFromPassport();
    co_await StoreController::Instance().RequestGSGoods();
    ShowGoods();
  }
  loading_ = false;
}

void TreasureShopWindow::HideWhatHasEnded() {
  bool any = false;
  for (TreasureShopGiftPack* pack : grid_giftpacks->object().AllBelow<TreasureShopGiftPack>(true)) {
    if (!pack->RefreshRemainTime()) continue;
    pack->object().Hide();
    any = true;
  }
  // Asked for once and after the loop, as the reload fills again the very grid that the loop walks
  // over.
  if (any) Reload();
}

void TreasureShopWindow::SwitchTo(Module module) {
  // exchange gives back the old module, so choosing the open one again does nothing.
  if (std::exchange(CurrModule, module) != module) SwitchModule();
}

void TreasureShopWindow::SwitchModule() {
  for (std::size_t i = 0; i < obj_modules.size(); ++i) {
    // A module's number indexes both lists, so the modules and their buttons have to stand in the
    // enum's order.
    obj_modules[i]->Show(static_cast<Module>(i) == CurrModule);
    obj_module_btns[i]->SetState(static_cast<Module>(i) == CurrModule);
  }
  scrollbar_inori_stones->Show(CurrModule == Module::InoriStone);
  btn_coupon->Show(CurrModule == Module::InoriStone && PassportPay::IsAppSupportCoupon());
  // The panels are placed before the goods are filled in, so that the stones' grid already has its
  // number per line.
  PlacePanels();
  ShowGoods();
}

void TreasureShopWindow::ShowGoods() {
  if (CurrModule == Module::VIP) UpdateVIPModule();
  if (CurrModule == Module::GiftPack) UpdateGiftPackModule();
  if (CurrModule == Module::InoriStone) UpdateInoriStoneModule();
  obj_empty->Show(
      obj_modules[static_cast<std::size_t>(CurrModule)]->AllBelow<TreasureShopItem>(true).empty());
}

void TreasureShopWindow::PlacePanels() {
  const Vec2 frame{UISystem::Width() - kTabsWidth, spr_right_side_frame->size().y};
  spr_right_side_frame->SetSize(frame);
  const float width = frame.x - kMargin;
  Place(*panel_giftpacks, {}, {width, frame.y - 38}, *grid_giftpacks, -20);
  Place(*panel_inori_stones, {0, -38}, {width, frame.y - 100}, *grid_inori_stones, 230);

  const float room = width - kMargin, cell = grid_inori_stones->cell->x;
  // As many whole cells as fit, with the rest shared among the gaps: a room of 1020 and cells 240
  // wide give 4 cells and 60 / 3 = 20 for each gap. The minimum of 2 keeps perLine - 1 from being
  // zero.
  const int perLine = std::max(static_cast<int>(room / cell), 2);
  grid_inori_stones->perLine = perLine;
  grid_inori_stones->spacing = Vec2{std::fmod(room, cell) / static_cast<float>(perLine - 1), 0};
}

void TreasureShopWindow::UpdateVIPModule() {
  const std::vector<Sale> sales = OnSale(&GSGoodsResponse::goods_vip);
  for (int position = 0;
       Object * card : {treasureShopVIPCard_privilege.get(), treasureShopVIPCard_super.get()}) {
    // Matched by the place in the server's list, not in sales: if the first pass cannot be paid
    // for, its card is hidden and the second pass still gets its own.
    const auto sale = std::ranges::find(sales, position++, &Sale::position);
    card->Show(sale != sales.end());
    if (sale != sales.end()) card->Get<TreasureShopVIPCard>()->SetData(*sale);
  }
  grid_vip->Reposition();
}

void TreasureShopWindow::UpdateGiftPackModule() {
  std::vector<Sale> sales = OnSale(&GSGoodsResponse::goods_giftpack);
  // An ended pack may still be in the server's list. Dropping it here keeps a reload from bringing
  // back what HideWhatHasEnded has hidden.
  std::erase_if(sales, [](const Sale& it) {
    return it.goods.IsFund() || it.goods.IsBattlePass() || store::HasEnded(it.goods);
  });
  FillGrid(grid_giftpacks, prefab_giftpack, sales, &TreasureShopGiftPack::SetGoodData);
}

void TreasureShopWindow::UpdateInoriStoneModule() {
  // Here the position that OnSale kept picks the picture of the heap.
  FillGrid(grid_inori_stones, prefab_inori_stone, OnSale(&GSGoodsResponse::goods_inoristone),
           &TreasureShopInoriStone::SetData);
}

void TreasureShopWindow::OpenCouponListView() {
  CouponPopup::Show();
}
