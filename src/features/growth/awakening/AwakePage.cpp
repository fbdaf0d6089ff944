/*
 * Lists a card's stages, shows what the selected one costs and pays for it on the server.
 * RefreshPage takes the level reached from the configuration in the shared context, marks the rows
 * and picks the next stage; RefreshRightPage then draws the price and materials of the selected
 * row. Material choices are kept by stage and checked against the stock again by choice() before
 * use. Wash and Awaken each send one request, book its costs on the shared data in a callback, and
 * finish in UpdatePage, which redraws the page.
 */
#include "features/growth/awakening/AwakePage.h"

#include "core/LanguageSystem.h"
#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "features/growth/awakening/CardAwakeMaterialSelectPopup.h"
#include "features/growth/result/Lookups.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace {

// Books the new skill that a wash or an awakening has brought, and what that has cost.
void BookSkill(GrowthContext& grown, const GameServer::Response& answer) {
  // Coins and cash come from the answer, not from the price on the page. The material part stays
  // empty because the callers book materials themselves.
  growth::Price{answer["Coins"].integer(), answer["Cash"].integer(), {}}.Book();
  grown.ChangeCard([&](UserCardInfo& card) { card.UpdateCard(answer["SkillNew"].text(), false); });
  UserData::RequestUserCards();
}

// True when the player has to pick materials. Otherwise the base prop is the only one, and
// ShowStage picks it.
bool OffersChoice(const EnhancementSkill& stage) {
  return !stage.AwakeLimitProps().empty() || !stage.ComplementProps().empty();
}

// Without materials to spend, Type and Props are left out altogether. Type is 2 when a limit prop
// pays and 3 otherwise.
Form AwakenForm(const UserCardInfo& card, int stage, const MaterialChoice& choice) {
  Form form{{"UserCardId", card.UserCardId()}, {"Level", stage}};
  Json props = Json::Array();
  for (const auto& [prop, count] : choice.Spent())
    props.push(Json::Object({{"GroupName", prop.GroupID}, {"PropId", prop.PropID}, {"Count", count}}));
  if (props.empty()) return form;
  form.Add("Type", choice.LimitProp ? 2 : 3);
  form.Add("Props", props.pretty());
  return form;
}

// Moves the material's picture above the question; usually it stands elsewhere in this box.
void PutPictureFirst(PropConsumeBox& box) {
  // The offsets centre things on x = 0. A left edge at -36 with a side of 72 ends at 36, and the
  // question below runs from -216 over a width of 432 to 216. A new offset for the picture
  // therefore changes its size too.
  const Vec2 left = LanguageSystem::lang() == "en" ? Vec2{-36, 62} : Vec2{-18, 52};
  Texture& picture = *box.m_texPropIcon;
  picture.pivot = Pivot::Left;
  picture.SetSize({-2 * left.x, -2 * left.x});
  picture.object().SetPosition({left.x, left.y, picture.object().position().z});
  Label& question = *box.m_labContent;
  question.pivot = Pivot::TopLeft;
  question.lineWidth = 432.f;
  question.object().SetPosition({-216, 24, question.object().position().z});
}

}  // namespace

// An empty stage gets the title of the wash. The marks are all cleared here and set later by
// RefreshStageItemList.
void StageItemObj::InitItem(const EnhancementSkill& stage, int index) {
  eSkill = stage;
  index_ = index;
  object().SetName(std::to_string(index));
  m_stageDescribe->text =
      stage ? Common::FillByKey(fmt::format("CardAwake_AwakeStage_{}", index)) + NameOfSkill(stage.SkillID())
            : Common::FillByKey("CardAwake_SkillWash");
  SetNext(false);
  SetSelect(false);
  SetComplete(false);
}

void StageItemObj::OnClickItem() {
  object().GetAbove<AwakePage>()->OnClickSkillItem(index_);
}

// The stages

void AwakePage::RefreshPage() {
  // config() dereferences this pointer, so nothing below may run without it.
  m_content->Show(context->m_strengAndWashData != nullptr);
  if (!context->m_strengAndWashData) return;
  // Level 0 alone does not tell whether the card has been washed, which is why other methods ask
  // InspectSkillNew as well.
  m_cardAwakeLevel = context->InspectSkillNew() ? config().AwakeLevel(card().SkillNew()) : 0;
  // The rows are made once; later refreshes only change their marks.
  if (m_stageItemlist.empty()) CreateStageItemList();
  RefreshStageItemList();
  RefreshRightPage();
}

