/*
 * Shows a part with the art of a loaded movie. constructPart sorts the movie's containers by view
 * into an Art, which createPartLayers shares with the pieces that it splits off. sprite asks the
 * atlas first, if there is one and fOnlyColored allows it; otherwise it looks for a cached picture
 * and, if permitted, has draw make one. draw works on the shared art itself, inserting patterns
 * and tattoos and taking them out again, so one draw must finish before another begins on the same
 * art.
 */
#include "avatar/parts/MoviePart.h"

#include <algorithm>
#include <cmath>

#include "avatar/loading/AvatarItemAtlas.h"
#include "avatar/loading/MovieLoad.h"
#include "avatar/parts/AtlasPart.h"
#include "avatar/parts/SpecialParts.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "platform/glaze/Shapes.h"
#include "platform/movie/Node.h"
#include "platform/picture/Canvas.h"

namespace avatar {

using platform::Clip;
using platform::FlipbookHelper;
using platform::Group;
using platform::Node;

namespace moviePart_cpp {

constexpr std::string_view kFillPattern = "fillpattern";

bool fNamed(const Node& node, std::string_view stPart) {
  return HelperString::contains(node.name(), stPart);
}

// Returns a hash of what the clips in a tree show, by which a change of their frames is noticed. It is 0 if no clip has
// several frames.
uint32_t hashFrames(Node* node) {
  Group* group = node->asGroup();
  if (!group) return 0;
  Clip* clip = node->asClip();
  const bool fFrames = clip && clip->totalFrames() > 1;
  uint32_t hash = fFrames;
  for (uint32_t number = 0; Node * child : group->children()) {
    ++number;
    // Hidden children are skipped but still numbered, so the hash depends on which child is shown.
    if (!group->fOnFrame(*child)) continue;
    uint32_t hashChild = hashFrames(child);
    // The top bit keeps the hash from wrapping to 0, which would mean that nothing is animated.
    if (fFrames || hashChild) hash = ((hash * 16777619 + number) * 16777619 + hashChild) | 1u << 31;
  }
  return hash;
}

void tint(Node* node, const std::vector<PersonLook::Tint>& rgtint) {
  // The search runs from the back, so the last matching tint wins. A node without a match gets the
  // default transform, which clears what an earlier draw left.
  auto found = std::find_if(rgtint.rbegin(), rgtint.rend(), [&](auto& tint) { return fNamed(*node, tint.stFill); });
  node->setColors(found == rgtint.rend() ? platform::ColorTransform() : found->transform);
  if (Group* group = node->asGroup())
    for (Node* child : group->children()) tint(child, rgtint);
}

// Adds a picture of the pattern, in the shape of each region, directly above the region.
void layPattern(Group* group, const PersonLook::Pattern& pattern, std::vector<Ref<Node>>& inserts) {
  // Goes down from the top, so that a picture inserted at ichild + 1 neither shifts the children
  // still to come nor is visited itself.
  for (int ichild = group->cchild() - 1; ichild >= 0; --ichild) {
    Node* region = group->childAt(ichild);
    if (!fNamed(*region, pattern.stFill)) {
      if (region->asGroup()) layPattern(region->asGroup(), pattern, inserts);
      continue;
    }
    Rect bounds = region->bounds();
    if (std::min(bounds.width, bounds.height) < 2 || std::max(bounds.width, bounds.height) > 2880) continue;
    // Two pixels per unit, with at most 1024 along the longer side: a region 800 long is drawn at
    // 1.28.
    double scale = std::min(2.0, 1024 / std::max(bounds.width, bounds.height));
    Matrix toPixels{scale, 0, 0, scale, -bounds.x * scale, -bounds.y * scale};
    platform::Picture shape = drawNode(*region, bounds, scale);
    platform::Canvas canvas(shape.width(), shape.height());
    canvas.fill(platform::Path(toPixels.apply(bounds)), platform::Paint::pattern(pattern.picture, toPixels));
    canvas.draw(shape, {}, {.blend = platform::Blend::Mask});
    auto node = make<platform::PictureNode>(canvas.finish(), std::string(kFillPattern));
    // Undoes the pixel scale and the shift to the origin, then follows the region's own matrix, so
    // that the picture lies on the region.
    node->setMatrix(toPixels.inverse().then(region->matrix()));
    group->addChildAt(node, ichild + 1);
    inserts.push_back(node);
  }
}

}  // namespace moviePart_cpp

// The art of a part, shared by the parts that were split off.
struct MoviePart::Art : virtual Object {
  struct View {
    Ref<Group> containers;
    Point pivot;
    Ref<Node> head;
    bool fAnimated = false;
    std::optional<Rect> bounds;  // cached for a view that isn't animated
  };
  ByView<View> views;
  std::optional<double> xPupil;
  // Goes into the key of the cached pictures, so raising it makes them be drawn anew.
  uint32_t version = 0;
};

MoviePart::MoviePart(const PartDescription& description) : PersonPart(description) {
  if (HelperString::contains(description.source, "_gap")) skirtGap = kSkirtGapPelvis;
  // A feature's frames are moved by the face.
  m_fAnimationEnabled = role() != Role::Feature;
}

MoviePart::~MoviePart() = default;

void MoviePart::onDispose() {
  m_load = nullptr;
  m_rgfx.clear();
}

void MoviePart::load(const Callback<void(MoviePart*)>& functionLoaded) {
  m_functionLoaded = functionLoaded;
  m_load = make<MovieLoad>(getPartUrl(), MovieLoad::Complete{this, &MoviePart::onMovie});
}

void MoviePart::onMovie(Clip* movie) {
  if (movie) {
    constructPart(movie);
  } else {
    Output::trace(this, "Error: ", toString(), " has invalid Flipbook null");
  }
  // Also called for a movie that is null. constructPart hasn't run for it, so the caller can't
  // take the call as proof of art.
  m_functionLoaded(this);
}

void MoviePart::constructPart(Clip* movie) {
  m_art = make<Art>();
  for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
    Art::View& art = m_art->views[view];
    // Works on a copy of the list, since moving a container into art.containers takes it out of
    // the movie.
    for (Node* child : std::vector(movie->children())) {
      Group* container = child->asGroup();
      if (!container || !child->name().starts_with(PersonPartView::getNameForView(view))) continue;
      for (int ichild = container->cchild() - 1; ichild >= 0; --ichild) {
        Node* node = container->childAt(ichild);
        if (node->name() == "head" && node->asClip()) art.head = node;
        if (node->name() == "pupil") m_art->xPupil = node->x();
        if (!moviePart_cpp::fNamed(*node, "pivot")) continue;
        // The container loses its position below but keeps its scale, so a pivot at 10 in a
        // container scaled by 0.5 lies at 5.
        art.pivot = {node->x() * container->scaleX(), node->y() * container->scaleY()};
        container->removeChild(node);
      }
      container->setPosition({});
      if (!art.containers) art.containers = make<Group>();
      art.containers->addChildAt(container, 0);
    }
  }
  artChanged();
  setLoaded();
}

