/*
 * Splits a skill's description into parts on first use and renders them as coloured rich text for
 * a season. A part that names another skill is judged by that skill's seasons, looked up in
 * SkillDataBase, so the question may pass through several skills. The parsed parts are mutable
 * state behind const methods, and rendering reads whichever were parsed last.
 */
#include "data/static/SkillData.h"

#include <fmt/format.h>

#include <algorithm>

#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"

const std::vector<int>& SkillData::Seasons() const {
  Parse();
  return seasons_;
}

void SkillData::Parse() const {
  if (std::exchange(parsed_, true)) return;
  for (const std::string& season : Text::Split(Record::Text("Season"), ",")) {
    // Entries that are not whole numbers are skipped.
    if (const auto number = Text::Whole(season)) seasons_.push_back(static_cast<int>(*number));
  }
  ParseComponents(Has("DescSeason") ? DescSeason() : DescNew());
}

// Parts are separated by "&&"; "901::Heals 30" is a part of the skill 901.
void SkillData::ParseComponents(std::string_view description) const {
  components_.clear();
  for (const std::string& part : Text::Split(description, "&&")) {
    const std::string_view text = Text::Trim(part);
    if (text.empty()) continue;
    std::vector<std::string> pieces = Text::Pieces(text, "::");
    Component component{.descSpan = std::string(text)};
    if (pieces.size() > 1) {
      component = {.spellId = std::string(Text::Trim(pieces[0])),
                   .descSpan = std::string(Text::Trim(pieces[1]))};
      component.spell = SkillDataBase::Instance().GetSkillData(component.spellId);
      // A skill that names itself falls back to its own seasons; through asking_ it would answer
      // false.
      if (component.spell == this) component.spell = nullptr;
    }
    components_.push_back(std::move(component));
  }
}

// Does not parse by itself: seasons_ is filled only after Parse.
bool SkillData::isSeasonFieldContains(int season) const {
  return std::ranges::find(seasons_, season) != seasons_.end();
}

bool SkillData::IsEnableInSeason(int season) const {
  if (asking_) return false;  // skills that name each other
  Parse();
  asking_ = true;
  // One active part is enough, and a skill without parts is active in no season.
  const bool enabled = std::ranges::any_of(components_, [&](const Component& part) {
    return part.spell ? part.spell->IsEnableInSeason(season) : isSeasonFieldContains(season);
  });
  asking_ = false;
  return enabled;
}

std::string SkillData::GetFullDesc(int seasonGlobal, int seasonSpecific, bool specialMode) const {
  Parse();
  if (seasonSpecific > 0 && specialMode) return Render(Style::Special, seasonSpecific);
  // A specific season of 0 means none: (5, 0, true) renders the common style for season 5.
  return Render(Style::Common, seasonSpecific ? seasonSpecific : seasonGlobal);
}

std::string SkillData::New_GetEntryDesc(int seasonGlobal, bool isDetails) const {
  // Must come first: it sets parsed_, so the season checks in Render cannot parse again and
  // overwrite the parts chosen below.
  Parse();
  ParseComponents(isDetails ? DescSeason() : SimpleDesc());
  return Render(Style::Common, seasonGlobal);
}

std::string SkillData::Render(Style style, int season) const {
  constexpr std::string_view kSeasonal = "#6fdfff", kPlain = "#ffffff", kInactive = "#5a5a5a";
  std::vector<std::string> parts;
  for (const Component& part : components_) {
    const SkillData& spell = part.spell ? *part.spell : *this;
    std::string text = part.descSpan;
    std::string_view color = kInactive;
    if (spell.IsEnableInSeason(season)) {
      color = season ? kSeasonal : kPlain;
    } else if (style == Style::Special) {
      text = Text::Replace(Text::Replace(text, "<a href=", "<i href="), "</a>", "</i>");
    } else if (spell.IsEnableInSeason(0)) {
      // In the common style, a part that is inactive now but active in season 0 stays white
      // instead of grey.
      color = kPlain;
    }
    // The server writes every brace twice.
    text = Text::Replace(Text::Replace(text, "{{", "{"), "}}", "}");
    parts.push_back(fmt::format("<font color=\"{}\">{}</font>", color, text));
  }
  return Text::Join(parts, "<br>");
}
