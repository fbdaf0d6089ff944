/*
 * Loads how far the player has come in the dungeon and shows it as labels, a marker for the person
 * and a column of marks, one for ten floors. A sweep is asked of the server first, then played as
 * a climb, then its result is shown and Load runs again. The result waits in m_JsSweep during the
 * climb, so that either the end of the climb or the closing of the window can show it, whichever
 * comes first.
 */
#include "features/dungeon/DungeonMain.h"

#include <ranges>

#include "features/dungeon/DungeonBattle.h"
#include "features/dungeon/DungeonLists.h"
#include "features/dungeon/ShowSweepResult.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/effects/PlayEffect.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

Task<> AniFloor::Play() {
  constexpr int kLedges = 19;
  // At the default speed of 320 the way of 1920 takes six seconds. The last ledge lies at -104 *
  // 18 = -1872 and comes into reach at height 1802, so the climber gets there before the end.
  constexpr float kWay = 1920, kStep = 104;
  std::vector<Object*> ledges;
  for (int i = 0; i < kLedges; ++i) {
    ledges.push_back(&m_ledge->Create(m_objFloors));
    ledges.back()->SetPosition({i % 2 ? 110.f : -110.f, -kStep * static_cast<float>(i)});
  }
  std::size_t reached = 0;
  m_objperson->SetPosition(ledges[0]->position());
  const double start = Time::Real();
  // The height is worked out from the time passed, not added up by frames, so the climb lasts
  // equally long at any frame rate. The speed must be above zero for the loop to end.
  for (float height = 0; height < kWay; height = static_cast<float>(Time::Real() - start) * m_fSpeed) {
    m_objFloors->SetPosition({0, height});
    // At most one ledge is climbed in a frame. Ledge 1 lies at -104 and is reached once the height
    // is 34, as 34 - 104 = -70.
    if (reached + 1 < ledges.size() && height + ledges[reached + 1]->position().y >= m_fThreashold) {
      m_objperson->SetPosition(ledges[++reached]->position());
      PlayEffect("LegionBattle/fx_legionbattle_enter", *m_objperson, {0, 30}, 0.5f);
    }
    co_await NextFrame();
  }
}

int DungeonMain::FloorNumber(const Json& told, int otherwise) {
  // The clamp works on 64 bits, before the cast, so a huge number cannot overflow the int.
  return static_cast<int>(std::clamp<std::int64_t>(told.integer(otherwise), 0, 1'000'000));
}

std::string_view DungeonMain::MarkOf(int segment, int floor) {
  // For floor 37, segments 0 to 2 get "002", segment 3 gets "003", segments 4 to 10 get "004" and
  // later ones nothing. From floor 100 on, nothing above the current segment is marked.
  if (segment <= floor / 10) return segment < floor / 10 ? "002" : "003";
  return floor <= 99 && segment <= 10 ? "004" : "";
}

void DungeonMain::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

Task<> DungeonMain::Load() {
  const auto answer = co_await AskToOpen(this, "dungeon.php?do=GetUserDungeon");
  const Json mine = answer["UserDungeon"];
  // This also gives the buttons back after a sweep, since OnClickSweep ends with Load.
  ShowSweeping(false);
  const bool sweep = mine["RaidsLayer"].integer() >= 1 && mine["RaidsStatus"].text() == "0";
  m_objBtnSweep->object().Show(sweep);
  m_objBtnBattle->object().Show(!sweep);

  const int top = FloorNumber(answer["MaxLayer"], kUsualTop);
  cleared_ = FloorNumber(mine["CurrentLayer"]);
  const int next = std::min(cleared_ + 1, top);
  m_labelCurFloor->text = next;
  m_labelCurFloor->Show(cleared_ < top);
  m_strlabel1->Format({std::to_string(next)});
  m_strlabel2->Format({std::to_string(next + 1)});
  m_strlabel2->object().Show(next < top);
  m_spritePerson->SetPosition((cleared_ < top ? m_PersonParent1 : m_PersonParent2)->position());
  // With a top of 120 and 119 cleared, next is 120, whose segment 12 has no mark. Passing 119
  // keeps "003" on segment 11, the last one, until the top floor is cleared too.
  ShowMarks(top, next == top ? cleared_ : next);
}

void DungeonMain::ShowMarks(int top, int floor) {
  constexpr int kFloors = 10, kMostMarks = 16;  // floors to a mark
  constexpr float kHeight = 504;
  // Rounds up, so 120 floors give 12 marks of height 42 and 121 give 13. The lower bound of 1
  // keeps the division below from meeting zero.
  const int marks = std::clamp((top + kFloors - 1) / kFloors, 1, kMostMarks);
  m_gridFloors->cell = Vec2{0, kHeight / static_cast<float>(marks)};
  FillGrid(m_gridFloors, m_floorMark, std::views::iota(0, marks), [floor](Sprite& sprite, int segment) {
    if (const std::string_view mark = MarkOf(segment, floor); !mark.empty()) sprite.sprite = mark;
  });
}

void DungeonMain::ShowSweeping(bool sweeping) {
  m_objFloorInfo->Show(!sweeping);
  for (Button* button : {m_objBtnSweep.get(), m_objBtnBattle.get(), m_objBtnHistory.get()})
    button->interactable = !sweeping;
}

Task<> DungeonMain::OnClickSweep() {
  const auto answer = co_await Act(this, "dungeon.php?do=Sweep", {}, ShowSweepResult::Book);
  if (!answer) co_return;
  // Kept before the climb starts, so that OnClickClose finds it at any moment of the animation.
  m_JsSweep = answer.Data();
  ShowSweeping(true);
  const Ref<AniFloor> climb = &m_animation->Create<AniFloor>(&object());
  co_await climb->Play();
  climb->object().Destroy();
  AniOver();
  Load();
}

void DungeonMain::AniOver() {
  // The exchange empties m_JsSweep before the box opens, so a second call finds nothing and the
  // result is shown once.
  if (m_JsSweep) ShowSweepResult::Show(std::exchange(m_JsSweep, {}));
}

void DungeonMain::OnClickBattle() {
  OpenWindow<DungeonBattle>();
}
void DungeonMain::OnClickRank() {
  OpenWindow(&DungeonTodayRank::SetFloor, cleared_);
}
void DungeonMain::OnClickClose() {
  UISystem::Backward(this);
  AniOver();  // who does not watch the sweep to its end is still told
}
