/*
 * Runs the exchange store's window: fetches the goods, lists one tab of them and exchanges a good
 * for what the player has. UpdateDisplay replaces StoreData, and ChooseTab and RefreshList then
 * draw from it, the latter through choices_. Sorting and filtering redraw from the answer at hand,
 * while loading, coming back, a delivered purchase and an exchange ask the server again.
 * StoreItemBox lies over the list and holds the good that OnClickedSure exchanges.
 */
#include "features/activitycentre/exchangestore/UIExchangeStore.h"

#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/exchangestore/ExchangeStoreKeySotreBox.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "platform/scene/Input.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/choice/SelectGroup.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

using Group = ExchangeStoreData::Group;

constexpr std::string_view kCapsuleToken = "529";
constexpr std::array<std::string_view, 4> kCoins = {"88", "503", "504", "505"};
constexpr int kGoodsInRow = 3;
// Must stand in the order of SortType, since OnClicekdSort uses the chosen value as an index into
// it.
constexpr SelectGroup::Entry kSorts[] = {{"ExchangeStore_upOrder", ExchangeStoreChoices::upOrder},
                                         {"ExchangeStore_upReverse", ExchangeStoreChoices::upReverse},
                                         {"ExchangeStore_downOrder", ExchangeStoreChoices::downOrder},
                                         {"ExchangeStore_downReverse", ExchangeStoreChoices::downReverse}};

// Books an exchange on the client. A price of 20 stones and 3 of item 503 becomes an award of -20
// stones and a spending of 3 in the album.
void BookExchange(const ExchangeStoreItemData& good) {
  TakeAwards(good.AwardList());
  for (const auto& [item, count] : good.Conditions()) {
    item == ExchangeStoreData::kStones ? TakeAward(award::kInoriStones, -count)
                                       : AlbumData::Instance().Spend(item, count);
  }
}

// A player whose account is not bound gets the box for choosing a binding instead of the shop.
void BuyMore(TreasureShopWindow::Module module) {
  if (seams::IsAccountBound()) return TreasureShopWindow::Show(module);
  UISystem::CreateMessageBox("GUI/Store/ChooseBindingTypeMessagebox");
}

}  // namespace

void UIExchangeStore::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  UpdateDisplay();
}

// The treasure shop may have sold what goods cost.
void UIExchangeStore::OnRefresh(Navigation&) {
  UpdateDisplay();
}

// Or it is delivered when the player has come back.
void UIExchangeStore::OnPurchaseArrived() {
  if (isTopWindow()) UpdateDisplay();
}

void UIExchangeStore::LoadAnew() {
  // The box goes first: while it is shown, UpdateDisplay passes over a failed answer without a
  // word.
  OnClickedCancle();
  UpdateDisplay();
}

Task<> UIExchangeStore::UpdateDisplay() {
  const auto answer = co_await AskToShow(this, "exchangeStores.php?do=GetStores");
  if (!answer) {
    // With a good open, a failed answer leaves the old data and the box in place.
    if (!StoreItemBox->object().shown()) ask::OnLostAct(nullptr);  // which closes it
    co_return;
  }
  StoreData = ExchangeStoreData(answer.Data(), Common::Epoch());
  // Set only when the answer names a count; propNum would turn a missing one into 0 and wipe the
  // player's stones.
  if (const auto stones = StoreData.GivenNum(ExchangeStoreData::kStones))
    UserData::Info()->SetInoriStone(*stones);
  for (std::size_t i = 0; i < kCoins.size(); ++i)
    mLabCoins[i]->Show(kCoins[i], std::to_string(StoreData.propNum(kCoins[i])));

  const std::vector<Group>& groups = StoreData.goodsCategory;
  m_redPoint->Show(std::ranges::any_of(groups, &Group::marked));
  // The flag is spent on the first answer that has goods, as exchange is not reached while there
  // are no groups. Later updates then leave the player's tab alone.
  if (!groups.empty() && std::exchange(isFromCapsuleToy, false)) {
    const auto tokens = std::ranges::find(groups, kCapsuleToken, &Group::item);
    if (tokens != groups.end()) m_curCurrencyItemIndex = static_cast<std::size_t>(tokens - groups.begin());
  }
  ChooseTab(m_curCurrencyItemIndex);
  // The open box keeps the good it was given, but its prices and canExchange follow the new
  // counts.
  if (StoreItemBox->object().shown()) StoreItemBox->Init(StoreItemBox->Data, StoreData);
}

void UIExchangeStore::OnClickCurrencyItem(int index) {
  ChooseTab(static_cast<std::size_t>(index));
  ShowTabs(false);
  // A newly chosen tab starts at the top. UpdateDisplay calls ChooseTab without this.
  cycle->ScrolUp();
}

void UIExchangeStore::ChooseTab(std::size_t index) {
  const std::vector<Group>& groups = StoreData.goodsCategory;
  // A new answer may have fewer groups: index 4 with three groups becomes 2. The empty case comes
  // first because size() - 1 would wrap round to a huge number.
  m_curCurrencyItemIndex = groups.empty() ? 0 : std::min(index, groups.size() - 1);
  m_header->object().Show(!groups.empty());
  FillGrid(m_grid, m_tab, groups, [this](ExchangeStoreCurrencyItem& tab, const Group& group, int place) {
    const bool chosen = static_cast<std::size_t>(place) == m_curCurrencyItemIndex;
    const std::string count = fmt::format("X{}", StoreData.propNum(group.item));
    tab.Show(group.item, count);
    tab.object().GetBelow<Button>()->click.arg = place;
    tab.redPoint->Show(group.marked);
    tab.m_select->Show(chosen);
    if (chosen) m_header->Show(group.item, count);
  });
  RefreshList();
}

