/*
 * Reads the XML of layouts into trees of elements and keeps the results by path. Load asks for a
 * newer layout, then looks among those kept, then reads the assets, where Parse runs a Reader over
 * the text. The Reader goes down recursively: an element starts from the layout it uses, if any,
 * and adds its own tag, attributes and children to that. Mistakes that leave a usable tree are
 * collected in the document; broken XML, too deep nesting and circular use throw LayoutError,
 * which a using layout turns into a problem of its own.
 */
#include "platform/scene/Layout.h"

#include <algorithm>
#include <array>
#include <pugixml.hpp>

#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/scene/LayoutElement.h"

namespace {

// What an element is made of.
struct Tag {
  std::string_view name, components;
};
// The second text lists component classes, separated by spaces, which AddKinds looks up. With an
// empty list the element has only what its class attribute or a used layout brings. A tag that is
// not in the table is reported and makes its element doubtful.
constexpr std::array kTags{
    Tag{"window", "UIPanel"},
    Tag{"box", "UIPanel"},
    Tag{"object", ""},
    Tag{"template", ""},
    Tag{"sprite", "Sprite"},
    Tag{"texture", "Texture"},
    Tag{"shape", "FlatShape"},
    Tag{"label", "Label"},
    Tag{"text", "Label StringIDLabel"},
    Tag{"panel", "UIPanel"},
    Tag{"scroll", "UIPanel ScrollPanel"},
    Tag{"grid", "Grid"},
    Tag{"table", "Table"},
    Tag{"touch", "ClickArea"},
    Tag{"button", "TouchArea Button"},
    Tag{"checkbox", "TouchArea CheckBox"},
    Tag{"popup", "TouchArea PopupList"},
    Tag{"slider", "TouchArea Slider"},
    Tag{"scrollbar", "TouchArea ScrollBar"},
    Tag{"input", "TouchArea TextInput"},
    Tag{"clip", "DesignedClip"},
    Tag{"step", "ClipStep"},
    Tag{"cue", "ClipCue"},
};

constexpr int kMostLevels = 200;  // each takes some of the stack, here and when it is built

// One number for all axes, or one for each.
bool ParseScale(std::string_view text, Vec3& out) {
  // A single 2 gives (2, 2, 2), but 2 and 3 give (2, 3, 1): depth stays as it is unless it is
  // named. On failure out is untouched.
  std::vector<float> parts;
  if (!field::Parse(text, parts) || parts.empty() || parts.size() > 3) return false;
  if (parts.size() == 1) parts = {parts[0], parts[0], parts[0]};
  out = {parts[0], parts[1], parts.size() == 3 ? parts[2] : 1};
  return true;
}

bool ParseSize(std::string_view text, Vec3& out) {
  // With one number front and back are the same, so 40 gives a square of 40 by 40.
  std::vector<float> parts;
  if (!field::Parse(text, parts) || parts.empty() || parts.size() > 2) return false;
  out = {parts.front(), parts.back(), 1};
  return true;
}

// One number turns it on the screen; three, about each axis.
bool ParseTurn(std::string_view text, Vec3& out) {
  std::vector<float> parts;
  if (!field::Parse(text, parts) || (parts.size() != 1 && parts.size() != 3)) return false;
  out = parts.size() == 1 ? Vec3(0, 0, parts[0]) : Vec3(parts[0], parts[1], parts[2]);
  return true;
}

}  // namespace

// Turns the text of a layout into elements.
class Layout::Reader {
 public:
  Reader(std::string_view xml, const std::string& name)
      : buffer_(xml), file_(std::make_shared<std::string>(name + ".xml")) {
    // The line ends are noted before parsing, because pugixml then writes into the buffer, for
    // example a zero after each name.
    for (std::size_t at = xml.find('\n'); at != xml.npos; at = xml.find('\n', at + 1))
      lineEnds_.push_back(at);
  }

