/*
 * Builds a board of 10 by 5 squares, fills it from the server's JSON and plays later moves, fights
 * and revivals on it. Create has to run before Init, because Init and CanMove index the walls that
 * it makes. Squares are kept in grids and heroes in heroList by uid; the handlers look both up and
 * pass over what they don't find. What concerns the whole run, such as stamina or its status, goes
 * on to the parent window, and short notices queue up as toasts.
 */
#include "features/coopmaze/CoopMazeMap.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "features/coopmaze/Rules.h"
#include "platform/scene/Layout.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/text/Verbatim.h"

using coopmaze::Hero, coopmaze::Kind, coopmaze::KindOf;

namespace {

constexpr float kSquare = 94;
constexpr double kToastSeconds = 2;
constexpr double kLongestFight = 120;  // seconds in which nobody else can fight the monster

std::string Word(std::string_view id) {
  return Common::FillByKey(id);
}
// A key that is no whole number becomes -1, which At answers with null.
std::int64_t SeatIn(std::string_view key) {
  return Text::Whole(key).value_or(-1);
}

}  // namespace

// The origin is the middle of the board and y grows upwards, so seat 0 lies at (-423, 188) and
// seat 49 at (423, -188).
Vec2 CoopMazeMap::CentreOf(int seat) {
  const int x = seat % WIDTH, y = seat / WIDTH;
  return {(static_cast<float>(x) - (WIDTH - 1) / 2.f) * kSquare,
          ((HEIGHT - 1) / 2.f - static_cast<float>(y)) * kSquare};
}

// Column and row are checked apart, so a step right from seat 9 gives -1 and not seat 10. Without
// the check of seat itself, a step right from -1 would land on seat 0.
int CoopMazeMap::Next(int seat, Direction direction) {
  const int x = seat % WIDTH + (direction == Right) - (direction == Left);
  const int y = seat / WIDTH + (direction == Down) - (direction == Up);
  return seat >= 0 && x >= 0 && x < WIDTH && y >= 0 && y < HEIGHT ? x + y * WIDTH : -1;
}

// Adds the distances in columns and rows. Seats 9 and 10 are neighbours as numbers but 9 + 1 = 10
// squares apart; staying in place counts as a step.
bool CoopMazeMap::IsStep(std::int64_t from, std::int64_t to) {
  return std::abs(from % WIDTH - to % WIDTH) + std::abs(from / WIDTH - to / WIDTH) <= 1;
}

CoopMazeMap::Grid* CoopMazeMap::At(std::int64_t seat) {
  return seat >= 0 && seat < std::ssize(grids) ? &grids[seat] : nullptr;
}

bool CoopMazeMap::CanMove(int seat, Direction direction) const {
  // A wall is filed under the lower of the two seats it parts. Right of seat 12 (x 2, y 1) is
  // wallHors[2 + 1 * 9 = 11], below it wallVerts[2 * 4 + 1 = 9]. Beyond the edge Next gives -1,
  // which becomes the minimum and ends the search.
  const int first = std::min(seat, Next(seat, direction)), x = first % WIDTH, y = first / WIDTH;
  if (first < 0) return false;
  return !(direction <= Right ? wallHors[x + y * (WIDTH - 1)] : wallVerts[x * (HEIGHT - 1) + y])->shown();
}

Hero* CoopMazeMap::HeroOf(const std::string& uid) const {
  const auto found = heroList.find(uid);
  return found == heroList.end() ? nullptr : &*found->second;
}

Hero* CoopMazeMap::me() const {
  return HeroOf(UserData::Info()->UID());
}

int CoopMazeMap::Count(Kind kind) const {
  return static_cast<int>(std::ranges::count(grids, kind, &Grid::type));
}

CoopMazeMain& CoopMazeMap::parent() const {
  return *object().GetAbove<CoopMazeMain>();
}

// Building it.

