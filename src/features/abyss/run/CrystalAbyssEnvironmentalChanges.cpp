/*
 * Plays a timed show of how the disturbances changed and can jump straight to its end. OnRefresh
 * stores the change, sets the starting look and has PlayEffect and PlayItems put all steps on one
 * sequence, with times in seconds. QuickCreatItem builds the same final picture without motion, so
 * a change to the end values of one must be made in the other too. is_EndEffect tells OnClickClose
 * whether to skip or to close.
 */
#include "features/abyss/run/CrystalAbyssEnvironmentalChanges.h"

#include "features/abyss/entries/CrystalAbyssEntryDetails.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr float kOldAlpha = 0.6f;
constexpr std::pair<std::string_view, float> kArrows[] = {{"up1", 0.4f}, {"up2", 0.6f}};

std::vector<Widget*> PartsOf(Object& item) {
  return item.Descendant("content")->AllBelow<Widget>();
}
Widget& WidgetOf(Object& parent, std::string_view name) {
  return *parent.Descendant(name)->Get<Widget>();
}

}  // namespace

void CrystalAbyssEnvironmentalChanges::OnRefresh(const abyss::DisturbanceChange& change, Callback<> then) {
  // Must come first: status(), contentSize() and topPlace() all depend on change_.
  change_ = change;
  m_funAdditionCall = std::move(then);
  // Scaled to nothing before it is shown, so that it doesn't appear before its step at 1.9
  // seconds.
  status().SetScale(0);
  status().Show();
  m_objTop->SetPosition({0, 0, -3});
  m_objContentBg->SetSize({contentSize().x, 0});
  m_objTitle->SetScale({0.4f, 0.4f, 1});
  PlayEffect();
}

void CrystalAbyssEnvironmentalChanges::PlayEffect() {
  m_objTitleBg->SetAlpha(0);
  show_.At(0, Tween::Alpha(m_objTitleBg, 1, 0.5));
  show_.At(0.2, Tween::Scale(m_objTitleBg, titleSize(), 0.5));
  for (Widget* part : m_objTitle->AllBelow<Widget>()) {
    part->SetAlpha(0);
    show_.At(0.7, Tween::Alpha(part, 1, 0.3));
  }
  show_.At(0.7, Tween::Scale(m_objTitle, 1.2f, 0.3));
  show_.At(1, Tween::Scale(m_objTitle, 1, 0.2));
  show_.At(1.2, Tween::Position(m_objTop, topPlace(), 0.5));
  show_.At(1.2, Tween::Scale(m_objContentBg, contentSize(), 0.5));
  show_.At(1.9, Tween::Scale(status(), 1, 0.4));
  PlayItems();
  // Appended after PlayItems has added its steps, so the flag turns true once the items are
  // through as well.
  show_.Append([this] { is_EndEffect = true; });
}

// The items are created at once, while the sequence is being put together; only their appearance
// waits for its time.
void CrystalAbyssEnvironmentalChanges::PlayItems() {
  if (added()) {
    // Added disturbances have no old state to show. They pop up one after another, 0.3 seconds
    // apart: at 2.5, 2.8, 3.1 and so on.
    double second = 2.5;
    for (int id : change_.after) {
      Object& item = CreatItem("new_grid", id);
      item.SetScale(0);
      WidgetOf(item, "bai_bg").SetAlpha(1);
      show_.At(second, Tween::Scale(item, 1, 0.01));
      show_.At(second + 0.1, Tween::Alpha(WidgetOf(item, "bai_bg"), 0, 0.2));
      second += 0.3;
    }
    return;
  }
  for (int id : change_.before) {
    for (Widget* part : PartsOf(CreatItem("old_grid", id))) {
      part->SetAlpha(0);
      show_.At(2.5, Tween::Alpha(part, 1, 0.4));
      // The old items first appear in full and then fade to kOldAlpha, before the new ones follow
      // at 4.1.
      show_.At(3.5, Tween::Alpha(part, kOldAlpha, 0.5));
    }
  }
  for (auto [name, alpha] : kArrows) {
    WidgetOf(status(), name).SetAlpha(0);
    show_.At(3.2, Tween::Alpha(WidgetOf(status(), name), alpha, 0.3));
  }
  for (int id : change_.after) {
    Object& item = CreatItem("new_grid", id);
    // The "bai_bg" widget covers the item at 4.3, when its parts become visible, and then fades
    // away to reveal them.
    show_.At(4.1, Tween::Alpha(WidgetOf(item, "bai_bg"), 1, 0.2));
    for (Widget* part : PartsOf(item)) {
      part->SetAlpha(0);
      show_.At(4.3, Tween::Alpha(part, 1, 0.01));
    }
    show_.At(4.35, Tween::Alpha(WidgetOf(item, "bai_bg"), 0, 0.3));
  }
}

Object& CrystalAbyssEnvironmentalChanges::CreatItem(std::string_view grid, int id) {
  Object& item = m_objImtemPrefab->Create(status().Descendant(grid));
  item.GetBelow<CrystalAbyssEntryDetails>()->Show(id);
  return item;
}

void CrystalAbyssEnvironmentalChanges::QuickCreatItem() {
  m_objTitleBg->SetAlpha(1);
  m_objTitleBg->object().SetScale(titleSize());
  m_objTitle->SetScale(1);
  for (Widget* part : m_objTitle->AllBelow<Widget>()) part->SetAlpha(1);
  m_objTop->SetPosition(topPlace());
  m_objContentBg->object().SetScale(contentSize());
  status().SetScale(1);
  // PlayItems has already created its items, so they are removed first; otherwise each would stand
  // there twice.
  for (Grid* grid : status().AllBelow<Grid>()) grid->object().DestroyChildren();
  for (int id : change_.after) CreatItem("new_grid", id);
  if (added()) return;
  for (auto [name, alpha] : kArrows) WidgetOf(status(), name).SetAlpha(alpha);
  for (int id : change_.before) {
    for (Widget* part : PartsOf(CreatItem("old_grid", id))) part->SetAlpha(kOldAlpha);
  }
}

void CrystalAbyssEnvironmentalChanges::OnClickClose() {
  // A tap during the show finds false, sets the flag and jumps to the end, so the next tap closes.
  // After a show that has run out, the first tap closes.
  if (std::exchange(is_EndEffect, true)) {
    UISystem::DestroyMessageBox(this);
    std::exchange(m_funAdditionCall, nullptr)();
  } else {
    // The sequence is stopped before the final look is set, or its remaining steps would overwrite
    // it.
    show_.Stop();
    QuickCreatItem();
  }
}
