#pragma once

#include <functional>
#include <string>
#include <vector>

// Stands where a phone's native side would be: it records the calls and answers as it was told. A method that
// it was told nothing about returns an empty text, and an owner without any is not there.
namespace NativeScript {

struct Call {
  std::string owner, method;
  std::vector<std::string> arguments = {};
  friend bool operator==(const Call&, const Call&) = default;
};
struct Answer {
  std::string object, operation, text;
};

// From now on the method returns this text, and these answers follow in a later frame.
void On(std::string owner, std::string method, std::string returns, std::vector<Answer> answers = {});
void FailOn(std::string owner, std::string method, std::string problem);
// For answers that depend on what was asked: the function gives them by Native::Answer.
using Part = std::function<void(const std::vector<std::string>& arguments)>;
void Play(std::string owner, std::string method, Part part);
void Forget(std::string owner, std::string method);

const std::vector<Call>& Calls();
void Clear();  // forgets the calls and what it was told

}  // namespace NativeScript
