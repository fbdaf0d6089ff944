#pragma once

#include <map>
#include <string>

#include "platform/values/Json.h"
#include "sample/Request.h"

namespace sample {

// A POST as it came over the wire.
struct Post {
  std::string host, path, query, body;
  std::map<std::string, std::string> headers;  // names in lower case

  std::string header(const std::string& name) const {
    const auto found = headers.find(name);
    return found == headers.end() ? std::string() : found->second;
  }
};

// One of the ways in which the client talks to a service over HTTP: how a request is unpacked and checked,
// and what every answer holds beside the operation's own members.
class Protocol {
 public:
  virtual ~Protocol() = default;
  virtual Request Read(const Post& post) = 0;  // throws Complaint
  virtual void Complete(Json answer) const = 0;
  virtual Json Failure(const std::string& message, int type) const = 0;
  virtual void Delivered(const Request& request) {}  // the client knows the answer now, or will in a moment
};

}  // namespace sample
