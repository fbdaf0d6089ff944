/*
 * Runs the meeting place of one maze: entering its hall, listing rooms, creating or joining one,
 * and starting a run from it. Init loads the maze from the game server; after that requests go out
 * through Parser and the OnAck and OnNotify methods change the lists, which ShowParties and
 * ShowMembers draw anew. A room named by a chat link waits in pendingRoom until the hall has been
 * entered and its list has come. Whether the player is in a room is read from the Room panel's
 * visibility, so SetInRoom is what changes that state.
 */
#include "features/coopmaze/CoopMazeHall.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chat/Offers.h"
#include "features/coopmaze/CoopMazeBoxes.h"
#include "features/coopmaze/CoopMazeHallItems.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "features/coopmaze/CoopMazeMessageParser.h"
#include "features/coopmaze/CoopMazeRankInterface.h"
#include "features/coopmaze/Rules.h"
#include "features/exchange/Offers.h"
#include "net/Ask.h"
#include "net/ChatMarkup.h"
#include "net/ChatServer.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/boxes/LoadingBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace CoopMazeProtocol;
using Parser = CoopMazeMessageParser;

namespace {

// kPatience limits the wait for an answer, kReadyPause locks the ready button, kInvitePause locks
// the invitation, and kAutomaticRun is the time shown for an automatic run when the award names
// none.
constexpr double kPatience = 15, kReadyPause = 3, kInvitePause = 10, kAutomaticRun = 600;  // seconds
// Used as if it were the server's status when a room is not listed or nobody answers, so the text
// is ui_coopmaze_joinRoomFailed5, or the plain one if that has no words.
constexpr int kNoSuchRoom = 5;
constexpr const char* kRefused = "passport_61103";

string Me() {
  return UserData::Info()->UID();
}
void Tell(string id, Callback<int> closed = {}) {
  GeneralMessageBoxController::Pop(std::move(id), string(), std::move(closed));
}

// A status that has no words of its own is told as the plain failure, 0.
void TellFailure(const char* id, int status) {
  // Status 3 looks for the id with 3 at its end; when that has no words, the id with 0 at its end
  // is shown.
  const string own = fmt::format("{}{}", id, status);
  Tell(Common::FillByKey(own).empty() ? fmt::format("{}0", id) : own);
}

}  // namespace

// The hall.

void CoopMazeHall::OnLoad(Navigation& navigation) {
  // The loading that starts here is ended by Init, with OnLoadOK or with the way back.
  navigation.startLoading = true;
  buttonJoin->interactable = false;
  SetInRoom(false);
}

// Loads the maze with this id, also when the window already shows another one. The hall of the
// chat is entered only when the game server lists the maze as open and unlocked.
Task<> CoopMazeHall::Init(int id) {
  const auto answer = co_await GameServer::Request("towerdup.php?do=Show", {}, Asker::Player);
  Json portal;
  for (Json tower : answer["towers"])
    if (tower["id"].integer() == id) portal = tower;
  // An answer that does not mention isOpen counts as open.
  const bool isOpen = answer["isOpen"].flag(true);
  if (!answer || !isOpen || !portal || coopmaze::IsLocked(portal)) {
    if (answer) Tell(isOpen ? "ui_coopmaze_joinRoomFailed3" : "ui_coopmaze_notOpened");
    pendingRoom.reset();
    // hall_ is not replaced until all checks have passed, so after a failed change of maze
    // EnterHall returns to the old one. Without an old one the window goes back.
    LeaveHall();
    if (hall_) co_return EnterHall();  // the one that is still shown
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  }
  hall_ = portal;
  // user has to be an object, since legionName may be set in it next. It goes along with the
  // requests to create and to join a room.
  user = answer["userinfo"].isObject() ? answer["userinfo"] : Json::Object();
  if (user["legionName"].text().empty()) user.set("legionName", "null");
  briefName->text = portal["name"].text();
  briefDesc->text = portal["desc"].text();
  briefExp->text = portal["passexp"].text();
  ImgLoader::Show(breifAwardCard, Common::GetCardHeadPath("6002"));
  UISystem::OnLoadOK(this);
  // This comes after OnLoadOK, because EnterHall may start a loading box of its own, which that
  // call would end.
  EnterHall();
}

