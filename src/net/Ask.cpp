#include "net/Ask.h"

#include "net/Seams.h"

namespace {

// What the server has done is unknown while an answer is missing.
class Doubt : public PerPlayer<Doubt> {
 public:
  Task<> End(const Component* asker) {
    Loading loading(nullptr);
    const Callback<> loadAnew = seams::LoadAnew(asker);
    ending_ = true;
    stays_ = !co_await seams::LearnBooks();
    if (!stays_) {
      loadAnew();
      co_await Until([] { return Loading::Count() == 1; });
    }
    ending_ = false;
    if (stays_)
      GameServer::MessageFilter(GameServer::Response::Failed("What was done is still unknown"),
                                Asker::Player);
  }
  void OnLost(const Component* asker, bool acts) {
    if (ending_) {
      stays_ = true;
    } else if (acts && !seams::PlayerUid().empty()) {  // who signs in has nothing yet
      End(asker);
    }
  }
  bool stays() const { return stays_ && !ending_; }

 private:
  bool ending_ = false, stays_ = false;
};

}  // namespace

void ask::OnLost(const Component* asker, bool acts) {
  Doubt::Instance().OnLost(asker, acts);
}

bool ask::OnlyLearns(const Component* asker) {
  const bool doubts = Doubt::Instance().stays();
  if (doubts) Doubt::Instance().End(asker);
  return doubts;
}

Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form,
                               Booking<GameServer::Response> book) {
  return ask::Pressed<GameServer::Response>(
      asker ? *asker : GameServer::Instance(), asker, operation,
      [&] { return GameServer::Request(operation, std::move(form), Asker::Player); }, std::move(book));
}

Task<RestServiceClient::Response> Ask(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data, Booking<RestServiceClient::Response> book) {
  return ask::Pressed<RestServiceClient::Response>(
      asker ? *asker : GameServer::Instance(), asker, service.ServerHost + api,
      [&] { return service.Post(api, std::move(data.json)); }, std::move(book));
}
