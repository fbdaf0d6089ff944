/*
 * Checks typed text against lists of rules, each a condition that is true when broken and the key
 * of a message. The first broken rule is shown through PassportServer and the check returns false,
 * so the order within a list decides what the player reads. Explain picks its message by the
 * return code of an answer instead.
 */
#include "account/AccountForm.h"

#include <algorithm>

#include "platform/values/Text.h"

using PP::PassportServer;

bool AccountForm::Accepts(std::initializer_list<Rule> rules) {
  // The conditions were all worked out when the list was built, so none may rely on an earlier
  // rule having held.
  const Rule* broken = std::ranges::find(rules, true, &Rule::broken);
  if (broken == rules.end()) return true;
  PassportServer::ShowPassportError(std::string(broken->message));
  return false;
}

bool AccountForm::IsShort(std::string_view text) {
  // Counted in UTF-16 units, not bytes: three Chinese characters take 9 bytes in UTF-8 but are 3
  // units, and too short.
  return Text::Utf16Length(text) < 4;
}

bool AccountForm::IsPhoneNumber(std::string_view text) {
  return text.size() == 11 && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}

bool AccountForm::HasPhone(std::string_view phone) {
  // An empty number breaks both rules; it comes first to get its own message.
  return Accepts({{phone.empty(), "ui_login_PhoneNull"}, {!IsPhoneNumber(phone), "ui_login_PhoneIsNumber"}});
}

bool AccountForm::HasCode(std::string_view code) {
  return Accepts({{code.empty(), "ui_login_MessageNull"}});
}

bool AccountForm::HasName(std::string_view name) {
  return Accepts({{name.empty(), "passport_accountEmpty"}, {IsShort(name), "passport_nameLength"}});
}

bool AccountForm::HasNewPassword(std::string_view password, std::string_view again,
                                 std::string_view whenEmpty) {
  return Accepts({{password.empty(), whenEmpty},
                  {IsShort(password), "passport_passwordLength"},
                  {again.empty(), "passport_passwordagain"},
                  {password != again, "passport_pwdNotSame"}});
}

void AccountForm::Explain(const PP::CallbackData& answer,
                          std::initializer_list<std::pair<std::string_view, std::string_view>> messages,
                          std::string_view otherwise) {
  const std::string code = answer.ReturnCode();
  const auto* known =
      std::ranges::find(messages, code, &std::pair<std::string_view, std::string_view>::first);
  // A code that is not listed falls back to otherwise. An empty message, listed or not, shows
  // nothing.
  const std::string_view message = known == messages.end() ? otherwise : known->second;
  if (!message.empty()) PassportServer::ShowPassportError(std::string(message));
}