void CoopMazeMap::Create() {
  const auto place = [this](const Template& part, Vec2 at) {
    Object& made = part.Create(mapRoot);
    made.SetPosition({at.x, at.y, 0});
    return &made;
  };
  // Puts the wall midway between the two squares, hidden until Init shows those that the maze has.
  const auto wall = [&](int seat, Direction side) {
    Object* made = place(side == Right ? *m_wallRight : *m_wallDown,
                         (CentreOf(seat) + CentreOf(Next(seat, side))) * 0.5f);
    made->Hide();
    return made;
  };
  for (int seat = 0; seat < WIDTH * HEIGHT; ++seat) {
    place(*m_ground, CentreOf(seat))->Get<Texture>()->path =
        fmt::format("Imgs/Maze/floor_{}", Random::Whole(1, 8));
    if (Next(seat, Right) >= 0) wallHors.emplace_back(wall(seat, Right));
  }
  // Columns are the outer loop here, since both CanMove and the WallCols of the server count these
  // walls column by column.
  for (int x = 0; x < WIDTH; ++x)
    for (int y = 0; y < HEIGHT - 1; ++y) wallVerts.emplace_back(wall(x + y * WIDTH, Down));
}

void CoopMazeMap::Init(const Json& maze) {
  for (std::size_t i = 0; i < wallHors.size(); ++i) wallHors[i]->Show(maze["WallRows"][i].integer() == 1);
  for (std::size_t i = 0; i < wallVerts.size(); ++i) wallVerts[i]->Show(maze["WallCols"][i].integer() == 1);
  for (int seat = 0; seat < WIDTH * HEIGHT; ++seat) {
    // The monster's data has to be in place before Make, which hands it to the new item.
    grids[seat].mosterData = maze["Monster"][std::to_string(seat)];
    // Also takes back a Slain left from the former maze, which Make would refuse to replace.
    Clear(seat);
    Make(seat, KindOf(maze["Grids"][seat]));
  }
  for (const auto& [uid, hero] : std::exchange(heroList, {})) hero->object().DestroyNow();
  for (Json record : maze["UserData"]) {
    // A uid listed twice gets one hero, from its first record.
    if (HeroOf(record["Uid"].text())) continue;
    Hero& hero = m_item->Create(mapRoot).Add<Hero>();
    hero.Init(*this, record);
    heroList[record["Uid"].text()] = &hero;
  }
  // Needs the complete heroList, as names that are not in it are skipped.
  ApplyStance(maze["Stance"], &Hero::Enter);
  ShowIndicator();
}

// Leaves mosterData alone, so the square can still be filled again or its monster named.
void CoopMazeMap::Clear(std::int64_t seat) {
  Grid* grid = At(seat);
  if (!grid) return;
  grid->type = Kind::Blank;
  if (grid->item) grid->item->object().DestroyNow();
}

void CoopMazeMap::Make(std::int64_t seat, Kind kind) {
  Grid* grid = At(seat);
  // Slain is final here: only a Clear beforehand lets the square become something else. An
  // unchanged kind keeps its present item.
  if (!grid || grid->type == kind || grid->type == Kind::Slain) return;
  Clear(seat);
  grid->type = kind;
  // These two kinds have no item; the type alone records them.
  if (kind == Kind::Blank || kind == Kind::Slain) return;
  grid->item = &m_item->Create<coopmaze::Item>(mapRoot);
  grid->item->Init(kind, grid->mosterData);
  const Vec2 centre = CentreOf(static_cast<int>(seat));
  grid->item->object().SetPosition({centre.x, centre.y, static_cast<float>(-seat)});
}

void CoopMazeMap::Correct(const Json& kinds) {
  for (int seat = 0; seat < WIDTH * HEIGHT; ++seat) {
    const Grid& grid = grids[seat];
    // A square whose item is in a fight is left out, even if it differs; OnBattleOver settles it
    // later.
    if (grid.type == KindOf(kinds[seat]) || (grid.item && grid.item->fighting())) continue;
    Clear(seat);
    Make(seat, KindOf(kinds[seat]));
  }
}

// Steps.

