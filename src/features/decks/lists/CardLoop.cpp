/*
 * Shows a list of entries as a strip that is dragged, thrown or sent somewhere and settles with
 * one enlarged. Fill, or Clear, addCardElement and Recenter in that order, sets the list, and
 * GiveViews lays a few views over a run of neighbouring entries. In LateFrame, Recycle moves views
 * from one end to the other, DrawNext draws one that waits and ScaleElement places them and picks
 * mCenteredObject. MoveToPanel starts a spring, at whose end onCardLoopFinished tells the
 * listeners. Marks live in the list and views only show them, so both must change together.
 */
#include "features/decks/lists/CardLoop.h"

#include <algorithm>
#include <cmath>

#include "core/GameClient.h"
#include "data/player/CardsContainer.h"
#include "data/static/CardDataBase.h"
#include "features/decks/lists/Owned.h"
#include "features/tutorial/Offers.h"
#include "platform/drawing/Screen.h"
#include "platform/motion/Spring.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

constexpr float kStretchedHeight = 400;

int Nearest(float place) {
  return static_cast<int>(std::nearbyint(place));  // halves go to the even one
}

void SayEmpty(const Object& carousel, bool empty) {
  if (Object* word = carousel.Child("empty")) word->Show(empty);
}

}  // namespace

void CardLoop::Created() {
  m_panel->wheelFactor = *m_f32CellWidth;
  m_panel->onPressed = {this, [this] { m_bInMomentum = false; }};
  // Letting go of the strip or of a bar lets LateFrame bring it to rest; the press above holds
  // that off.
  m_panel->onDragFinished = {this, [this] { m_bInMomentum = true; }};
  for (ScrollBar* bar : {m_panel->horizontalBar.get(), m_panel->verticalBar.get()}) {
    if (bar) bar->onDragFinished = m_panel->onDragFinished;
  }
}

// Entries

void CardLoop::Init(OnGUIClickEquip ckCard, OnGUISeeDetails seeDet,
                    std::shared_ptr<const CardsContainer> container) {
  Clear();
  m_OnGUIClickEquip = std::move(ckCard);
  m_OnGUISeeDetails = std::move(seeDet);
  if (container) m_objCardsContainer = std::move(container);
}

void CardLoop::Fill(std::vector<std::string> ids, bool isCard,
                    const std::function<bool(const std::string&)>& marked) {
  // The old list is kept because Stay needs it to find where the middle entry went. Only ids are
  // compared, so new marks alone do not move the strip. After Clear there are no views, and even
  // the same ids start from the first entry.
  const auto before = std::exchange(m_dictCardElementList, {});
  for (std::string& id : ids) {
    const bool isSelect = marked(id);
    addCardElement(std::move(id), isSelect);
  }
  const auto idOf = &CardElementStruct::id;
  const bool same = std::ranges::equal(before, m_dictCardElementList, {}, idOf, idOf);
  const bool stays = isCard == m_bIsCard && !m_listElementTransform.empty() && (stays_ || same);
  stays ? Stay(before) : Recenter(isCard);
}

void CardLoop::InPlace(const std::function<void()>& fill) {
  // Fill reads this flag, so the filling has to happen before `fill` returns. A later Fill goes to
  // the first entry, unless its ids are the same.
  stays_ = true;
  Log::Guard("carousel", fill);
  stays_ = false;
}

void CardLoop::Clear() {
  DropViews();
  m_dictCardElementList.clear();
  SayEmpty(object(), false);
}

void CardLoop::DropViews() {
  for (const View& view : std::exchange(m_listElementTransform, {})) view.element->object().DestroyNow();
}

void CardLoop::addCardElement(std::string id, bool isSelect, bool isAlive) {
  m_dictCardElementList.push_back({std::move(id), isSelect, isAlive});
}

void CardLoop::Recenter(bool isCard) {
  // Draw casts a view by m_bIsCard, so views of the other kind must be gone before GiveViews hands
  // them out.
  if (std::exchange(m_bIsCard, isCard) != isCard) DropViews();
  GiveViews(0);
  // A movement would draw all entries on its way, so most of a long one is a jump.
  if (place() > static_cast<float>(*m_n32LeftHaveNum)) MoveToPanelNow(m_n32LeftHaveNum);
  MoveToPanel(0);
  ScaleElement();
}

