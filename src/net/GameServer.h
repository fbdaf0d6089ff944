#pragma once

#include <memory>
#include <optional>
#include <string>

#include "net/Asker.h"
#include "net/Form.h"
#include "platform/scene/Component.h"
#include "platform/system/Time.h"
#include "platform/values/Json.h"

// The one road to the game server. An operation names a script and what it is to do, a form tells the rest:
//
//   auto answer = co_await GameServer::Request("noviceTasks.php?do=GetUserTaskStatus");
//   if (!answer) co_return;                                   // nobody has been told
//   m_labTasks->text = answer.Data()["Count"].text();
//
//   GameServer::Request("arena.php?do=GetRank", {}, {this, &RankList::OnGetRank});
//
// That is for what the client asks by itself. What a player presses goes through Ask or Act (net/Ask.h),
// which add the loading box and tell him of a failure.
//
// Every request is answered exactly once, in a later frame; failures are answers, too. Before its caller sees
// an answer, MessageFilter has taken from it what concerns the whole client.
class GameServer : public Component {
 public:
  class Response;
  static GameServer& Instance();

  static Task<Response> Request(std::string operation, Form form = {}, Asker asker = Asker::Client);
  static void Request(std::string operation, Form form, Callback<const Response&> callback);

  // For answers that concern nobody but the caller, such as those of other servers. No failure is told.
  static Task<Response> RequestNoFilter(std::string operation, Form form = {}, Asker asker = Asker::Client);
  // The answer's text as it came, for who reads it elsewhere; nothing when there was none.
  static Task<std::optional<std::string>> RequestStreamParseJson(std::string operation, Form form = {});
  // To a service of the developers: neither signed nor packed.
  static Task<Response> RequestRaw(std::string address, std::string body);

  // Signs in with the saved passport, behind the loading box. A minor who may not play now is told so, and
  // the caller's task ends.
  static Task<Response> Login();
  static Task<Response> LoginForPassport();      // without asking for the player's age
  static Task<Response> GetIndepServicesURLs();  // tells the independent services where they are

  static void MessageFilter(const Response& answer, Asker asker);

  // Why an answer failed that came too late: by now another player may have signed in.
  static constexpr const char* kSignedOut = "The player has signed out meanwhile";

  int m_n32Opid = 0;               // the number of the last request
  std::string aacrole_token;       // opens the independent services; a secret
  std::weak_ptr<void> signInLost;  // held by the box that says so, and then by the new sign-in
  CALLS(GameServer)
};

// One answer, read in the same way by everybody. It is true when the operation has succeeded.
class GameServer::Response {
 public:
  Response() = default;                                     // none has come
  explicit Response(Json body, bool checkVersion = false);  // also for answers that came by another road
  static Response Failed(std::string error);
  // What a tester has put into a file of the client's; none when that is no answer.
  static Response FileGetSimulationTestData(std::string_view file);

  explicit operator bool() const { return Success(); }
  bool Success() const;
  Json Data() const;                            // of a success; absent otherwise
  Json operator[](std::string_view key) const;  // a member of "data", else the one beside it
  bool NetError() const { return !Body; }
  bool SignedOut() const { return m_strwwwError == kSignedOut; }  // it has come too late; nobody wants it
  std::string ErrorMessage() const;                               // empty for a success
  std::string ErrorType() const;                                  // the failure's type as a text
  int Type() const { return Whole("type", 0); }
  int Status() const { return Whole("status", 0); }
  int Ret() const { return Whole("ret", -1); }

  // What any answer may carry for the whole client.
  std::optional<Clock::Date> ServerTime() const;
  Json Achievements() const { return Body["AchievementInfos"]; }
  std::optional<int> Version() const;  // of the game's tables

  std::string ToJson() const { return Body.dump(); }

  Json Body;
  std::string m_strwwwError;   // why there is no body
  bool bCheckVersion = false;  // it speaks for the game server, not for some other address
  // An act was under way meanwhile: what this tells of the player's things may be out of date, or be booked a
  // second time.
  bool isCrossed = false;

 private:
  int Whole(std::string_view key, int otherwise) const;
};