void CoopMazeMap::ShowIndicator() {
  const Hero* hero = me();
  // Of the heroes on one square only one is named: the player's, if it is among them.
  std::map<int, const Hero*> named;
  if (hero) named[hero->seat] = hero;
  // emplace keeps an entry that is already there, so the player's hero, entered first, holds its
  // square. On other squares the first uid in the map's order gets the name.
  for (const auto& [uid, each] : heroList)
    each->ShowName(named.emplace(each->seat, &*each).first->second == &*each);

  indicator->Show(hero && hero->seat >= 0 && hero->canMove());
  // Past this line hero is not null and stands on a seat, which the lines below rely on.
  if (!indicator->shown()) return;
  const Vec2 centre = CentreOf(hero->seat);
  indicator->SetPosition({centre.x, centre.y, indicator->position().z});
  for (Direction direction : {Left, Right, Up, Down})
    vecDirects[direction]->Show(CanMove(hero->seat, direction));
}

void CoopMazeMap::OnClickIndicator(Direction direction) {
  parent().OnClickHeroMove(direction);
}

// Each seat's text holds the uids standing there, joined by "_": "12_34" at index 9 sends both
// heroes to seat 9 by the given method.
void CoopMazeMap::ApplyStance(const Json& stance, void (Hero::*go)(int)) {
  for (int seat = 0; seat < WIDTH * HEIGHT; ++seat)
    for (const std::string& uid : Text::Split(stance[seat].text(), "_"))
      if (Hero* hero = HeroOf(uid)) (hero->*go)(seat);
}

void CoopMazeMap::OnUserMove(const Json& result) {
  ApplyStance(result["Stance"], &Hero::StepTo);
  if (result["IsEvent"].flag()) OnEvent(result["Events"]);
}

void CoopMazeMap::OnEvent(const Json& event) {
  const Hero* hero = HeroOf(event["uid"].text());
  const Grid* grid = At(event["site"].integer(-1));
  // Here the board still has a monster where another member already met an event. The event is not
  // played; the window is told of it, and the square stays as it is.
  if (hero && !hero->isMyself && grid && grid->item && grid->item->isMonster())
    return void(parent().OnMemberSays());
  Clear(event["site"].integer(-1));
  if (!hero) return;
  const std::int64_t amount = coopmaze::EventAmount(event);
  const std::string gains = Verbatim(hero->nick()) + " " + Word("gain") + " ";
  const std::string stamina = fmt::format("{} x{}", Word("Award_6"), amount);
  const Kind kind = KindOf(event["type"]);
  if (kind == Kind::Treasure) {
    const bool gems = event["boxType"].integer() == 1;
    const std::string found = hero->isMyself ? Word(gems ? "恭喜你获得了晶钻" : "恭喜你获得了金币")
                                             : gains + Word(gems ? "晶钻" : "dungeonAward1");
    return _T(fmt::format("{} [{}]x{}[-]", found, gems ? "eeeeee" : "ffff00", amount));
  }
  // Another member's Gamble brings a notice but no stamina. What gets past this line is added to
  // the player's stamina, whoever's event it was.
  if (kind == Kind::Gamble && !hero->isMyself) return _T(gains + stamina);
  parent().OnGainStanima(static_cast<double>(amount));  // an elixir is for all
  _T(Word("恭喜你,获得:") + " " + stamina);
}

// Fights.

void CoopMazeMap::OnUserBattle(const Json& result) {
  const Json fight = result["ExtData"];
  Hero* hero = HeroOf(fight["Uid"].text());
  const std::int64_t seat = fight["NpcSite"].integer(-1);
  const Grid* target = At(seat);
  if (!hero || !target) return;
  const std::string monster = target->mosterData["NpcName"].text();
  // Bounds what the server sends: -5 becomes 0 and 300 becomes 120.
  const double seconds = std::clamp(fight["NpcCd"].real(), 0., kLongestFight);
  // Squares and status change only in the callback. It captures result and monster by value,
  // because it can run after this call has returned.
  hero->BattleWith(static_cast<int>(seat), result["Win"].integer() == 1, fight["IsDie"].flag(), seconds,
                   [=, this] { OnBattleOver(*hero, result, monster); });
  if (hero->isMyself) parent().DisableRefreshButton(seconds);
}

