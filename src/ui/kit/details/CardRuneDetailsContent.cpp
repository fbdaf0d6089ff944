/*
 * Fills the details window from the card or rune in shown, and does so again when another card or
 * another level of awakening is chosen. For a card the views come first, then the marks and texts,
 * then the awakening, which the skills after it depend on, and the skin last. A rune first gets
 * the look of a missing one and is then written over it. The skills of both go into one scrolling
 * column, whose rows are laid out anew at each refresh.
 */
#include <functional>

#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"
#include "data/static/SkinDataBase.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/CardSkinManager.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/details/DetailSkillItem.h"
#include "ui/kit/details/ShownSkills.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

// Rows below one another, each as high as its skill needs. The list begins at its start again.
class SkillColumn {
 public:
  // One column serves one refresh: Add for each row, then End once, when the total height is
  // known. Ending it without rows, as ShowNothing does, gives a scroll area of no size.
  SkillColumn(ScrollPanel& panel, Object& place, const Template& row)
      : panel_(panel), place_(place), rows_(place, row) {}

  void Add(const std::function<void(DetailSkillItem& row)>& fill) {
    constexpr float kGap = 8;
    Object& made = rows_.Next();
    auto& row = *made.GetBelow<DetailSkillItem>();
    // The row must be filled before it is measured, since its skill decides the height of the
    // frame. Rows 100 and 60 high go to y = 0 and y = -108, and leave height_ at 176.
    fill(row);
    made.SetPosition({0, -height_});
    height_ += row.frame->size().y + kGap;
    width_ = row.frame->size().x;
  }
  void End() {
    rows_.End();
    const Vec3 corner = place_.position();
    // The rows grow downwards, so the lower edge is corner.y - height_. The gap after the last row
    // is counted in.
    panel_.contentArea = Rect{corner.x, corner.y - height_, corner.x + width_, corner.y};
    panel_.ToStart();
  }

 private:
  ScrollPanel& panel_;
  Object& place_;
  GridRows rows_;
  float width_ = 0, height_ = 0;
};

void ShowPicture(Texture& texture, std::string_view folder, int number) {
  // 0 stands for no picture: the texture is hidden and nothing is loaded. Otherwise the number
  // ends the path, so 3 in "Imgs/Camp/Activated/" gives "Imgs/Camp/Activated/3".
  texture.Show(number != 0);
  if (number != 0) ImgLoader::Show(&texture, fmt::format("{}{}", folder, number));
}

}  // namespace

// Cards

void CardRuneDetailsWindow::refreshCard() {
  obj_cardBigParent->Hide();
  // A link to a card can turn a window that showed a rune into one for a card, and the rune's view
  // would otherwise stay.
  if (runeObj) runeObj->object().Hide();
  // own is what the label tells, with anything below 0 counted as 0. level, which the options can
  // replace, decides which skills are locked. With Opt.level 10 and a card of level 3, the label
  // says 3 and a skill for level 10 is open.
  const int own = std::max(shown.userCard.Level(), 0);
  const int level = Opt.level ? Opt.level : own;
  // Comes before the test for a missing card, because the views have to show that one as well.
  ShowCardViews(level);
  if (!shown.baseCard) return ShowNothing();

  const CardData& card = *shown.baseCard;
  ShowMarks();
  ShowTexts(card.CardName(), own, "card_race",
            Common::FillByKey(CardDataBase::GetCardRaceStringId(card.Race())));
  label_static_race->object().Show(!card.isContract());
  label_race->Show(!card.isContract());

  // The card's own level is read only while none is set. StepAwakening comes through here again
  // after each step, and its choice must survive.
  if (cardAwakenLevel < 0) {
    cardAwakenLevel = Text::IntOr(shown.userCard.AwakingLevel());
  }
  cardAwakenData = CardDataBase::Instance().GetAwakingCardDataForID(card.CardId());
  refreshAwakenLevelShow();
  ShowCardSkills(level);
  SetCardSkin();
}

