#pragma once

#include "display/lazy_list/SpriteRow.h"

namespace services {
class Ksound;
}
namespace server {
class DefItemShop;
}

namespace app {

// The picture of a charm, or of a box of food, centred in a box. When it is first asked to move, its animation is
// loaded and replaces the picture. After an animation it shows the first frame again.
class SpriteDefCharm : public SpriteRow {
 public:
  // Makes the picture of any article: a charm's can move, others show their own art.
  static Ref<SpriteXAbstract> mkForItem(Autocleaner* owner, const DefItemShop* def, double width, double height);

  // Shows the charm or food with this folder in the database.
  SpriteDefCharm(Autocleaner* owner, std::string_view urlDatabase, double width, double height);

  double width() const override { return m_width; }
  double height() const override { return m_height; }

  // Plays the idle animation. Off the stage only its sound is played.
  void playIdle(bool fPlaySound = true) { play("idle", fPlaySound); }
  void playPayout(bool fPlaySound = true) { play("payout", fPlaySound); }

 private:
  void play(const std::string& nameAnimation, bool fPlaySound);
  void loadAnimation();
  void buildAnimation();
  void showAnimation();
  void playWanted();
  void showError(const std::string& st, uint32_t color);

  const std::string m_url;
  const double m_width, m_height;
  Ref<ImageX> m_image;
  Ref<SpriteArmature> m_armature;
  std::string m_nameWanted;
  Ref<Cancellable> m_playing;
  Ref<Ksound> m_ksoundIdle, m_ksoundPayout;
  bool m_fLoadAsked = false;
};

}  // namespace app
