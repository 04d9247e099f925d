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

// The sounds of one screen, named in a file of the content server (docs/formats.md): plain ones, music, and groups that
// play one of their members at a time.
//
//   m_sounds = make<SoundJsonDriven>(this, "config/sound/dialogs.json");
//   m_sounds->play("dialogue_prompt");
//
// What is asked for before the file has come is done afterwards, in its order. A file that can't be had gives an empty
// set, and an unknown id plays nothing. Music and loops end with the owner; other sounds play on to their end.
class SoundJsonDriven : public virtual Object {
 public:
  SoundJsonDriven(Autocleaner* autocleaner, std::string_view url, const Callback<void()>& functionReady = nullptr);

  // The callback is told when a plain sound has played to its end.
  void play(const std::string& stSoundName, const Callback<void()>& functionComplete = nullptr);
  void stop(const std::string& stSoundName);
  // A group begins anew.
  void reset(const std::string& stSoundName);

 private:
  enum class Type { Sound, Music, Sequential, Random, Subtractive };
  struct Entry {
    Type type = Type::Sound;
    Ref<Ksound> ksound;  // none in a group
    bool fLoop = false;
    std::vector<std::string> rgstMember;
    std::vector<std::size_t> rgimemberLeft;  // not yet played in this round
    std::size_t imemberLast = 0;
    bool fEntered = false;  // a group that is being played or stopped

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
