/*
 * Finds or makes the object that the native side answers to, and evens out the member names in its
 * answers.
 */
#include "account/NativeBridge.h"

#include "platform/scene/Layout.h"
#include "platform/scene/Stage.h"
#include "platform/values/Text.h"

namespace bridge {

Object& Receiver(std::string_view name) {
  if (Object* known = Stage::Find(name)) return *known;
  const auto layout = Layout::Load(fmt::format("Main/{}", name));
  Object& receiver = layout ? layout->Create(nullptr) : Object::Create(std::string(name));
  // Named in both cases, so that the next call finds this object and makes no second one.
  receiver.SetName(std::string(name));
  return receiver;
}

Json Read(std::string_view answer) {
  Json read = Json::Object();
  // Names that differ only in case become one member, and the later value stays.
  for (auto [name, value] : Json::TryParse(answer).members()) read.set(Text::Lower(name), value);
  return read;
}

}  // namespace bridge
