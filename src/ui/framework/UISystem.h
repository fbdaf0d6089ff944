#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"

// The one manager of everything on screen.
//
// Windows form a stack, the root window at its bottom. They are opened by resource path, and the last part of
// the path is the window's name, which only one open window may have. Message boxes lie in front of them in
// five layers, each a queue; the head of the first layer that has one is the box on screen.
class UISystem {
 public:
  // Where panels are drawn: windows from Base on, boxes in front of them all.
  enum UISortingOrder { Base = 0, GuideDialog = 20000, MessageBox = 30000, LoadingBox = 32767, Top = 32767 };

  static void Init();
  static void OnUpdate();  // each frame: screen shape and back key

  // Windows.

  // Opens a window on top; it has run its OnLoad when this returns. Null, with a log line, when one of that
  // name is open already or there is no such layout.
  static UIWindow* CreateWindow(std::string_view path, Color transfer = {0, 0, 0, 0});
  template <class T>
  static T* CreateWindow(std::string_view path, Color transfer = {0, 0, 0, 0}) {
    return dynamic_cast<T*>(CreateWindow(path, transfer));
  }
  static UIWindow* CreateRootWindow(std::string_view path, Color transfer);  // in place of the whole stack

  // Goes back from the top window, in which `source` must lie. The window below is on top when this returns;
  // its OnAtop and OnRefresh, and then `finished`, follow in a later frame, so it can be told things before
  // that.
  static UIWindow* Backward(const Component* source, Callback<> finished = {});
  static UIWindow* BackwardTo(std::string_view path);
  static void BacktoRoot();
  static void DestroyWindow(UIWindow* window);
  static void topWindowLoadNavigation();

  static UIWindow* RootWindow();
  static UIWindow* TopWindow();
  static UIWindow* SecondWindow();
  static bool InWindow(std::string_view path);  // it is the top window
  static bool HasWindow(std::string_view path);
  static bool IsRootWindow(std::string_view path);
  static UIWindow* WindowNamed(std::string_view path);
  template <class T>
  static T* FindWindow() {  // the first from the root upward, heirs included
    T* found = nullptr;
    EachWindow([&](int, UIWindow& window) {
      if (T* match = dynamic_cast<T*>(&window)) found = match;
    });
    return found;
  }
  static void EachWindow(const std::function<void(int index, UIWindow& window)>& visit);  // from the top down

  // Loading: a window or box waits for data behind the loading box.

  static void StartLoading(const Component* source);  // ends with the window in which `source` lies, too
  static void StartLoading(std::string_view path,
                           Callback<Object*> created);          // with a loading box of one's own
  static void OnLoadOK(const Component* source = nullptr);      // the data has come
  static void OnWindowLoadFailedAndBackward(UIWindow* window);  // it never will
  static bool inLoading();

  // Message boxes.

  // The callback gets the box, loaded and queued, or null when there is no such layout.
  static void CreateMessageBox(std::string_view path, UILayer::ZOrder layer,
                               Callback<UIMessageBox*> created = {});
  static void CreateMessageBox(std::string_view path, Callback<UIMessageBox*> created = {}) {
    CreateMessageBox(path, UILayer::Layer_MessageBox_Low, std::move(created));
  }
  // The same to be awaited: `auto box = co_await UISystem::OpenBox<AlphaBox>();`
  template <class T>
  static Task<Ref<T>> OpenBox(std::string path = std::string(T::kPath),
                              UILayer::ZOrder layer = UILayer::Layer_MessageBox_Low) {
    co_return dynamic_cast<T*>(co_await OpenAnyBox(path, layer));
  }
  static void DestroyMessageBox(const Component* box, Callback<> finished = {});
  static void CloseAllMessagebox(UILayer::ZOrder layer);
  static void CreateQuitMessageBox();
  static UIMessageBox* TopMessageBox();
  static UILayer* TopLayer();  // the box on screen, else the top window
  template <class T>
  static T* FindMessageBox() {
    T* found = nullptr;
    EachMessageBox([&](UIMessageBox& box) {
      if (!found) found = dynamic_cast<T*>(&box);
    });
    return found;
  }
  static void EachMessageBox(const std::function<void(UIMessageBox& box)>& visit);  // the quit box first

  static void PopupMsg(std::string_view message, const std::vector<std::string>& values = {});
  static void PopupMsgByKey(std::string_view id, const std::vector<std::string>& values = {});

  // The tutorial's dialog, one at a time, and the invisible wall that keeps touches away.

  static void CreateDialogGuideBox(std::string_view path, Callback<Object*> created);
  static void CreateDialogGuideBoxForConsole(std::string_view path, Callback<Object*> created);
  static void DestroyGuideDialog();
  static Object* Dialogue();
  static void EnableControl(bool enable);

  // Calls an operation of all open windows and waiting boxes, and of everything below them.
  static void BroadcastMessage(CallName operation, const Arg& arg = {});
  static void BroadCast(Object& object, CallName operation, const Arg& arg = {});

  // The screen.

  static constexpr float MIN_ASPECT = 16 / 9.f;
  static constexpr float MAX_ASPECT = 20 / 9.f;
  static float Height();
  static float Width();
  static float AspectRatio();                        // but not below 16:9
  static Object* uiCamera();                         // the parent of every window and box
  static std::string NameOf(std::string_view path);  // its last part that is not empty

 private:
  struct State;
  static State& Get();
  static Object* CreateLayer(std::string_view path, const Layout& layout);
  static void LoadWindow(UIWindow& window, Navigation& navigation);
  static Task<> OnNewWindowReady(Ref<UIWindow> window);
  static Task<> FinishBackward(Ref<UIWindow> next, bool transfer, bool wasInited,
                               std::shared_ptr<NavigationContext> left, Callback<> finished);
  static void CoverWindowsBelowTop();
  static void TopNow(Navigation::Status status, std::shared_ptr<NavigationContext> left = nullptr);
  static void RemoveWindow(UIWindow* window);
  static void DestroyPendingWindows();
  static void EndLoading();
  static Task<UIMessageBox*> OpenAnyBox(std::string path, UILayer::ZOrder layer);
  static void CreateBox(std::string_view path, UILayer::ZOrder layer, Callback<UIMessageBox*> created);
  static void ShowQuitBox(std::string_view path, Callback<UIMessageBox*> created);
  static void CreateDialog(std::string path, Callback<Object*> created);
  static void SetScreenRect();
  static void OnBackKey();
};
