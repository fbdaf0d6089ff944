#pragma once

#include "net/GameServer.h"

// Asks whether to pay diamonds for ending a wait, and does so. Who declines ends at the `co_await`. Who
// thinks until the wait is over, by Time::Real(), pays nothing.
//
//   if (co_await EndWait(*this, m_wait->until(), price, "shop.php?do=ClearTime")) m_wait->setTime(0);
Task<GameServer::Response> EndWait(const Component& asker, double until, std::int64_t price,
                                   std::string operation, Form form = {},
                                   std::string question = "clearCoolTime");  // "$0" is the price
