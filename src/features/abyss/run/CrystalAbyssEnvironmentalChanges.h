/*
 * Holds the state of the disturbance box and the measures that its show and its shortcut share.
 * What is displayed follows from change_, which picks the status object and the sizes, so the
 * helpers below give useful values only after OnRefresh.
 */
#pragma once

#include "features/abyss/Rules.h"
#include "platform/motion/Sequence.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// Shows how the disturbances of a run have changed. A first tap skips to the end, the next one closes it.
class CrystalAbyssEnvironmentalChanges : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssEnvironmentalChanges";
  void OnRefresh(const abyss::DisturbanceChange& change, Callback<> then);
  void Cancel() override { OnClickClose(); }
  void OnClickClose();
  CALLS(CrystalAbyssEnvironmentalChanges, OnClickClose)

  FIELD(Object, m_objTop, m_objTitle);
  FIELD(Sprite, m_objTitleBg, m_objContentBg);
  FIELDS(Object, m_disturbanceStatus);  // raised, lowered, added
  FIELD(Template, m_objImtemPrefab);

 private:
  void PlayEffect();
  void PlayItems();
  void QuickCreatItem();
  Object& CreatItem(std::string_view grid, int id);
  // The status serves as an index, so the order of the objects in m_disturbanceStatus must match
  // the values of DisturbanceChange's status.
  Object& status() const { return *m_disturbanceStatus[change_.status]; }
  bool added() const { return change_.status == abyss::DisturbanceChange::Added; }
  Vec3 contentSize() const { return {m_objContentBg->size().x, added() ? 200.f : 320.f, 1}; }
  Vec3 titleSize() const { return {m_objTitleBg->size().x, 65, 1}; }
  // Follows the height of the content: it is 120 higher when old and new are both shown (320
  // against 200), and the top moves up by half of that, from 68 to 128.
  Vec3 topPlace() const { return {0, added() ? 68.f : 128.f, -3}; }

  abyss::DisturbanceChange change_;
  Sequence show_{this};
  bool is_EndEffect = false;
  Callback<> m_funAdditionCall;
};