void CoopMazeMap::OnBattleOver(Hero& hero, const Json& result, const std::string& monster) {
  const Json fight = result["ExtData"], buff = fight["Event"];
  const std::string nick = Verbatim(hero.nick());
  // An earlier buff ends with this fight, won or lost; a new one is set further down.
  hero.ClearBuff();
  bool more = false;  // than the square that he has fought for, which is all that a member can tell
  for (auto [key, kind] : fight["Grids"].members()) {
    const std::int64_t seat = SeatIn(key);
    const Grid* grid = At(seat);
    // The player's own result changes all squares listed. From another member only the square
    // fought for is taken: with NpcSite 12, a differing square 13 merely sets more, and the window
    // is told below.
    if (hero.isMyself || seat == fight["NpcSite"].integer()) {
      Make(seat, KindOf(kind));
    } else {
      more |= grid && grid->type != KindOf(kind) && grid->type != Kind::Slain;
    }
  }
  const std::int64_t status = fight["IsFinish"].integer();
  if (hero.isMyself && status != 0) parent().OnMazeStatusChanged(status);
  if (!hero.isMyself && (status != 0 || more)) parent().OnMemberSays(status, true);
  if (result["Win"].integer() != 1) {
    // A lost fight is announced only if the hero has died of it.
    if (hero.die) _T(Common::FillByKey("corpsFightInfo2", {nick, monster}));
    return;
  }
  // Runs for a win of any member, after the squares above have been updated.
  parent().OnBattleWin();
  _T(Common::FillByKey("corpsFightInfo1", {nick, monster}));
  if (!buff.isObject() || buff.empty()) return;
  const Kind kind = KindOf(buff["Type"]);
  hero.SetBuff(kind, buff["Up"].real());
  _T(nick + " " + Word("gain") + " " +
     Word(kind == Kind::EliteATK ? "ui_coopmaze_buffATK" : "ui_coopmaze_buffHP"));
}

// The members.

void CoopMazeMap::OnUserRevive(const Json& result) {
  Hero* hero = HeroOf(result["Uid"].text());
  if (!hero) return;
  ApplyStance(result["Stance"], &Hero::StepTo);
  const std::int64_t seat = result["NewSite"].integer(-1);
  hero->Revive();
  // NewSite comes after Stance and so has the last word; if it is missing or no seat, the hero
  // stays where Stance has put it.
  if (At(seat)) hero->StepTo(static_cast<int>(seat));
  const std::string where = Word(seat == EntranceIndex ? "ui_coopmaze_reviveBack" : "ui_coopmaze_reviveNow");
  _T(Common::FillByKey("ui_coopmaze_reviveNotice", {Verbatim(hero->nick()), where}));
}

void CoopMazeMap::OnUserRemove(const std::string& uid) {
  Hero* hero = HeroOf(uid);
  if (!hero) return;
  hero->EndBattle();  // or its monster would fight for ever
  _T(Verbatim(hero->nick()) + Word("ui_coopmaze_quitMaze"));
  // The hero leaves the list before ShowIndicator runs, so that another one on its square can get
  // the name. Its nick has to be read before the object is destroyed.
  heroList.erase(uid);
  hero->object().DestroyNow();
  ShowIndicator();
}

void CoopMazeMap::OnUserSpeak(const std::string& uid, const std::string& text) {
  if (Hero* hero = HeroOf(uid)) hero->Speak(text);
}

void CoopMazeMap::_T(std::string text) {
  pendingToast.push_back(std::move(text));
  // The line on the screen stays in the queue until its time is up, so a size of 1 means that no
  // loop is running. A second line added meanwhile makes it 2 and is left to the running loop.
  if (pendingToast.size() == 1) ShowToasts();
}

Task<> CoopMazeMap::ShowToasts() {
  // Popping after the wait keeps _T from starting a second loop. Of three lines added at once, the
  // last appears after about 4 seconds.
  for (; !pendingToast.empty(); pendingToast.pop_front()) {
    const Ref<coopmaze::Toast> line = &m_toast->Create<coopmaze::Toast>(toastPanel);
    line->labelText->text = pendingToast.front();
    co_await Seconds(kToastSeconds);
    line->OnVanish();
  }
}
