#include "ui/kit/lists/DynamisObj.h"

void DynamisObj::Init(Json data, CreateObjCallback fill) {
  m_JsData = std::move(data);
  m_CreateObjCallback = std::move(fill);
  ListCycle::Init(static_cast<int>(m_JsData.size()),
                  [this](Object& row, int index) { m_CreateObjCallback(row, m_JsData[index], index); });
}
