/*
 * Makes live objects out of the elements of a layout. A Builder serves for one tree: it makes all
 * objects and components asleep, hands them their attributes, fills the fields that point to
 * elements, reports what stayed empty, and only then attaches and wakes the root. Its extent
 * decides which missing names count as mistakes. Layouts, templates and clones all go through it,
 * and every object it makes remembers its element, from which it can be built again.
 */
#include <algorithm>

#include "platform/scene/LayoutElement.h"
#include "platform/system/Log.h"

// Builds one tree. It stands apart from the scene, asleep, until it is complete.
class Layout::Builder {
 public:
  // How much of a layout it is. A piece is there for other layouts to take in, which may have the fields and
  // operations that it names; a copy leaves the fields of classes around the original alone.
  enum class Extent { Whole, Piece, Copy };
  // A class on the outermost element marks a layout that stands on its own. Without one, missing
  // fields and operations are left to the layout that takes it in.
  static Extent ExtentOf(const Document& document) {
    return document.root.hasClass ? Extent::Whole : Extent::Piece;
  }

  // Compares addresses: what a template makes points to the very element that the template holds.
  // An empty element must not match, or it would fit every object that no layout made.
  static bool HasMade(const std::shared_ptr<const void>& element, const Object& object) {
    return element && object.origin_ == element;
  }

  // `home` is the object around the element's own place: operations may belong to what stands there. With a
  // list for problems, templates are tried out as well.
  Builder(std::shared_ptr<const void> source, Object* home, Extent extent,
          std::vector<std::string>* problems = nullptr)
      : source_(std::move(source)), home_(home), extent_(extent), problems_(problems) {}

  Object& Build(const Element& element, Object* parent) {
    // Until this is done the parent knows nothing of the tree; if something throws, the unique_ptr
    // takes it all away again.
    std::unique_ptr<Object> made = Build(element);
    Object& root = *made;
    root.Attach(std::move(made), parent);
    root.Awaken();
    return root;
  }

  // Each pass needs the one before it complete. A setting may name an element anywhere in the
  // tree, so all must be made before the first Configure, and FindUnbound can judge only when both
  // settings and field names have had their chance to fill a field.
  std::unique_ptr<Object> Build(const Element& element) {
    std::unique_ptr<Object> root = Make(element, nullptr);
    for (auto [from, object] : made_) Configure(*from, *object);
    for (auto [field, object] : named_) Bind(*field, *object);
    for (auto [from, object] : made_) FindUnbound(*from, *object);
    return root;
  }

 private:
  using Attribute = Element::Attribute;

  // Carries the place of the attribute, so the report gives its line and not that of the element.
  struct BadAttribute : LayoutError {
    explicit BadAttribute(const Attribute& bad)
        : LayoutError(CannotRead(bad.name, bad.text)), place(bad.place) {}
    Element::Place place;
  };
  struct Asked final : Attributes {
    explicit Asked(const Element& from) : element(from) {}
    std::optional<std::string_view> Find(std::string_view name) const override {
      const Attribute* found = element.Find(name);
      if (!found) return {};
      // Counts as asked even if the value turns out to be unreadable, so it is not also reported
      // as unknown.
      found->asked = true;
      return found->text;
    }
    [[noreturn]] void Bad(std::string_view name) const override { throw BadAttribute(*element.Find(name)); }
    const Element& element;
  };

  std::unique_ptr<Object> Make(const Element& element, Object* parent) {
    std::unique_ptr<Object> made(new Object);
    Object& object = *made;
    // The first object made is the root; Above needs to know it.
    if (!parent) root_ = &object;
    object.asleep_ = true;
    object.parent_ = parent;
    // Points to the element but shares ownership of source_, so the elements live as long as any
    // object made from them, even after Layout::Forget.
    object.origin_ = {source_, &element};
    object.name_ = element.name;
    object.tag = element.tag;
    object.position_ = element.position;
    object.rotation_ = element.rotation;
    // Size goes into the scale: 200 by 100 with a scale of 0.5 gives (100, 50, 0.5). Depth comes
    // from the scale alone.
    object.scale_ = {element.size.x * element.scale.x, element.size.y * element.scale.y, element.scale.z};
    object.shown_ = !element.hidden;
    // The root's own field is passed over, for it speaks of the template's place and not of each
    // object made from it.
    if (parent && !element.field.text.empty()) named_.emplace_back(&element.field, &object);
    // Inside a tree a template becomes a mere stand for its element, without kinds or children. As
    // the root, when Template::Create or Clone asks for it, it is built in full.
    if (parent && element.isTemplate) {
      object.shown_ = false;  // so that it takes no room in a grid
      static_cast<Template&>(object.AddAsleep(ComponentKind::Of<Template>())).element_ = object.origin_;
      // A trial that is thrown away at once; only its reports stay. The parent has its components
      // already, as they are added before children, so operations can be found there.
      if (problems_) Builder(source_, parent, extent_, problems_).Build(element);
      return made;
    }
    // Templates never get here, so they are neither configured nor searched for unbound fields in
    // this tree.
    made_.emplace_back(&element, &object);
    object.components_.reserve(element.kinds.size());
    for (const ComponentKind* kind : element.kinds) object.AddAsleep(*kind);
    object.children_.reserve(element.children.size());
    for (const Element& child : element.children) object.children_.push_back(Make(child, &object));
    return made;
  }

