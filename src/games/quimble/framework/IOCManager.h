#pragma once

#include "games/quimble/framework/FObject.h"
#include "platform/formats/Xml.h"

namespace quimble {

using Parameters = std::map<std::string, std::any>;

// The object container (inversion of control). For each interface name its maps say which class is created, whether
// once or for each request, with which values, and which static member refers to it:
//
//   container->define<SoundManager>("SoundManager");
//   container->addXMLClassData(R"(<data><object interfaceName="SoundManager" className="sounds.SoundManager"
//                                               singletonProperty="sounds.SoundManager::current"/></data>)");
//   container->run({});
//
// A class is known by the last part of its qualified name. If two rows have the same interface name, the later counts.
// Objects belong to the container's owner, and so outlive the container. An error in a map throws.
class IOCManager : public FObject {
 public:
  inline static Weak<IOCManager> current;

  explicit IOCManager(Autocleaner* owner);

  // Registers a class. It is constructed with its owner and, if it takes them, the row's arguments. If it has a member
  // `current`, rows may refer to that.
  template <class T>
  void define(const std::string& className) {
    m_classes[className] = [](Autocleaner* owner, const Values& arguments) -> Ref<FObject> {
      if constexpr (std::is_constructible_v<T, Autocleaner*, const Values&>) {
        return make<T>(owner, arguments);
      } else {
        return make<T>(owner);
      }
    };
    if constexpr (requires { T::current; }) {
      m_statics[className + "::current"] = [](FObject* object) { T::current = dynamic_cast<T*>(object); };
    }
  }

  void addXMLClassData(std::string_view map);
  // Creates the shared objects that aren't deferred, in the order of their rows.
  void run(const Parameters& parameters);
  // Returns the shared object. If the row is a recipe, a new object is created, which may have another owner.
  Ref<FObject> instantiateObject(const std::string& interfaceName, const Parameters& parameters = {},
                                 Autocleaner* owner = nullptr);

 private:
  struct Row {
    platform::Xml xml;
    Ref<FObject> shared;
  };

  void onDispose() override;
  std::any valueOf(const platform::Xml& element, const Parameters& parameters);

  Autocleaner* const m_owner;
  std::map<std::string, Ref<FObject> (*)(Autocleaner*, const Values&)> m_classes;
  std::map<std::string, void (*)(FObject*)> m_statics;
  std::map<std::string, Row> m_rows;
  std::vector<std::string> m_order;
};

}  // namespace quimble
