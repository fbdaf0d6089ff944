/*
 * Turns markup into placed pieces of text and pictures by letting litehtml lay it out and catching
 * what it draws. The constructor tidies the markup, has it parsed, rendered to the line width and
 * drawn; Page answers the library's questions about fonts and widths and makes pieces of its draw
 * calls. The tag classes filter styles, translate attributes and, for links, set Page::currentLink
 * while their children are drawn. Markup with too many tags or elements is read as plain text
 * instead. Rendering has to come before drawing, and EndPiece after the last draw call.
 */
#include "platform/drawing/RichText.h"

#include <litehtml/litehtml.h>

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/TextLayout.h"
#include "platform/values/Text.h"

namespace {

constexpr float kLine = TextLayout::kLineHeight;  // in letter heights, like where its letters stand
constexpr float kBaseline = 0.98f;
constexpr int kMostTags = 300, kMostBreaks = 1000;
constexpr int kMostElements = 2000;  // few tags make many: what stays open begins anew in every paragraph

// This goes through fmt::format, so a doubled brace gives a single one, and the two places take
// the text colour and then the link colour. As the master style sheet it is all the library knows
// of how tags look by default: one without a rule here, such as h1, is treated like the text
// around it.
constexpr std::string_view kRules = R"(
  html, body, div, p {{ display: block }}
  body {{ color: #{:06x} }}
  a {{ color: #{:06x} }}
  b, strong {{ font-weight: bold }}
  i, em {{ font-style: italic }}
  u {{ text-decoration: underline }}
  br {{ display: inline-block }}
  img {{ display: inline-block; vertical-align: bottom }}
  head, title, style, script {{ display: none }}
)";

// Keeps the low 24 bits, so that {:06x} never gives more than the six digits a style sheet's
// colour has.
unsigned Hex(Color color) {
  return Packed(color) & 0xffffff;
}

// The text alone, with its lines.
std::string WithoutTags(std::string_view markup) {
  std::string text;
  for (std::size_t i = 0; i < markup.size(); ++i) {
    if (markup[i] != '<') {
      text += markup[i];
      continue;
    }
    // Without a closing '>' the length wraps round to a huge number, which substr cuts to what is
    // left: the tag then reaches to the end of the markup and the loop stops. Otherwise i lands on
    // the '>': in "a<b>c" it goes from 1 to 3, and the loop steps on to the c.
    std::string_view tag = markup.substr(i + 1, markup.find('>', i) - i - 1);
    i += tag.size() + 1;
    // Skips what stands before the name, so "</ p >" is a p as well. For "<>" or "</>" nothing is
    // found, and the min keeps remove_prefix within the tag.
    tag.remove_prefix(std::min(tag.find_first_not_of(" /"), tag.size()));
    const std::string name = Text::Lower(tag.substr(0, tag.find_first_of(" /")));
    const bool paragraph = name == "p" || name == "div";
    // Opening and closing tags both come here, and the test for a line already ended keeps them
    // from making two breaks: "<p>a</p><p>b</p>" becomes "a", break, "b", break.
    if (name == "br" || (paragraph && !text.empty() && !text.ends_with('\n'))) text += '\n';
  }
  return text;
}

// Line breaks count, and closing tags that are written "</ a >" do, too.
std::string Tidy(std::string_view markup) {
  std::string tidy;
  bool inTag = false;
  int breaks = 0;
  for (std::size_t i = 0; i < markup.size(); ++i) {
    char c = markup[i];
    if (c == '<') inTag = true;
    // Has to come before the test for blanks, so that a break beyond the limit, now a blank, can
    // merge with a blank before it.
    if (c == '\n' && !inTag && ++breaks > kMostBreaks) c = ' ';
    if (c == ' ' && !inTag && tidy.ends_with(' ')) continue;  // one is seen
    if (c == '\n' && !inTag) {
      tidy += "<br>";
    } else if (c == '/' && tidy.ends_with('<')) {
      // The blanks after the slash are skipped and the name follows at once: "</ a >" becomes "</a
      // >", which the parser takes for a closing tag.
      tidy += c;
      while (markup.substr(i + 1).starts_with(' ')) ++i;
    } else {
      tidy += c;
    }
    if (c == '>') inTag = false;
  }
  return tidy;
}

bool HasTooManyTags(std::string_view markup) {
  int tags = 0;
  for (std::size_t at = 0; (at = markup.find('<', at)) != markup.npos;) {
    const std::string_view tag = markup.substr(++at);
    // The ++at above steps past the '<', so the search moves on. Closing tags and whatever begins
    // with "br" are free: "<b>x</b><br>" counts as one. Breaks have their own limit in Tidy.
    tags += !tag.starts_with('/') && !tag.starts_with("br");
  }
  return tags > kMostTags;
}

struct Font {
  std::string name;
  float size;
  bool underlined;
};

// What the markup library asks when it measures, and what it tells when it draws.
class Page final : public litehtml::document_container {
 public:
  Page(RichText& made, float lineWidth, const RichText::Style& style)
      : made_(made), lineWidth_(lineWidth), style_(style) {}
  // Words are put together before their width is asked for.
  void EndPiece() {
    // A picture has its right edge from its box already. For text this must run before another
    // piece is added, as only the last one is measured; running it twice does no harm.
    if (made_.pieces.empty() || !made_.pieces.back().picture.empty()) return;
    RichText::Piece& piece = made_.pieces.back();
    piece.area.right = piece.area.left + TextLayout::Width(piece.text, piece.font) * piece.size;
  }
  int elements = 0;      // that the markup has become
  int currentLink = -1;  // whose letters are being drawn
  RichText& made_;

 private:
  // The handle is the font's place in fonts_ plus one, so 0 is never given out. Fonts are not
  // removed before the page goes, which keeps old handles valid. The size is scaled here, and so
  // letterScale reaches sizes from the markup too.
  litehtml::uint_ptr create_font(const char* face, int size, int weight, litehtml::font_style slant,
                                 unsigned decoration, litehtml::font_metrics* metrics) override {
    // Bold is a font of its own here: a weight from 600 on, as <b> has, takes "title", just as
    // that face does. Any other face becomes "main".
    Font font{weight >= 600 || face == std::string_view("title") ? "title" : "main",
              static_cast<float>(size) * style_.letterScale,
              (decoration & litehtml::font_decoration_underline) != 0};
    if (slant == litehtml::fontStyleItalic) font.name += " italic";
    metrics->height = static_cast<int>(std::lround(font.size * kLine));
    metrics->ascent = static_cast<int>(std::lround(font.size * kBaseline));
    // Taken as the remainder, so that ascent and descent add up to the height however the two were
    // rounded. Letters 24 high have an ascent of 23.52, rounded to 24.
    metrics->descent = metrics->height - metrics->ascent;
    metrics->x_height = metrics->ascent / 2;
    fonts_.push_back(std::move(font));
    return fonts_.size();
  }
  const Font& At(litehtml::uint_ptr font) const { return fonts_[font - 1]; }
  void delete_font(litehtml::uint_ptr) override {}
  int get_default_font_size() const override { return style_.size; }
  const char* get_default_font_name() const override { return ""; }
  int pt_to_px(int points) const override { return points; }

  float LetterSize() const { return static_cast<float>(style_.size) * style_.letterScale; }
  static float Width(const std::string& text, const Font& font) {
    return TextLayout::Width(text, font.name) * font.size;
  }
  int text_width(const char* text, litehtml::uint_ptr font) override {
    // The library lays out in whole numbers. The rounding error does not stay in the pieces, as
    // EndPiece measures their joined text again.
    return static_cast<int>(std::lround(Width(text, At(font))));
  }
  void split_text(const char* text, const std::function<void(const char*)>& onWord,
                  const std::function<void(const char*)>& onBlank) override {
    for (std::string_view word : TextLayout::Words(text)) {
      if (word == " " || word == "\t") {
        onBlank(" ");
        continue;
      }
      // Most are short. A word that is too long for a line goes on in the next.
      constexpr float kWidest = 2;  // of a letter, in letter heights
      // The size is in bytes, never fewer than the letters, so the guess errs towards measuring.
      // With letters 24 high and a line of 400, a word of 8 bytes passes at 384, while one of 9
      // comes to 432 and is laid out below.
      if (static_cast<float>(word.size()) * kWidest * LetterSize() < lineWidth_) {
        onWord(std::string(word).c_str());
        continue;
      }
      // Laid out alone in a line of the same width, the word falls into parts, and each is handed
      // on as a word that the library may put on a new line. No font is given here, so the style's
      // own letter size decides.
      TextLayout parts(word, {}, false, {.width = lineWidth_ / LetterSize()}, 0);
      for (const TextLayout::Line& part : parts.lines()) {
        std::string letters;
        for (const TextLayout::Run& run : part.runs) letters += run.text;
        onWord(letters.c_str());
      }
    }
  }

  void draw_text(litehtml::uint_ptr, const char* text, litehtml::uint_ptr handle, litehtml::web_color color,
                 const litehtml::position& place) override {
    const Font& font = At(handle);
    RichText::Piece piece;
    piece.area.left = static_cast<float>(place.x);
    // The library counts y downward from the top, pieces count it upward, hence the minus.
    piece.area.top = -static_cast<float>(place.y);
    piece.text = text;
    piece.font = font.name;
    piece.size = font.size;
    piece.color = Color::Bytes(color.red, color.green, color.blue);
    piece.underlined = font.underlined;
    piece.link = currentLink;
    // Words come one by one, at whole numbers. What touches on a line touches exactly, and is one piece if it
    // can.
    const bool touches = !made_.pieces.empty() && place.x == lineEnd_ && place.y == lineTop_;
    // Set after the comparison above, which needs the end of the word before. Both are the
    // library's whole numbers, since the exact right edge of an open piece is not known yet.
    lineEnd_ = place.right();
    lineTop_ = place.y;
    if (touches) {
      RichText::Piece& last = made_.pieces.back();
      if (last.font == piece.font && last.size == piece.size && last.color == piece.color &&
          last.underlined == piece.underlined && last.link == piece.link) {
        last.text += piece.text;
        return;
      }
    }
    // The piece before is complete now, and its exact right edge is needed in the next line. If it
    // is 30.6 wide and the library put this word at 31, the word moves to 30.6 and no gap shows
    // between two colours.
    EndPiece();
    if (touches) piece.area.left = made_.pieces.back().area.right;
    piece.area.bottom = piece.area.top - font.size * kLine;
    made_.pieces.push_back(std::move(piece));
  }

  void get_image_size(const char* path, const char*, litehtml::size& size) override {
    bool real = Pictures::Has(path);  // a stand-in is an icon beside the letters
    Vec2 pixels = real ? Pictures::Load(path)->size() : Vec2{LetterSize(), LetterSize()};
    size.width = static_cast<int>(pixels.x);
    size.height = static_cast<int>(pixels.y);
  }
  // Pictures are drawn like a background of their own box.
  void draw_background(litehtml::uint_ptr, const litehtml::background_paint& paint) override {
    if (paint.image.empty()) return;
    // The text before the picture gets its right edge now, while it is still the last piece.
    EndPiece();
    const litehtml::position& box = paint.origin_box;
    RichText::Piece piece;
    // In the order left, bottom, right, top: a box from 10 to 34 below the top has its bottom at
    // -34 and its top at -10.
    piece.area = {static_cast<float>(box.left()), -static_cast<float>(box.bottom()),
                  static_cast<float>(box.right()), -static_cast<float>(box.top())};
    piece.picture = paint.image;
    piece.link = currentLink;
    made_.pieces.push_back(std::move(piece));
  }

  std::shared_ptr<litehtml::element> create_element(const char* tag, const litehtml::string_map& attributes,
                                                    const litehtml::document::ptr& document) override;

  // A text has no use for the rest of a page.
  void load_image(const char*, const char*, bool) override {}
  void draw_list_marker(litehtml::uint_ptr, const litehtml::list_marker&) override {}
  void draw_borders(litehtml::uint_ptr, const litehtml::borders&, const litehtml::position&, bool) override {}
  void set_caption(const char*) override {}
  void set_base_url(const char*) override {}
  void link(const litehtml::document::ptr&, const litehtml::element::ptr&) override {}
  void on_anchor_click(const char*, const litehtml::element::ptr&) override {}
  void set_cursor(const char*) override {}
  void transform_text(std::string&, litehtml::text_transform) override {}
  void import_css(std::string&, const std::string&, std::string&) override {}
  void set_clip(const litehtml::position&, const litehtml::border_radiuses&, bool, bool) override {}
  void del_clip() override {}
  void get_client_rect(litehtml::position&) const override {}
  void get_media_features(litehtml::media_features&) const override {}
  void get_language(std::string&, std::string&) const override {}

  const float lineWidth_;
  const RichText::Style& style_;
  std::vector<Font> fonts_;
  int lineEnd_ = 0, lineTop_ = 0;
};

// What a style says of letters and lines. The rest would make other kinds of boxes: twenty of them inside
// each other take half a minute.
std::string PlainStyle(std::string_view style) {
  constexpr std::string_view kKept[] = {"display",         "color",         "font",        "font-family",
                                        "font-size",       "font-style",    "font-weight", "text-align",
                                        "text-decoration", "vertical-align"};
  constexpr std::string_view kDisplays[] = {"none", "block", "inline"};
  const auto among = [](const auto& list, std::string_view word) {
    return std::ranges::find(list, word) != std::end(list);
  };
  std::string plain;
  for (const std::string& rule : Text::Split(style, ";")) {
    const std::size_t colon = rule.find(':');
    if (colon == rule.npos) continue;
    const std::string property = Text::Lower(Text::Trim(rule.substr(0, colon)));
    // Cuts off "!important" and the like: in "color: red !important" the colon is at 5 and the
    // mark at 11, which leaves " red ", trimmed to "red". Without a mark the count is too large
    // and substr stops at the end.
    const std::string value(Text::Trim(std::string_view(rule).substr(colon + 1, rule.find('!') - colon - 1)));
    if (!among(kKept, property)) continue;
    // Values such as table, flex or inline-block are dropped, and the tag keeps the display it has
    // from the rules above.
    if (property == "display" && !among(kDisplays, Text::Lower(value))) continue;
    plain += fmt::format("{}:{};", property, value);
  }
  return plain;
}

class Tag : public litehtml::html_tag {
 public:
  Tag(const litehtml::document::ptr& document, Page& page) : html_tag(document), page_(page) {}
  // Nothing of a page that is too large is kept, so no time goes into its looks.
  bool appendChild(const litehtml::element::ptr& child) override {
    // A refused child has been counted in create_element already, and by that count the
    // constructor learns that it has to read again.
    return page_.elements <= kMostElements && html_tag::appendChild(child);
  }
  void set_attr(const char* name, const char* value) override {
    const bool style = Text::Lower(name) == "style";
    // Filtered on the way in, so that whatever the library reads from the attribute later holds
    // nothing but the kept properties.
    html_tag::set_attr(name, style ? PlainStyle(value).c_str() : value);
  }
  void parse_attributes() override {
    if (const char* align = get_attr("align")) Say("text-align", align);
    html_tag::parse_attributes();
  }

 protected:
  void Say(const char* property, const std::string& value) {
    m_style.add_property(property, value.c_str(), nullptr, false, this);
  }
  Page& page_;
};

// <font>, with a size in units.
class FontTag : public Tag {
 public:
  using Tag::Tag;
  void parse_attributes() override {
    Color color;
    // What Color::Parse understands is rewritten with six digits. Otherwise a colour name known to
    // the library goes through as it is, and anything else says nothing, so the colour around the
    // tag stays.
    if (const char* text = get_attr("color"); text && Color::Parse(text, color)) {
      Say("color", fmt::format("#{:06x}", Hex(color)));
    } else if (text && !litehtml::web_color::resolve_name(text, nullptr).empty()) {
      Say("color", text);
    }
    if (auto size = Text::Whole(get_attr("size", ""))) {
      // A size of 500 becomes 200px and one of 2 becomes 6px. create_font applies the letter scale
      // afterwards, so the final size may lie outside these limits.
      Say("font-size", fmt::format("{}px", std::clamp<std::int64_t>(*size, 6, 200)));
    }
    if (const char* face = get_attr("face")) Say("font-family", face);
    Tag::parse_attributes();
  }
};

// <a>: everything that is drawn inside it belongs to its link.
class LinkTag : public Tag {
 public:
  using Tag::Tag;
  void draw_children(litehtml::uint_ptr canvas, int x, int y, const litehtml::position* clip,
                     litehtml::draw_flag flag, int zIndex) override {
    // The library may draw the children in several passes. The index is kept from the first, so
    // one tag makes one entry in links. Without a href it stays -1, and what is inside has no
    // link.
    if (const char* target = get_attr("href"); target && index_ < 0) {
      index_ = static_cast<int>(page_.made_.links.size());
      page_.made_.links.emplace_back(target);
    }
    // The link around this one is remembered and put back, so letters after the inner tag belong
    // to it again.
    int around = std::exchange(page_.currentLink, index_);
    html_tag::draw_children(canvas, x, y, clip, flag, zIndex);
    page_.currentLink = around;
  }

 private:
  int index_ = -1;
};

// The library's own would also hear style sheets. It keeps what holds nothing, or is there only once.
std::shared_ptr<litehtml::element> Page::create_element(const char* name, const litehtml::string_map&,
                                                        const litehtml::document::ptr& document) {
  // Counted before the choice below, so that br, img and body count too. For those a null pointer
  // tells the library to make its own element.
  ++elements;
  const std::string_view tag = name;
  if (tag == "font") return std::make_shared<FontTag>(document, *this);
  if (tag == "a") return std::make_shared<LinkTag>(document, *this);
  if (tag == "br" || tag == "img" || tag == "body") return nullptr;
  return std::make_shared<Tag>(document, *this);
}

}  // namespace

RichText::RichText(std::string_view markup, float lineWidth, const Style& style) {
  Page page(*this, lineWidth, style);
  litehtml::context rules;
  rules.load_master_stylesheet(fmt::format(kRules, Hex(style.color), Hex(style.linkColor)).c_str());
  const auto read = [&](bool plain) {
    const std::string tidy = Tidy(plain ? WithoutTags(markup) : markup);
    return litehtml::document::createFromUTF8(tidy.c_str(), &page, &rules);
  };
  // The document holds pointers to page and rules. They are declared before it and therefore
  // outlive it.
  auto document = read(HasTooManyTags(markup));
  // The count is read and set back to 0 in one step; otherwise appendChild would refuse the
  // children of the second reading as well. Plain text has no tags but the breaks of Tidy, at most
  // 1000, so it stays below the limit.
  if (std::exchange(page.elements, 0) > kMostElements) document = read(true);
  document->render(static_cast<int>(lineWidth));
  // There is no canvas: the pieces come from the calls that Page receives meanwhile. Without a
  // clip nothing is left out.
  document->draw(0, 0, 0, nullptr);
  page.EndPiece();
  height = static_cast<float>(document->height());
  // Blank pieces go last, since their edges were needed to place what touches them. Links are
  // found by index and stay.
  std::erase_if(pieces,
                [](const Piece& piece) { return piece.picture.empty() && Text::Trim(piece.text).empty(); });
}
