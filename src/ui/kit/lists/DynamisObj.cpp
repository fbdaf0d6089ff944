/*
 * Keeps the JSON and the fill function as members, and gives ListCycle a callback that looks up
 * the entry for an index whenever a row is filled.
 */
#include "ui/kit/lists/DynamisObj.h"

ListCycle::UpdateCallback DynamisObj::Take(Json data, CreateObjCallback fill) {
  m_JsData = std::move(data);
  m_CreateObjCallback = std::move(fill);
  return [this](Object& row, int index) { m_CreateObjCallback(row, m_JsData[index], index); };
}

void DynamisObj::Init(Json data, CreateObjCallback fill) {
  // The size is read first, because data is moved away in the next call.
  const auto count = static_cast<int>(data.size());
  ListCycle::Init(count, Take(std::move(data), std::move(fill)));
}

void DynamisObj::Refill(Json data, CreateObjCallback fill) {
  const auto count = static_cast<int>(data.size());
  ListCycle::Refill(count, Take(std::move(data), std::move(fill)));
}
