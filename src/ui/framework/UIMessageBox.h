#pragma once

#include "ui/framework/UILayer.h"

// A pop-up that asks or tells something and reports one number: 0 for cancel, 1 for the first positive
// choice, 2 for the second. It waits in its layer's queue until the boxes before it have closed.
class UIMessageBox : public UILayer {
 public:
  static constexpr float FadeInOutTime = 0.1f;

  Type type() const override { return Type::MessageBox; }
  bool inited() const override { return true; }

  virtual void Destroy(Callback<> onFinished);  // the closing animation, then the object goes
  virtual void OnLoad(Navigation& navigation);  // hidden still: prepares the opening animation
  virtual void OnUnload() {}
  virtual void OnPresent();  // the opening animation, then OnEnter
  virtual void OnEnter() {}  // fully open
  virtual void Cancel() { Report(0); }
  virtual void OnEscape() { Cancel(); }  // the back key
  virtual void Confirm() { Report(1); }
  virtual void Return(int result) { Report(result); }

  // By default the result is reported as soon as the box starts to close; otherwise when it has gone.
  void SetCallback(Callback<int> callback) { m_pfunCallback = std::move(callback); }
  void SetCallback(Callback<int> callback, bool immediately);

  // The same to be awaited: `if (co_await box->Result() != 1) co_return;`
  OutcomeWait<int> Result();

  FIELD(Widget, mask);       // dims what lies behind
  FIELD(Object, scaleRoot);  // what grows and shrinks; the box itself when empty
  ZOrder zOrder = Layer_MessageBox_Low;
  bool ImmediatelyCallback = true;
  Callback<int> m_pfunCallback;

  CALLS(UIMessageBox, Cancel, Confirm, Return)

 protected:
  // For boxes whose buttons close first and report at once, whatever ImmediatelyCallback says.
  void CloseThenReport(int result);

 private:
  friend class UISystem;
  void Load(Navigation& navigation);
  void Present();
  void Report(int result);
  Object& ScaleRoot() { return scaleRoot ? *scaleRoot : object(); }
  float origin_alpha = 1;
};
