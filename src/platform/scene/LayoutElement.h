#pragma once

#include <algorithm>

#include "platform/scene/Layout.h"

// One element of a layout file. What any element can say was understood when the file was read; the rest is
// text, for which its components ask by name whenever a tree is built.
struct Layout::Element {
  struct Place {
    std::shared_ptr<const std::string> file;
    int line = 0;
    mutable bool told = false;  // somebody knows what is wrong here
    std::string text() const { return fmt::format("{}:{}", *file, line); }
    std::string With(std::string_view problem) const { return fmt::format("{}: {}", text(), problem); }
  };
  struct Attribute {
    std::string name, text;
    Place place;
    mutable bool asked = false;  // by any component, ever
  };

  std::string name, tag;
  Place place;
  Vec3 position, rotation, size{1, 1, 1}, scale{1, 1, 1};
  bool hidden = false;
  bool isTemplate = false;
  bool hasClass = false;
  bool doubtful = false;  // something of it is missing; what follows from that is not worth a complaint
  std::vector<const ComponentKind*> kinds;
  Attribute field;
  std::vector<std::string> unbound;
  std::vector<Attribute> attributes;
  std::vector<Element> children;

  const Attribute* Find(std::string_view wanted) const {
    auto found = std::ranges::find(attributes, wanted, &Attribute::name);
    return found == attributes.end() ? nullptr : &*found;
  }
};

struct Layout::Document {
  Element root;
  std::vector<std::string> problems;  // found while reading
  mutable bool told = false;
};

inline std::string CannotRead(std::string_view name, std::string_view text) {
  return fmt::format("cannot read {}=\"{}\"", name, text);
}
