#include "net/Ask.h"

#include "net/Seams.h"
#include "net/TryTwice.h"

namespace {

// What the server has done is unknown while an answer is missing.
class Doubt : public PerPlayer<Doubt> {
 public:
  void OnLost(const Component* asker, bool acts) {
    if (!ending_ && (!acts || seams::PlayerUid().empty())) return;  // who signs in has nothing yet
    stale_ = seams::TopLoader();
    if (!ending_) End(asker);
  }
  bool OnlyLearns(const Component* asker) {
    const bool isStale = stale_ && seams::TopLoader() == stale_.get();
    if (ending_ || !(isStale || books_.running())) return false;
    seams::PopBox("net.learns", {});
    End(isStale ? Ref(asker) : stale_);  // what has opened since need not be left
    return true;
  }

  int bookedIn = -1;  // the last frame in which an answer was booked

 private:
  Task<> End(Ref<const Component> asker) {
    Loading loading(nullptr);
    const Callback<> loadAnew = seams::LoadAnew(asker.get());
    ending_ = true;
    const bool known = co_await seams::LearnBooks(true);
    books_ = known ? Task<>() : seams::CatchUp();
    if (known) {
      stale_ = nullptr;
      loadAnew();
      co_await Until([] { return Loading::Count() == 1; });
    }
    ending_ = false;
    if ((stale_ || !known) && GameServer::Instance().signInLost.expired())  // else he knows why
      seams::PopBox("http_io", {});
  }

  bool ending_ = false;
  Task<> books_;                // runs while they are unknown
  Ref<const Component> stale_;  // the window that shows what may no longer be so
};

// Whoever looks in the frame of a booking wants to show what it has changed. When he cannot, the window
// offers what is gone, which is as bad as a lost booking.
template <class Answer>
Task<Answer> Send(std::function<Task<Answer>(Asker)> request, Ref<const Component> asker, bool acts) {
  const Ref<Session> session = &Session::Current();
  const bool follows = !acts && Doubt::Instance().bookedIn == Time::Frame();
  const Answer answer = co_await (follows ? TryTwice(request) : request(Asker::Player));
  if (!session) co_return answer;
  if (answer && acts) Doubt::Instance().bookedIn = Time::Frame();
  if (!answer && follows) ask::OnLost(asker, true);
  co_return answer;
}

}  // namespace

void ask::OnLost(const Component* asker, bool acts) {
  Doubt::Instance().OnLost(asker, acts);
}

bool ask::OnlyLearns(const Component* asker) {
  return Doubt::Instance().OnlyLearns(asker);
}

Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form,
                               Booking<GameServer::Response> book) {
  const auto request = [operation, form](Asker by) { return GameServer::Request(operation, form, by); };
  return ask::Pressed<GameServer::Response>(
      asker ? *asker : GameServer::Instance(), asker, operation,
      [&, acts = static_cast<bool>(book)] { return Send<GameServer::Response>(request, asker, acts); },
      std::move(book));
}

Task<RestServiceClient::Response> Ask(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data, Booking<RestServiceClient::Response> book) {
  const auto request = [&service, api, data](Asker by) { return service.Post(api, data.json, by); };
  return ask::Pressed<RestServiceClient::Response>(
      asker ? *asker : GameServer::Instance(), asker, service.ServerHost + api,
      [&, acts = static_cast<bool>(book)] { return Send<RestServiceClient::Response>(request, asker, acts); },
      std::move(book));
}