// Must run after a change to the art's tree: it makes cached pictures and bounds invalid and finds
// out again which views are animated.
void MoviePart::artChanged() {
  ++m_art->version;
  for (Art::View& art : m_art->views) {
    art.fAnimated = art.containers && moviePart_cpp::hashFrames(art.containers);
    art.bounds.reset();
  }
}

void MoviePart::setAtlas(AvatarItemAtlas* atlas) {
  if (atlas && role() == Role::Shown && !isHead() && !isBeard()) m_atlasPart = make<AtlasPart>(m_description, atlas);
}

std::vector<Ref<MoviePart>> MoviePart::createPartLayers() {
  using View = PersonPartView;
  std::vector<Ref<MoviePart>> rgpiece;
  std::string_view legLeft = nameOf(Marker::LegUpperLeft), legRight = nameOf(Marker::LegUpperRight);
  if (role() != Role::Shown || m_description.numViews == 1) return rgpiece;

  auto views = [](auto fTaken) {
    ByView<bool> rgfView{};
    for (int view = 1; view <= View::kNumViews; ++view) rgfView[view] = fTaken(view);
    return rgfView;
  };
  const ByView<int> layers = m_description.layers;
  const int layerOwn = getLayer();
  if (skirtGap == kSkirtGapPelvis) {
    // Views 1 and 2 go to the left leg, 4 and 5 to the right; front and back stay with this part.
    rgpiece = {makePiece(layerOwn, views([](int view) { return view < View::kViewFront; }), legLeft),
               makePiece(layerOwn, views([](int view) { return view > View::kViewFront && view < View::kViewBack; }),
                         legRight)};
    rgpiece[0]->skirtGap = kSkirtGapLeft;
    rgpiece[1]->skirtGap = kSkirtGapRight;
    for (MoviePart* piece : rgpiece) piece->m_description.layers = layers;
  } else {
    for (int view = 1; view <= View::kNumViews; ++view) {
      int layer = layers[view];
      // makePiece marks its views as left out here, so a layer that several views share yields one
      // piece. With an own layer of 7 and a 5 in views 1 and 2, view 1 takes both and view 2 is
      // skipped.
      if (layer == layerOwn || m_rgfLeftOut[view]) continue;
      bool fUnderLeg = m_description.fCanDrawUnderLeg && (layer == -1 || layer == -2);
      rgpiece.push_back(makePiece(layer, views([&](int other) { return layers[other] == layer; }),
                                  !fUnderLeg    ? ""
                                  : layer == -1 ? legLeft
                                                : legRight));
    }
    // The views that this part still shows all lie on its own layer.
    m_description.layers.fill(layerOwn);
  }
  if (!rgpiece.empty()) setLoaded();
  return rgpiece;
}

