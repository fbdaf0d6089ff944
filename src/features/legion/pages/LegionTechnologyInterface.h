/*
 * Declares the technology page and its icons. The page owns the selection and the last answer; an
 * icon knows only its number and hands clicks up to the page.
 */
#pragma once

#include "features/legion/LegionParts.h"
#include "ui/kit/lists/SelectedRow.h"

class TechIconPrefab : public Component {
 public:
  void Init(int number);
  void ShowSelected(bool selected) { m_highlight->Show(selected); }
  void OnClick();
  CALLS(TechIconPrefab, OnClick)

  FIELD(Texture, m_picture);
  FIELD(Object, m_highlight);

 private:
  int number_ = -1;
};

// What the legion has developed, and the ways to donations and to its shop. Number 0 is its resources.
class LegionTechnologyInterface : public LegionPart {
 public:
  // Both ends belong to the range that Refresh looks through, and kResources is also the selection
  // to fall back on.
  static constexpr int kResources = 0, kLast = 9;

  void InitLegionInfoShow();
  Task<> Refresh();
  void SelectTech(int number);
  void ChangeLegionResource(std::int64_t amount);
  void ChangeLegionLevelContribute(std::int64_t amount);

  void OnClickDonate();
  void OnClickLegionShop();
  CALLS(LegionTechnologyInterface, OnClickDonate, OnClickLegionShop)

  FIELD(LegionHeader, m_header);
  FIELD(Grid, m_grid);
  FIELD(Template, m_icon);
  FIELD(Label, m_resources, m_hint, m_level, m_progress);
  FIELD(Object, m_levelLine, m_progressLine);

 private:
  // The last answer, keyed by the number as text; SelectTech reads it without asking again.
  Json techs_;
  SelectedRow<TechIconPrefab> selected_;
  // The totals on show, 0 until InitLegionInfoShow has read the legion.
  std::int64_t resources_ = 0, contribution_ = 0;
};
