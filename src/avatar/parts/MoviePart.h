#pragma once

#include "avatar/parts/PersonPart.h"
#include "avatar/parts/PersonPartGpu.h"

namespace platform {
class Clip;
class Group;
class Node;
}  // namespace platform

namespace avatar {

class AtlasPart;
class AvatarItemAtlas;
class MovieLoad;
class PersonPartFx;

// A part whose art is a movie. The children of the movie's root are the views, by the prefixes of their names
// (docs/formats.md). It is drawn on the processor, with the person's colours, patterns, tattoos and masks.
class MoviePart : public PersonPart {
 public:
  // For developers: paints the skin with the colour of the view that is shown.
  inline static bool m_useViewColors = false;

  explicit MoviePart(const PartDescription& description);

  // Loads the movie. Calls back whether it has come or not.
  void load(const Callback<void(MoviePart*)>& functionLoaded);
  // Splits the movie into its views.
  virtual void constructPart(platform::Clip* movie);
  // Lets the GPU show the part from an atlas, as long as nothing but colours is applied to it.
  void setAtlas(AvatarItemAtlas* atlas);
  // Splits off parts for some of the views. A part has one place in the drawing order; views that belong elsewhere, by
  // their layers or as the sides of a skirt, become further parts with the same art.
  std::vector<Ref<MoviePart>> createPartLayers();
  void addFx(PersonPartFx* fx);
  // Has the part drawn again, after something was added to its art.
  void artChanged();

  void setFrame(int frame) override;
  void setFrame(std::string_view stLabel) override;
  int totalFrames() const override;
  int currentFrame() const override;
  void enableAnimation(bool state) override;
  bool fPlayedOn() override;

  Rect headBounds() const override;
  std::optional<Point> registration(std::string_view stName) const override;
  void draw(platform::Canvas& canvas, const PersonLook& look) override;
  Sprite sprite(const PersonLook& look, double pixelsPerUnit, bool fMayDraw) override;
  void clearTextureMemory() override;
  // The lowest container of the view that is shown, if any.
  platform::Group* shownContainer() const;

 protected:
  ~MoviePart() override;
  void onDispose() override;
  bool fHasArt(int view) const override;
  Point pivotOf(int view) const override;
  Rect boundsOf(int view) const override;
  void onViewChanged() override;

  // The containers of a view, with the first of the movie on top. Null for a view without art.
  platform::Group* viewOf(int view) const;
  bool fAnimationEnabled() const { return m_fAnimationEnabled; }

 private:
  struct Art;
  // Nodes that are added to the art while it is drawn.
  using Inserts = std::vector<Ref<platform::Node>>;

  void onMovie(platform::Clip* movie);
  Ref<MoviePart> makePiece(int layer, const ByView<bool>& rgfView, std::string_view group);
  template <class Visit>
  void forEachAnimatedClip(Visit visit) const;
  uint32_t frames() const;
  bool fTakesMask(const MoviePart& mask) const;
  bool fTakesTattoo(const MoviePart& tattoo) const;
  bool fOnlyColored(const PersonLook& look) const;
  void applyTattoo(const MoviePart& tattoo, Inserts& inserts);
  void applyMask(platform::Canvas& canvas, const MoviePart& mask);
  void placePupils();

  Ref<Art> m_art;
  Ref<MovieLoad> m_load;
  Callback<void(MoviePart*)> m_functionLoaded;
  std::vector<Ref<PersonPartFx>> m_rgfx;
  int m_frame = 0;
  std::string m_stLabel;
  bool m_fAnimationEnabled = true;
  uint32_t m_framesSeen = 0;

  PersonPartGpu m_gpu;
  Ref<AtlasPart> m_atlasPart;
  // Whether the part is shown from the atlas, and for which view and version of the look that was decided.
  bool m_fFromAtlas = false;
  std::pair<int, uint32_t> m_viewAndVersionDecided;
};

}  // namespace avatar
