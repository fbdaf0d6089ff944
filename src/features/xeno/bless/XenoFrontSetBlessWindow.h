#pragma once

#include "features/xeno/XenoWindow.h"
#include "features/xeno/bless/BlessChoice.h"
#include "features/xeno/bless/BlessItems.h"

// Levels of blessing are bought here, and blessings chosen for the slots. Leaving saves the choice.
//
// When the service does not tell how they stand now, the window shows what it has told last. That may be
// older than the last save, so nothing can be changed then, and nothing is saved.
class XenoFrontSetBlessWindow : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontSetBlessWindow";

  void OnLoad(Navigation& navigation) override;
  void OnClickClose() override { SaveAndLeave(); }

  Task<> ShowDetails(xeno::BlessmodByLevel mod);  // with the way to equip or unload it
  void Exchange(const std::string& id, const std::string& otherId);
  void OnClickBuyLvBtn();
  Task<> OnClickRight();
  void OnClickLeft() { HidePanel(); }
  void LoadAnew() { Load(); }
  CALLS(XenoFrontSetBlessWindow, OnClickBuyLvBtn, OnClickRight, OnClickLeft, LoadAnew)

  FIELD(Template, m_progressItem, m_blessItem, m_blessItemBottom);
  FIELD(Grid, m_progressItemGrid, m_blessItemGrid);
  FIELD(ScrollPanel, progressBar);
  FIELDS(Object, m_slot);
  FIELD(Label, m_blessLv, m_nextLv, m_costNum, m_nextLvMessageBoxDes);
  FIELD(xeno::UnlockLines, m_nextUnlocks);
  FIELD(Object, NextLvMessageBox, Tips, m_outOfDate, m_buyBtn);

 private:
  Task<> Load();
  void RefreshPage();
  void UpdateExpProgress();
  void ShowCost();
  void FillSlot(int slot);
  Vec3 PlaceOf(int slot) const;
  xeno::BlessItem* ItemOf(std::string_view id) const;
  void EquipBless(std::string id);
  void UnloadBless(std::string id);
  Task<> SaveAndLeave();

  bool fresh_ = false;
  xeno::BlessChoice choice_;
  std::array<Ref<xeno::DraggableItem>, xeno::BlessChoice::kSlots> choosedModlist;
  xeno::LevelOffer offer_;
  Vec3 originalP;  // of the strip
};
