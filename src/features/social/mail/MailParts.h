#pragma once

#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/text/HtmlLabel.h"

// A mail in the list.
class MailRecord : public Component {
 public:
  void Show(int index, const Json& mail, bool selected);
  void OnClickRecord();
  void checkMailRecord(bool selected);
  CALLS(MailRecord, OnClickRecord, checkMailRecord)

  FIELD(Label, m_label);
  FIELD(Sprite, m_status);
  FIELD(CheckBox, m_check);

 private:
  int index_ = -1;
};

// A slot for one of the open mail's awards.
class EmailAward : public Component {
 public:
  void InitEamilAward(const Json& award);  // it hides for none, and for one that is not known
  CALLS(EmailAward)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labAmount);
};

// Beside the HtmlLabel of the open mail: its links lead into the browser.
class MenuMailContent : public Component {
 public:
  void onLinkClicked(HtmlLinkText& link);
  CALLS(MenuMailContent, onLinkClicked)
};

// A message to the game's operators. Its content is typed into an input without letters of its own, and shown
// in several lines that can be dragged.
class Complaint : public Component {
 public:
  void OnClickBack() { object().DestroyNow(); }
  Task<> OnClickSend();
  void getComplaintTxtFocus() { m_inputContent->Focus(); }
  void OnInputChanged();
  void LoadAnew() {}  // what he has typed stays
  void Frame() override;
  CALLS(Complaint, OnClickBack, OnClickSend, getComplaintTxtFocus, OnInputChanged, LoadAnew)

  FIELD(TextInput, m_inputTitle, m_inputContent);
  FIELD(Label, m_labContent);
  FIELD(ScrollPanel, m_scroll);

 private:
  bool mayHaveArrived_ = false;  // the last answer was lost, and no list tells what was sent
};