// To the entries from this one on, or the last ones.
void CardLoop::GiveViews(int first) {
  auto& views = m_listElementTransform;
  const int wanted = std::min(count(), *m_n32loopNum);
  for (; std::ssize(views) > wanted; views.pop_back()) views.back().element->object().DestroyNow();
  while (std::ssize(views) < wanted) {
    auto& element =
        (m_bIsCard ? *m_objCardElement : *m_objRuneElement).Create<LoopElement>(&m_panel->object());
    // A copy of the callback is called, as the owner may call Init from inside it and replace the
    // member while it runs.
    element.onEquip = [this](const std::string& id, bool isEquip) {
      return m_bEnableClick && m_OnGUIClickEquip && OnGUIClickEquip(m_OnGUIClickEquip)(id, isEquip);
    };
    element.onSeeDetails = {this, [this](bool show) { m_OnGUISeeDetails(show); }};
    views.push_back({&element, 0});
  }
  // The run must lie within the list: with 20 entries and 11 views it starts at 9 at the latest
  // and covers 9 to 19. An empty list leaves no views.
  int index = std::clamp(first, 0, count() - wanted);
  for (View& view : views) {
    view.index = index++;
    Assign(view);
  }
  FitContent();
  SayEmpty(object(), views.empty());
}

// With what is in the middle, or is on its way there.
void CardLoop::Stay(const std::vector<CardElementStruct>& before) {
  // The middle is where the strip is heading: the target of a running spring, else the tapped
  // entry, else the nearest one. Fill comes here only with views, so front() below is valid.
  const bool moves = m_panel->springing(), clicked = !moves && m_n32ClickElement >= 0;
  const float goal = (moves ? m_panel->object().Get<Spring>()->target() : m_panel->object().position()).x;
  const int middle = clicked ? m_n32ClickElement : Nearest(-goal / m_f32CellWidth);
  const int now = NearestLeft(before, middle), shift = now - middle;
  // Views and panel shift by the same number of entries, so nothing seems to move. If two entries
  // come in before the middle one at 5, it is now 7: a first view at 3 goes to 5, and the panel
  // moves by -272 at a cell width of 136.
  GiveViews(m_listElementTransform.front().index + shift);
  m_panel->MoveBy({GetPanelLocalOff(shift), 0});
  if (clicked) m_n32ClickElement = now;
  if (moves)
    MoveToPanel(now);
  else if (!m_bInMomentum)
    onCardLoopFinished();
}

// Where the entry of an earlier list is now, or else its nearest neighbour that is left.
int CardLoop::NearestLeft(const std::vector<CardElementStruct>& before, int index) const {
  // Looks outwards, the right side first. If b goes from a, b, c, d, index 1 finds c, which is now
  // at 1. When no entry is left the answer is 0.
  for (int away = 0; away < std::ssize(before); ++away) {
    for (const int old : {index + away, index - away}) {
      if (old < 0 || old >= std::ssize(before)) continue;
      const std::string& id = before[static_cast<std::size_t>(old)].id;
      const auto found = std::ranges::find(m_dictCardElementList, id, &CardElementStruct::id);
      if (found != m_dictCardElementList.end())
        return static_cast<int>(found - m_dictCardElementList.begin());
    }
  }
  return 0;
}

void CardLoop::Assign(View& view) {
  const CardElementStruct& entry = m_dictCardElementList[static_cast<std::size_t>(view.index)];
  view.element->object().SetName(fmt::format("CardElement_{}", view.index));
  if (view.drawn && view.element->id() == entry.id) return Draw(view);  // it has its pictures
  view.drawn = false;
  view.element->Reserve(entry.id, entry.isSelect);
}

// New pictures take milliseconds, so a frame draws one entry: the nearest to the middle that waits.
void CardLoop::DrawNext() {
  // The pair puts waiting views first, as false is less than true, then the nearest. At place 3.2,
  // with 4 and 6 waiting, 4 wins by 0.8 against 2.8.
  const auto next = std::ranges::min_element(m_listElementTransform, {}, [s = place()](const View& view) {
    return std::pair(view.drawn, std::abs(static_cast<float>(view.index) - s));
  });
  if (next != m_listElementTransform.end() && !next->drawn) Draw(*next);
}

