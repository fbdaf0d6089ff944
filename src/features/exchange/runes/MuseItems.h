#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// What a meditation brings: {"Type", "Value", "Num"}.
struct MuseItem {
  enum Type { kFragment = 1, kRune, kJunk };
  explicit MuseItem(const Json& record);

  std::int64_t type;
  std::string name;             // empty for what is not known
  std::string sprite, picture;  // it has one of the two
  std::string_view colour = "[ffffff]";
};

// One of the ten slots.
class RunePiece : public Component {
 public:
  void Init(const MuseItem& item);
  void Clear() { Init(MuseItem({})); }
  CALLS(RunePiece)

  FIELD(Sprite, m_objWaste);
  FIELD(Texture, m_objRune);
  FIELD(Label, m_strLabelName);
};

// A line of the result.
class ShowItem : public Component {
 public:
  struct Line {
    std::string name, text;
    bool heading = false;
  };
  void Init(const Line& line);
  CALLS(ShowItem)

  FIELD(Label, m_label);
  FIELD(Object, m_objBG);
};

// What the slots have brought when they were settled. Any tap closes it.
class ShowHandleRusult : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/Rune/ShowHandleResultBoxPrefab";
  static std::vector<ShowItem::Line> Lines(const Json& deal, std::int64_t coinsBefore);

  void Init(const Json& deal, std::int64_t coinsBefore);
  void OnClick() { Confirm(); }
  CALLS(ShowHandleRusult, OnClick)

  FIELD(Grid, m_objGrid);
  FIELD(Template, m_row);
};
