/*
 * Runs a wheel of entries whose centred one is chosen by a tap, and lets the player name decks.
 * Choose opens the box, fills it and awaits Choice, which turns the callback of ShowGroup into a
 * task. A tap, a cancel and the naming of a new deck all end in Finish, which closes the box and
 * reports. ShowChangeName sets the flag that setSelectElement and ShowGroup read, so it has to
 * come before them.
 */
#include "ui/kit/choice/SelectGroup.h"

#include "core/Session.h"
#include "data/player/UserCardGroup.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {

constexpr int kDeckToCome = -1;  // the one that defends, before it is made
constexpr float kNarrowest = 0.8f, kLargest = 1.2f;

Known<UserCardGroup> Deck(int id) {
  const auto& decks = UserData::CardGroup();
  return decks ? decks->GetUserCardGroup(std::to_string(id)) : nullptr;
}

std::string Joined(std::vector<std::string> ids, const std::vector<std::string>& more = {}) {
  // Empty ids are dropped, so that no doubled separator is sent: {"12", ""} with {"7"} gives
  // "12_7".
  ids.insert(ids.end(), more.begin(), more.end());
  std::erase(ids, "");
  return Text::Join(ids, "_");
}

// 1 at the centre, falling to 0 at `reach` and beyond: a distance of 30 with a reach of 120 gives
// 0.75. A negative distance counts as 1.
float Nearness(float distance, float reach) {
  return 1 - std::clamp(distance / reach, 0.f, 1.f);
}

}  // namespace

void SelectGroupElement::Init(const Object& centre, float edge, float prepare) {
  // Turns the heights into distances: with the centre at 0, `prepare` at 80 and the edge at 200,
  // an entry swells within 80, fades over 200, and its background narrows over the 120 between.
  centre_ = &centre;
  m_fShadeLength = std::abs(edge - centre.position().y);
  m_fPrepareLength = std::abs(prepare - centre.position().y);
  m_fBGFlexLength = std::abs(edge - prepare);
}

void SelectGroupElement::SetText(const std::string& txt, bool isStrID) {
  m_uilabTxt->stringID = isStrID ? txt : "";
  m_uilabTxt->label().marks = isStrID;
  if (!isStrID) m_uilabTxt->SetText(txt);
}

void SelectGroupElement::LateFrame() {
  if (!centre_) return;
  const float height = object().PointIn(*centre_).y;
  // Nothing is restyled while the height stays the same. The record is empty at first, so the
  // first finite height always counts.
  if (!std::isfinite(height) || std::exchange(m_fPosYRecord, height) == height) return;
  const float distance = std::abs(height), chosen = Nearness(distance, m_fPrepareLength);
  m_panel->alpha = static_cast<float>((*m_shadeCurve)(Nearness(distance, m_fShadeLength)));
  // Taking off the prepare length keeps the full width up to that line. With lengths of 80 and
  // 120, a distance of 140 gives a nearness of 0.5 and a width of 0.9.
  m_transBG->SetScale(
      {std::lerp(kNarrowest, 1.f, Nearness(distance - m_fPrepareLength, m_fBGFlexLength)), 1, 1});
  const float size = std::lerp(1.f, kLargest, chosen);
  object().SetScale({size, size, 1});
  m_sprSelBG->SetAlpha(chosen);
  m_sprUnSelBG->SetAlpha(1 - chosen);
}

void SelectGroupElement::OnClickItem() {
  SelectGroup& box = *object().GetAbove<SelectGroup>();
  // A tap on an entry outside the middle chooses nothing here.
  if (box.Centred() == this) box.OnSelectGroupClickElement(ID);
}

Task<int> SelectGroup::Choose(std::span<const Entry> entries, int selected, ZOrder layer) {
  // The texts are copied before the first wait, because the caller's span and views need not live
  // as long as this task.
  std::vector<std::pair<std::string, int>> kept;
  for (const Entry& entry : entries) kept.emplace_back(entry.textId, entry.id);
  const Ref<SelectGroup> box = co_await UISystem::OpenBox<SelectGroup>(std::string(kPath), layer);
  for (const auto& [textId, id] : kept) box->AddElement(textId, id);
  // Set here as well, because setSelectElement leaves it alone when no entry has this id, and
  // Cancel reports it.
  box->m_n32SelectID = selected;
  box->setSelectElement(selected);
  co_return co_await box->Choice();
}

Task<int> SelectGroup::Choice() {
  // The reference is empty once this session has gone, which is how a sign-out during the wait is
  // noticed.
  const Ref<Session> session = &Session::Current();
  const int chosen = co_await Reply<int>([this](Callback<int> report) { ShowGroup(std::move(report)); });
  if (!session) throw Cancelled();
  co_return chosen;
}

void SelectGroup::OnLoad(Navigation& navigation) {
  UIMessageBox::OnLoad(navigation);
  // Scrolling brings another entry to the middle, so the rename button is decided anew each time.
  m_Draggablepanel->onCentred = {this, [this] {
                                   if (Centred()) OfferRenaming(Centred()->ID);
                                 }};
  ShowChangeName(false);
}

void SelectGroup::ShowChangeName(bool show) {
  m_bCanChangeName = show;
  m_renamePanel->Hide();
  m_ChangeBtn->Show(show);
  m_CardGroupNum->object().parent()->Show(show);
}

