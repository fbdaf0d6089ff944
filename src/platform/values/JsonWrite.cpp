/*
 * Turns a Json value into text, either compact or with a line for each item. dump and pretty each
 * make a Writer, call Write once on the root and then Take. Write picks the form by kind and calls
 * Container for arrays and objects, which calls Write again for each item, so the call stack grows
 * with the nesting. Everything is appended to one string; Take checks its UTF-8 as a whole and has
 * it repaired only when that fails. Take may move the string out, so it comes last.
 */
#include <fmt/format.h>
#include <simdjson.h>

#include <charconv>
#include <cmath>

#include "platform/values/JsonNode.h"
#include "platform/values/Text.h"

namespace {
// Code can put in bytes that are no UTF-8, a name cut in half for one, and no reader would take the whole
// text.
std::string Repair(std::string_view text) {
  std::string sound;
  while (!text.empty()) {
    const std::string_view before = text;
    // A real U+FFFD in the text looks the same as a bad byte here, but it is replaced by itself.
    // Next drops one byte when it fails, so the bytes E2 82 of a cut character become two
    // replacements, and a quote right after them survives.
    const bool known = Text::Next(text) != 0xFFFD;
    sound += known ? before.substr(0, before.size() - text.size()) : "\uFFFD";
  }
  return sound;
}
}  // namespace

// Writes a value as text: compact, or with a line for each item.
class Json::Writer {
 public:
  explicit Writer(bool lines) : lines_(lines) {}

  void Write(const Value& value) {
    switch (value.kind) {
      case Kind::Absent:
      case Kind::Null:
        out_ += "null";
        break;
      case Kind::Bool:
        out_ += value.integer ? "true" : "false";
        break;
      case Kind::Integer:
        // A large value keeps the bits of an unsigned number in the signed field: -1 there is
        // written as 18446744073709551615.
        if (value.large) {
          Number(static_cast<std::uint64_t>(value.integer));
        } else {
          Number(value.integer);
        }
        break;
      case Kind::Real:
        Real(value.real);
        break;
      case Kind::Text:
        Text(value.view());
        break;
      case Kind::Array:
      case Kind::Object:
        Container(*value.node);
        break;
    }
  }

  std::string Take() { return simdjson::validate_utf8(out_) ? std::move(out_) : Repair(out_); }

 private:
  template <class... Format>
  void Number(auto value, Format... format) {
    // The result of to_chars is used without a look at its error, so the buffer must hold the
    // longest number. The limits in Real see to that for fixed notation, which could otherwise run
    // to hundreds of digits.
    char digits[32];
    out_.append(digits, std::to_chars(digits, std::end(digits), value, format...).ptr);
  }

  // The shortest digits that read back as the same number, with an exponent only where people want one.
  void Real(double value) {
    if (!std::isfinite(value)) {
      // Without this, to_chars would write inf or nan, which no JSON reader has to accept.
      out_ += "null";  // JSON has no word for it
    } else if (const double size = std::abs(value); size != 0 && (size < 1e-5 || size >= 1e16)) {
      Number(value, std::chars_format::scientific);
    } else {
      // The search for a point starts where this number does, since earlier numbers or texts may
      // contain one. 3.0 comes out as "3" and gets ".0"; zero takes this branch too and becomes
      // "0.0".
      const std::size_t start = out_.size();
      Number(value, std::chars_format::fixed);
      if (out_.find('.', start) == std::string::npos) out_ += ".0";  // stays a real number
    }
  }

  void Text(std::string_view text) {
    out_ += '"';
    // Bytes that need no escape are copied in runs, and `written` is where the run not yet copied
    // starts. For a"b the quote at 1 first copies a, sets `written` to 2 and adds the escaped
    // quote; b follows after the loop.
    std::size_t written = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
      const char c = text[i];
      // The cast matters where char is signed: bytes from 0x80 on would be negative there and be
      // escaped as control characters.
      if (static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\') continue;
      out_.append(text, written, i - written);
      written = i + 1;
      if (c == '"' || c == '\\') {
        (out_ += '\\') += c;
      } else if (c == '\n') {
        out_ += "\\n";
      } else if (c == '\r') {
        out_ += "\\r";
      } else if (c == '\t') {
        out_ += "\\t";
      } else {
        fmt::format_to(std::back_inserter(out_), "\\u{:04x}", c);
      }
    }
    out_.append(text, written);
    out_ += '"';
  }

  void Container(const Node& node) {
    const bool object = node.kind == Kind::Object;
    out_ += object ? '{' : '[';
    ++depth_;
    for (std::size_t i = 0; i < node.values.size(); ++i) {
      if (i > 0) out_ += ',';
      Line();
      if (object) {
        // Names and values are parallel lists, so names[i] belongs to values[i].
        Text(node.keys->names[i].view());
        out_ += lines_ ? ": " : ":";
      }
      Write(node.values[i]);
    }
    --depth_;
    // Depth is already back down, so the closing bracket lines up with the line that opened it. An
    // empty container stays {} or [] on one line.
    if (!node.values.empty()) Line();
    out_ += object ? '}' : ']';
  }

  void Line() {
    if (lines_) (out_ += '\n').append(depth_ * 2, ' ');
  }

  bool lines_;
  std::size_t depth_ = 0;
  std::string out_;
};

std::string Json::dump() const {
  Writer writer(false);
  writer.Write(value_);
  return writer.Take();
}

std::string Json::pretty() const {
  Writer writer(true);
  writer.Write(value_);
  return writer.Take();
}
