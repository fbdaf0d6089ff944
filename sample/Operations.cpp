/*
 * Keeps the table that leads from an operation's name to its function. Constructing an Operations
 * object fills it, and Find looks names up.
 */
#include "sample/Operations.h"

#include <fmt/format.h>

#include <map>

namespace sample {
namespace {

std::map<std::string_view, Operation>& Registry() {
  // Made at first use, so that global Operations objects can register in whatever order they are
  // initialized. The keys only point to the names, which must outlive the table as string literals
  // do.
  static std::map<std::string_view, Operation> registry;
  return registry;
}

}  // namespace

std::string Call::operator[](std::string_view field) const {
  if (!request.fields.has(field)) throw Complaint(fmt::format("the field \"{}\" is missing", field));
  return request.fields[field];
}

Operations::Operations(std::initializer_list<std::pair<const char*, Operation>> operations) {
  for (const auto& [name, operation] : operations)
    if (!Registry().emplace(name, operation).second)
      throw std::logic_error(fmt::format("{} is registered twice", name));
}

Operation Operations::Find(std::string_view operation) {
  const auto found = Registry().find(operation);
  return found == Registry().end() ? nullptr : found->second;
}

}  // namespace sample