void CoopMazeHall::EnterHall() {
  // With a room in mind the wait spans three answers: the hall, its list and the joining. The box
  // stays until the last of them or a failure.
  if (pendingRoom) WaitForAnswer("ui_coopmaze_tryJoining", {this, [this] { JoinFailed(kNoSuchRoom); }});
  // Only the server's acknowledgement sets this again, so LeaveHall sends no leave request for a
  // hall that was not yet entered.
  inHall = false;
  Parser::RequestEnterCoopMazeHall(hallId());
}

// The chat has come back. Only a run waits for who has lost the connection; a party does not.
void CoopMazeHall::OnChatLogin() {
  // While a run is open neither branch applies: the room stays shown and nothing is sent.
  if (inRoom() && !UISystem::FindWindow<CoopMazeMain>())
    PutOut("coopmaze.partyLost");
  else if (hall_ && !inRoom())
    Parser::RequestEnterCoopMazeHall(hallId());
}

void CoopMazeHall::LeaveHall() {
  if (inHall) Parser::RequestLeaveCoopMazeHall(hallId());
  chat::Close();
}

void CoopMazeHall::Close() {
  // When another window lies on top, this one stays in place and only the hall is left.
  if (isTopWindow()) UISystem::Backward(this);
  LeaveHall();
}

// What a room shows, the party tells.
void CoopMazeHall::LoadAnew() {
  if (!inRoom()) Close();
}

void CoopMazeHall::OnEscape() {
  inRoom() ? void(OnClickQuitRoom()) : Close();
}

// Shows a loading box with a countdown of kPatience seconds and hands it onExpired for the case
// that no answer comes. The methods that take the answers end the box with OnLoadOK.
void CoopMazeHall::WaitForAnswer(const char* textId, Callback<> onExpired) {
  const auto start = [=](Object* box) {
    box->Get<LoadingBoxCountdown>()->Init(textId, kPatience, onExpired);
  };
  UISystem::StartLoading(LoadingBoxCountdown::kPath, {this, start});
}

void CoopMazeHall::OnAckEnterCoopMazeHall(const AckEnterHall& ack) {
  if (ack.status == 2) {
    // A wait box is open only if EnterHall had a room in mind, so it is ended just in that case,
    // before the refusal is told.
    if (std::exchange(pendingRoom, {})) UISystem::OnLoadOK(this);
    return Tell(kRefused, {this, &CoopMazeHall::Close});
  }
  inHall = true;
  if (ack.status != 1) Parser::RequestRoomListInHall(hallId());
}

// Its rooms.

RoomInfo* CoopMazeHall::FindParty(int roomId) {
  // The pointer goes stale as soon as partyList grows, shrinks or is emptied, so use it at once.
  const auto found = std::ranges::find(partyList, roomId, &RoomInfo::roomId);
  return found == partyList.end() ? nullptr : &*found;
}

void CoopMazeHall::ShowParties() {
  // A room that has left the list must not stay selected, or the join button would ask for a room
  // that is gone.
  if (selectedParty && !FindParty(*selectedParty)) selectedParty.reset();
  FillGrid(PartyGrid, m_party, partyList, [this](CoopMazeHallPartyItem& row, const RoomInfo& room) {
    row.Init(room, room.roomId == selectedParty);
  });
  noParties->Show(partyList.empty());
  buttonJoin->interactable = selectedParty.has_value();
}

void CoopMazeHall::OnSelectParty(std::optional<int> roomId) {
  selectedParty = roomId;
  ShowParties();
}

