/*
 * Declares the boxes for the legion's picture and its frame, and the picture button that fills the
 * first of them. The button finds its box by looking upwards, so it has to sit below a
 * ChangeBadgeInterface.
 */
#pragma once

#include "features/legion/LegionParts.h"
#include "ui/kit/text/StringIDLabel.h"

// One picture on offer; Init gives it the number that a click reports.
class BadgePrefab : public Component {
 public:
  void Init(int number);
  void OnClick();
  CALLS(BadgePrefab, OnClick)

  FIELD(Texture, m_picture);

 private:
  int number_ = -1;
};

// The head chooses the legion's picture.
class ChangeBadgeInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/ChangeBadge";
  void Init(const Json& legion, const std::string& slogan);
  void ChangeBadge(int number);
  Task<> OnClickSave();
  CALLS(ChangeBadgeInterface, OnClickSave)

  FIELD(Grid, m_grid);
  FIELD(Template, m_badge);
  FIELD(LegionEmblem, m_preview);
  FIELD(Label, m_name, m_slogan);
  FIELD(Button, m_btnSave);

 private:
  // Empty until a picture is clicked; the present emblem does not count as a choice.
  std::optional<int> selected_;
};

// The frame around that picture and the next one, with what it costs and needs.
class UpgradeBadgeInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/UpgradeBadge";
  void Init(const Json& legion);
  Task<> OnClickUpgrade();
  CALLS(UpgradeBadgeInterface, OnClickUpgrade)

  FIELD(LegionEmblem, m_old, m_new);
  FIELD(StringIDLabel, m_firstLine, m_secondLine);
  FIELD(Object, m_upgrade);

 private:
  void ShowLevel(std::int64_t level);
  // The level on show, from which OnClickUpgrade counts on; ShowLevel sets it.
  std::int64_t level_ = 1;
};
