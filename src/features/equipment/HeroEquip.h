#pragma once

#include <optional>

#include "features/equipment/EquipPages.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/TabPages.h"

// The hero's equipment: a tab each to wear, forge, melt and make it. The window knows what is worn, and tells
// the page that is shown what happens.
class HeroEquip : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/HeroEquip";

  static Task<> Open(const Component* asker);  // once the server has told what the player has

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { page().Refresh(); }

  void OnClickTihuan() { m_tabs->Choose(0); }
  void OnClickDuanzhao() { m_tabs->Choose(1); }
  void OnClickRoulian() { m_tabs->Choose(2); }
  void OnClickZhouzhao() { m_tabs->Choose(3); }
  void ChangeIndex();
  void onBtnRule();
  void OnSureSelectEquips(const equipment::Items& chosen) { page().selectEquips = chosen; }
  void OnGetUserEquips() { page().EquipsChanged(); }
  void OnGetUserInfo() { page().ProfileChanged(); }
  Task<> LoadAnew();
  CALLS(HeroEquip, OnClickTihuan, OnClickDuanzhao, OnClickRoulian, OnClickZhouzhao, ChangeIndex, onBtnRule,
        OnSureSelectEquips, OnGetUserEquips, OnGetUserInfo, LoadAnew)

  // What is worn is not known until the server has told it, nor after a refused answer.
  const std::optional<equipment::Group>& group() const { return group_; }
  Task<bool> RequestGroup();

  FIELD(TabPages, m_tabs);
  FIELDS(equipment::Page, m_pages);

 private:
  equipment::Page& page() const { return *m_pages.at(static_cast<std::size_t>(m_tabs->chosen())); }
  std::optional<equipment::Group> group_;
};
