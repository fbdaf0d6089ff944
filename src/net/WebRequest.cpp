/*
 * Downloads a picture by HTTP GET and decodes it; a failed request and a body that cannot be
 * decoded end alike, in one logged warning and a null result.
 */
#include "net/WebRequest.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "net/HttpUtility.h"
#include "platform/drawing/SentPicture.h"

Task<std::shared_ptr<const Picture>> WebRequest::GetUrl(std::string address) {
  return GetUrlDirect(FullAddress(std::move(address)));
}

std::string WebRequest::FullAddress(std::string address) {
  if (!HttpUtility::IsWebAddress(address)) address.insert(0, GameClient::Instance().m_strHost);
  return address;
}

Task<std::shared_ptr<const Picture>> WebRequest::GetUrlDirect(std::string address) {
  Http::Answer answer = co_await HttpUtility::Send(Http::Get, {.address = address});
  std::string problem = answer.error;
  if (problem.empty()) {
    try {
      co_return SentPicture::Decode(answer.body, address);
    } catch (const std::runtime_error& fault) {
      // Only the message is kept, so that the warning below serves both failures; exceptions of
      // other kinds are not caught here.
      problem = fault.what();
    }
  }
  DebugLog::LogWarning(fmt::format("No picture from {}: {}", address, problem));
  co_return nullptr;
}
