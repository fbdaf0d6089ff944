/*
 * Runs the purchase window: it previews what the grades bring, offers what the current grade can
 * still buy, and takes a payment through to the refreshed pass. FetchPurchase is the hub: it
 * fetches the pass and triggers the events, one of which makes InitBtnState compute offer_ anew.
 * Buy fetches first, then pays through the only channel or lets the player choose one. purchase_
 * holds the running payment or the wait after it, and blocks another purchase from this window
 * meanwhile.
 */
#include "features/battlepass/buying/BuyBattlePass.h"

#include "core/Once.h"
#include "features/battlepass/NamedAwardCell.h"
#include "net/Loading.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace battlepass {
namespace {

std::int64_t Grade() {
  return UserBattlePassData::Pass() ? UserBattlePassData::Pass()->Roleinfo.Vip : 0;
}

// Fetches the pass several times, since what is paid in another app arrives some seconds later.
Task<> Refresh(Session& player) {
  // The first fetch starts after two pauses, 6 seconds in; the next ones follow 3 seconds after
  // the one before has ended.
  constexpr double kPause = 3;
  co_await Seconds(kPause);
  for (int attempt = 0; attempt < 3; ++attempt) {
    co_await Seconds(kPause);
    co_await FetchPurchase(player);
  }
}

// Takes channel and goods by value, because it goes on after Buy has returned and its locals are
// gone.
Task<> PayDirectly(Session& player, std::string channel, GoodsData goods) {
  const std::int64_t before = Grade();
  const auto paid = co_await StoreController::Instance().PayByPassportForGift(channel, goods);
  if (paid.isAlipay) co_return co_await Refresh(player);
  const Loading loading(nullptr);
  co_await FetchPurchase(player);
  if (paid.success && Grade() == before) Refresh(player);  // it is late, or the answer was lost
}

// Owned comes before any offer. A grade that isn't sold leaves the button enabled, but Buy returns
// at once on an empty offer.
void ShowOffer(Button& button, const std::optional<GoodsData>& goods, bool owned) {
  button.interactable = !owned;
  if (owned) {
    button.SetText(Common::FillByKey("BattlePass_haveBought"));
  } else {
    button.SetText(goods ? Common::FillByKey("BattlePass_buy", {store::PriceText(*goods)})
                         : Common::FillByKey("battlepass.not_sold"));
  }
}

}  // namespace

Task<Result> FetchPurchase(Session&, Asker asker) {
  using enum eventName;
  const Result look = co_await BattlePassController::GetAllBattlePassInfo(asker);
  // Triggered after a failed fetch too; the listeners then show the stored pass again.
  BattlePassController::Trigger({updateBuyBattlePassWindows, updateBattlePassBonusPage, updateTaskLevel,
                                 updateTasks, updateCurrency, checkRedPointForBonus,
                                 checkRedPointForTaskPage});
  co_return look;
}

void BuyBattlePass::OnLoad(Navigation&) {
  if (UserBattlePassData::Instance().BattlePassGiftList.empty()) return OnClickClose();
  InitBtnState();
  BattlePassController::AddListener(eventName::updateBuyBattlePassWindows,
                                    {this, &BuyBattlePass::InitBtnState});
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (!pass) return;
  InitAwardItems(*pass);
  if (!pass->Confinfo.ImgUrl.empty()) LoadBanner(pass->Confinfo.ImgUrl);
}

Task<> BuyBattlePass::LoadBanner(std::string address) {
  m_tex_banner->Show(co_await ImgLoader::ShowWeb(*m_tex_banner, std::move(address)));
}

void BuyBattlePass::InitAwardItems(const BattlePassAllInfo& pass) {
  const auto add = [this](Grid& grid, const Award& award, int position) {
    auto& cell = m_buyBattlePassItem->Create<NamedAwardCell>(&grid.object());
    cell.object().SetName(fmt::format("AwardItem_{}", position));
    cell.InitItem(award);
  };
  const std::vector<Awardscfg>& levels = pass.LevelAward.Awardscfg;
  int position = 0;
  // Preview levels count from 1 and the list from 0, so level 3 reads index 2. The position goes
  // up even for a skipped level, and all awards of one level share it in their names.
  for (const std::int64_t level : pass.UpAward.Vip1Preview) {
    if (level >= 1 && level < std::ssize(levels)) {
      for (const Award& award : levels[static_cast<std::size_t>(level - 1)].Vip1Awards)
        add(*m_leftGrid, award, position);
    }
    ++position;
  }
  position = 0;
  for (const Award& award : pass.UpAward.AwardVip2) add(*m_rightGrid, award, position++);
}

void BuyBattlePass::InitBtnState() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  offer_ =
      pass ? OfferFor(pass->Roleinfo.Vip, UserBattlePassData::Instance().BattlePassGiftList) : GradeOffer();
  // At grade 0 both buttons sell; at grade 1 the left one is owned and the right one sells the
  // upgrade.
  ShowOffer(*m_leftBuyBtn, offer_.left, pass && pass->Roleinfo.Vip != 0);
  ShowOffer(*m_rightBuyBtn, offer_.right, pass && pass->Roleinfo.hasTopGrade());
}

Task<> BuyBattlePass::Buy(const std::optional<GoodsData>& offered) {
  if (isBuyInterval() || !offered) co_return;
  Once once(this, "buy");
  Session& player = Session::Current();
  // offered refers to a member of offer_, which the fetch below replaces through InitBtnState. The
  // copy keeps what the player clicked on.
  const std::optional<GoodsData> goods = offered;
  {
    const Loading loading(this);  // a grade may have arrived since
    const Result look = co_await FetchPurchase(player);
    BattlePassController::OpenMessageBox(look.error);
    // Stops if the offer has changed meanwhile: if grade 1 has arrived since the click, the left
    // offer is empty and nothing is paid twice.
    if (!look || !offered || offered->Key() != goods->Key()) co_return;
  }
  const std::vector<std::string> channels = store::ChannelsOf(*goods);
  if (channels.size() == 1) co_return void(purchase_ = PayDirectly(player, channels[0], *goods));
  purchase_ = store::OfferChannels(
      *this, *goods, {&player, [window = Ref<BuyBattlePass>(this)](bool paid, const std::string&) {
                        if (!paid) return;
                        // Starts whether or not the window still exists; only an open window
                        // stores the wait, to hold back its buttons.
                        const Task<> wait = Refresh(Session::Current());
                        if (window) window->purchase_ = wait;
                      }});
}

Task<> BuyBattlePass::OnClickRule() {
  return CommonRole::Show(18);
}

void BuyBattlePass::OnClickClose() {
  // The listener is bound to this window, so it has to go before the window does.
  BattlePassController::RemoveListener(eventName::updateBuyBattlePassWindows);
  UISystem::Backward(this);
}

}  // namespace battlepass
