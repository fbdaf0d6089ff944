/*
 * Runs a draw from the purchase to the receipt of its results, paced by the cues of the scene's
 * clip. Draw resets the scene, buys, and fills the result cells while they are hidden. Holding and
 * releasing the chest moves the clip on, and its cues send out lights, grow the cells and lead to
 * ShowResult, directly or after the rarest cards are presented. With skipAnimation_ set, Draw
 * calls ShowResult at once. After receiving, the window goes back or calls Draw again with the
 * same pool type and draw.
 */
#include "features/gacha/pray/PrayDrawCard.h"

#include "core/AudioSystem.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "features/gacha/PrayData.h"
#include "net/Ask.h"
#include "platform/motion/Tween.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"

using gacha::Goods;

namespace {

// The clips of the chest.
constexpr std::string_view kWaiting = "loop", kCharging = "show3", kCharged = "loop(xunhuan)",
                           kOpening = "kaixiang";
constexpr double kChargeSeconds = 5.1;
constexpr int kTrackOfOne = 2;  // a single result flies along the middle one

// The rarest cards, which are presented one by one.
std::vector<Goods> Rarest(const gacha::Decomposition& results) {
  std::vector<Goods> cards;
  for (std::size_t i = 0; i < results.size(); ++i) {
    const Goods& goods = results.goods(i);
    // PresentRarest passes goods.card() on to another window, so goods without one are left out.
    // The "buttons" cue tests this same list, so such goods do not hold the results back either.
    if (goods.rarity() == Goods::ur && goods.isCard() && goods.card()) cards.push_back(goods);
  }
  return cards;
}

}  // namespace

void PrayTrack::Play(std::int64_t rarity, Vec3 to) {
  constexpr Color kColors[gacha::kRarities] = {{1, 0.62f, 0.87f, 1},
                                               {0.97f, 0.8f, 0.38f, 1},
                                               {0.72f, 0.55f, 1, 1},
                                               {0.45f, 0.72f, 1, 1},
                                               {0.8f, 0.84f, 0.86f, 1}};
  // Clamping keeps the index inside the table for an unexpected rarity: one beyond n takes the
  // colour of n.
  const std::int64_t index = std::clamp<std::int64_t>(rarity, Goods::ur, Goods::n) - 1;
  for (const Ref<Widget>& part : m_tinted) part->color = kColors[index];
  m_glow->Show(rarity <= Goods::sr);
  // The light lives as long as its half-second flight, and the end of the tween destroys its
  // object.
  Tween::Position(object(), to, 0.5).ease(Ease::OutQuad).then({this, [this] { object().Destroy(); }});
}

void PrayChestArea::OnPress(bool down) {
  // Without a PrayDrawCard above it, the area ignores the touch.
  if (auto* scene = object().GetAbove<PrayDrawCard>())
    down ? scene->OnPressDrawCard() : scene->OnReleaseDrawCard();
}

// Drawing

void PrayDrawCard::OnLoad(Navigation&) {
  AudioSystem::Stop();
  m_audio->volume = AudioSystem::BGMVolume();
  // Not awaited: the result items read the album for their tex_new mark and leave the mark off
  // while there is none.
  UserData::RequestUserCardAlbum();
}

void PrayDrawCard::Init(std::string poolType, gacha::Draw draw, bool skipAnimation) {
  drawType_ = std::move(poolType);
  draw_ = draw;
  skipAnimation_ = skipAnimation;
  Draw();
}

