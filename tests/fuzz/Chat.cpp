// Whatever a chat server may send, in any cuts, to a player who is in a live battle and in a co-op run. Run
// it in the project's folder:
//
//   cmake --preset fuzz && ninja -C build/fuzz fuzz-chat && build/fuzz/fuzz-chat

#include "battle/flow/BattleGroundBase.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/live/RealtimeBattleProtocol.h"
#include "data/player/UserData.h"
#include "features/chat/ChatText.h"
#include "features/coopmaze/CoopMazeHall.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "net/ChatServer.h"
#include "platform/drawing/RichText.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// Uid 1 is the player whom EnterBattle signs in and Uid 2 his opponent, the same two whom
// AsLiveMessages names. BattleId must match the "b" of the notice that opens the battle.
constexpr const char* kBattle = R"({"status": 1, "data": {"BattleId": "b", "Win": 0, "Battle": [],
    "AttackPlayer": {"Uid": "1", "HP": 9}, "DefendPlayer": {"Uid": "2", "HP": 9}}})";

struct Hub : UIWindow {
  void OnLoad(Navigation&) override {}
};

// Silences the log and builds a scene with Hub as a plain window beneath the camera. The hierarchy
// must stand before UISystem::Init. It runs once for the process, through the static in the entry
// point.
ChatServer& Start() {
  Log::Listen([](Log::Level, std::string_view) {});
  Object& root = Object::Create("UIRoot");
  root.Add<UIRoot>();
  Object& camera = Object::Create("Camera", &root);
  camera.Add<UICamera>();
  Object::Create("Hub", &camera).Add<Hub>();
  UISystem::Init();
  UISystem::topWindowLoadNavigation();
  return ChatServer::Instance();
}

// Windows and board outlive an input, so each is made only when absent. The board is set up anew
// once its member count is no longer 2, for instance after messages of an earlier input have
// changed it.
void EnterMaze() {
  if (!UISystem::FindWindow<CoopMazeHall>()) UISystem::OnLoadOK(OpenWindow<CoopMazeHall>());
  if (!UISystem::FindWindow<CoopMazeMain>()) UISystem::OnLoadOK(OpenWindow<CoopMazeMain>());
  CoopMazeMap& board = *UISystem::FindWindow<CoopMazeMain>()->map;
  if (board.nMemberCount() == 2) return;
  board.Init(Json::Parse(R"({"Grids": [1, 5, 2], "Stance": ["1_2"], "UserData": [{"Uid": 1}, {"Uid": 2}]})"));
}

// Nor does chance write JSON: a member tells of a deed of his own, with whatever numbers.
void AsDeed(TcpClient& client, std::string_view bytes) {
  // Yields -63 to 63, and 0 past the end, so that short input still makes a full deed. Byte 200 is
  // -56 as a signed char and stays -56; byte 100 gives 36.
  const auto n = [&](std::size_t i) {
    return i < bytes.size() ? static_cast<signed char>(bytes[i]) % 64 : 0;
  };
  // A remainder keeps its sign, so type runs from -9 to 9 and NpcCd from -2 to 2, and even the key
  // in Grids may be negative. The player and the site stand under two spellings each.
  const Json deed = Json::Object({{"Uid", 2},
                                  {"uid", 2},
                                  {"NpcSite", n(1)},
                                  {"site", n(1)},
                                  {"type", n(2) % 10},
                                  {"IsDie", n(3) > 0},
                                  {"NpcCd", n(4) % 3},
                                  {"Grids", Json::Object({{std::to_string(n(5)), n(6) % 10}})}});
  const Json data = Json::Object({{"Uid", 2},
                                  {"NewSite", n(1)},
                                  {"Win", n(7) % 2},
                                  {"IsEvent", true},
                                  {"Events", deed},
                                  {"ExtData", deed},
                                  {"Stance", Json::Array({n(8) % 4, n(9) % 4})}});
  // The mask makes 0 to 3 of negative numbers too: -1 & 3 is 3, which gives op 5. The ops are thus
  // 2 to 5.
  const auto op = static_cast<CoopMazeProtocol::Op>(2 + (n(0) & 3));
  client.Handle(
      ProtocolBase::Pack(CoopMazeProtocol::SyncData{"2", "", op, 1, Json::Object({{"data", data}}).dump()}));
}

