/*
 * Draws the tower's page from the controller's data and runs draws, exchanges of credit and
 * claims. A click that draws or claims passes mayAct and puts its task into action_; until that
 * task ends, busy() turns further ones away. RefreshWindow redraws everything from Data: a draw
 * calls it after its animation, a claim through Reload. A failed Reload sets countsAreOld, and the
 * next press then reloads instead of acting. Frame keeps the previewed layer in step with the
 * scrolled list.
 */
#include "features/activitycentre/tower/ActivityTreasureTower.h"

#include <ranges>

#include "features/activitycentre/ActivityCenterWindow.h"
#include "features/activitycentre/exchangestore/UIExchangeStore.h"
#include "features/activitycentre/tower/ActivityTreasureTowerController.h"
#include "net/Ask.h"
#include "platform/look/Look.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/AwardSelectorMessageBox.h"
#include "ui/kit/items/ExchangePropMessageBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace {

ActivityTreasureTowerController& Service() {
  return ActivityTreasureTowerController::Instance();
}
// Refers to the controller's own data, which may change during a wait, so code that has waited
// asks again instead of keeping a Status.
const std::optional<TreasureTowerResponseData>& Tower() {
  return Service().Data;
}
int CurrLayer() {
  return Tower() ? Tower()->CurrLayer() : 0;
}

std::string WithNumber(std::string_view id, std::int64_t number) {
  return Common::FillByKey(id, {std::to_string(number)});
}

}  // namespace

bool ActivityTreasureTower::IsShowRedHint() const {
  // Without a running challenge there is no hint. With one, either an unclaimed layer award or a
  // credit award that is ready is enough.
  return Tower() && Tower()->Challenge &&
         (!Tower()->Challenge->AwardClaimed || Tower()->CreditCumlAwardIndex >= 0);
}

void ActivityTreasureTower::Init() {
  ActivityModule::Init();
  Tween::Scale(obj_btn_click_receive, 1.2f, 1).ease(Ease::InOutQuad).style(TweenStyle::BackAndForth);
}

// Showing

void ActivityTreasureTower::RefreshWindow() {
  // Leaves hasRenderedWindow false as well, so the page still asks to be refreshed when it is
  // selected.
  if (!Tower()) return;
  const Status& tower = *Tower();
  // Builds the rows and the list's content area before the list is moved to the current layer.
  SetAwardGroups(tower);
  SetAwardsPanelToIndex(tower.CurrLayer());
  SetSteps(tower);
  txt_date->text = tower.DateText();
  Common::LoadImagTexture2Async(tower.BannerImgUrl, tex_banner);
  Common::LoadImagTexture2Async(tower.TitleImgUrl, tex_banner_title);
  // The written title shows when there is no picture of it.
  txt_title = tower.TitleImgUrl.empty();
  SetCreditConsumed(tower);
  SetConsumeCurrencyProp(tower);
  txt_curr_currency->text = tower.CurrencyPropCount;
  Common::LoadPropImg(std::to_string(tower.CurrencyPropID), tex_ticket_icon);
  SetChallengeButtons(tower);
  SetLayerProgress(tower);
  hasRenderedWindow = true;
  if (auto* centre = ActivityCenterWindow::Find()) centre->RefreshModuleRedHints();
}

void ActivityTreasureTower::Recount() {
  // Assigning action_ would replace the task of a running draw or claim, so such a one is left
  // alone.
  if (!busy()) action_ = Reload();
}

Task<> ActivityTreasureTower::Reload() {
  Loading loading(this);
  // After a failure the page is still redrawn from the data at hand, but mayAct lets nothing
  // through until a reload succeeds.
  countsAreOld = !co_await Service().RequestTreasureTowerStatus(true);
  RefreshWindow();
}

void ActivityTreasureTower::SetSteps(const Status& tower) {
  constexpr std::size_t kLeastSlots = 5;
  // Three options still give five slots; the last two return early and get no text here.
  const std::size_t slots = std::max(kLeastSlots, tower.ChallengeOptions.size());
  FillGrid(treasureTowerGoldFrameAnim->grid_slots, treasureTowerGoldFrameAnim->m_slot,
           std::views::iota(std::size_t{0}, slots), [&tower](Label& label, std::size_t i) {
             if (i >= tower.ChallengeOptions.size()) return;
             const int step = tower.ChallengeOptions[i];
             // A climb gets its sign by hand, so 2 reads "+2", while -1 and 0 stand as they are.
             label.text = (step > 0 ? "+" : "") + std::to_string(step);
             label.color = i < 2 && !tower.Challenge ? Color{0.5f, 0.5f, 0.5f} : Color{};
           });
}