Task<> PrayDrawCard::Draw() {
  ResetScene();
  GameServer::Response answer;
  // The purchase is sent only after NeedDefaults has succeeded. Otherwise answer stays as
  // constructed, and the check below decides what happens.
  if (co_await PrayData::Instance().NeedDefaults()) {
    const Form form{{"TenTimesBatch", draw_ == gacha::Draw::Ten ? 1 : 0}, {"Type", drawType_}};
    answer = co_await Act(
        GameServer::Request("Inori.php?do=BuyPackage", form, Asker::Actor),
        [] { UserData::RequestUserInfo(); }, this);
  }
  if (!answer) {
    UISystem::Backward(this);
    co_return;
  }
  // PrayResult raises this shared flag when earlier results could not be loaded or were refused. A
  // purchase that went through clears it.
  PrayData::Instance().pendingFailed = false;
  // Taken from the answer, not from draw_: the button's place, the music and the price of the next
  // ten all follow what the server says was bought.
  isTen_ = answer.Body["isTenTimesBatch"].flag();
  m_receive->SetPosition({isTen_ ? -170.f : 0.f, -250, 0});
  m_results->Fill(answer.Data());
  // Grow skips cells that are shown, so they must start hidden to be revealed by it.
  for (const auto& cell : m_results->cells()) cell->object().Hide();
  // ResetScene has hidden this, so the chest can be held only once the results are paid for and
  // filled in.
  m_pobjContinueBtn->Show();
  if (skipAnimation_) {
    for (Object* part : {m_pobjContinueBtn.get(), m_texTips[0].get(), m_animation.get()}) part->Hide();
    m_background->Show();
    ShowResult();
  }
  if (isTen_) ShowContinuePrice();
}

Task<> PrayDrawCard::ShowContinuePrice() {
  const auto answer = co_await GameServer::Request("Inori.php?do=GetInoriInfo");
  const Json pool = gacha::FindPool(answer.Data(), drawType_);
  // A pool of another type ends the task here. priced_ then stays false and the continue button
  // stays hidden.
  if (pool["Type"].text() != drawType_) co_return;
  // This has to come first, because the payment below is worked out from the corrected user info.
  UserData::Info()->Correct(answer);
  const auto payment = gacha::PaymentFor(pool, *UserData::Info(), gacha::Draw::Ten);
  Common::LoadPropImg(payment.picture, m_texPrice);
  m_labPrice->Show(payment.price, payment.purse);
  priced_ = true;
  // Price and results can arrive in either order, and the later one shows the button: here if
  // m_receive is already up, or in ShowResult if priced_ is already set.
  m_continue->Show(m_receive->shown());
}

void PrayDrawCard::ResetScene() {
  CancelAll();
  // Each round needs its price anew: until ShowContinuePrice sets this again, ShowResult keeps the
  // continue button hidden.
  priced_ = false;
  m_results->Fill({});
  for (Object* part : {m_background.get(), m_receive.get(), m_continue.get(), m_results->m_tools.get(),
                       m_texTips[1].get(), m_pobjContinueBtn.get()})
    part->Hide();
  m_animation->Show();
  m_texTips[0]->Show();
  // The scene stands still until a press sets the speed to 1, so none of its cues run ahead of the
  // player.
  m_scene->speed = 0;
  m_scene->Play("ui_chouka_001");
  m_chest->Play(kWaiting);
  PrayMusic("default");
}

// The chest

void PrayDrawCard::OnPressDrawCard() {
  m_texTips[0]->Hide();
  m_texTips[1]->Show();
  m_chest->Play(kCharging);
  m_scene->speed = 1;
  // A chest held this long changes to its charged loop and the scene pauses, until OpenChest sets
  // it going again.
  After(kChargeSeconds, [this] {
    m_chest->Play(kCharged);
    m_scene->speed = 0;
  });
}

void PrayDrawCard::OnReleaseDrawCard() {
  // The second tip is up only between a press and its release, so a release without a press does
  // nothing.
  if (!m_texTips[1]->shown()) return;
  m_texTips[1]->Hide();
  m_pobjContinueBtn->Hide();
  if (m_chest->current() == kCharged) return OpenChest();
  // An early release waits the full time again, counted from the release: pressed at 0 and let go
  // after 2 seconds, the chest opens at 7.1 seconds.
  After(kChargeSeconds, [this] { OpenChest(); });
}

void PrayDrawCard::OpenChest() {
  m_chest->Play(kOpening);
  m_scene->speed = 1;
}

// The scene's clip