// Nor does it write words. Here each byte stands for something that a player could send to trouble others.
void AsWords(TcpClient& client, std::string_view bytes) {
  // There must be exactly sixteen pieces, as the low four bits of a byte choose one. Byte 0x5B,
  // for example, has 11 in them and opens a red font.
  constexpr std::string_view kPieces[] = {"a",          " ",
                                          "\n",         "[",
                                          "]",          "&",
                                          "<",          "字",
                                          "\u0301",     "\u0e48",
                                          "【System】", "<font color='red'>",
                                          "</font>",    "<a href=\"event:card_1\"><u>",
                                          "</u></a>",   "|1"};
  std::string words;
  // The cut bounds the work: a byte grows into a piece of up to 26 characters.
  for (const char byte : bytes.substr(0, 4096)) words += kPieces[byte & 15];
  for (const char* channel : {"chat_world", "FactionAll"})
    client.Handle(ProtocolBase::Pack(
        ChatProtocol::ServerToChannel{ChatProtocol::ChatMessageType_Channel, "2", "Ben\n", channel, words}));
  // Lays out every line the chat holds at a width of 400, those from AsStream included.
  for (const ChatServer::Chat& line : ChatServer::Chats()) RichText(chat::TextOf(line).html, 400, {});
}

// The player must be known before the notice arrives. Handle has to open the battle window before
// it returns, as the next line uses what FindWindow yields without a check.
void EnterBattle(TcpClient& client) {
  if (UISystem::FindWindow<BattleGroundBase>()) return;
  using Sync = RealtimeBattleProtocol::RealtimeBattle_SyncBattleNotify;
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1"}}));
  client.Handle(ProtocolBase::Pack(Sync{"b", Sync::Created}));
  UISystem::FindWindow<BattleGroundBase>()->OnBattleResult(GameServer::Response(Json::Parse(kBattle)));
}

// Feeds the bytes in pieces of the given length and handles whatever frames are whole after each;
// an empty frame means that more is needed. The length must be at least 1, or the loop would never
// end. A MessageError drops the rest, and the broken stream goes with the function.
void AsStream(TcpClient& client, std::string_view rest, std::size_t length) {
  FrameStream stream;
  try {
    for (; !rest.empty(); rest.remove_prefix(std::min(rest.size(), length))) {
      stream.Add(std::string(rest.substr(0, length)));
      for (std::string_view frame = stream.Next(); !frame.empty(); frame = stream.Next())
        client.Handle(frame);
    }
  } catch (const ProtocolBase::MessageError&) {
  }
}

// Chance seldom makes a whole frame of a known type about known players. Here one byte tells the type and up
// to two players with whom the message begins, and one the length of the rest.
void AsLiveMessages(TcpClient& client, std::string_view rest, int firstType) {
  // With a firstType of 1001, a first byte of 0x95 makes type 1006 (low bits 5), then player "1"
  // (bits 4 and 5) and player "2" (bits 6 and 7). A 0 or 3 there adds no player or the unknown
  // player "3".
  while (rest.size() >= 2) {
    ProtocolBase::Message message(static_cast<std::uint16_t>(firstType + (rest[0] & 15)));
    // The substring ends with the input, so content may be shorter than its length byte says. What
    // is removed below therefore goes by content.size().
    const std::string_view content = rest.substr(2, static_cast<unsigned char>(rest[1]));
    for (const int player : {rest[0] >> 4 & 3, rest[0] >> 6 & 3}) {
      if (player > 0) message.AddObject(std::to_string(player));
    }
    for (char byte : content) message.AddObject(byte);
    client.Handle(message.Result());
    rest.remove_prefix(2 + content.size());
    Stage::Step(1 / 60.0);
  }
}

}  // namespace

// The first byte sets the cuts of AsStream, from 1 to 256 bytes, and the rest goes through every
// reader in turn. Scene, windows and player carry over to the next input, so the end clears the
// chat, the message boxes and what is still loading.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static ChatServer& chat = Start();
  if (size == 0) return 0;
  const std::string_view rest(reinterpret_cast<const char*>(data) + 1, size - 1);
  EnterBattle(chat.Client());
  AsStream(chat.Client(), rest, 1 + data[0]);
  EnterMaze();
  AsDeed(chat.Client(), rest);
  AsWords(chat.Client(), rest);
  for (const int firstType : {1001, 2000, 2015}) AsLiveMessages(chat.Client(), rest, firstType);

  chat.ClearChat();
  Stage::Step(1);  // what the messages have set going
  UISystem::OnLoadOK(UISystem::TopWindow());
  for (auto layer :
       {UILayer::Layer_MessageBox_High, UILayer::Layer_MessageBox_Medium, UILayer::Layer_MessageBox_Low})
    UISystem::CloseAllMessagebox(layer);
  for (auto& invite : RealtimeBattleMessageParser::inviteList()) invite->expire = 0;
  return 0;
}
