/*
 * Keeps the stack of windows and the queues of message boxes, and moves them through loading,
 * showing and closing. A new window is pushed on the stack and loaded; when its data has come the
 * screen fades, and behind the mask the windows left before are destroyed and those below are told
 * that they are covered. Boxes are loaded asynchronously and wait in one queue per layer, where
 * closing one presents the next. All this lives in one shared State of references that turn false
 * when their object goes, so the top window is looked up anew after a wait.
 */
#include "ui/framework/UISystem.h"

#include <array>

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "ui/framework/Seams.h"
#include "ui/framework/TransferViewEffect.h"
#include "ui/framework/UIRoot.h"

namespace {
// From front to back. TopMessageBox takes the head of the first queue that is not empty, so a box
// on a layer in front goes before all those behind it. The place in this list is also the index of
// the layer's queue and of its cancellation count.
constexpr std::array kBoxLayers = {UILayer::Layer_MessageBox_Top, UILayer::Layer_MessageBox_High,
                                   UILayer::Layer_Dialogue, UILayer::Layer_MessageBox_Medium,
                                   UILayer::Layer_MessageBox_Low};
constexpr std::string_view kDefaultLoadingBox = "GUI/Common/LoadingBox/LoadingUIPrefab";
constexpr std::string_view kBoard = "GUI/Common/Internal/_static_board";
constexpr std::string_view kConsole = "Console/";  // what a console shows in its own way lies there
constexpr float kBlockerDepth = UILayer::Layer_MessageBox_Low + 10;  // before all windows, behind all boxes
constexpr double kGlance = 0.2;     // seconds until a window can have been seen
constexpr float kWindowBack = 900;  // behind all that a window holds, before the window below
constexpr float kBoxBack = 8;       // behind the touch that closes a box from beside it, before the blocker

using BoxQueue = std::vector<Ref<UIMessageBox>>;  // the head first

// A null source lies in no layer: Backward refuses it where there is a way back, and OnLoadOK does
// not end the top window's wait for it.
bool Inside(const Component* source, const UILayer* layer) {
  return source && layer && source->object().IsInside(layer->object());
}

void SetOrder(const Object& root, int order) {
  for (UIPanel* panel : root.AllBelow<UIPanel>()) panel->SetSortingOrder(order);
}

// Keeps touches from all that lies behind it. It is wide enough also in a box that has hardly begun to grow.
Object* PutUpWall(Object* parent, float z) {
  // Without a parent or the board's layout there is no wall, so callers have to expect null.
  auto board = parent ? ResourceSystem::Load<Layout>(kBoard) : nullptr;
  if (!board) return nullptr;
  Object& wall = board->Create(parent);
  wall.SetPosition({0, 0, z});
  wall.SetScale({65536, 65536, 1});
  return &wall;
}

// A box that was made in this frame has no size before the next one is over.
Task<> TakeDownSoon(Object& wall) {
  co_await NextFrame();
  co_await NextFrame();
  wall.DestroyNow();
}
}  // namespace

// What the static functions of UISystem share. Init resets it as a whole.
struct UISystem::State {
  Ref<UIRoot> uiRoot, debugRoot;
  Ref<Object> uiCamera;
  std::vector<Ref<UIWindow>> m_listWindows;          // the root first
  std::vector<Ref<UIWindow>> pendingDestroyWindows;  // off the stack, seen until the next window is ready
  std::array<BoxQueue, kBoxLayers.size()> m_pqueMessageBox;
  std::array<int, kBoxLayers.size()> cancellations{};  // so that a box that comes late knows of them
  // Stands outside the queues and before them all: TopMessageBox looks here first.
  Ref<UIMessageBox> m_pobjQuitMessageBox;
  std::vector<Ref<UIWindow>> waitingWindows;  // for their data, also under other windows
  // True from StartLoading to EndLoading, also while the loading box is still on its way.
  bool inLoading = false;
  int loadingNumber = 0;  // so that a loading box that comes late knows its time is over
  Ref<Object> loadingBox;
  // The wall that EnableControl(false) puts up.
  Ref<Object> m_pobjDisableBox;
  Ref<Object> Dialogue;

