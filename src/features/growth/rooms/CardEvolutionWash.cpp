/*
 * Runs evolution and wash in one panel, with m_bIsEvolution deciding which cards fit, which texts
 * show and what is sent. On entry it asks the server for the star limit, which the pickers need,
 * and for the number of washes from which the player chooses the skill. A complete choice fetches
 * a preview at once, which supplies the coin price and is kept in preview_ for the preview button.
 * The action then either goes to the server or opens the skill chooser, which comes back through
 * setSkillBackward; both ways end in RevealSkill.
 */
#include "features/growth/rooms/CardEvolutionWash.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "data/static/Names.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/RoomRules.h"
#include "features/growth/rooms/StrengthenSetSkill.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/navigation/OpenWindow.h"

void CardEvolutionWash::init() {
  object().CallBelow("OnMsgType", 0);
  AskStarLimit();
  AskWashSettings();
  SetMode(m_bIsEvolution);
}

// Without the star limit no card can be judged, so a failed request leaves the room. The decks are
// asked for only when the limit is known.
Task<> CardEvolutionWash::AskStarLimit() {
  auto answer = co_await Ask(this, "evolution.php?do=getcolor");  // nothing can be chosen before
  if (!answer) co_return Leave();
  m_n32MaxStar = Narrow(answer["Color"].integer());
  NeedDecks();
}

Task<bool> CardEvolutionWash::AskWashSettings() {
  auto answer = co_await GameServer::Request("evolution.php?do=GetSetSkillSetting", {}, Asker::Player);
  if (!answer) co_return false;
  m_nWashSelectNum = answer["WashTime"].integer(INT32_MAX);
  m_nRefreshCashs = answer["RefreshCash"].integer();
  // The buttons may have been drawn before the answer came, and the number of washes decides which
  // one shows.
  ShowAction();
  co_return true;
}

void CardEvolutionWash::SetMode(bool evolution) {
  // Set first, because setFlagStatus and the card rules read it. The view is cleaned last, since a
  // card that suits one mode does not suit the other.
  m_bIsEvolution = evolution;
  m_pobj_Tips1->Show(evolution);
  tex_evoCard->Show(evolution);
  m_pobj_Tips2->Show(!evolution);
  tex_washCard->Show(!evolution);
  m_pobjEvoObj->Show(!evolution);
  setFlagStatus();
  CleanView();
}

void CardEvolutionWash::setFlagStatus() {
  constexpr Color kOn{1, 1, 1, 1}, kOff{0.5f, 0.5f, 0.5f, 1};
  for (Widget* part : btn_evo_flag->AllBelow<Widget>()) part->color = m_bIsEvolution ? kOn : kOff;
  for (Widget* part : btn_wash_flag->AllBelow<Widget>()) part->color = m_bIsEvolution ? kOff : kOn;
  lb_needCoin->stringID = m_bIsEvolution ? "ui_evo_needCoin" : "ui_wash_needCoin";
  lb_number->stringID = m_bIsEvolution ? "ui_evo_Num" : "ui_wash_Num";
}

// Choosing

Task<> CardEvolutionWash::OnClickSelectCard() {
  Once once(this, "select");
  {
    // Lives in its own block, so that the loading sign is gone before the picker opens.
    Loading loading(this);
    co_await Seconds(0.5);
  }
  PickCard(m_SelectData, [panel = Ref<CardEvolutionWash>(this)](const std::string& id, bool decksOnly) {
    // Mode and star limit are read through the panel each time a card is tested, not copied when
    // the picker opens.
    return growth::IsEvolutionTarget(growth::ListedCard(id, decksOnly), panel->m_bIsEvolution,
                                     panel->m_n32MaxStar);
  });
}

bool CardEvolutionWash::OnCanShow_Material(const UserCardInfo& card) const {
  return growth::IsEvolutionMaterial(card, target(), m_bIsEvolution, m_n32MaxStar);
}

// The modes exclude each other: evolution wants a card of full level that has not evolved, a wash
// wants one that has, whatever its level.
bool CardEvolutionWash::KeepsTarget(const UserCardInfo& card) const {
  return m_bIsEvolution ? card.Level() >= CardData::MaxLevel && !card.Evolution() : card.Evolution();
}

bool CardEvolutionWash::KeepsMaterial(const UserCardInfo& card) const {
  return growth::SuitsRace(card, target());
}

void CardEvolutionWash::ShowChoice() {
  PairPanel::ShowChoice();
  // The old preview belongs to other cards. If it stayed, OnButtonPreview would reuse it and
  // setSkillBackward would pay its price.
  preview_ = {};
  m_coins->Show({}, {});
  m_washLevel->text = "";
  const UserCardInfo card = target();
  m_skillName->text = NameOfSkill(card.SkillNew());
  m_washTime->text = card ? std::to_string(card.WashTime()) : "";
  ShowAction();
  if (!m_MaterialData.m_strIDs.empty()) SendPreview();
}

