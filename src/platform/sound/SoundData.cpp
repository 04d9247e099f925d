/*
 * Keeps the bytes of a sound file in pieces and decodes them to stereo floating-point samples.
 * openSoundDecoder chooses a decoder by the first four bytes and gives it a File, which shows the
 * bytes that have come by then as a file of fixed length. MP3, Ogg Vorbis and plain WAV are
 * decoded while they are read, other WAVs completely on opening. A decoder may be read only after
 * its open has succeeded, and a new one is needed to take in later bytes.
 */
#include "platform/sound/SoundData.h"

#include <algorithm>
#include <bit>
#include <cstdio>
#include <cstring>
#include <vector>

#include <mpg123.h>
#include <vorbis/vorbisfile.h>

#include "platform/window/Sdl.h"

namespace platform {

void SoundData::append(std::string bytes) {
  std::lock_guard lock(m_mutex);
  std::size_t begin = m_cbyte;
  m_cbyte += bytes.size();
  // Without empty pieces, each begins later than the one before and where that one ends, which the
  // search in copy relies on.
  if (!bytes.empty()) m_rgpiece.push_back({begin, std::move(bytes)});
}

std::size_t SoundData::copy(std::size_t position, void* target, std::size_t cbyte) const {
  std::lock_guard lock(m_mutex);
  if (position >= m_cbyte) return 0;
  std::size_t cbyteDone = 0;
  // Finds the last piece that begins at or before the position. With pieces at 0 and 100, position
  // 120 leads to the second, at offset 20. The check above ensures that there is such a piece.
  auto piece = std::ranges::upper_bound(m_rgpiece, position, {}, &Piece::begin) - 1;
  for (; piece != m_rgpiece.end() && cbyteDone < cbyte; ++piece) {
    // The offset is above 0 only in the first piece; later ones are copied from their beginning.
    cbyteDone += piece->bytes.copy(static_cast<char*>(target) + cbyteDone, cbyte - cbyteDone,
                                   position + cbyteDone - piece->begin);
  }
  return cbyteDone;
}

std::size_t SoundData::size() const {
  std::lock_guard lock(m_mutex);
  return m_cbyte;
}

namespace soundData_cpp {

// The data with a length and a position, as the libraries expect a file.
struct File {
  std::shared_ptr<const SoundData> data;
  // Fixed when the file is made, so that the length doesn't change under a library while more data
  // comes.
  std::size_t cbyte;
  std::size_t position = 0;

  std::size_t read(void* target, std::size_t cbyteWanted) {
    // The subtraction can't wrap around, because seek refuses targets beyond the end and a read
    // stops there.
    std::size_t cbyteRead = data->copy(position, target, std::min(cbyteWanted, cbyte - position));
    position += cbyteRead;
    return cbyteRead;
  }
  int64_t seek(int64_t offset, int from) {
    int64_t target = offset + (from == SEEK_CUR ? int64_t(position) : from == SEEK_END ? int64_t(cbyte) : 0);
    if (target < 0 || target > int64_t(cbyte)) return -1;
    position = std::size_t(target);
    return target;
  }
};

// The library keeps a pointer to m_file, so an opened decoder must not be moved in memory.
class Mp3Decoder : public SoundDecoder {
 public:
  explicit Mp3Decoder(File file) : m_file(std::move(file)), m_handle(mpg123_new(nullptr, nullptr)) {}
  ~Mp3Decoder() override { mpg123_delete(m_handle); }

  bool open() {
    mpg123_param(m_handle, MPG123_ADD_FLAGS, MPG123_QUIET | MPG123_FORCE_FLOAT | MPG123_FORCE_STEREO, 0);
    // Encoders add silence around a sound, which is removed, so that it starts at once and repeats without a gap. For
    // streams it isn't: its length depends on the whole file, so the sound would jump when more of it has come.
    if (m_file.data->fStream) mpg123_param(m_handle, MPG123_REMOVE_FLAGS, MPG123_GAPLESS, 0);
    mpg123_replace_reader_handle(m_handle, &read, &seek, nullptr);
    long rateFound = 0;
    int cchannel = 0, encoding = 0;
    // The scan goes through all frames, which makes the length exact instead of an estimate from
    // the first ones.
    if (mpg123_open_handle(m_handle, &m_file) != MPG123_OK || mpg123_scan(m_handle) != MPG123_OK ||
        mpg123_getformat(m_handle, &rateFound, &cchannel, &encoding) != MPG123_OK) {
      return false;
    }
    rate = int(rateFound);
    cpair = mpg123_length(m_handle);
    return cchannel == 2 && encoding == MPG123_ENC_FLOAT_32 && cpair > 0;
  }

  int read(float* samples, int cpair) override {
    std::size_t cbyteDone = 0;
    int result = MPG123_NEW_FORMAT;
    // The library may announce a format without giving samples yet. Reading on keeps the caller
    // from taking that 0 for the end.
    while (result == MPG123_NEW_FORMAT && cbyteDone == 0) {
      result = mpg123_read(m_handle, samples, std::size_t(cpair) * 2 * sizeof(float), &cbyteDone);
    }
    return int(cbyteDone / (2 * sizeof(float)));
  }
  void seek(int64_t ipair) override { mpg123_seek(m_handle, ipair, SEEK_SET); }