Ref<MoviePart> MoviePart::makePiece(int layer, const ByView<bool>& rgfView, std::string_view group) {
  PartDescription description = m_description;
  description.layers.fill(layer);
  description.group = group;
  description.fInGroup = true;
  auto piece = make<MoviePart>(description);
  piece->changeMarker(marker, pivotShift);
  piece->m_art = m_art;
  piece->m_atlasPart = m_atlasPart;
  for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
    piece->m_rgfLeftOut[view] = !rgfView[view];
    // A view that the piece takes is given up here, so that it isn't shown twice.
    m_rgfLeftOut[view] |= rgfView[view];
  }
  piece->setLoaded();
  return piece;
}

bool MoviePart::fHasArt(int view) const {
  return viewOf(view);
}

Group* MoviePart::viewOf(int view) const {
  return m_art ? m_art->views[view].containers.get() : nullptr;
}

Group* MoviePart::shownContainer() const {
  return viewArt() ? viewOf(viewArt())->childAt(0)->asGroup() : nullptr;
}

Point MoviePart::pivotOf(int view) const {
  return m_art ? m_art->views[view].pivot : Point();
}

Rect MoviePart::boundsOf(int view) const {
  Art::View& art = m_art->views[view];
  // Changing frames and moving pupils can alter the outline between calls, so these bounds are
  // measured anew.
  if (art.fAnimated || role() == Role::Feature) return art.containers->bounds();
  if (!art.bounds) art.bounds = art.containers->bounds();
  return *art.bounds;
}

Rect MoviePart::headBounds() const {
  Node* head = viewArt() ? m_art->views[viewArt()].head.get() : nullptr;
  return head ? head->bounds(viewOf(viewArt())) : bounds();
}

std::optional<Point> MoviePart::registration(std::string_view stName) const {
  Node* point = viewArt() ? shownContainer()->childByName(stName) : nullptr;
  return point ? std::optional(point->position()) : std::nullopt;
}

void MoviePart::onViewChanged() {
  m_frame = 0;
  m_stLabel.clear();
  // The tree is shared, so views that were given to another piece are left alone; they may be
  // playing there.
  for (int view = 1; view <= PersonPartView::kNumViews; ++view)
    if (m_art->views[view].fAnimated && !m_rgfLeftOut[view]) FlipbookHelper::stopRecursive(viewOf(view), 0);
  for (PersonPartFx* fx : m_rgfx) fx->placeOn(this);
  enableAnimation(m_fAnimationEnabled);
}

void MoviePart::addFx(PersonPartFx* fx) {
  m_rgfx.push_back(fx);
  fx->attach(this);
}

template <class Visit>
void MoviePart::forEachAnimatedClip(Visit visit) const {
  if (!viewArt()) return;
  for (Node* container : viewOf(viewArt())->children()) {
    Clip* clip = container->asClip();
    if (!clip) continue;
    Node* first = clip->childAt(0);
    // A container with one frame around a clip is just a wrapper, and the inner clip holds the
    // frames.
    visit(clip->totalFrames() == 1 && first && first->asClip() ? first->asClip() : clip);
  }
}

void MoviePart::setFrame(int frame) {
  // After a label, even the same number must be applied again, since the clips have played on from
  // the label.
  if (frame == m_frame && m_stLabel.empty()) return;
  m_frame = frame;
  m_stLabel.clear();
  if (frame >= 0) forEachAnimatedClip([&](Clip* clip) { clip->gotoAndStop(frame); });
}

void MoviePart::setFrame(std::string_view stLabel) {
  if (stLabel == m_stLabel) return;
  m_stLabel = stLabel;
  forEachAnimatedClip([&](Clip* clip) { clip->gotoAndPlay(clip->labelFrame(stLabel)); });
}

int MoviePart::totalFrames() const {
  int cframe = 1;
  forEachAnimatedClip([&](Clip* clip) { cframe = clip->totalFrames(); });
  return cframe;
}

int MoviePart::currentFrame() const {
  int frame = 1;
  forEachAnimatedClip([&](Clip* clip) { frame = clip->currentFrame(); });
  return frame;
}

