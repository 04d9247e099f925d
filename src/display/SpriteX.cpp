#include "display/SpriteX.h"

#include "platform/glaze/Shapes.h"

namespace display {

Ref<glaze::Quad> SpriteXAbstract::mkQuad(double width, double height, uint32_t color, double alpha) {
  return make<glaze::Quad>(width, height, color, alpha);
}

SpriteX::SpriteX(Autocleaner* autocleaner, Txman* txman, Filterman* filterman)
    : m_autocleaner(autocleaner), m_txman(txman), m_filterman(filterman) {
  m_autocleaner->autoclean().trackObjectToDispose(this);
}

void SpriteX::onDispose() {
  Container::onDispose();
  if (Autocleaner* autocleaner = std::exchange(m_autocleaner, nullptr))
    autocleaner->autoclean().untrackObjectToDispose(this);
}

}  // namespace display
