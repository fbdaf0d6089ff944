/*
 * Shows a step as a scene and turns the player's tap into an action. Init fills the texts and
 * builds a button for each numbered choice; a button keeps its number and next step and passes
 * both to Choose on the window above it. Choose starts a handle if the next step has one, and
 * otherwise sends the choice through the map. The window owns that handle, which must outlive the
 * card selection it opens.
 */
#include "features/evilwave/events/EvilWaveSelectEvent.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "net/Loading.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/Verbatim.h"

using Handle = EvilWaveEventHandleBase;

Task<> EvilWaveEventSelectButton::Init(std::int64_t key, std::string choice, std::int64_t cost) {
  std::vector<std::string> parts = Text::Split(choice, "_");
  // A shorter text gets empty parts here, so that parts[1] and parts[4] can be read whatever
  // arrives.
  parts.resize(5);
  index = key;
  title->text = parts[1];
  // "meditate&1" gives "meditate". Without an "&" find returns npos, and substr then takes the
  // whole part.
  NextStep = parts[4].substr(0, parts[4].find('&'));
  // Building the button is enough to set this, pressed or not; the map's OnRefresh then asks the
  // server.
  if (NextStep == Handle::step_nextMap) evilwave::Run().isRefresh = true;
  m_cost = NextStep.find(Handle::step_meditate) != NextStep.npos ||
           NextStep.find(Handle::step_revert) != NextStep.npos;
  consCount->text = std::to_string(cost);

  auto picture =
      ImgLoader::ShowWeb(*bgTexture, evilwave::PictureAddress("Choose", "SelectEventButton_" + parts[0]));
  // A picture that is already there needs no loading sign.
  if (picture.done()) co_return;
  const Loading loading(this);
  co_await picture;
}

void EvilWaveEventSelectButton::OnClickChoice() {
  object().GetAbove<EvilWaveSelectEvent>()->Choose(index, NextStep);
}

void EvilWaveSelectEvent::LoadAnew() {
  EvilWaveMap::ReturnAnew();
}

void EvilWaveSelectEvent::Init(const Json& block) {
  m_SectionData = block;
  const Json step = block["stepInfo"];
  const std::string player = Verbatim(UserData::Info()->NickName()), type = step["StepType"].text();
  RoleLabel->text = Text::Replace(step["StepName"].text(), "<PlayerID>", player);
  ExplainLabel->text = Text::Replace(step["StepDialogue"].text(), "<PlayerID>", player);
  ImgLoader::ShowWeb(*BgTexture,
                     evilwave::PictureAddress("Role", "SelectEventBg_" + step["StepPerson"].text()));
  TitleLabel->text = evilwave::Run().LastBuildingName;
  TitleSprite->sprite = type == "1" || type == "3" || type == "4" ? "juqing_icon" : "gift";
  ShowChoices(step);
  ButtonsGrid->ShowStart();
}

void EvilWaveSelectEvent::ReInitButton() {
  ShowChoices(evilwave::Centre().CurrentSectionData.Data["stepInfo"]);
}

void EvilWaveSelectEvent::ShowChoices(const Json& step) {
  const auto choices = evilwave::Numbered(step["choose"]);
  // Three or more choices stand closer together, at 165 instead of 200.
  ButtonsGrid->cell = Vec2{choices.size() <= 2 ? 200.f : 165.f, 0};
  FillGrid(ButtonsGrid, EventButton, choices,
           [&](EvilWaveEventSelectButton& button, const std::pair<std::int64_t, Json>& choice) {
             button.Init(choice.first, choice.second.text(), step["NeedCoins"].integer());
           });
}

void EvilWaveSelectEvent::Choose(std::int64_t key, std::string_view nextStep) {
  if (UISystem::inLoading()) return;
  Form form = evilwave::StepForm(m_SectionData);
  form.Add("ChooseId", key);
  // This destroys the handle of the previous choice. A plain choice leaves null here and goes
  // straight to the map.
  currentEventHandle = Handle::GetEventHandle(nextStep);
  if (currentEventHandle) return currentEventHandle->DoHandle(*this, form, m_SectionData);
  EvilWaveMap::Instance->DoActionOperation(form);
}

void EvilWaveSelectEvent::OnClickClose() {
  EvilWaveMap::Return();
}
