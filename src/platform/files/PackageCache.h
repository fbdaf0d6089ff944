#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/files/Package.h"
#include "platform/scene/Task.h"

// Packages from servers. Each is fetched once: it stays among the client's own files, where its address and a
// version identify it. Only a package that was whole and sound is kept; one that has been damaged since is
// fetched anew.
namespace PackageCache {

struct Fetched {
  std::shared_ptr<const Package> package = {};  // null when it cannot be had
  std::string error = {};                       // and why
  bool kept = false;                            // it was here already
};
// With `ownFile`, the address is a `file:` beside the client's own.
Task<Fetched> Fetch(const Tracked& owner, std::string address, int version, bool ownFile = false);

void Remove(std::string_view address, int version);
void KeepOnly(
    const std::vector<std::pair<std::string, int>>& wanted);  // removes all but these addresses and versions
void Clear();

}  // namespace PackageCache