  std::shared_ptr<const Document> Read(std::string_view name) {
    pugi::xml_document parsed;
    // Parsed in place, every name stays where it was written, which tells its line.
    auto result =
        parsed.load_buffer_inplace(buffer_.data(), buffer_.size(), pugi::parse_default, pugi::encoding_utf8);
    // The parser tells at which byte it gave up; At turns that into a line.
    if (!result) throw LayoutError(At(buffer_.data() + result.offset).With(result.description()));
    pugi::xml_node top = parsed.document_element();
    // There is an outermost element by now, since pugixml counts a text without one as an error.
    Element& root = document_->root = ReadElement(top);
    if (Levels(root) > kMostLevels) throw TooDeep(top);  // with what it takes in from others
    // Replaces whatever name ReadElement chose: "GUI/PlayerInfo/PlayerInfo" gives "PlayerInfo".
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays.
    if (!top.attribute("name")) root.name = name.substr(name.rfind('/') + 1);
    if (top.next_sibling()) Report(At(top.next_sibling().name()), "a layout has one outermost element");
    if (!root.field.text.empty()) Report(root.field.place, "no class is around the outermost element");
    return document_;
  }

 private:
  using Place = Element::Place;
  using Attribute = Element::Attribute;

  Place At(const char* position) const {
    auto line = std::ranges::lower_bound(lineEnds_, static_cast<std::size_t>(position - buffer_.data()));
    return {file_, 1 + static_cast<int>(line - lineEnds_.begin())};
  }
  void Report(const Place& place, std::string_view problem) {
    document_->problems.push_back(place.With(problem));
  }

  // The order decides who wins. The used layout comes first as the base, then the tag and the
  // attributes of this element replace its single values or add to its kinds, and new children
  // stand behind those taken in.
  Element ReadElement(pugi::xml_node node) {
    std::string_view tag = node.name();
    Element element;
    if (auto use = node.attribute("use")) element = TakeIn(use.value(), At(use.name()));
    element.place = At(node.name());
    element.isTemplate = tag == "template";
    AddTag(element, tag);
    for (pugi::xml_attribute attribute : node.attributes()) {
      // node.attribute finds the first of that name, so a later one differs from it. It is
      // reported but taken all the same: a second "at" replaces the first, a second "class" adds
      // to it.
      const bool first = node.attribute(attribute.name()) == attribute;
      if (!first) Report(At(attribute.name()), fmt::format("{} is said twice", attribute.name()));
      Take(element, {attribute.name(), attribute.value(), At(attribute.name())});
    }
    // The field's name goes before one that came with a used layout. With neither name nor field
    // nor used layout, a <sprite> is simply called "sprite".
    if (!node.attribute("name") && !element.field.text.empty()) element.name = element.field.text;
    if (element.name.empty()) element.name = tag;
    // What is made from a template is to be seen; the object that stands for the template is
    // hidden by the builder instead.
    if (element.isTemplate) element.hidden = false;
    // The class may also have come with the used layout, as hasClass is copied with the rest.
    if ((tag == "window" || tag == "box") && !element.hasClass) {
      Report(element.place, fmt::format("a <{}> needs its class", tag));
    }
    ReadChildren(node, element.children);
    // Comes after the children, since TakeSize complains of them. On an element without a widget,
    // size stays an ordinary attribute for components to ask for.
    if (std::ranges::any_of(element.kinds, &ComponentKind::widget)) TakeSize(element, tag);
    return element;
  }

  // The outermost element of another layout; the one that uses it adds to that.
  Element TakeIn(const char* path, const Place& place) {
    try {
      if (auto other = Layout::Load(path)) {
        const Document& document = *other->document_;
        // Whoever checks this layout also hears what is wrong in the used one, with the file and
        // line of that one.
        document_->problems.insert(document_->problems.end(), document.problems.begin(),
                                   document.problems.end());
        // A copy, so that what ReadElement adds does not change the other layout.
        return document.root;
      }
      Report(place, fmt::format("there is no layout {}", path));
    } catch (const LayoutError& problem) {
      // A used layout that is broken, or that leads back to this one, costs only this element; the
      // rest of the file is still read.
      Report(place, problem.what());
    }
    Element nothing;
    // The lost layout could have brought any class, setting or name. The mark keeps the builder
    // from complaining of what may be missing for that reason alone.
    nothing.doubtful = true;
    return nothing;
  }

