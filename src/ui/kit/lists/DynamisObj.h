#pragma once

#include "platform/values/Json.h"
#include "ui/kit/lists/ListCycle.h"

// The recycled list for what comes from the server as it is: rows of a JSON array, or of an object
// in the order of its members.
//
//   m_list->Init(answer["Zones"], &ZoneRow::Show);
class DynamisObj : public ListCycle {
 public:
  using CreateObjCallback = RowCall<const Json&, int>;

  void Init(Json data, CreateObjCallback fill);
  void Init(Json data) { Init(std::move(data), m_CreateObjCallback); }  // with the function of the last Init
  void Refill(Json data, CreateObjCallback fill);
  CALLS(DynamisObj)

 private:
  int FirstAt(float scrolled) const override { return static_cast<int>(scrolled) - 2; }

  UpdateCallback Take(Json data, CreateObjCallback fill);

  Json m_JsData;
  CreateObjCallback m_CreateObjCallback;
};
