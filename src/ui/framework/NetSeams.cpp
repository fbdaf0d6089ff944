#include "net/Seams.h"
#include "ui/framework/UISystem.h"

void seams::StartLoading(const Component* source) {
  UISystem::StartLoading(source);
}
void seams::OnLoadOK(const Component* source) {
  UISystem::OnLoadOK(source);
}
