/*
 * Writes the player's energy into a bar and a text. Without a profile both leave their widget as
 * it is.
 */
#include "features/welfare/ControlEnergy.h"

#include <algorithm>

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

void ControlEnergy::SetFill() {
  if (!UserData::Info()) return;
  const int energy = UserData::Info()->Energy(), most = UserData::Info()->EnergyMax();
  Sprite* bar = m_pobjSprite ? m_pobjSprite.get() : object().Get<Sprite>();
  const float part = energy < most ? static_cast<float>(energy) / static_cast<float>(most) : 1;
  // 2 of 120 would fill 0.017 and is drawn as 0.05, while 0 leaves the bar empty. At or above the
  // maximum the part is 1, without a division.
  bar->fill = energy == 0 ? 0 : std::max(part, 0.05f);  // a little of it can always be seen
}

void EnergyValue::SetValue() {
  if (!UserData::Info()) return;
  const int energy = UserData::Info()->Energy(), most = UserData::Info()->EnergyMax();
  Label* label = m_pobjLabel ? m_pobjLabel.get() : object().Get<Label>();
  label->text = fmt::format(fmt::runtime(energy > most ? "[64f0ff]{}[-]/{}" : "{}/{}"), energy, most);
}
