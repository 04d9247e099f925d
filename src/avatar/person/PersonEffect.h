#pragma once

#include <string>

#include "base/Callback.h"

namespace platform {
class Xml;
}

namespace avatar {

class Person;
struct PersonLook;

// What an item does to the whole person, in place of having parts (docs/formats.md).
class PersonEffect : public virtual Object {
 public:
  // None, with a line in the log, for a type that is unknown. One that has a file to load calls back when it is ready.
  static Ref<PersonEffect> createFromXML(const platform::Xml& xml, const std::string& url,
                                         const Callback<void()>& onComplete);

  virtual bool fReady() const { return true; }
  virtual void wear(Person&) {}
  virtual void remove(Person&) {}
  // While it is worn.
  virtual void applyTo(PersonLook&) const {}
};

}  // namespace avatar
