#pragma once

#include "net/GameServer.h"

// What a player has pressed for: one request to the game server behind the loading box.
//
//   Task<> GiftBag::Open(int choice) {
//     auto answer = co_await Ask(this, "prop.php?do=Open", {{"PropId", id}, {"Index", choice}});
//     if (!answer) co_return;                      // the player has been told why
//     UISystem::Backward(this);
//   }
//
// The loading box goes down on every road. While the answer is on its way, asking for the same operation
// again does nothing: the second press ends at its `co_await`. When the asker is destroyed, nobody waits for
// the answer any more.
Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form = {});
