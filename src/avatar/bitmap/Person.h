#pragma once

#include "avatar/person/Person.h"

namespace avatar::bitmap {

// A person whose parts all come from atlases. Its head is loaded before anything else.
class Person : public avatar::Person {
 public:
  using avatar::Person::Person;

  // The head's bounds, with a margin.
  std::optional<Rect> getHeadBounds() const override;

 protected:
  ClothesItemLoader::Wanted wanted() const override { return {.fPackage = false, .fAtlas = true}; }
  bool fMayLoad(const std::string& url) const override;
  bool readItem(const std::string& url, const platform::Xml& xml, const Folder& folder) override;
  Ref<PersonPart> makePart(const PartDescription& description, const platform::Xml& xmlItem,
                           const platform::Xml& xmlPart, const Folder& folder) override;
};

}  // namespace avatar::bitmap
