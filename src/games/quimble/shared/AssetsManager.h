#pragma once

#include "games/quimble/framework/ResourceManager.h"

namespace quimble {

// The files to load, as paths below a room's folder. An entry without a room gets the one that the load is for.
struct AssetRequestList {
  struct Entry {
    std::string path, room;
  };
  void push(std::string path, std::string room = {}) { list.push_back({std::move(path), std::move(room)}); }
  // Adds a package: "a/b" is the file "a/b.cask/b.caskpck".
  void pushPackage(const std::string& path);

  std::vector<Entry> list;
};

class ProgressView : public virtual Object {
 public:
  // Sets the part of the whole progress to which the following fractions apply.
  virtual void setRange(double start, double end) = 0;
  virtual void updateProgress(double fraction) = 0;
};

// Knows where the game's files are, and loads one list of them at a time.
class AssetsManager : public FObject {
 public:
  static constexpr const char *QUIMBLE = "quimble", *QUIMBLE_MOBILE = "quimble/gpu_assets",
                              *QUIMBLE_LOBBY = "quimble_lobby", *QUIMBLE_LOBBY_MOBILE = "quimble_lobby";

  inline static Weak<AssetsManager> current;
  // The owner of everything that is loaded, which the room's view lends for as long as it lives.
  inline static Autocleaner* autocleanerParent = nullptr;
  inline static Txman* txman = nullptr;
  static void disposeStatics() { autocleanerParent = nullptr, txman = nullptr; }

  using FObject::FObject;

  void setRoomUrl(std::string_view url);
  std::string getFileFullPath(std::string_view path, std::string_view room = {}) const;

  using Completion = Callback<void(const Resources&)>;
  void load(const AssetRequestList& requests, const Completion& completion, std::string_view room = {});
  void unload(std::string_view path, std::string_view room = {});

  void setLoadingProgressView(ProgressView* view) { m_progressView = view; }
  void setProgressRange(double start, double end);

 private:
  void onProgress(double fraction);
  void onComplete(const Resources& resources);
  void onFailure(Resource* resource);

  std::string m_currentRoom;
  Completion m_completion;
  Weak<ProgressView> m_progressView;
};

// The contents of the two configuration files: the islands, counted from 0, and the power-ups.
class GameData : public FObject {
 public:
  inline static Weak<GameData> i;

  using FObject::FObject;

  void addAssetsToLoad(AssetRequestList& requests) const;
  void init(const platform::Xml& islands, const platform::Xml& powerUps);

  struct Island {
    std::string mascot;
    std::vector<int32_t> bets;
  };
  // Describes an island. One that isn't in the file has the usual host, and no bets.
  Island island(int32_t number) const;
  // The name of a power-up; empty for one that isn't in the file.
  std::string powerUpName(int32_t id) const;

  platform::Xml data;
  std::string currentHost;

 private:
  platform::Xml m_powerUps;
};

}  // namespace quimble
