#pragma once

#include <string>

#include "base/Callback.h"

namespace platform {
class Xml;
}

namespace avatar {

class Person;
struct PersonLook;

// An effect of an item on the whole person. Such an item has effects in place of parts (docs/formats.md).
class PersonEffect : public virtual Object {
 public:
  // Null, with a line in the log, for an unknown type. An effect that has a file to load calls back when it is ready.
  static Ref<PersonEffect> createFromXML(const platform::Xml& xml, const std::string& url,
                                         const Callback<void()>& onComplete);

  virtual bool fReady() const { return true; }
  virtual void wear(Person&) {}
  virtual void remove(Person&) {}
  // Changes the person's look, for as long as the item is worn.
  virtual void applyTo(PersonLook&) const {}
};

}  // namespace avatar