  void Report(const Element::Place& place, std::string_view problem) {
    // A list gets the problem in any case, the log only if this place was not told before, be it
    // to the log or to a list.
    const bool told = std::exchange(place.told, true);
    if (problems_)
      problems_->push_back(place.With(problem));
    else if (!told)
      Log::Error(place.With(problem));
  }

  void Configure(const Element& element, Object& object) {
    for (Component* component : object.components()) {  // a copy: they may add others
      // A component that throws loses only its own settings; the others are still configured.
      try {
        component->Configure(Asked(element));
      } catch (const BadAttribute& problem) {
        Report(problem.place, problem.what());
      } catch (const std::exception& problem) {
        Report(element.place, problem.what());
      }
    }
    if (element.attributes.empty()) return;
    // Runs after Configure and so includes components added there. An attribute goes to every
    // component that has a field of its name, not just to the first.
    for (auto& component : object.components_) {
      for (FieldBase* field = component->fields(); field; field = field->next) {
        const Attribute* attribute = element.Find(field->name);
        if (attribute) Set(*field, *attribute, object);
      }
    }
    for (const Attribute& attribute : element.attributes) {
      // One component that asked is enough, and the mark stays from earlier builds. On a doubtful
      // element, the class that is missing might have asked.
      if (attribute.asked || element.doubtful) continue;
      Report(attribute.place, fmt::format("nothing here has a setting {}", attribute.name));
    }
  }

  void Set(FieldBase& field, const Attribute& attribute, Object& object) {
    // Marked before reading, so that a bad value brings one complaint and not two.
    attribute.asked = true;
    if (field.holdsElement()) return Refer(field, attribute, object);
    if (!field.Read(attribute.text)) Report(attribute.place, CannotRead(attribute.name, attribute.text));
    // Comes after Read, because Aim looks up the operation that the event now names.
    if (auto* event = dynamic_cast<Event*>(&field)) Aim(*event, attribute, object);
  }

  // A field may also name elements that stand elsewhere.
  void Refer(FieldBase& field, const Attribute& attribute, Object& object) {
    std::vector<std::string> names;
    field::Parse(attribute.text, names);
    for (const std::string& name : names) {
      Object* target = nullptr;
      // Searches below the object first, then below each one above it, so the nearest wins. The
      // object itself can be found only from its parent on.
      for (Object* at = &object; at && !target; at = Above(*at)) target = at->Descendant(name);
      if (target) {
        Bind(field, attribute, *target);
      } else {
        // Remembered so that FindUnbound does not report the same field a second time. A piece
        // stays silent, as the layout around it may have the element.
        refused_.push_back(&field);
        if (extent_ != Extent::Piece) Report(attribute.place, fmt::format("no element is named {}", name));
      }
    }
  }

  void Aim(Event& event, const Attribute& attribute, Object& object) {
    const CallName operation(event.operation);
    // A control that has such an operation itself does not mean its own.
    Object* from = event.owner.FindCall(operation) ? Above(object) : &object;
    for (Object* at = from; at; at = Above(*at)) {
      for (auto& component : at->components_) {
        if (!component->FindCall(operation)) continue;
        // The target is the object and not the component that has the operation; the nearest one
        // going up is taken.
        event.target = at;
        return;
      }
    }
    if (extent_ != Extent::Piece) ReportMissing(attribute, object, "operation");
  }

  void Bind(const Attribute& wanted, Object& object) {
    // Ends at the root of this tree, whose parent_ is still null, so objects outside it never get
    // their fields changed. The nearest field of that name decides, even if it then refuses the
    // element.
    for (Object* at = object.parent_; at; at = at->parent_) {
      for (auto& component : at->components_) {
        for (FieldBase* field = component->fields(); field; field = field->next) {
          if (field->name == wanted.text && field->holdsElement()) return Bind(*field, wanted, object);
        }
      }
    }
    // A copy or a piece may well stand without the class that has the field.
    if (extent_ == Extent::Whole) ReportMissing(wanted, object, "field");
  }

  void Bind(FieldBase& field, const Attribute& wanted, Object& object) {
    if (field.Bind(object)) return;
    refused_.push_back(&field);
    // The class that the field wants may be just the one that could not be found.
    if (IsDoubtful(object)) return;
    Report(wanted.place, fmt::format("{}.{} takes no element of this kind, or has its one already",
                                     field.owner.kind().name, field.name));
  }

