/*
 * Loads sound files on request and plays them, each playback as an object of its own. A play
 * starts at once if the sound is there; otherwise it waits for the one load that all requests
 * share, and starts in a frame after the file has come. The sound lists its playbacks by raw
 * pointer so that it can stop them all, while each playback holds the sound strongly and leaves
 * the list when it is disposed. Ending, stopping and blocking all go through that disposal.
 */
#include "services/audio/Ksound.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "platform/sound/Sound.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloaders.h"
#include "services/loading/Qloadmgr.h"
#include "services/loading/Secrets.h"

namespace services {

using platform::Sound, platform::SoundChannel;

// One load of the file, shared by all who ask for it meanwhile. It keeps the sound and the owners alive until it has
// finished; the load queue keeps it.
struct Ksound::Load : virtual Object {
  struct Request {
    Ref<Object> owner;
    Ref<CancellableCallback<Ksound*>> loaded;
  };

  explicit Load(Ksound* ksound) : ksound(ksound) {}

  void onFinished(const Asset& asset) {
    const Ref<Sound>& sound = asset;
    if (!sound) {
      Output::warn(ksound.get(), "Cannot load sound: ", withoutSecrets(ksound->url()));
    } else if (sound->dtickLength() < 5000) {
      // Plays the sound silently, so that the audio device is open before a short sound is needed.
      sound->play(0, 0, 0);
    }
    // If the sound was disposed meanwhile, another load has replaced this one.
    bool fWanted = ksound->m_load == this;
    if (fWanted) ksound->m_load = nullptr;
    ksound->m_fLoadComplete = true;
    // Every request is answered, even after a failure or when the load is no longer wanted; in the
    // latter case the owners just don't get the sound. The exchange empties the member first, so
    // the loop runs over a list that nothing else can change.
    for (const Request& request : std::exchange(rgrequest, {})) {
      if (fWanted) ksound->m_sound.add(request.owner.get(), sound.get());
      request.loaded->doCallbackNextFrame(ksound.get());
    }
  }