  void AddTag(Element& element, std::string_view name) {
    auto tag = std::ranges::find(kTags, name, &Tag::name);
    if (tag != kTags.end()) return AddKinds(element, tag->components, element.place);
    element.doubtful = true;
    Report(element.place, fmt::format("there is no element <{}>", name));
  }

  void AddKinds(Element& element, std::string_view names, const Place& place) {
    std::vector<std::string> all;
    field::Parse(names, all);
    // Each kind is taken once, so class="Button" on a <button> adds nothing. Their order here is
    // the order in which the builder makes the components.
    for (const std::string& name : all) {
      const ComponentKind* kind = ComponentKind::Find(name);
      if (!kind || !kind->make) {
        element.doubtful = true;
        Report(place, fmt::format("there is no class {}", name));
      } else if (std::ranges::find(element.kinds, kind) == element.kinds.end()) {
        element.kinds.push_back(kind);
      }
    }
  }

  // What every element understands goes into members, and the rest is kept as text for the
  // components. A "use" falls through without a trace, because ReadElement has dealt with it.
  void Take(Element& element, Attribute attribute) {
    const std::string& name = attribute.name;
    const std::string& text = attribute.text;
    bool good = true;
    if (name == "name") {
      element.name = text;
    } else if (name == "at") {
      good = field::Parse(text, element.position);
    } else if (name == "turn") {
      good = ParseTurn(text, element.rotation);
    } else if (name == "scale") {
      good = ParseScale(text, element.scale);
    } else if (name == "hidden") {
      good = field::Parse(text, element.hidden);
    } else if (name == "tag") {
      element.tag = text;
    } else if (name == "unbound") {
      field::Parse(text, element.unbound);
    } else if (name == "class") {
      element.hasClass = true;
      AddKinds(element, text, attribute.place);
    } else if (name == "field") {
      element.field = attribute;
    } else if (name != "use") {
      // The attribute of a used layout gives way to the one said here, so each name occurs once
      // and Find has no choice to make.
      std::erase_if(element.attributes, [&](const Attribute& earlier) { return earlier.name == name; });
      element.attributes.push_back(attribute);
    }
    if (!good) Report(attribute.place, CannotRead(name, text));
  }

  // A widget fills its object's unit square, so that its size is the object's scale, and its children's too.
  void TakeSize(Element& element, std::string_view tag) {
    if (const Attribute* size = element.Find("size")) {
      if (!ParseSize(size->text, element.size)) Report(size->place, CannotRead(size->name, size->text));
      // The pointer leads into this vector, so it is of no use after the erase. Were size left in,
      // the builder could complain that nothing has such a setting.
      element.attributes.erase(element.attributes.begin() + (size - element.attributes.data()));
    }
    if (element.children.empty()) return;
    Report(element.children.front().place,
           fmt::format("what stands inside a <{}> is stretched with it; put both into an <object>", tag));
  }

  // An element without children counts 1. Rows and columns do not count, for they are gone from
  // the tree.
  static int Levels(const Element& element) {
    int below = 0;
    for (const Element& child : element.children) below = std::max(below, Levels(child));
    return below + 1;
  }
  LayoutError TooDeep(pugi::xml_node node) const {
    return LayoutError(At(node.name()).With("the elements lie too deep in each other"));
  }

  // Rows and columns leave no trace but the places of what stands in them. Answers where the next one would
  // stand.
  Vec3 ReadChildren(pugi::xml_node parent, std::vector<Element>& children, Vec3 at = {}, Vec3 step = {}) {
    // Counts what is open in this file, rows and columns included, and stops before the stack runs
    // out. Levels that come in through "use" are counted in Read, once the tree is there.
    if (++level_ > kMostLevels) throw TooDeep(parent);
    for (pugi::xml_node node : parent.children()) {
      std::string_view tag = node.name();
      if (node.type() != pugi::node_element) {
        Report(At(node.value()), "there is text between the elements");
      } else if (tag == "row" || tag == "column") {
        // The line puts its elements into the same list, so they become children of the element
        // around it. For the line around, it takes one step, however long it is.
        ReadLine(node, children, at);
        at = at + step;
      } else {
        Element& child = children.emplace_back(ReadElement(node));
        // An element's own "at" counts from its place in the line: with a gap of 50, the third one
        // with an x of 10 stands at 110.
        child.position = child.position + at;
        // A template is not seen, so the next element takes the same place.
        if (!child.isTemplate) at = at + step;
      }
    }
    --level_;
    return at;
  }

