/*
 * Fetches the girls from the server, shows the chosen one in the hub and lets her speak. Init
 * starts LoadGirls, which fills the list, settles who stands there and loads her picture; from
 * then on Frame shows or hides her as guides come and go. A tap goes from ClickedPosterGirl to
 * OnClickYourWife and BeginTalk, which starts the voice before Say sizes the bubble and
 * YourWifeTalk writes the line. Two fields hold this together: Operating keeps Frame and Show from
 * acting while a girl is being replaced, and talk_ tells a waiting coroutine that its line is out
 * of date.
 */
#include "features/hub/PosterGirlController.h"

#include "core/ResourceSystem.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/MainInterface.h"
#include "features/tutorial/Offers.h"
#include "net/GameServer.h"
#include "net/Patiently.h"
#include "platform/drawing/Pictures.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"
#include "ui/framework/Seams.h"

namespace {

constexpr std::string_view kVolume = "KanBanVolumn";
constexpr int kPatience = 10;        // taps
constexpr double kLetterTime = 0.1;  // seconds

// The player's id is part of the key, so accounts on one device keep separate choices, while the
// volume under kVolume is common to them.
std::string ChoiceKey() {
  return UserData::Uid() + "_KanBanID";
}

double Idle() {
  return Random::Real(90, 120);
}

const AtSignOut kForget([] { PosterGirlController::PostGirlInfo.clear(); });

}  // namespace

// The girl in the hub counts first, whoever was saved; without a hub it is the first of the list,
// or "1" while the list is empty.
std::string PosterGirlController::DefaultID() {
  if (Controller && !Controller->CurrentID.empty()) return Controller->CurrentID;
  return PostGirlInfo.empty() ? "1" : PostGirlInfo.front().ID;
}

void PosterGirlController::SetDefaultID(std::string_view id) {
  if (_strDefaultID == id) return;
  _strDefaultID = id;
  Preferences::SetText(ChoiceKey(), id);
  // Picking the girl who already stands there, such as the server's default, saves the choice but
  // reloads nothing.
  if (Controller && Controller->CurrentID != id) Controller->Switch(std::string(id));
}

void PosterGirlController::SetVolumn(double volume) {
  if (_fKanBanVolumn == volume) return;
  _fKanBanVolumn = volume;
  Preferences::SetReal(kVolume, volume);
  // While she is hidden the source has been faded to 0 and must stay there; Fade reads the new
  // volume when she next appears.
  if (Controller && Controller->m_bShow) Controller->m_audioPlayer->volume = static_cast<float>(volume);
}

void PosterGirlController::Init(MainInterface& hub) {
  Controller = this;
  hub_ = &hub;
  _fKanBanVolumn = Preferences::Real(kVolume, 1);
  _strDefaultID = Preferences::Text(ChoiceKey());
  m_fIdelTime = Idle();
  // These are the same hidden states that Fade and Open end in, so the first showing has something
  // to grow from.
  for (Texture* picture : Pictures()) picture->SetAlpha(0);
  m_objTalkParent->object().SetScale(0.01f);
  // Not awaited: Init returns before the list is there, and Operating, true from the start, holds
  // Frame back until the load is through.
  LoadGirls();
}

Task<> PosterGirlController::LoadGirls() {
  const auto answer =
      co_await UntilItComes([] { return GameServer::RequestNoFilter("kanban.php?do=Default"); });
  OnGetPosterData(answer.Data());
  // Without girls Operating stays true, so Frame leaves the place empty.
  if (PostGirlInfo.empty()) co_return;
  CurrentID = _strDefaultID.empty() ? m_strServerKanBanID : _strDefaultID;
  m_bGreeting = true;
  co_await LoadYourWife();
  Operating = false;
}

void PosterGirlController::OnGetPosterData(const Json& data) {
  constexpr std::pair<Type, const char*> kKinds[] = {{Type::Default, "default"},
                                                     {Type::Greeting, "greeting"},
                                                     {Type::Activity, "activity"},
                                                     {Type::Impatient, "impatient"}};
  m_strServerKanBanID = data["Bid"].text();
  // An empty list in the answer leaves the girls of an earlier one in place.
  if (data["List"].empty()) return;
  PostGirlInfo.clear();
  for (const Json& girl : data["List"]) {
    Profile profile{girl["Bid"].text(), girl["Name"].text("Name"), {}};
    for (auto [kind, key] : kKinds) {
      // Only kinds that have lines are stored, so Has(kind) also promises BeginTalk that there is
      // a line to pick.
      if (!girl[key].empty()) profile.SeRiFu.emplace(kind, girl[key]);
    }
    PostGirlInfo.push_back(std::move(profile));
  }
}

// The girl that the player has chosen, else the server's, else the first one.
const PosterGirlController::Profile* PosterGirlController::GetCurKanBanSeRifu() {
  // An id that the list lacks falls through: with "12" saved but gone and "3" from the server,
  // girl 3 comes.
  for (const std::string& id : {CurrentID, m_strServerKanBanID}) {
    auto found = std::ranges::find(PostGirlInfo, id, &Profile::ID);
    if (found != PostGirlInfo.end()) return &*found;
  }
  return PostGirlInfo.empty() ? nullptr : &PostGirlInfo.front();
}