  void ReportMissing(const Attribute& wanted, Object& object, std::string_view what) {
    for (Object* at = &object; at; at = Above(*at)) {
      // If anything from here up lacks a class, that class may be the one with the field or
      // operation, and its absence has been reported already.
      if (IsDoubtful(*at)) return;
    }
    Report(wanted.place, fmt::format("no class around has the {} {}", what, wanted.text));
  }

  void FindUnbound(const Element& element, Object& object) {
    std::vector<std::string_view> missing;
    // Names are struck off as their empty fields turn up. With unbound="a b", where a and c are
    // empty but b is filled, a is struck off, c is reported as missing and b as naming no unbound
    // field.
    std::vector<std::string_view> leftOut(element.unbound.begin(), element.unbound.end());
    for (auto& component : object.components_) {
      for (FieldBase* field = component->fields(); field; field = field->next) {
        if (field->complete() || std::erase(leftOut, field->name)) continue;
        // A refused field was already reported, or left out on purpose, when it was offered its
        // element.
        if (std::ranges::find(refused_, field) == refused_.end())
          missing.insert(missing.begin(), field->name);
      }
    }
    if (!missing.empty()) Report(element.place, fmt::format("unbound fields: {}", fmt::join(missing, " ")));
    if (!leftOut.empty()) {
      Report(element.place, fmt::format("unbound=\"{}\" names no unbound field", fmt::join(leftOut, " ")));
    }
  }

  // The root has no parent while it is built, so the search goes on at home_. For a template that
  // is the object around the template, wherever the new tree is going to be attached.
  Object* Above(const Object& object) const { return &object == root_ ? home_ : object.parent_; }
  static bool IsDoubtful(const Object& object) {
    // Objects made in code have no origin_ and are never doubtful.
    return object.origin_ && static_cast<const Element*>(object.origin_.get())->doubtful;
  }

  std::shared_ptr<const void> source_;  // keeps the elements
  Object* home_;
  Object* root_ = nullptr;
  Extent extent_;
  std::vector<std::string>* problems_;
  std::vector<std::pair<const Element*, Object*>> made_;     // from the top down
  std::vector<std::pair<const Attribute*, Object*>> named_;  // the field that each is for
  std::vector<const FieldBase*> refused_;  // fields that were offered an element and could not take it
};

Object& Layout::Create(Object* parent, std::vector<std::string>* problems) const {
  // The mark belongs to the document, so what was wrong in reading is logged with the first tree
  // only. With a list, Check builds a trial tree first and the real one is then built without the
  // list.
  const bool told = std::exchange(document_->told, true);
  if (problems)
    std::ranges::move(Check(), std::back_inserter(*problems));
  else if (!told)
    std::ranges::for_each(document_->problems, Log::Error);
  return Builder(document_, nullptr, Builder::ExtentOf(*document_)).Build(document_->root, parent);
}

std::vector<std::string> Layout::Check() const {
  // A copy, to which the builder adds; the document stays as it was read, so Check can be
  // repeated.
  std::vector<std::string> problems = document_->problems;
  Builder(document_, nullptr, Builder::ExtentOf(*document_), &problems).Build(document_->root);
  return problems;
}

void Layout::ForEachAttribute(const Visitor& visit) const {
  // The lambda gets itself as an argument in order to recurse. An element's own attributes come
  // before those of its children, and templates are visited like any other child.
  auto walk = [&](auto& self, const Element& element) -> void {
    for (const Element::Attribute& attribute : element.attributes) {
      visit(attribute.name, attribute.text, attribute.place.text());
    }
    for (const Element& child : element.children) self(self, child);
  };
  walk(walk, document_->root);
}

Object& Template::Create(Object* parent) const {
  if (!element_) throw LayoutError(object().path() + " is a template of nothing");
  const auto& element = *static_cast<const Layout::Element*>(element_.get());
  // The home is where the template stands, not the new parent, so operations are those of the
  // classes around the template. Passing element_ as the source keeps the elements alive for the
  // new objects too.
  return Layout::Builder(element_, object().parent(), Layout::Builder::Extent::Whole).Build(element, parent);
}

bool Template::Made(const Object& object) const {
  return Layout::Builder::HasMade(element_, object);
}

Object& Object::Clone(Object* parent) const {
  if (!origin_) throw LayoutError(path() + " was made by no layout and cannot be cloned");
  // Builds from the element and not from the object: what has been changed or added since is not
  // in the clone.
  const auto& element = *static_cast<const Layout::Element*>(origin_.get());
  using Extent = Layout::Builder::Extent;
  return Layout::Builder(origin_, parent_, element.isTemplate ? Extent::Whole : Extent::Copy)
      .Build(element, parent);
}
