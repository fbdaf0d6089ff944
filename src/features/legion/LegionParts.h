#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

class LegionTabControl;

// Something in the legion's window.
class LegionPart : public Component {
 protected:
  LegionTabControl& GetTabControl() const;
};

// A small window over the pages, which LegionTabControl::Open makes. The back key closes the last one.
class LegionBox : public LegionPart {
 public:
  virtual void OnClickBack() { object().DestroyNow(); }
  CALLS(LegionBox, OnClickBack)
};

// A legion's picture in its frame.
class LegionEmblem : public Component {
 public:
  void Show(const Json& legion);
  void ShowPicture(std::string_view number);
  void ShowFrame(std::string_view level);
  CALLS(LegionEmblem)

  FIELD(Texture, m_picture);
  FIELD(Sprite, m_frame);
  FIELD(Label, m_level);
};

// Who the player's legion is, at the head of a page.
class LegionHeader : public Component {
 public:
  void Show(const Json& legion);
  CALLS(LegionHeader)

  FIELD(LegionEmblem, emblem);
  FIELD(Label, name, head, level, members, contribution);
};

// What the rows of members and of applicants have in common.
class LegionPlayerRow : public LegionPart {
 public:
  void Init(const Json& player);
  std::string GetUid() const { return m_JsData["Uid"].text(); }
  std::string GetNickName() const { return m_JsData["NickName"].text(); }
  void ShowSelected(bool selected) { m_selection->SetAlpha(selected ? 1 : 0); }
  CALLS(LegionPlayerRow)

  FIELD(Texture, m_head);
  FIELD(Label, m_name, m_level, m_login, m_rank);
  FIELD(Widget, m_selection);

 private:
  Json m_JsData;
};
