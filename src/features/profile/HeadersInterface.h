#pragma once

#include <string>
#include <vector>

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// A head that the player can choose.
class HeaderPrefab : public Component {
 public:
  void Init(const std::string& id);
  void ShowSelected(bool selected) { arrowIcon->Show(selected); }
  void OnClickHeader() { object().CallAbove("OnSelectHeader", id_, Object::Receiver::Needed); }
  CALLS(HeaderPrefab, OnClickHeader)

  FIELD(Texture, m_uitexCardTex);
  FIELD(Object, arrowIcon);

 private:
  std::string id_;
};

// Lets the player choose whose head stands for him. It is shown when the server has told which ones he may
// take.
class HeadersInterface : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Set/Headers";

  void OnPresent() override {}
  void Started() override { Init(); }
  Task<> Init();
  Task<> OnSelectHeader(std::string id);
  void OnClickClose() { Confirm(); }
  CALLS(HeadersInterface, OnSelectHeader, OnClickClose)

  FIELD(UIVirtualScrollView, m_listHeaders);

 private:
  std::vector<std::string> m_headerData;
  SelectedRow<HeaderPrefab, std::string> selected_;
};