void CoopMazeHall::OnAckRoomListInHall(const AckRoomList& list) {
  // The exchange also empties the list. If it held rooms before, this is a renewal and the scroll
  // position is kept.
  const bool again = !std::exchange(partyList, {}).empty();  // the chat has come back
  for (const RoomInfo& room : list.rooms)
    if (!FindParty(room.roomId)) partyList.push_back(room);
  ShowParties();
  if (!again) PartyPanel->ResetPosition();
  // Clearing pending here makes a later list unable to send the same join request again.
  // pendingRoom itself stays, so that OnAckJoinRoom accepts the answer.
  if (inRoom() || !pendingRoom || !std::exchange(pendingRoom->pending, false)) return;
  const RoomInfo* room = FindParty(pendingRoom->id);
  // The number alone is not enough: the room must still belong to the master whom the link named,
  // or it is another party under the same number.
  if (room && room->uid == pendingRoom->masterUid)
    return Parser::RequestJoinRoom(hallId(), room->roomId, user);
  UISystem::OnLoadOK(this);
  JoinFailed(kNoSuchRoom);
}

void CoopMazeHall::OnNewRoomNotify(const NewRoomNotify& news) {
  // A known room is overwritten in place and keeps its position; an unknown one goes to the end.
  RoomInfo* listed = FindParty(news.room.roomId);
  (listed ? *listed : partyList.emplace_back()) = news.room;
  ShowParties();
}

void CoopMazeHall::OnRoomMembersChangeNotify(const RoomMembersChangeNotify& change) {
  if (RoomInfo* room = FindParty(change.roomId)) room->members = change.value;
  ShowParties();
}

void CoopMazeHall::OnRoomStatusChangeNotify(const RoomStatusChangeNotify& change) {
  // Whatever the new status is, the room leaves the list. ShowParties then drops the selection if
  // it was this room.
  std::erase_if(partyList, [&](const RoomInfo& room) { return room.roomId == change.roomId; });
  ShowParties();
}

// Into a room, and out of it.

Task<> CoopMazeHall::OnClickCreateParty() {
  if (inRoom()) co_return;
  auto box = co_await UISystem::OpenBox<UIMessageBox>("GUI/CoopMaze/CoopMazeCreateRoomMessageBox");
  // 0 is giving up, 2 admits only the same legion, and another choice admits anyone.
  const int choice = co_await box->Result();
  if (choice == 0) co_return;
  pendingCreate = true;
  JoinCnd = choice == 2 ? SameLegion : Anyone;
  // With pendingCreate cleared, OnAckCreateRoom drops an answer that comes after the wait has
  // ended.
  const auto giveUp = [this] {
    pendingCreate = false;
    Tell("ui_coopmaze_createRoomFailed2");
  };
  WaitForAnswer("ui_coopmaze_tryCreating", {this, giveUp});
  Parser::RequestCreateRoom(hallId(), JoinCnd, user);
}

void CoopMazeHall::OnAckCreateRoom(const AckCreateRoom& ack) {
  if (!std::exchange(pendingCreate, false)) return;
  UISystem::OnLoadOK(this);
  if (ack.status != kDone) return TellFailure("ui_coopmaze_createRoomFailed", ack.status);
  EnterRoom(ack.roomId, true);
  // The creator enters himself as the sole member, with 1 in the field that OnMemberJoinNotify
  // fills with 0 for those who come later.
  OnMemberListNotify({{Me(), UserData::Info()->NickName(), Parser::PlayersLooks(user), 1, Arrived}});
}

void CoopMazeHall::OnClickJoinParty() {
  if (!inRoom() && selectedParty) JoinRoom(*selectedParty);
}

void CoopMazeHall::OnClickQuickJoin() {
  if (inRoom()) return;
  // The player's legion goes along, because rooms may admit only their own legion.
  const RoomInfo* room = coopmaze::FirstJoinable(partyList, user["legionId"].integer());
  room ? JoinRoom(room->roomId) : Tell("ui_coopmaze_noJoinable");
}

void CoopMazeHall::JoinRoom(int roomId) {
  // A second press is ignored until the first request is answered or its wait ends; OnAckJoinRoom
  // and JoinFailed clear the flag.
  if (std::exchange(pendingJoin, true)) return;
  WaitForAnswer("ui_coopmaze_tryJoining", {this, [this] { JoinFailed(kNoSuchRoom); }});
  Parser::RequestJoinRoom(hallId(), roomId, user);
}

