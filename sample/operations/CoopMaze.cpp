// The co-op maze: the chat keeps halls and rooms and passes on what members say, the game server plays the
// runs.
#include <algorithm>

#include "sample/Chat.h"
#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// A stored room has at least one member, since frames about it read members[0]; Leave removes it
// when the last one goes. Once running, it is neither listed nor open to join.
struct CoopRoom {
  struct Member {
    std::string uid, nick;
    int sex, avatar, level, proficient, ready = 0;
  };
  // A condition of 1 admits only members of the same legion.
  int id = 0, hall = 0, legion = 0, condition = 0;
  std::string legionName;
  std::vector<Member> members;  // the master first
  bool running = false;

  int size() const { return static_cast<int>(members.size()); }
};
// One run of a team, found by its tid. Seats hold cells 0 to 49, ten to a row, so cell 23 is row
// 2, column 3. They also decide who belongs to the run: RunOf refuses whoever has none.
struct CoopRun {
  Json maze;
  std::map<std::string, int> seats;
  std::set<std::string> awarded;
  std::string best;                    // the member who has beaten the boss
  std::time_t start = Now(), end = 0;  // 0: it goes on

  // The time stands still once end is set, so claims and rankings after the run show the same
  // figure.
  std::int64_t seconds() const { return (end ? end : Now()) - start; }
};
// Shared by the chat's rooms and the game server's runs. One counter, lastId, gives out both room
// ids and tids.
struct CoopWorld : Fleeting {
  std::map<std::string, int> halls;  // where each visitor is
  std::map<int, CoopRoom> rooms;
  std::map<std::string, CoopRun> runs;
  int lastId = 0;
};
CoopWorld& World(Game& game) {
  return game.home().State<CoopWorld>();
}

// Rooms.

CoopRoom* RoomOf(Chat& chat, const std::string& uid) {
  // The pointer goes into the map, so it holds until that room is erased; Leave may do so. A
  // player is in one room at most, because creating and joining both call Leave first.
  for (auto& [id, room] : World(chat.game()).rooms)
    if (std::ranges::count(room.members, uid, &CoopRoom::Member::uid)) return &room;
  return nullptr;
}
// Accepts a null room, so callers can pass on what RoomOf returns. Members without a connection
// are skipped, as is the one named in "but".
void TellRoom(Chat& chat, const CoopRoom* room, const Frame& frame, const std::string& but = {}) {
  if (!room) return;
  for (const auto& member : room->members)
    if (Visitor* visitor = chat.Find(member.uid); visitor && member.uid != but) visitor->Send(frame);
}
void TellHall(Chat& chat, const CoopRoom& room, const Frame& frame) {
  for (const auto& [uid, hall] : World(chat.game()).halls)
    if (Visitor* visitor = chat.Find(uid); visitor && hall == room.hall) visitor->Send(frame);
}
Frame With(Frame frame, const CoopRoom& room) {
  frame.Number(room.id).Text(room.members[0].uid).Text(room.members[0].nick).Number(room.legion);
  return frame.Text(room.legionName).Short(room.condition).Short(room.size());
}
Frame With(Frame frame, const CoopRoom::Member& who) {
  return frame.Text(who.uid)
      .Text(who.nick)
      .Short(who.sex)
      .Number(who.avatar)
      .Short(who.level)
      .Short(who.proficient);
}
// The braces make the reads run from left to right, in the order of the frame. Id and name come
// from the connection and not from the frame.
CoopRoom::Member ReadMember(const Visitor& from, FrameReader& in) {
  return {from.id, from.name, in.Short(), in.Number(), in.Short(), in.Short()};
}

