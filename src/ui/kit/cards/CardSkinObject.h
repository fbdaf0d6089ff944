#pragma once

#include <string>

#include "platform/widgets/Widgets.h"

class SkinData;

// A skin as lists and awards show it: the card's head in it, and how rare it is.
class CardSkinObject : public Component {
 public:
  void SetSkinData(const std::string& cardId, int skinId);  // a skin that does not exist changes nothing
  const SkinData* skinData() const { return m_skinData; }
  CALLS(CardSkinObject)

  FIELD(Texture, m_skin_icon);
  OPTIONAL_FIELD(Texture, m_skin_rarity);
  OPTIONAL_FIELD(Label, m_skin_name);

 private:
  void SetSkinRaity(int rarity);
  const SkinData* m_skinData = nullptr;
};
