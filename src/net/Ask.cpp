/*
 * Sends the player's requests and restores certainty after an answer has been lost. The four
 * functions at the end pair a request with a name, which recognises a repeated press, and pass it
 * to the shared templates. Doubt keeps the state for one player: whether a recovery is running and
 * which window may show old data. A lost act starts the recovery, and a later act may start it
 * again if it did not finish.
 */
#include "net/Ask.h"

#include "net/Patiently.h"
#include "net/Seams.h"

namespace {

// What the server has done is unknown while an answer is missing.
class Doubt : public PerPlayer<Doubt> {
 public:
  void OnLostLook() {
    // Outside a recovery a lost look changed nothing, so there is nothing to mark.
    if (!ending_) return;
    stale_ = seams::TopLoader();  // the window could not load anew
    seams::PopBox("http_io", {});
  }
  void OnLostAct(const Component* asker) {
    if (seams::PlayerUid().empty()) return;  // who signs in has nothing yet
    stale_ = seams::TopLoader();
    // A recovery that is already running is not started twice; the mark above makes a later act
    // reload the window.
    if (!ending_) End(asker, true);
  }
  bool OnlyLearns(const Component* asker) {
    // The mark counts only while its window is on top. Elsewhere an act is held back only if the
    // books are unknown.
    const bool isStale = stale_ && seams::TopLoader() == stale_.get();
    if (ending_ || !(isStale || !seams::KnowsBooks())) return false;
    seams::PopBox("net.learns", {});
    End(isStale ? Ref(asker) : stale_, false);  // what has opened since need not be left
    return true;
  }

 private:
  Task<> End(Ref<const Component> asker, bool acted) {
    Loading loading(nullptr);
    const Callback<> loadAnew = seams::LoadAnew(asker.get());
    ending_ = true;
    using enum seams::Books;
    const auto books = co_await seams::LearnBooks(acted);
    if (books == Known) {
      // Cleared before the reload, so that a look lost during it can set the mark anew.
      stale_ = nullptr;
      loadAnew();
      // The one box left is this task's own, which means the requests of the reload have ended.
      co_await Until([] { return Loading::Count() == 1; });
    }
    ending_ = false;
    if (books == OutOfReach && GameServer::Instance().signInLost.expired())  // else he knows why
      seams::PopBox("http_io", {});
  }

  bool ending_ = false;
  Ref<const Component> stale_;  // the window that shows what may no longer be so
};

}  // namespace

void ask::OnLostLook() {
  Doubt::Instance().OnLostLook();
}
void ask::OnLostAct(const Component* asker) {
  Doubt::Instance().OnLostAct(asker);
}
bool ask::OnlyLearns(const Component* asker) {
  return Doubt::Instance().OnlyLearns(asker);
}

Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form) {
  // The operation and form are captured by value, so the request does not depend on the caller's
  // variables.
  return ask::PressedToLook<GameServer::Response>(ask::OwnerOf(asker), asker, operation, [operation, form] {
    return GameServer::Request(operation, form, Asker::Player);
  });
}
Task<GameServer::Response> Act(const Component* asker, std::string operation, Form form,
                               Booking<GameServer::Response> book) {
  return ask::PressedToAct<GameServer::Response>(
      ask::OwnerOf(asker), asker, operation,
      [operation, form] { return GameServer::Request(operation, form, Asker::Actor); }, std::move(book));
}

Task<RestServiceClient::Response> Ask(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data) {
  // The host is part of the name, so equal paths on two services count as different operations.
  return ask::PressedToLook<RestServiceClient::Response>(
      ask::OwnerOf(asker), asker, service.ServerHost + api,
      [&service, api, data] { return service.Post(api, data.json, Asker::Player); });
}
Task<RestServiceClient::Response> Act(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data, Booking<RestServiceClient::Response> book) {
  return ask::PressedToAct<RestServiceClient::Response>(
      ask::OwnerOf(asker), asker, service.ServerHost + api,
      [&service, api, data] { return service.Post(api, data.json, Asker::Actor); }, std::move(book));
}