void MoviePart::enableAnimation(bool state) {
  // The wish is kept even if no art is shown, and onViewChanged applies it to the next view.
  m_fAnimationEnabled = state && role() != Role::Feature;
  if (!viewArt() || !m_art->views[viewArt()].fAnimated) return;
  auto apply = [&](Node* node) {
    if (!m_fAnimationEnabled) return FlipbookHelper::stopRecursive(node, 1);
    // If there is an animation marker, the avatar's clip chooses the art's own frames.
    animationMarker.empty() ? FlipbookHelper::playRecursive(node) : FlipbookHelper::playChildren(node);
  };
  for (Node* container : viewOf(viewArt())->children()) {
    if (container->asClip() && container->asClip()->totalFrames() > 1) {
      apply(container);
    } else {
      for (Node* child : container->asGroup()->children()) apply(child);
    }
  }
}

uint32_t MoviePart::frames() const {
  return viewArt() && m_art->views[viewArt()].fAnimated ? moviePart_cpp::hashFrames(viewOf(viewArt())) : 0;
}

bool MoviePart::fPlayedOn() {
  uint32_t framesNow = frames() + m_art->version;
  return std::exchange(m_framesSeen, framesNow) != framesNow;
}

bool MoviePart::fTakesMask(const MoviePart& mask) const {
  if (role() != Role::Shown || fFaceHead() || mask.marker != marker || !mask.fHasArt(viewArt())) return false;
  int layer = getLayer();
  // The mask must lie above this part. Hair then takes it on any layer; another part must be a
  // head or above layer 70, and not below the mask's minLayer: with 72 there, layer 75 is masked
  // and 71 isn't.
  return layer < mask.getLayer() && (isHair() || ((layer > 70 || isHead()) && layer >= mask.description().minLayer));
}

bool MoviePart::fTakesTattoo(const MoviePart& tattoo) const {
  if (role() == Role::Tattoo || tattoo.marker != marker || getLayer() > 80 || !tattoo.fHasArt(viewArt())) return false;
  if (marker != Marker::Head) return true;
  bool fSide = m_view == PersonPartView::kViewLeft || m_view == PersonPartView::kViewRight;
  // Seen from the side, a part with "mouth" in its address carries a head tattoo; otherwise the
  // head and the beard do.
  return fSide ? HelperString::contains(getUrl(), "mouth") : isHead() || isBeard();
}

void MoviePart::applyTattoo(const MoviePart& tattoo, Inserts& inserts) {
  Group* target = viewOf(viewArt())->children().back()->asGroup();
  for (int ichild = target->cchild() - 1; ichild >= 0; --ichild) {
    if (!moviePart_cpp::fNamed(*target->childAt(ichild), "skin")) continue;
    Node* above = target->childAt(ichild + 1);
    Node* art = tattoo.viewOf(viewArt());
    art->setPosition(pivotOf(viewArt()) - tattoo.pivotOf(viewArt()));
    // A pattern over the skin must stay below the tattoo, so the tattoo goes one place higher if
    // there is one.
    target->addChildAt(art, ichild + (above && above->name() == moviePart_cpp::kFillPattern ? 2 : 1));
    inserts.push_back(art);
    return;
  }
}

void MoviePart::applyMask(platform::Canvas& canvas, const MoviePart& mask) {
  Point at = pivotOf(viewArt()) - mask.pivotOf(viewArt());
  Rect shape = mask.boundsOf(viewArt());
  canvas.beginGroup();
  canvas.transform(Matrix::translation(at.x, at.y));
  mask.viewOf(viewArt())->drawContent(canvas, {});
  // An erasing mask erases everything above it, too, so that no hair sticks out of the top of a hat.
  double yTop = bounds().y - at.y - 2;
  bool fErase = mask.role() == Role::Erase;
  // With the part's top at -50, the mask's at -30 and equal pivots, the fill runs from -52 to -29,
  // one unit into the mask, which leaves no gap.
  if (fErase && yTop < shape.y) canvas.fill(platform::Path({shape.x, yTop, shape.width, shape.y + 1 - yTop}), 0);
  canvas.endGroup({.blend = fErase ? platform::Blend::Erase : platform::Blend::Mask});
}

// Needs xPupil to be set. Counting from the stored x, not the present one, keeps repeated draws
// from adding up the shift of 3.
void MoviePart::placePupils() {
  bool fSide = m_view == PersonPartView::kViewLeft || m_view == PersonPartView::kViewRight;
  for (Node* container : viewOf(viewArt())->children())
    for (Node* child : container->asGroup()->children())
      if (child->name().starts_with("pupil")) child->setX(*m_art->xPupil - (fSide ? 3 : 0));
}

