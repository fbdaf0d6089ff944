/*
 * The mails live in one vector, and rows, ticks and the open mail refer to them by index. Whatever
 * changes the order or number of the mails must therefore refill the list.
 */
#pragma once

#include "features/social/mail/MailParts.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"

// The mail box: a list of mails, and one of them opened with its awards.
class Menu_Mail : public UIWindow {
 public:
  // The tick is kept with the mail and not in its row, because the list draws its rows from these
  // entries.
  struct MailData {
    Json Data;
    bool Select = false;

    std::string id() const { return Data["TicketPostId"].text(); }
    bool unread() const { return Data["Status"].text() == "0"; }
  };

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;
  Task<> OnReadMail(int index);
  void Select(int index, bool selected);

  void OnClickClose() override;
  Task<> OnClickComplaintOrDel();
  void OnSelectAll(bool selected);
  Task<> OnDeleteAll();
  void LoadAnew() { Reload(); }
  CALLS(Menu_Mail, OnClickComplaintOrDel, OnSelectAll, OnDeleteAll, LoadAnew)

  FIELD(Object, m_listView, m_detailView);
  FIELD(ListCycle, m_list);
  FIELD(CheckBox, m_checkAll);
  FIELD(Object, m_labEmpty);
  FIELD(Object, m_obj);  // a note for the Chinese edition
  FIELD(Button, m_btnComplaint, m_btnDelete, m_btnDeleteAll);
  FIELD(Label, m_labTitle);
  FIELD(ScrollPanel, m_bodyScroll);
  FIELD(HtmlLabel, m_body);
  FIELD(Grid, m_gridAwards);
  FIELD(Template, m_award, m_complaintTemplate);

 private:
  Task<> Reload();
  void ShowList();
  void ShowSelection();
  bool AllSelected() const;
  void ShowMail(const Json& mail);
  void ShowDetailView(bool detail);
  // The first test turns away -1, with which a MailRecord starts; cmp_less then compares the int
  // with the unsigned size correctly.
  bool Has(int index) const { return index >= 0 && std::cmp_less(index, mailList.size()); }

  std::vector<MailData> mailList;
  // This means something only while the detail view is shown; the 0 at the start is no open mail.
  int cutOpenMailIndex = 0;
  // The form can destroy itself by its back button, so this is tested before another is made or
  // closed.
  Ref<Object> complaint_;
};
