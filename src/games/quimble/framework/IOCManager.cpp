/*
 * Creates objects from rows of XML. Classes are defined first, then addXMLClassData() stores the
 * rows, and run() or instantiateObject() turns them into objects. A row's values may refer to
 * other rows, which are instantiated on the way, so an object can come into being before its own
 * turn in run().
 */
#include "games/quimble/framework/IOCManager.h"

#include "base/Error.h"

namespace quimble {
namespace iocManager_cpp {

std::string unqualified(std::string_view name) {
  // Without a dot, rfind() gives npos, and npos + 1 is 0, so the whole name remains.
  // "sounds.SoundManager" becomes "SoundManager".
  return std::string(name.substr(name.rfind('.') + 1));
}

}  // namespace iocManager_cpp

IOCManager::IOCManager(Autocleaner* owner) : FObject(owner), m_owner(owner) {
  define<FObject>("Object");
}

void IOCManager::onDispose() {
  m_rows.clear();
  FObject::onDispose();
}

void IOCManager::addXMLClassData(std::string_view map) {
  for (const platform::Xml& xml : platform::Xml::parse(map).children()) {
    std::string_view className = xml.attribute("className");
    if (!m_classes.contains(iocManager_cpp::unqualified(className))) throw Error("Unknown class in a map: ", className);
    // A repeated name is in the order twice but has one row, so run() merely finds the shared
    // object the second time.
    m_rows[m_order.emplace_back(xml.attribute("interfaceName"))] = {xml, nullptr};
  }
}

void IOCManager::run(const Parameters& parameters) {
  for (const std::string& interfaceName : m_order) {
    const platform::Xml& xml = m_rows[interfaceName].xml;
    if (xml.name() == "object" && !xml.flag("defer")) instantiateObject(interfaceName, parameters);
  }
}

Ref<FObject> IOCManager::instantiateObject(const std::string& interfaceName, const Parameters& parameters,
                                           Autocleaner* owner) {
  using iocManager_cpp::unqualified;
  auto found = m_rows.find(interfaceName);
  if (found == m_rows.end()) throw Error("No map has the interface ", interfaceName);
  Row& row = found->second;
  if (row.shared) return row.shared;

  Values arguments;
  for (const platform::Xml& param : row.xml["constructor"].children("param")) {
    arguments.push_back(valueOf(param, parameters));
  }
  // `owner` applies to this object alone: those created for its arguments and properties go to the
  // container's owner.
  Ref<FObject> object = m_classes[unqualified(row.xml.attribute("className"))](owner ? owner : m_owner, arguments);
  // Stored before the properties are read, so that a property that leads back to this row gets
  // this object instead of recursing endlessly.
  if (row.xml.name() == "object") row.shared = object;
  for (const platform::Xml& property : row.xml.children("property")) {
    object->properties[std::string(property.attribute("name"))] = valueOf(property, parameters);
  }
  auto member = m_statics.find(unqualified(row.xml.attribute("singletonProperty")));
  if (member != m_statics.end()) member->second(object.get());
  return object;
}

std::any IOCManager::valueOf(const platform::Xml& element, const Parameters& parameters) {
  if (element.has("interfaceName"))
    return instantiateObject(std::string(element.attribute("interfaceName")), parameters);
  if (element.has("id")) {
    auto found = parameters.find(std::string(element.attribute("id")));
    // An unknown id gives an empty value rather than an error.
    return found == parameters.end() ? std::any() : found->second;
  }
  if (element.attribute("type") == "Boolean") return element.flag("value");
  return std::string(element.attribute("value"));
}

}  // namespace quimble
