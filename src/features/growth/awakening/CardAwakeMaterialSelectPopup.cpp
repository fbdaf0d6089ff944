/*
 * Lets the player pay for one stage of awakening either with counted base and complement materials
 * or with one limited material. Slots pass their clicks up to the window, which changes the
 * MaterialSelection and then redraws from it through UpdateWindow, so the selection, not the
 * widgets, holds the choice. Init has to run before any click or refresh, because these read the
 * selection without testing that it exists. The stock is shared with the selection and the
 * exchange box, and a confirmed choice leaves through the callback given to Init.
 */
#include "features/growth/awakening/CardAwakeMaterialSelectPopup.h"

#include "data/static/PropDataBase.h"
#include "features/growth/awakening/CardAwakeMaterialExchangeMessageBox.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/text/HeldOfNeeded.h"
#include "ui/kit/time/Duration.h"

namespace {

constexpr std::int64_t kLastHour = 3600;
constexpr Color kOtherTag{0x79 / 255.f, 0x86 / 255.f, 0x8C / 255.f, 1};

}  // namespace

// Slots

CardAwakeMaterialSelectPopup& MaterialSelectObj::popup() const {
  // The result is dereferenced untested, so a slot has to sit below the window in the object tree.
  return *object().GetAbove<CardAwakeMaterialSelectPopup>();
}

// Keeps its own copy of the material, since later clicks and countdown ticks work from CurrProp
// alone.
void MaterialSelectObj::SetData(const AwakeProp& prop, const MaterialSelection& selection,
                                const std::string& description) {
  CurrProp = prop;
  Common::LoadPropImg(prop.PropID, m_texIcon);
  m_labOwned->text = selection.Owned(prop);
  m_labDesc->text = description;
  SetMaterialCountdown(selection.SecondsLeft(prop));
  SetEnabled(selection.IsOffered(prop));
}

void MaterialSelectObj::SetEnabled(bool enabled) {
  IsEnabled = enabled;
  m_content->Show(enabled);
  m_empty->Show(!enabled);
}

// Exactly 3600 seconds left shows the red frame and 3601 the green one. No limit, zero and a
// negative rest all clear the text and hide both frames.
void MaterialSelectObj::SetMaterialCountdown(std::optional<std::int64_t> seconds) {
  const std::int64_t left = seconds.value_or(0);
  m_labCountdown->text = left > 0 ? FormatRemainTime(left) : "";
  m_frameGreen->Show(left > kLastHour);
  m_frameRed->Show(left > 0 && left <= kLastHour);
}

void MaterialSelectObj::OnClickIcon() {
  popup().ShowPropDetail(CurrProp);
}

void MaterialCountSelectObj::SetCount(int count, bool canPlus) {
  m_labCount->text = count;
  m_btnMinus->interactable = count > 0;
  m_btnPlus->interactable = canPlus;
}
void MaterialCountSelectObj::OnClickPlus() {
  popup().OnClickPlusUniversalMaterial(CurrProp);
}
void MaterialCountSelectObj::OnClickMinus() {
  popup().OnClickMinusUniversalMaterial(CurrProp);
}

void MaterialSingleSelectObj::OnClickMaterial() {
  // SetEnabled(false) leaves CurrProp as it was, so an empty slot could otherwise choose the
  // material it showed before.
  if (IsEnabled) popup().OnClickActivityMaterial(CurrProp);
}

// The window

void CardAwakeMaterialSelectPopup::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  navigation.transparent = true;
  navigation.startTransferEffect = false;
}

void CardAwakeMaterialSelectPopup::Init(const EnhancementSkill& stage,
                                        std::shared_ptr<StrengAndWashData> stock, PopupTag tag,
                                        Callback<const MaterialChoice&> confirmed) {
  stock_ = std::move(stock);
  ConfirmFinished = std::move(confirmed);
  // Must precede SwitchTag and the timer, which both use the selection.
  selection_.emplace(stage, stock_);
  SwitchTag(tag);
  Every(1, 1, [this] { UpdateCountdowns(); });
  UISystem::OnLoadOK(this);
}

// The value of the tag is the index into m_tags and m_panels, so their order has to follow the
// enum. Only CurrTag changes here: what was chosen under the other tag is kept for a return to it.
void CardAwakeMaterialSelectPopup::SwitchTag(PopupTag tag) {
  selection_->CurrTag = tag;
  for (std::size_t i = 0; i < m_tags.size(); ++i) {
    const bool current = i == static_cast<std::size_t>(tag);
    m_panels.at(i)->Show(current);
    m_tags[i]->Child("txt-title")->Get<Label>()->color = current ? Color{1, 1, 1, 1} : kOtherTag;
    for (const char* mark : {"spr-line", "spr-shine"}) m_tags[i]->Child(mark)->Show(current);
  }
  UpdateWindow();
}

void CardAwakeMaterialSelectPopup::UpdateWindow() {
  // Comes first so that the slots and the target below are drawn from counts the stock still
  // covers.
  selection_->DropLost();
  selection_->CurrTag == PopupTag::Universal ? ShowUniversalMaterials() : ShowActivityMaterials();
  UpdateMaterialTargetValue();
}

