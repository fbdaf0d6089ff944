/*
 * Shows a drawn card as a tile and opens its details. SetCardID keeps a copy of the draw, with the
 * level adjusted for contracts, and a later click hands that copy to TellOfCard.
 */
#include "features/store/packs/StoreCard.h"

#include "data/static/CardDataBase.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

constexpr std::pair<std::string_view, const char*> kRaces[] = {
    {"2", "senlin"}, {"3", "manghuan"}, {"4", "hell"}, {"5", "mozu"}, {"98", "items"}, {"99", "items"}};

const char* RaceText(std::string_view race) {
  for (const auto& [number, id] : kRaces) {
    if (number == race) return id;
  }
  // Any race that isn't in the table ends here, and so does the empty card that stands in for an
  // unknown id.
  return "kindom";
}

}  // namespace

Task<> store::TellOfCard(DrawnCard card) {
  CardRuneDetailsOptions options;
  options.level = card.level;
  options.spellUltima = card.skillNew;
  options.spellBase = card.basicSkill;
  if (const auto box = co_await CardRuneDetailsWindow::ShowBaseCard(card.id, options))
    box->SetFragment(card.fragment);
}

void StoreCard::SetCardID(const store::DrawnCard& drawn) {
  card_ = drawn;
  const CardData* known = CardDataBase::Instance().GetCardForID(drawn.id);
  const CardData card = known ? *known : CardData();
  const bool contract = known && card.isContract();
  // Changes only the tile's copy, so the details opened by a click show this level as well. A
  // contract that came at Card_Level_Max keeps it.
  if (contract && card_.level != Common::Card_Level_Max) card_.level = CardData::MaxLevel;
  m_labelTxt1->object().Show(known && !contract);
  m_labelRace->object().Show(known && !contract);
  m_labelRace->stringID = RaceText(card.Race());
  m_labelName->text = card.CardName() + (drawn.fragment ? " " + Common::FillByKey("chip") : "");
  m_labelAtk->text = card.Attack();
  // A card without hit points on record shows 0, as front on an empty list is undefined.
  m_labelHp->text = card.HpArray().empty() ? 0 : card.HpArray().front();

  // Created on the first call and used again when the tile gets another card.
  if (!m_cardObj) m_cardObj = CardObject::Create(CardObject::Type::Head, m_transCardParent);
  m_cardObj->SetIndependentPanel(false);
  m_cardObj->Init(known);
  m_cardObj->isFragment = drawn.fragment;
  m_cardObj->showWait = false;
}
