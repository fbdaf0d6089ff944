/*
 * Reads one server record of goods and gives it the forms that windows need: a name, an award
 * record, an icon or a details window. The record's type picks a row of one table, and that row
 * supplies the label and the kind of award. Values are read from the record at each call, and a
 * type outside the table leads to empty results instead of an error.
 */
#include "features/gacha/Goods.h"

#include "data/player/UserCardInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "data/static/PropDataBase.h"
#include "features/palace/Offers.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/CommonReward.h"

namespace gacha {
namespace {

struct Kind {
  const char* name;
  award::Type awardType;
};
// Rows stand in the order of Goods::Type, which counts from 1: a contract, type 3, is row 2 and is
// shown as a card.
constexpr Kind kKinds[kGoodsTypes] = {{"gacha.card", award::kCard},
                                      {"gacha.rune", award::kRune},
                                      {"contract", award::kCard},
                                      {"ui_warehouse_Type_10", award::kItem},
                                      {"Pray_DecomposeSetting_StrengthenMaterial", award::kItem},
                                      {"Pray_DecomposeSetting_BindingMaterial", award::kItem},
                                      {"rewards.chips", award::kChips}};
// By rarity, counted from 1: ur gives 1000 points and n gives 5.
constexpr int kPoints[kRarities] = {1000, 200, 50, 20, 5};

// Null for an unknown type, so the result has to be tested before use.
const Kind* KindOf(std::int64_t type) {
  return type >= 1 && type <= kGoodsTypes ? &kKinds[type - 1] : nullptr;
}

}  // namespace

std::string Goods::TypeName(std::int64_t type) {
  return KindOf(type) ? Common::FillByKey(KindOf(type)->name) : "";
}

// Without "&" find returns npos and substr keeps the whole text; "12&1" gives "12".
std::string Goods::id() const {
  const std::string product = record_["ProductId"].text();
  return product.substr(0, product.find('&'));
}

bool Goods::isEvolved() const {
  return record_["ProductId"].text().find('&') != std::string::npos;
}

// An empty text and "0" both count as no new skill.
std::string Goods::newSkill() const {
  const std::string skill = record_["SkillNew"].text();
  return skill == "0" ? "" : skill;
}

const CardData* Goods::card() const {
  return isCard() || type() == Chips ? CardDataBase::Instance().GetCardForID(id()) : nullptr;
}

int Goods::points() const {
  return rarity() >= 1 && rarity() <= kRarities ? kPoints[rarity() - 1] : 0;
}

std::string Goods::Name() const {
  if (type() == Rune) {
    return NameOfRune(id());
  }
  if (isItem()) {
    return NameOfItem(id());
  }
  return card() ? card()->CardName() : "";
}

Json Goods::Award() const {
  if (!KindOf(type())) return Json::Object();
  Json award = Json::Object({{"AwardType", KindOf(type())->awardType}, {"AwardValue", id()}});
  if (isCounted()) award.set("AwardNum", count());
  if (type() == Card && !newSkill().empty()) award.set("SkillNew", newSkill());
  if (type() == Contract) award.set("ContractCondition", record_["Contract"].text());
  return award;
}

void Goods::Draw(CommonReward& icon) const {
  icon.Init(Award(), false);
  if (card() && !newSkill().empty()) {
    // Goods other than contracts pass -1 here.
    const auto contract = Narrow(type() == Contract ? record_["Contract"].integer() : -1);
    icon.SetCardOrContracts(Narrow(Json(id()).integer()), 0, 0, newSkill(), contract);
    icon.m_texChip->Show(type() == Chips);
  }
  // Of contracts the server marks a new skill also by "0".
  if (type() == Contract && card() && !record_["SkillNew"].text().empty()) {
    icon.mForm_Cont->Hide();
    icon.mForm_ContSkill->Show();
  }
  icon.ShowCount(isCounted() && count() != "0" ? count() : "");
}

// Items return at once. A rune has no card, so it stops at the null check after its own window.
void Goods::ShowDetails(int levelWithSkill) const {
  if (isItem()) return ShowItemInfo(id());
  if (type() == Rune) CardRuneDetailsWindow::ShowBaseRune(id());
  if (!card()) return;
  if (type() == Chips) {
    CardRuneDetailsWindow::ShowBaseCard(card());
    return;
  }
  CardRuneDetailsWindow::ShowUserCard(UserCardInfo(
      UserCardInfo::Values{.baseCardId = id(),
                           .level = type() == Card && !newSkill().empty() ? levelWithSkill : 0,
                           .newSkill = newSkill(),
                           .contractSkill = type() == Contract ? record_["Contract"].text() : ""}));
}

void ShowItemInfo(std::string_view propId) {
  if (const PropData* item = PropDataBase::Instance().GetPropDataForID(propId))
    EndlessPalaceControl::ShowObjInfo(item->Name(), item->Description());
}

// Raising the offer to at least what was taken keeps the result from going below 0: 5 offered and
// 7 bought leave 0, 5 and 2 leave 3. A negative purchase count is taken as 0.
std::int64_t UnitsLeft(const Json& offered, const Json& bought) {
  const std::int64_t taken = std::max<std::int64_t>(bought.integer(), 0);
  return std::max(offered.integer(), taken) - taken;
}

}  // namespace gacha