void UIExchangeStore::ShowTabs(bool open) {
  m_currencyItemList->Show(open);
  m_arrow->SetRotation({0, 0, open ? 180.f : 0.f});
}

void UIExchangeStore::RefreshList() {
  listed_.clear();
  // With no groups the index is 0 and points at nothing, so the list just stays empty.
  if (!StoreData.goodsCategory.empty())
    listed_ = choices_.Apply(StoreData.goodsCategory[m_curCurrencyItemIndex].goods);
  m_nothing->Show(listed_.empty());
  // Rounds up: 7 goods need (7 + 2) / 3 = 3 rows. The last row starts at index 6, shows one good
  // and hides its other cells.
  const int rows = (static_cast<int>(listed_.size()) + kGoodsInRow - 1) / kGoodsInRow;
  cycle->Refill(rows, [this](Object& row, int line) {
    auto index = static_cast<std::size_t>(line * kGoodsInRow);
    for (ExchangeStoreItem* item : row.AllBelow<ExchangeStoreItem>()) {
      item->object().Show(index < listed_.size());
      if (index < listed_.size())
        item->Refresh(listed_[index], StoreData, {this, &UIExchangeStore::OnItemClicked});
      ++index;
    }
  });
}

void UIExchangeStore::OnItemClicked(ExchangeStoreItemData good) {
  StoreItemBox->object().Show();
  StoreItemBox->Init(good, StoreData);
}

Task<> UIExchangeStore::OnClickedSure() {
  Once once(this, "exchange");
  // Taken before the question is asked, so that what is sent and booked is the good the player
  // agreed to, whatever the box shows by then.
  const ExchangeStoreItemData good = StoreItemBox->Data;
  if (!StoreItemBox->canExchange || !co_await AgreeCancelBox::Ask("ExchangeStore_SecondConfirmation"))
    co_return;
  const auto answer = co_await Act(this, "exchangeStores.php?do=ExchangeStoreByProp",
                                   {{"StoreId", good.ID()}}, [good] { BookExchange(good); });
  // On failure the box stays open with its good.
  if (!answer) co_return;

  // With awards in the answer their box is filled and the code goes on at once; without them a
  // plain notice is shown and waited for.
  if (const Json awards = answer.Data()["Awards"]) {
    auto box = co_await UISystem::OpenBox<SeasonReceiveAward>(std::string(SeasonReceiveAward::kPath),
                                                              Layer_MessageBox_Medium);
    box->Init(awards);
  } else {
    auto box = co_await UISystem::OpenBox<AlphaBox>();
    box->Init("ExchangeStore_ExchageSuccess", "dialog_sclose");
    co_await box->Result();
  }
  // Closed before the update, which would otherwise fill the box again with the good just
  // exchanged.
  OnClickedCancle();
  Loading loading(this);
  co_await Seconds(0.5);
  co_await UpdateDisplay();
}

Task<> UIExchangeStore::OnClicekdSort() {
  constexpr int kNone = -1;
  const int current = choices_.sort ? *choices_.sort : kNone;
  const int chosen = co_await SelectGroup::Choose(kSorts, current);
  // Also covers -1 while no sort is set, which must not reach kSorts as an index.
  if (chosen == current) co_return;
  choices_.sort = static_cast<ExchangeStoreChoices::SortType>(chosen);
  mLabSort->stringID = std::string(kSorts[chosen].textId);
  RefreshList();
  cycle->ScrolUp();
}

Task<> UIExchangeStore::OnClickedScreen() {
  auto box = co_await UISystem::OpenBox<ExchangeStoreKeySotreBox>();
  // The box hands back the whole of choices_, including the sort it was given, so a new filter
  // does not lose the player's order.
  box->Init(choices_, {this, [this](ExchangeStoreChoices chosen) {
                         choices_ = std::move(chosen);
                         RefreshList();
                         cycle->ScrolUp();
                       }});
}

void UIExchangeStore::ShowCostCoins() {
  // One method opens and closes the bar, so a caller that wants it closed must first check that it
  // is shown.
  mCostShowBG->Show(!mCostShowBG->shown());
  Input::ShowsOthers(object());
  mCostShowArrow->SetRotation({0, 0, mCostShowBG->shown() ? 180.f : 0.f});
}

void UIExchangeStore::OnClickBuyGem() {
  BuyMore(TreasureShopWindow::Module::InoriStone);
}

void UIExchangeStore::OnClickBuyToken() {
  BuyMore(TreasureShopWindow::Module::GiftPack);
}

// A press closes one layer, from the front: the good's box, the tab list, the coin bar, and at
// last the window.
void UIExchangeStore::OnEscape() {
  if (StoreItemBox->object().shown()) return OnClickedCancle();
  if (m_currencyItemList->shown()) return ShowTabs(false);
  mCostShowBG->shown() ? ShowCostCoins() : OnClickClose();
}
