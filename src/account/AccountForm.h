#pragma once

#include <initializer_list>
#include <string_view>
#include <utility>

#include "account/PassportServer.h"

// What the forms around an account have in common. They look through what was typed before it is sent, and
// tell the player the first thing that is wrong with it; all other rules are the account service's.
namespace AccountForm {

struct Rule {
  bool broken;
  std::string_view message;
};
bool Accepts(std::initializer_list<Rule> rules);

bool IsShort(std::string_view text);  // for a name or a password
bool IsPhoneNumber(std::string_view text);
bool HasPhone(std::string_view phone);
bool HasCode(std::string_view code);
bool HasName(std::string_view name);  // long enough for an account
bool HasNewPassword(std::string_view password, std::string_view again,
                    std::string_view whenEmpty = "passport_passwordEmpty");

// Says more about a refusal than the service's own message.
void Explain(const PP::CallbackData& answer,
             std::initializer_list<std::pair<std::string_view, std::string_view>> messages,
             std::string_view otherwise = {});

}  // namespace AccountForm