void CardAwakeMaterialSelectPopup::ShowUniversalMaterials() {
  const std::optional<AwakeProp> base = selection_->stage().BaseProp();
  const std::vector<AwakeProp> complements = selection_->stage().ComplementProps();
  // Slot 0 is kept for the base material, even if the stage has none, and slot i takes complement
  // i - 1. With two complements, slots 1 and 2 are filled and slot 3 is emptied.
  for (std::size_t i = 0; i < arr_universal_materials.size(); ++i) {
    MaterialCountSelectObj& slot = *arr_universal_materials[i];
    if (i == 0 && base) {
      slot.SetData(*base, *selection_, PropDataBase::Instance().GetPropForID(base->PropID)["Name"].text());
    } else if (i > 0 && i <= complements.size()) {
      const AwakeProp& prop = complements[i - 1];
      slot.SetData(prop, *selection_,
                   fmt::format("{} {}:1", Common::FillByKey("Card-Awake-Exchange-Rate"), prop.Rate));
    } else {
      slot.SetEnabled(false);
    }
    // Also runs for emptied slots. One that was never filled has blank ids, matches no line, and
    // so gets a count of 0 with both buttons off.
    slot.SetCount(selection_->CountOf(slot.CurrProp), selection_->CanPlusMaterialCount(slot.CurrProp));
  }
}

void CardAwakeMaterialSelectPopup::ShowActivityMaterials() {
  const std::vector<AwakeProp> props = selection_->stage().AwakeLimitProps();
  for (std::size_t i = 0; i < arr_activity_materials.size(); ++i) {
    MaterialSingleSelectObj& slot = *arr_activity_materials[i];
    if (i >= props.size()) {
      slot.SetEnabled(false);
      continue;
    }
    const AwakeProp& prop = props[i];
    // The held number is capped at the need: 25 owned with 10 needed reads as 10 of 10.
    slot.SetData(prop, *selection_,
                 HeldOfNeeded(std::min<std::int64_t>(selection_->Owned(prop), prop.Need), prop.Need));
    slot.SetCheckBoxHook(selection_->CurrActivityProp && selection_->CurrActivityProp->Is(prop));
  }
}

// The icon is the base material under the universal tag and the chosen limited one under the
// other. With nothing to show, the label's parent is hidden, and the target of 0 keeps the confirm
// button off.
void CardAwakeMaterialSelectPopup::UpdateMaterialTargetValue() {
  const MaterialSelection::Progress progress = selection_->IsConditionFit();
  const bool universal = selection_->CurrTag == PopupTag::Universal;
  const auto shown = universal ? selection_->stage().BaseProp() : selection_->CurrActivityProp;
  m_labTarget->text =
      HeldOfNeeded(progress.current, progress.target, {"FF0000", progress.met() ? "31FF00" : "FF0000"});
  m_labTarget->object().parent()->Show(shown.has_value());
  if (shown) Common::LoadPropImg(shown->PropID, m_texTarget);
  m_btnConfirm->interactable = progress.met();
}

// Updates only slots that are still enabled. One whose time has run out is disabled here and
// skipped on the next tick, so its expiry asks for one full redraw, not one each tick. That redraw
// waits until the loop is over and also drops the expired material from the selection.
void CardAwakeMaterialSelectPopup::UpdateCountdowns() {
  bool runOut = false;
  for (MaterialSelectObj* slot : object().AllBelow<MaterialSelectObj>()) {
    if (!slot->IsEnabled) continue;
    slot->SetMaterialCountdown(selection_->SecondsLeft(slot->CurrProp));
    slot->SetEnabled(selection_->IsOffered(slot->CurrProp));
    runOut = runOut || !slot->IsEnabled;
  }
  if (runOut) UpdateWindow();
}

void CardAwakeMaterialSelectPopup::OnClickPlusUniversalMaterial(const AwakeProp& prop) {
  selection_->Plus(prop);
  UpdateWindow();
}
void CardAwakeMaterialSelectPopup::OnClickMinusUniversalMaterial(const AwakeProp& prop) {
  selection_->Minus(prop);
  UpdateWindow();
}
void CardAwakeMaterialSelectPopup::OnClickActivityMaterial(const AwakeProp& prop) {
  // Choosing does not require owning enough; IsConditionFit decides that when the window is
  // redrawn.
  selection_->CurrActivityProp = prop;
  UpdateWindow();
}

void CardAwakeMaterialSelectPopup::OnClickConfirmButton() {
  // Asks the selection again, as the state of the button dates from the last redraw.
  if (!selection_->IsConditionFit().met()) return;
  // The window steps back before the callback runs, yet selection_ is read afterwards, so this
  // object has to outlive the call.
  UISystem::Backward(this);
  ConfirmFinished(selection_->confirmed());
}

// The stock is its opener's.
void CardAwakeMaterialSelectPopup::LoadAnew() {
  // With no window returned there is nobody to pass the call to, and it ends here.
  if (UIWindow* opener = UISystem::Backward(this)) opener->object().Call("LoadAnew");
}

// Takes the material by value: the slot's CurrProp may be rewritten while this task waits for the
// answer or the box.
Task<> CardAwakeMaterialSelectPopup::ShowPropDetail(AwakeProp prop) {
  const auto answer =
      co_await Ask(this, "strengandwash.php?do=GetPropChangeInfoById", {{"PropId", prop.PropID}});
  auto box = co_await UISystem::OpenBox<PropDetailBox>();
  const Json record = PropDataBase::Instance().GetPropForID(prop.PropID);
  // The callback carries its own offers because `answer` ends with this task, while the button can
  // be pressed later.
  box->init(record,
            {this, [this, offers = answer.Data()](const Json& target) { OpenExchange(target, offers); }});
  // An exchange needs both a known target record and at least one offer.
  box->SetExchangeButton(record && !answer.Data().empty());
}

// Hands over the same stock object that selection_ reads, so a change made to it there shows at
// the next UpdateWindow, which OnMaterialsExchanged calls.
Task<> CardAwakeMaterialSelectPopup::OpenExchange(Json prop, Json offers) {
  (co_await UISystem::OpenBox<CardAwakeMaterialExchangeMessageBox>())->InitMessageBox(prop, offers, stock_);
}
