/*
 * Plays queued story lines one after another in the guide's dialog. Add fills the queue; Show
 * takes the front line, opens its dialog and gives that dialog a callback which calls Show again.
 * When the queue is empty, or a dialog can't be made, the caller's callback gets 1. The queue and
 * the open layer are kept per player in StoryLines, which Talking reads too.
 */
#include "features/tutorial/DialogueShowController.h"

#include <deque>

#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tutorial/dialogs/StepDialog.h"
#include "ui/framework/UISystem.h"

namespace {

struct StoryLines : PerPlayer<StoryLines> {
  std::deque<Dialogue> m_queDialogues;
  Ref<Object> m_pobjDialogueLayer;
  bool opening = false;  // the next line's dialog is on its way
};

}  // namespace

void DialogueShowController::Add(const Json& lines) {
  if (!lines.isArray()) return;
  for (const Json line : lines) {
    std::string picture = line["Icon"].text(), name = line["NPC"].text();
    if (name == "player_name") {
      picture.insert(0, UserData::Info()->Sex() != 0 ? "f_" : "m_");
      name = UserData::Info()->NickName();
    }
    Dialogue said{.content = line["Dialogue"].text()};
    const bool left = line["Orientations"].integer() == 1;
    (left ? said.leftPerson : said.rightPerson) = std::move(picture);
    (left ? said.leftName : said.rightName) = std::move(name);
    Add(std::move(said));
  }
}

void DialogueShowController::Add(Dialogue line) {
  StoryLines::Instance().m_queDialogues.push_back(std::move(line));
}

void DialogueShowController::Show(Callback<int> shown) {
  StoryLines& story = StoryLines::Instance();
  if (story.m_pobjDialogueLayer) UISystem::DestroyGuideDialog();
  if (story.m_queDialogues.empty()) return shown(1);

  // The line is copied into the closure, since it leaves the queue before the dialog is made.
  auto say = [&story, shown, line = story.m_queDialogues.front()](Object* made) {
    story.opening = false;
    if (!made) {
      story.m_queDialogues.clear();  // they belong to this moment, and to no later stage
      return shown(1);
    }
    story.m_pobjDialogueLayer = made;
    StepDialog& dialog = *made->Get<StepDialog>();
    dialog.Init(line);
    dialog.SetCallback({&story, [shown](int) { Show(shown); }});
  };
  story.m_queDialogues.pop_front();
  // Set before the request, so that a callback which runs at once can still clear it.
  story.opening = true;
  UISystem::CreateDialogGuideBox("Guide/White_Dialog", {&story, std::move(say)});
}

bool DialogueShowController::Talking() {
  return StoryLines::Instance().opening || StoryLines::Instance().m_pobjDialogueLayer;
}
