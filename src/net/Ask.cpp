#include "net/Ask.h"

#include <set>

#include "net/Loading.h"

namespace {

// Marks an operation of an asker as being on its way.
class OnItsWay {
 public:
  OnItsWay(const Component* asker, std::string operation) : mark_(asker, std::move(operation)) {
    if (!All().insert(mark_).second) throw Cancelled();
  }
  OnItsWay(const OnItsWay&) = delete;
  OnItsWay& operator=(const OnItsWay&) = delete;
  ~OnItsWay() { All().erase(mark_); }

 private:
  using Mark = std::pair<const Component*, std::string>;
  static std::set<Mark>& All() {
    static auto* all = new std::set<Mark>;  // tasks may end after the program's last line
    return *all;
  }
  Mark mark_;
};

Task<GameServer::Response> AskFor(const Component& owner, const Component* asker, std::string operation,
                                  Form form) {
  OnItsWay once(asker, operation);
  Loading loading(asker);
  co_return co_await GameServer::Request(std::move(operation), std::move(form));
}

}  // namespace

Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form) {
  const Component& owner = asker ? *asker : GameServer::Instance();
  return AskFor(owner, asker, std::move(operation), std::move(form));
}
