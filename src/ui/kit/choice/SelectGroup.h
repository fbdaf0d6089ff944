#pragma once

#include <span>

#include "platform/motion/Curve.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/StringIDLabel.h"

// One entry of the wheel. It swells and lights up in the middle, and fades towards the edges.
class SelectGroupElement : public Component {
 public:
  void Init(const Object& centre, float edge, float prepare);  // heights beside the centre's
  void SetText(const std::string& txt, bool isStrID);
  void LateFrame() override;
  void OnClickItem();
  CALLS(SelectGroupElement, OnClickItem)

  int ID = 0;
  FIELD(StringIDLabel, m_uilabTxt);
  FIELD(Widget, m_sprSelBG, m_sprUnSelBG);
  FIELD(Object, m_transBG);
  FIELD(UIPanel, m_panel);
  SETTING(Curve, m_shadeCurve, {});  // from nearness to opacity

 private:
  Ref<const Object> centre_;
  float m_fShadeLength = 1, m_fBGFlexLength = 1, m_fPrepareLength = 1;
  std::optional<float> m_fPosYRecord;
};

// The one chooser from a list: a wheel whose middle entry is chosen by a tap.
//
//   constexpr SelectGroup::Entry kStars[] = {{"Label_all", 0}, {"star_1", 1}};
//   stars_ = co_await SelectGroup::Choose(kStars, stars_);
//
// Closing it chooses what was selected at first. For decks it is filled by hand, and can name them.
class SelectGroup : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/SelectGroupBox/SelectGroupBoxPrefab";

  static constexpr int kFirstResult = 2;  // the box's own result is the id and this, or 0 when it is closed

  struct Entry {
    std::string_view textId;
    int id;
  };
  static Task<int> Choose(std::span<const Entry> entries, int selected, ZOrder layer = Layer_MessageBox_Low);

  // In this order. With names to change, an entry that is no deck, and not -1, stands for a new one.
  void ShowChangeName(bool show);
  void AddElement(const std::string& txt, int id, bool isStrID = true, Color colour = {1, 1, 1, 1});
  void setSelectElement(int id);
  void ShowGroup(Callback<int> chosen);
  Task<int> Choice();  // the same to be awaited; who is signed out meanwhile makes none

  void OnLoad(Navigation& navigation) override;
  void Cancel() override;
  void OnSelectGroupClickElement(int id);
  void OnChangeName();
  Task<> OnChangeNameOK();
  void OnChangeNameCancel();
  CALLS(SelectGroup, OnChangeName, OnChangeNameOK, OnChangeNameCancel)

  SelectGroupElement* Centred() const;

  FIELD(Template, m_objElement);
  FIELD(Grid, m_ParentGrid);
  FIELD(ScrollPanel, m_Draggablepanel);
  FIELD(TextInput, m_inputChangeName);
  FIELD(Object, m_renamePanel, m_ChangeBtn, m_transCenter, m_transEdge, m_transPrepare);
  FIELD(Label, m_CardGroupNum);

 private:
  SelectGroupElement* Element(int id) const;
  void OfferRenaming(int id);
  void AskForName(const std::string& suggested);
  void Finish(int id, int result);

  Callback<int> m_onClickCallBack;
  std::vector<Ref<SelectGroupElement>> elements_;
  int m_n32SelectID = 0, m_tmpID = 0;
  bool m_bCanChangeName = false;
};