Task<bool> PosterGirlController::LoadYourWife() {
  // Stays false until the picture is there, which keeps Frame from showing her half loaded.
  m_bLoaded = false;
  // Points into PostGirlInfo, which may be refilled or cleared during the wait below, so whatever
  // is needed is taken from it before that.
  const Profile* girl = GetCurKanBanSeRifu();
  if (!girl) co_return false;
  // The girl found may not be the one asked for; from here on the id, the lines and the voice
  // names must all belong to the same one.
  CurrentID = girl->ID;
  lines_ = girl->SeRiFu;
  // A line of the girl before her must not go on in the bubble.
  ++talk_;
  hub_->KanbanAmi(CurrentID);
  const std::string loading = CurrentID;
  auto picture = co_await ResourceSystem::LoadAsync<Picture>(fmt::format("PosterGirl/{}/Picture", loading));
  if (loading != CurrentID) co_return false;  // another one was chosen meanwhile
  m_bLoaded = picture != nullptr;
  if (picture) m_texYourWife->SetPicture(std::move(picture));
  co_return m_bLoaded;
}

// One who is on the screen leaves first; the new one waits until the player is back in the hub.
Task<> PosterGirlController::Switch(std::string id) {
  CurrentID = std::move(id);
  if (m_bShow) {
    m_bShow = false;
    // Otherwise Frame would see that no guide is running and fade the old girl in again. It stays
    // set after the new picture is loaded, until PrepareReloadYourWife clears it.
    Operating = true;
    Fade(false);
    hub_->SetYourWifeChanged();
    // As long as the fade in Fade, so the picture is not exchanged while the old girl can still be
    // seen.
    co_await Seconds(0.3);
  }
  co_await LoadYourWife();
}

// Lets the next Frame bring in the girl that Switch has loaded, and makes a greeting due again.
void PosterGirlController::PrepareReloadYourWife() {
  m_bGreeting = true;
  Operating = false;
}

void PosterGirlController::Show(bool shown) {
  if (shown == m_bShow || Operating) return;
  m_bShow = shown && m_bLoaded;
  Fade(m_bShow);
  if (!m_bShow || !m_bGreeting || CurrentID == "10" || !Has(Type::Greeting)) return;
  After(0.1, [this] {  // a guide may have sent her away again
    // The greeting is used up only when it is really spoken: if she was hidden within that tenth
    // of a second, it stays due for her next appearance.
    if (m_bShow && std::exchange(m_bGreeting, false)) BeginTalk(Type::Greeting);
  });
}

void PosterGirlController::Fade(bool shown) {
  // The voice is at full volume at once, since a line may start right away, but fades out along
  // with the pictures.
  Tween::Volume(m_audioPlayer, shown ? static_cast<float>(Volumn()) : 0, shown ? 0 : 0.3);
  for (Texture* picture : Pictures()) Tween::Alpha(picture, shown ? 1 : 0, 0.3).ease(Ease::InOutSine);
  if (!shown) CloseTalk();
}

void PosterGirlController::Frame() {
  m_fCounter += Time::Delta();
  // BeginTalk sets the counter back, so the taps are forgotten after 90 to 120 seconds without a
  // new line from her, and the next wait is drawn afresh.
  if (m_fCounter > m_fIdelTime && m_nClickCount > 0) {
    m_nClickCount = 0;
    m_fCounter = 0;
    m_fIdelTime = Idle();
  }
  if (Operating || !m_bLoaded) return;
  const bool shown = !GuideSystem::InAnyGuide();
  if (shown == m_bShow) return;
  m_objKanbanObj->Show(shown);
  Show(shown);
}

bool PosterGirlController::ClickedPosterGirl() {
  const auto& picture = m_texYourWife->picture();
  if (!m_bShow || !picture) return false;
  const Vec2 place = Input::PositionIn(m_texYourWife->object()) - m_texYourWife->area().centre();
  // The place is a fraction of the picture measured from its centre, and y is turned round. On a
  // picture of 400 by 800, a place of (0.25, 0.25) gives pixel (300, 200).
  const int x = static_cast<int>((place.x + 0.5f) * picture->size().x);
  const int y = static_cast<int>((0.5f - place.y) * picture->size().y);
  // A step of 0 would keep the loops below from ending.
  const int step = std::max(1, *m_nCheckPrecision);
  // Some feel a tap anywhere on their picture, since there is more of them than it shows.
  const bool all = CurrentID == "9" || CurrentID == "11";
  const Rect frame = {0, 0, picture->size().x, picture->size().y};
  const auto feels = [&](int atX, int atY) {
    return all ? frame.contains({static_cast<float>(atX), static_cast<float>(atY)})
               : picture->pixel(atX, atY).a > 0.3f;
  };
  // Looks at a grid around the tap, so that a near miss counts. With 12 and 4 the offsets run -12,
  // -8 and so on to 12, seven each way and 49 points at most; the first that feels the tap ends
  // the search.
  for (int dy = -m_nCheckArea; dy <= m_nCheckArea; dy += step) {
    for (int dx = -m_nCheckArea; dx <= m_nCheckArea; dx += step) {
      if (!feels(x + dx, y + dy)) continue;
      OnClickYourWife();
      return true;
    }
  }
  return false;
}

