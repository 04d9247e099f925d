#pragma once

#include <any>
#include <vector>

#include "services/loading/Qloader.h"

namespace services {

// Loads documents, data files and the answers of servlets.
class QloaderData : public Qloader {
 public:
  // The type is Binary, Text, JSON or XML, whatever the address ends in. Only binary files are kept on phones: the
  // others are small, and change often.
  explicit QloaderData(std::string_view url, const Kfiletype* kfiletype = Kfiletype::Binary,
                       bool fAddClientVersion = true, const Kloadfail* kloadfail = nullptr,
                       std::any (*read)(std::string& bytes) = nullptr)
      : Qloader(url, fAddClientVersion, kloadfail), m_kfiletype(kfiletype), m_read(read) {}

  // If on, the times of the first ten pieces of data are recorded, in milliseconds since 1970. They differ on every
  // device, and so help to make a machine id.
  inline static bool fCollectTimingInfo = false;
  inline static std::vector<double> rgTimings;

 protected:
  void read(std::string bytes) override;
  bool fKeptInCache() const override { return m_kfiletype == Kfiletype::Binary; }
  void onProgress(int64_t cbyteSoFar, int64_t cbyteInAll) override;

 private:
  struct Document;
  static Document parse(Document& unread);
  void onParsed(Document& document);

  const Kfiletype* const m_kfiletype;
  std::any (*const m_read)(std::string& bytes);
};

// Loads pictures and the art of avatar items.
//
// Item art has the same file extension that code modules once had. Modules are part of the client now, so anything
// below the modules' address is refused, and so is item art from any but the configured content addresses.
class QloaderCask : public Qloader {
 public:
  explicit QloaderCask(std::string_view url, const Kfiletype* kfiletype = Kfiletype::Image,
                       bool fAddClientVersion = true, const Kloadfail* kloadfail = nullptr)
      : Qloader(url, fAddClientVersion, kloadfail), m_kfiletype(kfiletype) {}

 protected:
  void read(std::string bytes) override;
  // Called with item art from an address that is allowed.
  virtual void readArt(std::string bytes) { finish(Asset(std::move(bytes))); }

 private:
  struct Decoded;
  static Decoded decode(std::string& bytes);
  void onDecoded(Decoded& decoded);

  const Kfiletype* const m_kfiletype;
};

// Loads a sound, which can be played while the rest is still coming. Only on phones with a file cache does it need the
// whole file first.
class QloaderSound : public Qloader {
 public:
  explicit QloaderSound(std::string_view url, bool fAddClientVersion = true, const Kloadfail* kloadfail = nullptr)
      : Qloader(url, fAddClientVersion, kloadfail) {}

  // Null before it can be played, and after a failure.
  Ref<platform::Sound> sound() const { return fLoadFinished() && !asset() ? nullptr : m_sound; }

 protected:
  void fetch() override;
  void onProgress(int64_t cbyteSoFar, int64_t cbyteInAll) override;
  void read(std::string bytes) override;
  void onDispose() override;

 private:
  Ref<platform::Sound> m_sound;
};

}  // namespace services
