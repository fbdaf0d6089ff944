#pragma once

#include <string>
#include <string_view>
#include <vector>

// The phone's native side: store billing, the sign-in kits of the channels, device identifiers.
namespace Native {

// The application's own screen over there: an owner of methods, and an argument for kits that show theirs
// above it.
inline constexpr std::string_view kActivity = "currentActivity";

// Whether this device has that owner. Where there is no native side, there is none.
bool Has(std::string_view owner);

// Calls a method over there. What it returns comes as text ("true", "0"); a failure over there throws
// std::runtime_error.
std::string Call(std::string_view owner, std::string_view method, std::vector<std::string> arguments = {});

// What takes longer is answered by name: the native side gives the name of a scene object, one of its
// operations and a text, on any thread, and the operation is called in a later frame.
void Answer(std::string object, std::string operation, std::string text);

}  // namespace Native
