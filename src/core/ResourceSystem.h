#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/Callback.h"
#include "platform/Layout.h"
#include "platform/Picture.h"

// A text file of the assets: a language table, a registry.
struct TextAsset {
  std::string text;
};

// Says which loads replace each other: a view that asks for its next picture before the last one has come wants only
// the newest. A load without a key stands alone.
struct LoadKey {
  const Tracked* owner = nullptr;
  std::string_view what = {};
};

// Assets by resource path, from a content package when the registry has a newer one, else from those built in. The
// asset types are Layout ("GUI/", "Effects/"), Picture ("Imgs/"), TextAsset and Clip ("Sound/").
class ResourceSystem {
 public:
  // At once; null when there is none. Never fetches a package.
  template <class T>
  static std::shared_ptr<const T> Load(std::string_view path);

  // Calls back inside the call for what is built in, in a later frame for what must be fetched first; a picture is
  // then a default one for the time being, so the callback may run twice. It gets null when there is no such asset.
  template <class T>
  static void LoadAsync(std::string_view path, Callback<std::shared_ptr<const T>> done, LoadKey key = {});

  static void Release();  // unloads the packages that are not kept, and what came from them
};
