#pragma once

#include "features/growth/awakening/MaterialSelection.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

class CardAwakeMaterialSelectPopup;

// What both kinds of slots show: a material, how many of it the player has, and how long it is offered.
class MaterialSelectObj : public Component {
 public:
  void SetData(const AwakeProp& prop, const MaterialSelection& selection, const std::string& description);
  void SetEnabled(bool enabled);
  void SetMaterialCountdown(std::optional<std::int64_t> seconds);  // none: without a limit
  void OnClickIcon();
  CALLS(MaterialSelectObj, OnClickIcon)

  AwakeProp CurrProp;
  bool IsEnabled = false;

  FIELD(Object, m_content, m_empty, m_frameGreen, m_frameRed);
  FIELD(Texture, m_texIcon);
  FIELD(Label, m_labOwned, m_labDesc, m_labCountdown);

 protected:
  CardAwakeMaterialSelectPopup& popup() const;
};

// A material that is counted up and down.
class MaterialCountSelectObj : public MaterialSelectObj {
 public:
  void SetCount(int count, bool canPlus);
  void OnClickPlus();
  void OnClickMinus();
  CALLS(MaterialCountSelectObj, OnClickPlus, OnClickMinus)

  FIELD(Label, m_labCount);
  FIELD(Button, m_btnPlus, m_btnMinus);
};

// A material that is chosen whole.
class MaterialSingleSelectObj : public MaterialSelectObj {
 public:
  void SetCheckBoxHook(bool chosen) { m_hook->Show(chosen); }
  void OnClickMaterial();
  CALLS(MaterialSingleSelectObj, OnClickMaterial)

  FIELD(Object, m_hook);  // with the lit frame
};

// Lets the player choose the materials for a stage of awakening.
class CardAwakeMaterialSelectPopup : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardAwake/UICardAwakeMaterialSelectPopup";
  using PopupTag = MaterialSelection::PopupTag;

  void Init(const EnhancementSkill& stage, std::shared_ptr<StrengAndWashData> stock, PopupTag tag,
            Callback<const MaterialChoice&> confirmed);

  void OnLoad(Navigation& navigation) override;
  void OnMaterialsExchanged() { UpdateWindow(); }
  void OnClickUniversalMaterialTag() { SwitchTag(PopupTag::Universal); }
  void OnClickActivityMaterialTag() { SwitchTag(PopupTag::Activity); }
  void OnClickPlusUniversalMaterial(const AwakeProp& prop);
  void OnClickMinusUniversalMaterial(const AwakeProp& prop);
  void OnClickActivityMaterial(const AwakeProp& prop);
  Task<> ShowPropDetail(AwakeProp prop);
  void OnClickConfirmButton();
  void OnClickMask() { OnClickClose(); }
  void LoadAnew();
  CALLS(CardAwakeMaterialSelectPopup, OnMaterialsExchanged, OnClickUniversalMaterialTag,
        OnClickActivityMaterialTag, OnClickConfirmButton, OnClickMask, LoadAnew)

  FIELDS(Object, m_tags);  // this and m_panels have one for each PopupTag
  FIELDS(Object, m_panels);
  FIELDS(MaterialCountSelectObj, arr_universal_materials);  // the base material first
  FIELDS(MaterialSingleSelectObj, arr_activity_materials);
  FIELD(Label, m_labTarget);
  FIELD(Texture, m_texTarget);
  FIELD(Button, m_btnConfirm);

 private:
  void SwitchTag(PopupTag tag);
  void UpdateWindow();
  void ShowUniversalMaterials();
  void ShowActivityMaterials();
  void UpdateMaterialTargetValue();
  void UpdateCountdowns();
  Task<> OpenExchange(Json prop, Json offers);

  std::optional<MaterialSelection> selection_;
  std::shared_ptr<StrengAndWashData> stock_;
  Callback<const MaterialChoice&> ConfirmFinished;
};
