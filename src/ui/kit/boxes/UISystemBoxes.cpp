// The boxes that the window system shows by itself.

#include "core/DebugLog.h"
#include "platform/scene/Stage.h"
#include "ui/framework/Seams.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

// Sets up boxes through callbacks that receive the box once it is made. The quit box pauses the
// battle of the window on top; answer 1 quits, and another answer resumes that same window if it
// is still there. None of this happens when the channel takes over quitting.
void UISystem::CreateQuitMessageBox() {
  if (seams::QuitThroughChannel()) return;
  auto ask = [](UIMessageBox* made) {
    if (auto* box = dynamic_cast<AgreeCancelBox*>(made)) box->Init("app_back");
    const Ref<UIWindow> below = TopWindow();
    if (below) seams::PauseBattle(*below);
    auto answered = [below](int result) {
      if (result == 1) {
        DebugLog::Log("UISystem QuiteGame");
        Stage::Quit();
      } else if (below) {
        seams::ResumeBattle(*below);
      }
    };
    made->SetCallback({Forever, answered});
  };
  ShowQuitBox(AgreeCancelBox::kPath, {Forever, ask});
}

void UISystem::PopupMsg(std::string_view message, const std::vector<std::string>& values) {
  CreateMessageBox(AlphaBox::kPath,
                   {Forever, [text = Common::FillString(message, values)](UIMessageBox* made) {
                      if (auto* box = dynamic_cast<AlphaBox*>(made)) box->setInfoText(text);
                    }});
}

void UISystem::PopupMsgByKey(std::string_view id, const std::vector<std::string>& values) {
  PopupMsg(Common::FillByKey(id), values);
}
