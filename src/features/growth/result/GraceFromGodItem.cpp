/*
 * Fills a camp's tab and reports clicks on it through a callback, leaving selection to the
 * receiver.
 */
#include "features/growth/result/GraceFromGodItem.h"

#include "data/player/UserData.h"
#include "ui/kit/common/ImgLoader.h"

void GraceFromGodItem::Init(std::string camp, Callback<GraceFromGodItem*> action, std::string index,
                            bool first) {
  id = std::move(camp);
  m_Action = std::move(action);
  Type = std::move(index);
  CampNameTxt->text = Campname = UserData::FindForID(id).Name();
  ImgLoader::Show(m_uitexCampTex, "Imgs/Camp/Activated/" + id);
  OnSelectTab(false);
  // Stays last: a callback that selects this tab would be undone by OnSelectTab(false).
  if (first) m_Action(this);
}

void GraceFromGodItem::OnSelectTab(bool select) {
  m_uitexSelecteTex->Show(select);
  m_uitexUnlock->Show(!select);
}