  void ReadLine(pugi::xml_node node, std::vector<Element>& children, Vec3 at) {
    Vec3 start;
    double gap = 0;
    bool centred = false;
    for (pugi::xml_attribute attribute : node.attributes()) {
      std::string_view name = attribute.name();
      bool good = name == "at"        ? field::Parse(attribute.value(), start)
                  : name == "gap"     ? field::Parse(attribute.value(), gap)
                  : name == "centred" ? field::Parse(attribute.value(), centred)
                                      : false;
      if (!good) Report(At(attribute.name()), CannotRead(name, attribute.value()));
    }
    if (!node.attribute("gap")) Report(At(node.name()), fmt::format("a <{}> needs its gap", node.name()));
    const float length = static_cast<float>(gap);
    // Columns run downward, where y is negative: a gap of 40 gives 0, -40, -80.
    const Vec3 step = node.name() == std::string_view("row") ? Vec3(length, 0) : Vec3(0, -length);
    const std::size_t first = children.size();
    const Vec3 next = ReadChildren(node, children, at + start, step);
    if (!centred) return;
    // Half the way from the first place to the last. Three elements with a gap of 100 end with
    // next at 300; less one step that is 200, so each moves back by 100 and they stand at -100, 0
    // and 100. An empty line has nothing to move.
    const Vec3 back = (next - step - at - start) * 0.5f;
    for (std::size_t i = first; i < children.size(); ++i) children[i].position = children[i].position - back;
  }

  // The parsed names and values point in here, so it must stay in place while Read runs.
  std::string buffer_;
  std::vector<std::size_t> lineEnds_;
  int level_ = 0;
  std::shared_ptr<const std::string> file_;
  std::shared_ptr<Document> document_ = std::make_shared<Document>();
};

namespace {
// The comparison std::less<> lets find take a string_view without building a string.
std::map<std::string, std::shared_ptr<const Layout>, std::less<>>& Loaded() {
  static std::map<std::string, std::shared_ptr<const Layout>, std::less<>> layouts;
  return layouts;
}
}  // namespace

std::shared_ptr<const Layout> Layout::Load(std::string_view path) {
  // The paths now being loaded, the outermost first; Load comes back here through "use". If A uses
  // B and B uses A, the message reads "A uses itself: A > B". The views stay valid because each
  // caller's text outlasts its call.
  static std::vector<std::string_view> opening;
  if (std::ranges::find(opening, path) != opening.end()) {
    throw LayoutError(fmt::format("{} uses itself: {}", path, fmt::join(opening, " > ")));
  }
  opening.push_back(path);
  // Takes the path off again on every way out. After an exception it would otherwise stay, and the
  // next try would look like a circle.
  struct Opened {
    ~Opened() { opening.pop_back(); }
  } opened;
  // Must come before the kept ones, which would hide it.
  if (auto newer = FindNewer<Layout>(path)) return newer;
  if (auto found = Loaded().find(path); found != Loaded().end()) return found->second;
  auto xml = Assets::Read(fmt::format("{}.xml", path));
  // The right side of the assignment runs first, so a Parse that throws leaves no empty entry
  // behind. A missing file is not remembered and is looked for again next time.
  return xml ? Loaded()[std::string(path)] = Parse(*xml, std::string(path)) : nullptr;
}

std::shared_ptr<const Layout> Layout::Parse(std::string_view xml, std::string name) {
  auto layout = std::make_shared<Layout>();
  // Needs the name before the next line moves it away.
  layout->document_ = Reader(xml, name).Read(name);
  layout->name_ = std::move(name);
  return layout;
}

// Layouts that somebody still holds live on, as do the elements of objects already built.
void Layout::Forget() {
  Loaded().clear();
}
