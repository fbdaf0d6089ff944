/*
 * Loads the help pages of the player's language, lists their titles and shows one page at a time.
 * The first row and a tapped row both go through ShowContent, which moves the highlight and fades
 * the old text out; TurnPage then puts in the new text and fades it in.
 */
#include "features/help/Menu_HelpInterface.h"

#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "core/ResourceSystem.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr Vec3 m_vecUnSelPos{-22, 0, 0};
constexpr double kSlide = 0.2, kFade = 0.1;
constexpr float kRightMargin = 45;

}  // namespace

void HelpRecord::Init(const Json& entry) {
  // An entry is a pair: the title first, then the text.
  m_objRecordName->text = entry[0].text();
  Content = entry[1].text();
}

void HelpRecord::Select(bool selected) {
  Tween::Alpha(m_objHighlight, selected ? 1 : 0, kSlide).ease(Ease::InOutQuad);
  Tween::Position(m_objButton, selected ? Vec3{} : m_vecUnSelPos, kSlide).ease(Ease::InOutQuad);
}

void HelpRecord::OnClickRecord() {
  object().GetAbove<Menu_HelpInterface>()->ShowContent(*this);
}

void Menu_HelpInterface::OnLoad(Navigation&) {
  Fill();
}

Task<> Menu_HelpInterface::Fill() {
  auto file = co_await ResourceSystem::LoadAsync<TextAsset>(
      fmt::format("Localization/{0}/help_{0}", LanguageSystem::lang()));
  // English stands in when the language has no file. If that is absent too, or holds no list of
  // pages, the window stays empty.
  if (!file) file = co_await ResourceSystem::LoadAsync<TextAsset>("Localization/en/help_en");
  const Json pages = file ? Json::TryParse(file->text)["name"] : Json();
  if (!pages.isArray()) co_return;
  FillGrid(m_objListGrids, m_objRecordPrefab, pages, [this](HelpRecord& row, const Json& page, int index) {
    // The row must be filled first, since TurnPage reads the title and text from it.
    row.Init(page);
    if (index == 0) ShowContent(row);
  });
}

void Menu_HelpInterface::ShowContent(HelpRecord& row) {
  if (m_selRecord == &row) return;
  if (m_selRecord) m_selRecord->Select(false);
  m_selRecord = &row;
  row.Select(true);
  // The text changes once it is invisible. TurnPage reads m_selRecord at that moment, so after
  // quick taps the last chosen page appears.
  FadeText(0).then({this, &Menu_HelpInterface::TurnPage});
}

void Menu_HelpInterface::TurnPage() {
  m_objTitle->text = *m_selRecord->m_objRecordName->text;
  // Doubling each line break leaves an empty line between paragraphs.
  m_objDetailContent->text = Text::Replace(m_selRecord->Content, "\r\n", "\r\n\r\n");
  FadeText(1);
  GameClient::NextTick({this, &Menu_HelpInterface::ResetContentPos});
}

Tween Menu_HelpInterface::FadeText(float alpha) {
  // Both fades start together and last equally long, so waiting for the title's covers the text's
  // too.
  Tween::Alpha(m_objDetailContent, alpha, kFade).ease(Ease::InOutQuad);
  return Tween::Alpha(m_objTitle, alpha, kFade).ease(Ease::InOutQuad);
}

void Menu_HelpInterface::ResetContentPos() {
  m_objDetailContent->object().GetAbove<ScrollPanel>()->ResetPosition();
}

void Menu_HelpInterface::Frame() {
  UIWindow::Frame();
  // Goes on only when the width differs from the last frame's. The stored width starts at 0, so
  // the first frame sets the line width as well.
  if (std::exchange(m_nWidthRecord, UISystem::Width()) == UISystem::Width()) return;
  GameClient::NextTick({this, [this] {
                          const float left = m_objDetailContent->object().position().x;
                          // A background 800 wide with the text starting at 100 gives lines of 800
                          // - 100 - 45 = 655.
                          m_objDetailContent->lineWidth =
                              std::trunc(m_objContentBackground->size().x - left - kRightMargin);
                        }});
}
