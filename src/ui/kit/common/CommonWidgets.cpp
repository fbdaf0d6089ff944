/*
 * Greys widgets and changes what buttons do while they are not offered. setLevelfunctionName hands
 * back the click target that it replaces, and the caller must keep it for availableBtn.
 */
#include "core/GameClient.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/widgets/UIEffectExtensions.h"

// What Common does with widgets.

void Common::setGrayColor(Object& object, bool isGray) {
  UIEffectExtensions::SetGray(object, isGray);
  SetGrey(object, isGray);
}

void Common::disabledBtn(Button& button) {
  button.object().Show();
  button.interactable = false;
}

Common::ClickTarget Common::setLevelfunctionName(Button& button, std::string_view operation, Object* target) {
  ClickTarget before{button.click.target, button.click.operation};
  if (target) button.click.target = target;
  button.click.operation = operation;
  // A button that disabledBtn has switched off must hear clicks again to tell why, so the grey is
  // put on separately. One that is on already keeps its colours.
  if (!button.interactable) {
    button.interactable = true;
    SetGrey(button.object(), true);
  }
  return before;
}

void Common::availableBtn(Button& button, const ClickTarget& click) {
  button.object().Show();
  // With nothing to call, or in console mode, the button is only shown and stays as it was
  // otherwise.
  if (!click.target || click.operation.empty() || GameClient::Instance().ConsoleMode()) return;
  button.interactable = true;
  setGrayColor(button.object(), false);
  button.click.Set(*click.target, click.operation);
}

void Common::UpdateRendererSortingOrder(Object& object) {
  object.Need<UIPanel>();
}
