#pragma once

#include <optional>
#include <string>
#include <vector>

#include "avatar/person/AnimatedPerson.h"

namespace glaze {
class DisplayObject;
}
namespace platform {
class Canvas;
class Xml;
}  // namespace platform

namespace avatar {

class MoviePart;

// All that changes how a person's parts look: colours, patterns, masks, tattoos. The parts' art itself is never
// changed; it is drawn with this.
struct PersonLook {
  // A colour for the regions of the art whose names contain `stFill`. If several match, the last one counts.
  struct Tint {
    std::string stFill;
    platform::ColorTransform transform;
  };
  struct Pattern {
    std::string stFill;
    platform::Picture picture;
  };

  // Makes a transform that paints a flat colour. Without a colour it only sets the opacity.
  static platform::ColorTransform paint(int32_t color, int alpha = 255);

  PersonColors colors;
  std::vector<Tint> rgtint;
  std::vector<Pattern> rgpattern;
  std::vector<Ref<MoviePart>> rgmask, rgtattoo;
  std::optional<uint32_t> colorGlow;
  // Grows with every change, so that drawings of the same version can be reused.
  uint32_t version = 0;
};

// The description of a part in its item's document.
struct PartDescription {
  enum class Role : uint8_t {
    Shown,
    Feature,  // placed by the face
    Tattoo,   // drawn onto the skin of the parts on its marker
    Mask,     // masks: these show only inside it
    Erase,    // these are erased inside it and above it
  };
  // The values are row numbers of the tables in PersonFace.cpp.
  enum Feature : uint8_t {
    kTypeEyebrow = 0,
    kTypeEye = 2,
    kTypeNose = 4,
    kTypeMouth = 5,
    kTypeOttoEye = 6,
    kTypeMoustache = 7,
    kTypeGoatee = 8,
  };

  // Whether hair decorations are drawn above all hats, or below them.
  inline static bool kForceHairdecOnTopOfHat = true;

  // Reads an element of the document. Null, with a line in the log, for one without a view or on an unknown marker.
  static std::optional<PartDescription> read(const std::string& url, std::string_view stItemName,
                                             const platform::Xml& xml);

  std::string url, source;  // the item's folder, and the part's movie in it
  Marker marker = Marker::Base;
  int numViews = PersonPartView::kNumViews;  // all, or 1: only the front, or 2: only the sides
  ByView<int> layers{};
  // Where the part is ordered: the name of a marker stands for its group; an optional group has a name of its own. If
  // it is empty the layer decides.
  std::string group;
  bool fInGroup = true;
  Role role = Role::Shown;
  Feature feature = kTypeEyebrow;
  bool fHeadMask = false;  // whether the feature is clipped at the head's outline
  int minLayer = -1000;    // the lowest layer that a mask affects
  std::string animationMarker;
  bool fForeshorten = true, fCanDrawUnderLeg = false;
};

// One piece of an item, on one marker of the skeleton. It chooses among its views and knows its place in the drawing
// order. Each renderer has its own subclass, which supplies the art.
class PersonPart : public PosedPart {
 public:
  using Role = PartDescription::Role;

  const PartDescription& description() const { return m_description; }
  const std::string& getUrl() const { return m_description.url; }
  std::string getPartUrl() const;
  Role role() const { return m_description.role; }
  bool isHead() const { return fOnHeadWith("head"); }
  bool isBeard() const { return fOnHeadWith("beard"); }
  bool isHair() const { return fOnHeadWith("hair") && !fOnHeadWith("hairdec"); }
  // Whether this is the head that carries the features.
  bool fFaceHead() const { return (isHead() || isBeard()) && m_description.layers[PersonPartView::kViewFront] > 0; }
  virtual bool isVehicle() const;
  bool isLoaded() const { return m_fLoaded; }
  std::string toString() const;

  int setView(double angle) override;
  int getView() const { return m_view; }
  int getLayer() const { return m_description.layers[m_view ? m_view : PersonPartView::kViewFront]; }
  Point getPivot() const override { return pivotOf(m_viewArt) + pivotShift; }
  // How far the sole of a shoe lifts the person.
  virtual int getShoeOffset() const;
  // Moves the part to another marker. It stays in its group.
  void changeMarker(Marker markerNew, Point offset);

  // A part has one frame, unless a subclass has more.
  void setFrame(int) override {}
  void setFrame(std::string_view) override {}
  int totalFrames() const override { return 1; }
  int currentFrame() const override { return 1; }
  virtual void enableAnimation(bool) {}
  // Whether the art has advanced by itself since this was last asked.
  virtual bool fPlayedOn() { return false; }

  // The view whose art it shows; 0 while it shows nothing.
  int viewArt() const { return m_fBlank ? 0 : m_viewArt; }
  Rect bounds() const { return viewArt() ? boundsOf(viewArt()) : Rect(); }
  // The outline of a head without ears and neck. `registration` gives the points on which its features lie.
  virtual Rect headBounds() const { return bounds(); }
  virtual std::optional<Point> registration(std::string_view) const { return {}; }

  // The functions below show the part in its own coordinates. `draw` paints it on the processor. `sprite` returns an
  // object for the GPU that is on no display list: null if the part shows nothing, and no value if it would have to be
  // drawn first while `fMayDraw` is false.
  using Sprite = std::optional<glaze::DisplayObject*>;
  virtual void draw(platform::Canvas&, const PersonLook&) {}
  virtual Sprite sprite(const PersonLook&, double /*pixelsPerUnit*/, bool /*fMayDraw*/) { return nullptr; }
  virtual void clearTextureMemory() {}

  bool fShown() const { return fPosed && fVisible && !fCovered; }
  bool fPosed = false, fVisible = true;
  bool fCovered = false;  // hidden by a car; or it is a car whose driver sits elsewhere
  Point pivotShift;
  // Set by the face: the head that clips this feature, and the matrix from the head's coordinates into its own.
  Weak<PersonPart> headMask;
  Matrix fromHead;

 protected:
  explicit PersonPart(const PartDescription& description);

  // A subclass tells here, for each view, whether there is art and how it lies.
  virtual bool fHasArt(int /*view*/) const { return false; }
  virtual Point pivotOf(int /*view*/) const { return {}; }
  virtual Rect boundsOf(int /*view*/) const { return {}; }
  virtual void onViewChanged() {}
  // Called when the art has loaded. Shows the front view.
  void setLoaded();

  PartDescription m_description;
  // Views that another part with the same art shows in place of this one.
  ByView<bool> m_rgfLeftOut{};
  int m_view = 0;

 private:
  bool fOnHeadWith(std::string_view stKey) const;
  int artFor(int view) const;

  int m_viewArt = 0;
  bool m_fLoaded = false, m_fBlank = true;
};

}  // namespace avatar
