/*
 * Shows the season's rules with a countdown to the fights, and leads to the draft. SetData has to
 * come first: it fills the page and keeps the entry that OnCreateGroup passes on to the draft.
 * When the draft is done, UpdateSchedule goes back to the entry window, which then opens the next
 * stage.
 */
#include "features/arenaking/UIArenakingRule.h"

#include "data/static/Names.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "features/arenaking/draft/UIArenakingGetCard.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/navigation/OpenWindow.h"

void arenaking::Rules::Show(const Json& entry) {
  const Json rule = entry["Rule"];
  m_labelOrder->text = rule["Order"].text();
  m_labelLevel->text = rule["Level"].text();
  m_labelCard->text = rule["Card"].text();
  m_labelCost->text = rule["Cost"].text();
  setRules(rule["Rune"].text(), entry["usableRuneIds"].text());
}

void arenaking::Rules::setRules(const std::string& text, std::string_view runeIds) {
  std::vector<std::string> names;
  for (const std::string& id : Text::Split(runeIds, "_")) {
    names.push_back(NameOfRune(id));
  }
  // The names follow the server's text directly: ids "3_7" add the names of runes 3 and 7 with a
  // comma between them.
  m_labelRune->text = text + Text::Join(names, ", ");
}

void UIArenakingRule::SetData(const Json& entry) {
  m_Data = entry;
  m_rules->Show(entry);
  const int seconds = Narrow(entry["RestTime"].integer());
  m_time->setTime(seconds);
  m_time->SetCallback({this, [this] { ShowStarted(true); }});
  // A RestTime of 0 or less counts as started at once; from 1 second up, the countdown's callback
  // makes the change.
  ShowStarted(seconds < 1);
}

void UIArenakingRule::ShowStarted(bool started) {
  m_time->object().Show(!started);
  m_labelHine1->stringID = started ? "pvpGameNoTimeTitle" : "pvpTimeTips";
  m_labelHine2->stringID = started ? "pvpGameStartTips" : "pvpGameNotStartTips";
}

void UIArenakingRule::OnCreateGroup() {
  OpenWindow(&UIArenakingGetCard::Init, m_Data, false);
}

void UIArenakingRule::UpdateSchedule() {
  // Without the flag, the entry window would go back as well instead of asking for the new stage.
  UIArenakingEnterGame::m_bUpdateSchedule = true;
  UISystem::Backward(this);
}
