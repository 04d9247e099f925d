/*
 * Links the sounds and channels that the application holds to the voices that the mixer plays. A
 * sound and its voices share the bytes, so these live as long as a voice needs them. A channel
 * controls its voice through atomic members, which the mixer reads at the next block.
 */
#include "platform/sound/Sound.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/sound/SoundPlayer.h"

namespace platform {

namespace sound_cpp {

// A negative number or NaN gives 0, since the comparison fails, and 3 gives 1. Voice depends on
// this, because it takes a negative level to mean that nothing was mixed yet.
float loudnessFrom(double volume) {
  return volume > 0 ? float(std::min(volume, 1.0)) : 0;
}

}  // namespace sound_cpp

double SoundChannel::volume() const {
  return m_voice->volume;
}

void SoundChannel::setVolume(double volume) {
  m_voice->volume = sound_cpp::loudnessFrom(volume);
}

double SoundChannel::pan() const {
  return m_voice->pan;
}

void SoundChannel::setPan(double pan) {
  m_voice->pan = float(std::clamp(pan, -1.0, 1.0));
}

double SoundChannel::dtickPosition() const {
  return m_voice->secondsPosition * 1000;
}

void SoundChannel::onDispose() {
  // The voice fades to 0 over its next block, and ends at the one after it.
  m_voice->fStopped = true;
}

Sound::Sound(std::string bytes, std::string_view name)
    : m_name(name), m_data(std::make_shared<SoundData>(std::move(bytes))) {
  finish();
}

Sound::Sound(std::string_view name, double dtickBuffer)
    : m_name(name), m_data(std::make_shared<SoundData>()), m_dtickBuffer(dtickBuffer) {}

void Sound::append(std::string bytes) {
  // Voices may already have taken the size as final, so later data is dropped.
  if (!m_data->fComplete) m_data->append(std::move(bytes));
}

void Sound::finish() {
  m_data->fComplete = true;
  if (m_data->size() > 0 && dtickLength() == 0) {
    logLine(LogLevel::Warn, "Sound", text("Sound: Cannot read the sound ", m_name, ", ", m_data->size(), " bytes"));
  }
}

bool Sound::fComplete() const {
  return m_data->fComplete;
}

double Sound::dtickLength() const {
  // Opening a decoder can mean going through the whole file, so the length is kept, even a 0 for
  // an unreadable one, until the size changes.
  if (m_cbyteMeasured != m_data->size()) {
    m_cbyteMeasured = m_data->size();
    auto decoder = openSoundDecoder(m_data);
    m_dtickLength = decoder ? 1000.0 * double(decoder->cpair) / decoder->rate : 0;
  }
  return m_dtickLength;
}

Ref<SoundChannel> Sound::play(double dtickStart, int loops, double volume, double pan) {
  auto channel = make<SoundChannel>(std::make_shared<Voice>(m_data, dtickStart / 1000, loops, m_dtickBuffer / 1000));
  // Volume and pan are set before the start, since the first block takes them over without a
  // transition.
  channel->setVolume(volume);
  channel->setPan(pan);
  soundPlayer()->start(channel);
  return channel;
}

// Disposing a stream stops its loading. Playbacks continue to the end of what has come.
void Sound::onDispose() {
  m_data->fComplete = true;
}

void setSoundVolume(double volume) {
  soundPlayer()->mixer.volume = sound_cpp::loudnessFrom(volume);
}

ManualSound::ManualSound() : m_player(std::make_unique<SoundPlayer>(false)), m_playerBefore(soundPlayer()) {
  soundPlayer() = m_player.get();
}

ManualSound::~ManualSound() {
  // With several of these, the last one created must be destroyed first, or a player that is gone
  // would be put back.
  soundPlayer() = m_playerBefore;
}

bool ManualSound::fMuted() const {
  return m_player->mixer.volume == 0;
}

std::vector<float> ManualSound::hear(double milliseconds) {
  // Rounded down to whole pairs before doubling: 10 milliseconds are 441 pairs, or 882 numbers.
  std::vector<float> samples(std::size_t(milliseconds * Mixer::kRate / 1000) * 2);
  m_player->mixer.mix(samples.data(), int(samples.size() / 2));
  return samples;
}

}  // namespace platform