  // Null for a depth that has no queue, such as Layer_Normal or Layer_Loading.
  BoxQueue* GetBoxQue(UILayer::ZOrder layer) {
    auto at = std::ranges::find(kBoxLayers, layer);
    return at == kBoxLayers.end() ? nullptr
                                  : &m_pqueMessageBox[static_cast<std::size_t>(at - kBoxLayers.begin())];
  }
  // The layer must have a queue, since the index is the distance of that queue from the first one.
  int& CancellationsOf(UILayer::ZOrder layer) {
    return cancellations[static_cast<std::size_t>(GetBoxQue(layer) - m_pqueMessageBox.data())];
  }
  // The waiting window in which `source` lies, if there is one: it waits no longer.
  UIWindow* EndWait(const Component* source) {
    auto at = std::ranges::find_if(waitingWindows, [&](auto& window) { return Inside(source, window); });
    if (at == waitingWindows.end()) return nullptr;
    UIWindow* window = *at;
    // Erases every entry of the window, not just the one found: LoadWindow and StartLoading may
    // both have added it.
    std::erase_if(waitingWindows, [&](auto& each) { return !each || each == window; });
    return window;
  }
  // Somebody may have destroyed an object without asking.
  void Tidy() {
    std::erase_if(m_listWindows, [](auto& window) { return !window; });
    for (BoxQueue& queue : m_pqueMessageBox) std::erase_if(queue, [](auto& box) { return !box; });
  }
};

UISystem::State& UISystem::Get() {
  // Never deleted, so it can still be used while other statics are destroyed at exit.
  static State* state = new State;
  return *state;
}

// Set-up

void UISystem::Init() {
  State& state = Get();
  state = {};
  for (Object* top : Stage::Roots()) {
    for (UIRoot* root : top->AllBelow<UIRoot>()) {
      if (root->object().tag == "Debug") {
        state.debugRoot = root;
        continue;
      }
      if (state.uiRoot) DebugLog::LogWarning("There is more than one UI root in the scene");
      state.uiRoot = root;
    }
  }
  if (!state.uiRoot) return DebugLog::LogWarning("No UI root found");
  UICamera* camera = state.uiRoot->object().GetBelow<UICamera>();
  if (!camera) return DebugLog::LogWarning("No UI camera found");
  state.uiCamera = &camera->object();
  SetScreenRect();

  std::vector<Object*> windows = state.uiCamera->children();
  // Only the camera's first child stays. Of three, the third is destroyed and then the second.
  while (windows.size() > 1) {
    DebugLog::LogWarning(fmt::format("Multiple origin layer in scene {}! Have destroy {}",
                                     state.uiRoot->object().name(), windows.back()->name()));
    windows.back()->DestroyNow();
    windows.pop_back();
  }
  if (windows.empty()) return;
  // The scene's own window goes on the stack without being loaded; topWindowLoadNavigation does
  // that.
  if (UIWindow* origin = windows.front()->Get<UIWindow>()) state.m_listWindows.push_back(origin);
}

void UISystem::topWindowLoadNavigation() {
  UIWindow* top = TopWindow();
  if (!top) return;
  Navigation navigation;
  navigation.next = top;
  LoadWindow(*top, navigation);
}

std::string UISystem::NameOf(std::string_view path) {
  auto isSlash = [](char c) { return c == '/' || c == '\\'; };
  while (!path.empty() && isSlash(path.back())) path.remove_suffix(1);
  // `GUI/Common/LoadingBox/` gives `LoadingBox`. Without a slash find_last_of returns npos, and
  // npos + 1 is 0, so the whole path is kept.
  return std::string(path.substr(path.find_last_of("/\\") + 1));
}

// Windows

UIWindow* UISystem::RootWindow() {
  Get().Tidy();
  auto& stack = Get().m_listWindows;
  return stack.empty() ? nullptr : stack.front().get();
}
UIWindow* UISystem::TopWindow() {
  Get().Tidy();
  auto& stack = Get().m_listWindows;
  return stack.empty() ? nullptr : stack.back().get();
}
UIWindow* UISystem::SecondWindow() {
  Get().Tidy();
  auto& stack = Get().m_listWindows;
  return stack.size() < 2 ? nullptr : stack[stack.size() - 2].get();
}
// Compares only the last part of the path, so layouts of the same name in different folders count
// as one window, and CreateWindow refuses the second.
UIWindow* UISystem::WindowNamed(std::string_view path) {
  std::string name = NameOf(path);
  for (auto& window : Get().m_listWindows) {
    if (window && window->object().name() == name) return window;
  }
  return nullptr;
}
bool UISystem::HasWindow(std::string_view path) {
  return WindowNamed(path);
}
bool UISystem::InWindow(std::string_view path) {
  // The first test keeps an empty stack from matching an unknown name, as both sides would be
  // null.
  return TopWindow() && TopWindow() == WindowNamed(path);
}
bool UISystem::IsRootWindow(std::string_view path) {
  return RootWindow() && RootWindow() == WindowNamed(path);
}