void ActivityTreasureTower::SetCreditConsumed(const Status& tower) {
  txt_credit_consumed->text = tower.CreditConsumed;
  spr_lottery_num_icon->color = tower.CreditConsumed < 1 ? Color::Bytes(116, 116, 116) : Color{};
  creditConsumedProgress->UpdateProgress();
}

void ActivityTreasureTower::SetConsumeCurrencyProp(const Status& tower) {
  txt_credit_owned->text = tower.CreditPropCount;
  txt_price->text = tower.Price() ? PriceText(*tower.Price(), tower.CreditPropCount) : "--";
  // Colours the opening price that SetChallengeButtons writes, not the price in txt_price.
  // OfferCredit calls this method again after an exchange, so the colour follows the new credit.
  const bool lacks = tower.CreditPropCount < tower.ChallengeOpenCreditPrice;
  for (Label* price : {commonPriceShow->txt_real_price.get(), commonPriceShow->txt_real_price_center.get()})
    price->color = lacks ? Look::kBad : Look::kBody;
  for (const Ref<Texture>& icon : tex_prop_icons)
    Common::LoadPropImg(std::to_string(tower.CreditPropID), icon);
}

void ActivityTreasureTower::SetChallengeButtons(const Status& tower) {
  const bool climbing = tower.Challenge.has_value(), waiting = tower.IsAwardWaiting();
  // Layers count from 0 but are shown from 1, so layer 3 reads as 4. The sum is made in 64 bits
  // and can't overflow.
  txt_curr_layer->text = climbing
                             ? WithNumber("ac-treasure-tower-curr-layer", std::int64_t{tower.CurrLayer()} + 1)
                             : Common::FillByKey("ac-treasure-tower-disactivated");
  // Before a climb there is just the opening button; during one the free and the paid draw; while
  // an award waits, none of the three. The grid is repositioned after that, so that hidden buttons
  // leave no gaps.
  obj_btn_open_lottery->Show(!climbing);
  obj_btn_free_lottery->Show(climbing && !waiting);
  obj_btn_cost_lottery->Show(climbing && !waiting);
  grid_bottom_buttons->Reposition();
  if (!climbing) {
    commonPriceShow->SetPrice(std::to_string(tower.ChallengeOpenCreditPrice),
                              tower.Price() ? std::to_string(*tower.Price()) : "");
  }
  obj_tip_max_layer = waiting;
  // Of 10 layers the top one is 9, and it has its own text when its award waits.
  txt_over_tip->text = Common::FillByKey(waiting && tower.CurrLayer() == tower.MaxLayer() - 1
                                             ? "ac-treasure-tower-max-layer-receive-rewards"
                                             : "ac-treasure-tower-over-receive-rewards");
  obj_tip_exemptions_lottery = tower.RemainExemptions() > 0;
  txt_exemptions_tip->text = WithNumber("ac-treasure-tower-protect-lottery-tip", tower.RemainExemptions());
}

void ActivityTreasureTower::SetLayerProgress(const Status& tower) {
  txt_max_layer_tip->text = WithNumber("ac-treasure-tower-max-layer-tip", tower.MaxLayer());
  // The nodes are made for the number of layers before progress and preview are marked on them.
  // The highest index is MaxLayer - 1.
  layerMarkGroup->InitNodes(tower.MaxLayer());
  layerMarkGroup->SetCurrProgress(tower.CurrLayer(), tower.MaxLayer() - 1, true);
  Preview(tower.CurrLayer(), true);
}

void ActivityTreasureTower::SetAwardGroups(const Status& tower) {
  // The configured groups give the number of rows, while the awards of a row come from AwardsOf. A
  // row counts as the current one just while a challenge runs.
  FillGrid(grid_awards, m_awardRow, tower.LayerAwardsConfig(),
           [&tower](TreasureTowerAwardGroup& row, const std::vector<TreasureTowerLevelAward>&, int layer) {
             row.SetAwards(tower.AwardsOf(layer), tower.Challenge && layer == tower.CurrLayer(),
                           tower.IsLayerSingleUseAwardReceived(layer));
           });
  // The lowest and the highest layer come to the middle of the list, too.
  ScrollPanel& list = m_snapper->object().Need<ScrollPanel>();
  Rect area = Rect::Around({}, *list.panel().clipSize);
  // The place of the top layer is negative, so subtracting it raises the edge: with 10 layers and
  // cells 100 high, by 900.
  area.top -= PlaceOfLayer(tower.MaxLayer() - 1).y;
  list.contentArea = area;
}