void AwakePage::CreateStageItemList() {
  std::vector<EnhancementSkill> stages = config().WashCardInfos();
  // Works on a copy and puts an empty stage in front for the wash, so that a row's index is its
  // stage number. Three configured stages give four rows, 0 to 3.
  stages.emplace(stages.begin());
  for (const EnhancementSkill& stage : stages) {
    auto* row = m_stageItemObj->Create(&m_grid->object()).Get<StageItemObj>();
    row->InitItem(stage, static_cast<int>(m_stageItemlist.size()));
    m_stageItemlist.emplace_back(row);
  }
  m_grid->Reposition();
}

void AwakePage::RefreshStageItemList() {
  const int last = static_cast<int>(m_stageItemlist.size()) - 1;
  const bool washed = context->InspectSkillNew();
  // With four rows, last is 3. An unwashed card selects 0, a washed one at level 1 selects 2, and
  // at level 3 the minimum keeps the selection in range. Then everything is unlocked and no row is
  // marked as next or selected. A list with nothing but the wash never counts as fully unlocked.
  m_allSkillUnlock = last > 0 && m_cardAwakeLevel == last;
  m_curSelect = washed ? std::min(m_cardAwakeLevel + 1, last) : 0;
  for (int stage = 0; const Ref<StageItemObj>& row : m_stageItemlist) {
    const bool next = stage == m_curSelect && !m_allSkillUnlock;
    row->SetNext(next);
    row->SetSelect(next);
    row->SetComplete(washed && stage <= m_cardAwakeLevel);
    ++stage;
  }
  m_stageItemlist[0]->m_next->Child("redPoint")->Show(!washed);
}

void AwakePage::OnClickSkillItem(int stage) {
  if (stage == m_curSelect || m_allSkillUnlock) return;
  // The old row must lose its mark before m_curSelect changes, because selected() goes by that
  // index.
  selected().SetSelect(false);
  m_curSelect = stage;
  selected().SetSelect(true);
  RefreshRightPage();
}

bool AwakePage::CheckCanLevelUp() const {
  if (!context->owned() || m_stageItemlist.empty()) return false;
  // The wash stays open only until a later stage is done. After that just the stage right above
  // the reached one can be bought: at level 1 that is stage 2. An unwashed card can buy nothing
  // but the wash.
  if (m_curSelect == 0) return m_cardAwakeLevel == 0;
  return m_curSelect == m_cardAwakeLevel + 1 && context->InspectSkillNew();
}

// The selected stage

void AwakePage::RefreshRightPage() {
  if (m_stageItemlist.empty()) return;
  // At level 2 the stages 0 to 2 are done. At level 0 none is, so a washed card can still be
  // washed again.
  const bool done = m_cardAwakeLevel > 0 && m_curSelect <= m_cardAwakeLevel;
  m_skillName->text = *selected().m_stageDescribe->text;
  obj_material_target_panel->Show(!done);
  obj_phase_awaked->Show(done);
  m_awakeBtn->Show(CheckCanLevelUp());

  // For a stage that sets nothing else below.
  SetMaterialTarget("", -1, true);
  text_material_target_desc->text = Common::FillByKey("Card-Awake-Material-Select");
  m_curSelect == 0 ? ShowWash() : ShowStage(selected().eSkill);
}

CardPurifyConf AwakePage::washPrice() const {
  return context->InspectSkillNew() ? config().WashNormalLast() : config().WashNormalFirst();
}

void AwakePage::ShowWash() {
  m_coins->Show(washPrice().Coins(), &UserInfo::Coins);
  m_cash->Show(washPrice().Cash(), &UserInfo::Cash);
  // Without a fragment entry the panel keeps the neutral state set by RefreshRightPage.
  if (config().UserCardChip.empty()) return;
  const auto& [cardId, owned] = config().UserCardChip.front();
  SetMaterialTarget(cardId, owned, false);
  text_material_target_desc->text = HeldOfNeeded(owned, washPrice().Chips());
}