void UISystem::EachWindow(const std::function<void(int, UIWindow&)>& visit) {
  // A copy, so that a visitor may open or close windows. The top window comes first, with index 0,
  // and those destroyed on the way are skipped without using up an index.
  auto stack = Get().m_listWindows;
  int index = 0;
  for (auto window = stack.rbegin(); window != stack.rend(); ++window) {
    if (*window) visit(index++, **window);
  }
}

// An object tree under the camera, parked out of sight.
Object* UISystem::CreateLayer(std::string_view path, const Layout& layout) {
  if (!uiCamera()) return nullptr;
  Object& made = layout.Create(uiCamera());
  made.SetPosition({0, 0, UILayer::kHiddenDepth});
  // WindowNamed finds the window by this name later.
  made.SetName(NameOf(path));
  return &made;
}

// Returns null when a window of that name is open already, when the layout is missing or has no
// UIWindow on its root, and when the window did not survive its own loading.
UIWindow* UISystem::CreateWindow(std::string_view path, Color transfer) {
  std::string name = NameOf(path);
  if (HasWindow(path)) {
    DebugLog::Log("Window named " + name + " already exists");
    return nullptr;
  }
  auto layout = ResourceSystem::Load<Layout>(path);
  Object* made = layout ? CreateLayer(path, *layout) : nullptr;
  UIWindow* window = made ? made->Get<UIWindow>() : nullptr;
  if (!window) {
    DebugLog::LogWarning(fmt::format("There is no window at {}", path));
    if (made) made->DestroyNow();
    return nullptr;
  }
  window->exchangeColor = transfer;
  Navigation navigation;
  // Has to be read before the push below, after which TopWindow is the new window itself.
  navigation.previous = TopWindow();
  navigation.next = window;
  // On the stack before it loads, so that its OnLoad already finds it on top and a wait that it
  // starts counts as the top window's.
  Get().m_listWindows.push_back(window);
  LoadWindow(*window, navigation);
  return window->alive() ? window : nullptr;
}

void UISystem::LoadWindow(UIWindow& window, Navigation& navigation) {
  if (window.stopsTouches) PutUpWall(&window.object(), kWindowBack);
  window.Load(navigation);
  // Its own OnLoad may have closed it again; then it must neither wait nor open.
  if (!window.alive() || window.destroyed) return;
  if (navigation.startLoading) {
    // Listed here because StartLoading returns early while another loading is going on, and this
    // window would then be missing from those that wait.
    Get().waitingWindows.push_back(&window);
    StartLoading(&window);
  } else {
    OnNewWindowReady(&window);
  }
}

UIWindow* UISystem::CreateRootWindow(std::string_view path, Color transfer) {
  State& state = Get();
  EndLoading();
  if (!ResourceSystem::Load<Layout>(path)) {  // better the old windows than none
    DebugLog::LogWarning(fmt::format("There is no window at {}", path));
    return nullptr;
  }
  state.waitingWindows.clear();
  // The old windows leave the stack at once but stay in the scene as pending ones.
  // OnNewWindowReady destroys them when the new root has its data and, if it fades, the mask
  // covers the screen.
  for (auto& window : std::exchange(state.m_listWindows, {})) {
    if (!window) continue;
    state.pendingDestroyWindows.push_back(window);
    window->Destroy();
  }
  GameClient::GC(true);
  return CreateWindow(path, transfer);
}

Task<> UISystem::OnNewWindowReady(Ref<UIWindow> window) {
  // Set before the fade, so that a second OnLoadOK during it finds no waiting window and does not
  // open this one twice.
  window->SetInited(true);
  if (window->startTransferEffect) {
    Color color = window->exchangeColor;
    color.a = 1;
    // Goes on when the mask covers the screen, so what follows is not seen happening.
    co_await Reply([&](Callback<> covered) {
      TransferViewEffect::Instance().showFadeChangeViewEffect(color, std::move(covered));
    });
  }
  // During the fade the window may have gone, or another may have opened on it; then it must not
  // be told that it is on top.
  if (!window || window != TopWindow()) co_return;
  DestroyPendingWindows();
  CoverWindowsBelowTop();
  TopNow(Navigation::Status::Create);
}

