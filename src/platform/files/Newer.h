#pragma once

#include <memory>
#include <string_view>

// Downloaded assets take the place of the client's own here. The loaders of layouts, pictures and sounds ask
// first, so that everything which names an asset gets the newer one: a picture's widget, a layout that uses
// another.
template <class T>
inline std::shared_ptr<const T> (*FindNewer)(std::string_view path) =
    [](std::string_view) { return std::shared_ptr<const T>(); };
