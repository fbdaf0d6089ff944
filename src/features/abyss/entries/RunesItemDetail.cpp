/*
 * Shows a rune's name and picture and opens its details on a click; an id that the table lacks
 * gets no name and the icon of id "0".
 */
#include "features/abyss/entries/RunesItemDetail.h"

#include "data/static/RuneDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

void RunesItemDetail::Create(const std::string& id) {
  m_RuneId = id;
  const RuneData* rune = RuneDataBase::Instance().GetRuneForID(id);
  m_name->text = rune ? rune->RuneName() : "";
  ImgLoader::Show(&*level_icon, Common::GetRuneIconPath(rune ? id : "0"));
}

void RunesItemDetail::OnClickSelef() {
  CardRuneDetailsWindow::ShowBaseRune(m_RuneId);
}