// Follows an invitation. The room cannot be joined at once: EnterHall asks for the hall, its
// acknowledgement leads to the list, and OnAckRoomListInHall sends the join request.
void CoopMazeHall::Join(int id, int roomId, const string& masterUid) {
  // A link to the very room the player is in changes nothing; otherwise he would quit his own
  // party and join it again.
  if (inRoom() && roomId == currRoomId && id == hallId() && IsMaster(masterUid)) return;
  // Set before EnterHall, which reads it to open the wait box. Without a loaded hall the window
  // counts as opened for this room, and a failure closes it.
  pendingRoom = PendingRoom{.id = roomId, .masterUid = masterUid, .needBackward = !hall_};
  if (inRoom()) LeaveRoom();
  inHall = false;
  // In the same maze entering the hall again is enough; another maze has to be loaded by Init
  // first.
  hall_&& id == hallId() ? EnterHall() : void(Init(id));
}

void CoopMazeHall::JoinFailed(int status) {
  // This must be read before pendingRoom is reset.
  if (pendingRoom && pendingRoom->needBackward) Close();
  pendingRoom.reset();
  pendingJoin = false;
  TellFailure("ui_coopmaze_joinRoomFailed", status);
}

void CoopMazeHall::OnAckJoinRoom(const AckJoinRoom& ack) {
  // After an expired wait both are clear, so a late answer cannot pull the player into the room.
  if (!pendingJoin && !pendingRoom) return;
  UISystem::OnLoadOK(this);
  if (ack.status != kDone) return JoinFailed(ack.status);
  pendingRoom.reset();
  pendingJoin = false;
  EnterRoom(ack.roomId, false);
}

void CoopMazeHall::EnterRoom(int roomId, bool asMaster) {
  currRoomId = roomId;
  // From here on inRoom() is true. The buttons below are for the master alone.
  SetInRoom(true);
  for (Button* button : {&*buttonFight, &*buttonInvite, &*buttonKick}) button->object().Show(asMaster);
}

void CoopMazeHall::SetInRoom(bool inside) {
  Room->Show(inside);
  Hall->Show(!inside);
  // The hints of the chat follow the place: those of the maze in a room, the usual ones outside.
  objChatHints->Get<ChatHints>()->Mode = inside ? "CoopMaze" : "";
  chat::Close();
}

void CoopMazeHall::LeaveRoom() {
  Parser::RequestQuitRoom(currRoomId);
  // An empty list goes the same way as one from the server, so the rows and buttons are brought up
  // to date too.
  OnMemberListNotify({});
  SetInRoom(false);
}

void CoopMazeHall::QuitRoomToHall() {
  // Also called by CoopMazeMain when a run is over. EnterHall then asks for the hall again, which
  // brings a new list of rooms.
  LeaveRoom();
  EnterHall();
}

Task<> CoopMazeHall::OnClickQuitRoom() {
  if (co_await AgreeCancelBox::Ask(IsMaster(Me()) ? "ui_coopmaze_dismiss" : "ui_coopmaze_quitParty"))
    QuitRoomToHall();
}

// A run goes on without its room, and leads out of it at the end.
Task<> CoopMazeHall::PutOut(const char* whyId) {
  Once once(this, "put out");  // however often the connection is lost
  co_await OnTop(this);
  // While this waited for the window to be on top, the player may have left the room himself.
  if (!inRoom()) co_return;
  // A question about quitting, for one, has lost its sense now.
  coopmaze::CloseQuestions();
  // The room stays on the screen until the player has closed the message.
  co_await Reply<int>([&](Callback<int> closed) { Tell(whyId, std::move(closed)); });
  QuitRoomToHall();
}

// The members.

MemberInfo* CoopMazeHall::FindMember(std::string_view uid) {
  const auto found = std::ranges::find(memberList, uid, &MemberInfo::uid);
  return found == memberList.end() ? nullptr : &*found;
}

bool CoopMazeHall::IsMaster(std::string_view uid) {
  return FindMember(uid) && FindMember(uid)->isMaster();
}