std::optional<std::size_t> PrayDrawCard::OnTrack(int track) const {
  const int results = static_cast<int>(m_results->cells().size());
  // With one result, track 2 gives index 0, while track 1 gives -1 and track 3 gives 1, both out
  // of range. With ten, track 3 is simply result 3. Cues for a track without a result yield
  // nullopt, and OnAnimEvent passes over them.
  const int index = results == 1 ? track - kTrackOfOne : track;
  return index >= 0 && index < results ? std::optional<std::size_t>(index) : std::nullopt;
}

void PrayDrawCard::OnAnimEvent(const Cue& cue) {
  const auto index = OnTrack(cue.number);
  if (cue.text == "track" && index) {
    TrackPrefeb->Create(m_tracks).Need<PrayTrack>().Play(
        m_results->marks().goods(*index).rarity(), m_results->cells()[*index]->object().PointIn(*m_tracks));
  } else if (cue.text == "grow" && index) {
    Grow(*m_results->cells()[*index]);
  } else if (cue.text == "buttons") {
    // If there are rarest cards, the results wait for the "over" cue, where PresentRarest sees to
    // ShowResult itself.
    if (Rarest(m_results->marks()).empty()) ShowResult();
  } else if (cue.text == "background") {
    m_background->Show();
  } else if (cue.text == "over") {
    m_animation->Hide();
    PresentRarest();
  }
}

void PrayDrawCard::OnAudioEvent(const Cue& cue) {
  const bool process = cue.text == "process";
  // For ten draws a cue "x" plays "Sound/Pray_x10", for one "Sound/Pray_x". The "process" sound is
  // the same for both, and it is the one that loops.
  PrayMusic(cue.text + (isTen_ && !process ? "10" : ""), process);
}

void PrayDrawCard::PrayMusic(const std::string& name, bool loop) {
  m_audio->loop = loop;
  m_audio->path = "Sound/Pray_" + name;
  m_audio->Play();
}

void PrayDrawCard::Grow(PrayResultItem& cell) {
  // The "grow" cue and ShowResult both come here, so a cell that is already out must not start its
  // tween again.
  if (cell.object().shown()) return;
  cell.object().Show();
  Tween::Scale(cell, 1, 0.2).from(0.4);
}

void PrayDrawCard::PresentRarest() {
  std::vector<NewCard> cards;
  for (const Goods& goods : Rarest(m_results->marks()))
    cards.push_back({goods.card(), goods.isEvolved() ? Common::Card_Level_Max : CardData::MaxLevel});
  // With nothing to present, the "buttons" cue is what calls ShowResult.
  if (cards.empty()) return;
  if (auto* window = OpenWindow(&CardRuneBornWindow::PrayShowDrawCard, cards)) window->m_pobjSkip->Hide();
  // Runs whether or not the window opened, so the receive button appears in either case.
  After(2, [this] { ShowResult(); });
}

void PrayDrawCard::ShowResult() {
  // Reveals the cells that no cue has grown yet, which is all of them when the animation is
  // skipped.
  for (const auto& cell : m_results->cells()) Grow(*cell);
  m_results->Unveil();
  m_results->m_tools->Show();
  m_receive->Show();
  m_continue->Show(priced_);
}

// Receiving

Task<> PrayDrawCard::OnClickReceive() {
  const auto answer = co_await m_results->Receive(PrayResultList::Then::Leave);
  if (!answer) co_return;
  auto box = co_await UISystem::OpenBox<SeasonReceiveAward>();
  box->Init(answer.Data());
  UISystem::Backward(this);
}

Task<> PrayDrawCard::OnClickContinueDrawCard() {
  const auto answer = co_await m_results->Receive(PrayResultList::Then::DrawAgain);
  if (!answer) co_return;
  auto box = co_await UISystem::OpenBox<SeasonReceiveAward>();
  box->Init(answer.Data());
  box->m_Cancel->Hide();
  // A result of 1 starts another round with the type and draw given to Init. Any other result
  // leaves the window.
  if (co_await box->Result() == 1)
    Draw();
  else
    UISystem::Backward(this);
}
