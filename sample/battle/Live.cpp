// Live battles: the chat pairs two players and keeps them in step, the game server plays their turns. The
// inviter attacks. One player, Quill, needs no client: the server plays her.
#include <array>
#include <list>

#include "sample/Chat.h"
#include "sample/battle/Bout.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// These numbers go over the wire and follow from their order, so a new name in the middle would
// shift all that come after it.
enum : int { Invite = 1001, InviteAck, Invited, Confirm, Confirmed, Created, Sync, Watched, HasWatched };
enum : int { Moved = 1010, HasMoved, Over, Status, SetStatus, Say, Said };
// How a Confirmed ends. Accepted is also what the client sends in its Confirm to say yes.
enum : int { Accepted = 1, Declined, Offline, Unknown, InviterBusy, InvitedBusy };
// The last field of a Sync, which tells the client how to enter the battle or that there is none
// to enter.
enum : int { Open = 0, Rejoin, RejoinAndGoOn, Begun, Abandoned };
// Values of a Status. OnStatus passes on whatever number the client sends, but acts on Surrenders
// alone.
enum : int { Back = 1, Away, Surrenders = 5 };

constexpr const char* kSparringPartner = "1006";
constexpr std::chrono::seconds kInvitationLasts{30}, kPatience{60};

// Two paired players, with the attacker at index 0 and the defender at 1 in each array. Pair
// creates it without a bout; Begin adds that, and Leave removes the match once no human is
// present.
struct Match {
  std::array<std::string, 2> uids;  // the attacker, the defender
  std::array<bool, 2> present{true, true};
  std::array<int, 2> watched{}, absences{};  // the last round that each has seen; how often each was away
  // Not owned: it points into the list of Bouts, where the battle remains when the match is gone.
  Bout* bout = nullptr;
  Json latest, snapshot;     // the last answer, and how things stand since
  std::optional<int> mover;  // whose turn the other has not been told of yet

  // Gives 0 for a stranger as well, which is why Of compares the uid once more.
  int SideOf(const std::string& uid) const { return uid == uids[1]; }
  int round() const { return static_cast<int>(snapshot["round"].integer()); }
  bool over() const { return snapshot["Win"].integer() != 0; }
};

// Shared by all players through the home game. The matches are in a list, so pointers to one
// survive the coming and going of others.
struct Lobby : Fleeting {
  std::map<std::pair<std::string, std::string>, std::chrono::steady_clock::time_point> invitations;  // until
  std::list<Match> matches;

  Match* Of(const std::string& uid) {
    // A match that the player has left no longer counts, so a new one can begin while the former
    // opponent is still in the old.
    for (Match& match : matches)
      if (match.uids[match.SideOf(uid)] == uid && match.present[match.SideOf(uid)]) return &match;
    return nullptr;
  }
  // The sparring partner is never busy and can be in several matches at once; hers must therefore
  // be looked up by the human's uid.
  bool IsBusy(const std::string& uid) { return uid != kSparringPartner && Of(uid); }
  bool IsOpen(const std::string& from, const std::string& to) {
    // A pair not yet known is entered here with a default time point, which counts as run out.
    return invitations[{from, to}] > std::chrono::steady_clock::now();
  }
};

Lobby& LobbyOf(Game& game) {
  return game.home().State<Lobby>();
}

void Tell(Chat& chat, const std::string& uid, const Frame& frame) {
  if (Visitor* visitor = chat.Find(uid)) visitor->Send(frame);
}
void Tell(Chat& chat, const Match& match, int side, const Frame& frame) {
  if (match.present[side]) Tell(chat, match.uids[side], frame);
}
void TellBoth(Chat& chat, const Match& match, const Frame& frame) {
  for (const int side : {0, 1}) Tell(chat, match, side, frame);
}

void Conclude(Game& game, Match& match) {
  // The snapshot must come before End, which lets the referee go. It is also what round() and
  // over() read, so each change to the battle has to pass through here.
  match.snapshot = match.bout->referee().Snapshot(match.bout->id());
  if (!match.over()) return;
  const Verdict verdict = match.bout->End();
  for (const int side : {0, 1})
    if (Game* own = game.PlayedBy(match.uids[side]))
      Remember(*own, RecordKind::Casual, match.uids[!side], verdict.won == (side == 0), verdict.url);
}