void MoviePart::draw(platform::Canvas& canvas, const PersonLook& look) {
  if (!viewArt()) return;
  Group* art = viewOf(viewArt());
  Inserts inserts;
  if (role() == Role::Feature && m_art->xPupil) placePupils();
  // Patterns come before tattoos because applyTattoo looks for the pattern above the skin. Tinting
  // follows both, so that it reaches the inserted nodes as well.
  for (const PersonLook::Pattern& pattern : look.rgpattern) moviePart_cpp::layPattern(art, pattern, inserts);
  for (const MoviePart* tattoo : look.rgtattoo)
    if (fTakesTattoo(*tattoo)) applyTattoo(*tattoo, inserts);
  moviePart_cpp::tint(art, look.rgtint);
  // This pass also resets the look's other tints, since nodes that don't match fall back to the
  // default.
  if (m_useViewColors) moviePart_cpp::tint(art, {{"skin", PersonLook::paint(PersonPartView::ViewColors[m_view])}});

  auto fMasks = [&](const MoviePart* mask) { return fTakesMask(*mask); };
  bool fMasked = headMask || std::ranges::any_of(look.rgmask, fMasks);
  // The group keeps the masks' blending to this part; without it they would cut into what the
  // canvas already holds.
  if (fMasked) canvas.beginGroup();
  art->drawContent(canvas, {});
  for (const MoviePart* mask : look.rgmask)
    if (fMasks(mask)) applyMask(canvas, *mask);
  if (headMask) {
    canvas.beginGroup();
    canvas.transform(fromHead);
    headMask->draw(canvas, look);
    canvas.endGroup({.blend = platform::Blend::Mask});
  }
  if (fMasked) canvas.endGroup();
  // The art serves later draws and other pieces, and a tattoo's art belongs to another part, so
  // nothing may stay behind.
  for (Node* node : inserts) node->removeFromParent();
}

// Tells whether atlas textures, which take just the body colours, can show this look. A tint
// passes if it paints a known fill with that fill's body colour; masks and tattoos count only if
// this part takes them. Needs a view with art.
bool MoviePart::fOnlyColored(const PersonLook& look) const {
  auto fBodyColor = [&](const PersonLook::Tint& tint) {
    auto stFill = std::ranges::find(kFillNames, tint.stFill);
    return stFill != std::end(kFillNames) &&
           tint.transform == PersonLook::paint(look.colors[Kavatarcolor(stFill - kFillNames)]);
  };
  return !m_art->views[viewArt()].fAnimated && m_rgfx.empty() && look.rgpattern.empty() && !m_useViewColors &&
         std::ranges::all_of(look.rgtint, fBodyColor) &&
         std::ranges::none_of(look.rgmask, [&](const MoviePart* mask) { return fTakesMask(*mask); }) &&
         std::ranges::none_of(look.rgtattoo, [&](const MoviePart* tattoo) { return fTakesTattoo(*tattoo); });
}

PersonPart::Sprite MoviePart::sprite(const PersonLook& look, double pixelsPerUnit, bool fMayDraw) {
  int view = viewArt();
  if (!view) return nullptr;
  uint32_t version = look.version + m_art->version;
  if (m_atlasPart) {
    std::pair viewAndVersion{view, version};
    // The decision is kept until the view or the combined version changes.
    if (std::exchange(m_viewAndVersionDecided, viewAndVersion) != viewAndVersion) m_fFromAtlas = fOnlyColored(look);
    Sprite sprite = m_fFromAtlas ? m_atlasPart->spriteOf(view, look.colors, pixelsPerUnit, fMayDraw) : nullptr;
    // An empty result means that textures must be cut first, and is passed on. Null means that the
    // atlas doesn't serve this view or look, and the drawing below takes over.
    if (!sprite || *sprite) return sprite;
  }
  // frames() is 0 for art that isn't animated, so such art needs one picture per view, version and
  // scale.
  PersonPartGpu::Key key{m_view, frames(), version, pixelsPerUnit};
  const PersonPartGpu::Entry* entry = m_gpu.find(key);
  if (!entry && fMayDraw) {
    auto drawWith = [](MoviePart* part, const PersonLook* look, platform::Canvas& canvas) {
      part->draw(canvas, *look);
    };
    entry = m_gpu.add(key, bounds(), {this, drawWith, &look});
  }
  return entry ? Sprite(entry->image.get()) : std::nullopt;
}

void MoviePart::clearTextureMemory() {
  m_gpu.clear();
}

}  // namespace avatar
