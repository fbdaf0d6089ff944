#include "platform/network/Http.h"

#include <curl/curl.h>

#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <string_view>
#include <thread>
#include <unordered_map>

#include "platform/network/Connections.h"
#include "platform/system/MainThread.h"

namespace Http {
namespace {
using namespace std::string_view_literals;

enum class Method { Get, Post };

std::chrono::steady_clock::time_point onlyNewUntil;  // the main thread's

// One request on its way through libcurl. It stays where it is, since libcurl points into it.
class Transfer {
 public:
  Transfer(std::uint64_t number, Method method, Request request)
      : number_(number), method_(method), request_(std::move(request)) {}
  Transfer(const Transfer&) = delete;
  ~Transfer() {
    curl_easy_cleanup(easy_);
    curl_slist_free_all(headers_);
  }

  std::uint64_t number() const { return number_; }
  CURL* easy() const { return easy_; }

  void Prepare();
  Answer Finish(CURLcode result);

 private:
  std::int64_t Date() const;
  void AddHeader(const std::string& line) { headers_ = curl_slist_append(headers_, line.c_str()); }
  static std::size_t OnBody(char* bytes, std::size_t one, std::size_t count, void* self);
  static int OnSend(void* self, char*, char*, int, int);

  const std::uint64_t number_;
  const Method method_;
  const Request request_;
  const bool onNewConnection_ = std::chrono::steady_clock::now() < onlyNewUntil;
  CURL* const easy_ = curl_easy_init();
  curl_slist* headers_ = nullptr;
  std::array<char, CURL_ERROR_SIZE> problem_{};
  std::string body_;
  bool tooLong_ = false;
  bool sent_ = false;
};

void Transfer::Prepare() {
  auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy_, option, value); };
  set(CURLOPT_PRIVATE, this);
  set(CURLOPT_URL, request_.address.c_str());
  set(CURLOPT_ERRORBUFFER, problem_.data());
  set(CURLOPT_WRITEFUNCTION, &OnBody);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_ACCEPT_ENCODING, "");  // whatever libcurl can unpack
  set(CURLOPT_TIMEOUT_MS, static_cast<long>(std::ceil(request_.timeout * 1000)));
  set(CURLOPT_LOW_SPEED_LIMIT, 1L);
  set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(request_.patience));
  const bool secure = curl_strnequal(request_.address.c_str(), "https:", 6);
  set(CURLOPT_PROTOCOLS_STR, method_ == Method::Get ? "http,https,file" : "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
  // What a POST carries, tokens in headers included, is meant for this server alone.
  set(CURLOPT_FOLLOWLOCATION, method_ == Method::Get ? 1L : 0L);
  set(CURLOPT_MAXREDIRS, 10L);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_MAXAGE_CONN, 4L);  // servers close idle connections after 5 seconds or more
  set(CURLOPT_FRESH_CONNECT, onNewConnection_ ? 1L : 0L);
  set(CURLOPT_QUICK_EXIT, 1L);  // dropping a request does not wait for its name look-up

  if (method_ == Method::Post) {
    set(CURLOPT_POST, 1L);
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.body.size()));
    set(CURLOPT_POSTFIELDS, request_.body.data());
    set(CURLOPT_PREREQFUNCTION, &OnSend);
    set(CURLOPT_PREREQDATA, this);
    AddHeader("Expect:");  // no waiting for a server's leave to send a long body
  }
  for (const auto& [name, value] : request_.headers) {
    bool blank = value.find_first_not_of(" \t") == std::string::npos;
    AddHeader(blank ? name + ";" : name + ": " + value);  // "name:" would tell libcurl to leave it out
  }
  set(CURLOPT_HTTPHEADER, headers_);
}

std::size_t Transfer::OnBody(char* bytes, std::size_t, std::size_t count, void* self) {
  auto& transfer = *static_cast<Transfer*>(self);
  transfer.tooLong_ = count > transfer.request_.limit - transfer.body_.size();
  if (transfer.tooLong_) return 0;
  transfer.body_.append(bytes, count);
  return count;
}

