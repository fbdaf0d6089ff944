#pragma once

#include <string>

// What a profile asks of features that it does not know, which define it; app/NotYet.cpp stands in for those
// that are not built.
namespace seams {

void WhisperTo(const std::string& uid, const std::string& nickName);  // in the chat's window
void StartFreeBattle(const std::string& uid);                         // against that player's deck

}  // namespace seams
