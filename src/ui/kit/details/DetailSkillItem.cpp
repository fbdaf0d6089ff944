/*
 * Fills a row with a skill's name, description, icon and lock, and stretches the frame to fit.
 * SetSkill hides both notes, so the setters for washing and conditions have to be called after it.
 * These setters go through PutBelow, and a new description or note is followed by Fit, which lays
 * out the notes and the frame again.
 */
#include "ui/kit/details/DetailSkillItem.h"

#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/SkillMarkup.h"

namespace {

constexpr float kNoteHeight = 28, kMargin = 14;

std::string Count(std::string_view textId, int times) {
  return Text::Replace(Common::FillByKey(textId), "{0}", std::to_string(times));
}

}  // namespace

void DetailSkillItem::Created() {
  // ShowLock overwrites the label's stringID for a banned skill, so the layout's own id has to be
  // kept before that happens.
  if (label_unlockCondition) lockText_ = label_unlockCondition->stringID;
}

void DetailSkillItem::SetSkill(const SkillData* skill, const Use& use) {
  const int season = SeasonDataBase::Instance().SeasonGlobal;
  label_name->text = skill ? skill->Name() : Common::FillByKey("none");
  html_description->Init(
      skill ? skill_markup::Describe(*skill, skill->GetFullDesc(season, use.season, use.strictly), use.cardId)
            : Common::FillByKey("none"));
  if (skill && tex_icon) {
    ImgLoader::Show(tex_icon, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
  }
  if (tex_icon) tex_icon->Show(skill);
  for (Label* note : {label_washtime.get(), label_condition.get()}) {
    if (note) note->Hide();
  }
  Fit();
  const bool banned = skill && !isSkillUnlockedInSeason(*skill, use);
  // A ban locks the row even when the card has grown far enough, and its text then replaces the
  // usual one.
  ShowLock(use.locked || banned, banned, use.unlockLevel);
}

bool DetailSkillItem::isSkillUnlockedInSeason(const SkillData& skill, const Use& use) {
  // Here a season of 0 is passed on as it stands and is not replaced by the global one.
  if (use.strictly) return skill.IsEnableInSeason(use.season);
  const int season = use.season ? use.season : SeasonDataBase::Instance().SeasonGlobal;
  // Outside strict use, a skill enabled for season 0 counts in whichever season is asked for.
  return skill.IsEnableInSeason(season) || skill.IsEnableInSeason(0);
}

void DetailSkillItem::ShowLock(bool locked, bool banned, int unlockLevel) {
  Common::setGrayColor(object(), locked);
  if (!label_unlockCondition) return;
  label_unlockCondition->object().Show(locked);
  if (!locked) return;
  label_unlockCondition->stringID = banned ? "ui_carddetail_SkillBantips" : lockText_;
  label_unlockCondition->Format({std::to_string(unlockLevel)});
}

void DetailSkillItem::SetThemeSkill(const std::string& skillId, const std::string& cardId) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(skillId);
  // An unknown id leaves the row as it was.
  if (!skill) return;
  label_name->text = skill->Name();
  const std::string description = skill->GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false);
  html_description->StarThemeInit(skill_markup::Describe(*skill, description, cardId));
  Fit();
}

// Notes

void DetailSkillItem::SetWash(int wash, int superWash, int superHighWash) {
  PutBelow(label_washtime, fmt::format("{}   {}   {}", Count("ui_carddetail_washtime", wash),
                                       Count("ui_carddetail_superwashtime", superWash),
                                       Count("ui_carddetail_superhighwashtime", superHighWash)));
}

void DetailSkillItem::SetConstractWash(int superWash, int superHighWash) {
  // This shares its label with SetWash, so the later call of the two wins.
  PutBelow(label_washtime, fmt::format("{}   {}   {}", Common::FillByKey("ui_skill_brief_constract"),
                                       Count("ui_surperWashTime_Contract", superWash),
                                       Count("ui_carddetail_superhighwashtime", superHighWash)));
}

void DetailSkillItem::SetCondition(std::string_view condition) {
  PutBelow(label_condition, condition);
}

void DetailSkillItem::PutBelow(Label* note, std::string_view text) {
  if (!note) return;
  // Visibility must be settled before Fit, which gives hidden notes no room.
  note->Show(!text.empty());
  note->text = text;
  Fit();
}

void DetailSkillItem::Fit() {
  const Vec3 text = html_description->object().position();
  // Y grows upwards, and the text hangs down from its position. With text.y -40 and a height of
  // 60, bottom is -100; one shown note is centred at -114 and moves bottom to -128, so the frame
  // becomes 14 + 128 = 142 high.
  float bottom = text.y - static_cast<float>(html_description->Height());
  for (Label* note : {label_washtime.get(), label_condition.get()}) {
    if (!note || !note->object().shown()) continue;
    note->object().SetPosition({text.x, bottom - kNoteHeight / 2, text.z});
    bottom -= kNoteHeight;
  }
  if (frame) frame->SetSize({frame->size().x, kMargin - bottom});
}
