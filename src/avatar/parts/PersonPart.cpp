/*
 * Reads a part's XML element into a description and runs the view logic that the renderers'
 * subclasses share. The constructor derives the posing flags from that description, but no view
 * can be chosen until a subclass reports its art through setLoaded. From then on setView turns an
 * angle into a view, asks the subclass through fHasArt what it can draw, and calls onViewChanged
 * after the new state is stored.
 */
#include "avatar/parts/PersonPart.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "platform/formats/Xml.h"
#include "services/game_context/URLs.h"

namespace avatar {

platform::ColorTransform PersonLook::paint(int32_t color, int alpha) {
  if (color == PersonColors::kNone) return {.alpha = 0, .alphaOffset = double(alpha)};
  // The multipliers are zero, so the offsets alone decide the result: 0x336699 paints 51, 102, 153
  // whatever the art's own colour.
  return {0, 0, 0, 0, double(color >> 16 & 255), double(color >> 8 & 255), double(color & 255), double(alpha)};
}

std::optional<PartDescription> PartDescription::read(const std::string& url, std::string_view stItemName,
                                                     const platform::Xml& xml) {
  using View = PersonPartView;
  auto fInUrl = [&](std::string_view stKey) { return HelperString::contains(url, stKey); };
  platform::Xml xmlView = xml["view"];
  if (xmlView.fNone()) {
    Output::warn("Person", "partXML is empty! ", url);
    return {};
  }
  bool fHead = fInUrl("head") || fInUrl("beard");
  bool fFeature =
      !fHead && std::ranges::any_of(std::array{"meye", "feye", "mouth", "nose", "moustache", "goatee"}, fInUrl);
  // A feature goes on the head whatever its category says, so an unknown category cannot reject
  // it.
  std::optional<Marker> marker = fFeature ? Marker::Head : markerNamed(xml.attribute("category"));
  if (!marker) {
    Output::warn("Person", "unknown marker ", xml.attribute("category"), " in ", url);
    return {};
  }

  PartDescription part;
  part.url = url;
  part.source = xmlView.attribute("source");
  part.marker = *marker;
  if (!fHead && !fFeature) part.numViews = xmlView.text() == "front" ? 1 : xmlView.text() == "sides" ? 2 : 6;
  part.group = xml.attribute("group");
  part.fInGroup = !fHead && !fFeature && part.group != "false";
  part.animationMarker = xml.attribute("animation");
  part.fForeshorten = xml.attribute("foreshorten") != "false";
  part.fCanDrawUnderLeg = xml.attribute("drawUnderLeg") == "true";

  int layer = xml.whole("layer");
  // Moves a hair decoration just outside the range -30 to 160 on the side where it already lies:
  // 40 becomes 161, -5 becomes -31, and 0 stays.
  if (kForceHairdecOnTopOfHat && HelperString::contains(stItemName, "hairdec") && layer >= -30 && layer <= 160)
    layer = layer < 0 ? -31 : layer > 0 ? 161 : 0;
  part.layers.fill(layer);
  // From behind, the neck covers the head.
  if (fHead && marker == Marker::Head && layer < 70) part.layers[View::kViewBack] = 0;
  // A view's own layer replaces the general one, and also the 0 set for the back of a head.
  for (int view = 1; view <= View::kNumViews; ++view)
    part.layers[view] = xml.whole(text(View::getNameForView(view), "layer"), part.layers[view]);
  // Comes after the views' own layers, so it overrides them in these four views.
  if (part.fCanDrawUnderLeg) {
    part.layers[View::kViewLeft] = part.layers[View::kViewFrontLeft] = -1;
    part.layers[View::kViewRight] = part.layers[View::kViewFrontRight] = -2;
  }

  if (HelperString::contains(stItemName, "tattoo")) {
    part.role = Role::Tattoo;
  } else if (xml.attribute("type") == "erase" || fInUrl("hatmask")) {
    part.role = Role::Erase;
  } else if (xml.attribute("type") == "mask") {
    part.role = Role::Mask;
  } else if (fFeature) {
    part.role = Role::Feature;
    part.fHeadMask = xml.attribute("mask") == "true";
    // The first match wins, so "eyebrow" must stand before "eye", which it contains.
    constexpr std::pair<std::string_view, Feature> kKeys[] = {
        {"npc_otto", kTypeOttoEye}, {"eyebrow", kTypeEyebrow},     {"eye", kTypeEye},      {"nose", kTypeNose},
        {"mout", kTypeMouth},       {"moustache", kTypeMoustache}, {"goatee", kTypeGoatee}};
    auto key = std::ranges::find_if(kKeys, [&](auto& row) { return fInUrl(row.first); });
    if (key != std::end(kKeys)) part.feature = key->second;
  }
  // Tests the type and not the role, because a tattoo or a hatmask of this type has been given
  // another role above.
  if (xml.attribute("type") == "mask") part.minLayer = xml.whole("minlayer");
  return part;
}

PersonPart::PersonPart(const PartDescription& description) : m_description(description) {
  marker = description.marker;
  animationMarker = description.animationMarker;
  fStationary = description.numViews == 1 && marker == Marker::Pelvis;
  fDisableForeshorten = !description.fForeshorten || marker == Marker::Head || fStationary;
  fDisableAngleInterpolation = HelperString::contains(description.url, "hold");
}

std::string PersonPart::getPartUrl() const {
  const std::string& source = m_description.source;
  return source.starts_with('/') ? URLs::urlImage() + source.substr(1) : text(getUrl(), "/", source);
}

bool PersonPart::fOnHeadWith(std::string_view stKey) const {
  return marker == Marker::Head && HelperString::contains(getUrl(), stKey);
}

bool PersonPart::isVehicle() const {
  return marker == Marker::Base && HelperString::contains(getUrl(), "vehicle");
}

std::string PersonPart::toString() const {
  return text(getUrl(), "/", m_description.source, " ", nameOf(marker), " ", getLayer());
}

void PersonPart::setLoaded() {
  m_fLoaded = true;
  // Forgets the old view, since setView returns early when the view is unchanged and would not
  // look at the new art.
  m_view = 0;
  setView(0);
}

int PersonPart::artFor(int view) const {
  // The view whose art a feature borrows where it has none.
  constexpr int kLenders[] = {0, 3, 3, 0, 2, 1, 0};
  while (view && !fHasArt(view)) view = role() == Role::Feature ? kLenders[view] : 0;
  return view;
}

int PersonPart::setView(double angle) {
  if (!m_fLoaded) return 0;
  int view = PersonPartView::kViewFront;
  if (m_description.numViews == 2) {
    view = PersonPartView::normalizeAngle(angle) < kPi ? PersonPartView::kViewRight : PersonPartView::kViewLeft;
  } else if (m_description.numViews != 1) {
    view = PersonPartView::getViewForAngle(angle);
  }
  if (view == m_view) return view;

  int viewArt = m_rgfLeftOut[view] ? 0 : artFor(view);
  // A part without art for this view keeps the one it shows and returns that. Features and
  // left-out views go on and become blank instead.
  if (!viewArt && !m_rgfLeftOut[view] && role() != Role::Feature) return m_view;
  m_view = view;
  m_fBlank = !viewArt;
  // While blank, the last art's view is kept, so getPivot still has a pivot to work with.
  if (viewArt) m_viewArt = viewArt;
  onViewChanged();
  return view;
}

int PersonPart::getShoeOffset() const {
  constexpr int kView = PersonPartView::kViewFront, kHeightAnkle = 25;
  if (marker != Marker::ShoeRight || !fHasArt(kView)) return 0;
  Rect bounds = boundsOf(kView);
  // Both terms are truncated before subtracting. With a height of 60.8 and a pivot 23.7 below the
  // top, 60 - 23 leaves 37, and the shoe lifts by 12.
  double below = std::trunc(bounds.height) - std::trunc(pivotOf(kView).y - bounds.y);
  return std::max(0, HelperNumber::wrapToInt(below - kHeightAnkle));
}

void PersonPart::changeMarker(Marker markerNew, Point offset) {
  // With the same marker the offset is ignored; otherwise offsets of successive moves add up.
  if (markerNew == marker) return;
  marker = markerNew;
  fStationary = false;
  pivotShift = pivotShift + offset;
}

}  // namespace avatar