// When a kept connection breaks before the answer, libcurl sends the request again. But the server may have
// acted on it, and nobody wants to pay twice.
int Transfer::OnSend(void* self, char*, char*, int, int) {
  bool again = std::exchange(static_cast<Transfer*>(self)->sent_, true);
  return again ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

std::int64_t Transfer::Date() const {
  curl_header* date = nullptr;
  if (curl_easy_header(easy_, "Date", 0, CURLH_HEADER, -1, &date) != CURLHE_OK) return 0;
  return std::max<std::int64_t>(curl_getdate(date->value, nullptr), 0) * 1000;
}

Answer Transfer::Finish(CURLcode result) {
  long status = 0;
  curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
  Answer answer{.status = static_cast<int>(status)};
  if (tooLong_) {
    answer.error = "The answer is too long";
  } else if (result == CURLE_ABORTED_BY_CALLBACK) {
    answer.error = "The server closed the connection without an answer";
  } else if (result != CURLE_OK) {
    answer.error = problem_[0] ? problem_.data() : curl_easy_strerror(result);
  } else {
    answer.body = std::move(body_);
    answer.date = Date();
    if (status >= 300) answer.error = "HTTP status " + std::to_string(status);
  }
  return answer;
}

// The callbacks of all requests that have not reported. They belong to the main thread, where they are also
// destroyed; what is left when the program ends is left alone, since the game it points to has gone.
std::unordered_map<std::uint64_t, Done>& Waiting() {
  static auto* waiting = new std::unordered_map<std::uint64_t, Done>;
  return *waiting;
}

std::function<int()> lag;

void Deliver(std::uint64_t number, Answer answer, int framesLeft) {
  if (framesLeft > 0) {
    MainThread::Post(
        [=, answer = std::move(answer)]() mutable { Deliver(number, std::move(answer), framesLeft - 1); });
  } else if (auto found = Waiting().extract(number)) {
    found.mapped()(std::move(answer));
  }
}

void Report(std::uint64_t number, Answer answer) {
  MainThread::Post([number, answer = std::move(answer)]() mutable {
    Deliver(number, std::move(answer), lag ? lag() : 0);
  });
}

// The transfers that have neither reported nor been dropped.
struct Unanswered {
  static Unanswered& All() {
    static auto* all = new Unanswered;
    return *all;
  }
  void Add(std::uint64_t number) {
    std::scoped_lock hold(lock);
    numbers.insert(number);
  }
  void Remove(std::uint64_t number) {
    std::scoped_lock hold(lock);
    numbers.erase(number);
    fewer.notify_all();
  }

  std::mutex lock;
  std::condition_variable fewer;
  std::set<std::uint64_t> numbers;
};

std::atomic<std::size_t> mostAtOnce = 0;

// The thread that runs all transfers.
class Worker {
 public:
  static Worker& Instance() {
    static auto* worker = new Worker;  // never destroyed: others may drop requests while the program ends
    static struct AtExit {
      ~AtExit() { worker->End(); }
    } atExit;
    return *worker;
  }

  void Start(std::unique_ptr<Transfer> transfer) {
    Unanswered::All().Add(transfer->number());
    Tell([&] { started_.push_back(std::move(transfer)); });
  }
  void Wake() { curl_multi_wakeup(multi_); }
  void Drop(std::uint64_t number) {
    Unanswered::All().Remove(number);
    Tell([&] { dropped_.push_back(number); });
  }

 private:
  Worker() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { Run(); });
  }

  void Tell(const auto& change) {
    {
      std::scoped_lock hold(lock_);
      change();
    }
    Wake();
  }

  void End() {
    Tell([&] { ending_ = true; });
    thread_.join();
  }

  void Run() {
    while (Listen()) {
      int running = 0;
      curl_multi_perform(multi_, &running);
      if (!ReportFinished()) curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);
    }
    while (!transfers_.empty()) Take(transfers_.begin()->first);
  }

  // Takes in what the main thread has told; false at the end of the program.
  bool Listen() {
    std::scoped_lock hold(lock_);
    for (std::uint64_t number : std::exchange(dropped_, {})) {
      if (!Take(number)) std::erase_if(started_, [&](auto& each) { return each->number() == number; });
    }
    const std::size_t most = mostAtOnce;
    for (; !started_.empty() && (most == 0 || transfers_.size() < most); started_.pop_front()) {
      std::unique_ptr<Transfer>& transfer = started_.front();
      transfer->Prepare();
      curl_multi_add_handle(multi_, transfer->easy());
      transfers_.emplace(transfer->number(), std::move(transfer));
    }
    return !ending_;
  }

  std::unique_ptr<Transfer> Take(std::uint64_t number) {
    auto found = transfers_.extract(number);
    if (!found) return nullptr;
    curl_multi_remove_handle(multi_, found.mapped()->easy());
    return std::move(found.mapped());
  }

  bool ReportFinished() {
    bool any = false;
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      CURLcode result = message->data.result;
      Transfer* done = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &done);
      const std::uint64_t number = done->number();
      Report(number, Take(number)->Finish(result));
      Unanswered::All().Remove(number);
      any = true;
    }
    return any;
  }

  CURLM* multi_ = nullptr;
  std::thread thread_;
  std::unordered_map<std::uint64_t, std::unique_ptr<Transfer>> transfers_;  // the worker's own

  std::mutex lock_;  // for all below
  std::deque<std::unique_ptr<Transfer>> started_;
  std::vector<std::uint64_t> dropped_;
  bool ending_ = false;
};

