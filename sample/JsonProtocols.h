#pragma once

#include <functional>

#include "sample/Protocol.h"

namespace sample {

// The account service: {"callPara": {...}, "serviceName": "..."} posted to one address.
class AccountProtocol : public Protocol {
 public:
  Request Read(const Post& post) override;
  void Complete(Json answer) const override;
  Json Failure(const std::string& message, int type) const override;
};

// The independent services (a JSON body, and the header "token" that the game server's login gave out) and
// the ad-trace service, which needs no token.
class ServiceProtocol : public Protocol {
 public:
  explicit ServiceProtocol(std::function<std::string()> token) : token_(std::move(token)) {}
  Request Read(const Post& post) override;
  void Complete(Json answer) const override;
  Json Failure(const std::string& message, int type) const override;

 private:
  std::function<std::string()> token_;
};

// The developers' battle service: a plain JSON body, answered in the game server's manner.
class BattleServiceProtocol : public Protocol {
 public:
  Request Read(const Post& post) override;
  void Complete(Json answer) const override;
  Json Failure(const std::string& message, int type) const override;
};

}  // namespace sample