// Tells every window below the top, also those that were covered before. It walks over a copy of
// the stack, so a handler may open or close windows.
void UISystem::CoverWindowsBelowTop() {
  auto stack = Get().m_listWindows;
  UIWindow* top = TopWindow();
  for (auto& window : stack) {
    if (!window || window == top) continue;
    Navigation navigation;
    navigation.status = Navigation::Status::WindowDown;
    navigation.next = top;
    window->WindowDown(navigation);
  }
}

void UISystem::TopNow(Navigation::Status status, std::shared_ptr<NavigationContext> left) {
  UIWindow* top = TopWindow();
  if (!top) return;
  Navigation navigation;
  navigation.status = status;
  // Set on the ways back only; the calls for a window that opens pass none.
  navigation.fromWindowContext = std::move(left);
  if (status == Navigation::Status::Create) {
    navigation.previous = top;
    navigation.next = SecondWindow();
  }
  top->WindowAtop(navigation);
  Input::CameToFront(kGlance);
}

// Takes the window off the stack and calls its Destroy, but leaves the object in the scene.
// DestroyWindow ends that at once, DestroyPendingWindows later.
void UISystem::RemoveWindow(UIWindow* window) {
  if (!window || window->destroyed) return;
  DebugLog::Log("移除了窗口 " + window->object().name());
  // Nobody else would take its loading box down.
  if (Get().EndWait(window) && window == TopWindow()) EndLoading();
  std::erase_if(Get().m_listWindows, [&](auto& open) { return open == window; });
  window->Destroy();
}

void UISystem::DestroyWindow(UIWindow* window) {
  RemoveWindow(window);
  if (window) window->object().DestroyNow();
}

void UISystem::DestroyPendingWindows() {
  // The list is emptied first, so that a destruction which leads back here does not visit the same
  // windows again.
  for (auto& window : std::exchange(Get().pendingDestroyWindows, {})) {
    if (window) window->object().DestroyNow();
  }
}

// Leaves the top window and returns the one below, which is told of it only later, in
// FinishBackward. When there is no window to go back to, or `source` does not lie in the top one,
// `finished` runs at once and null is returned.
UIWindow* UISystem::Backward(const Component* source, Callback<> finished) {
  UIWindow* top = TopWindow();
  // A window that the player has just left may still hear of a failure, and want to leave itself.
  const auto holdsSource = [&](const Ref<UIWindow>& window) { return Inside(source, window.get()); };
  if (!SecondWindow() || std::ranges::any_of(Get().pendingDestroyWindows, holdsSource)) {
    finished();
    return nullptr;
  }
  if (!Inside(source, top)) {
    DebugLog::LogError("Backward operation from wrong layer");
    finished();
    return nullptr;
  }
  // Read now, as the window may be gone by the time FinishBackward goes on.
  bool transfer = top->startTransferEffect, wasInited = top->inited();
  auto left = std::make_shared<NavigationContext>(*top);
  // Kept as pending, the window stays in the scene until the mask covers it, and a late Backward
  // from inside it is recognised by the test above.
  Get().pendingDestroyWindows.push_back(top);
  RemoveWindow(top);
  UIWindow* next = TopWindow();
  FinishBackward(next, transfer, wasInited, std::move(left), std::move(finished));
  return next;
}

Task<> UISystem::FinishBackward(Ref<UIWindow> next, bool transfer, bool wasInited,
                                std::shared_ptr<NavigationContext> left, Callback<> finished) {
  co_await NextFrame();
  if (transfer && next) {  // whoever has taken its place comes with a transition of its own
    co_await Reply([](Callback<> covered) {
      TransferViewEffect::Instance().showFadeChangeViewEffect({0, 0, 0, 1}, std::move(covered));
    });
  }
  DestroyPendingWindows();
  // A window left before its data came may leave its loading box behind. While something is
  // loading the box is in use and stays.
  if (!wasInited && !inLoading() && Get().loadingBox) Get().loadingBox->DestroyNow();
  // Another window may have opened on it meanwhile, or it may have been left itself.
  if (next && next == TopWindow() && next->inited()) TopNow(Navigation::Status::WindowTop, std::move(left));
  finished();
}

UIWindow* UISystem::BackwardTo(std::string_view path) {
  if (!SecondWindow()) return nullptr;
  Ref<UIWindow> target = WindowNamed(path);
  if (!target) {
    DebugLog::LogError("Try to backward to an unexist layer");
    return nullptr;
  }
  // Tells of the window that was on top, not of those between: on the way from C over B to A, A
  // hears of C.
  auto left = std::make_shared<NavigationContext>(*TopWindow());
  while (target && TopWindow() != target) DestroyWindow(TopWindow());
  TopNow(Navigation::Status::WindowTop, std::move(left));
  return target;
}

