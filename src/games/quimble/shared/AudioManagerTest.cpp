/*
 * Loads two pieces of music and an effect, plays them through AudioManager and checks that nothing
 * goes on after it is destroyed. The managers have to exist before the files are loaded, and the
 * sounds have to be complete before anything is played, so the test turns frames until both are
 * done.
 */
#include "games/quimble/shared/AudioManager.h"

#include "games/quimble/shared/AssetsManager.h"
#include "platform/sound/Sound.h"
#include "services/audio/Ksound.h"
#include "services/audio/Musicman.h"
#include "services/game_context/URLs.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace quimble {
namespace audioManagerTest_cpp {

struct Loaded : virtual Object {
  // Keeps the resources after the callback has returned, since the checks need their sounds.
  void take(const Resources& all) { resources = all; }
  Resources resources;
};

TEST(QuimbleAudio, endsItsMusicAndItsEffectsWithTheRoom) {
  testing::SignedIn in;
  ResourceManager::defaultManager = make<ResourceManager>(in.owner).get();
  SoundManager::current = make<SoundManager>(in.owner).get();
  // AssetsManager::current is only a weak pointer, so the owner has to keep the object alive.
  AssetsManager::current = make<AssetsManager>(in.owner).get();
  AssetsManager::current->setRoomUrl(URLs::urlImage() + "i/zv/world/quimble_mobile/");
  auto audio = make<AudioManager>(in.owner);

  AssetRequestList requests;
  // The checks find the sounds by their places in this list: 0 and 1 are the music, 2 is the
  // effect.
  for (const char* path : {"music/bgm_1.mp3", "music/bgm_2.mp3", "sfx/daub.mp3"}) requests.push(path);
  auto loaded = make<Loaded>();
  AssetsManager::current->load(requests, {loaded.get(), &Loaded::take}, AssetsManager::QUIMBLE_MOBILE);
  // The comma operator turns one frame before each look at the result; without it, the loading
  // wouldn't get on.
  ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(), !loaded->resources.empty(); }));
  ResourceManager::defaultManager->loadSounds();
  for (const Ref<Resource>& resource : loaded->resources)
    ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(), resource->sound->fLoadComplete(); }));
  auto fPlays = [&](int iresource) { return Musicman::instance()->hasMusic(loaded->resources[iresource]->sound); };

  audio->playMusic("bgm_1", AssetsManager::QUIMBLE_MOBILE);
  EXPECT_TRUE(fPlays(0));
  audio->stopAllMusic();
  audio->playMusic("bgm_2", AssetsManager::QUIMBLE_MOBILE);
  // One check for both: the first piece has ended and the second one plays.
  EXPECT_EQ(std::pair(fPlays(0), fPlays(1)), std::pair(false, true));

  Ref<ISoundHandle> effect = audio->playSfx("daub", INT32_MAX, 0, 0.5);
  ASSERT_TRUE(effect);
  in.frames.next();
  EXPECT_EQ(loaded->resources[2]->sound->soundchannel()->pan(), 0.5);
  audio->setSfxEnabled(false);
  EXPECT_FALSE(audio->playSfx("daub"));
  // Switching effects off refuses new ones, but the handle of the one already playing lives on
  // until destroy().
  EXPECT_FALSE(effect->fDisposed());

  audio->destroy();
  EXPECT_FALSE(fPlays(1));
  EXPECT_TRUE(effect->fDisposed());
  EXPECT_FALSE(SoundManager::current);
}

}  // namespace audioManagerTest_cpp
}  // namespace quimble
