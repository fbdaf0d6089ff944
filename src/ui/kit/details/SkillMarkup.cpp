/*
 * Builds the HTML for descriptions of skills, with links of the form "card:id" and "skill:id".
 * Describe adds the note first and replaces the placeholder for a card afterwards, so the note may
 * contain it too.
 */
#include "ui/kit/details/SkillMarkup.h"

#include <fmt/format.h>

#include "data/static/CardDataBase.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"

namespace {
constexpr std::string_view kExtraCard = "ExtraCard";
constexpr int kFirstContract = 10000;
}  // namespace

std::string skill_markup::CardLink(std::string_view cardId) {
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId);
  if (!card) return "????";
  return fmt::format(R"(<a href="card:{}"><u>{}</u></a>)", cardId, card->CardName());
}

std::string skill_markup::SkillLinks(std::string_view ids) {
  std::string links;
  for (const std::string& id : Text::Split(ids, "_")) {
    if (id.empty() || id == "0") continue;
    const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
    links += fmt::format(R"(<a href="skill:{}"><u>{}</u></a>&nbsp;)", id, skill ? skill->Name() : "????");
  }
  return links;
}

std::string skill_markup::Describe(const SkillData& skill, std::string description, std::string_view cardId) {
  if (const std::string note = skill.DescExtra(); !note.empty()) {
    description +=
        fmt::format(R"(<p/><p align="{}"><font size="18" color="#aaaaaa">{}{}</font></p>)",
                    description.empty() ? "left" : "right", description.empty() ? "" : "— — ", note);
  }
  if (description.find(kExtraCard) == description.npos) return description;
  // Contract "10023" names card "23". An id that is no number counts as 0 and gives "-10000",
  // which CardLink looks up like any other.
  const auto named = Text::Whole(cardId).value_or(0) - kFirstContract;
  return Text::Replace(description, kExtraCard, CardLink(std::to_string(named)));
}
