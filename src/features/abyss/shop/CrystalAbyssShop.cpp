/*
 * Fetches the season's grades with their products and draws one grade at a time. CargoReq fills
 * grades_, and ShowGrade derives the tabs, rows and covers from grades_ and selected_, so changing
 * the tab needs no new request. Taps on a tab or a sealed cover climb to the window, which alone
 * asks for the list or an unlock. A product's tile opens the exchange window itself and is redrawn
 * by its callback.
 */
#include "features/abyss/shop/CrystalAbyssShop.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/abyss/shop/CrystalAbyssShopExchang_MsgBox.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/navigation/ShortcutButtons.h"

using namespace abyss;

// A closed grade is never drawn as active, even while it is the selected one. Its first line tells
// when it opens, while an open grade tells its depth there.
void CrystalAbyssShopSelect::Init(int index, const CargoConfigData& grade, bool selected) {
  m_index = index;
  islocked = grade.closed();
  const bool active = selected && !islocked;
  const char* color = islocked ? "8A8F94" : active ? "7F5013" : "F8DCB3";
  const std::string when =
      islocked ? TimeAsWritten(grade.unlock_time())
               : Common::FillByKey("CrystalAbyss_Depth", {std::to_string(grade.unlock_level())});
  m_grade->text = fmt::format("[{}]{}[-]", color, when);
  m_name->text = fmt::format("[{}]{}[-]", color, Common::FillByKey(*m_name_strID));
  m_select->sprite = active ? "btn_xuanzhongyeqian" : "btn_weixuanzhongyeqian";
  m_select->color = active ? Color{0.97f, 0.86f, 0.7f, 1} : Color{1, 1, 1, 1};  // for the dark letters
  m_select->grey = islocked;
  m_lock->Show(islocked);
}

void CrystalAbyssShopSelect::OnClickSelf() {
  if (!islocked) object().GetAbove<CrystalAbyssShop>()->SelectShopGrade(m_index);
}

// A recall time of 0 means that the product has no time limit: it gets the lasting colour, and the
// remaining time is hidden together with its parent. Being sold out hides the time and the
// discount as well.
void CrystalAbyssShopItem::Refresh(const CargoProductsData& product, int grade) {
  constexpr Color kLimited{209 / 255.f, 54 / 255.f, 43 / 255.f, 1}, kLasting{0.1f, 0.12f, 0.2f, 1};
  m_ProductsData = product;
  Cargo_Index = grade;
  object().SetName(fmt::format("Product{}", product.id()));
  const bool soldOut = IsSoldOut(product), limited = product.recall_time() > 0;
  m_priceBg->color = limited ? kLimited : kLasting;
  m_remainder->text = RemainderTime(product.recall_time());
  m_remainder->object().parent()->Show(limited && !soldOut);
  award->SetData(product.product(), true);
  mLabUpLimit->text = Available(product);
  // The label gets a function instead of an amount, so the money held can be read again later. The
  // product is captured by value because the argument need not outlive this call.
  mLabCost->Show(PriceOf(product), [product](const UserInfo&) { return UserAbyssData::HeldFor(product); });
  ShowOnly(m_costType, product.pricing_unit());
  m_onSale->Show(!soldOut);
  m_soldOut->Show(soldOut);
  m_discount->Show(product.price_discount() != 0 && !soldOut);
}

// The tile redraws from the product and grade that Refresh stored, so Refresh must have run before
// the first tap.
void CrystalAbyssShopItem::OnClickSelf() {
  OpenWindow(&CrystalAbyssShopExchang_MsgBox::Init, m_ProductsData, Cargo_Index,
             {this, [this] { Refresh(m_ProductsData, Cargo_Index); }});
}

