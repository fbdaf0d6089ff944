/*
 * A component that shows one content of goods; Init must have run before a touch can tell
 * anything.
 */
#pragma once

#include "features/store/catalogue/GoodsData.h"
#include "platform/scene/Task.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/StarNumManager.h"

class SkinData;

// One thing that goods hold. A touch tells more about cards, runes, items and skins.
class UIStoreNewIcon : public Component {
 public:
  void Init(const GoodsData::Content& content);
  void SetSkinRaity(int rarity);
  void OnClickItem();
  CALLS(UIStoreNewIcon, OnClickItem)

  FIELD(Texture, m_texPicture, m_texRarity);
  // Only for amounts that are drawn as a sprite; everything else uses m_texPicture.
  FIELD(Sprite, m_sprHeader);
  FIELD(StarNumManager, m_stars);
  FIELD(Object, m_fragment, m_fixedFrame, m_randomFrame, m_monthCard, m_skinMark);
  FIELD(Label, m_labAmount);

 private:
  void ShowPicture(std::string path, int stars = 0);
  void ShowSkin();
  Task<> TellOfItem();

  GoodsData::Content content_;
  // Null unless the content is a skin that SkinDataBase knows; it points to that entry and isn't
  // owned here.
  const SkinData* skinData = nullptr;
};