void Begin(Game& game, Match& match) {
  match.bout =
      &Bout::Begin(game, {.attacker = DeckOf(game, match.uids[0]), .defender = DeckOf(game, match.uids[1])});
  match.latest = match.bout->Answer();
  Conclude(game, match);
}

void Play(Game& game, Match& match, const std::vector<std::string>& picks, bool allReady) {
  match.bout->Play(picks, allReady);
  // The snapshot is still the one from before the turn, so round() is the round just played: 3 was
  // the attacker's (0), 4 the defender's (1). After Conclude it would name the next round.
  match.mover = match.round() % 2 == 0;
  // Fetched before Conclude, because a battle that ends there has no referee left to answer.
  match.latest = match.bout->Answer();
  Conclude(game, match);
}

// Tells the side that has waited to fetch the turn, once.
void Announce(Chat& chat, Match& match, int mover) {
  if (match.mover != mover) return;
  match.mover.reset();
  Tell(chat, match, !mover, Frame(HasMoved).Text(match.uids[mover]));
}

// May destroy the match, so callers must not touch it afterwards. The other side hears of it only
// while the battle is undecided.
void Leave(Chat& chat, Match& match, int side) {
  match.present[side] = false;
  if (!match.over())
    Tell(chat, match, !side, Frame(Sync).Text(match.bout ? match.bout->id() : "").Short(Abandoned));
  LobbyOf(chat.game()).matches.remove_if([](const Match& each) {
    return !(each.present[0] && each.uids[0] != kSparringPartner) &&
           !(each.present[1] && each.uids[1] != kSparringPartner);
  });
}

void Spar(Chat& chat, Match& match, int human) {
  // The partner needs no time to watch, so she reports at once. She moves when round % 2 equals
  // the human's side: against an attacker (0) in the even rounds, against a defender (1) in the
  // odd ones.
  Tell(chat, match, human, Frame(HasWatched).Text(kSparringPartner).Short(0));
  match.watched[!human] = match.round();
  if (match.round() % 2 != human) return;
  // By the time this runs the match may be gone, over or a turn further. So it captures the uid
  // and the round, not the match, and looks again.
  chat.Later(chat.thinking(), [&chat, uid = match.uids[human], round = match.round(), human] {
    Match* still = LobbyOf(chat.game()).Of(uid);
    if (!still || still->over() || still->round() != round) return;
    Play(chat.game(), *still, {}, true);
    Announce(chat, *still, !human);
  });
}

void ReadOwnId(const Visitor& from, FrameReader& content) {
  if (content.Text() != from.id) throw Complaint("a message in another player's name");
}

int Pair(Chat& chat, const std::string& inviter, const std::string& invited) {
  Lobby& lobby = LobbyOf(chat.game());
  if (lobby.IsBusy(inviter)) return InviterBusy;
  if (lobby.IsBusy(invited)) return InvitedBusy;
  // Goes to the back, where OnInvite picks it up to begin the battle.
  lobby.matches.push_back({.uids = {inviter, invited}});
  return Accepted;
}

void OnInvite(Chat& chat, Visitor& from, FrameReader& content) {
  enum { kOut = 1, kNotHere, kAlreadyAsked };
  ReadOwnId(from, content);
  const std::string nick = content.Text();
  // The fields must be read in the order in which they were sent, the unused text at the end
  // included.
  const int sex = content.Short(), avatar = content.Number();
  const std::string target = content.Text();
  content.Text();

  Lobby& lobby = LobbyOf(chat.game());
  const auto seconds = static_cast<int>(kInvitationLasts.count());
  const bool here = target != from.id && (target == kSparringPartner || chat.Find(target));
  const int status = !here ? kNotHere : lobby.IsOpen(from.id, target) ? kAlreadyAsked : kOut;
  from.Send(Frame(InviteAck).Short(seconds).Short(status));
  if (status != kOut) return;
  // A human gets an invitation and the pairing waits for OnConfirm. The sparring partner accepts
  // at once, and the battle begins before the Sync because that needs its id.
  if (target != kSparringPartner) {
    lobby.invitations[{from.id, target}] = std::chrono::steady_clock::now() + kInvitationLasts;
    return Tell(chat, target,
                Frame(Invited).Short(seconds).Text(from.id).Short(sex).Number(avatar).Text(nick));
  }
  const int paired = Pair(chat, from.id, target);
  from.Send(Frame(Confirmed).Text(from.id).Text(target).Short(paired));
  if (paired != Accepted) return;
  Begin(chat.game(), lobby.matches.back());
  from.Send(Frame(Sync).Text(lobby.matches.back().bout->id()).Short(Open));
}

