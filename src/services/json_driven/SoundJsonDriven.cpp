/*
 * Loads a list of sounds into a map by id and plays them by name. Calls to play and stop become
 * requests, which are held until the list is ready and then carried out in order. A request for a
 * group is passed on to one of its members, which may be a group too, until it reaches a sound.
 * Music goes through Musicman, other sounds are played directly.
 */
#include "services/json_driven/SoundJsonDriven.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/PRandom.h"
#include "services/audio/Ksound.h"
#include "services/audio/Musicman.h"
#include "services/game_context/URLs.h"
#include "services/json_driven/AssertJson.h"
#include "services/loading/Qloadmgr.h"

namespace services {

SoundJsonDriven::SoundJsonDriven(Autocleaner* autocleaner, std::string_view url, const Callback<void()>& functionReady)
    : m_owner(autocleaner, this), m_functionReady(functionReady) {
  Qloadmgr::addFile(text(URLs::urlCdn(), url), {this, &SoundJsonDriven::onLoaded});
}

void SoundJsonDriven::onDispose() {
  for (const auto& [stId, entry] : m_mp_stId_entry) {
    // Other sounds play to their end, but start() keeps their completion callbacks from running
    // after this.
    if (entry.ksound && (entry.fLoop || entry.type == Type::Music)) silence(entry);
  }
  m_functionReady = nullptr;
  m_rgrequestHeld.clear();
  m_owner.leave();
}

void SoundJsonDriven::onLoaded(const platform::Json& json) {
  // The answer can arrive after the owner has gone.
  if (fDisposed()) return;
  // The order must match the enum Type, because the position in this list is converted to the type
  // below. assertString() returns only values from the list, so the search always finds one.
  const AssertJson::Values rgstType = {"sound", "music", "sequential", "random", "subtractive"};
  std::string urlRoot = AssertJson::assertString(json, "soundRoot", false, "i/qy/sounds/", true);
  std::string stFormat = AssertJson::assertString(json, "format", false, ".mp3", true);
  for (const platform::Json& jsonEntry : AssertJson::assertArray(json, "sounds", true).elements()) {
    Entry entry;
    std::string stType = AssertJson::assertString(jsonEntry, "type", true, "sound", true, rgstType);
    entry.type = Type(std::ranges::find(rgstType, stType) - rgstType.begin());
    std::string stId = AssertJson::assertString(jsonEntry, "id", true);
    // Relies on Sound and Music being the first two types; all later ones are groups.
    if (entry.type <= Type::Music) {
      // The id serves as the file name if none is given: with the defaults, "b" becomes
      // "i/qy/sounds/b.mp3".
      std::string url = urlRoot + AssertJson::assertString(jsonEntry, "file", false, stId) + stFormat;
      entry.ksound = Ksound::mk(url, AssertJson::numberOr(jsonEntry, "volume", 1, 0, 1), 0);
      entry.fLoop = AssertJson::assertBoolean(jsonEntry, "loop");
    } else {
      for (const platform::Json& member : AssertJson::assertArray(jsonEntry, "sounds", true).elements()) {
        // Names are looked up only when the group is played, so a member may be listed after its
        // group.
        entry.rgstMember.push_back(member.text());
      }
    }
    // A later entry with the same id replaces the earlier one.
    m_mp_stId_entry[stId] = std::move(entry);
  }
  // Called before m_fReady is set, so sounds that it plays are held behind the earlier requests
  // and start with them in the next frame.
  m_functionReady.callOnce();
  Delayer::nextFrame({this, &SoundJsonDriven::onReady});
}

void SoundJsonDriven::onReady() {
  // Must come before the loop, or carryOut() would hold the requests again.
  m_fReady = true;
  // The list is moved out first, because a request could lead to disposal, which clears the member
  // during the loop.
  for (const Request& request : std::exchange(m_rgrequestHeld, {})) carryOut(request);
}

void SoundJsonDriven::play(const std::string& stSoundName, const Callback<void()>& functionComplete) {
  carryOut({stSoundName, true, functionComplete});
}

void SoundJsonDriven::stop(const std::string& stSoundName) {
  carryOut({stSoundName, false});
}

void SoundJsonDriven::reset(const std::string& stSoundName) {
  if (Entry* entry = find(stSoundName)) {
    // An empty list makes chooseMember() begin a new round.
    entry->rgimemberLeft.clear();
    entry->imemberLast = 0;
  }
}

// The pointer stays valid when entries are added, since a std::map doesn't move its elements.
SoundJsonDriven::Entry* SoundJsonDriven::find(const std::string& stSoundName) {
  auto found = m_mp_stId_entry.find(stSoundName);
  if (found != m_mp_stId_entry.end()) return &found->second;
  Output::debug(this, "Could not find sound \"", stSoundName, "\"");
  return nullptr;
}

void SoundJsonDriven::carryOut(const Request& request) {
  if (fDisposed()) return;
  if (!m_fReady) return m_rgrequestHeld.push_back(request);
  Entry* entry = find(request.stSoundName);
  if (!entry) return;
  if (entry->ksound) return request.fPlay ? start(*entry, request.functionComplete) : silence(*entry);

  // A group that contains itself plays nothing.
  if (entry->rgstMember.empty() || entry->fEntered) return;
  // Only playing chooses a member. Stopping goes to the one chosen last, or to the first if none
  // has been played.
  if (request.fPlay) entry->chooseMember();
  entry->fEntered = true;
  // The completion callback is handed down, so it runs when the chosen member's sound ends.
  carryOut({entry->rgstMember[entry->imemberLast], request.fPlay, request.functionComplete});
  entry->fEntered = false;
}

// A round begins with all indices. Sequential takes the first one left, so three members give 0,
// 1, 2 and then 0 again. Subtractive draws from those left and removes the drawn one, so none
// repeats within a round. Random removes nothing and can repeat at once.
void SoundJsonDriven::Entry::chooseMember() {
  if (rgimemberLeft.empty()) {
    for (std::size_t i = 0; i < rgstMember.size(); ++i) rgimemberLeft.push_back(i);
  }
  auto chosen = rgimemberLeft.begin();
  // With three left, a fraction of 0.7 gives 2.1, cut to index 2. The fraction must stay below 1,
  // or this would point past the end.
  if (type != Type::Sequential) chosen += std::ptrdiff_t(randomFraction() * double(rgimemberLeft.size()));
  // Read before erase(), which invalidates the iterator.
  imemberLast = *chosen;
  if (type != Type::Random) rgimemberLeft.erase(chosen);
}

void SoundJsonDriven::start(const Entry& entry, const KeptCallback<void()>& functionComplete) {
  int32_t loops = entry.fLoop ? INT32_MAX : 0;
  if (entry.type == Type::Music) {
    Musicman::instance()->pushAndPlayKsound(entry.ksound, loops);
    // The completion callback is not used for music.
    return;
  }
  // A plain sound can outlast the owner, so disposal is checked when it ends and not when it
  // starts.
  auto complete = [](SoundJsonDriven* self, const KeptCallback<void()>& function) {
    if (!self->fDisposed()) function.callback()();
  };
  entry.ksound->playWithLoop(this, loops, {this, complete, functionComplete});
}

void SoundJsonDriven::silence(const Entry& entry) {
  // start() handed the music to Musicman, so it is also taken out there and not just stopped.
  if (entry.type == Type::Music) Musicman::instance()->removeMusic(entry.ksound);
  entry.ksound->stopAll();
}

}  // namespace services