 private:
  static ssize_t read(void* file, void* target, std::size_t cbyte) {
    return ssize_t(static_cast<File*>(file)->read(target, cbyte));
  }
  static off_t seek(void* file, off_t offset, int from) { return static_cast<File*>(file)->seek(offset, from); }

  File m_file;
  mpg123_handle* m_handle;
};

class VorbisDecoder : public SoundDecoder {
 public:
  explicit VorbisDecoder(File file) : m_file(std::move(file)) {}
  ~VorbisDecoder() override { ov_clear(&m_vorbis); }

  bool open() {
    // There is no function for closing, since the file is a member and goes away with the decoder.
    ov_callbacks callbacks = {&read, &seek, nullptr, &tell};
    if (ov_open_callbacks(&m_file, &m_vorbis, nullptr, 0, callbacks) != 0) return false;
    rate = int(ov_info(&m_vorbis, -1)->rate);
    // The library reports an error as a negative length, which the check below refuses as well.
    cpair = ov_pcm_total(&m_vorbis, -1);
    return cpair > 0;
  }

  int read(float* samples, int cpair) override {
    float** channels = nullptr;
    int section = 0;
    // A hole is a gap in the data, after which decoding can go on. Other errors count as the end.
    long cread = OV_HOLE;
    while (cread == OV_HOLE) cread = ov_read_float(&m_vorbis, &channels, cpair, &section);
    if (cread <= 0) return 0;
    // Asked at each read, since a chained file may change its channels between sections. Mono goes
    // to both sides.
    int iright = ov_info(&m_vorbis, -1)->channels > 1 ? 1 : 0;
    for (long i = 0; i < cread; ++i) {
      samples[2 * i] = channels[0][i];
      samples[2 * i + 1] = channels[iright][i];
    }
    return int(cread);
  }
  void seek(int64_t ipair) override { ov_pcm_seek(&m_vorbis, ipair); }

 private:
  static std::size_t read(void* target, std::size_t size, std::size_t count, void* file) {
    return static_cast<File*>(file)->read(target, size * count) / size;
  }
  static int seek(void* file, ogg_int64_t offset, int from) {
    return static_cast<File*>(file)->seek(offset, from) < 0 ? -1 : 0;
  }
  static long tell(void* file) { return long(static_cast<File*>(file)->position); }

  File m_file;
  // Zeroed, so that ov_clear finds nothing to free when opening has failed.
  OggVorbis_File m_vorbis = {};
};

// Reads the most common kind of WAV, with 16-bit samples after a minimal header, without converting it first, which for
// a long file would take longer than a frame.
class PlainWavDecoder : public SoundDecoder {
 public:
  explicit PlainWavDecoder(File file) : m_file(std::move(file)) {}

  bool open() {
    Header header;
    // Header has the exact layout of the first 44 bytes. Whatever deviates from it is refused here
    // and left to WavDecoder.
    if (m_file.read(&header, sizeof header) != sizeof header) return false;
    if (std::memcmp(header.wave, "WAVEfmt ", 8) != 0 || std::memcmp(header.data, "data", 4) != 0) return false;
    if (header.cbyteFormat != 16 || header.encoding != 1 || header.cbit != 16) return false;
    if (header.cchannel < 1 || header.cchannel > 2 || header.rate > kMostRate) return false;
    m_cchannel = header.cchannel;
    rate = int(header.rate);
    // The header may claim more than is there. If it says 1000 bytes in a file of 444, the 400
    // after the header count, which are 100 stereo pairs.
    cpair = int64_t(std::min<std::size_t>(header.cbyteData, m_file.cbyte - sizeof header)) / (2 * m_cchannel);
    return cpair > 0;
  }

  int read(float* samples, int cpairWanted) override {
    int16_t values[2 * kMostAtOnce];
    // May be fewer than wanted, so only 0 means the end.
    int cread = int(std::min<int64_t>({cpairWanted, kMostAtOnce, cpair - m_ipair}));
    // The place is computed from m_ipair each time, so seek needs to change nothing else.
    m_file.seek(int64_t(sizeof(Header)) + m_ipair * 2 * m_cchannel, SEEK_SET);
    m_file.read(values, std::size_t(cread * 2 * m_cchannel));
    // For mono, i / 2 uses each value twice, for left and right. Dividing by 32768 maps the lowest
    // value to -1.
    for (int i = 0; i < 2 * cread; ++i) samples[i] = values[m_cchannel == 2 ? i : i / 2] / 32768.f;
    m_ipair += cread;
    return cread;
  }
  void seek(int64_t ipair) override { m_ipair = std::clamp<int64_t>(ipair, 0, cpair); }

