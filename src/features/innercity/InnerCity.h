#pragma once

#include <map>

#include "features/innercity/InnerTown.h"
#include "platform/scene/Layout.h"
#include "ui/framework/UIWindow.h"

// The upper town: nine buildings around a square, which turns under the finger. Each is the door to a
// feature, and its name floats along with it.
class InnerCity : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MainInterface/InnerCity";

  void OnLoad(Navigation& navigation) override;
  void OnAtop(const Navigation&) override { _Scenes->object().Show(); }
  void OnIndexChanged(bool shown) override;

  // The doors. They open as soon as the window exists.
  void OnClickCardRune();
  void OnClickContract();
  void OnClickSell();
  void OnClickArenan();
  void OnClickChopShopBtn();
  void OnClickWorship();
  void OnClickRuneStrengthen();
  void OnClickLegionButton();
  // Opens the equipment. Layouts call it OnClickEquip: the name OnGetUserEquips is that of a broadcast, which
  // must open nothing.
  Task<> OnGetUserEquips();
  void OnClickEquip() { OnGetUserEquips(); }

  void OnClickBtn(InnerBtnType kind);
  static std::string GetTypeName(InnerBtnType kind);  // empty in a language without names

  CALLS(InnerCity, OnClickCardRune, OnClickContract, OnClickSell, OnClickArenan, OnClickChopShopBtn,
        OnClickWorship, OnClickRuneStrengthen, OnClickLegionButton, OnClickEquip)

  FIELD(Object, btn_parent, btn_namelist);
  FIELD(Template, _prefabLabel, _pregabLabel_en);
  FIELD(InnerCameraMotion, _Scenes);
  SETTING(float, ratio, 0.9f);  // of what is pressed
  SETTING(float, normalScale, 1.05f);

 private:
  void EnterUI();
  void UpdadeUI();
  void OnEnterUpBtn(bool pressed, InnerBtnType kind);
  void EnableBtn(bool enabled);
  void HideLabel(bool shown) { btn_namelist->Show(shown); }

  struct Name {
    Ref<Object> label, pivot;
  };
  std::map<InnerBtnType, Name> names_;
};
