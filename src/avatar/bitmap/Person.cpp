#include "avatar/bitmap/Person.h"

#include "avatar/parts/AtlasPart.h"
#include "core/helpers/HelperString.h"

namespace avatar::bitmap {

std::optional<Rect> Person::getHeadBounds() const {
  std::optional<Rect> bounds = avatar::Person::getHeadBounds();
  return bounds ? std::optional(bounds->grown(10, 10)) : std::nullopt;
}

// Other items wait while a head is loading. A costume has no head, so nothing waits for one.
bool Person::fMayLoad(const std::string& url) const {
  auto fHead = [](std::string_view url) { return HelperString::contains(url, "head"); };
  return fHead(url) || isGlaze() || !fAwaitsItem(fHead);
}

bool Person::readItem(const std::string& url, const platform::Xml& xml, const Folder& folder) {
  return folder.atlas && readParts(url, xml, folder);
}

Ref<PersonPart> Person::makePart(const PartDescription& description, const platform::Xml&, const platform::Xml&,
                                 const Folder& folder) {
  PartDescription plain = description;
  // In this renderer any part joins the group of its marker, a tattoo is a picture like any other, and masks stay
  // unseen.
  plain.fInGroup = true;
  if (plain.role == PersonPart::Role::Tattoo) plain.role = PersonPart::Role::Shown;
  return make<AtlasPart>(plain, folder.atlas);
}

}  // namespace avatar::bitmap
