#include "ui/kit/items/PropConsumeBox.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/files/Preferences.h"
#include "ui/kit/common/Common.h"

namespace {

std::string SkipKey() {
  return "skipAnimation" + UserData::Uid();
}

}  // namespace

void PropConsumeBox::Init(const std::string& content, std::string_view imgId, bool hasImg,
                          const std::string& btnLeft, const std::string& btnRight, ::Callback<int> callback) {
  m_labContent->text = content;
  m_btnLeft->text = btnLeft.empty() ? Common::FillByKey("cancel") : btnLeft;
  m_btnRight->text = btnRight.empty() ? Common::FillByKey("agree") : btnRight;
  m_texPropIcon->Show(hasImg);
  if (hasImg) Common::LoadPropImg(imgId, m_texPropIcon);
  m_confirm->Show(Preferences::Text(SkipKey()) == "True");
  Callback = std::move(callback);
}

void PropConsumeBox::OnClickChick() {
  m_confirm->Show(!m_confirm->shown());
  Preferences::SetText(SkipKey(), m_confirm->shown() ? "True" : "False");
}

void PropConsumeBox::ReportThenClose(int result) {
  if (destroyed) return;
  Callback(result);
  Cancel();
}