void UISystem::BacktoRoot() {
  if (!SecondWindow()) return;
  auto left = std::make_shared<NavigationContext>(*TopWindow());
  while (SecondWindow()) DestroyWindow(TopWindow());
  GameClient::GC(false);
  TopNow(Navigation::Status::WindowTop, std::move(left));
}

// Loading

bool UISystem::inLoading() {
  return Get().inLoading;
}

void UISystem::StartLoading(const Component* source) {
  if (inLoading()) return;
  UIWindow* window = source ? source->object().GetAbove<UIWindow>() : nullptr;
  if (window && window->destroyed) return;  // nobody would take its box down
  if (source && !Inside(source, TopWindow())) DebugLog::LogWarning("ShowLoading not happen on the top layer");
  // Sets the loading flag at once; the box itself follows when its layout has come.
  StartLoading({}, {});
  // From now on an OnLoadOK from anywhere inside this window ends the wait.
  if (window) Get().waitingWindows.push_back(window);
}

void UISystem::StartLoading(std::string_view path, Callback<Object*> created) {
  State& state = Get();
  if (std::exchange(state.inLoading, true)) return;
  std::string name(path.empty() ? kDefaultLoadingBox : path);
  ResourceSystem::LoadAsync<Layout>(
      name, {Forever, [name, created, number = ++state.loadingNumber](std::shared_ptr<const Layout> layout) {
               State& now = Get();
               // The layout may come after the loading has ended, or when a later one has begun: a
               // callback that carries number 3 while loadingNumber is 4 makes no box.
               if (!now.inLoading || now.loadingNumber != number || now.loadingBox || !layout) return;
               now.loadingBox = CreateLayer(name, *layout);
               if (!now.loadingBox) return;
               // At -800 it covers windows, the dialogue and the boxes of Low and Medium, while
               // those of High and Top stay in front.
               now.loadingBox->SetPosition({0, 0, UILayer::Layer_Loading});
               SetOrder(*now.loadingBox, LoadingBox);
               created(now.loadingBox);
             }});
}

void UISystem::EndLoading() {
  Get().inLoading = false;
  if (Get().loadingBox) Get().loadingBox->DestroyNow();
}

// Ends the wait of the window in which `source` lies. Say A waits and B has opened on it and waits
// as well: A's answer only marks A as inited, and the loading box stays; B's answer takes the box
// down and opens B.
void UISystem::OnLoadOK(const Component* source) {
  UIWindow* served = Get().EndWait(source);
  // Nothing is loading and nobody waited, so a late or repeated report changes nothing.
  if (!inLoading() && !served) return;
  UIWindow* top = TopWindow();
  if (served && served != top) served->SetInited(true);  // it shows when the player comes back to it
  bool waiting = top && !top->inited();
  if (waiting && !Inside(source, top)) return;  // it does not end the top window's wait
  EndLoading();
  if (waiting) OnNewWindowReady(top);
}

void UISystem::OnWindowLoadFailedAndBackward(UIWindow* window) {
  if (window && window->inited()) {  // it was open, and has asked for its data anew
    // Ends the wait only: as the window is inited, it is not opened a second time.
    OnLoadOK(window);
    if (window == TopWindow()) Backward(window);  // below another window it stays as it is
    return;
  }
  const bool waited = Get().EndWait(window);
  if (!inLoading() && !waited) return;
  if (waited && window != TopWindow()) {  // another one has opened on it, which may wait itself
    // While the window on top still waits for its own data, the loading box stays for it.
    if (TopWindow()->inited()) EndLoading();
    // The root has to stay even without data, and being inited it can be shown when the player
    // comes back to it. Any other window is taken out from under the top one.
    return window == RootWindow() ? window->SetInited(true) : DestroyWindow(window);
  }
  EndLoading();
  if (!window || window != TopWindow()) return;
  if (!SecondWindow()) {
    OnNewWindowReady(window);  // there is nothing to go back to: better an empty window than none
    return;
  }
  DestroyPendingWindows();
  DestroyWindow(window);
  CoverWindowsBelowTop();
  // The window beneath takes over as if it had just opened, and gets no context of the one that
  // failed.
  TopNow(Navigation::Status::Create);
}

// Message boxes

