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

// All that makes a person's parts look other than their art. Parts are never changed by it: they are drawn with it.
struct PersonLook {
  // For the regions of the art whose names contain `stFill`. Of several, the last counts.
  struct Tint {
    std::string stFill;
    platform::ColorTransform transform;
  };
  struct Pattern {
    std::string stFill;
    platform::Picture picture;
  };

  // Paints flat; without a colour it only sets how opaque the region is.
  static platform::ColorTransform paint(int32_t color, int alpha = 255);

  PersonColors colors;
  std::vector<Tint> rgtint;
  std::vector<Pattern> rgpattern;
  std::vector<Ref<MoviePart>> rgmask, rgtattoo;
  std::optional<uint32_t> colorGlow;
  // Grows with every change: what was drawn at the same number still holds.
  uint32_t version = 0;
};

// What an item's document says of one of its parts.
struct PartDescription {
  enum class Role : uint8_t {
    Shown,
    Feature,  // laid out by the face
    Tattoo,   // drawn onto the skin of the parts on its marker
    Mask,     // these show only inside it
    Erase,    // these are cut away inside it and above it
  };
  // The numbers are rows of the face's tables.
  enum Feature : uint8_t {
    kTypeEyebrow = 0,
    kTypeEye = 2,
    kTypeNose = 4,
    kTypeMouth = 5,
    kTypeOttoEye = 6,
    kTypeMoustache = 7,
    kTypeGoatee = 8,
  };

  // Hair decorations lie above or below all hats.
  inline static bool kForceHairdecOnTopOfHat = true;

  // None, with a line in the log, for an element without a view or on an unknown marker.
  static std::optional<PartDescription> read(const std::string& url, std::string_view stItemName,
                                             const platform::Xml& xml);

  std::string url, source;  // the item's folder, and the part's movie in it
  Marker marker = Marker::Base;
  int numViews = PersonPartView::kNumViews;  // or 1, the front; or 2, the sides
  ByView<int> layers{};
  // A marker, for its group, or the name of an optional group; empty leaves it to the layer.
  std::string group;
  bool fInGroup = true;
  Role role = Role::Shown;
  Feature feature = kTypeEyebrow;
  bool fHeadMask = false;  // a feature that ends at the head's outline
  int minLayer = -1000;    // the lowest that a mask covers
  std::string animationMarker;
  bool fForeshorten = true, fCanDrawUnderLeg = false;
};

// One piece of an item, on one marker of the skeleton: it chooses among its views and knows its place among the others.
// Where its art comes from is up to the renderer's own kind of part.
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
  // The one that carries the features.
  bool fFaceHead() const { return (isHead() || isBeard()) && m_description.layers[PersonPartView::kViewFront] > 0; }
  virtual bool isVehicle() const;
  bool isLoaded() const { return m_fLoaded; }
  std::string toString() const;

  int setView(double angle) override;
  int getView() const { return m_view; }
  int getLayer() const { return m_description.layers[m_view ? m_view : PersonPartView::kViewFront]; }
  Point getPivot() const override { return pivotOf(m_viewArt) + pivotShift; }
  // How far its sole lifts the person.
  virtual int getShoeOffset() const;
  // Moves it to another marker, and stays in its group.
  void changeMarker(Marker markerNew, Point offset);

  // A part has one frame, unless its kind knows of more.
  void setFrame(int) override {}
  void setFrame(std::string_view) override {}
  int totalFrames() const override { return 1; }
  int currentFrame() const override { return 1; }
  virtual void enableAnimation(bool) {}
  // Its art has moved on by itself since this was last asked.
  virtual bool fPlayedOn() { return false; }

  // The view whose art it shows; 0 while it shows nothing.
  int viewArt() const { return m_fBlank ? 0 : m_viewArt; }
  Rect bounds() const { return viewArt() ? boundsOf(viewArt()) : Rect(); }
  // Of a head: its outline without ears and neck, and the points on which the features lie.
  virtual Rect headBounds() const { return bounds(); }
  virtual std::optional<Point> registration(std::string_view) const { return {}; }

  // What it shows, in its own coordinates: by the processor, and for the GPU, where it isn't on any display list. The
  // sprite is null for what shows nothing; there is no answer when it would have to be drawn first, and may not.
  using Sprite = std::optional<glaze::DisplayObject*>;
  virtual void draw(platform::Canvas&, const PersonLook&) {}
  virtual Sprite sprite(const PersonLook&, double /*pixelsPerUnit*/, bool /*fMayDraw*/) { return nullptr; }
  virtual void clearTextureMemory() {}

  bool fShown() const { return fPosed && fVisible && !fCovered; }
  bool fPosed = false, fVisible = true;
  bool fCovered = false;  // by a car; or it is a car, and its driver has sat down elsewhere
  Point pivotShift;
  // Set by the face: the head that clips this feature, and the way from the head's coordinates into its own.
  Weak<PersonPart> headMask;
  Matrix fromHead;

 protected:
  explicit PersonPart(const PartDescription& description);

  // The art, by view.
  virtual bool fHasArt(int /*view*/) const { return false; }
  virtual Point pivotOf(int /*view*/) const { return {}; }
  virtual Rect boundsOf(int /*view*/) const { return {}; }
  virtual void onViewChanged() {}
  // The art is there: shows the front.
  void setLoaded();

  PartDescription m_description;
  // Views that it leaves to another piece of the same art, and in which it shows nothing.
  ByView<bool> m_rgfLeftOut{};
  int m_view = 0;

 private:
  bool fOnHeadWith(std::string_view stKey) const;
  int artFor(int view) const;

  int m_viewArt = 0;
  bool m_fLoaded = false, m_fBlank = true;
};

}  // namespace avatar
