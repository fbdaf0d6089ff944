/*
 * Chooses in one pass: the last server returns at once, while the recommended one is kept until
 * the list ends.
 */
#include "account/GameServerItem.h"

GameServerItem GameServerItem::Default(const Json& list, const Json& recommended, std::string_view last) {
  GameServerItem chosen;
  if (!recommended) return chosen;
  for (Json entry : list) {
    GameServerItem server(entry);
    if (!last.empty() && server.gsId() == last) return server;
    if (server.gsId() == recommended.text()) chosen = server;
  }
  return chosen;
}