// A tap on one who is speaking lets her finish at once.
void PosterGirlController::OnClickYourWife() {
  if (IsTalking) {
    m_labTalk->text = m_strCurTalk;
    // Raises talk_, which stops the writing loop; the bubble then stays for what is left of the
    // line's time. Such a tap does not count against her patience.
    YourWifeTalkOver();
    return;
  }
  ++m_nClickCount;
  // Ten taps are borne and the eleventh annoys her. The count is not reset here, so further taps
  // do the same until Frame or ResetClickCount clears it.
  if (m_nClickCount > kPatience && Has(Type::Impatient)) return BeginTalk(Type::Impatient);
  const bool news = ActivitiesEntrance::HaveAnyActivity && Has(Type::Activity);
  // With both kinds at hand, about half the taps bring news; without default lines each one does.
  if (news && (!Has(Type::Default) || Random::Real(0, 10) <= 5)) return BeginTalk(Type::Activity);
  if (Has(Type::Default)) BeginTalk(Type::Default);
}

// The kind must be in lines_, since at() throws for a missing one; callers ask Has first.
void PosterGirlController::BeginTalk(Type kind) {
  m_fCounter = 0;
  const Json& lines = lines_.at(kind);
  const Json line = lines[Random::Whole(0, static_cast<int>(lines.size()))];
  // Line "12" of girl "3" as a greeting, whose number is 1, gives "PosterGirl/3/3_12_1".
  const std::string voice =
      fmt::format("PosterGirl/{0}/{0}_{1}_{2}", CurrentID, line["id"].text(), static_cast<int>(kind));
  // Must come before Say, which takes the bubble's time from the clip that is playing.
  modelMusic(Clip::Load(voice));
  Say(line["Message"].text());
}

void PosterGirlController::modelMusic(std::shared_ptr<const Clip> voice) {
  m_audioPlayer->Stop();
  // A null clip is stored too, so that Say does not measure a line by the voice of the one before.
  m_audioPlayer->clip = std::move(voice);
  if (m_audioPlayer->clip) m_audioPlayer->Play();
}

void PosterGirlController::ModelTalk(std::string words) {
  if (!IsTalking) Say(std::move(words));
}

// Her bubble stays open for as long as her voice needs, or as it takes to read.
void PosterGirlController::Say(std::string words) {
  constexpr std::size_t kOneLine = 22;
  m_strCurTalk = std::move(words);
  const std::size_t length = Text::Utf16Length(m_strCurTalk);
  const auto& voice = m_audioPlayer->clip;
  // Twenty characters without a voice get 0.1 * 20 + 0.6 = 2.6 seconds: writing them takes 2, and
  // the bubble stays 0.6 longer.
  m_fCurSeRiFuTime =
      voice && m_audioPlayer->playing() ? voice->length() : kLetterTime * static_cast<double>(length) + 0.6;
  const float left = m_labTalk->object().position().x;
  m_labTalk->object().SetPosition({left, length <= kOneLine ? 33 : 43.5f});
  if (length > 0) YourWifeTalk(m_strCurTalk);
}

// The text is taken by value because rest looks into it across the waits, while m_strCurTalk may
// be replaced by another line.
Task<> PosterGirlController::YourWifeTalk(std::string text) {
  const int talk = ++talk_;
  IsTalking = true;
  m_labTalk->text = "";
  Open(true);
  std::string written;
  for (std::string_view rest = text; !rest.empty();) {
    Text::Append(written, Text::Next(rest));
    m_labTalk->text = written;
    co_await Seconds(kLetterTime);
    // A newer line, a tap or CloseTalk has taken over the bubble, so nothing here may touch it any
    // more.
    if (talk != talk_) co_return;
    m_fCurSeRiFuTime -= kLetterTime;
  }
  YourWifeTalkOver();
}

Task<> PosterGirlController::YourWifeTalkOver() {
  const int talk = ++talk_;
  IsTalking = false;
  // The rest is negative when the writing took longer than the voice. A line begun during this
  // wait raises talk_, and the bubble is then left open for it.
  co_await Seconds(std::max(m_fCurSeRiFuTime, 0.0));
  if (talk == talk_) Open(false);
}

void PosterGirlController::CloseTalk() {
  ++talk_;
  IsTalking = false;
  Open(false);
}

void PosterGirlController::Open(bool open) {
  Tween::Scale(m_objTalkParent, open ? 1 : 0.01f, 0.3).ease(open ? Ease::OutCubic : Ease::Linear);
  Tween::Alpha(m_objTalkParent, open ? 1 : 0, 0.3);
}