// A line break would let a value add headers, or a whole request, of its own.
std::string FaultIn(const Request& request) {
  if (request.address.find('\0') != std::string::npos) return "The address is not valid";
  for (const auto& [name, value] : request.headers) {
    if (name.empty() || name.find_first_of(" :;\r\n\0"sv) != std::string::npos ||
        value.find_first_of("\r\n\0"sv) != std::string::npos) {
      return "A header is not valid";
    }
  }
  return {};
}

Pending Send(Method method, Request request, Done done) {
  static std::uint64_t last = 0;
  std::uint64_t number = ++last;
  Waiting().emplace(number, std::move(done));
  if (std::string fault = FaultIn(request); !fault.empty()) {
    Report(number, {.error = fault});
  } else {
    Worker::Instance().Start(std::make_unique<Transfer>(number, method, std::move(request)));
  }
  return Pending(number);
}
}  // namespace

Pending Get(Request request, Done done) {
  return Send(Method::Get, std::move(request), std::move(done));
}
Pending Post(Request request, Done done) {
  return Send(Method::Post, std::move(request), std::move(done));
}

void Pending::Drop() {
  if (Waiting().extract(number_)) Worker::Instance().Drop(number_);
}

void DropAll() {
  while (!Waiting().empty()) Pending(Waiting().begin()->first).Drop();
}

void OnlyNewConnections(int seconds) {
  onlyNewUntil = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
}

void SetMostAtOnce(std::size_t most) {
  if (mostAtOnce.exchange(most) != most && !UnderWay().empty()) Worker::Instance().Wake();
}

void SetLag(std::function<int()> frames) {
  lag = std::move(frames);
}

bool WaitForAllBut(std::size_t count, double seconds) {
  Unanswered& all = Unanswered::All();
  std::unique_lock hold(all.lock);
  return all.fewer.wait_for(hold, std::chrono::duration<double>(seconds),
                            [&] { return all.numbers.size() <= count; });
}

std::set<std::uint64_t> UnderWay() {
  std::scoped_lock hold(Unanswered::All().lock);
  return Unanswered::All().numbers;
}

}  // namespace Http