UIMessageBox* UISystem::TopMessageBox() {
  State& state = Get();
  state.Tidy();
  if (state.m_pobjQuitMessageBox) return state.m_pobjQuitMessageBox;
  for (BoxQueue& queue : state.m_pqueMessageBox) {
    if (!queue.empty()) return queue.front();
  }
  return nullptr;
}

UILayer* UISystem::TopLayer() {
  if (UIMessageBox* box = TopMessageBox()) return box;
  return TopWindow();
}

void UISystem::EachMessageBox(const std::function<void(UIMessageBox&)>& visit) {
  State& state = Get();
  // Collected beforehand, so that a visitor may close boxes. Those that still wait for their turn
  // are visited, too.
  std::vector<Ref<UIMessageBox>> all{state.m_pobjQuitMessageBox};
  for (BoxQueue& queue : state.m_pqueMessageBox) all.insert(all.end(), queue.begin(), queue.end());
  for (auto& box : all) {
    if (box) visit(*box);
  }
}

// Loads a box and parks it; the callback queues it, or shows it apart.
void UISystem::CreateBox(std::string_view path, UILayer::ZOrder layer, Callback<UIMessageBox*> created) {
  // A copy, because `path` is only a view and the callback may run after the caller's string has
  // gone.
  std::string name(path);
  EnableControl(true);  // what a guide waits for may just have failed
  // The second tap of two must not ask for the box again while it is on its way.
  Ref<Object> meanwhile = PutUpWall(uiCamera(), static_cast<float>(layer) + 2);
  // Compared when the layout arrives: if CloseAllMessagebox has raised the count from 3 to 4
  // meanwhile, the box is not made and `created` is not called.
  const int before = Get().CancellationsOf(layer);
  ResourceSystem::LoadAsync<Layout>(
      name, {Forever, [name, layer, created, meanwhile, before](std::shared_ptr<const Layout> layout) {
               if (meanwhile) TakeDownSoon(*meanwhile);
               if (Get().CancellationsOf(layer) != before) return;  // it has ended with its layer
               Object* made = layout ? CreateLayer(name, *layout) : nullptr;
               UIMessageBox* box = made ? made->Get<UIMessageBox>() : nullptr;
               if (!box) {
                 DebugLog::LogWarning(fmt::format("There is no message box at {}", name));
                 if (made) made->DestroyNow();
                 return created(nullptr);
               }
               if (Object* wall = PutUpWall(made, kBoxBack)) wall->SetIndex(0);
               // DestroyMessageBox finds the box's queue by this, so it has to be the layer in
               // which the box is queued.
               box->zOrder = layer;
               created(box);
             }});
}

Task<UIMessageBox*> UISystem::OpenAnyBox(std::string path, UILayer::ZOrder layer) {
  co_return co_await Reply<UIMessageBox*>(
      [&](Callback<UIMessageBox*> report) { CreateMessageBox(path, layer, report); });
}

void UISystem::CreateMessageBox(std::string_view path, UILayer::ZOrder layer,
                                Callback<UIMessageBox*> created) {
  if (!Get().GetBoxQue(layer)) {
    DebugLog::LogError(fmt::format("Create message box:{} in wrong layer:{}", path, static_cast<int>(layer)));
    // Corrected before CreateBox, which can count cancellations only for a layer that has a queue.
    layer = UILayer::Layer_MessageBox_Low;
  }
  CreateBox(path, layer, {Forever, [layer, created](UIMessageBox* box) {
                            if (!box) return created(nullptr);
                            // Queued before it loads, so that its OnLoad already finds it in its
                            // place.
                            Get().GetBoxQue(layer)->push_back(box);
                            Navigation navigation;
                            navigation.previous = TopWindow();
                            navigation.next = box;
                            box->Load(navigation);
                            // With another box before it, it stays parked until DestroyMessageBox
                            // presents it.
                            if (box == TopMessageBox()) box->Present();
                            // Loading or presenting may have destroyed it again.
                            created(box->alive() ? box : nullptr);
                          }});
}

// The box goes past the queues and is presented at once, whatever else is open. When it cannot be
// made, `created` is not called, unlike in CreateMessageBox.
void UISystem::ShowQuitBox(std::string_view path, Callback<UIMessageBox*> created) {
  CreateBox(path, UILayer::Layer_MessageBox_Top, {Forever, [created](UIMessageBox* box) {
                                                    if (!box) return;
                                                    Get().m_pobjQuitMessageBox = box;
                                                    Navigation navigation;
                                                    navigation.previous = TopWindow();
                                                    navigation.next = box;
                                                    box->Load(navigation);
                                                    box->Present();
                                                    created(box);
                                                  }});
}

