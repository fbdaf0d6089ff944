#include "features/gallery/Gallery.h"

#include "ui/framework/UISystem.h"

void Gallery::OnLoad(Navigation& navigation) {
  navigation.startTransferEffect = false;
  for (const char* name : {"coin", "gem", "crystal", "energy", "star", "lock", "mail", "friends", "chat", "bag", "map",
                           "settings", "trophy", "crown", "sword", "shield", "fire", "heart", "gift", "chest"}) {
    m_icon->Create<Sprite>(&m_gridIcons->object()).sprite = name;
  }
  OnVolume(0.6f);
}

void Gallery::OnClickShelf() { UISystem::CreateWindow("GUI/Gallery/CardShelf"); }

void Gallery::OnClickGrey() {
  grey_ = !grey_;
  SetGrey(*m_objControls, grey_);
}

void Gallery::OnVolume(float volume) {
  m_sprVolume->fill = volume;
  m_labVolume->text = fmt::format("{:.0f} %", volume * 100);
}

void Gallery::OnSubmit(const std::string& text) { UISystem::PopupMsg("You wrote: $0", {text}); }
