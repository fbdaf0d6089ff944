/*
 * Fills the dialogs of the guides' steps and passes a tap on to the callback that ends the step.
 * The base class fits the box, holds the dialog at its depth and keeps note of when it appeared;
 * the others add speakers, a growing background or nothing but the text of the step. Guide sets
 * stepId before Init and the callback after it.
 */
#include "features/tutorial/dialogs/StepDialog.h"

#include <cmath>

#include "account/login/AppVersionCheckController.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "features/hub/Offers.h"
#include "features/tutorial/GuideSystem.h"
#include "features/tutorial/dialogs/Box.h"
#include "ui/framework/UISystem.h"

void StepDialog::Init(const Dialogue& dialogue) {
  SetInited(true);
  data = dialogue;
  if (auto* box = object().GetBelow<tutorial::Box>()) box->Init();
  if (stepId != "1" || GameClient::Instance().ConsoleMode()) return;
  if (auto* hub = dynamic_cast<MainInterface*>(UISystem::RootWindow())) hub->ClosePanels();
}

void StepDialog::OnClick() {
  constexpr double kAppearing = 0.25;  // seconds
  // A tap in the first quarter of a second is dropped, as it may have been meant for what was
  // there before. The callback is copied because it may destroy this dialog while it runs.
  if (Time::Real() - shownAt_ >= kAppearing) Callback<int>{m_pfunCallback}(1);
}

// Most boxes lie behind it, where no touch would reach them.
void StepDialog::LateFrame() {
  const bool makesWay = UISystem::TopMessageBox() || AppVersionCheckController::isOffering();
  const float depth = makesWay ? kHiddenDepth : static_cast<float>(Layer_Dialogue);
  // Without this the time would be set anew in each frame, and no tap would ever count. A dialog
  // that comes back from hiding does start its quarter of a second again.
  if (object().position().z == depth) return;
  object().SetPosition({0, 0, depth});
  shownAt_ = Time::Real();
}

void StepDialog::ShowText(StringIDLabel& label) const {
  if (!data.strId.empty()) label.stringID = data.strId;
  // Comes second, so a given text wins over a text id.
  if (!data.content.empty()) label.SetText(data.content);
}

void StepDialog::NoteStrengthSteps(int before) const {
  // True only for guide 3 below the given step: with 7, step 6 sets it and step 7 clears it. A
  // dialog of another guide clears it, too.
  GuideSystem::StrengthSteps = data.guideId == 3 && data.stepId < before;
}

void White_Dialog::Init(const Dialogue& dialogue) {
  StepDialog::Init(dialogue);
  ShowText(*m_labContent);
  NoteStrengthSteps(7);
  ShowSpeaker(0, data.leftPerson, data.leftName);
  ShowSpeaker(1, data.rightPerson, data.rightName);
}

// Picture and name are taken by value, since they are used across the wait for the picture.
Task<> White_Dialog::ShowSpeaker(std::size_t side, std::string picture, std::string name) {
  Texture& portrait = *m_portraits[side];
  portrait.Hide();
  m_namePlates[side]->Hide();
  if (picture.empty()) co_return;
  m_names[side]->text = std::move(name);
  portrait.SetPicture(co_await ResourceSystem::LoadAsync<Picture>("Imgs/GuideTex/" + picture));
  portrait.Show();
  m_namePlates[side]->Show();
  TweenAlpha& fade = *portrait.object().Get<TweenAlpha>();
  fade.Reset();
  fade.Play();
}

void White_Dialog::Frame() {
  // A background 600 wide with the label at 40 gives lines of 550.
  m_labContent->label().lineWidth =
      std::trunc(m_sprBackground->size().x - m_labContent->object().position().x - 10);
}

void GuideContent::Init(const Dialogue& dialogue) {
  StepDialog::Init(dialogue);
  if (!m_labDescribe) return;
  ShowText(*m_labDescribe);
  if (m_background) GameClient::NextTick({this, &GuideContent::FitBackground});
}

void GuideContent::FitBackground() {
  const Vec2 size = m_background->size();
  // Content 100 high on a background of 200 lacks 2 * 100 + 50 - 200 = 50. The background grows to
  // 250 and the content moves up by 25.
  const float more = 2 * BoundsOf(*m_content, *m_content).height() + 50 - size.y;
  if (more < 0) return;
  m_background->SetSize({size.x, size.y + more});
  m_content->SetPosition(m_content->position() + Vec3(0, more / 2));
}

void Blank_Dialog::Init(const Dialogue& dialogue) {
  StepDialog::Init(dialogue);
  NoteStrengthSteps(8);
}
