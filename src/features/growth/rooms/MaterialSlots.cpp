/*
 * Shows the chosen materials two to a row and lets a touch take one back. Rows turns the list of
 * ids into pairs, Set fills the two slots of a row from a pair, and a touched slot reports its id
 * to the panel above, which changes the list.
 */
#include "features/growth/rooms/MaterialSlots.h"

#include "data/static/CardData.h"
#include "data/static/RuneData.h"
#include "features/growth/result/Lookups.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void PreyCardRune::SetCard(const std::string& userCardId) {
  m_bIsCard = true;
  const UserCardInfo card = growth::OwnedCard(userCardId);
  if (const CardData* base = card.BaseCard())
    Show(userCardId, base->CardName(), card.Level(), base->Star(), Common::GetCardHeadPath(card.CardId()));
}

void PreyCardRune::SetRune(const std::string& userRuneId) {
  m_bIsCard = false;
  const UserRuneInfo rune = growth::OwnedRune(userRuneId);
  if (const RuneData* base = rune.BaseRune())
    Show(userRuneId, base->RuneName(), rune.Level(), base->Star(), Common::GetRuneImgPath(rune.RuneId()));
}

void PreyCardRune::Show(const std::string& id, std::string_view name, int level, int stars,
                        std::string picture) {
  m_strID = id;
  m_labelName->text = name;
  m_labelLevel->text = level;
  m_StarNumManager->setStarNum(stars);
  ImgLoader::Show(m_texIcon, std::move(picture));
  object().Show();
}

// Lists use their rows again, so it hides until it is filled the next time.
void PreyCardRune::OnClick() {
  // Hidden before the call, since the call may refill this very slot, and hiding it afterwards
  // would lose the new content. The id is passed as a copy for the same reason: `m_strID` can
  // change meanwhile.
  object().Hide();
  object().CallAbove(m_bIsCard ? "OnRemoveCard" : "OnRemoveRune", std::string(m_strID),
                     Object::Receiver::Needed);
}

Json MateriaCardTwo::Rows(const std::vector<std::string>& ids) {
  Json rows = Json::Array();
  // Three ids a, b, c give the rows a, b and c, "".
  for (std::size_t i = 0; i < ids.size(); i += 2)
    rows.push(Json::Object({{"One", ids[i]}, {"Two", i + 1 < ids.size() ? ids[i + 1] : ""}}));
  return rows;
}

void MateriaCardTwo::Set(void (PreyCardRune::*set)(const std::string&), const std::string& id_1,
                         const std::string& id_2) {
  // Only a successful fill shows a slot again, so an empty second id or an unknown card leaves no
  // picture from the row's earlier use.
  Materia_1->object().Hide();
  Materia_2->object().Hide();
  (*Materia_1.*set)(id_1);
  if (!id_2.empty()) (*Materia_2.*set)(id_2);
}
