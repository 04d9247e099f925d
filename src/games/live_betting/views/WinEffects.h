#pragma once

#include "games/live_betting/views/Styles.h"

namespace display {
class ParticleHelper;
}

namespace live_betting {

// The base of views with particle effects. The effects end with their view.
class ViewWithParticles : public SpriteView {
 protected:
  explicit ViewWithParticles(Autocleaner* owner);
  ~ViewWithParticles() override;
  void onDispose() override;

  // Starts an effect as soon as it has loaded. It ends after so many seconds, or with 0 never.
  void emit(std::string_view name, Container* container, Point at, double seconds = 0);
  void stopEmitting(std::string_view name);

 private:
  void onLoaded(const std::string& txname, Container* container, Point at, double seconds);

  Ref<ParticleHelper> m_particles;
};

// The tab that announces a winning entry, with a spinning coin.
class ViewEntryWinEffect : public ViewWithParticles {
 public:
  static constexpr Point kSize{900, 260};

  ViewEntryWinEffect(Autocleaner* owner, const Clicked& functionClick);

  // Lets the tab bounce up by its own height.
  void animate();

 private:
  void spin(std::size_t iframe);
  void toss();

  Ref<Container> m_behind;
  Ref<ImageX> m_coin;
  std::vector<glaze::Texture*> m_rgtexture;
};

// The celebration of a correct lightning bet: the room darkens, a bolt strikes, and a banner crosses the room.
class ViewLightningBetWinEffect : public ViewWithParticles {
 public:
  ViewLightningBetWinEffect(Autocleaner* owner, const FString& stMessage, const Callback<void()>& functionComplete);

 private:
  void strike();
  void drift();
  void leave();
  void slide(DisplayObject* dob, double x, int32_t dtick, int32_t dtickDelay = 0);

  Ref<DisplayObject> m_darkness, m_tab, m_plate, m_labelCalled, m_labelMessage;
  Ref<SpriteArmature> m_bolt;
};

}  // namespace live_betting