void AwakePage::ShowStage(const EnhancementSkill& stage) {
  m_coins->Show(stage.Coins(), &UserInfo::Coins);
  m_cash->Show(stage.Cash(), &UserInfo::Cash);
  // A stage may have no base prop; an empty one then stands in, so that its fields can be read.
  const AwakeProp plain = stage.BaseProp().value_or(AwakeProp());
  if (!OffersChoice(stage)) {
    // Rebuilt on each display so that it follows the stock. If 5 are needed and 4 are held, no
    // entry remains, and the confirm button reports missing materials.
    materialResults.erase(m_curSelect);
    if (config().GetUserProp(plain.PropID) >= plain.Need) {
      MaterialChoice& choice = materialResults[m_curSelect];
      if (stage.BaseProp()) choice.ComplementProps = {{plain, plain.Need}};
    }
    return ShowWhole(plain);
  }

  const MaterialChoice* chosen = choice();
  if (!chosen) return;
  // A limit prop pays for the stage by itself, so it is shown in place of the base prop.
  if (chosen->LimitProp) return ShowWhole(*chosen->LimitProp);
  if (chosen->ComplementProps.empty()) return;
  SetMaterialTarget(plain.PropID, config().GetUserProp(plain.PropID), true);
  // A base of 30 with a bonus of 5 and a need of 50 reads "30(+5)/50". A bonus below 1 is not
  // shown.
  const std::string bonus = chosen->bonus() >= 1 ? fmt::format("[FEC446](+{})[-]", chosen->bonus()) : "";
  text_material_target_desc->text = fmt::format("{}{}/{}", chosen->base(), bonus, plain.Need);
}

// Returns null when nothing is chosen or the stock no longer covers it; such an entry is dropped.
// The pointer leads into materialResults and lasts only as long as the entry, so Awaken takes a
// copy.
const MaterialChoice* AwakePage::choice() {
  const auto chosen = materialResults.find(m_curSelect);
  if (chosen == materialResults.end()) return nullptr;
  if (MaterialSelection(selected().eSkill, context->m_strengAndWashData).Covers(chosen->second))
    return &chosen->second;
  materialResults.erase(chosen);
  return nullptr;
}

void AwakePage::ShowWhole(const AwakeProp& prop) {
  const std::int64_t owned = config().GetUserProp(prop.PropID);
  SetMaterialTarget(prop.PropID, owned, true);
  // The amount held is capped at the need: with 12 held and 5 needed this line gets 5 of 5, while
  // the separate count still says 12.
  text_material_target_desc->text = HeldOfNeeded(std::min<std::int64_t>(owned, prop.Need), prop.Need);
}

// An empty id shows the add sign, and a negative count leaves the number blank. With isProp false
// the id is that of a card, which is drawn as a fragment in place of the prop picture.
void AwakePage::SetMaterialTarget(const std::string& propId, std::int64_t owned, bool isProp) {
  text_material_target_owned->text = owned < 0 ? "" : std::to_string(owned);
  tex_material_target_add->Show(propId.empty());
  tex_frame_material_black->Show(isProp);
  tex_frame_material_magic->Show(isProp);
  tex_material_target_icon->Show(isProp && !propId.empty());
  if (isProp && !propId.empty()) Common::LoadPropImg(propId, tex_material_target_icon);

  const CardData* chip = isProp ? nullptr : CardDataBase::Instance().GetCardForID(propId);
  m_chipPlace->Show(chip != nullptr);
  if (!chip) return;
  // Created on first use and then only filled anew. Clicks on it are led to this page's popup
  // method.
  if (!obj_material_target_card) {
    obj_material_target_card = CardObject::Create(CardObject::Type::Head, m_chipPlace);
    obj_material_target_card->touch->click.Set(object(), "OpenMaterialSelectPopup");
  }
  obj_material_target_card->Init(chip, {.isFrag = true});
  obj_material_target_card->showWait = false;
}

Task<> AwakePage::OnClickSkillBtn() {
  // The wash has no certain skill to show, so its box describes the configured skills. For later
  // stages an owned card is shown as it is, any other at the highest level.
  if (m_curSelect == 0) {
    (co_await UISystem::OpenBox<CommonRole>())->CardAwakeSkillDes(config().SkillConf());
  } else if (context->owned()) {
    CardRuneDetailsWindow::ShowUserCard(card(), {.spellUltima = selected().eSkill.SkillID()});
  } else {
    CardRuneDetailsWindow::ShowBaseCard(
        &base(), {.level = Common::Card_Level_Max, .spellUltima = selected().eSkill.SkillID()});
  }
}

