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

// The bytes of a sound file that have come so far. The frame loop adds to them while the mixing thread reads.
class SoundData {
 public:
  // Creates a stream without data.
  SoundData() : fStream(true) {}
  explicit SoundData(std::string bytes) : fStream(false), fComplete(true) { append(std::move(bytes)); }

  void append(std::string bytes);
  std::size_t copy(std::size_t position, void* target, std::size_t cbyte) const;
  std::size_t size() const;

  const bool fStream;
  std::atomic<bool> fComplete = false;  // no more data will come

 private:
  struct Piece {
    std::size_t begin;
    std::string bytes;
  };
  mutable std::mutex m_mutex;
  std::vector<Piece> m_rgpiece;  // separate pieces, since joining megabytes would take longer than a frame
  std::size_t m_cbyte = 0;
};

// Decodes a sound file to pairs of left and right samples, at the file's own rate. Data that is added after the decoder
// was created is ignored.
class SoundDecoder {
 public:
  virtual ~SoundDecoder() = default;
  // Returns the number of pairs written; 0 at the end.
  virtual int read(float* samples, int cpair) = 0;
  virtual void seek(int64_t ipair) = 0;

  int rate = 0;  // pairs per second
  int64_t cpair = 0;
  std::size_t cbyte = 0;
};

// The longest sound that is accepted.
constexpr double kMostSoundSeconds = 24 * 3600;

// Opens an MP3, Ogg Vorbis or WAV file, which is recognised by its content. Null for any other, and if the file is
// invalid or too little of it has come.
std::unique_ptr<SoundDecoder> openSoundDecoder(std::shared_ptr<const SoundData> data);

}  // namespace platform
