/*
 * Hands out items as the JSON behind their records, for callers that do not use PropData.
 */
#include "data/static/PropDataBase.h"

Json PropDataBase::GetPropForID(std::string_view id) const {
  const PropData* prop = GetPropDataForID(id);
  return prop ? prop->OriginalData() : Json();
}

void PropDataBase::EachPropInDic(const std::function<void(const Json&)>& action) const {
  if (!action) return;
  for (const PropData& prop : *props_) action(prop.OriginalData());
}

void PropDataBase::checkNetGetProps() {
  // A loaded table is left alone, so repeated calls cost no further request.
  if (!IsLoaded()) Refresh();
}
