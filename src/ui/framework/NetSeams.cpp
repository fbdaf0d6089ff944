#include "net/Seams.h"
#include "ui/framework/UISystem.h"

void seams::StartLoading() {
  UISystem::StartLoading(nullptr);
}
void seams::OnLoadOK(const Component* source) {
  UISystem::OnLoadOK(source);
}
void seams::BroadcastMessage(CallName operation, const Arg& arg) {
  UISystem::BroadcastMessage(operation, arg);
}