// The list of layers

Vec3 ActivityTreasureTower::PlaceOfLayer(int layer) const {
  const int top = Tower() ? std::max(Tower()->MaxLayer() - 1, 0) : 0;
  // Each higher layer lies one cell further down the negative axis: with cells 100 high and 10
  // layers, layer 3 is at -300, and 12 is held to 9, at -900. Without data there is just layer 0.
  return {0, -m_snapper->cellSize->y * static_cast<float>(std::clamp(layer, 0, top)), 0};
}

void ActivityTreasureTower::SetAwardsPanelToIndex(int layer) {
  ScrollPanel& list = m_snapper->object().Need<ScrollPanel>();
  // A spring that still runs would pull the list away from the place set next.
  list.StopSpring();
  list.MoveTo(PlaceOfLayer(layer));
}

Task<> ActivityTreasureTower::ScrollAwardsPanelToIndex(int layer) {
  // Keeps Frame from previewing the layers that pass by and from showing the claim button again
  // before the list arrives.
  isDragPanelMoving = true;
  obj_btn_click_receive->Hide();
  co_await Reply([&](Callback<> arrived) {
    m_snapper->MoveToPosition(PlaceOfLayer(layer), 0.6, Ease::OutQuad, arrived);
  });
  isDragPanelMoving = false;
}

void ActivityTreasureTower::Preview(int layer, bool tweenMove) {
  CurrPreviewLayer = layer;
  layerMarkGroup->SetPreviewLayerMark(layer, layer != CurrLayer(), tweenMove);
}

void ActivityTreasureTower::Frame() {
  // The counter stands last, so it doesn't advance while the list moves by itself; otherwise the
  // work is done on one frame in five.
  if (!IsInited || isDragPanelMoving || CurrFrame++ % 5 != 0) return;
  // Row -3 is layer 3. A row outside the tower changes no preview, and the claim button shows
  // while the player's own layer is in the middle.
  const int layer = -m_snapper->GetCurrentRowIndex();
  if (Tower() && layer >= 0 && layer < Tower()->MaxLayer() && layer != CurrPreviewLayer) Preview(layer, true);
  obj_btn_click_receive->Show(Tower() && Tower()->Challenge && layer == CurrLayer());
}

void ActivityTreasureTower::OnClickProgessStep(Object& step) {
  const int layer = step.GetAbove<TreasureTowerLayerNode>()->layer;
  SetAwardsPanelToIndex(layer);
  // Marks the layer at once instead of leaving it to Frame, and without a tween, as the list has
  // jumped too.
  Preview(layer, false);
}

// Drawing

// What is drawn or claimed depends on where the player stands. While that is not known, a press asks for it
// and does nothing else.
bool ActivityTreasureTower::mayAct() {
  if (busy()) return false;
  // After true there is data, which callers such as OnClickReceiveButton use without asking again.
  if (Tower() && !countsAreOld) return true;
  action_ = Reload();
  return false;
}

void ActivityTreasureTower::OnClickFreeLottery() {
  if (mayAct()) action_ = Draw(false);
}
void ActivityTreasureTower::OnClickCostLottery() {
  if (mayAct()) action_ = PayAndDraw(false);
}
void ActivityTreasureTower::OnClickOpenLottery() {
  if (mayAct()) action_ = PayAndDraw(true);
}

Task<> ActivityTreasureTower::PayAndDraw(bool isOpening) {
  // Price and credit are read anew after each exchange. With a price of 30 and 10 owned, 20 are
  // offered; once 30 are owned the draw follows. The loop also ends when the price is gone or the
  // player declines.
  while (Tower() && Tower()->Price()) {
    const int floorPrice = *Tower()->Price(), owned = std::max(Tower()->CreditPropCount, 0);
    const int price = isOpening && !Tower()->Challenge ? Tower()->ChallengeOpenCreditPrice : floorPrice;
    // Whether credit is used follows from the floor's price, even when the opening price was the
    // one compared.
    if (owned >= price) co_return co_await Draw(floorPrice > 0);
    if (!co_await OfferCredit(price - owned)) co_return;
  }
}