void CardLoop::Draw(View& view) {
  const CardElementStruct& entry = m_dictCardElementList[static_cast<std::size_t>(view.index)];
  view.drawn = true;
  if (!m_bIsCard) return static_cast<UIRuneElement&>(*view.element).setRune(entry.id, entry.isSelect);
  auto& card = static_cast<UICardElement&>(*view.element);
  if (m_objCardsContainer) {
    return card.setCard(entry.id, entry.isSelect,
                        CardDataBase::Instance().GetCardForID(m_objCardsContainer->GetCardId(entry.id)));
  }
  card.setCard(entry.id, entry.isSelect, true);
  // setCard makes the card alive again, so this has to come after it.
  card.SetAlive(entry.isAlive);
}

void CardLoop::RefreshVisibleCardElements(std::string_view id) {
  for (View& view : m_listElementTransform) {
    if (m_bIsCard && (id.empty() || view.element->id() == id)) Draw(view);
  }
}

void CardLoop::SetUserCardAlive(std::string_view id, bool isAlive) {
  for (CardElementStruct& entry : m_dictCardElementList) {
    if (entry.id == id) entry.isAlive = isAlive;
  }
  RefreshVisibleCardElements(id);
}

void CardLoop::SetAllUserCardAlive(bool isAlive) {
  for (CardElementStruct& entry : m_dictCardElementList) entry.isAlive = isAlive;
  RefreshVisibleCardElements();
}

void CardLoop::SetMark(const std::string& id, bool marked) {
  for (const View& view : m_listElementTransform) {
    if (view.element->id() == id) view.element->SetChecked(marked);
  }
  OnEquipElement({id, marked});
}

// LoopElement::Toggle reaches this by name through CallAbove. The mark must be in the list, since
// a view that gets this entry later takes it from there.
void CardLoop::OnEquipElement(const EquipStruct& change) {
  for (CardElementStruct& entry : m_dictCardElementList) {
    if (entry.id == change.id) entry.isSelect = change.equip;
  }
  GuideSystem::OnEvent(m_bIsCard ? GuideEvent::ClickCard : GuideEvent::ClickRune, this);
}

void CardLoop::OnClickCard(LoopElement* element) {
  for (const View& view : m_listElementTransform) {
    if (view.element.get() == element) m_n32ClickElement = view.index;
  }
}

bool CardLoop::ShowDetails() {
  if (!mCenteredObject) return true;
  if (m_bIsCard) {
    const UserCardInfo card = decks::OwnedCard(centredId());
    if (!card || !card.BaseCard()) return false;
    ShowCard(&static_cast<UICardElement&>(*mCenteredObject));
  } else {
    const UserRuneInfo rune = decks::OwnedRune(centredId());
    if (!rune || !rune.BaseRune()) return false;
    CardRuneDetailsWindow::ShowUserRune(centredId());
  }
  return true;
}

// The list can be filled anew while the window is open, so the element is tested again before it
// is used.
Task<> CardLoop::ShowCard(Ref<UICardElement> element) {
  const auto box = co_await CardRuneDetailsWindow::ShowUserCard(element->cardId());
  while (box && !box->destroyed) co_await NextFrame();
  if (element) element->updateLock();  // it can be locked there
  onDetailsClosed();
}

// Movement

// After the panel has moved.
void CardLoop::LateFrame() {
  if (std::exchange(m_n32WidthRecord, Screen::pixelWidth()) != Screen::pixelWidth())
    GameClient::NextTick({this, &CardLoop::ChangeLayout});
  // This comes first, so that DrawNext and ScaleElement work with the entries now in reach.
  Recycle();
  DrawNext();
  ScaleElement();
  // MoveToPanel gives its springs an onFinished, so one without it was not started there. Treating
  // it as momentum makes the strip settle on an entry afterwards.
  if (m_panel->springing() && !m_panel->object().Get<Spring>()->onFinished)
    m_bInMomentum = true;  // the mouse's wheel moves it
  else if (m_bInMomentum && m_panel->momentum.length() <= m_fVelocityThreshold)
    OnSpringFinished();
}

