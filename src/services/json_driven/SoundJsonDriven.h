#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"

namespace platform {
class Json;
}

namespace services {

class Ksound;

// The sounds of one screen, listed in a file on the content server (docs/formats.md): plain sounds, music, and groups,
// of which each call plays one member.
//
//   m_sounds = make<SoundJsonDriven>(this, "config/sound/dialogs.json");
//   m_sounds->play("dialogue_prompt");
//
// Calls made before the file is loaded are done afterwards, in their order. If the file can't be loaded, the set is
// empty; an unknown name plays nothing. Music and loops end with the owner, other sounds play to their end.
class SoundJsonDriven : public virtual Object {
 public:
  SoundJsonDriven(Autocleaner* autocleaner, std::string_view url, const Callback<void()>& functionReady = nullptr);

  // `functionComplete` is called when a plain sound has played to its end.
  void play(const std::string& stSoundName, const Callback<void()>& functionComplete = nullptr);
  void stop(const std::string& stSoundName);
  // Makes a group start again from the beginning.
  void reset(const std::string& stSoundName);

 private:
  enum class Type { Sound, Music, Sequential, Random, Subtractive };
  struct Entry {
    Type type = Type::Sound;
    Ref<Ksound> ksound;  // null for a group
    bool fLoop = false;
    std::vector<std::string> rgstMember;
    std::vector<std::size_t> rgimemberLeft;  // not yet played in this round
    std::size_t imemberLast = 0;
    bool fEntered = false;  // whether the group is being played or stopped now

    void chooseMember();
  };
  struct Request {
    std::string stSoundName;
    bool fPlay;
    KeptCallback<void()> functionComplete;
  };

  void onDispose() override;
  void onLoaded(const platform::Json& json);
  void onReady();
  Entry* find(const std::string& stSoundName);
  void carryOut(const Request& request);
  void start(const Entry& entry, const KeptCallback<void()>& functionComplete);
  static void silence(const Entry& entry);

  OwnedBy m_owner;
  KeptCallback<void()> m_functionReady;
  std::map<std::string, Entry> m_mp_stId_entry;
  std::vector<Request> m_rgrequestHeld;
  bool m_fReady = false;
};

}  // namespace services
