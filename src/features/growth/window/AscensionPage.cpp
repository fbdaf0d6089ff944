/*
 * Sets the card beside the one it can become and has the server carry out the change.
 * CardGrowthWindow fills context->ascensionData before it calls RefreshPage, which looks up
 * raceToCard; the comparison and both buttons then rely on that pointer. A success closes the
 * window, because its context still describes the former card.
 */
#include "features/growth/window/AscensionPage.h"

#include "data/player/AtLevel.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/Names.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/selection/SelectCardWindow.h"
#include "features/growth/window/CardGrowthWindow.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr int kAscendedLevel = Common::Card_Level_Max;

// Of ids that are joined by "_", the last one counts.
std::string SkillName(std::string_view ids) {
  // "12_34" gives "34". Without "_" rfind returns npos, and npos + 1 wraps round to 0, so the
  // whole text is kept.
  return NameOfSkill(ids.substr(ids.rfind('_') + 1));
}

void ShowRace(const CardData& card, Label& name, Texture& picture) {
  name.text = Common::FillByKey(CardDataBase::GetCardRaceStringId(card.Race()));
  ImgLoader::Show(&picture, CardDataBase::GetCardRaceTexturePath(card.Race()));
}

}  // namespace

void AscensionPage::RefreshPage() {
  raceToCard = CardDataBase::Instance().GetCardForID(context->ascensionData["RaceToCardId"].text());
  m_content->Show(raceToCard != nullptr);
  if (!raceToCard) return;
  ascensionBtn->Show(context->owned());
  cradName->text = raceToCard->CardName();
  ShowRace(base(), *curRace, *curRaceTex);
  ShowRace(*raceToCard, *nextRace, *nextRaceTex);
  // The new card is measured at the level that OnClickAscensionBtn demands of the present one; a
  // card still below it is shown with its present values.
  atkProperty->ShowRaise(context->Attack(), AtLevel(raceToCard->AttackArray(), kAscendedLevel));
  hpProperty->ShowRaise(context->Hp(), AtLevel(raceToCard->HpArray(), kAscendedLevel));
  costProperty->ShowRaise(context->owned() ? card().DeckCost() : base().Cost(), raceToCard->EvoCost());
  ShowSkills();
  price().ShowMaterials(item);
}

void AscensionPage::ShowSkills() {
  const bool evolved = context->InspectSkillNew();
  const auto own = [&](const std::string& learned, const std::string& plain) {
    // A learned skill replaces the one from the table only if the card has a new skill; an empty
    // text or "0" falls back to the table.
    return SkillName(evolved && !learned.empty() && learned != "0" ? learned : plain);
  };
  skill_1->Show(own(card().NewSkill1(), base().Skill()), SkillName(raceToCard->Skill()));
  skill_2->Show(own(card().NewSkill2(), base().LockSkill1()), SkillName(raceToCard->LockSkill1()));
  skill_3->Show(own(card().NewSkill3(), base().LockSkill2()), SkillName(raceToCard->LockSkill2()));
  // The fourth skill is carried over, so both sides read the same.
  skill_4->Show(SkillName(card().SkillNew()), SkillName(card().SkillNew()));
  skill_4->object().Show(evolved);
}

growth::Price AscensionPage::price() const {
  growth::Price price;
  for (const Json& prop : context->ascensionData["PropInfo"])
    price.materials.push_back(
        {prop["PropId"].text(), prop["UserPropNum"].integer(), prop["PropNum"].integer()});
  return price;
}

void AscensionPage::OnClickSkillBtn() {
  CardRuneDetailsWindow::ShowUserCard(
      UserCardInfo(UserCardInfo::Values{.userCardId = "0",
                                        .baseCardId = raceToCard->CardId(),
                                        .level = kAscendedLevel,
                                        .isEvolution = true,
                                        .newSkill = context->InspectSkillNew() ? card().SkillNew() : ""}));
}

Task<> AscensionPage::OnClickAscensionBtn() {
  if (!context->owned() || !raceToCard) co_return;
  if (card().Level() < kAscendedLevel) co_return co_await AlphaBox::Tell("CardGrowth_Tips2");
  if (!context->InspectSkillNew()) co_return co_await AlphaBox::Tell("CardGrowth_Tips3");
  // The price is worked out before the request and held by value, so the booking does not depend
  // on what the page holds later.
  const auto book = [paid = price()] {
    paid.Book();
    UserData::RequestUserCards();
    UserData::RequestUserCardGroup();
  };
  const Form form{{"UserCardId", card().UserCardId()}};
  if (!co_await Act(this, "cardRaceUpGrade.php?do=RaceUpGradeUserCard", form, book)) co_return;

  // Fetched before the window closes, because raceToCard is a member of this page while the card
  // itself belongs to the table.
  const CardData& ascended = *raceToCard;
  object().GetAbove<CardGrowthWindow>()->OnClickClose();
  // The picker can be the top window only after the growth window has closed, hence this order;
  // for a different window the cast gives null and nothing is closed.
  if (auto* picker = dynamic_cast<SelectCardWindow*>(UISystem::TopWindow())) picker->OnClickClose();
  if (auto* reveal = OpenWindow<CardRuneBornWindow>()) reveal->InitCompose(ascended);
}
