#pragma once

#include <string_view>

#include "base/Callback.h"

namespace services {

// Assigns annotations, such as "cached", to the paths of content files. A JSON document has a regular expression for
// each annotation, and all paths that contain a match have that annotation. The document in the package has none.
class PathAnnotation {
 public:
  static constexpr std::string_view Cached = "cached", Dont_Flush = "dont_flush", Preloaded = "preload",
                                    Unversioned = "unversioned";

  // Loads a document, and calls back when it has been read or can't be loaded.
  static void loadJSON(std::string_view url, const Callback<void()>& callbackDone = nullptr);
  // Adds a document to the earlier ones. If the text isn't JSON, or an expression is invalid, this throws and changes
  // nothing.
  static void parseAnnotationJSON(std::string_view stJSON);
  static bool fInitialized();

  // Throws an Error for an annotation that no document defines.
  static bool fPathHasAttribute(std::string_view stId, std::string_view stPath);
};

}  // namespace services
