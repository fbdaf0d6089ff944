// The boxes that the window system shows by itself.

#include "core/DebugLog.h"
#include "platform/scene/Stage.h"
#include "ui/framework/Seams.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

void UISystem::CreateQuitMessageBox() {
  if (seams::QuitThroughChannel()) return;
  ShowQuitBox(AgreeCancelBox::kPath, {Forever, [](UIMessageBox* made) {
                                        if (auto* box = dynamic_cast<AgreeCancelBox*>(made))
                                          box->Init("app_back");
                                        made->SetCallback([](int result) {
                                          if (result == 1) {
                                            DebugLog::Log("UISystem QuiteGame");
                                            Stage::Quit();
                                          } else if (UIWindow* top = TopWindow()) {
                                            seams::ResumeBattle(*top);
                                          }
                                        });
                                      }});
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