// Takes a player out of their room, if any. With 2017 the leaver is not told, while with 2020,
// sent when the master removes someone, they are. If the master leaves before the start, the whole
// room is dissolved; a running room lasts until its last member goes and sends its members no
// news.
void Leave(Chat& chat, const std::string& uid, int news = 2017) {
  CoopRoom* room = RoomOf(chat, uid);
  if (!room) return;
  const bool dismissed = !room->running && room->members[0].uid == uid;
  // Sent before the member is erased, as the news goes to those still on the list.
  if (!room->running) TellRoom(chat, room, Frame(news).Text(uid), news == 2017 ? uid : "");
  std::erase_if(room->members, [&](const auto& member) { return member.uid == uid; });
  if (!dismissed && room->size() > 0)
    return TellHall(chat, *room, Frame(2005).Number(room->id).Short(room->size()));
  TellHall(chat, *room, Frame(2006).Number(room->id).Short(0));
  // The id is copied, because erase would otherwise hold a reference into the very room it
  // destroys.
  World(chat.game()).rooms.erase(int{room->id});
}

void ListRooms(Chat& chat, Visitor& from, FrameReader& in) {
  const int hall = in.Short();
  const auto listed = [&](const auto& entry) { return entry.second.hall == hall && !entry.second.running; };
  // The count stands before the entries in the frame, so the rooms are gone through twice with the
  // same test, once to count and once to write.
  Frame list = Frame(2003).Short(static_cast<int>(std::ranges::count_if(World(chat.game()).rooms, listed)));
  for (const auto& entry : World(chat.game()).rooms)
    if (listed(entry)) list = With(list, entry.second);
  from.Send(list);
}

void CreateRoom(Chat& chat, Visitor& from, FrameReader& in) {
  Leave(chat, from.id);
  const int id = ++World(chat.game()).lastId;
  CoopRoom& room = World(chat.game()).rooms[id];
  room.id = id;
  // The reads from here on follow the order of the frame: the member, then legion, its name,
  // condition and hall. Moving one would shift all after it.
  room.members = {ReadMember(from, in)};
  room.legion = in.Number();
  room.legionName = in.Text();
  room.condition = in.Short();
  room.hall = in.Short();
  from.Send(Frame(2010).Short(1).Number(id));
  TellHall(chat, room, With(Frame(2004), room));
}

void JoinRoom(Chat& chat, Visitor& from, FrameReader& in) {
  // The old room is left even if joining then fails. A master who joins their own waiting room
  // again dissolves it here and gets status 5.
  Leave(chat, from.id);
  const auto member = ReadMember(from, in);
  const int legion = in.Number(), id = in.Number(), hall = in.Short();
  const auto found = World(chat.game()).rooms.find(id);
  // Status 1 is joined, 2 full, 4 another legion, and 5 a room that is gone, running or in another
  // hall.
  const auto answer = [&](int status) { from.Send(Frame(2012).Short(status).Number(id)); };
  if (found == World(chat.game()).rooms.end() || found->second.hall != hall || found->second.running)
    return answer(5);
  CoopRoom& room = found->second;
  if (room.size() == 3) return answer(2);
  if (room.condition == 1 && room.legion != legion) return answer(4);
  // Sent before the newcomer is added, so only the earlier members get it. The newcomer gets the
  // full list below instead, where the first member is marked as master.
  TellRoom(chat, &room, With(Frame(2014), member));
  room.members.push_back(member);
  answer(1);
  Frame list = Frame(2013).Short(room.size()).Number(id).Short(hall);
  for (const auto& each : room.members)
    list = With(list, each).Short(&each == &room.members[0]).Short(each.ready);
  from.Send(list);
  TellHall(chat, room, Frame(2005).Number(id).Short(room.size()));
}