// Away from the ends of the list, one or two views stay left of the middle. With views on 0 to 10,
// a centre of 3 sends the first view to entry 11. Going back to 2 changes nothing; at 1 the last
// view returns to entry 0. This slack keeps a view from changing sides at each small move to and
// fro.
void CardLoop::Recycle() {
  auto& views = m_listElementTransform;
  if (views.empty()) return;
  const int centre = Nearest(place());
  while (centre - views.front().index > m_n32LeftHaveNum && views.back().index + 1 < count()) {
    views.push_back({views.front().element, views.back().index + 1});
    views.pop_front();
    Assign(views.back());
  }
  while (centre - views.front().index < m_n32LeftHaveNum - 1 && views.front().index > 0) {
    views.push_front({views.back().element, views.front().index - 1});
    views.pop_back();
    Assign(views.front());
  }
}

// Enlarges the entry in the middle. Its neighbours make room for it, `room` on either side.
void CardLoop::ScaleElement() {
  // The middle marker is expected left of the origin, which makes the gaps even. With it at -50
  // and cells of 136, a strip resting on entry 1 has that at 86, entry 0 at -100 and entry 2 at
  // 272, so both neighbours are 186 away.
  const float s = place(), middle = m_tranPosMiddle->position().x, room = std::abs(middle);
  const float reach = std::abs(m_tranPosRight->position().x - middle);
  mCenteredObject = nullptr;
  for (const View& view : m_listElementTransform) {
    const float away = static_cast<float>(view.index) - s;
    float x = m_f32CellWidth * static_cast<float>(view.index), grown = 0;
    if (away <= -1) {
      x -= 2 * room;
    } else if (away < 1) {
      x += middle + room * away;
      // The distance from the middle marker, with the panel's offset taken off. At 46.5 of a reach
      // of 186 the curve is asked for 0.75, and beyond the reach for 0.
      const float distance = std::abs(x - m_f32CellWidth * s - middle);
      grown = static_cast<float>((*m_cardScaleCurve)(std::max(1 - distance / reach, 0.f)));
      if (grown > 0.5f) mCenteredObject = view.element;
    }
    Object& shown = view.element->object();
    shown.tag = mCenteredObject == view.element ? "centred" : "";  // for the guides
    shown.SetPosition({x, grown * m_f32AddY, 0});
    shown.SetScale(*m_vecBaseScale + (*m_vecToScale - *m_vecBaseScale) * grown);
  }
}

// It can be dragged from its first entry to its last.
void CardLoop::FitContent() {
  const Rect clip = m_panel->panel().clip();
  const float moved = m_panel->object().position().x;
  // GetPanelLocalOff is not positive, so subtracting it widens the area: five entries add 4 times
  // 136, or 544, on the right.
  m_panel->contentArea = Rect{clip.left + moved, clip.bottom,
                              clip.right + moved - GetPanelLocalOff(std::max(count() - 1, 0)), clip.top};
}

void CardLoop::ChangeLayout() {
  if (!m_cardsBGPanel || !m_tranPosLoopRight || !m_panel->panel().clipping) return;
  const auto reach = [](UIPanel& panel, float width) {
    panel.clipCentre = Vec2{width / 2, 0};
    panel.clipSize = Vec2{width, kStretchedHeight};
  };
  const float width = m_tranPosLoopRight->PointIn(*m_panel->object().parent()).x;
  // Goes back to the first entry. FitContent comes last because it reads both this position and
  // the new clip.
  m_panel->MoveBy({-m_panel->object().position().x, 0});
  reach(m_panel->panel(), width);
  reach(*m_cardsBGPanel, width);
  if (m_loopBGPanel) reach(*m_loopBGPanel, width + m_fBGPanelWidthAdd);
  FitContent();
}

// Runs when a throw has lost its speed, and starts a spring rather than ending one. A tapped entry
// goes before the nearest.
void CardLoop::OnSpringFinished() {
  MoveToPanel(m_n32ClickElement >= 0 ? m_n32ClickElement : Nearest(place()));
}

// Clears the tap and the momentum, so that LateFrame does not send the strip elsewhere on its way.
// The index is clamped to the list, and is 0 for an empty one.
void CardLoop::MoveToPanel(int index) {
  m_n32ClickElement = -1;
  m_bInMomentum = false;
  Vec3 target = m_panel->object().position();
  target.x = GetPanelLocalOff(std::clamp(index, 0, std::max(count() - 1, 0)));
  m_panel->SpringTo(target, springStrength, {this, &CardLoop::onCardLoopFinished});
}

