#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "net/Asker.h"
#include "net/RestServiceClient.h"

// One of the services that keep a part of the game apart from the game server. It takes one request at a
// time: the others wait for their turn in the order in which they were made. What the client looks up by
// itself gives way to the player's requests, and is asked again after them.
class IndepService {
 public:
  void Init(std::string host) { ServerHost = RestServiceClient::HostOf(std::move(host)); }

  // Asks an operation such as "/api/getAbyss". As long as no host is known, the answer is a failure without a
  // text.
  Task<RestServiceClient::Response> Post(std::string api, Json data, Asker asker);

  std::string ServerHost;

 private:
  class Turn;
  Task<RestServiceClient::Response> PostOnce(std::string api, Json data, Asker asker);
  std::vector<const Turn*> queue_;  // the first one's request is on its way
};

// All of them. The game server tells after each sign-in where they are (GameServer::GetIndepServicesURLs).
//
//   auto answer = co_await Services().abyss.Post("/api/getAbyss", {}, Asker::Client);
//
// What a player presses goes through Ask or Act (net/Ask.h).
class IndepServices : public Singleton<IndepServices> {
 public:
  IndepService abyss;    // crystal abyss
  IndepService bpass;    // battle pass
  IndepService xeno;     // xeno front
  IndepService lottery;  // treasure tower
  IndepService qcenter;  // quest centre
};

inline IndepServices& Services() {
  return IndepServices::Instance();
}
