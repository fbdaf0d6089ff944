/*
 * Checks that the gift code box reports its outcome once: 1 with the trimmed code, 2 for a blank
 * one, 0 for a cancel or the back key.
 */
#include "account/profile/GiftCodeInputBox.h"

#include "account/LoginTest.h"

namespace {

using GiftCode = LoginTest;

TEST_F(GiftCode, IsReportedOnce) {
  std::string reports;
  const auto open = [&](const char* typed) -> GiftCodeInputBox& {
    auto& box = OpenBox<GiftCodeInputBox>();
    box.Init("giftkey_input");
    box.SetCallback2({Forever, [&](int result, const std::string& code) {
                        reports += fmt::format("{}{} ", result, code);
                      }});
    box.m_inputCode->text = typed;
    return box;
  };
  open("SUN ").OnSureButton();  // copied with the blank behind it
  open(" ").OnSureButton();
  open("SUN").OnCancelButton();
  auto& box = open("SUN");
  box.Cancel();  // the back key
  // The box has already reported 0, so this click adds nothing.
  box.OnSureButton();
  EXPECT_EQ(reports, "1SUN 2 0 0 ");
  StepFor(0.3);
}

}  // namespace
