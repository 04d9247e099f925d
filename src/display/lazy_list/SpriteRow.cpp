/*
 * Gives a row its own Txman, Filterman and Autoclean; on disposal the container part goes first
 * and the Autoclean last.
 */
#include "display/lazy_list/SpriteRow.h"

#include "display/Filterman.h"
#include "display/texture_assets/Txman.h"

namespace display {

SpriteRow::SpriteRow(Autocleaner* autocleanerParent)
    : m_autoclean(autocleanerParent, this), m_txman(make<Txman>(this)), m_filterman(make<Filterman>(this)) {}

void SpriteRow::onDispose() {
  Container::onDispose();
  m_autoclean.dispose(this);
}

}  // namespace display