 private:
  static constexpr int kMostAtOnce = 1024;
  static constexpr uint32_t kMostRate = 192'000;
  static_assert(std::endian::native == std::endian::little);
  struct Header {
    char riff[8], wave[8];
    uint32_t cbyteFormat;
    uint16_t encoding, cchannel;
    uint32_t rate, cbytePerSecond;
    uint16_t cbytePerPair, cbit;
    char data[4];
    uint32_t cbyteData;
  };

  File m_file;
  int m_cchannel = 0;
  int64_t m_ipair = 0;
};

// The library allocates as much memory as a chunk claims to need, so false lengths are corrected first.
void cutChunksToFile(std::vector<uint8_t>& bytes) {
  constexpr std::size_t kRiffHeader = 12, kChunkHeader = 8;
  for (std::size_t at = kRiffHeader; at + kChunkHeader <= bytes.size();) {
    uint32_t cbyte, cbyteMost = uint32_t(bytes.size() - at - kChunkHeader);
    std::memcpy(&cbyte, &bytes[at + 4], sizeof cbyte);
    // In a file of 60 bytes, a chunk at 36 that claims 5000 gets 60 - 36 - 8 = 16, and the loop
    // ends at 60.
    if (cbyte > cbyteMost) std::memcpy(&bytes[at + 4], &cbyteMost, sizeof cbyteMost);
    // A chunk of odd length is followed by a padding byte.
    at += kChunkHeader + std::min(cbyte, cbyteMost) + cbyte % 2;
  }
}

// Reads all other kinds of WAV.
class WavDecoder : public SoundDecoder {
 public:
  bool open(File file) {
    std::vector<uint8_t> bytes(file.cbyte);
    file.read(bytes.data(), bytes.size());
    cutChunksToFile(bytes);
    SDL_AudioSpec spec = {};
    uint8_t* samples = nullptr;
    uint32_t cbyteSamples = 0;
    // The library makes its own copy of the samples, so the bytes are needed only during this
    // call. The 1 lets it free the reader too.
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, &spec, &samples, &cbyteSamples)) {
      return false;
    }
    // Changes only the sample format and the number of channels. The rate stays, because Voice
    // converts it while playing.
    SDL_AudioStream* stream = SDL_NewAudioStream(spec.format, spec.channels, spec.freq, AUDIO_F32SYS, 2, spec.freq);
    if (stream) {
      SDL_AudioStreamPut(stream, samples, int(cbyteSamples));
      // Without the flush, the stream could hold back its last samples, and the size below would
      // be too small.
      SDL_AudioStreamFlush(stream);
      m_samples.resize(std::size_t(SDL_AudioStreamAvailable(stream)) / sizeof(float));
      SDL_AudioStreamGet(stream, m_samples.data(), int(m_samples.size() * sizeof(float)));
      SDL_FreeAudioStream(stream);
    }
    SDL_FreeWAV(samples);
    rate = spec.freq;
    // Also 0 if no stream could be created, so that opening fails.
    cpair = int64_t(m_samples.size() / 2);
    return cpair > 0;
  }

  int read(float* samples, int cpairWanted) override {
    int cread = int(std::min<int64_t>(cpairWanted, cpair - m_ipair));
    std::memcpy(samples, m_samples.data() + 2 * m_ipair, std::size_t(cread) * 2 * sizeof(float));
    m_ipair += cread;
    return cread;
  }
  // Keeping the position within the sound means that read never computes a negative count.
  void seek(int64_t ipair) override { m_ipair = std::clamp<int64_t>(ipair, 0, cpair); }

 private:
  std::vector<float> m_samples;
  int64_t m_ipair = 0;
};

}  // namespace soundData_cpp

std::unique_ptr<SoundDecoder> openSoundDecoder(std::shared_ptr<const SoundData> data) {
  using namespace soundData_cpp;
  char kind[4] = {};
  // With fewer than four bytes the rest stays zero, so no signature matches.
  data->copy(0, kind, 4);
  File file{data, data->size()};
  std::size_t cbyte = file.cbyte;
  std::unique_ptr<SoundDecoder> result;
  if (std::memcmp(kind, "RIFF", 4) == 0) {
    // The decoder gets a copy, so the original is still at position 0 if WavDecoder has to try.
    if (auto plain = std::make_unique<PlainWavDecoder>(file); plain->open()) {
      result = std::move(plain);
    } else if (auto decoder = std::make_unique<WavDecoder>(); decoder->open(std::move(file))) {
      result = std::move(decoder);
    }
  } else if (std::memcmp(kind, "OggS", 4) == 0) {
    auto decoder = std::make_unique<VorbisDecoder>(std::move(file));
    if (decoder->open()) result = std::move(decoder);
  } else {
    // MP3 has no single signature, so everything else is tried as one.
    auto decoder = std::make_unique<Mp3Decoder>(std::move(file));
    if (decoder->open()) result = std::move(decoder);
  }
  // The rate is checked first, so the division never meets a 0.
  if (!result || result->rate < 1000 || double(result->cpair) / result->rate > kMostSoundSeconds) return nullptr;
  // Voice compares this with the present size to see whether a new decoder would find more.
  result->cbyte = cbyte;
  return result;
}

}  // namespace platform