void OnConfirm(Chat& chat, Visitor& from, FrameReader& content) {
  const std::string inviter = content.Text();
  const bool accepts = content.Short() == Accepted;
  Lobby& lobby = LobbyOf(chat.game());
  int status = Unknown;
  // The sparring partner's invitations are not kept in the lobby, so a confirmation that names her
  // needs none. She is then the inviter and attacks.
  if (inviter == kSparringPartner || lobby.IsOpen(inviter, from.id)) {
    const bool here = inviter == kSparringPartner || chat.Find(inviter);
    status = !accepts ? Declined : here ? Pair(chat, inviter, from.id) : Offline;
  }
  // One answer uses up the invitation, so a repeated Confirm finds none and counts as Unknown.
  lobby.invitations.erase({inviter, from.id});
  const Frame answer = Frame(Confirmed).Text(inviter).Text(from.id).Short(status);
  // When the invitation has run out the inviter is told nothing, and the sender only after trying
  // to accept.
  if (status != Unknown) Tell(chat, inviter, answer);
  if (status != Unknown || accepts) from.Send(answer);
}

// For messages that begin with the sender's id, and mean nothing outside a battle.
template <void (*handle)(Chat&, Match&, int side, int number)>
void WithNumber(Chat& chat, Visitor& from, FrameReader& content) {
  ReadOwnId(from, content);
  const int number = content.Short();
  // A message that arrives after the match has gone, or before its battle has begun, is dropped
  // without a complaint.
  Match* match = LobbyOf(chat.game()).Of(from.id);
  if (match && match->bout) handle(chat, *match, match->SideOf(from.id), number);
}

// Clients repeat this after a rejoin; it counts once.
void OnWatched(Chat& chat, Match& match, int side, int round) {
  if (round <= match.watched[side]) return;
  match.watched[side] = round;
  TellBoth(chat, match, Frame(HasWatched).Text(match.uids[side]).Short(0));
  // This drives the sparring partner: her turn is planned once the human has watched up to a new
  // round.
  if (match.uids[!side] == kSparringPartner) Spar(chat, match, side);
}

void OnStatus(Chat& chat, Match& match, int side, int status) {
  TellBoth(chat, match, Frame(Status).Text(match.uids[side]).Short(status));
  // Without the check for a battle that is over, a second surrender would ask for a referee that
  // End has let go.
  if (status != Surrenders || match.over()) return;
  match.bout->referee().GiveUp(side == 0);
  Conclude(chat.game(), match);
}

const FrameTypes kLive{
    {Invite, OnInvite},
    {Confirm, OnConfirm},
    {Watched, WithNumber<OnWatched>},
    {SetStatus, WithNumber<OnStatus>},
    {Created,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       const std::string first = content.Text(), id = content.Text();
       Match* match = LobbyOf(chat.game()).Of(from.id);
       // Both players get here through their own match; if the attacker has left it, there is
       // nothing to open.
       if (!match || !match->present[0]) return from.Send(Frame(Sync).Text(id).Short(Abandoned));
       if (!match->bout || id != match->bout->id() || first != match->uids[0])
         throw Complaint("another battle or first player than the game server has named");
       Tell(chat, *match, 0, Frame(Sync).Text(id).Short(Open));
       Tell(chat, *match, 1, Frame(Sync).Text(id).Short(Begun));
     }},
    {Moved,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       ReadOwnId(from, content);
       if (Match* match = LobbyOf(chat.game()).Of(from.id)) Announce(chat, *match, match->SideOf(from.id));
     }},
    {Over,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       ReadOwnId(from, content);
       if (Match* match = LobbyOf(chat.game()).Of(from.id)) Leave(chat, *match, match->SideOf(from.id));
     }},
    {Say,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       ReadOwnId(from, content);
       const std::string text = content.Text();
       if (Match* match = LobbyOf(chat.game()).Of(from.id))
         TellBoth(chat, *match, Frame(Said).Text(from.id).Text(text));
     }},
};

