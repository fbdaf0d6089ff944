#pragma once

#include "ui/framework/UIWindow.h"

// One page that holds every widget, to see the client's look at a glance.
class Gallery : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnClickShelf();
  void OnClickButtons();
  void OnClickGrey();
  void OnVolume(float volume);
  void OnSubmit(const std::string& text);
  CALLS(Gallery, OnClickShelf, OnClickButtons, OnClickGrey, OnVolume, OnSubmit)

  FIELD(Label, m_labServer);
  FIELD(Sprite, m_sprVolume);
  FIELD(Label, m_labVolume);
  FIELD(Object, m_objControls);
  FIELD(Grid, m_gridIcons);
  FIELD(Template, m_icon);

 private:
  Task<> ShowServer();
  bool grey_ = false;
};
