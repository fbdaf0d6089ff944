#pragma once

#include "data/static/Record.h"

// A skill of a card, rune, equipment, season or event.
//
// Its description can change with the season: it is made of parts, and each belongs to a skill that is active
// in some seasons and shown grey in others.
class SkillData : public Record {
 public:
  using Record::Record;

  std::string SkillId() const { return Text("SkillId"); }
  std::string Name() const { return Text("Name"); }
  int Type() const { return Whole("Type"); }
  int LanchType() const { return Whole("LanchType"); }  // what triggers it, and when
  int LanchCondition() const { return Whole("LanchCondition"); }
  int LanchConditionValue() const { return Whole("LanchConditionValue"); }
  int AffectType() const { return Whole("AffectType"); }
  std::string AffectValue() const { return Text("AffectValue"); }  // of a tag skill: the tags, joined by ","
  int AffectValue2() const { return Whole("AffectValue2"); }
  int SkillCategory() const { return Whole("SkillCategory"); }  // has an icon
  std::string SimpleDesc() const { return Text("Desc"); }
  std::string DescNew() const { return Text("DESCRIBE_NEW"); }
  std::string DescExtra() const { return Text("DESCRIBE_EXTRA"); }
  std::string DescSeason() const { return Text("DescSeason"); }
  int RacePacketRoll() const { return Whole("RacePacketRoll"); }
  bool HasTag() const { return AffectType() == 9000; }
  const std::vector<int>& Seasons() const;
  bool IsEnableInSeason(int season) const;

  // Rich text for HtmlLabel. A specific season goes before the global one; in the special mode, parts that
  // are not active in it lose their links.
  std::string GetFullDesc(int seasonGlobal, int seasonSpecific, bool specialMode) const;
  // The same for an entry of the crystal abyss. The skill keeps these parts.
  std::string New_GetEntryDesc(int seasonGlobal, bool isDetails) const;

  struct Component {
    std::string spellId;     // the skill that is named in it; may be empty
    const SkillData* spell;  // whose seasons count; null: the described skill's own
    std::string descSpan;
  };

 private:
  enum class Style { Common, Special };
  void Parse() const;
  void ParseComponents(std::string_view description) const;
  bool isSeasonFieldContains(int season) const;
  std::string Render(Style style, int season) const;

  mutable bool parsed_ = false, asking_ = false;
  mutable std::vector<int> seasons_;
  mutable std::vector<Component> components_;
};