void UISystem::DestroyMessageBox(const Component* source, Callback<> finished) {
  if (!source) return;
  State& state = Get();
  // Any part of a box may be the source, such as a button inside it.
  UIMessageBox* box = source->object().GetAbove<UIMessageBox>();
  if (!box) {
    finished();
    return DebugLog::LogError("Try to destroy an object that is not a MessageBox");
  }
  if (state.m_pobjQuitMessageBox == box) {
    state.m_pobjQuitMessageBox = nullptr;
  } else {
    state.Tidy();
    BoxQueue& queue = *state.GetBoxQue(box->zOrder);
    // Only the head of a queue may close, as the others have not had their turn. The caller's
    // `finished` runs all the same.
    if (queue.empty() || queue.front() != box) {
      finished();
      return DebugLog::LogError("Try to destroy a non-top MessageBox");
    }
    // Out of the queue before the closing motion, so TopMessageBox names the next one already,
    // though that is presented only when the motion has ended.
    queue.erase(queue.begin());
  }
  box->BeginClosing();
  box->Destroy({Forever, [finished] {
                  // Comes first, so that whatever it closes or queues counts when the next box is
                  // looked up.
                  finished();
                  // This may be a box that was open before and was overtaken by one on a layer in
                  // front; it is presented once more.
                  if (UIMessageBox* next = TopMessageBox()) return next->Present();
                  Input::CameToFront(kGlance);
                }});
}

void UISystem::CloseAllMessagebox(UILayer::ZOrder layer) {
  BoxQueue* queue = Get().GetBoxQue(layer);
  if (!queue) return;
  // Also those that a cancelled one opens; but a box that always comes back is not asked for ever.
  for (std::size_t patience = queue->size() + 100; !queue->empty();) {
    const Ref<UIMessageBox> box = queue->front();
    // Two boxes at the start allow 102 cancellations. After that, boxes are taken out and
    // destroyed without being asked.
    if (box && patience > 0) {
      --patience;
      // Makes Cancel report within this call and not after the closing motion, so that a box
      // opened in reply can still be met by this loop.
      box->ImmediatelyCallback = true;
      Log::Guard("cancelling a box", [&] { box->Cancel(); });
    }
    // Some do not close when they are cancelled, or closed before without leaving the queue.
    if (std::erase_if(*queue, [&](auto& waiting) { return waiting == box; }) && box) box->Destroy({});
  }
  ++Get().CancellationsOf(layer);
}

// The tutorial's dialog

Object* UISystem::Dialogue() {
  return Get().Dialogue;
}

void UISystem::CreateDialogGuideBox(std::string_view path, Callback<Object*> created) {
  CreateDialog("GUI/" + std::string(path), std::move(created));
}
void UISystem::CreateDialogGuideBoxForConsole(std::string_view path, Callback<Object*> created) {
  CreateDialog(fmt::format("{}GUI/{}", kConsole, path), std::move(created));
}
void UISystem::CreateDialog(std::string path, Callback<Object*> created) {
  // There is one dialogue at a time; a second request gets null and leaves the first alone.
  if (Dialogue()) return created(nullptr);
  // Blocks touches while the layout is on its way. The callback lifts this first, whether the
  // layout was found or not.
  EnableControl(false);
  ResourceSystem::LoadAsync<Layout>(path, {Forever, [path, created](std::shared_ptr<const Layout> layout) {
                                             EnableControl(true);
                                             // A console without a layout of its own falls back to
                                             // the common one: `Console/GUI/X` becomes `GUI/X`,
                                             // which no longer has the prefix, so there is no
                                             // third try.
                                             if (!layout && path.starts_with(kConsole))
                                               return CreateDialog(path.substr(kConsole.size()), created);
                                             Object* dialog = layout ? CreateLayer(path, *layout) : nullptr;
                                             if (!dialog) {
                                               DebugLog::LogWarning("There is no tutorial dialog at " + path);
                                               return created(nullptr);
                                             }
                                             Get().Dialogue = dialog;
                                             // At -700 it lies before the boxes of Low and Medium
                                             // and behind the loading box.
                                             dialog->SetPosition({0, 0, UILayer::Layer_Dialogue});
                                             SetOrder(*dialog, GuideDialog);
                                             created(dialog);
                                           }});
}

