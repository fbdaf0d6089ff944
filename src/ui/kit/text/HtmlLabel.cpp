/*
 * Builds a child object for each piece that RichText lays out: a picture, or letters with an
 * underline if they need one. A changed setting only raises a flag; the next Process, called by
 * hand or by the frame, clears it, removes the old children and makes new ones. Pieces of links
 * also get a touch area and an HtmlLinkText that reports clicks to the label's object.
 */
#include "ui/kit/text/HtmlLabel.h"

#include "core/LanguageSystem.h"
#include "platform/drawing/RichText.h"
#include "ui/framework/UISystem.h"

namespace {

// Below the line on which letters stand, in letter heights.
constexpr float kUnderline = 0.17f, kUnderlineWidth = 0.055f;

// Letters whose place and size are right already, whatever the language wants of other labels.
class Letters : public Label {
 public:
  void Started() override {}
};

void AddUnderline(Object& letters, const RichText::Piece& piece) {
  Object& line = Object::Create("underline", &letters);
  line.SetPosition({0, -0.98f - kUnderline});
  // The line hangs below letters that are scaled to their size, so its measures are in letter
  // heights: a piece 120 wide at size 24 gets a length of 5.
  line.SetScale({piece.area.width() / piece.size, kUnderlineWidth, 1});
  Sprite& sprite = line.Add<Sprite>();
  sprite.sprite = "white";
  sprite.pivot = Pivot::Left;
  sprite.color = piece.color;
}

Object& AddPiece(Object& label, const RichText::Piece& piece) {
  Object& made = Object::Create(piece.link < 0 ? "text" : "link", &label);
  made.SetPosition({piece.area.left, piece.area.top});
  // A picture returns early and gets neither letters nor an underline.
  if (!piece.picture.empty()) {
    Texture& picture = made.Add<Texture>();
    picture.pivot = Pivot::TopLeft;
    picture.path = piece.picture;
    picture.SetSize({piece.area.width(), piece.area.height()});
    return made;
  }
  Label& letters = made.Add<Letters>();
  letters.pivot = Pivot::TopLeft;
  letters.SetSize({piece.size, piece.size});
  letters.font = piece.font;
  letters.color = piece.color;
  letters.marks = false;
  letters.text = piece.text;
  if (piece.underlined) AddUnderline(made, piece);
  return made;
}

}  // namespace

int HtmlLabel::LineWidth() const {
  if (maxLineWidth > 0) return maxLineWidth;
  Object* camera = UISystem::uiCamera();
  float x = camera ? object().PointIn(*camera).x : object().world().origin().x;
  float screen = UISystem::Width();
  // Counted from the middle of the screen, with one letter size left free at the edge. For a
  // screen of 1280, x of -300 and size 24 this gives 1280 - 24 + 300 - 640 = 916.
  return static_cast<int>(screen) - fontSize - static_cast<int>(x) - static_cast<int>(screen / 2);
}

void HtmlLabel::Process() {
  // After a call by hand the frame's own call stops here, until a setting changes again.
  if (!std::exchange(changed, false)) return;
  RichText text(*html, static_cast<float>(LineWidth()),
                {.size = fontSize,
                 .color = m_FontColor,
                 .linkColor = Look::kGold,
                 .letterScale = LanguageSystem::LetterScale()});
  m_n32Height = static_cast<int>(text.height);
  // Every child goes, so anything else hung below this object is lost at the next change.
  for (Object* old : object().children()) old->DestroyNow();
  for (const RichText::Piece& piece : text.pieces) {
    Object& made = AddPiece(object(), piece);
    if (piece.link < 0) continue;
    made.Add<TouchArea>();
    auto& link = made.Add<HtmlLinkText>();
    // A link broken over several lines is several pieces, and each carries the same target.
    link.linkText = text.links[static_cast<std::size_t>(piece.link)];
    link.color = piece.color;
    link.hoverColor = linkHoverColor;
    link.click.Set(object(), "onLinkClicked");
  }
  if (*autoScroll != AutoScrollType::MANUAL) ScrollToEnd();
}

Task<> HtmlLabel::ScrollToEnd() {
  // The pieces are made by then, as Process does not wait for this task. A label outside a
  // scrolling list ends quietly below.
  co_await EndOfFrame();
  auto* list = object().GetAbove<ScrollPanel>();
  if (!list) co_return;
  if (*autoScroll == AutoScrollType::AUTO_TOP)
    list->ToStart();
  else
    list->ToEnd();
}

void HtmlLinkText::OnHover(bool over) {
  // Recolours this piece alone; other lines of the same link keep their colour.
  for (auto* widget : object().AllBelow<Widget>()) widget->color = over ? hoverColor : color;
}
