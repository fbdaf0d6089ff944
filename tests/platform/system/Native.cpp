/*
 * Makes calls to native code and receives the answers that come back by object and method name.
 * NativeScript plays the native side: it returns scripted results, posts scripted answers and
 * records the calls made. Answers are delivered in a later step.
 */
#include "platform/system/Native.h"

#include "Harness.h"
#include "platform/system/NativeScript.h"

namespace {
class Receiver : public Component {
 public:
  void onGetOAID(const std::string& text) { got.push_back(text); }
  std::vector<std::string> got;

  CALLS(Receiver, onGetOAID)
};

class NativeTest : public Harness {
 protected:
  // The script is static and would otherwise reach into the next test.
  ~NativeTest() override { NativeScript::Clear(); }
};

TEST_F(NativeTest, AnswersByNameInALaterFrame) {
  auto& receiver = Object::Create("OaidUtil").Add<Receiver>();
  NativeScript::On("OaidUtil", "getDeviceIds", "0", {{"OaidUtil", "onGetOAID", "id-1"}});
  EXPECT_EQ(Native::Call("OaidUtil", "getDeviceIds", {"OaidUtil", "onGetOAID"}), "0");
  EXPECT_TRUE(receiver.got.empty());
  StepFor(0.01);
  EXPECT_EQ(receiver.got, std::vector<std::string>{"id-1"});

  EXPECT_EQ(Native::Call("OaidUtil", "Init"), "");
  EXPECT_EQ(NativeScript::Calls(), (std::vector<NativeScript::Call>{
                                       {"OaidUtil", "getDeviceIds", {"OaidUtil", "onGetOAID"}},
                                       {"OaidUtil", "Init"},
                                   }));
}

TEST_F(NativeTest, FailuresReachWhoCanActOnThem) {
  NativeScript::FailOn("Pay", "pay", "no such class");
  EXPECT_THROW(Native::Call("Pay", "pay"), std::runtime_error);

  Native::Answer("Nobody", "onPaid", "1");
  // Answer only queues the message; the missing object is noticed in the step, so the expectation
  // may still follow.
  ExpectLogged("Nobody");
  StepFor(0.01);
}
}  // namespace
