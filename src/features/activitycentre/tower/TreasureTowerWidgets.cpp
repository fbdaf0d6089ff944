/*
 * Draws the moving parts of the tower page: the bar of credit awards, the frame that spins over
 * the draw's slots, the flying icons and the bar of layers with its two marks. The credit bar
 * reads the controller's Data itself, while the others are given their numbers by a caller. On the
 * layer bar InitNodes has to come first, since the marks are placed on the nodes that it creates
 * and stay hidden while there are none.
 */
#include "features/activitycentre/tower/TreasureTowerWidgets.h"

#include "features/activitycentre/tower/ActivityTreasureTower.h"
#include "features/activitycentre/tower/ActivityTreasureTowerController.h"
#include "platform/scene/Input.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"

using enum award::Type;

// Awards for credit

void TreasureTowerCreditNode::SetCreditAward(int index, const TreasureTowerResponseData& tower) {
  // The index is not checked here; it must lie within CreditCumlAwards.
  const auto& [count, award] = tower.CreditCumlAwards[index];
  const bool claimed = index < tower.CreditCumlAwardIndex;
  Index = index;
  txt_credit_target->text = award.CountText();
  txt_credit_progress->text = count;
  // An award that is no item has no prop of its own to show, so it borrows the picture of the
  // tower's ticket.
  Common::LoadPropImg(std::to_string(award.AwardType == kItem ? award.AwardValue : tower.CurrencyPropID),
                      tex_prop_icon);
  tex_hook = claimed;
  spr_highlight = tower.CanClaimCumlAward(index);
  const Color tint = claimed ? Color::Bytes(116, 116, 116) : Color{};
  tex_prop_icon->color = tint;
  txt_credit_target->color = tint;
}

void TreasureTowerCreditNode::OnClickReceive() {
  object().GetAbove<ActivityTreasureTower>()->OnClickReceiveAwards(Index);
}

TreasureTowerCreditConsumedProgress::Lengths TreasureTowerCreditConsumedProgress::Measure(
    const std::vector<TreasureTowerCreditCumlAward>& awards, int consumed, float pitch) {
  constexpr float kEnd = 67;  // before the first node, and behind the last
  if (awards.empty()) return {0, 0};
  Lengths bar{pitch * static_cast<float>(awards.size() - 1) + 2 * kEnd, 0};
  std::int64_t passed = 0;
  float way = kEnd;
  for (const TreasureTowerCreditCumlAward& award : awards) {
    // With counts 100, 300 and 600, a pitch of 200 and 200 spent, the first award adds 67, and the
    // second is halfway from 100 to 300, so 67 + 100 = 167 of 534 is filled. An award whose count
    // is met exactly counts as reached. While consumed is not negative, passed cannot exceed it,
    // so the divisor stays above zero.
    if (award.Count > consumed)
      return {bar.whole, bar.filled + way * Ratio(consumed - passed, award.Count - passed)};
    bar.filled += way;
    passed = std::max<std::int64_t>(award.Count, 0);
    way = pitch;
  }
  // Once all are reached the bar fills to its very end, past the last node. A lone award fills it
  // only up to its node, 67 of 134.
  return {bar.whole, awards.size() > 1 ? bar.whole : kEnd};
}

void TreasureTowerCreditConsumedProgress::UpdateProgress() {
  const auto& tower = ActivityTreasureTowerController::Instance().Data;
  if (!tower) return;
  FillGrid(grid_nodes, m_node, tower->CreditCumlAwards,
           [&tower](TreasureTowerCreditNode& node, const TreasureTowerCreditCumlAward&, int index) {
             node.SetCreditAward(index, *tower);
           });
  const Lengths bar =
      Measure(tower->CreditCumlAwards, tower->CreditConsumed, grid_nodes->cell->x + grid_nodes->spacing->x);
  spr_progress->SetSize({bar.whole, spr_progress->size().y});
  spr_progress_filled->SetSize({bar.filled, spr_progress_filled->size().y});
}

void TreasureTowerCreditConsumedProgress::Frame() {
  if (Input::WentDown("B")) UpdateProgress();
}

// The draw