void CardRuneDetailsWindow::ShowCardViews(int level) {
  // Both views are made at the first card and kept for later ones, so their clicks are set just
  // once.
  if (!cardObj) {
    cardObj = CardObject::Create(CardObject::Type::Big, obj_cardruneObjectParent);
    cardObj->touch->click.Set(object(), "ShowBigCard");
    cardBigObj = CardObject::Create(CardObject::Type::Big, m_cardBigPlace);
    cardBigObj->touch->click.Set(object(), "ShowBigCardImage");
  }
  const int skin = Opt.ShowCardFormSkinAward ? Opt.curShowSkinId : 0;
  for (const auto& view : {cardObj, cardBigObj}) {
    // Contracts are tested first, so they are built from the table's card and the given level even
    // when the player has a record. They count as evolved only at the current highest level.
    if (shown.baseCard && shown.baseCard->isContract()) {
      view->Init(shown.baseCard,
                 {.isEvolution = level == UserCardInfo::CurrentMaxLevel(), .lv = level, .skinId = skin});
      view->showWait = false;
    } else if (shown.userCard) {
      view->Init(shown.userCard, skin);
    } else {
      view->Init(shown.baseCard, skin);
    }
  }
}

void CardRuneDetailsWindow::ShowMarks() {
  const CardData& card = *shown.baseCard;
  const UserCardInfo& mine = shown.userCard;
  const bool contract = card.isContract();
  // A contract passes 0, which hides the picture. Otherwise the player's record outweighs the
  // table, even when its own mark is 0.
  ShowPicture(*texture_sp, "Imgs/Frames/SoulMark/", contract ? 0 : mine ? mine.SoulMark() : card.SoulMark());
  ShowPicture(*texture_camp, "Imgs/Camp/Activated/", contract ? 0 : mine.GodGraceCamp());
  if (!contract && !mine.ExtraSkills().empty()) {
    // Kept in the window because OnClickBtnSeasonCardSkill needs it later.
    ExtraSkills = mine.ExtraSkills();
    btn_seasonCardSkill->Show();
  }
  const int most = card.MaxInDeck();
  obj_superscript->Show(most > 0);
  if (most == 1) label_superscript->stringID = "only_one";
  if (most == 2) label_superscript->stringID = "only_two";
}

void CardRuneDetailsWindow::ShowTexts(std::string_view name, int level, std::string_view raceCaption,
                                      std::string_view race) {
  label_name->text = name;
  label_level->text = level;
  label_static_race->stringID = raceCaption;
  label_race->text = race;
}

// A card or rune that does not exist, on its face.
void CardRuneDetailsWindow::ShowNothing() {
  ShowTexts("????", 0, shown.isRune ? "rune_prop" : "card_race", "????");
  for (Object* part :
       {&texture_sp->object(), &texture_camp->object(), obj_superscript.get(), m_awakening.get()}) {
    part->Hide();
  }
  cardSkinManager->object().Hide();
  SkillColumn(*panel_skills, *m_skillRows, *m_skillRow).End();
}

void CardRuneDetailsWindow::ShowCardSkills(int level) {
  const UserCardInfo& mine = shown.userCard;
  const bool contract = shown.baseCard->isContract();
  const int superWash = Opt.superWash ? Opt.superWash : mine.SuperWashTime();
  const int superHighWash = Opt.superWashHigh ? Opt.superWashHigh : mine.SuperHighWashTime();
  SkillColumn column(*panel_skills, *m_skillRows, *m_skillRow);
  bool washed = false;
  for (const ShownSkill& skill : SkillsOf(*shown.baseCard, mine,
                                          {.ultimate = Opt.spellUltima,
                                           .first = Opt.spellBase,
                                           .awakening = cardAwakenLevel,
                                           .awakeningSteps = cardAwakenData})) {
    column.Add([&](DetailSkillItem& row) {
      row.object().SetName(fmt::format("skill_level_{}", skill.unlockLevel));
      row.frame->sprite = skill.ultimate ? "rowSelected" : "row";
      // A skill is locked while the level is below its unlock level: at level 5, one for level 5
      // is open and one for level 10 is locked.
      row.SetSkill(SkillDataBase::Instance().GetSkillData(skill.id), {.cardId = shown.baseCard->CardId(),
                                                                      .unlockLevel = skill.unlockLevel,
                                                                      .locked = level < skill.unlockLevel,
                                                                      .season = Opt.seasonSpecific,
                                                                      .strictly = Opt.spellDescSpecialMode});
      // Only the first ultimate skill tells of washes. std::exchange returns the old value, so the
      // first passes with false and later ones leave here, while a skill that is not ultimate
      // leaves before the flag is touched. A contract is given the two super counts without the
      // ordinary one.
      if (!skill.ultimate || std::exchange(washed, true)) return;
      contract ? row.SetConstractWash(superWash, superHighWash)
               : row.SetWash(mine.WashTime(), superWash, superHighWash);
    });
  }
  column.End();
}