void CoopMazeHall::ShowMembers() {
  const string me = Me();
  FillGrid(MemberGrid, m_member, memberList, [&](CoopMazeHallMemberItem& row, const MemberInfo& member) {
    row.Init(member, member.uid == me, member.uid == selectedMember);
    row.ButtonPrepare->interactable = !coolingDown;
  });
  // The master cannot be kicked, and neither can a member who is no longer in the list.
  buttonKick->interactable = FindMember(selectedMember) && !IsMaster(selectedMember);
  // The master needs no ready mark, so alone he may start. One other member who has only arrived
  // locks the button again.
  buttonFight->interactable = std::ranges::all_of(
      memberList, [](const MemberInfo& member) { return member.isMaster() || member.status == Ready; });
  const MemberInfo* myself = FindMember(me);
  // Whoever is ready has the bottom bar locked until he takes that back. A player missing from the
  // list keeps it usable.
  for (Button* button : BottomBar->AllBelow<Button>())
    button->interactable = !myself || myself->status != Ready;
}

void CoopMazeHall::AddMember(const MemberInfo& member) {
  if (FindMember(member.uid)) return;
  // The master goes to the front whatever the order of arrival; others are added at the end. A uid
  // that is already listed was turned away above.
  memberList.insert(member.isMaster() ? memberList.begin() : memberList.end(), member);
  if (member.uid == Me()) selectedMember = member.uid;
}

// uid is a copy, so it stays valid even if the caller's string belongs to the entry that is
// erased.
void CoopMazeHall::RemoveMember(string uid) {
  std::erase_if(memberList, [&](const MemberInfo& member) { return member.uid == uid; });
  if (selectedMember == uid) selectedMember.clear();
  ShowMembers();
}

void CoopMazeHall::OnSelectMember(const string& uid) {
  // Only the master has use for a selection, since it names whom to kick. For others their own row
  // stays selected.
  if (!IsMaster(Me())) return;
  selectedMember = uid;
  ShowMembers();
}

void CoopMazeHall::OnMemberListNotify(const std::vector<MemberInfo>& members) {
  memberList.clear();
  for (const MemberInfo& member : members) AddMember(member);
  ShowMembers();
}

void CoopMazeHall::OnMemberJoinNotify(const MemberJoinNotify& member) {
  AddMember({member.uid, member.nick, member.looks, 0, Arrived});
  ShowMembers();
}

void CoopMazeHall::OnMemberQuitNotify(const MemberQuitNotify& member) {
  // Without its master the party is over for everybody, while another member just loses his row.
  IsMaster(member.uid) ? void(PutOut("ui_coopmaze_roomDismissed")) : RemoveMember(member.uid);
}

void CoopMazeHall::OnMemberKickedNotify(const MemberKickedNotify& member) {
  if (!FindMember(member.uid)) return;
  member.uid == Me() ? void(PutOut("ui_coopmaze_beKicked")) : RemoveMember(member.uid);
}

void CoopMazeHall::OnClickPrepare() {
  // The request asks for the opposite of the present status. The row changes only when
  // OnMemberPrepairedNotify reports it.
  if (const MemberInfo* myself = FindMember(Me()))
    Parser::RequestPrepairedStatus(myself->status == Ready ? NotReady : Ready);
}

void CoopMazeHall::OnMemberPrepairedNotify(const MemberPrepairedNotify& member) {
  MemberInfo* listed = FindMember(member.uid);
  if (!listed) return;
  listed->status = member.status;
  DebugLog::Log(fmt::format("{} status set to {}", listed->nick, int{member.status}));
  if (member.uid == Me()) {
    // The lock is a flag and not a change to the button, because ShowMembers sets the buttons anew
    // with each drawing.
    coolingDown = true;
    After(kReadyPause, [this] {
      coolingDown = false;
      ShowMembers();
    });
  }
  ShowMembers();
}

void CoopMazeHall::OnClickKick() {
  if (!inRoom() || !FindMember(selectedMember)) return;
  // Kept apart from the selection, which the master may change before the answer comes.
  beingKicked = selectedMember;
  UISystem::StartLoading(this);
  After(kPatience, [this] { OnAckKickMember({}); }, "kick");  // without a connection nobody answers
  Parser::RequestKickMember(currRoomId, beingKicked);
}

