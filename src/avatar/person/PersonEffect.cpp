#include "avatar/person/PersonEffect.h"

#include <cstdlib>

#include "avatar/person/Person.h"
#include "core/debugging/Output.h"
#include "platform/formats/Xml.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

namespace personEffect_cpp {

using platform::Xml;

// Reads a colour, "0xRRGGBB" or the same in decimal.
int32_t readColor(const Xml& xml) {
  return int32_t(std::strtoul(std::string(xml.attribute("color")).c_str(), nullptr, 0) & 0xFFFFFF);
}

std::string readFill(const Xml& xml) {
  return std::string(xml.attribute("fill").empty() ? "skin" : xml.attribute("fill"));
}

struct PersonColorTransform : PersonEffect {
  explicit PersonColorTransform(const Xml& xml)
      : tint{readFill(xml),
             {xml.number("red", 1), xml.number("green", 1), xml.number("blue", 1), xml.number("alpha", 1),
              xml.number("redOffset"), xml.number("greenOffset"), xml.number("blueOffset"),
              xml.number("alphaOffset")}} {}

  // The transform is applied to the colour that the region has already been given.
  void applyTo(PersonLook& look) const override {
    PersonLook::Tint joined = tint;
    for (const PersonLook::Tint& before : look.rgtint) {
      if (before.stFill != tint.stFill) continue;
      uint32_t argb = tint.transform.apply(before.transform.apply(0xFFFFFFFF));
      joined.transform = PersonLook::paint(int32_t(argb & 0xFFFFFF), int(argb >> 24));
    }
    look.rgtint.push_back(joined);
  }

  PersonLook::Tint tint;
};

struct PersonColorEffect : PersonEffect {
  explicit PersonColorEffect(const Xml& xml)
      : tint{readFill(xml), PersonLook::paint(readColor(xml), xml.whole("alpha", 255))} {}

  void applyTo(PersonLook& look) const override { look.rgtint.push_back(tint); }

  PersonLook::Tint tint;
};

struct PersonGlowEffect : PersonEffect {
  explicit PersonGlowEffect(const Xml& xml) : color(readColor(xml)) {}

  void applyTo(PersonLook& look) const override { look.colorGlow = color; }

  int32_t color;
};

struct PersonPatternEffect : PersonEffect {
  PersonPatternEffect(const Xml& xml, const std::string& url, const Callback<void()>& onComplete)
      : pattern{readFill(xml), {}},
        onComplete(onComplete),
        qloader(Qloadmgr::addFile(text(url, "/", xml.attribute("source")), {this, &PersonPatternEffect::onPicture})) {}

  void onPicture(const platform::Picture& picture) {
    pattern.picture = picture;
    qloader = nullptr;
    onComplete();
  }
  void onDispose() override {
    if (qloader) qloader->cancel();
  }
  bool fReady() const override { return !qloader; }
  void applyTo(PersonLook& look) const override {
    if (!pattern.picture.fEmpty()) look.rgpattern.push_back(pattern);
  }

  PersonLook::Pattern pattern;
  Callback<void()> onComplete;
  Ref<Qloader> qloader;
};

struct PersonScaleEffect : PersonEffect {
  explicit PersonScaleEffect(const Xml& xml)
      : scale(scaleOrOne(xml.number("scale"))), scaleHead(xml.number("head", 1)) {}

  void wear(Person& person) override {
    person.setOverallScale(scale, true);
    person.setWidthScale(person.attributes().scaleWidth * scale, true);
    person.setPartScale(Marker::Head, scaleHead);
  }
  void remove(Person& person) override {
    person.setPartScale(Marker::Head, 1);
    person.resetScale();
  }

  double scale, scaleHead;
};

}  // namespace personEffect_cpp

Ref<PersonEffect> PersonEffect::createFromXML(const platform::Xml& xml, const std::string& url,
                                              const Callback<void()>& onComplete) {
  using namespace personEffect_cpp;
  std::string_view stType = xml.attribute("type");
  if (stType == "color") return make<PersonColorEffect>(xml);
  if (stType == "glow") return make<PersonGlowEffect>(xml);
  if (stType == "colortransform") return make<PersonColorTransform>(xml);
  if (stType == "pattern") return make<PersonPatternEffect>(xml, url, onComplete);
  if (stType == "scale") return make<PersonScaleEffect>(xml);
  Output::warn("PersonEffect", "Illegal effect type ", stType);
  return nullptr;
}

}  // namespace avatar
