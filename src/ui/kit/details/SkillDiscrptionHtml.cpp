/*
 * Sets up the HtmlLabel beside it and compiles its text in one of two sizes, then passes on clicks
 * on its links.
 */
#include "ui/kit/details/SkillDiscrptionHtml.h"

#include "ui/kit/details/CardRuneDetailsBox.h"

void SkillDiscrptionHtml::Compile(std::string_view description, int size) {
  label().fontSize = size;
  label().html = description;
  label().Process();
}

void SkillDiscrptionHtml::ShowLarge(std::string_view description) {
  Compile(description, 24);
  // The pieces are gone through after Compile, once the label has processed its text.
  for (Object* piece : object().children()) {
    if (auto* letters = piece->Get<Label>()) letters->marks = true;  // old texts colour words in brackets
  }
}

void SkillDiscrptionHtml::Show(std::string_view description, Color color) {
  // The colour has to be set before Compile processes the text.
  label().m_FontColor = color;
  Compile(description, 21);
}

void SkillDiscrptionHtml::onLinkClicked(HtmlLinkText& link) {
  if (!object().CallAbove("OnLinkClicked", link.linkText)) CardRuneDetailsBox::Open(link.linkText);
}