void AwakePage::OpenMaterialSelectPopup() {
  // The wash offers no choice of material, so its fragment card is shown instead.
  if (m_curSelect == 0) {
    if (!config().UserCardChip.empty())
      CardRuneDetailsWindow::ShowBaseCard(config().UserCardChip.front().cardId);
    return;
  }
  // The stage is captured by value: the choice is filed under the stage the popup was opened for,
  // even if the selection has moved since.
  const auto store = [this, stage = m_curSelect](const MaterialChoice& choice) {
    materialResults[stage] = choice;
    RefreshRightPage();
  };
  OpenWindow(&CardAwakeMaterialSelectPopup::Init, selected().eSkill, context->m_strengAndWashData,
             MaterialSelection::PopupTag::Universal, {this, store});
}

// Paying

void AwakePage::OnClickConfirmBtn() {
  if (!CheckCanLevelUp()) return;
  if (m_curSelect == 0) {
    Wash();
  } else if (const MaterialChoice* chosen = choice()) {
    Awaken(m_curSelect, *chosen);
  } else {
    // choice() may just have dropped an entry, so the panel is redrawn before the message.
    RefreshRightPage();
    AlphaBox::Tell(OffersChoice(selected().eSkill) ? "growth.choose_materials" : "growth.lacks_materials");
  }
}

Task<> AwakePage::Wash() {
  Once once(this, "confirm");
  // Must be read before the request, because booking gives the card its skill. The fragment price
  // is captured early for the same reason: after the first wash, washPrice() returns the later
  // price.
  const bool first = !context->InspectSkillNew();
  const auto book = [grown = context, chips = washPrice().Chips()](const GameServer::Response& answer) {
    for (auto& chip : grown->m_strengAndWashData->UserCardChip) chip.count -= chips;
    grown->ChangeCard([&](UserCardInfo& card) { card.SetWashTime(Narrow(answer["WashTime"].integer())); });
    BookSkill(*grown, answer);
  };
  if (!co_await Act(this, "strengandwash.php?do=CardWash", {{"UserCardId", card().UserCardId()}}, book))
    co_return;
  // Only the first wash shows the panel with the changed cost.
  UpdatePage(first ? *m_washSucceed : *m_awakeSucceed, 2);
}

Task<> AwakePage::Awaken(int stage, MaterialChoice choice) {
  Once once(this, "confirm");
  // The question names the need of the limit prop if one is used, otherwise that of the base prop.
  const std::optional<AwakeProp> shown = choice.LimitProp ? choice.LimitProp : selected().eSkill.BaseProp();
  const std::string question =
      Common::FillByKey("CardAwake_ConcumesTips", {shown ? std::to_string(shown->Need) : ""});
  if (!co_await PropConsumeBox::Ask(
          question,
          {.prop = shown ? shown->PropID : "", .yes = Common::FillByKey("Use"), .arrange = PutPictureFirst}))
    co_return;
  // The stock may have changed while the question was open, so it is checked again. The parameter
  // hides the method of the same name, hence "this".
  if (!this->choice()) co_return RefreshRightPage();

  const auto book = [grown = context, choice](const GameServer::Response& answer) {
    // Two stores hold the props and both must be booked: one takes a signed change, the other the
    // amount spent.
    for (const auto& [prop, count] : choice.Spent()) {
      grown->m_strengAndWashData->UserPropOnValueChange(prop.PropID, -count);
      AlbumData::Instance().Spend(prop.PropID, count);
    }
    BookSkill(*grown, answer);
  };
  if (!co_await Act(this, "strengandwash.php?do=CardEnhancement", AwakenForm(card(), stage, choice), book))
    co_return;
  // The stock has shrunk, so choices for other stages may no longer hold. Cleared before the
  // redraw, which files automatic choices anew.
  materialResults.clear();
  UpdatePage(*m_awakeSucceed, 3);
}

// Shows the card with its new skill, and one of the two panels of success for a while.
void AwakePage::UpdatePage(Object& succeed, double seconds) {
  // The answer has been booked by now, so the card already has its new skill.
  m_awakeSucceedSkillName->text = NameOfSkill(card().SkillNew());
  m_washSucceedSkillName->text = NameOfSkill(card().SkillNew());
  m_washSucceedCost->text = Common::FillByKey(
      "CardAwake_CostChange", {std::to_string(base().Cost()), std::to_string(base().EvoCost())});
  succeed.Show();
  // The timer holds a reference to the panel alone and does not capture the page.
  After(seconds, [panel = Ref(&succeed)] { panel->Hide(); });
  RefreshWindow();
  RefreshPage();
}