// Positions are centres, hence the half width. A cover with first 1 and cells 2 is 130 * 2 - 10 =
// 250 wide and sits at -240 + 130 + 125 = 15. The gap is taken off once, behind the last cell, so
// the cover ends flush with its product.
void SetShopItemMaskLock::Init(const Cover& cover) {
  constexpr float RawX = -240, kCell = 130, kGap = 10;
  const float width = kCell * static_cast<float>(cover.cells) - kGap;
  sealed_ = cover.level == Cover::kSealed;
  object().SetPosition({RawX + kCell * static_cast<float>(cover.first) + width / 2, 0, -5});
  MaskBg->SetSize({width, MaskBg->size().y});
  TxtBg->SetSize({width, TxtBg->size().y});
  // Has to follow the resizing of MaskBg, or taps would be caught over the former width.
  m_touch->size = MaskBg->size();
  Lock->sprite = sealed_ ? "chest" : "lock";
  TextTip->text = sealed_ ? Common::FillByKey("abyss.unlock")
                          : Common::FillByKey("CrystalAbyss_ShopClickLock", {std::to_string(cover.level)});
}

// A cover that names a level only informs; just the sealed one starts an unlock.
void SetShopItemMaskLock::OnClickSelf() {
  if (sealed_) object().GetAbove<CrystalAbyssShop>()->OnUnlockCargoClick();
}

void CrystalAbyssShop::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_endTime->text = PeriodEnd();
  CargoReq();
}

void CrystalAbyssShop::OnAtop(const Navigation&) {
  m_crystal->text = std::to_string(season().abcrystal());
  object().CallBelow("OnUpdateUserInfo");  // prices, too
}

// The season is awaited first because OnAtop prints its crystals.
Task<> CrystalAbyssShop::LoadAnew() {
  co_await NeedAbyss();
  OnAtop({});
  CargoReq();
}

Task<> CrystalAbyssShop::CargoReq() {
  const Json cargo = co_await Need(Service::GetCargo());
  // Cleared only once the answer is there, so the former grades stay usable during the wait.
  // selected_ is kept, and a reload comes back to the same grade.
  grades_.clear();
  for (Json grade : cargo["list"]) grades_.emplace_back(grade["config"]);
  ShowGrade();
}

void CrystalAbyssShop::SelectShopGrade(int index) {
  // Stores the new index and compares the old one with it, so a tap on the current tab keeps the
  // scroll position.
  if (std::exchange(selected_, index) == index) return;
  ShowGrade();
  m_shopItemPanel->ResetPosition();
}

void CrystalAbyssShop::ShowGrade() {
  int index = 0;
  for (const auto& tab : m_items) {
    tab->object().Show(index < std::ssize(grades_));
    if (index < std::ssize(grades_)) tab->Init(index, grades_[index], index == selected_);
    ++index;
  }
  // Stays empty when the selected grade is closed or absent, which also clears the rows of the
  // grade shown before.
  std::vector<CargoProductsData> products;
  if (selected_ < std::ssize(grades_) && !grades_[selected_].closed())
    products = grades_[selected_].products();
  FillGrid(m_shopItemGrid, m_row, InRowsOf(4, products),
           [this](Object& row, const std::vector<CargoProductsData>& four) { ShowRow(row, four); });
}

// A last row may be short: with 2 products, the cells from index 2 on are hidden.
void CrystalAbyssShop::ShowRow(Object& row, const std::vector<CargoProductsData>& products) {
  const auto cells = row.AllBelow<CrystalAbyssShopItem>();
  for (std::size_t i = 0; i < cells.size(); ++i) {
    cells[i]->object().Show(i < products.size());
    if (i < products.size()) cells[i]->Refresh(products[i], selected_);
  }
  // Covers are made anew at each filling, otherwise a row filled twice would keep those of its
  // former products.
  Object& covers = *row.Descendant("covers");
  covers.DestroyChildren();
  for (const Cover& cover : CoversOf(products)) m_cover->Create<SetShopItemMaskLock>(&covers).Init(cover);
}

Task<> CrystalAbyssShop::OnUnlockCargoClick() {
  // The service counts grades from 1, so index 0 is sent as 1.
  const auto answer = co_await Act(this, [&] { return Service::UnlockCargo(selected_ + 1); });
  if (answer) CargoReq();
}

void CrystalAbyssShop::OnClickBuyYongxingShi() {
  ButtonCharge::OpenShop();
}
