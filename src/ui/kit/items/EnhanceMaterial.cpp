/*
 * Fills a slot with the picture of an item or the head of a card, colours the held number by
 * whether it is enough, and opens the details on a click. The click relies on the id, the kind and
 * the action that Init stored.
 */
#include "ui/kit/items/EnhanceMaterial.h"

#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "platform/look/Look.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropDetailBox.h"

void EnhanceMaterial::Init(const std::string& id, const std::string& held, const std::string& needed,
                           bool isProp, Callback<const Json&> action) {
  m_propId = id;
  m_needcount = needed;
  m_isProp = isProp;
  if (action) m_action = std::move(action);
  object().Show(id != "0");
  if (id == "0") return;

  m_texItem->Show(isProp);
  m_chipParent->Show(!isProp);
  if (isProp) {
    Common::LoadPropImg(id, m_texItem);
  } else {
    // The card object is made once and then filled again, so that repeated calls do not pile up
    // heads under the parent.
    if (!m_chipObj) m_chipObj = CardObject::Create(CardObject::Type::Head, m_chipParent);
    m_chipObj->Init(CardDataBase::Instance().GetCardForID(id), {.isFrag = true});
  }
  // Compared as numbers, since as text "10" would come before "9". What is no whole number counts
  // as 0.
  const bool lacks = Text::Whole(held).value_or(0) < Text::Whole(needed).value_or(0);
  m_labNum->text = held;
  m_labNum->color = lacks ? Look::kBad : Look::kGood;
  m_labNeedNum->text = "/" + needed;
  bg->Show(needed == "0");
}

void EnhanceMaterial::SetChickActive(bool checked) {
  m_confirm->Show(checked);
  m_confirmBg->Show(checked);
}

Task<> EnhanceMaterial::OnClickItem() {
  if (!m_isProp) {
    CardRuneDetailsWindow::ShowBaseCard(m_propId);
    co_return;
  }
  const Json item = PropDataBase::Instance().GetPropForID(m_propId);
  if (!item) co_return;
  auto box = co_await UISystem::OpenBox<PropDetailBox>();
  // Without an action the box has one button; with one it gets a second, which hands the item to
  // the action.
  if (box) m_action ? box->init(item, m_action) : box->init(item);
}
