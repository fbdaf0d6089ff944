#pragma once

#include <concepts>
#include <functional>
#include <typeinfo>

#include "core/Once.h"
#include "core/Session.h"
#include "net/GameServer.h"
#include "net/IndepServices.h"
#include "net/Loading.h"

// What a player has pressed for: one request behind the loading box.
//
//   Task<> Shop::Buy(int id, int price) {
//     auto answer = co_await Ask(this, "shop.php?do=Buy", {{"GoodsId", id}}, [price] {
//       UserData::Info()->SetCoins(UserData::Info()->Coins() - price);  // booked even if the window has gone
//     });
//     if (!answer) co_return;                                           // the player has been told why
//     ShowGoods(answer["Goods"]);                                       // only if it is still there
//   }
//
// The loading box goes down on every road. While the answer is on its way, asking for the same operation
// again does nothing: the second press ends at its `co_await`. When the asker is destroyed, its task ends,
// but the booking does not.

// Writes into the player's model what the server has done: `[price] { ... }` or
// `[id](const auto& answer) { ... }`. It runs after a success, before the asker goes on, unless the player
// has signed out. It outlives the window, so it captures values: never `this`, never a reference.
template <class Answer>
class Booking {
 public:
  Booking() = default;
  template <std::invocable<const Answer&> F>
  Booking(F book) : book_(std::move(book)) {}
  template <std::invocable<> F>
  Booking(F book) : book_([book = std::move(book)](const Answer&) { book(); }) {}

  void operator()(const Answer& answer) const {
    if (book_) Log::Guard("a booking", [&] { book_(answer); });
  }

 private:
  std::function<void(const Answer&)> book_;
};

// What a service is told: the members of an object, or any JSON.
struct ServiceData {
  ServiceData() = default;
  ServiceData(Json any) : json(std::move(any)) {}
  ServiceData(std::initializer_list<std::pair<std::string_view, Json>> members)
      : json(Json::Object(members)) {}
  Json json;
};

// The game server.
Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form = {},
                               Booking<GameServer::Response> book = {});

// A service beside it: `Ask(this, Services().abyss, "/api/enterLayer", {{"level", 3}})`. Here it is for the
// asker to tell the player of a failure.
Task<RestServiceClient::Response> Ask(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data = {}, Booking<RestServiceClient::Response> book = {});

namespace ask {

template <class Answer>
Task<Answer> Booked(Task<Answer> request, Booking<Answer> book) {
  const Ref<Session> session = &Session::Current();
  Answer answer = co_await request;
  if (answer && session) book(answer);
  co_return answer;
}

// `send` is called at once or never.
template <class Answer>
Task<Answer> Pressed(const Component& owner, const Component* asker, std::string name,
                     std::function<Task<Answer>()> send, Booking<Answer> book) {
  Once once(asker, std::move(name));
  Loading loading(asker);
  co_return co_await Booked(send(), std::move(book));
}

template <class Send>
using AnswerTo = decltype(std::declval<Send>()().result());

}  // namespace ask

// Any other request whose answer is true for a success, such as those of the account service:
// `Ask(this, [&] { return PassportAccount::BindIDCard(user, id, name); })`.
template <std::invocable<> Send>
Task<ask::AnswerTo<Send>> Ask(const Component* asker, Send send, Booking<ask::AnswerTo<Send>> book = {}) {
  return ask::Pressed<ask::AnswerTo<Send>>(asker ? *asker : GameServer::Instance(), asker,
                                           typeid(Send).name(), std::move(send), std::move(book));
}
