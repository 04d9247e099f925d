#pragma once

#include <string_view>

#include "base/Callback.h"

namespace services {

// Says of content paths what the client should do with them. A document names a regular expression for each annotation;
// the paths in which it is found have that annotation. The packaged document names none.
class PathAnnotation {
 public:
  static constexpr std::string_view Cached = "cached", Dont_Flush = "dont_flush", Preloaded = "preload",
                                    Unversioned = "unversioned";

  // Reads a document from an address, and calls back when it has been read or can't be had.
  static void loadJSON(std::string_view url, const Callback<void()>& callbackDone = nullptr);
  // Adds to what earlier documents said. Throws when the text is no JSON or an expression isn't one; nothing has
  // changed then.
  static void parseAnnotationJSON(std::string_view stJSON);
  static bool fInitialized();

  // Throws an Error for an annotation that no document has named.
  static bool fPathHasAttribute(std::string_view stId, std::string_view stPath);
};

}  // namespace services
