#pragma once

#include <fmt/format.h>
#include <httplib.h>

#include <string>

#include "platform/values/Json.h"
#include "sample/Coding.h"
#include "sample/Server.h"

// The sample game with complaints kept off the error stream, and the least of a client that it accepts:
// requests are signed but not packed.
struct Peer {
  static sample::Settings Plain() {
    sample::Settings settings;
    settings.quiet = true;
    settings.keys.bodyKey.clear();
    return settings;
  }

  // Posts a body and reads the JSON answer; absent when there was none.
  Json Post(const std::string& address, const std::string& body, const httplib::Headers& headers = {},
            const std::string& type = "application/x-www-form-urlencoded") {
    const httplib::Result result =
        httplib::Client("127.0.0.1", server.port()).Post(address, headers, body, type);
    status = result ? result->status : 0;
    text = result ? result->body : "";
    return Json::TryParse(text);
  }

  // Asks the game server, as in Ask("friend.php?do=Apply", "Uid=1002&").
  Json Ask(const std::string& operation, const std::string& form = "") {
    const std::string host = fmt::format("127.0.0.1:{}", server.port()), v = std::to_string(++number);
    const std::string signature = sample::Md5(keys.salt + sample::Md5(host + player) + v);
    return Post(fmt::format("/{}&v={}&phpp=WP8&phpl=EN&pvc=1.2.0&pvb=0&encrypt={}", operation, v, signature),
                form + "pvpNewVersion=1&OpenCardChip=1");
  }

  const sample::Keys keys = sample::Keys::Read();
  sample::Server server{Plain()};
  std::string player;
  int number = 1000;
  int status = 0;
  std::string text;
};
