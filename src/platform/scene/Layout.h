#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

class LayoutError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// What one element of a layout says. Each attribute that is asked for counts as understood; the loader
// complains of those that nobody asked for.
class Attributes {
 public:
  virtual ~Attributes() = default;
  virtual std::optional<std::string_view> Find(std::string_view name) const = 0;
  std::string_view Get(std::string_view name, std::string_view otherwise = {}) const {
    return Find(name).value_or(otherwise);
  }
  bool Has(std::string_view name) const { return Find(name).has_value(); }
  template <class T>
  T Read(std::string_view name, T otherwise) const {
    auto text = Find(name);
    if (text && !field::Parse(*text, otherwise)) Bad(name);
    return otherwise;
  }

 protected:
  [[noreturn]] virtual void Bad(std::string_view name) const = 0;
};

// An object tree as a file describes it; docs/layouts.md tells how to write one. It is read once and then
// makes as many trees as are wanted.
class Layout {
 public:
  // From the assets, by resource path: "GUI/PlayerInfo/PlayerInfo". Null when there is none; throws
  // LayoutError, with file and line, when it cannot be read.
  static std::shared_ptr<const Layout> Load(std::string_view path);
  static std::shared_ptr<const Layout> Parse(std::string_view xml, std::string name);
  static void Forget();  // reads files anew next time

  const std::string& name() const { return name_; }

  // Builds the tree: objects, components, settings, then fields, then Created for all. Hands back its root,
  // which is named like the file. What the layout gets wrong is logged once and left out, or collected when a
  // list is given.
  Object& Create(Object* parent, std::vector<std::string>* problems = nullptr) const;

  // All that is wrong with it and its templates, each with file and line. Builds them to see, but nothing of
  // that comes to life.
  std::vector<std::string> Check() const;

  // Each attribute that is not the loader's own, with the place where it stands.
  using Visitor = std::function<void(std::string_view name, std::string_view text, const std::string& place)>;
  void ForEachAttribute(const Visitor& visit) const;

 private:
  friend class Object;
  friend class Template;
  struct Element;
  struct Document;
  class Reader;
  class Builder;
  std::string name_;
  std::shared_ptr<const Document> document_;
};

// Something that a window makes many of: list rows, cards, effects. The element is not built with the layout;
// each Create builds one, shown, at the place and size that the element gives.
class Template : public Component {
 public:
  Object& Create(Object* parent) const;
  bool Made(const Object& object) const;  // this one, and not another template
  template <class T>
  T& Create(Object* parent) const {
    Object& made = Create(parent);
    if (T* found = made.GetBelow<T>()) return *found;
    throw LayoutError(object().path() + " makes no " + std::string(ComponentKind::Of<T>().name));
  }
  CALLS(Template)

 private:
  friend class Layout;
  std::shared_ptr<const void> element_;
};