const FrameTypes kRooms{
    {2000,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       World(chat.game()).halls[from.id] = in.Short();
       from.Send(Frame(2001).Short(0));
     }},
    {2002, ListRooms},
    {2007,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       in.Short();
       World(chat.game()).halls.erase(from.id);
       from.Send(Frame(2008).Short(1));
     }},
    {2009, CreateRoom},
    {2011, JoinRoom},
    {2015,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       in.Number();
       Leave(chat, from.id);
       from.Send(Frame(2016).Short(1));
     }},
    {2018,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       const std::string uid = in.Text();
       const int id = in.Number();
       const CoopRoom* room = RoomOf(chat, uid);
       // Only the master may remove a member, and only from the room the frame names.
       const bool allowed = room && room->id == id && room->members[0].uid == from.id;
       from.Send(Frame(2019).Short(allowed));
       if (allowed) Leave(chat, uid, 2020);
     }},
    {2021,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       const int ready = in.Short();
       CoopRoom* room = RoomOf(chat, from.id);
       if (room) std::ranges::find(room->members, from.id, &CoopRoom::Member::uid)->ready = ready;
       // Without a room this sends nothing, since TellRoom takes null.
       TellRoom(chat, room, Frame(2022).Text(from.id).Short(ready));
     }},
    {2023,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       const std::string info = in.Text();
       CoopRoom* room = RoomOf(chat, from.id);
       if (!room) return;
       // From now on the room is hidden from lists and joins, and losing the connection no longer
       // removes a member. The hall gets 2006 with 1, where a room that is gone sends 0.
       room->running = true;
       TellRoom(chat, room, Frame(2024).Text(info).Number(room->id), from.id);
       TellHall(chat, *room, Frame(2006).Number(room->id).Short(1));
     }},
    {2025,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       Frame sync = Frame(2026).Text(from.id).Text(from.name).Short(in.Short()).Number(in.Number());
       // Goes to the sender as well, unlike the frames relayed below.
       TellRoom(chat, RoomOf(chat, from.id), sync.Text(in.Text()));
     }},
    {2027,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       TellRoom(chat, RoomOf(chat, from.id), Frame(2028).Text(in.Text()), from.id);
     }},
    {2029,
     [](Chat& chat, Visitor& from, FrameReader& in) {
       in.Number();
       TellRoom(chat, RoomOf(chat, from.id), Frame(2030).Text(from.id), from.id);
     }},
};

// A run waits for a member who has lost the connection; a room does not.
const Presence kComingAndGoing([](Chat&, const std::string&) {},
                               [](Chat& chat, const std::string& uid) {
                                 if (const CoopRoom* room = RoomOf(chat, uid); room && !room->running)
                                   Leave(chat, uid);
                               });

// Runs. Stamina is only shown here, never short.

enum : int { Blank = 1, Treasure, Elixir, Gamble, Mob, EliteAttack, EliteHealth, Boss, Slain };
constexpr int kEntrance = 9, kReviveCash = 20, kAutomaticSeconds = 240;

// Looks the run up by the request's tid and refuses those who have no seat in it, including
// members who have quit. The handlers of runs rely on this as their check of membership.
CoopRun& RunOf(Call& call) {
  const auto found = World(call.game).runs.find(call["tid"]);
  if (found == World(call.game).runs.end() || !found->second.seats.contains(call.player.id()))
    throw Refusal("This run is over.");
  return found->second;
}
Json RecordOf(Call& call) {
  return Find(RunOf(call).maze["UserData"], "Uid", call.player.id());
}
// Fifty cells, 0 where nobody stands. Members on one cell are joined into one text: "7" and "8" on
// the entrance give "7_8".
Json Stance(const CoopRun& run) {
  Json stance = Json::Array();
  for (int seat = 0; seat < 50; ++seat) stance.push(0);
  for (const auto& [uid, seat] : run.seats)
    stance.set(seat, stance[seat].isText() ? stance[seat].text() + "_" + uid : uid);
  return stance;
}
// Returns the cell the player may step to or strike at. A step down or up looks in WallCols, four
// walls per column: from 9 to 19 it is 9 * 4 + 0 = 36. A step sideways looks in WallRows, nine per
// row: from 13 to 14 it is 3 + 9 = 12.
int Reach(Call& call, const char* field) {
  const CoopRun& run = RunOf(call);
  const int from = run.seats.at(call.player.id()), to = std::stoi(call[field]), first = std::min(from, to);
  const Json wall = std::abs(to - from) == 10 ? run.maze["WallCols"][first % 10 * 4 + first / 10]
                                              : run.maze["WallRows"][first % 10 + first / 10 * 9];
  // Rows and columns are compared apart, so 9 and 10 are no neighbours though their numbers are.
  // The bounds are needed as well: by the distance alone, -1 would pass as next to 0, and 50 as
  // next to 40. The dead cannot move or strike.
  if (std::abs(to % 10 - from % 10) + std::abs(to / 10 - from / 10) != 1 || to < 0 || to >= 50 ||
      wall.integer() == 1 || RecordOf(call)["IsDie"].flag())
    throw Refusal("You cannot go there.");
  return to;
}

