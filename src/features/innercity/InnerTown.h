#pragma once

#include "platform/widgets/Widgets.h"

// What the inner city is made of: buildings on a ring, what turns the ring, and what feels the finger.

enum class InnerBtnType {
  Null,
  Btn_CardRuneUI,
  Btn_ContractUI,
  Btn_SellStoryUI,
  Btn_ArenaUI,
  Btn_ChopShopUI,
  Btn_WorshipUI,
  Btn_RuneStrengUI,
  Btn_LegionUI,
  Btn_EquipUI
};
constexpr std::string_view NamesOf(InnerBtnType) {
  return "Null Btn_CardRuneUI Btn_ContractUI Btn_SellStoryUI Btn_ArenaUI Btn_ChopShopUI Btn_WorshipUI "
         "Btn_RuneStrengUI Btn_LegionUI Btn_EquipUI";
}

// A building. Its touch area is its outline, which InnerBox looks for under the finger.
class InnerItem : public Component {
 public:
  void OnPointerDown();
  void OnPointerUp();
  void OnPointerClick() { OnBtnClick(_type); }
  CALLS(InnerItem)

  SETTING(InnerBtnType, _type, InnerBtnType::Null);
  SETTING(float, bearing, 0);  // on the ring, in degrees from the front to the right
  float ratio = 0.9f, normalScale = 1.05f;
  Callback<InnerBtnType> OnBtnClick, OnBtnEnterClick, OnBtnClickUp;
  FIELD(Object, body);  // gives way under the finger
};

// Turns the ring, and puts each building where it is then seen: the nearer, the lower and the larger.
class InnerCameraMotion : public Component {
 public:
  void DragCamera(Vec2 delta);
  float angle() const { return angle_; }

  void Created() override { Project(); }
  CALLS(InnerCameraMotion)

  FIELD(Object, Target);      // the middle of the ring
  SETTING(Vec2, radius, {});  // as it is seen
  SETTING(float, rotateSpeed, 1);
  SETTING(float, leftX, 0);  // how far it turns, in degrees
  SETTING(float, rightX, 0);
  Callback<> updateUI;  // after each turn

 private:
  void Project();
  float angle_ = 0;
};

// Lies over the whole town and tells a tap on a building from a drag.
class InnerBox : public Component {
 public:
  void OnPress(bool down);
  void OnDrag(Vec2 delta);
  void OnClick();
  CALLS(InnerBox, OnPress, OnDrag, OnClick)

  FIELD(InnerCameraMotion, _motion);

 private:
  bool isDrag = false;
  Ref<InnerItem> item;  // the one that is held
};
