/*
 * Fills a blessing's look from one record, showing either m_lv1 or m_lv3 by rarity.
 */
#include "features/xeno/bless/BlessLook.h"

#include "data/static/Names.h"

void BlessLook::ShowMod(const xeno::BlessmodByLevel& mod) {
  m_blessmod = mod;
  m_lv1->Show(!mod.Rare());
  m_lv3->Show(mod.Rare());
  m_cost->text = std::to_string(mod.Cost());
  m_name->text = NameOfSkill(mod.Id());
}
