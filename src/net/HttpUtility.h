#pragma once

#include "platform/network/Http.h"
#include "platform/scene/Task.h"

// Requests that are waited for frame by frame, so that a test's clock runs out their time like the player's.
// Whatever happens there is an answer: one that does not come in time is an error like any other.
class HttpUtility {
 public:
  // Posts, and logs the address; never what is sent or answered, since both carry secrets.
  static Task<Http::Answer> Post(Http::Request request);

  static bool IsWebAddress(std::string_view address);  // with its "http://" or "https://", in any case

  // The same as Post without a word, and for Http::Get, too. Once `outdated`, the request is given up.
  using Method = Http::Pending (*)(Http::Request, Http::Done);
  static Task<Http::Answer> Send(Method method, Http::Request request, std::function<bool()> outdated = {});
};
