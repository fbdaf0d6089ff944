/*
 * Fills the award cells of the event pages and opens the fitting details when one is clicked. Draw
 * does the common part: it shows the icon, looks the award up in the tables, and resets what a
 * former award left behind. Each Init builds on it and then adds what its cell needs, such as a
 * count, a skill badge or a contract frame. Because Draw clears contract_, an Init with contract
 * details of its own must set them after drawing.
 */
#include "features/events/activities/cells/AwardCells.h"

#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"
#include "data/static/SkinDataBase.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/rewards/AwardSource.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using enum award::Type;

const AwardForm kAwards{.count = "AwardNum Num",
                        .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kStamina, kChips, kStones, kItem,
                                  kTrialCoins, kContractTickets, kDragonGlass, kInoriStones},
                        .anyCard = true};
// The same as kAwards, but without kDragonGlass and kInoriStones.
const AwardForm kBesideNewSkills{.count = "AwardNum Num",
                                 .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kStamina, kChips,
                                           kStones, kItem, kTrialCoins, kContractTickets},
                                 .anyCard = true};

// Just "0" is replaced; other conditions pass unchanged.
std::string ConditionSkill(const std::string& condition) {
  return condition == "0" ? "20000" : condition;
}

Json Item(const std::string& name, const std::string& description) {
  return Json::Object({{"Name", name}, {"Description", description}});
}

// What the item box says of an award; absent for one that has no box.
Json ItemOf(const std::string& type, const std::string& value) {
  if (type == kDiamonds) return Item(Common::FillByKey("晶钻"), Common::FillByKey("Diamonds_Setsumei"));
  if (type == kInoriStones)
    return Item(Common::FillByKey("Award_88"), Common::FillByKey("StarsStone_Setsumei"));
  const PropData* prop = type == kItem ? PropDataBase::Instance().GetPropDataForID(value) : nullptr;
  return prop ? Item(prop->Name(), prop->Description()) : Json();
}

}  // namespace

NamedAward AwardFace::Draw(const Json& award, const AwardForm& form) {
  NamedAward named(award, form);
  // The skill and the condition stay out of the drawing; the code below reads them from award.
  named.record.erase("SkillNew");
  named.record.erase("ContractCondition");
  named.Draw(*m_reward);
  m_reward->btn->Hide();

  // An unknown award gets an empty type, so each lookup below yields nothing and a click opens
  // nothing.
  const std::string type = named.known() ? named.type : "", value = award["AwardValue"].text();
  m_cardData = type == kCard || type == kChips ? CardDataBase::Instance().GetCardForID(value) : nullptr;
  m_runeData = type == kRune ? RuneDataBase::Instance().GetRuneForID(value) : nullptr;
  // Skins are looked up by value and number joined as text: "12" and "3" give "123".
  skinData =
      type == kSkin ? SkinDataBase::Instance().GetSkinForID(value + award["AwardNum"].text()) : nullptr;
  m_item = ItemOf(type, value);
  const bool isRecord = type == kCard || type == kRune || type == kChips || type == kSkin;
  // A card, rune, chip or skin that its table lacks is hidden, as there would be no details to
  // open.
  if (isRecord && !m_cardData && !m_runeData && !skinData) m_reward->object().Hide();

  contract_ = {};
  if (type != kCard) return named;
  contract_.level = Narrow(award["Level"].integer());
  // A card of level 15 takes its skill along; at level 10 spellUltima keeps its default.
  if (contract_.level == kHighTier) contract_.spellUltima = award["SkillNew"].text();
  contract_.spellBase = ConditionSkill(award["ContractCondition"].text());
  contract_.superWash = Narrow(award["WashTime"].integer());
  if (award.has("ContractCondition")) ShowContractFrame(contract_.level == kHighTier);
  return named;
}

void AwardFace::ShowSkillBadge(const std::string& skillId) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(skillId);
  m_reward->m_skillObj->Show(skill != nullptr);
  if (!skill) return;
  ImgLoader::Show(m_reward->m_skillIcon,
                  fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
  m_reward->m_skillNameLab->text = skill->Name();
}

void AwardFace::ShowContractFrame(bool highTier) {
  m_reward->m_uiHeaderSprite->Hide();
  m_reward->mForm_ContSkill->Show(highTier);
  m_reward->mForm_Cont->Show(!highTier);
}

Task<> AwardFace::OnClickCard() {
  if (m_cardData) {
    CardRuneDetailsWindow::ShowBaseCard(m_cardData,
                                        m_cardData->isContract() ? contract_ : CardRuneDetailsOptions());
  } else if (m_runeData) {
    CardRuneDetailsWindow::ShowBaseRune(m_runeData);
  } else if (skinData) {
    CardRuneDetailsWindow::ShowSkinCard(*skinData);
  } else if (const Json item = m_item) {
    // The item is held in a local of the coroutine, since the cell may be drawn anew while the box
    // is awaited.
    if (auto box = co_await UISystem::OpenBox<PropDetailBox>()) box->init(item);
  }
}

void CardAwardPrefab::Init(const Json& award) {
  Show(award, kAwards);
}

void CardAwardPrefab::Show(const Json& award, const AwardForm& form) {
  const NamedAward named = Draw(award, form);
  // Cards, runes and trial coins get an empty count.
  const bool counted =
      named.known() && named.type != kCard && named.type != kRune && named.type != kTrialCoins;
  m_reward->ShowCount(counted ? named.count : "");
  m_LabelName->text = AwardSource(award);
}

void CardAwardPrefabSkillNew::Init(const Json& award) {
  // A clone is stripped, so the caller's award keeps its keys. Without Level and
  // ContractCondition, Draw shows no contract frame and takes over no skill.
  Json plain = award.isObject() ? award.clone() : Json::Object();
  for (const char* key : {"ContractCondition", "Level", "WashTime"}) plain.erase(key);
  Show(plain, kBesideNewSkills);
  if (award["AwardType"].text() != kCard || !award.has("SkillNew") || !m_cardData) return;
  ShowSkillBadge(award["SkillNew"].text());
  if (m_cardData->isContract()) ShowContractFrame(true);
  // Must follow Show, whose Draw would clear it. OnClickCard uses it for contract cards alone.
  contract_ = {.level = kHighTier, .spellUltima = award["SkillNew"].text()};
}

// Draw gets a bare card here, so badge, frame and contract_ are set by hand afterwards. A card
// that the table lacks ends the call early, with its icon hidden.
void SmallCardAward::Init(const std::string& cardId, const std::string& condition, int washCount) {
  Draw(Json::Object({{"AwardType", kCard}, {"AwardValue", cardId}}), {});
  if (!m_cardData) return;
  ShowSkillBadge(skillId);
  if (m_cardData->isContract()) ShowContractFrame(Level == kHighTier);
  contract_ = {
      .level = Level, .spellUltima = skillId, .spellBase = ConditionSkill(condition), .superWash = washCount};
}

void SmallCardAward::InitRunes(const std::string& runeId) {
  if (Draw(Json::Object({{"AwardType", kRune}, {"AwardValue", runeId}}), {}).known())
    ImgLoader::Show(m_reward->m_uiHeaderTex, Common::GetRuneIconPath(runeId));
}

void SmallCardAwardSkillNew::Init(const std::string& cardId, const std::string& condition) {
  SmallCardAward::Init(cardId, condition, m_superWashtime);
  // Without a skill the details open at level 10, with one at level 15, whatever Level says.
  contract_.level = skillId.empty() ? kLowTier : kHighTier;
  // Replaces what the base has stored: "0" stays "0" here, where the base turns it into "20000".
  contract_.spellBase = condition;
}