void Enter(Call& call) {
  call.acts = call.request.fields.has("uids");
  // With "uids" the run is set up: all members start at the entrance and get a record in UserData,
  // where RecordOf looks for them. Without it the caller only looks at a run that exists.
  if (*call.acts) {
    CoopRun& run = World(call.game).runs[call["tid"]];
    run.maze = call.answer["data"].clone();
    for (const std::string& uid : Pieces(call["uids"])) {
      run.seats[uid] = kEntrance;
      run.maze["UserData"].push(Someone(call.game, uid));
    }
  }
  CoopRun& run = RunOf(call);
  run.maze.set("Stance", Stance(run));
  run.maze.set("HasInTime", run.seconds());
  // A clone is answered, so that later moves change the run and not this answer.
  call.answer.set("data", run.maze.clone());
}

void Move(Call& call) {
  call.acts = true;
  CoopRun& run = RunOf(call);
  const int to = Reach(call, "nseat");
  const std::int64_t kind = run.maze["Grids"][to].integer();
  // Relies on the order of the enum: Mob to Boss are the living monsters, and Slain lies beyond
  // them, so a beaten monster's cell can be entered.
  if (kind >= Mob && kind <= Boss) throw Refusal("A monster is in the way.");
  run.seats[call.player.id()] = to;
  const bool found = kind >= Treasure && kind <= Gamble;
  // Emptied at once, so a find is made by one member only.
  if (found) run.maze["Grids"].set(to, int{Blank});
  if (kind == Treasure) call.player.Gain("Coins", 500);
  const Json event = Json::Object({{"uid", call.player.id()},
                                   {"type", kind},
                                   {"num", kind == Treasure ? 500 : 10},
                                   {"boxType", 2},
                                   {"site", to}});
  call.answer.set(
      "data",
      Json::Object({{"Stance", Stance(run)}, {"IsEvent", found}, {"Events", found ? event : nullptr}}));
}

void Attack(Call& call) {
  call.acts = true;
  const int seat = Reach(call, "siteid");
  const std::int64_t kind = RunOf(call).maze["Grids"][seat].integer();
  if (kind < Mob || kind > Boss) throw Refusal("The monster has gone.");
  // The run is looked up again through the last call. Until the verdict the player stays put: the
  // winner moves onto the monster's cell, the loser stays where they were and is dead until
  // Revive.
  const auto end = [=](Call& last, const Verdict& verdict) {
    CoopRun& run = RunOf(last);
    RecordOf(last).set("IsDie", !verdict.won);
    Json result =
        Json::Object({{"Uid", last.player.id()}, {"IsDie", !verdict.won}, {"NpcSite", seat}, {"NpcCd", 2}});
    if (verdict.won) {
      run.seats[last.player.id()] = seat;
      run.maze["Grids"].set(seat, int{Slain});
      result.set("Grids", Json::Object({{std::to_string(seat), int{Slain}}}));
      // The boss ends the run for the whole team: the clock stops, Claim opens to each member, and
      // the one who struck gets the Mvp share.
      if (kind == Boss) {
        run.maze.set("IsFinish", 1);
        run.end = Now();
        run.best = last.player.id();
      }
      if (kind == EliteAttack || kind == EliteHealth)
        result.set("Event", Json::Object({{"Type", kind}, {"Up", 0.25}}));
    }
    result.set("IsFinish", run.maze["IsFinish"]);
    return result;
  };
  const Json monster = RunOf(call).maze["Monster"][std::to_string(seat)];
  const Json rival =
      Rival(call.game, monster["NpcName"].text(), static_cast<int>(monster["HeroLevel"].integer()));
  Fight(call, {.defender = rival, .end = end, .manual = false});
}

