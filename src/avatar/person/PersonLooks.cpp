/*
 * Changes how a person looks and how large it is. Setters with a temporary flag write the working
 * values (m_look, m_overallScale, m_widthScale) and, unless the change is temporary, the saved
 * m_attributes too. Colour and pattern changes then go through updateLook, size changes through
 * updateScale, and eye changes straight to the face. updateShoeOffsetY works out from the shown
 * parts how far the person is lifted.
 */
#include <algorithm>

#include "avatar/parts/MoviePart.h"
#include "avatar/person/Person.h"
#include "avatar/person/PersonEffect.h"
#include "core/helpers/HelperNumber.h"

namespace avatar {

void Person::setBodyType(int32_t bodyType) {
  m_attributes.bodyType = bodyType;
  m_animations.setBodyType(bodyType);
}

// Colours

int32_t Person::getColor(Kavatarcolor kavatarcolor, bool perm) const {
  return (perm ? m_attributes.colors : m_look.colors)[kavatarcolor];
}

void Person::setColor(Kavatarcolor kavatarcolor, int32_t color, int alpha, bool temporary) {
  // A temporary colour leaves the saved one alone, but alpha has no saved copy and is overwritten
  // either way.
  if (!temporary) m_attributes.colors[kavatarcolor] = color;
  m_look.colors[kavatarcolor] = color;
  m_rgalpha[std::size_t(kavatarcolor)] = alpha;
  updateLook();
}

void Person::setBitmapFill(const platform::Picture& pattern, const std::string& filltype) {
  m_pattern = {filltype, pattern};
  updateLook();
}

void Person::updateLook() {
  // The braces build a new look from the old colours and version before the assignment, so tints,
  // patterns, tattoos and masks start empty and don't pile up from call to call.
  m_look = {.colors = m_look.colors, .version = m_look.version + 1};
  for (std::size_t icolor = 0; icolor < m_rgalpha.size(); ++icolor) {
    int32_t color = m_look.colors.values[icolor];
    // A fill without a colour still needs a tint when its alpha isn't 255.
    if (color != PersonColors::kNone || m_rgalpha[icolor] != 255)
      m_look.rgtint.push_back({std::string(kFillNames[icolor]), PersonLook::paint(color, m_rgalpha[icolor])});
  }
  if (!m_pattern.picture.fEmpty()) m_look.rgpattern.push_back(m_pattern);
  for (PersonPart* part : m_rgpartShown) {
    auto* movie = dynamic_cast<MoviePart*>(part);
    if (!movie || part->role() == PersonPart::Role::Shown || part->role() == PersonPart::Role::Feature) continue;
    (part->role() == PersonPart::Role::Tattoo ? m_look.rgtattoo : m_look.rgmask).push_back(movie);
  }
  for (PersonEffect* effect : m_rgeffectShown) effect->applyTo(m_look);
  m_animations.removeBitmapAnimations();
  rendered.fire();
}

// Measures

double Person::getMetric(Kavatarmetric kavatarmetric) const {
  const PartScales& scales = m_attributes.scaleParts;
  // The enumerator is the index, so this list must keep the order of Kavatarmetric. The left arm
  // and leg stand for both sides.
  const double rgvalue[] = {m_attributes.eyeScale,
                            m_attributes.eyeOffset.x,
                            m_attributes.eyeOffset.y,
                            scaleOrOne(scales[Marker::ArmUpperLeft]),
                            scaleOrOne(scales[Marker::ArmLowerLeft]),
                            scaleOrOne(scales[Marker::LegUpperLeft]),
                            scaleOrOne(scales[Marker::LegLowerLeft]),
                            m_attributes.scaleWidth,
                            m_attributes.scaleOverall};
  return rgvalue[int(kavatarmetric)];
}

void Person::setMetric(Kavatarmetric kavatarmetric, double value) {
  using enum Kavatarmetric;
  // setEyeOffset and setScale take all their values at once, so the lambda swaps in the new value
  // and reads the others from the saved attributes. With an offset of (3, 2), EyePosition 5 gives
  // (3, 5).
  auto metric = [&](Kavatarmetric other) { return other == kavatarmetric ? value : getMetric(other); };
  if (kavatarmetric == EyeScale) return setEyeScale(value);
  if (kavatarmetric == EyeSpacing || kavatarmetric == EyePosition)
    return setEyeOffset({metric(EyeSpacing), metric(EyePosition)});
  setScale(metric(LegsUpperScale), metric(LegsLowerScale), metric(ArmsUpperScale), metric(ArmsLowerScale),
           metric(BodyHeightScale), metric(BodyWidthScale));
}

void Person::setScale(double legUpper, double legLower, double armUpper, double armLower, double height, double width) {
  if (m_attributes.setScale(legUpper, legLower, armUpper, armLower, height, width)) resetScale();
}

void Person::setOverallScale(double scale, bool temporary) {
  if (!temporary) m_attributes.scaleOverall = scale;
  m_overallScale = scale;
  updateScale();
}

void Person::setWidthScale(double scale, bool temporary) {
  if (!temporary) m_attributes.scaleWidth = scale;
  m_widthScale = scale;
  updateScale();
}

void Person::setPartScale(Marker marker, double scale) {
  m_attributes.scaleParts[marker] = scale;
  updateScale();
}

void Person::resetScale() {
  m_overallScale = m_attributes.scaleOverall;
  m_widthScale = m_attributes.scaleWidth;
  updateScale();
}

void Person::updateScale() {
  m_animations.removeBitmapAnimations();
  // The width goes in relative to the overall scale: 1.5 over 1.5 gives 1, and 1 over 2 gives 0.5.
  m_animations.updateScale(m_overallScale, m_widthScale / scaleOrOne(m_overallScale), m_attributes.scaleParts);
  m_fBuildDue = true;
  forceRedraw();
}

void Person::setEyeScale(double scale) {
  m_attributes.eyeScale = scaleOrOne(scale);
  m_face->setFeatureScale(PartDescription::kTypeEye, scale);
  rendered.fire();
}

void Person::setEyeOffset(Point offset) {
  m_attributes.eyeOffset = offset;
  m_face->setFeatureOffset(PartDescription::kTypeEye, offset);
  rendered.fire();
}

// Lifts the person so that heels and wheels stand on the floor, and so does a head without a body.
void Person::updateShoeOffsetY() {
  int32_t shoeOffset = 0;
  m_vehicleOffset = 0;
  Animation3D* standing = m_animations.defaultAnimation();
  if (isHeadOnly()) {
    if (standing) shoeOffset = -HelperNumber::wrapToInt(standing->getHeight(Marker::Head) * m_overallScale);
  } else {
    for (PersonPart* part : m_rgpartShown) {
      if (part->isVehicle() && part->fCovered) continue;
      // A negative offset beats a positive one, whatever the order of the parts: 10, -1, 20 ends
      // at -1. Among positive ones the largest counts, among negative ones the last.
      if (int offset = part->getShoeOffset(); offset < 0 || (offset > shoeOffset && shoeOffset >= 0))
        shoeOffset = offset;
      if (!part->isVehicle() || !part->viewArt()) continue;
      double below = HelperNumber::wrapToInt(part->bounds().bottom() - part->getPivot().y);
      // A vehicle that reaches 10 below its pivot, with a shoe offset of -1 and an overall scale
      // of 1.5, gives 15 here, and the sum below is 15 - 1 = 14.
      if (part->getShoeOffset() < 0) below *= m_overallScale;
      m_vehicleOffset = std::max(m_vehicleOffset, HelperNumber::wrapToInt(below));
    }
  }
  m_offset.setShoeOffset(HelperNumber::wrapToInt(double(shoeOffset) + m_vehicleOffset));
  m_offset.update(m_base, m_animationBase);
  forceRedraw();
}

}  // namespace avatar
