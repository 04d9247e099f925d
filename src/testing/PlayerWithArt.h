#pragma once

#include "display/modal/Kmodal.h"
#include "display/text_rendering/Label.h"
#include "standin/web/Content.h"
#include "testing/EnglishTexts.h"
#include "testing/Player.h"

namespace testing {

// A player with a stage that has modal layers, the stand-in's shared textures and English texts. The stage has the
// game's real height.
class PlayerWithArt : public Player {
 public:
  PlayerWithArt() {
    functionOther = [](std::string_view path) {
      std::optional<standin::WebAnswer> answer = standin::contentOf(base::text("/i/assets/textures/", path));
      return answer ? answer->stBody : "";
    };
    display::ManifestTexture::load(nullptr, "shared/manifest", nullptr);
    settle();
    engine->stage().setStageSize(4320, 2160);
    display::SpriteGlazeRoot::instance()->addChild(layer);
    layer->install();
  }
  ~PlayerWithArt() { display::Kmodal::reset(); }

  // Finds the topmost label below an object that shows this text.
  static display::LabelBase* find(glaze::DisplayObject* dob, std::string_view st) {
    if (auto* label = dynamic_cast<display::Label*>(dob); label && label->st().toString() == st) return label;
    if (auto* label = dynamic_cast<display::LabelString*>(dob); label && label->st() == st) return label;
    glaze::Container* dobc = dob->asContainer();
    for (int i = dobc ? dobc->cchild() : 0; i-- > 0;) {
      if (display::LabelBase* found = find(dobc->childAt(i), st)) return found;
    }
    return nullptr;
  }

  EnglishTexts texts;
  base::Ref<display::SpriteModalLayer> layer = base::make<display::SpriteModalLayer>(4320, 2160);
};

}  // namespace testing
