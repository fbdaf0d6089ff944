/*
 * Keeps one list entry for each living Loading, and raises or takes down the loading box as
 * entries come and go.
 */
#include "net/Loading.h"

#include <algorithm>
#include <vector>

#include "net/Seams.h"
#include "platform/scene/Component.h"

namespace {
std::vector<const Component*>& Waiting() {
  static auto* waiting = new std::vector<const Component*>;  // tasks may end after the program's last line
  return *waiting;
}
}  // namespace

Loading::Loading(const Component* source) : source_(source) {
  Waiting().push_back(source);
  seams::StartLoading();
}

Loading::~Loading() {
  std::vector<const Component*>& waiting = Waiting();
  // Takes out one entry only, since a source may wait several times: of two entries the first to
  // end returns at the next line.
  waiting.erase(std::ranges::find(waiting, source_));
  if (std::ranges::find(waiting, source_) != waiting.end()) return;
  // A window that has been destroyed meanwhile is passed on as null.
  bool gone = source_ && !source_->alive();
  Log::Guard("the end of loading", [&] {
    seams::OnLoadOK(gone ? nullptr : source_);
    if (!waiting.empty()) seams::StartLoading();  // somebody else's goes on
  });
}

std::size_t Loading::Count() {
  return Waiting().size();
}
