// An album of 3,000 cards, of which the player has 2,000: it is opened, filtered and thrown, with every frame
// drawn. None should take more than 16 ms.

#include "CardList.h"
#include "RunningClient.h"
#include "data/static/CardDataBase.h"
#include "features/album/AlbumCells.h"
#include "features/album/AlbumInterface.h"
#include "features/album/Menu_Cards.h"
#include "platform/scene/Input.h"
#include "platform/system/MainThread.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// Of this thread's work: other programs do not count.
class Frames {
 public:
  // The wait comes before the clock starts, while `first` runs inside the timed part of the first
  // frame, so the cost of the click or window opening it stands for is counted with that frame.
  void Step(int count, const std::function<void()>& first = {}) {
    for (int i = 0; i < count; ++i) {
      MainThread::WaitForPost(0.002);
      const double start = ProcessorMs();
      if (i == 0 && first) first();
      Stage::Step(1 / 60.0);
      times_.push_back(ProcessorMs() - start);
    }
  }
  void Report(benchmark::State& state, const std::string& what) {
    // Sorting in place serves all three figures. At least one frame must have been stepped since
    // the last report, since neither the middle nor the last element exists in an empty list.
    std::ranges::sort(times_);
    state.counters[what + ": median"] = times_[times_.size() / 2];
    state.counters[what + ": longest"] = times_.back();
    // upper_bound finds the first time above 16, so a frame of exactly 16.0 ms is not counted.
    state.counters[what + ": over 16"] =
        static_cast<double>(times_.end() - std::ranges::upper_bound(times_, 16.0));
    // The next phase starts from an empty list, which lets one Frames object report opening,
    // filtering and throwing apart.
    times_.clear();
  }

 private:
  std::vector<double> times_;
};

void SetCards(sample::Server& server) {
  const Json cards = Json::Parse(CardList());
  Json owned = Json::Array();
  for (Json card : cards) {
    card.set("SeasonCard", "0");
    // Of the ids 1 to 3000, the 1,000 multiples of 3 are left out. That leaves 2,000 owned cards,
    // the number that the check for "2000/3000" relies on.
    if (card["CardId"].integer() % 3 != 0) owned.push(card["CardId"]);
  }
  const auto answer = [](const char* name, const Json& list) {
    return Json::Object({{"data", Json::Object({{name, list}})}}).dump();
  };
  server.SetAnswer("card.php?do=GetAllCard", answer("Cards", cards));
  server.SetAnswer("card.php?do=GetUserCardIds", answer("CardIds", owned));
}

void AnAlbumOfThousands(benchmark::State& state) {
  RunningClient client(1280, 720);
  SetCards(client.server());
  bool tables = false;
  // The callback writes to a local variable, which is still there because the loop below does not
  // end before the callback has run.
  CardDataBase::Instance().Refresh({Forever, [&](const auto&) { tables = true; }});
  while (!tables) Frames().Step(60);

  for (auto _ : state) {
    Frames frames;
    Ref<Menu_Cards> cards;
    frames.Step(90, [&] { cards = OpenWindow<AlbumInterface>()->m_cards.get(); });
    frames.Report(state, "open");
    if (*cards->m_labCount->text != "2000/3000") state.SkipWithError("the album lists other cards");

    for (int race : {1, 2, 3, 4, 5, 6, 0}) {
      frames.Step(30, [&] { cards->OnClickRaceClass(); });
      frames.Step(30, [&] { UISystem::FindMessageBox<SelectGroup>()->OnSelectGroupClickElement(race); });
    }
    frames.Report(state, "filter");

    for (int thrown = 0; thrown < 20; ++thrown) {
      // Six moves of 70 carry the pointer from y = -260 to y = 160, one move per frame. The
      // release and the 15 frames after it are timed as well.
      Input::Press({0, -260}, 1);
      for (int i = 1; i <= 6; ++i)
        frames.Step(1, [&] { Input::Move({0, -260 + 70.f * static_cast<float>(i)}, 1); });
      frames.Step(15, [] { Input::Release(1); });
    }
    frames.Report(state, "throw");
    // Both counters have to be read before the window is closed below.
    state.counters["scrolled"] = cards->m_virtualList->scrollOffset();
    state.counters["views"] = static_cast<double>(cards->object().AllBelow<CardElementSingle>().size());

    // The first time, the window's own pictures have still to be painted.
    Frames().Step(90, [] { UISystem::Backward(UISystem::TopWindow()); });
    // The frames that closed the window went to a temporary Frames, so this report holds the
    // reopening alone.
    frames.Step(90, [] { OpenWindow<AlbumInterface>(); });
    frames.Report(state, "open again");
  }
}
BENCHMARK(AnAlbumOfThousands)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
