/*
 * Fills one row of the title list, in grey when the title is not held, and passes a click upwards
 * with the title's EnName.
 */
#include "features/profile/AppellationTypeName.h"

#include "ui/kit/common/Common.h"

void AppellationTypeName::AppelliationInit(const AppellationInfo& title) {
  appdata = title;
  const std::string colour = title.Hold() ? title.Color() : "[a6a6a6]";
  // The colour is an opening tag, which "[-]" closes again.
  m_texName->text = colour + title.Name() + "[-]";
  m_timeLimit->text = colour + Common::FillByKey(title.IsForever() ? "Permanent" : "TimeLimit") + "[-]";
  m_sprunlock->Show(title.Hold());
  m_sprnotunlocked->Show(!title.Hold());
}

void AppellationTypeName::OnBtnNewClick() {
  object().CallAbove("OnSelectTab", appdata.EnName(), Object::Receiver::Needed);
}
