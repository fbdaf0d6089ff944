#pragma once

#include <concepts>
#include <functional>
#include <typeinfo>

#include "core/Once.h"
#include "core/Session.h"
#include "net/GameServer.h"
#include "net/IndepServices.h"
#include "net/Loading.h"
#include "platform/scene/Input.h"

// What a player has pressed for: one request behind the loading box. He looks at something by Ask, and
// changes something by Act:
//
//   Task<> Shop::Buy(int id, int price) {
//     auto answer = co_await Act(this, "shop.php?do=Buy", {{"GoodsId", id}}, [price] {
//       UserData::Info()->SetCoins(UserData::Info()->Coins() - price);  // booked even if the window has gone
//     });
//     if (!answer) co_return;                                           // the player has been told why
//     ShowGoods(answer["Goods"]);                                       // only if it is still there
//   }
//
// The loading box goes down on every road. While the answer is on its way, asking for the same operation
// again does nothing: the second press ends at its `co_await`. Two quick taps act once, however quick the
// answer. When the asker is destroyed, its task ends, but the booking does not.
//
// When an answer gets lost, a look is repeated. An act is not, and nobody knows whether the server has acted.
// So the loading box stays until the client knows again:
//
// - The player's profile, cards, runes and decks are asked for.
// - `LoadAnew` is called, an operation without an argument, on the first object from the asker upward that
//   has it. It asks by Ask, too, for what its window shows, and must bear being repeated.
// - A window without it is left, a box without it is cancelled, and the window below loads anew.
//
// When what a window shows cannot be had, the next act in it asks for that again instead, and says so. In
// other windows an act does so only until profile, cards, runes and decks have come, which the client keeps
// asking for.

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
Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form = {});
Task<GameServer::Response> Act(const Component* asker, std::string operation, Form form = {},
                               Booking<GameServer::Response> book = {});

// A service beside it: `Act(this, Services().abyss, "/api/enterLayer", {{"level", 3}})`. Here it is for the
// asker to tell the player of a failure.
Task<RestServiceClient::Response> Ask(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data = {});
Task<RestServiceClient::Response> Act(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data = {}, Booking<RestServiceClient::Response> book = {});

namespace ask {

// Nobody knows what the server has done: no answer has come, or none that can be read.
template <class Answer>
bool IsLost(const Answer& answer) {
  if constexpr (requires { answer.NetError(); }) {
    return answer.NetError();
  } else if constexpr (requires { answer.hasHttpError(); }) {
    return answer.hasHttpError();
  } else {
    return !answer;  // it does not tell a refusal from that
  }
}
// Also for who has acted by a road of his own, or is refused the look that shows what he has done.
void OnLostAct(const Component* asker);

// An earlier answer is missing still: this press finds out what it has changed, tells the player so, and does
// nothing else.
bool OnlyLearns(const Component* asker);

}  // namespace ask

// An act that needs no loading box, or that nobody has pressed for. Without an asker the top window loads
// anew.
template <class Answer>
Task<Answer> Act(Task<Answer> request, std::type_identity_t<Booking<Answer>> book = {},
                 Ref<const Component> asker = {}) {
  const Ref<Session> session = &Session::Current();
  Answer answer = co_await request;
  if (!session) co_return answer;
  if (answer) book(answer);
  if (ask::IsLost(answer)) ask::OnLostAct(asker);
  co_return answer;
}

namespace ask {

// `send` is called at once or never.
template <class Answer>
Task<Answer> PressedToLook(const Component& owner, const Component* asker, std::string name,
                           std::function<Task<Answer>()> send) {
  Once once(asker, std::move(name));
  Loading loading(asker);
  co_return co_await send();
}
template <class Answer>
Task<Answer> PressedToAct(const Component& owner, const Component* asker, std::string name,
                          std::function<Task<Answer>()> send, Booking<Answer> book) {
  Once once(asker, std::move(name));
  if (OnlyLearns(asker)) {
    if constexpr (std::same_as<Answer, GameServer::Response>) co_return Answer();  // as if it had got lost
    throw Cancelled();  // this asker would tell of a failure
  }
  if (asker) Input::ShowsOthers(asker->object());  // the second tap of two would act again
  Loading loading(asker);
  co_return co_await Act(send(), std::move(book), asker);
}

template <class Send>
using AnswerTo = decltype(std::declval<Send>()().result());

inline const Component& OwnerOf(const Component* asker) {
  return asker ? *asker : GameServer::Instance();
}

}  // namespace ask

// Any other request whose answer is true for a success, such as those of the account service:
// `Act(this, [&] { return PassportAccount::BindIDCard(user, id, name); })`. `send` is called once.
template <std::invocable<> Send>
Task<ask::AnswerTo<Send>> Ask(const Component* asker, Send send) {
  return ask::PressedToLook<ask::AnswerTo<Send>>(ask::OwnerOf(asker), asker, typeid(Send).name(),
                                                 std::move(send));
}
template <std::invocable<> Send>
Task<ask::AnswerTo<Send>> Act(const Component* asker, Send send, Booking<ask::AnswerTo<Send>> book = {}) {
  return ask::PressedToAct<ask::AnswerTo<Send>>(ask::OwnerOf(asker), asker, typeid(Send).name(),
                                                std::move(send), std::move(book));
}

// A load that others share, and that wants to know who asks: `Ask(this, UserData::RequestUserCards)`.
template <std::invocable<Asker> Load>
auto Ask(const Component* asker, Load load) {
  return Ask(asker, [load] { return load(Asker::Player); });
}
