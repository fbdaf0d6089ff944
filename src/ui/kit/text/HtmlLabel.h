#pragma once

#include "platform/look/Look.h"
#include "platform/widgets/Widgets.h"

// A text in several colours and sizes, with pictures and links, written in markup (see
// platform/drawing/RichText.h). It hangs from its object's position, to the right and down, and consists of
// widgets that are made anew when it changes:
//
//   m_htmlSkill->html = "Summons a <a href=\"card:12\"><u>Fire Fox</u></a>.";
//   m_htmlSkill->Process();                       // now; otherwise in the next frame
//   m_next->SetPosition({0, -m_htmlSkill->Height()});
//
// A click on a link calls onLinkClicked(HtmlLinkText& link) of whatever sits on the label's object.
class HtmlLabel : public Component {
 public:
  enum class AutoScrollType { MANUAL, AUTO_TOP, AUTO_BOTTOM };

  SETTING(std::string, html, {});
  SETTING(int, maxLineWidth, 0);  // 0: as far as the right edge of the screen
  SETTING(Color, m_FontColor, {});
  SETTING(int, fontSize, 24);
  SETTING(Color, linkHoverColor, Look::kGold);                  // that of links otherwise, too
  SETTING(AutoScrollType, autoScroll, AutoScrollType::MANUAL);  // of the list around it, after each change

  bool changed = false;
  void Process();
  int Height() const { return m_n32Height; }  // since the last Process

  void SettingChanged() override { changed = true; }
  void Frame() override { Process(); }
  CALLS(HtmlLabel, Process)

 private:
  int LineWidth() const;
  Task<> ScrollToEnd();
  int m_n32Height = 0;
};

constexpr std::string_view NamesOf(HtmlLabel::AutoScrollType) {
  return "manual top bottom";
}

// Sits on each piece of a link: the letters of one line, or a picture.
class HtmlLinkText : public Component {
 public:
  std::string linkText;  // what it leads to, as the markup has it
  EVENT(click);          // onLinkClicked of the label's object; a window may take it over
  Color color, hoverColor;

  void OnClick() { click.Send(this); }
  void OnHover(bool over);
  CALLS(HtmlLinkText, OnClick, OnHover)
};
