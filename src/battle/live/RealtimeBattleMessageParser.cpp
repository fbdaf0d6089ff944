#include "battle/live/RealtimeBattleMessageParser.h"

#include "battle/live/RealtimeBattleProtocol.h"
#include "net/ChatServer.h"
#include "net/Seams.h"

using namespace RealtimeBattleProtocol;
using seams::PlayerUid;

static TcpClient& Connection() {
  return ChatServer::Instance().Client();
}

void RealtimeBattleMessageParser::RequestSyncBattle(const std::string& battleId,
                                                    const std::string& offensiveUid) {
  Connection().Send(RealtimeBattle_SyncBattleID{offensiveUid, battleId});
}

void RealtimeBattleMessageParser::RequestPlayFinish(int round) {
  Connection().Send(RealtimeBattle_PlayFinishRequest{PlayerUid(), static_cast<std::int16_t>(round)});
}

void RealtimeBattleMessageParser::RequestOperateFinish() {
  Connection().Send(RealtimeBattle_OperateFinishRequest{PlayerUid()});
}

void RealtimeBattleMessageParser::RequestBattleOver() {
  Connection().Send(RealtimeBattle_BattleOverRequest{PlayerUid()});
}

void RealtimeBattleMessageParser::RequestUserControl(int status) {
  Connection().Send(RealtimeBattle_UserControlRequest{PlayerUid(), static_cast<std::int16_t>(status)});
}

void RealtimeBattleMessageParser::RequestChat(const std::string& content) {
  Connection().Send(RealtimeBattle_ChatRequest{PlayerUid(), content});
}