void CardRuneDetailsWindow::SetCardSkin() {
  cardSkinManager->object().Show();
  const auto* skins = SkinDataBase::Instance().GetSkinDatasForCardID(shown.baseCard->CardId());
  // A player's card whose id is in neither the decks nor the collection offers no skins, and null
  // turns the button grey. A card of the table has no record and keeps its skins.
  if (shown.userCard && !OwnedCard(shown.userCard.UserCardId())) skins = nullptr;
  Common::setGrayColor(*cardSkinManager->m_open_btn, !skins);
  // The optional keeps "no skin given" apart from a given skin whose id is 0.
  cardSkinManager->InitCardSkinData(
      skins, Opt.ShowCardFormSkinAward ? std::optional(Opt.curShowSkinId) : std::nullopt);
}

// Awakening

void CardRuneDetailsWindow::refreshAwakenLevelShow() {
  m_awakening->Show(static_cast<bool>(cardAwakenData));
  if (!cardAwakenData) return;
  const std::string level = std::to_string(cardAwakenLevel);
  ShowPicture(*tex_JuexingLevel, "Imgs/CardAwakening/", cardAwakenLevel);
  std::string text = cardAwakenLevel == 0 ? Common::FillByKey("AwakingCardTip01")
                                          : Common::FillByKey("AwakingCardTip02", {level});
  // The card's own level comes as text, so the level looked at is compared as text. The third tip
  // marks the level the card really has, and is left out at 0.
  if (cardAwakenLevel > 0 && level == shown.userCard.AwakingLevel())
    text += Common::FillByKey("AwakingCardTip03");
  label_JuexingLevel->text = text;
  // ShowPicture has hidden the picture at level 0, so the text starts at 0 there. At other levels
  // 28 leaves room for the picture.
  label_JuexingLevel->object().SetPosition({cardAwakenLevel == 0 ? 0.f : 28.f, 0});
}

void CardRuneDetailsWindow::StepAwakening(int step) {
  if (!cardAwakenData) return;
  const int most = Narrow(cardAwakenData["AwakingMaxLevel"].integer());
  // Wraps round at both ends of 0 to most: with most at 5, a step back from 0 gives 5 and a step
  // on from 5 gives 0. The whole card is then refreshed, since its skills depend on the level.
  cardAwakenLevel += step;
  if (cardAwakenLevel < 0) cardAwakenLevel = most;
  if (cardAwakenLevel > most) cardAwakenLevel = 0;
  refreshCard();
}
void CardRuneDetailsWindow::OnClickBtnLeftDetail() {
  StepAwakening(-1);
}
void CardRuneDetailsWindow::OnClickBtnRightDetail() {
  StepAwakening(1);
}

// Runes

void CardRuneDetailsWindow::refreshRune() {
  obj_cardBigParent->Hide();
  if (!runeObj) runeObj = RuneObject::Create(RuneObject::Type::Big, obj_cardruneObjectParent);
  shown.userRune ? runeObj->Init(shown.userRune) : runeObj->Init(shown.baseRune);
  // Also called for a rune that exists, to hide the marks, awakening and skins that only cards
  // have. It must come before the texts and the row below, which it would wipe out, and it is the
  // final look of a missing rune.
  ShowNothing();
  if (!shown.baseRune) return;

  const RuneData& rune = *shown.baseRune;
  const int level = shown.userRune.Level();
  ShowTexts(rune.RuneName(), level, "rune_prop", RuneDataBase::GetRuneRaceStringId(rune.Property()));
  SkillColumn column(*panel_skills, *m_skillRows, *m_skillRow);
  column.Add([&](DetailSkillItem& row) {
    // A rune has one skill, picked by its level, so the column gets a single row that also holds
    // the condition.
    row.SetSkill(rune.GetSkill(level),
                 {.cardId = "0", .season = Opt.seasonSpecific, .strictly = Opt.spellDescSpecialMode});
    row.SetCondition(rune.Condition(level));
  });
  column.End();
}
