/*
 * Opens the help from the settings and checks its pages, scrolling and titles, then opens it
 * directly under two languages that fall back to English. The position of the text is taken once
 * at the start and serves as the measure for the drag and the change of page.
 */
#include "features/help/Menu_HelpInterface.h"

#include "Tour.h"
#include "core/GameClient.h"
#include "ui/framework/UISystem.h"

namespace {

using HelpTour = HubTour;

TEST_F(HelpTour, FromTheSettings) {
  Tap("m_pobjMenuButton");
  Tap("settings");
  Tap("help");
  ExpectTop("Menu_Help");
  Read("the attacker begins.\r\n\r\nIn your round");
  Settle();
  Shoot("help");
  const auto& help = *UISystem::FindWindow<Menu_HelpInterface>();
  const Object& text = help.m_objDetailContent->object();
  // Measured inside the help window, so a difference comes from the text moving and not from the
  // window.
  const auto height = [&] { return text.PointIn(help.object()).y; };
  EXPECT_EQ(*help.m_objDetailContent->lineWidth, 710 - 30 - 45);

  const float top = height();
  Drag({160, -200}, {0, 200});
  StepFor(1);
  EXPECT_GT(height(), top + 10);
  Tap("000");  // the page that is open stays where it is
  EXPECT_GT(height(), top + 10);

  Tap("Lasting effects");
  Read("Healing puts ember out");
  EXPECT_EQ(*help.m_objTitle->text, "Lasting effects");
  EXPECT_EQ(help.m_objTitle->alpha(), 1);
  // A new page starts at the top again, whatever the scroll position of the page before.
  EXPECT_NEAR(height(), top, 12);
  const auto rows = help.object().AllBelow<HelpRecord>();
  EXPECT_EQ(rows[0]->m_objButton->position().x, -22);
  EXPECT_EQ(rows[4]->m_objButton->position().x, 0);
  Shoot("help-effects");
  Tap("close");
  ExpectTop("NewMenuSet");
}

TEST_F(HelpTour, IsEnglishInALanguageWithoutPages) {
  for (const char* language : {"thai", "chs"}) {
    GameClient::Instance().m_strLanguage = language;
    // The language is set before a new window is made, so its texts are loaded under that
    // language.
    UISystem::CreateWindow<Menu_HelpInterface>(Menu_HelpInterface::kPath);
    Read("the attacker begins.");
    Back();
  }
}

}  // namespace
