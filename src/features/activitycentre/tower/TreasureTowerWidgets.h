#pragma once

#include "features/activitycentre/tower/TreasureTowerRecords.h"
#include "platform/motion/Tween.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/Mark.h"

// An award for credit that was spent.
class TreasureTowerCreditNode : public Component {
 public:
  void SetCreditAward(int index, const TreasureTowerResponseData& tower);
  void OnClickReceive();
  CALLS(TreasureTowerCreditNode, OnClickReceive)

  int Index = 0;
  FIELD(Label, txt_credit_target, txt_credit_progress);
  FIELD(Texture, tex_prop_icon);
  MARK(tex_hook, spr_highlight);
};

// The bar of these awards, which stand at even distances whatever credit they take.
class TreasureTowerCreditConsumedProgress : public Component {
 public:
  struct Lengths {
    float whole, filled;
    bool operator==(const Lengths&) const = default;
  };
  static Lengths Measure(const std::vector<TreasureTowerCreditCumlAward>& awards, int consumed, float pitch);

  void UpdateProgress();
  void Frame() override;
  CALLS(TreasureTowerCreditConsumedProgress)

  FIELD(Grid, grid_nodes);
  FIELD(Template, m_node);
  FIELD(Sprite, spr_progress, spr_progress_filled);
};

// The frame that runs over the slots of a draw, and stays on the result until the page hides it.
class TreasureTowerGoldFrameAnim : public Component {
 public:
  void SetSpinRange(int start) { first_ = std::max(start, 0); }
  // Slots are counted from the start of the range. Ends at once when the range has none.
  Task<> PlaySpinEffect(int startIndex, std::int64_t targetIndex);
  CALLS(TreasureTowerGoldFrameAnim)

  SETTING(double, duration, 3);
  SETTING(int, extraLoops, 3);
  SETTING(Ease, animationEase, Ease::InOutCubic);
  FIELD(Object, goldFrame);
  FIELD(Grid, grid_slots);
  FIELD(Template, m_slot);

 private:
  int first_ = 0;
};

// A layer on the bar beside the awards.
class TreasureTowerLayerNode : public Component {
 public:
  void OnClickStep() { object().CallAbove("OnClickProgessStep", &object()); }
  CALLS(TreasureTowerLayerNode, OnClickStep)

  int layer = 0;
  FIELD(Sprite, spr_node);
};

// Points at a layer on that bar, with its number.
class TreasureTowerLayerMark : public Component {
 public:
  void SetLayerIndex(int layer) { txt_layer->text = layer; }
  void MoveToLayer(Vec3 localPos, bool tweenMove);
  CALLS(TreasureTowerLayerMark)

  FIELD(Label, txt_layer);
};

// The bar of layers: how far the player has climbed, and which layer is being looked at.
class TreasureTowerLayerMarkGroup : public Component {
 public:
  void InitNodes(int maxLayer);
  void SetCurrProgress(int currLayer, int topLayer, bool isShow);
  void SetPreviewLayerMark(int previewLayer, bool isShow, bool isTween);
  CALLS(TreasureTowerLayerMarkGroup)

  SETTING(Color, color_node_gray, {});
  SETTING(Color, color_node_blue, {});
  FIELD(Grid, grid_nodes);  // at the foot of the bar
  FIELD(Template, m_node);
  FIELD(Sprite, spr_progress_bar, spr_progress_bar_filled);
  FIELD(TreasureTowerLayerMark, curr_layer, preview_layer);

 private:
  void Point(TreasureTowerLayerMark& mark, int layer, bool isShow, bool isTween);
  std::vector<Ref<TreasureTowerLayerNode>> nodes;
};

// Lets copies of an icon fly away from its own place, one after another.
class FlyTweenAnim : public Component {
 public:
  void FlyToPos(int count, double interval);
  CALLS(FlyTweenAnim)

  FIELD(Texture, tex_icon);
  FIELD(Object, tran_target);
  FIELD(Object, panel);  // holds the copies

 private:
  Task<> SpawnAndFly(double delay);
};
