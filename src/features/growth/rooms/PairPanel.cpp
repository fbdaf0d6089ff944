/*
 * Holds a target and the one card it uses up, both as ids that are looked up among the owned cards
 * at each use. A card that has been spent therefore turns into an empty one by itself. ShowChoice
 * runs after each change and drops whatever the derived panel no longer accepts.
 */
#include "features/growth/rooms/PairPanel.h"

#include "core/DebugLog.h"
#include "features/growth/result/Lookups.h"
#include "ui/kit/boxes/GeneralBoxes.h"

UserCardInfo PairPanel::target() const {
  return growth::OwnedCard(First(m_SelectData));
}

UserCardInfo PairPanel::material() const {
  // Two or more ids count as no material, so HasBoth refuses them too.
  return m_MaterialData.m_strIDs.size() == 1 ? growth::OwnedCard(First(m_MaterialData)) : UserCardInfo();
}

bool PairPanel::HasTarget() const {
  if (!target()) AlphaBox::Tell("evoNoTarget");
  return static_cast<bool>(target());
}

bool PairPanel::HasBoth() const {
  if (!HasTarget()) return false;
  if (!material()) AlphaBox::Tell("rushNoStuff");
  return static_cast<bool>(material());
}

void PairPanel::CleanView() {
  m_MaterialData.m_strIDs.clear();
  GrowthPanel::CleanView();
}

void PairPanel::OnClickSelectMaterial() {
  if (!HasTarget()) return;
  const auto canShow = [panel = Ref<PairPanel>(this)](const std::string& id, bool) {
    return panel->OnCanShow_Material(growth::OwnedCard(id));
  };
  PickCard(m_MaterialData, canShow, false);
}

void PairPanel::ShowChoice() {
  std::vector<std::string>&targets = m_SelectData.m_strIDs, &materials = m_MaterialData.m_strIDs;
  if (!targets.empty() && !target()) DebugLog::Log("userCard == null");
  // The target is settled first, because a material means nothing without it and both go together.
  if (!target() || !KeepsTarget(target())) {
    targets.clear();
    materials.clear();
  }
  // A card cannot use up itself: a material that has since been picked as the target is taken out.
  std::erase(materials, First(m_SelectData));
  if (materials.size() > 1) DebugLog::Log("have err..card Evolution Wash");
  if (materials.size() == 1) {
    if (!material()) DebugLog::Log("userCard == null: " + materials.front());
    if (!material() || !KeepsMaterial(material())) materials.clear();
  }
  m_CardparentLeft->Show(target());
  m_CardparentRight->Show(material());
}
