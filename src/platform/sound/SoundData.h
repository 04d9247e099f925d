#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// The bytes of a sound file, as far as they have come. The frame loop adds to them while the mixer's thread reads.
class SoundData {
 public:
  // A stream.
  SoundData() : fStream(true) {}
  explicit SoundData(std::string bytes) : fStream(false), fComplete(true) { append(std::move(bytes)); }

  void append(std::string bytes);
  std::size_t copy(std::size_t position, void* target, std::size_t cbyte) const;
  std::size_t size() const;

  const bool fStream;
  std::atomic<bool> fComplete = false;  // nothing comes any more

 private:
  struct Piece {
    std::size_t begin;
    std::string bytes;
  };
  mutable std::mutex m_mutex;
  std::vector<Piece> m_rgpiece;  // as they came: joining megabytes would take longer than a frame
  std::size_t m_cbyte = 0;
};

// Turns a sound file into samples: pairs of left and right, at the file's own rate. What comes into the file after the
// decoder was made is not seen by it.
class SoundDecoder {
 public:
  virtual ~SoundDecoder() = default;
  // The number of pairs written; 0 at the end.
  virtual int read(float* samples, int cpair) = 0;
  virtual void seek(int64_t ipair) = 0;

  int rate = 0;  // pairs a second
  int64_t cpair = 0;
  std::size_t cbyte = 0;
};

// Longer files are refused.
constexpr double kMostSoundSeconds = 24 * 3600;

// Knows MP3, Ogg Vorbis and WAV by their content. Null for anything else, and for what is broken or only begun.
std::unique_ptr<SoundDecoder> openSoundDecoder(std::shared_ptr<const SoundData> data);

}  // namespace platform