void CardLoop::MoveToPanelNow(int index) {
  MoveToPanel(index);
  m_panel->MoveTo(m_panel->object().Get<Spring>()->target());
  Recycle();
  ScaleElement();
}

void CardLoop::onCardLoopFinished() {
  // mCenteredObject must be current before the listeners get it. Taps are allowed before they run,
  // so a listener that calls Control can hold them off again.
  Recycle();
  ScaleElement();
  m_bEnableClick = true;
  onFinished();
  OnSelectCardChange(mCenteredObject);
}

bool CardLoop::MoveToFirst(const std::function<bool(const CardElementStruct&)>& wanted) {
  const auto found = std::ranges::find_if(m_dictCardElementList, wanted);
  if (found == m_dictCardElementList.end()) return false;
  MoveToPanel(static_cast<int>(found - m_dictCardElementList.begin()));
  return true;
}

bool CardLoop::MoveToUserCardRune(std::string_view id) {
  return MoveToFirst([&](const CardElementStruct& entry) { return entry.id == id; });
}

bool CardLoop::MoveToLockCard() {
  return MoveToFirst(&CardElementStruct::isSelect);
}

bool CardLoop::MoveToLeastGrown(bool bSelect,
                                const std::function<std::optional<int>(const std::string&)>& levelOf) {
  int best = 0;
  std::optional<int> least;
  for (int index = 0; index < count() && least != 0; ++index) {
    const CardElementStruct& entry = m_dictCardElementList[static_cast<std::size_t>(index)];
    const std::optional<int> level = entry.isSelect == bSelect ? levelOf(entry.id) : std::nullopt;
    // levelOf gives nothing for an entry of another kind or one not owned. Equal levels keep the
    // earlier entry: of 4, 2, 2 the second wins.
    if (!level || (least && *least <= *level)) continue;
    least = level;
    best = index;
  }
  if (best == 0 && least != 0) return false;
  MoveToPanel(best);
  return true;
}

bool CardLoop::MoveToCard(std::string_view cardId, bool bSelect) {
  return MoveToLeastGrown(bSelect, [&](const std::string& id) {
    const UserCardInfo card = decks::OwnedCard(id);
    return card && card.CardId() == cardId ? std::optional(card.Level()) : std::nullopt;
  });
}

bool CardLoop::MoveToRune(std::string_view runeId, bool bSelect) {
  return MoveToLeastGrown(bSelect, [&](const std::string& id) {
    const UserRuneInfo rune = decks::OwnedRune(id);
    return rune && rune.RuneId() == runeId ? std::optional(rune.Level()) : std::nullopt;
  });
}

// The guide

void CardLoop::Pause() {
  m_panel->Enable(false);
  m_bActivateGuide = true;
}

void CardLoop::Resume() {
  m_panel->Enable(true);
  m_bActivateGuide = false;
}

// Taps wait for the end of the movement that the command starts, if it starts one.
void CardLoop::Control(const std::string& command) {
  // UserCard_12 goes to the entry with id 12, Card_12 to an unmarked copy of card 12 and
  // EquipCard_12 to a marked one. A command without exactly two words moves nothing and allows
  // taps.
  const std::vector<std::string> words = Text::Split(command, "_");
  bool moves = false;
  if (words.size() == 2) {
    const std::string &kind = words[0], &id = words[1];
    if (kind == "UserCard" || kind == "UserRune") moves = MoveToUserCardRune(id);
    if (kind == "Card" || kind == "EquipCard") moves = MoveToCard(id, kind == "EquipCard");
    const auto isPlaced = [&](const CardElementStruct& entry) {
      return entry.isSelect && decks::OwnedRune(entry.id).RuneId() == id;
    };
    // When it was placed before a restart, a tap would take it out, and another of its kind is refused.
    if (kind == "Rune" && MoveToFirst(isPlaced))
      GuideSystem::OnEvent(GuideEvent::ClickRune, this);
    else if (kind == "Rune" || kind == "EquipRune")
      moves = MoveToRune(id, kind == "EquipRune");
  }
  m_bEnableClick = !moves;
}
