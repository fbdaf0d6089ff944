/*
 * Opens the general boxes, fills their labels and passes on which button was pressed. Tell and Ask
 * are coroutines that open a box, fill it and wait for its Result. RectConfirmBox::Show and
 * TwoOPTCloseableBox::ShowBox return without waiting and leave the filling to a function that runs
 * once the box has been made.
 */
#include "ui/kit/boxes/GeneralBoxes.h"

#include "core/GameClient.h"
#include "core/Once.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

Task<> AlphaBox::Tell(std::string id, std::vector<std::string> values, ZOrder layer) {
  // Unlike Ask, this holds no Once, so the same message can be opened twice.
  auto box = co_await UISystem::OpenBox<AlphaBox>(std::string(kPath), layer);
  box->Init(id, "dialog_sclose");
  if (!values.empty()) box->setFormatInfo(values);
  co_await box->Result();
}

Task<bool> AgreeCancelBox::Ask(std::string id, std::vector<std::string> values) {
  // Values are part of the key: the same question about another friend is a different one. `once`
  // lives until the coroutine ends, and so covers the whole wait for an answer.
  Once once(nullptr, id + '\n' + Text::Join(values, "\n"));
  auto box = co_await UISystem::OpenBox<AgreeCancelBox>();
  box->Init(id);
  if (!values.empty()) box->Format(values);
  co_return co_await box->Result() == 1;
}

void AlphaBox::Init(std::string_view strInfo_id, std::string_view strHints_id) {
  info->stringID = std::string(strInfo_id);
  // Without a hint id the hint label keeps what it has.
  if (!strHints_id.empty()) setHintsID(strHints_id);
  // A layout may lack this object. Nothing here hides it again, so it has to start hidden to be
  // seen in console mode only.
  if (hint_hd && GameClient::Instance().ConsoleMode()) hint_hd->Show();
}

void AgreeCancelRechargeBox::Init(std::string_view stringID, const std::vector<std::string>& paramList) {
  m_pobjLabel->stringID = std::string(stringID);
  if (!paramList.empty()) m_pobjLabel->Format(paramList);
}

void CancelRechargeBox::Init(std::string_view stringID, const std::vector<std::string>& paramList) {
  m_pobjLabel->stringID = std::string(stringID);
  if (!paramList.empty()) m_pobjLabel->Format(paramList);
}

void RectConfirmBox::Show(std::string_view infoStringID, std::string_view hintStringId,
                          const std::vector<std::string>& infoStringParam) {
  // Holds strings of its own, since the caller's views may be gone by the time the box is made.
  auto fill = [id = std::string(infoStringID), hint = std::string(hintStringId),
               infoStringParam](UIMessageBox* made) {
    auto* box = dynamic_cast<RectConfirmBox*>(made);
    // The cast gives null both for no box and for one of another class; neither is filled.
    if (!box) return;
    box->Init(id, hint);
    if (!infoStringParam.empty()) box->setFormatInfo(infoStringParam);
  };
  UISystem::CreateMessageBox(kPath, {Forever, fill});
}

void RectConfirmBox::Init(std::string_view infoStringID, std::string_view hintStringId) {
  InfoStringID = infoStringID;
  info->stringID = InfoStringID;
  setHintsID(hintStringId);
}

void RectConfirmBox::setInfoText(std::string_view text) {
  // The id no longer names what the label shows.
  InfoStringID.clear();
  info->SetText(text);
}

void RectConfirmBox::setHintsID(std::string_view id) {
  HintStringID = id;
  hints->stringID = HintStringID;
}

void TwoOPTCloseableBox::ShowBox(std::string tiltle, std::string content, std::string btnLeft,
                                 std::string btnRight, bool hasClose, ::Callback<int> callback) {
  // Copies all arguments, because the box may be made after ShowBox has returned.
  UISystem::CreateMessageBox(kPath, {Forever, [=](UIMessageBox* made) {
                                       if (auto* box = dynamic_cast<TwoOPTCloseableBox*>(made)) {
                                         box->Init(tiltle, content, btnLeft, btnRight, hasClose, callback);
                                       }
                                     }});
}

void TwoOPTCloseableBox::Init(const std::string& tiltle, const std::string& content,
                              const std::string& btnLeft, const std::string& btnRight, bool hasClose,
                              ::Callback<int> callback) {
  m_labTitle->text = tiltle;
  m_labContent->text = content;
  // An empty name falls back to the common text for cancel, and on the right to the one for agree.
  m_btnLeft->text = btnLeft.empty() ? Common::FillByKey("cancel") : btnLeft;
  m_btnRight->text = btnRight.empty() ? Common::FillByKey("agree") : btnRight;
  m_btnClose->Show(hasClose);
  Callback = std::move(callback);
}

void TwoOPTCloseableBox::ReportThenClose(int result) {
  // A press on a box that is already destroyed reports nothing, so the caller does not hear twice.
  if (destroyed) return;
  // The caller hears the result while the box is still there; closing comes after.
  Callback(result);
  Cancel();
}