void SelectGroup::AddElement(const std::string& txt, int id, bool isStrID, Color colour) {
  auto& element = m_objElement->Create<SelectGroupElement>(&m_ParentGrid->object());
  element.ID = id;
  element.Init(*m_transCenter, m_transEdge->position().y, m_transPrepare->position().y);
  element.SetText(txt, isStrID);
  element.m_uilabTxt->label().color = colour;
  elements_.emplace_back(&element);
}

void SelectGroup::setSelectElement(int id) {
  // The grid has to place its entries first, since the scroll target below is read from the
  // entry's position.
  m_ParentGrid->Reposition();
  SelectGroupElement* element = Element(id);
  if (!element) return;
  m_n32SelectID = id;
  OfferRenaming(id);
  m_Draggablepanel->MoveTo({0, -element->object().position().y, 0});  // the box has no size yet to measure in
}

void SelectGroup::ShowGroup(Callback<int> chosen) {
  m_onClickCallBack = std::move(chosen);
  if (!m_bCanChangeName || !UserData::CardGroup() || !UserData::Info()) return;
  m_CardGroupNum->text = fmt::format("{}/{}", UserData::CardGroup()->UserGroupNums(),
                                     UserInfo::CardGroupNumThatLevel(UserData::Info()->Level()));
}

SelectGroupElement* SelectGroup::Centred() const {
  Object* centred = m_Draggablepanel->centred();
  return centred ? centred->Get<SelectGroupElement>() : nullptr;
}

SelectGroupElement* SelectGroup::Element(int id) const {
  for (const auto& element : elements_)
    if (element->ID == id) return &*element;
  return nullptr;
}

void SelectGroup::OfferRenaming(int id) {
  // Only an existing deck of type 0 can be renamed, and only while renaming is switched on.
  const auto deck = Deck(id);
  m_ChangeBtn->Show(m_bCanChangeName && deck && deck->Type() == 0);
}

void SelectGroup::Finish(int id, int result) {
  // A destroyed box reports nothing more, so a choice is told once. The id goes to the callback of
  // ShowGroup first, then the result to the box's own.
  if (destroyed) return;
  const Callback<int> report = std::exchange(m_pfunCallback, nullptr);
  UISystem::DestroyMessageBox(this);
  std::exchange(m_onClickCallBack, nullptr)(id);
  report(result);
}

void SelectGroup::Cancel() {
  Finish(m_n32SelectID, 0);
}

void SelectGroup::OnSelectGroupClickElement(int id) {
  // The offset keeps results apart from the 0 of a closed box: even -1 gives 1, and deck 3 gives
  // 5. With names on, an id without a deck goes on to ask for a name instead.
  if (id == kDeckToCome || !m_bCanChangeName || Deck(id)) return Finish(id, id + kFirstResult);
  m_tmpID = id;
  AskForName(UserData::CardGroup() ? UserData::CardGroup()->NextAvailableName() : "");
}

void SelectGroup::OnChangeName() {
  const auto deck = Centred() ? Deck(Centred()->ID) : nullptr;
  if (!deck || deck->isFightGroup()) return;
  // Remembers which deck the name is for, because OnChangeNameOK runs later and reads only this.
  m_tmpID = Centred()->ID;
  AskForName(deck->Name());
}

void SelectGroup::AskForName(const std::string& suggested) {
  m_inputChangeName->text = suggested;
  m_renamePanel->Show();
  closesPanel = {this, &SelectGroup::OnChangeNameCancel};
}

void SelectGroup::OnChangeNameCancel() {
  m_renamePanel->Hide();
  closesPanel = {};
}

Task<> SelectGroup::OnChangeNameOK() {
  const std::string name = *m_inputChangeName->text;
  if (name.empty()) co_return void(GeneralMessageBoxController::Pop("ui_name_empty"));
  // Without a deck the name is for a new one: it is left in m_strTmpName and the box finishes,
  // with nothing sent to the server from here.
  const auto deck = Deck(m_tmpID);
  if (!deck) {
    UserCardGroups::m_strTmpName = name;
    Finish(m_tmpID, m_tmpID + kFirstResult);
    co_return;
  }
  // The deck that was renamed is taken from the server's answer, not from m_tmpID.
  const auto renamedIn = [](const GameServer::Response& answer) {
    return static_cast<int>(answer["GroupId"].integer());
  };
  const auto answer =
      co_await Act(this, "card.php?do=SetCardGroup",
                   {{"Type", deck->Type()},
                    {"Cards", Joined(deck->GetUserCardIDs(false), deck->GetUserCardIDs(true))},
                    {"GroupId", m_tmpID},
                    {"Runes", Joined(deck->GetUserRuneIDs())},
                    {"Name", name}},
                   [name, renamedIn](const GameServer::Response& told) {
                     // Changes the stored deck only; the entry on the wheel is rewritten below,
                     // once the answer is back here.
                     if (const auto renamed = Deck(renamedIn(told))) renamed->SetName(name);
                   });
  // Without an answer the panel stays open with the typed name in it.
  if (!answer) co_return;
  OnChangeNameCancel();
  SelectGroupElement* element = Element(renamedIn(answer));
  if (element && Deck(element->ID)) element->SetText(name, false);
}