  const Ref<Ksound> ksound;
  std::vector<Request> rgrequest;
};

Ksound::Ksound(std::string_view url, double volume, double dtickBlockSound, bool fPrependImagePathOffset)
    : urlOnlyUseForInitialization(url),
      m_fPrependImagePathOffset(fPrependImagePathOffset),
      m_volume(volume),
      m_dtickBlockSound(dtickBlockSound) {}

const Ref<Ksound>& Ksound::Nil() {
  static const Ref<Ksound> nil = make<Ksound>("");
  return nil;
}

std::string Ksound::url() const {
  return m_fPrependImagePathOffset ? URLs::urlImage() + urlOnlyUseForInitialization : urlOnlyUseForInitialization;
}

// Takes one of three ways: a sound that is there, or the null sound, answers in the next frame; a
// load under way takes the request along; otherwise a new load starts. A streamed sound counts as
// there before its file is complete.
void Ksound::load(Object* owner, const Loaded& functionLoaded) {
  if (!owner) throw Error("Must pass in an owner");
  auto loaded = make<CancellableCallback<Ksound*>>(nullptr, functionLoaded);
  Ref<Sound> sound = m_sound.value();
  if (sound || fNil()) {
    if (sound) m_sound.add(owner, sound);
    loaded->doCallbackNextFrame(this);
  } else if (Load* load = m_load) {
    load->rgrequest.push_back({owner, loaded});
  } else {
    m_fLoadComplete = false;
    auto loadNew = make<Load>(this);
    loadNew->rgrequest.push_back({owner, loaded});
    // onFinished compares m_load with itself, so this must be set before the load can finish.
    m_load = loadNew;
    auto qloader = make<QloaderSound>(url());
    Qloadmgr::qloadmgrAtOnce()->pushQloader(qloader, {loadNew.get(), &Load::onFinished});
    // From now on the part of the file that has come can be played.
    if (Ref<Sound> soundComing = qloader->sound()) m_sound.add(owner, soundComing);
  }
}

void Ksound::loadGroup(Object* owner, const std::vector<Ref<Ksound>>& rgksound,
                       const Callback<void()>& functionComplete) {
  struct Group : virtual Object {
    void onLoaded() {
      if (--cksound == 0) functionComplete.callOnce();
    }
    std::size_t cksound;
    KeptCallback<void()> functionComplete;
  };
  if (rgksound.empty()) {
    if (functionComplete) Delayer::nextFrame(functionComplete);
    return;
  }
  auto group = make<Group>();
  // The count is set before the first load and includes duplicates, since each entry answers once.
  // With three entries functionComplete is called at the third answer, whether or not the files
  // could be loaded.
  group->cksound = rgksound.size();
  group->functionComplete = functionComplete;
  for (const Ref<Ksound>& ksound : rgksound) ksound->load(owner, {group.get(), &Group::onLoaded});
}

Ref<Maribexsound> Ksound::play(Object* owner, const Completed& functionComplete) {
  Output::trace(this, "Ksound::play called with objectOwner: ", Source(owner).name());
  return playWithLoop(owner, 0, functionComplete);
}

Ref<Maribexsound> Ksound::playWithLoop(Object* owner, int32_t loops, const Completed& functionComplete) {
  auto maribexsound = make<Maribexsound>(this, functionComplete);
  if (fNil()) {
    Delayer::nextFrame({maribexsound.get(), &Maribexsound::onEnded});
  } else if (!owner) {
    throw Error("Must pass in an owner");
  } else if (m_sound.value()) {
    maribexsound->m_fBlocked = !maribexsound->start(loops);
  } else {
    load(owner, {maribexsound.get(), &Maribexsound::onLoaded, owner, loops});
  }
  return maribexsound;
}

// Each stop() erases the playback from the list through onDispose, so the loop takes the front
// until none is left; iterators would not survive that.
void Ksound::stopAll() {
  while (!m_rgmaribexsound.empty()) m_rgmaribexsound.front()->stop();
}

void Ksound::dispose() {
  stopAll();
  if (Ref<Sound> sound = m_sound.value()) sound->dispose();
  m_sound.dispose();
  // Disowns a load under way: it no longer matches m_load when it finishes, and the next load()
  // asks for the file again.
  m_load = nullptr;
}

void Ksound::onDispose() {
  dispose();
  Object::onDispose();
}

Maribexsound::Maribexsound(Ksound* ksound, const Ksound::Completed& functionComplete)
    : m_ksound(ksound), m_functionComplete(functionComplete), m_volume(ksound->volume()) {
  ksound->m_rgmaribexsound.push_back(this);
}

void Maribexsound::onDispose() {
  std::erase(m_ksound->m_rgmaribexsound, this);
  // Cleared before the channel is stopped, so that no end signal can report a stopped playback as
  // completed.
  m_functionComplete = nullptr;
  if (Ref<SoundChannel> channel = m_soundchannel.get()) channel->stop();
  m_soundchannel = nullptr;
  Object::onDispose();
}

// Returns false, and ends the playback, if the sound's previous start was too recent.
bool Maribexsound::start(int32_t loops) {
  int32_t tick = platform::tick();
  // If the last start was at 2147483600 and the clock now shows -2147483646, the unsigned
  // difference is 50, which a limit of 100 drops.
  uint32_t dtickSince = uint32_t(tick) - uint32_t(m_ksound->m_tickLastSoundStart);  // right even if the clock wraps
  if (m_ksound->m_dtickBlockSound > 0 && dtickSince < m_ksound->m_dtickBlockSound) {
    dispose();
    return false;
  }
  Ref<Sound> sound = m_ksound->m_sound.value();
  if (!sound) {
    // Without a sound, as after a failed load, completion is still reported, a frame later; true
    // tells the caller that this isn't a block.
    Delayer::nextFrame({this, &Maribexsound::onEnded});
    return true;
  }
  Ref<SoundChannel> channel = sound->play(0, loops, m_fMuted ? 0 : m_volume, m_pan);
  channel->keep(this);
  channel->ended.add({this, &Maribexsound::onEnded});
  m_soundchannel = channel;
  m_ksound->m_soundchannel = channel;
  m_ksound->m_tickLastSoundStart = tick;
  return true;
}

// The owner is an argument only to keep it alive, and with it the sound.
void Maribexsound::onLoaded(Object*, int32_t loops) {
  // The playback may have been stopped while its file was loading.
  if (!fDisposed()) start(loops);
}

void Maribexsound::onEnded() {
  // Must come before dispose(), which clears the callback.
  Guard::run(this, "Exception at the end of a sound: ", [&] { m_functionComplete.callOnce(this); });
  dispose();
}

void Maribexsound::fMuted(bool fMuted) {
  m_fMuted = fMuted;
  applyVolume();
}

void Maribexsound::volume(double volume) {
  m_volume = volume;
  applyVolume();
}

void Maribexsound::pan(double pan) {
  m_pan = pan;
  if (SoundChannel* channel = m_soundchannel) channel->setPan(pan);
}

void Maribexsound::applyVolume() {
  // m_volume keeps its value while muted, so that unmuting brings it back.
  if (SoundChannel* channel = m_soundchannel) channel->setVolume(m_fMuted ? 0 : m_volume);
}

}  // namespace services
