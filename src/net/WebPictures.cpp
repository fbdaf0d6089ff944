/*
 * Loads pictures from the web and keeps them by full address for as long as the program runs.
 * Callers who ask for the same one during a fetch wait for that fetch together. A fetch that
 * brings nothing leaves the entry empty, so the next Get tries again.
 */
#include "net/WebPictures.h"

#include <map>
#include <optional>

#include "net/WebRequest.h"

namespace {

struct Entry {
  std::shared_ptr<const Picture> picture;
  std::optional<Task<>> fetch;
  bool fetching() const { return fetch && fetch->running(); }
};

Entry& EntryOf(std::string address) {
  // A map's entries stay in place when others are added, which Get relies on while it waits.
  static auto& entries = *new std::map<std::string, Entry>;  // tasks may outlive the statics
  return entries[WebRequest::FullAddress(std::move(address))];
}

Task<> Fetch(std::string address) {
  WebPictures::Add(address, co_await WebRequest::GetUrlDirect(address));
}

}  // namespace

Task<std::shared_ptr<const Picture>> WebPictures::Get(std::string address) {
  if (address.empty()) co_return nullptr;
  Entry& entry = EntryOf(address);
  if (!entry.picture && !entry.fetching()) entry.fetch.emplace(Fetch(WebRequest::FullAddress(address)));
  co_await Until([&entry] { return entry.picture || !entry.fetching(); });
  co_return entry.picture;
}

std::shared_ptr<const Picture> WebPictures::Find(std::string address) {
  return EntryOf(std::move(address)).picture;
}

void WebPictures::Add(std::string address, std::shared_ptr<const Picture> picture) {
  Entry& entry = EntryOf(std::move(address));
  // The first picture stays, so a later one for the same address is dropped.
  if (!entry.picture) entry.picture = std::move(picture);
}
