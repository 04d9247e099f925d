#pragma once

#include "display/lazy_list/SpriteRow.h"

namespace services {
class Ksound;
}
namespace server {
class DefItemShop;
}

namespace app {

// The picture of a charm, or of a box of food, in the middle of a box. It is still until it is first asked to move:
// only then is its animation loaded, which takes the picture's place. It rests at the beginning of what it has played.
class SpriteDefCharm : public SpriteRow {
 public:
  // The picture of any article: a charm's, or else its own art.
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