Task<bool> ActivityTreasureTower::OfferCredit(int missing) {
  // Needs data: PayAndDraw has checked it with no wait in between.
  const std::optional<int> stones = Tower()->StonesFor(missing);
  if (!stones) {
    UISystem::PopupMsgByKey("ac-treasure-tower-errorcode-3");
    co_return false;
  }
  const int button = co_await Reply<int>([&](Callback<int> report) {
    ExchangePropMessageBox::ShowBox(*stones, Tower()->CreditPropID, missing, report);
  });
  // Button 2 is the agreement. Any other answer gives false, which ends PayAndDraw without a draw.
  if (button != 2) co_return false;
  Loading loading(this);
  if (!co_await Service().ClaimTreasureTowerExchangeCredit(*stones)) co_return false;
  if (auto* centre = ActivityCenterWindow::Find())
    centre->RefreshActivityTaskProgressAfterCurrencySpendAsync();
  if (Tower()) SetConsumeCurrencyProp(*Tower());
  co_return true;
}

Task<> ActivityTreasureTower::Draw(bool useCredit) {
  // Remembered before the request, because the reply may change the controller's data. The counter
  // moves just if more has been consumed since.
  const int consumed = Tower() ? Tower()->CreditConsumed : 0;
  const auto draw = co_await Service().RequestChallengeTreasureTower(useCredit);
  if (!draw) co_return;
  if (Tower() && Tower()->CreditConsumed > consumed) {
    SetCreditConsumed(*Tower());
    // Layer 3 gives position 2 * 3 + 2 = 8.
    anim_cost_button->FlyToPos(2 * std::clamp(CurrLayer(), 0, Tower()->MaxLayer()) + 2, 0.2);
  }
  treasureTowerGoldFrameAnim->SetSpinRange(draw->ChallengeOptionsStartIndex);
  // The spin gets the distance from the start set above: from 2 to 6 it is 4, and a result before
  // the start is negative.
  co_await treasureTowerGoldFrameAnim->PlaySpinEffect(
      2, std::int64_t{draw->ChallengeOptionsResultIndex} - draw->ChallengeOptionsStartIndex);
  Log::Info("Treasure tower spin effect finished.");
  co_await Seconds(0.3);
  co_await ScrollAwardsPanelToIndex(CurrLayer());
  co_await Seconds(0.3);
  treasureTowerGoldFrameAnim->goldFrame->Hide();
  // Redraws last, so the steps, buttons and progress don't give the result away before the spin
  // and the scroll have shown it.
  RefreshWindow();
}

// Claiming

void ActivityTreasureTower::OnClickReceiveButton() {
  if (!mayAct()) return;
  // A layer without awards converts to false, and the press does nothing.
  if (const Json awards = Tower()->AwardsOf(CurrLayer())) action_ = ClaimLayerAward(CurrLayer(), awards);
}

Task<> ActivityTreasureTower::ClaimLayerAward(int layer, Json awards) {
  int index = 0;
  // A single award needs just a yes and goes out as index 0; from two on the player picks one.
  if (awards.size() < 2) {
    if (!co_await AgreeCancelBox::Ask("ac-treasure-tower-receive-award-tip-1")) co_return;
  } else {
    index = co_await Reply<int>([&](Callback<int> report) {
      AwardSelectorMessageBox::ShowBox(
          layer, awards, {this, [report](int button, int chosen) { report(button == 2 ? chosen : -1); }});
    });
    if (index < 0) co_return;
    co_await NextFrame();  // the selector has closed
  }
  Loading loading(this);
  // Reloads after a successful claim; after a failed one the page stays as it was.
  if (co_await Service().ClaimTreasureTowerLayerReward(index)) co_await Reload();
}

void ActivityTreasureTower::OnClickReceiveAwards(int index) {
  // The index just tells whether the pressed award can be claimed; the request itself carries
  // none.
  if (mayAct() && Tower()->CanClaimCumlAward(index)) action_ = ClaimCumlAward();
}

Task<> ActivityTreasureTower::ClaimCumlAward() {
  Loading loading(this);
  co_await Service().ClaimTreasureTowerCreditcumlReward();
  // Reloads whether or not the claim succeeded, so the page shows what the server now says.
  co_await Reload();
}

// The other buttons

Task<> ActivityTreasureTower::OnClickRule() {
  if (busy()) co_return;
  // Copied before the wait, as the data may be replaced while the box opens. Without data the box
  // opens with no rules in it.
  const std::string rules = Tower() ? Tower()->LotteryDesc : "";
  auto box = co_await UISystem::OpenBox<CommonRole>();
  box->SetContent(rules, Common::FillByKey("ac-treasure-tower-rule-title"));
}

void ActivityTreasureTower::OnClickForwardToShop() {
  // The shop stays closed to the player while a draw or claim is running.
  if (!busy()) OpenWindow(&UIExchangeStore::SetFromCapsuleToy);
}
