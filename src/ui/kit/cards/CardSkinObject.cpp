/*
 * Fills the view of one skin from the static skin table: its name, the card's head in that skin,
 * and the rarity picture.
 */
#include "ui/kit/cards/CardSkinObject.h"

#include "core/LanguageSystem.h"
#include "data/static/CardDataBase.h"
#include "data/static/SkinDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void CardSkinObject::SetSkinData(const std::string& cardId, int skinId) {
  // The table's key is the card's id with the skin's number appended: card "12" with skin 3 looks
  // up "123".
  const SkinData* skin = SkinDataBase::Instance().GetSkinForID(cardId + std::to_string(skinId));
  if (!skin) return;
  m_skinData = skin;
  if (m_skin_name) m_skin_name->text = skin->SkinName();
  Common::LoadCardHead(cardId, m_skin_icon, skinId);
  SetSkinRaity(skin->SkinRaity());
  Common::LoadCardSkinHeadFliker(CardDataBase::Instance().GetCardForID(cardId), skinId, object(), 0.9f);
}

void CardSkinObject::SetSkinRaity(int rarity) {
  if (!m_skin_rarity) return;
  m_skin_rarity->Show(rarity > 0);
  if (rarity < 1) return;
  // Two sets of rarity pictures are used: every language but "chs" takes the one under "en".
  const std::string_view language = LanguageSystem::lang() == "chs" ? "chs" : "en";
  ImgLoader::Show(m_skin_rarity,
                  fmt::format("Localization/{}/textures/text/text_skin_rarity_{}", language, rarity));
}