Task<> TreasureTowerGoldFrameAnim::PlaySpinEffect(int startIndex, std::int64_t targetIndex) {
  std::vector<Object*> slots = grid_slots->object().children();
  std::erase_if(slots, [](const Object* slot) { return !slot->shown(); });
  // Taken once, so that a later SetSpinRange does not shift a spin that is under way.
  const int first = first_, used = static_cast<int>(slots.size()) - first;
  if (used <= 0) co_return;
  const auto putAt = [=, this](double step) {
    const Object& slot = *slots[first + static_cast<int>(step) % used];
    goldFrame->SetPosition(slot.PointIn(*goldFrame->parent()));
  };
  const int from = std::clamp(startIndex, 0, used - 1);
  // Clamped while still 64 bits wide, so that a huge target cannot wrap when it is narrowed.
  const int to = static_cast<int>(std::clamp<std::int64_t>(targetIndex, 0, used - 1));
  goldFrame->SetScale(grid_slots->object().scale());
  goldFrame->Show();
  putAt(from);
  // The steps run on past the last slot and putAt wraps them. With 6 slots in the range, start 1,
  // target 4 and 3 extra loops, they go from 1 to 22, and 22 % 6 is 4 again.
  co_await Tween::Number(this, from, to + used * extraLoops, duration, putAt).ease(animationEase);
  putAt(to);
}

void FlyTweenAnim::FlyToPos(int count, double interval) {
  for (int i = 0; i < count; ++i) SpawnAndFly(i * interval);
}

Task<> FlyTweenAnim::SpawnAndFly(double delay) {
  co_await RealSeconds(delay);
  Object& copy = Object::Create("icon", panel);
  Texture& icon = copy.Add<Texture>();
  icon.SetPicture(tex_icon->picture());
  icon.SetSize(tex_icon->size());
  copy.SetPosition(object().PointIn(*panel));
  Tween::Position(copy, tran_target->PointIn(*panel), 0.8).ease(Ease::InQuad);
  // The fade outlasts the flight by 0.4 seconds, so waiting for it lets the copy arrive before it
  // is destroyed.
  co_await Tween::Alpha(icon, 0, 1.2).ease(Ease::InCubic);
  copy.Destroy();
}

// Layers

void TreasureTowerLayerMark::MoveToLayer(Vec3 localPos, bool tweenMove) {
  // An earlier move that is still running would otherwise pull the mark away from its new place.
  Tween::StopAll(&object());
  if (!tweenMove) return object().SetPosition(localPos);
  Tween::Position(object(), localPos, 0.6).ease(Ease::InOutQuad);
}

void TreasureTowerLayerMarkGroup::InitNodes(int maxLayer) {
  // The nodes span the whole bar: 5 layers on a height of 400 stand 100 apart. A single layer
  // divides by 1 instead of 0.
  grid_nodes->cell = Vec2{0, -spr_progress_bar->size().y / static_cast<float>(std::max(maxLayer - 1, 1))};
  nodes.clear();
  GridRows rows(grid_nodes->object(), *m_node);
  for (int layer = 0; layer < maxLayer; ++layer) {
    nodes.push_back(rows.Next().Get<TreasureTowerLayerNode>());
    nodes.back()->layer = layer;
    nodes.back()->spr_node->color = *color_node_gray;
  }
  rows.End();
  grid_nodes->Reposition();
  spr_progress_bar_filled->fill = 0.f;
}

void TreasureTowerLayerMarkGroup::SetCurrProgress(int currLayer, int topLayer, bool isShow) {
  for (const auto& node : nodes)
    node->spr_node->color = node->layer < currLayer ? *color_node_blue : *color_node_gray;
  // The fill ends at the current node if topLayer is the number of the last one: layer 2 of top
  // layer 4 fills half. The current node itself stays grey.
  spr_progress_bar_filled->fill = topLayer > 0 ? Ratio(currLayer, topLayer) : 0.f;
  Point(*curr_layer, currLayer, isShow, false);
}

void TreasureTowerLayerMarkGroup::SetPreviewLayerMark(int previewLayer, bool isShow, bool isTween) {
  Point(*preview_layer, previewLayer, isShow, isTween);
}

void TreasureTowerLayerMarkGroup::Point(TreasureTowerLayerMark& mark, int layer, bool isShow, bool isTween) {
  const bool exists = layer >= 0 && layer < std::ssize(nodes);
  mark.object().Show(isShow && exists);
  if (!exists) return;
  mark.SetLayerIndex(layer + 1);
  // A mark that is not shown is still put in place, but at once, without a tween.
  mark.MoveToLayer(nodes[layer]->object().PointIn(*mark.object().parent()), isTween && isShow);
}
