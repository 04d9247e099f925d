#pragma once

#include <map>

#include "core/object_cleanup/Autoclean.h"
#include "gamekit/screens/ViewPanel.h"

namespace glaze {
class Image;
}

namespace bingo {

using namespace app;

// The colours of titles, and of what is written on paper.
constexpr uint32_t kColorGold = 0xFFD966, kColorInk = 0x2B1724;

struct BingoConstants {
  static constexpr double STAGE_WIDTH = 2880, STAGE_HEIGHT = 2160, MARGIN = 60;
  static constexpr Rect kStage{0, 0, STAGE_WIDTH, STAGE_HEIGHT};
};

// The pictures, typeface and click sound of one room. Pictures go by short names such as "lobby_bg", and come from the
// first folder that has one: a theme's pictures so replace the standard ones.
class BingoAssetManager : public CancellableForAutoclean {
 public:
  BingoAssetManager(Autocleaner* room, Txman* txman, std::vector<std::string> rgfolder, const Ktypeface* ktypeface,
                    Ref<Ksound> ksoundClick = nullptr);
  ~BingoAssetManager() override;

  const Ktypeface* const ktypefaceDefault;
  const Ref<Ksound> ksoundClick;

  // The full name of a picture; empty when no folder has it.
  std::string txname(std::string_view name) const;
  // A texture, which is made once and kept until the room ends.
  glaze::Texture* getTexture(const std::string& name);

  // The full name of a charm's still picture; empty when no loaded manifest has it.
  static std::string getCharmTextureString(std::string_view urlItem);

 private:
  const Ref<Txman> m_txman;
  const std::vector<std::string> m_rgfolder;
  std::map<std::string, Ref<glaze::Texture>> m_mp_name_texture;
};

// The base of the views of both bingo games. Each `add…` function puts what it makes on top.
class SpriteBingo : public gamekit::ViewPanel {
 public:
  using Done = Callback<void()>;
  static constexpr int32_t kDtickFade = 200, kDtickMove = 300;

  SpriteBingo(Autocleaner* owner, BingoAssetManager* assets);
  explicit SpriteBingo(SpriteBingo* parent) : SpriteBingo(parent, parent->m_assets.get()) {}

  // Makes a view that this one owns, with its origin at the point.
  template <class T = SpriteBingo, class... Args>
  Ref<T> addPart(Point at, Args&&... args) {
    return addAt(make<T>(this, std::forward<Args>(args)...), at);
  }
  // Adds a picture: the first function stretches it to the box, the second keeps its size and puts its pivot in the
  // middle.
  Ref<glaze::Image> addPicture(const std::string& name, const Rect& box);
  Ref<glaze::Image> addPictureAt(const std::string& name, Point middle, double scale = 1);
  // A button's style from the pictures `name` + "_up", "_over" and "_down", or from the picture `name` alone.
  Ref<StyleButton> styleOfKey(const std::string& name, const Letters& letters, const std::string& nameDisabled = {});
  Ref<ButtonText> addKey(const std::string& name, const Rect& box, const Clicked& functionClick, const FString& st = {},
                         const Letters& letters = {64});
  // Adds a skeleton, stopped at the beginning of its animation "on".
  Ref<SpriteArmature> addArmature(const std::string& nameSkeleton, const std::string& nameArmature, Point middle);
  // Sends coins flying from `source` for a moment: to `destination`, or else to the shell's coin counter.
  void coinBeam(DisplayObject* source, Point from, DisplayObject* destination = nullptr);

  // Makes a tween, in place of the one that this view has last made for the object.
  Ref<Tweener> tween(DisplayObject* dob, int32_t dtick, const Easing& easing = {});
  void stopTween(DisplayObject* dob);
  // Fades an object, which becomes invisible once it has faded out.
  void fadeTo(DisplayObject* dob, double alphaStart, double alphaEnd, const Done& functionDone = nullptr);
  void moveTo(DisplayObject* dob, Point to);
  void popIn(DisplayObject* dob, double scaleStart);
  // Lets an object grow and shrink until its tween is stopped.
  void throb(DisplayObject* dob, double scale);
  void blink(DisplayObject* dob);

 protected:
  const Ref<BingoAssetManager> m_assets;

 private:
  void onFaded(DisplayObject* dob, const Done& functionDone);

  std::vector<Weak<Tweener>> m_rgtweener;
};

// The base of all popups, laid out in the stage's coordinates. A popup takes no clicks while it fades out.
class SpritePopup : public SpriteBingo {
 public:
  SpritePopup(SpriteBingo* parent, bool fBackdrop, const Done& functionHidden = nullptr);

  virtual void show();
  void hide() { fadeAway({this, &SpritePopup::onHideDone}); }
  void hideNoCallback() { fadeAway(nullptr); }
  // True from the beginning of the fade in to the beginning of the fade out.
  bool fShown() const { return m_fShown; }

 protected:
  virtual void onHideDone() { m_functionHidden(); }

 private:
  void fadeAway(const Done& functionDone);

  const Done m_functionHidden;
  Ref<DisplayObject> m_cover;
  bool m_fShown = false;
};

}  // namespace bingo