void OnCome(Chat& chat, const std::string& uid) {
  Match* match = LobbyOf(chat.game()).Of(uid);
  if (!match) return;
  const int side = match->SideOf(uid);
  // Counting the return as well makes the timer from OnGo stale. Leaving makes the count 1 and the
  // timer remembers 1; coming back makes it 2, so the timer does nothing.
  ++match->absences[side];
  if (!match->bout || !match->present[!side]) {
    Tell(chat, uid, Frame(Sync).Text("").Short(Abandoned));
    return Leave(chat, *match, side);
  }
  Tell(chat, *match, !side, Frame(Status).Text(uid).Short(Back));
  Announce(chat, *match, side);  // a turn of which the news was lost
  // If the other side has already watched up to the present round, it waits for this player, who
  // must go on at once.
  const bool waitedFor = match->watched[!side] == match->round();
  Tell(chat, uid, Frame(Sync).Text(match->bout->id()).Short(waitedFor ? RejoinAndGoOn : Rejoin));
}

void OnGo(Chat& chat, const std::string& uid) {
  Match* match = LobbyOf(chat.game()).Of(uid);
  if (!match) return;
  const int side = match->SideOf(uid);
  Tell(chat, *match, !side, Frame(Status).Text(uid).Short(Away));
  // The count is raised and captured in one step, so each absence has its own timer, and an
  // earlier one cannot end a later absence too soon.
  chat.Later(kPatience, [&chat, uid, side, absence = ++match->absences[side]] {
    Match* still = LobbyOf(chat.game()).Of(uid);
    if (still && still->absences[side] == absence && !chat.Find(uid)) Leave(chat, *still, still->SideOf(uid));
  });
}

const Presence kComingAndGoing(OnCome, OnGo);

Match& MatchOf(Call& call) {
  Match* match = LobbyOf(call.game).Of(call.player.id());
  if (!match || !match->bout || match->bout->id() != call["battleid"]) throw Refusal("This battle is over.");
  return *match;
}

const Operations kLiveTurns{
    {"br.php?do=Start",
     [](Call& call) {
       call.acts = true;
       Match* match = LobbyOf(call.game).Of(call.player.id());
       // The order counts: "uid1" must be the inviter, who attacks.
       if (!match || match->uids != std::array{call["uid1"], call["uid2"]})
         throw Refusal("Nobody has invited you.");
       // Whichever player asks first begins the battle; the other gets the same answer from
       // latest.
       if (!match->bout) Begin(call.game, *match);
       call.answer.set("data", match->latest);
     }},
    {"br.php?do=Start2",
     [](Call& call) {
       call.acts = true;
       Match& match = MatchOf(call);
       // The attacker (0) plays the odd rounds and the defender (1) the even ones: in round 4 the
       // remainder is 0, so the attacker is refused.
       if (match.round() % 2 == match.SideOf(call.player.id())) throw Refusal("It is not your turn.");
       // Just the picked cards enter. The opponent is not told here but by Announce, when the
       // mover's Moved arrives or the mover reconnects.
       Play(call.game, match, Pieces(call["stage"], ','), false);
       call.answer.set("data", match.latest);
     }},
    {"br.php?do=Info", [](Call& call) { call.answer.set("data", MatchOf(call).latest); }},
    {"br.php?do=FightInfo", [](Call& call) { call.answer.set("data", MatchOf(call).snapshot); }},
};

}  // namespace
}  // namespace sample
