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

// The load of a file of item art. Requests for the same address share one transfer, and the file is parsed only once,
// on a worker thread. It is cached as long as anybody keeps its load.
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

// Reads the item documents in a movie, which are the text of its child "itemxml". Throws if there are none.
std::vector<platform::Xml> readItemDocuments(const platform::Clip& movie);

}  // namespace avatar