void CoopMazeHall::OnAckKickMember(const AckKickMember& ack) {
  // The answer and the timer both end up here. The first empties beingKicked, so the second finds
  // nothing to do.
  if (beingKicked.empty()) return;
  Cancel("kick");
  UISystem::OnLoadOK(this);
  const string uid = std::exchange(beingKicked, {});
  ack.status == kDone ? RemoveMember(uid) : Tell(kRefused);
}

void CoopMazeHall::OnClickInvite() {
  if (!ChatServer::Instance().CanSpeak()) return;
  const UserInfo& player = *UserData::Info();
  const Json team = Json::Object({{"Id", currRoomId},
                                  {"Uid", Me()},
                                  {"Uname", player.NickName()},  // the account's name is not for all to read
                                  {"LegionID", user["legionId"].integer()},
                                  {"LegionName", user["legionName"].text()},
                                  {"JoinCnd", int{JoinCnd}}});
  // The link carries the maze and the team, so that whoever follows it has the maze, room number
  // and master that Join needs.
  const string room = coopmaze::RoomText(Json::Object({{"tower", hall_.clone()}, {"team", team}}));
  ChatServer::Instance().SendToWorldChannel(
      ChatMarkup::Link("user_" + Me() + "##" + player.NickName(), player.NickName()) +
      Common::FillByKey("ui_coopmaze_inviteMember", {ChatMarkup::Escape(hall_["name"].text())}) +
      ChatMarkup::Link("teammaze_" + room, Common::FillByKey("ui_coopmaze_clickToJoin")));
  // Locked for kInvitePause seconds, so that presses in a row do not flood the world channel.
  buttonInvite->interactable = false;
  After(kInvitePause, [this] { buttonInvite->interactable = true; });
}

// Runs.

Task<> CoopMazeHall::OnClickFight() {
  // The question and the request below both take time, so the conditions are looked at again after
  // the question. The run itself opens with a team number that the game server gives.
  if (!inRoom() || !IsMaster(Me())) co_return;
  if (memberList.size() < kRoomSize && !co_await AgreeCancelBox::Ask("ui_coopmaze_teamNotFull")) co_return;
  if (!inRoom() || !buttonFight->interactable) co_return;  // somebody has joined meanwhile
  const auto team = co_await Act(this, "towerdup.php?do=GetTeamId", {{"did", hallId()}});
  if (!team) co_return;
  // The player's own uid comes first, then the others in the order of the list.
  std::vector uids{Me()};
  for (const MemberInfo& member : memberList)
    if (member.uid != Me()) uids.push_back(member.uid);
  OpenWindow(&CoopMazeMain::Init, hall_, hallId(), currRoomId, team["tid"].integer(), uids);
}

// A run without fights on the screen: fetch a team number, enter with the player alone, ask for
// the award at once and show it, then close the hall.
Task<> CoopMazeHall::OnAutoMaze() {
  Once once(this, "automatic run");
  const auto team = co_await Act(this, "towerdup.php?do=GetTeamId", {{"did", hallId()}});
  if (!team) co_return;
  const std::int64_t tid = team["tid"].integer();
  const Form run{{"did", hallId()}, {"tid", tid}, {"type", "auto"}};
  const auto entered =
      co_await Act(this, "towerdup.php?do=InTower", {{"did", hallId()}, {"tid", tid}, {"uids", Me()}});
  if (entered.NetError()) coopmaze::ClaimAward(Session::Current(), run);  // it may have begun
  if (!entered) co_return;
  const auto award = co_await Act(this, "towerdup.php?do=Award", run, [] { UserData::RequestUserInfo(); });
  // The award is asked for once more in the background and nobody waits for it, so no result box
  // appears.
  if (!award) co_return void(coopmaze::ClaimAward(Session::Current(), run));
  auto box = co_await UISystem::OpenBox<CoopMazeResultBox>();
  box->Init(true, kAutomaticRun, award.Data());
  co_await box->Result();
  Close();
}

void CoopMazeHall::OnClickDeck() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}

void CoopMazeHall::OnClickStore() {
  CardExchange::Show(CardExchange::Module::CardShop);
}

void CoopMazeHall::OnClickRanks() {
  OpenWindow(&CoopMazeRankInterface::GetDayRank, hallId());
}
