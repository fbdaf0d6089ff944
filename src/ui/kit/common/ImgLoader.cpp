/*
 * Puts pictures from the assets, the web or WebPictures on textures. Each texture has one
 * ImgLoader, which remembers the path last asked for and counts requests. An answer that arrives
 * later is used only if its request number is still the current one. Load tries the copy on this
 * device before it downloads.
 */
#include "ui/kit/common/ImgLoader.h"

#include "core/ResourceSystem.h"
#include "net/WebPictures.h"
#include "net/WebRequest.h"
#include "platform/files/Files.h"
#include "platform/values/Encoding.h"

namespace {

// The name of the file that keeps a picture of the web; always a PNG, whatever its ending says.
std::string GetRemoteImageCachePath(std::string_view address) {
  // The query goes first, since a slash or dot in it would be taken for part of the name:
  // "a/b.jpg?v=1.2" has to give ".jpg".
  std::string_view name = address.substr(0, address.find_first_of("?#"));
  // Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole name stays.
  name.remove_prefix(name.rfind('/') + 1);
  const std::size_t dot = name.rfind('.');
  const std::string_view extension = dot == name.npos ? ".png" : name.substr(dot);
  // The hash covers the full address with its query, so "b.jpg?v=1" and "b.jpg?v=2" are kept
  // apart.
  return fmt::format("LoginRegisterBG/{}{}", Encoding::Md5(address), extension);
}

std::shared_ptr<const Picture> Kept(const std::string& file) {
  if (!Files::Has(file)) return nullptr;
  try {
    return Picture::Decode(Files::Read(file).value_or(""), file);
  } catch (const std::runtime_error&) {
    return nullptr;  // damaged: it is fetched again
  }
}

}  // namespace

ImgLoader& ImgLoader::Of(Texture& texture) {
  return texture.object().Need<ImgLoader>();
}

bool ImgLoader::IsTextureShowingAsset(std::string_view path) const {
  // The path is noted before its picture arrives, so a texture that is still empty does not count
  // as showing it, and the request runs again.
  return !path.empty() && lastAssetPath == path && object().Get<Texture>()->picture();
}

void ImgLoader::Show(Texture* texture, std::string path) {
  if (!texture) return;
  ImgLoader& loader = Of(*texture);
  if (loader.IsTextureShowingAsset(path)) return;
  const int version = ++loader.requestVersion;
  loader.lastAssetPath = path;
  // The count has been raised already, so a picture still on its way cannot fill the cleared
  // texture.
  if (path.empty()) return texture->SetPicture(nullptr);
  ResourceSystem::LoadAsync<Picture>(
      path, {&loader, [&loader, texture, version](std::shared_ptr<const Picture> picture) {
               if (loader.requestVersion == version) texture->SetPicture(std::move(picture));
             }});
}

Task<> ImgLoader::ShowRemote(Texture* texture, std::string address) {
  if (texture) co_await Of(*texture).Load(std::move(address));
}

Task<bool> ImgLoader::ShowWeb(Texture& texture, std::string address) {
  ImgLoader& loader = Of(texture);
  const int version = ++loader.requestVersion;
  // Otherwise a later Show of the old path would think that its picture is still there.
  loader.lastAssetPath.clear();
  texture.SetPicture(WebPictures::Find(address));
  auto picture = co_await WebPictures::Get(std::move(address));
  if (!picture || version != loader.requestVersion) co_return false;
  texture.SetPicture(std::move(picture));
  co_return true;
}

Task<> ImgLoader::Load(std::string address) {
  if (IsTextureShowingAsset(address)) co_return;
  const int version = ++requestVersion;
  lastAssetPath = address;
  if (address.empty()) co_return;
  const std::string file = GetRemoteImageCachePath(address);
  auto picture = Kept(file);
  if (!picture) {
    picture = co_await WebRequest::GetUrlDirect(address);
    // Comes before lastAssetPath is touched, since that belongs to the newer request by now.
    if (version != requestVersion) co_return;
    if (!picture) {
      lastAssetPath.clear();  // so that the next try is one
      co_return;
    }
    Files::Write(file, picture->EncodePng());
  }
  object().Get<Texture>()->SetPicture(std::move(picture));
}
