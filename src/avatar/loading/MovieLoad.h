#pragma once

#include <string>

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"

namespace platform {
class Clip;
class Xml;
}  // namespace platform
namespace services {
class Kloadfail;
}

namespace avatar {

// The load of a file of item art. All who ask for one address share one transfer and one reading, which is done off the
// frame's thread; the file stays known for as long as anybody keeps its load.
class MovieLoad : public Cancellable {
 public:
  // Receives a copy of the movie, standing at frame 1, or null when the file can't be loaded or read.
  using Complete = Callback<void(platform::Clip* movie)>;

  // Calls back on a later frame, and only while somebody keeps the load.
  MovieLoad(const std::string& url, const Complete& functionComplete, const Kloadfail* kloadfail = nullptr,
            const Callback<void(double fraction)>& functionProgress = nullptr);
  void cancel() override { dispose(); }

 protected:
  void onDispose() override;

 private:
  class File;

  void onRead();

  Ref<File> m_file;
  Complete m_functionComplete;
  Callback<void(double)> m_functionProgress;
};

// The item documents that a movie carries as the text of its child "itemxml". Throws when there are none.
std::vector<platform::Xml> readItemDocuments(const platform::Clip& movie);

}  // namespace avatar
