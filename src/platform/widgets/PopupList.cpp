/*
 * Shows the chosen text and, on a click, builds the list of choices as a child object with a panel
 * of its own. Each row closes the list and sets `selection`; SettingChanged then updates the label
 * and sends the event. list_ tells whether the list is open. Close does not reset it, so OnClick
 * relies on the reference being empty once its object is destroyed.
 */
#include "platform/drawing/Screen.h"
#include "platform/widgets/ControlParts.h"
#include "platform/widgets/Controls.h"
#include "platform/widgets/UIPanel.h"

using namespace ControlParts;

void PopupList::Configure(const Attributes& attributes) {
  std::string_view picture = attributes.Get("sprite", "input");
  // Children that the layout has put here are the look, and nothing is added to them.
  if (object().childCount() > 0) return;
  Vec2 size = TakeSize(object(), attributes, {220, 48});
  AddSprite(object(), "background", picture, size);
  Label& chosen = AddLabel(object(), "label", size.y * 0.45f, size.x - size.y - 16, Pivot::Left);
  chosen.object().SetPosition({16 - size.x / 2, 0});
  Sprite& arrow = AddSprite(object(), "arrow", "popupArrow", {size.y * 0.4f, size.y * 0.4f}, 1);
  arrow.object().SetPosition({(size.x - size.y) / 2, 0});
}

void PopupList::Created() {
  // The selection it starts with counts as told, so it sends no event.
  told_ = selection;
  ShowSelection();
}

void PopupList::SettingChanged() {
  if (!told_) return;
  ShowSelection();
  if (*told_ == *selection) return;
  // Noted before sending, so that a handler that sets the selection again is compared with the new
  // text.
  told_ = selection;
  change.Send(*selection);
}

void PopupList::ShowSelection() {
  if (auto* chosen = object().GetBelow<Label>()) chosen->text = *selection;
}

void PopupList::OnClick() {
  list_ ? Close() : Open();
}
void PopupList::Disabled() {
  Close();
}
void PopupList::Close() {
  if (list_) list_->DestroyNow();
}

void PopupList::Open() {
  Rect box = object().Need<TouchArea>().box();
  float height = static_cast<float>(items->size()) * box.height();
  // Five items of 48 need 240 units. If these would reach below the screen's lower edge, the list
  // opens upwards.
  bool below = object().ToWorld({0, box.bottom - height}).y >= -Screen::kHeight / 2;

  Object& list = Object::Create("list", &object());
  list_ = &list;
  list.SetPosition({0, 0, -2});
  const UIPanel* around = object().GetAbove<UIPanel>();
  // One above the panel around it, so that the list is in front of its neighbours.
  list.Add<UIPanel>().sortingOrder = around ? around->sortingOrder + 1 : 1;
  auto add = [&](std::string_view name, Vec3 place, Vec2 size, std::function<void()> click) -> Object& {
    Object& part = Object::Create(std::string(name), &list);
    part.SetPosition(place);
    TouchArea& area = part.Add<TouchArea>();
    area.size = size;
    area.keepsDrags = true;
    part.Add<Button>().click.also = {this, std::move(click)};
    return part;
  };

  // A huge area behind the rows takes the clicks beside the list and closes it. The rows stand at
  // -1, in front of it.
  add("elsewhere", {}, {10000, 10000}, [this] { Close(); }).Get<Button>()->sound = "none";
  Sprite& back = AddSprite(list, "background", "popup", {box.width() + 12, height + 20});
  back.object().SetPosition({box.centre().x, below ? box.bottom - height / 2 : box.top + height / 2});
  // The first row's middle is half a row below the list's upper end, whichever way it opens.
  float y = below ? box.bottom - box.height() / 2 : box.top + height - box.height() / 2;
  for (const std::string& item : *items) {
    Vec2 size{box.width(), box.height()};
    Object& row = add(item, {box.centre().x, y, -1}, size, [this, item] {
      Close();
      selection = item;
    });
    AddSprite(row, "background", item == *selection ? "rowSelected" : "row", size - Vec2{12, 4});
    Label& text = AddLabel(row, "label", size.y * 0.45f, size.x - 32, Pivot::Left);
    text.object().SetPosition({16 - size.x / 2, 0});
    text.text = item;
    y -= size.y;
  }
}
