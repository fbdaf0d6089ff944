/*
 * Offers items for a price and reports which button was pressed. ShowBox returns before there is
 * an answer, which comes only through the callback.
 */
#include "ui/kit/items/ExchangePropMessageBox.h"

#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

void ExchangePropMessageBox::ShowBox(int currency, int propId, int propCount, ::Callback<int> callback) {
  // Captures copies, so that it still works if it is called after ShowBox has returned.
  const auto fill = [=](UIMessageBox* made) {
    // The cast gives null for no box or one of another type, and then nothing is filled.
    if (auto* box = dynamic_cast<ExchangePropMessageBox*>(made))
      box->Init(currency, propId, propCount, callback);
  };
  UISystem::CreateMessageBox("GUI/CommonWindows/CardOperate/ExchangePropMessageBoxPrefab", {Forever, fill});
}

void ExchangePropMessageBox::Init(int currency, int propId, int propCount, ::Callback<int> callback) {
  m_btnLeft->text = Common::FillByKey("cancel");
  m_btnRight->text = Common::FillByKey("agree");
  txt_currency->Show(currency, &UserInfo::InoriStone);
  txt_prop_count->text = fmt::format("×{}", propCount);
  Common::LoadPropImg(std::to_string(propId), tex_prop_icon);
  Callback = std::move(callback);
}

void ExchangePropMessageBox::ReportThenClose(int result) {
  if (destroyed) return;
  Callback(result);
  Cancel();
}
