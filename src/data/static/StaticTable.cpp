/*
 * Carries a table from its stored copy to fresh answers. LoadCopy and Fetch both end in Take,
 * which lets the heir build its records first; a refused list is logged and fails the request.
 * Refresh gathers callers around one request, and OnRefreshed answers them all.
 */
#include "data/static/StaticTable.h"

#include "core/DebugLog.h"
#include "data/static/DataBaseStorage.h"
#include "platform/system/Log.h"

// A list that cannot be used is no fault of the client's; any other exception is.
static bool Try(std::string_view doing, const std::function<void()>& action) {
  bool taken = false;
  Log::Guard(doing, [&] {
    try {
      action();
      taken = true;
    } catch (const std::runtime_error& refusal) {
      DebugLog::LogError(fmt::format("{}: {}", doing, refusal.what()));
    }
  });
  return taken;
}

void StaticTable::LoadCopy() {
  if (const auto copy = ReadCopy()) {
    Try("reading a table's copy", [&] {
      const Json list = Json::Parse(*copy);
      if (!list.empty() || source_.loadsEmpty) Take(list);
    });
  }
}

void StaticTable::Refresh(Done done, Asker asker) {
  waiting_.push_back(std::move(done));
  // Only the first caller sends a request; later ones join it, and their asker has no effect.
  if (waiting_.size() == 1) Fetch({this, &StaticTable::OnRefreshed}, asker);
}

void StaticTable::OnRefreshed(const GameServer::Response& answer) {
  // The queue is emptied first, so a callback that calls Refresh starts a new request instead of
  // joining the finished one.
  for (const Done& done : std::exchange(waiting_, {})) {
    Log::Guard("telling of a table's refresh", [&] { done(answer); });
  }
}

Task<> StaticTable::Fetch(Done done, Asker asker) {
  // Without a report, waiting_ would stay filled and Refresh would never send again.
  Completion<GameServer::Response> report({Forever, std::move(done)},
                                          GameServer::Response::Failed("The request has been given up"));
  loaded_ = false;
  list_ = {};
  const std::string operation(source_.operation);
  GameServer::Response answer =
      co_await (source_.filter ? GameServer::Request(operation, MakeForm(), asker)
                               : GameServer::RequestNoFilter(operation, MakeForm(), asker));
  if (answer && !TakeAnswer(answer.Data())) {
    answer = GameServer::Response::Failed("The answer's list cannot be used");
  }
  report(answer);
}

bool StaticTable::TakeAnswer(const Json& data) {
  return Try(source_.operation, [&] {
    const Json list = source_.list.empty() ? data : data[source_.list];
    // A missing list reaches Build as it is when one is needed, otherwise as an empty array.
    Take(list || source_.needed ? list : Json::Array());
    OnAnswer(data);
    // Comes last, so a list that Build has refused never replaces the copy.
    if (!list.empty() || (list && source_.savesEmpty)) WriteCopy(list.dump());
  });
}

void StaticTable::Take(const Json& list) {
  // Build may throw, so the list is marked as loaded only afterwards.
  Build(list);
  list_ = list;
  loaded_ = true;
}

std::optional<std::string> StaticTable::ReadCopy() const {
  return DataBaseStorage::GetString(source_.copy);
}
void StaticTable::WriteCopy(const std::string& text) const {
  if (!source_.copy.empty()) DataBaseStorage::SetString(source_.copy, text);
}
