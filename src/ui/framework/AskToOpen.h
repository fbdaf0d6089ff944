#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// The request that a window cannot do without. It shows when the answer has come, and closes when none does:
//
//   void Ranking::OnLoad(Navigation& navigation) {
//     navigation.startLoading = true;
//     Fill();
//   }
//   Task<> Ranking::Fill() {
//     auto answer = co_await AskToOpen(this, "arena.php?do=GetRankUsers", {{"StartRank", 1}});
//     for (Json rank : answer.Data()) m_row->Create<RankRow>(m_grid).Show(rank);
//   }
//
// After a failure, which the player has been told, the task ends here. A window that is open already may ask
// again in the same way, behind the loading box.
Task<GameServer::Response> AskToOpen(UIWindow* window, std::string operation, Form form = {});

// The same for a window that can do with what it shows: once it is open, a failure closes it no more, and its
// task goes on with an answer that is false.
Task<GameServer::Response> AskToShow(UIWindow* window, std::string operation, Form form = {});
