/*
 * Fills a page of sample widgets and shows the version the server recommends. OnLoad draws the
 * icons and the volume at once; the server's line follows when its answer arrives, so the page
 * doesn't wait for it.
 */
#include "features/gallery/Gallery.h"

#include "core/GameClient.h"
#include "net/GameServer.h"
#include "ui/framework/UISystem.h"

void Gallery::OnLoad(Navigation& navigation) {
  navigation.startTransferEffect = false;
  for (const char* name :
       {"coin", "gem",      "crystal", "energy", "star",  "lock",   "mail", "friends", "chat", "bag",
        "map",  "settings", "trophy",  "crown",  "sword", "shield", "fire", "heart",   "gift", "chest"}) {
    m_icon->Create<Sprite>(&m_gridIcons->object()).sprite = name;
  }
  // Goes through the slider's own handler, so bar and label start with matching values.
  OnVolume(0.6f);
  ShowServer();
}

Task<> Gallery::ShowServer() {
  const GameClient& client = GameClient::Instance();
  m_labServer->text = "Looking for the game's server …";
  auto answer = co_await GameServer::RequestNoFilter(
      *client.m_strVersionCheckURL, {{"name", *client.m_strGameName}, {"pform", *client.m_strClientType}});
  Json version = answer.Data()[0]["version_recommend"];
  // An answer without a recommended version is shown like no answer.
  m_labServer->text = version ? "The server knows version " + version.text() : "The server does not answer";
}

void Gallery::OnClickShelf() {
  UISystem::CreateWindow("GUI/Gallery/CardShelf");
}
void Gallery::OnClickButtons() {
  UISystem::CreateWindow("GUI/Gallery/GalleryButtons");
}

void Gallery::OnClickGrey() {
  grey_ = !grey_;
  SetGrey(*m_objControls, grey_);
}

// Takes a share, not a percentage: 0.6 fills the bar to 0.6 and shows "60 %".
void Gallery::OnVolume(float volume) {
  m_sprVolume->fill = volume;
  m_labVolume->text = fmt::format("{:.0f} %", volume * 100);
}

void Gallery::OnSubmit(const std::string& text) {
  UISystem::PopupMsg("You wrote: $0", {text});
}
