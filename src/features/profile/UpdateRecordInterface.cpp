/*
 * Lists update records by title and shows the text of a clicked one in the same window. Each row
 * keeps its text from Init and hands it to the window above it. List and detail take turns, and
 * OnClickBack goes by which of them is shown.
 */
#include "features/profile/UpdateRecordInterface.h"

#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/lists/FillGrid.h"

void UpdateRecordInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  Fill();
}

Task<> UpdateRecordInterface::Fill() {
  const auto answer = co_await AskToOpen(this, "record.php?do=GetUpdateRecords");
  FillGrid(m_objListGrids, m_objRecordPrefab, answer.Data()["UpdateRecords"], &UpdateRecordRow::Init);
}

void UpdateRecordInterface::ShowContent(const std::string& text, const std::string& title) {
  m_objUpdateList->Hide();
  m_objDetailObj->Show();
  m_objTitle->text = title;
  // Doubles each line break, so that "a\r\nb" gets an empty line between its paragraphs.
  m_objDetailContent->text = Text::Replace(text, "\r\n", "\r\n\r\n");
  m_scroll->ResetPosition();
}

void UpdateRecordInterface::OnClickBack() {
  if (!m_objDetailObj->shown()) {
    UISystem::Backward(this);
    return;
  }
  m_objDetailObj->Hide();
  m_objUpdateList->Show();
}

void UpdateRecordRow::Init(const Json& record) {
  m_objRecordName->text = record["Title"].text();
  m_strContent = record["Content"].text();
}

void UpdateRecordRow::OnClickRecord() {
  object().GetAbove<UpdateRecordInterface>()->ShowContent(m_strContent, *m_objRecordName->text);
}