void UISystem::DestroyGuideDialog() {
  if (!Dialogue()) return DebugLog::LogWarning("Try to destroy an unmatched DialogGuide");
  Dialogue()->DestroyNow();
}

// Calls are not counted: two with false put up one wall, and a single one with true takes it down.
void UISystem::EnableControl(bool enable) {
  Ref<Object>& blocker = Get().m_pobjDisableBox;
  if (enable) {
    if (blocker) blocker->DestroyNow();
    return;
  }
  auto board = blocker ? nullptr : ResourceSystem::Load<Layout>(kBoard);
  if (!board) return;
  blocker = CreateLayer(kBoard, *board);
  if (!blocker) return;
  blocker->SetPosition({0, 0, kBlockerDepth});
  blocker->SetScale({4096, 4096, 1});
}

// Each frame

void UISystem::OnUpdate() {
  SetScreenRect();
  if (Input::WentDown("Escape")) OnBackKey();
}

// The front-most taker gets the key: the quit box, the top message box, an open panel of the top
// window, then that window itself. The quit box is asked for on the root window or without any,
// and also while a guide, its dialogue or a loading keeps windows from being left.
void UISystem::OnBackKey() {
  if (Ref<UIMessageBox>& quit = Get().m_pobjQuitMessageBox) {
    quit->object().Call("OnCancelButton");
    return;
  }
  if (UIMessageBox* box = TopMessageBox())
    return box->closesPanel ? Callback(box->closesPanel)() : box->OnEscape();
  UIWindow* top = TopWindow();
  if (!seams::InAnyGuide() && !Dialogue() && !inLoading()) {
    // Called through a copy, since the callback may clear closesPanel while it runs.
    if (top && top->closesPanel) return Callback(top->closesPanel)();
    if (top != RootWindow()) return top->OnEscape();
  }
  CreateQuitMessageBox();
}

void UISystem::SetScreenRect() {
  float aspect =
      static_cast<float>(Screen::pixelWidth()) / static_cast<float>(std::max(1, Screen::pixelHeight()));
  // At most one of the two falls below 1: a screen 1.25 times as wide as MAX_ASPECT allows gets
  // width 0.8 and bars at its sides, and one narrower than MIN_ASPECT loses height instead.
  float width = std::min(1.f, MAX_ASPECT / aspect), height = std::min(1.f, aspect / MIN_ASPECT);
  if (seams::HubIsAtop()) {
    // Round corners and notches of long screens would cut the hub's edges.
    float excess = std::clamp(aspect - MIN_ASPECT, 0.f, MAX_ASPECT - MIN_ASPECT);
    // Such a screen has bars at its sides already, so the hub needs no further margin.
    if (aspect > MAX_ASPECT) excess = 0;
    // At MAX_ASPECT this takes 2/35 of the width, about 5.7 percent, half of it on each side;
    // midway between the two limits it takes 1/35.
    width -= 2 * excess / (MAX_ASPECT - MIN_ASPECT) / 35;
  }
  Screen::SetViewport(Rect::Around({0.5f, 0.5f}, {width, height}));
}

Object* UISystem::uiCamera() {
  return Get().uiCamera;
}
float UISystem::Height() {
  return Get().uiRoot ? *Get().uiRoot->height : Screen::kHeight;
}
float UISystem::AspectRatio() {
  float aspect =
      static_cast<float>(Screen::pixelWidth()) / static_cast<float>(std::max(1, Screen::pixelHeight()));
  // A narrower screen counts as MIN_ASPECT, because SetScreenRect cuts its height until the
  // picture has that shape.
  return std::max(aspect, MIN_ASPECT);
}
float UISystem::Width() {
  return AspectRatio() * Height();
}

// Broadcast

void UISystem::BroadcastMessage(CallName operation, const Arg& arg) {
  Get().Tidy();
  // Gathered before the first call, since a handler may open or close layers; those destroyed on
  // the way are skipped. The quit box is in no queue and does not hear the message.
  std::vector<Ref<UILayer>> layers;
  for (auto& window : Get().m_listWindows) layers.emplace_back(window.get());
  for (BoxQueue& queue : Get().m_pqueMessageBox) {
    for (auto& box : queue) layers.emplace_back(box.get());
  }
  for (auto& layer : layers) {
    if (layer) BroadCast(layer->object(), operation, arg);
  }
}

void UISystem::BroadCast(Object& object, CallName operation, const Arg& arg) {
  object.CallBelow(operation, arg);
}
