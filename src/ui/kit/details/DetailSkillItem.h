#pragma once

#include "ui/kit/details/SkillDiscrptionHtml.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/Mark.h"

class SkillData;

// A skill as a row of a list: what it does, and whether its card may use it yet.
//
//   row.SetSkill(skill, {.cardId = card->CardId(), .unlockLevel = 5, .locked = level < 5});
class DetailSkillItem : public Component {
 public:
  struct Use {
    std::string cardId;     // whose skill it is
    int unlockLevel = 0;    // of the card
    bool locked = false;    // it has not grown that far
    int season = 0;         // 0: the one that the whole game is in
    bool strictly = false;  // in a battle of that season: what counts in all seasons is not enough
  };
  void SetSkill(const SkillData* skill, const Use& use);
  void SetThemeSkill(const std::string& skillId, const std::string& cardId);  // of a star expedition

  // Below the description, or nothing. How often the skill was washed, by each kind of washing.
  void SetWash(int wash, int superWash, int superHighWash);
  void SetConstractWash(int superWash, int superHighWash);  // of a contract
  void SetCondition(std::string_view condition);            // when a rune casts it

  void Created() override;
  CALLS(DetailSkillItem)

  OPTIONAL_FIELD(Texture, tex_icon);
  FIELD(Label, label_name);
  FIELD(SkillDiscrptionHtml, html_description);
  OPTIONAL_FIELD(StringIDLabel, label_unlockCondition);
  OPTIONAL_FIELD(Label, label_washtime, label_condition);
  OPTIONAL_FIELD(Sprite, frame);  // behind all of it, as high as it needs

 private:
  static bool isSkillUnlockedInSeason(const SkillData& skill, const Use& use);
  void ShowLock(bool locked, bool banned, int unlockLevel);
  void PutBelow(Label* note, std::string_view text);
  void Fit();
  std::string lockText_;  // the layout's text id for a skill that is still locked
};
