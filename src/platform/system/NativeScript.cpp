/*
 * Plays the native side from a table: Native::Call records the call, looks up owner and method,
 * and then throws, or posts the prepared answers, runs the part and returns the prepared text. On,
 * FailOn and Play replace the whole entry, so what was told last counts. Table and record have no
 * lock; answers take the way over MainThread::Post and reach their object when the posted actions
 * run.
 */
#include "platform/system/NativeScript.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <utility>

#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"
#include "platform/system/Native.h"

namespace {
// An empty `problem` means that the method does not fail, and an empty `part` that there is
// nothing to run.
struct Reaction {
  std::string returns;
  std::string problem;
  std::vector<NativeScript::Answer> answers;
  NativeScript::Part part = {};
};
std::map<std::pair<std::string, std::string>, Reaction> reactions;  // by owner and method
std::vector<NativeScript::Call> recorded;
}  // namespace

namespace Native {

bool Has(std::string_view owner) {
  // An owner is there as long as one of its methods has an entry, even one that fails; when Forget
  // takes the last, it is gone.
  return std::ranges::any_of(reactions, [&](const auto& entry) { return entry.first.first == owner; });
}

std::string Call(std::string_view owner, std::string_view method, std::vector<std::string> arguments) {
  // Recorded before the look-up, so that Calls() also shows those that fail or that nothing was
  // told about.
  recorded.push_back({std::string(owner), std::string(method), std::move(arguments)});
  auto found = reactions.find({recorded.back().owner, recorded.back().method});
  if (found == reactions.end()) return {};
  const Reaction& reaction = found->second;
  if (!reaction.problem.empty()) throw std::runtime_error(reaction.problem);
  for (const auto& [object, operation, text] : reaction.answers) Answer(object, operation, text);
  if (reaction.part) reaction.part(recorded.back().arguments);
  return reaction.returns;
}

void Answer(std::string object, std::string operation, std::string text) {
  MainThread::Post([object = std::move(object), operation = std::move(operation), text = std::move(text)] {
    // Looked up only when the action runs, since the object may come or go between the answer and
    // that frame.
    Object* receiver = Stage::Find(object);
    if (!receiver) return Log::Error("The native side answers " + object + ", which is not there");
    receiver->Call(operation, text, Object::Receiver::Needed);
  });
}

}  // namespace Native

namespace NativeScript {

void On(std::string owner, std::string method, std::string returns, std::vector<Answer> answers) {
  reactions[{std::move(owner), std::move(method)}] = {std::move(returns), {}, std::move(answers)};
}
void FailOn(std::string owner, std::string method, std::string problem) {
  reactions[{std::move(owner), std::move(method)}] = {{}, std::move(problem), {}};
}
void Play(std::string owner, std::string method, Part part) {
  reactions[{std::move(owner), std::move(method)}] = {{}, {}, {}, std::move(part)};
}
void Forget(std::string owner, std::string method) {
  reactions.erase({std::move(owner), std::move(method)});
}

// This is the record itself and no copy: it grows with later calls, and Clear empties it.
const std::vector<Call>& Calls() {
  return recorded;
}
void Clear() {
  recorded.clear();
  reactions.clear();
}

}  // namespace NativeScript
