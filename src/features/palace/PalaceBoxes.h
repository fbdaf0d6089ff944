/*
 * Declares the small boxes that explain a keyword or relic, ask a question or give a message. Each
 * names its layout in kPath, is filled through Init and ends through Confirm. The question box
 * also reports which button was pressed before it closes.
 */
#pragma once

#include "features/palace/EndlessPalaceData.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"

// The name and description of anything. Links in the descriptions of these boxes explain themselves.
class KeywordInfo : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/KeywordInfo";
  void Init(const std::string& name, const std::string& info);
  void OnClickedConfirm() { Confirm(); }
  CALLS(KeywordInfo, OnClickedConfirm)
  FIELD(Label, mNameLab);
  FIELD(SkillDiscrptionHtml, mInfoLab);
};

// A relic keyword, and the scene keywords that it activates.
class HolyKeywordInfo : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/HolyKeywordInfo";
  void Init(const KeyWordHoly* keyword);  // null closes it
  void OnClickedConfirm() { Confirm(); }
  CALLS(HolyKeywordInfo, OnClickedConfirm)
  FIELD(Label, mLabName);
  FIELD(SkillDiscrptionHtml, mLabInfo);
  // NameKeywords in the source file reaches the grid and its template by these names, in this box
  // and in HolyInfo, so both have to stay public and be named alike in the two.
  FIELD(Grid, m_gridNames);
  FIELD(Template, m_name);
};

// A relic and its keywords.
class HolyInfo : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/HolyInfo";
  void Init(const HolyModel* relic);  // null closes it
  void OnClickedConfirm() { Confirm(); }
  CALLS(HolyInfo, OnClickedConfirm)
  FIELD(Label, mLabName, mLabInfo);
  FIELD(Grid, m_gridNames);
  FIELD(Template, m_name);
};

// A question with two answers.
class PalaceTipWindow : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/TipWindow";
  void Init(const std::string& title, const std::string& info, const std::string& left,
            const std::string& right, Callback<int> clicked);
  // The callback learns the answer as a number: 0 for the left button, 1 for the right.
  void OnClickedLeftButton() { Answer(0); }
  void OnClickedRightButton() { Answer(1); }
  CALLS(PalaceTipWindow, OnClickedLeftButton, OnClickedRightButton)
  FIELD(Label, mLabTitle, mLabInfo, mLabLeftbtn, mLabRightbtn);
  FIELD(Object, mLine);

 private:
  void Answer(int button);
  // Set by Init and given up by Answer, so it serves for one answer.
  Callback<int> callBack;
};

// A message with nothing to choose: closing it confirms it, and nobody is called back.
class PalaceMsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/Palace_MsgBox";
  void Init(const std::string& info) { mLabInfo->text = info; }
  void OnClose() { Confirm(); }
  CALLS(PalaceMsgBox, OnClose)
  FIELD(Label, mLabInfo);
};
