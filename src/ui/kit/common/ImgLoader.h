#pragma once

#include <string>

#include "platform/widgets/Texture.h"

// The picture that a texture was last asked to show, wherever it comes from. Answers that come for an earlier
// one are dropped, so a row that a list uses again never shows what it showed before:
//
//   ImgLoader::Show(m_texFrame, Common::GetRuneFramePath(rune.Property()));
//
// Textures that go through it are set in no other way.
class ImgLoader : public Component {
 public:
  // A picture of the assets; an empty path clears the texture. Null is a texture that the layout does
  // without.
  static void Show(Texture* texture, std::string path);
  // A picture from the web, kept on this device for the next time. The texture keeps what it shows until
  // then, and for good when there is none to be had. An empty address only drops what is on its way.
  static Task<> ShowRemote(Texture* texture, std::string address);
  // A picture of WebPictures; the texture is empty until it has come. False when there is none to be had, or
  // another one has been asked for meanwhile.
  static Task<bool> ShowWeb(Texture& texture, std::string address);
  CALLS(ImgLoader)

 private:
  static ImgLoader& Of(Texture& texture);
  Task<> Load(std::string address);
  bool IsTextureShowingAsset(std::string_view path) const;

  std::string lastAssetPath;
  int requestVersion = 0;
};