void Revive(Call& call) {
  call.acts = true;
  CoopRun& run = RunOf(call);
  int& seat = run.seats[call.player.id()];
  if (!RecordOf(call)["IsDie"].flag()) throw Refusal("You are alive.");
  // Type "2" pays and rises on the spot; otherwise the player goes back to the entrance for free.
  // The cast gives both branches the type void, as the operator needs.
  call["type"] == "2" ? call.player.Pay("Cash", kReviveCash) : void(seat = kEntrance);
  RecordOf(call).set("IsDie", false);
  call.answer.set(
      "data",
      Json::Object({{"Stance", Stance(run)}, {"Uid", call.player.id()}, {"NewSite", seat}, {"Sta", 50}}));
}

void Claim(Call& call) {
  CoopRun& run = RunOf(call);
  Json tower = Need(call.game.Data("towerdup.php?do=Show")["towers"], "id", call["did"]);
  if (tower["remnum"].integer() == 0) throw Refusal("You have no chances left today.");
  const bool automatic = call.request.fields.has("type");
  // A claim with "type" counts as won without the boss, with a fixed time of 240 seconds.
  if (automatic) run.end = run.start + kAutomaticSeconds;
  const bool won = automatic || run.maze["IsFinish"].integer() == 1;
  // The name is entered only if the run is won, so claiming too early does not use up the claim. A
  // second claim fails on the insertion, before a chance is taken.
  if (!won || !run.awarded.insert(call.player.id()).second) throw Refusal("There is nothing to claim.");
  tower.set("remnum", tower["remnum"].integer() - 1);
  Json award = call.answer["data"]["Award"];
  // Erased from the answer too, so the player sees only what is given.
  if (!automatic && run.best != call.player.id()) award.erase("Mvp");
  GiveExp(call.game, award["Exp"].integer());
  for (Json chip : {award["Score"]["CardChip"][0], award["Mvp"]["CardChip"][0]})
    GiveChips(call.game, chip["Id"].text(), chip["Num"].integer());
  call.answer["data"].set("UseTime", run.seconds());
}

// The runs of today are added to those of its answer.
void RankRuns(Call& call) {
  Json all = call.answer["data"]["Ranks"].clone();
  for (const auto& [id, run] : World(call.game).runs)
    if (run.maze["IsFinish"].integer() == 1)
      all.push(Json::Object({{"UseTime", run.seconds()}, {"Member", run.maze["UserData"]}}));
  // Shortest time first. Ranks then count up from 1, so equal times still get different ranks.
  all = Sorted(all, [](const Json& run) { return run["UseTime"].integer(); });
  int rank = 0;
  for (Json run : all) run.set("Rank", ++rank);
  call.answer.set("data", Json::Object({{"Ranks", all}}));
}

const Operations kRuns{
    {"towerdup.php?do=DayRank", RankRuns},
    {"towerdup.php?do=Show",
     [](Call& call) {
       const Json clan = call.game.Data("legion.php?do=GetUserLegion");
       call.answer["data"]["userinfo"].set("legionId", clan["LegionId"]);
       call.answer["data"]["userinfo"].set("legionName", clan["LegionName"]);
     }},
    {"towerdup.php?do=GetTeamId",
     [](Call& call) {
       call.acts = true;
       // The number becomes the key under which Enter stores the run.
       call.answer.set("data", Json::Object({{"tid", ++World(call.game).lastId}}));
     }},
    {"towerdup.php?do=InTower", Enter},
    {"towerdup.php?do=Move", Move},
    {"towerdup.php?do=Battle", Attack},
    {"towerdup.php?do=GetReviveCash",
     [](Call& call) { call.answer.set("data", Json::Object({{"Cash", kReviveCash}})); }},
    {"towerdup.php?do=Revive", Revive},
    {"towerdup.php?do=RecoverSta",
     [](Call& call) {
       // Status 2 is reported once the run has lasted its PeriodTime.
       if (RunOf(call).seconds() >= RunOf(call).maze["PeriodTime"].integer()) call.answer.set("status", 2);
     }},
    {"towerdup.php?do=Award", Claim},
    {"towerdup.php?do=Quit",
     [](Call& call) {
       call.acts = true;
       // The record has to go first: without a seat, RunOf would refuse the player and the record
       // would stay.
       Remove(RunOf(call).maze["UserData"], "Uid", call.player.id());
       RunOf(call).seats.erase(call.player.id());
     }},
};

}  // namespace
}  // namespace sample