// False while the number is unknown. If the server names 20, a card with 19 washes is washed as
// usual and one with 20 lets the player choose.
bool CardEvolutionWash::ChoosesSkill() const {
  return !m_bIsEvolution && m_nWashSelectNum && target().WashTime() >= *m_nWashSelectNum;
}

// Exactly one of the three buttons shows, as ChoosesSkill is false for an evolution.
void CardEvolutionWash::ShowAction() {
  btn_evolution->Show(m_bIsEvolution);
  btn_wash->Show(!m_bIsEvolution && !ChoosesSkill());
  btn_canSelectSkills->Show(ChoosesSkill());
}

// Asking

Form CardEvolutionWash::Choice() const {
  // The first id is the target that stays, the second the material that is used up.
  return {{"UserCardId2", First(m_MaterialData)}, {"UserCardId1", First(m_SelectData)}};
}

Task<bool> CardEvolutionWash::SendPreview() {
  if (!HasBoth()) co_return false;
  Form form = Choice();
  form.Add("Type", m_bIsEvolution ? 1 : 2);
  auto answer = co_await Ask(this, "evolution.php?do=Preview", form);
  DebugLog::Log("PreviewCard " + answer.ToJson());
  preview_ = answer.Data();
  m_coins->Show(preview_["Coins"], &UserInfo::Coins);
  m_washLevel->text = preview_["SkillLevel"].text();
  co_return answer.Success();
}

Task<> CardEvolutionWash::OnButtonPreview() {
  // Asks again only if the preview for these cards is missing or brought no skill.
  if (preview_["SkillNew"].text().empty() && !co_await SendPreview()) co_return;
  const UserCardInfo card = target();
  // The card has not changed yet, so its SkillNew is the old skill of this comparison; the closing
  // true marks a preview.
  OpenWindow(
      &StrengthenResult::InitEvolutionWashCard, card.UserCardId(),
      {preview_["SkillNew"].text(), preview_["SkillLevel"].text(), card.SkillNew(), card.WashTime(), true},
      m_bIsEvolution);
}

// Serves evolution, wash and the choice of a skill alike.
Task<> CardEvolutionWash::OnButtonEvolution() {
  if (material().Lock()) co_return co_await AlphaBox::Tell("AwakingCardTip04");
  if (!HasBoth()) co_return;
  // While the number is unknown ChoosesSkill says false, and a card entitled to a choice would be
  // washed instead. So a wash asks for it first and stops if that fails.
  if (!m_bIsEvolution && !m_nWashSelectNum && !co_await Ask(this, [this] { return AskWashSettings(); }))
    co_return;
  const std::string id = First(m_SelectData);
  if (ChoosesSkill()) {
    OpenWindow(&StrengthenSetSkill::Init, id, First(m_MaterialData), m_nRefreshCashs);
    co_return;
  }
  // Cloned before the request, because booking puts the new skill into the player's card and the
  // result must still name the old one.
  const UserCardInfo before(target().OriginalData().clone());
  auto answer = co_await Act(this, m_bIsEvolution ? "evolution.php?" : "evolution.php?do=Wash", Choice(),
                             [id](const auto& done) {
                               PayCoins(done["Coins"].integer());
                               UserData::UpdateCard(id, done["SkillNew"].text());
                               UserData::RequestUserCards();  // without the material
                             });
  DebugLog::Log("UserCards " + answer.ToJson());
  if (answer) RevealSkill(before, answer["SkillNew"].text(), answer["SkillLevel"].text());
}

// Only the local side is left to do here: pay, enter the skill and reveal. Without a preview the
// price is unknown, so the player's data is fetched instead of reckoning the coins.
void CardEvolutionWash::setSkillBackward(const std::string& skillId) {
  if (!target() || !material()) return;
  const UserCardInfo before(target().OriginalData().clone());
  preview_ ? PayCoins(preview_["Coins"].integer()) : void(UserData::RequestUserInfo());
  UserData::UpdateCard(before.UserCardId(), skillId);
  RevealSkill(before, skillId, "S");
}

void CardEvolutionWash::RevealSkill(const UserCardInfo& before, std::string skill, std::string level) {
  m_MaterialData.m_strIDs.clear();
  // Skill and wash count come from the copy made before the change. isPreview keeps its default of
  // false.
  const growth::SkillChange change{std::move(skill), std::move(level), before.SkillNew(), before.WashTime()};
  // The reveal calls this later, so it holds copies and does not depend on the panel's mode at
  // that time.
  Reveal(before, [id = before.UserCardId(), change, evolution = m_bIsEvolution] {
    OpenWindow(&StrengthenResult::InitEvolutionWashCard, id, change, evolution);
  });
}
