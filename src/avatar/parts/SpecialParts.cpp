/*
 * Gives certain parts behaviour beyond that of a plain movie part: a car that idles, drives and
 * sounds, a logo loaded onto a back view, art wrapped at run time, and an effect movie laid over
 * other parts. Frame commands and turns drive the car, and two delayed calls bring it back to
 * rest. The logo and the effect arrive by callback, so their code copes with a missing target or
 * an empty result. Both report changed art once their node is in place.
 */
#include "avatar/parts/SpecialParts.h"

#include <cmath>

#include "avatar/loading/MovieLoad.h"
#include "core/helpers/Delayer.h"
#include "platform/movie/Node.h"
#include "services/audio/Ksound.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

namespace specialParts_cpp {

constexpr int32_t kDtickIdle = 5000;
const Ref<Ksound> kSound1 = Ksound::mk("i/avatars/animation/female/loco_car_sound1/car_sound1.mp3");
const Ref<Ksound> kSound2 = Ksound::mk("i/avatars/animation/female/loco_car_sound2/car_sound2.mp3");
constexpr const char* kDefaultLogo = "crews/default";

PartDescription describeDynamic(Marker marker) {
  PartDescription description;
  description.source = "dyn";
  description.marker = marker;
  description.numViews = 1;
  description.fForeshorten = false;
  return description;
}

}  // namespace specialParts_cpp

void PersonPartCar::onDispose() {
  cancelAndClear(m_delayerRest);
  cancelAndClear(m_delayerDrive);
  MoviePart::onDispose();
}

// Null while no container is shown, or when its first child is missing or isn't a clip.
platform::Clip* PersonPartCar::vehicleClip() const {
  platform::Node* first = shownContainer() ? shownContainer()->childAt(0) : nullptr;
  return first ? first->asClip() : nullptr;
}

int PersonPartCar::setView(double angle) {
  int viewBefore = m_view, view = MoviePart::setView(angle);
  // While the rest call is pending, a call that leaves the view as it was does nothing, so it
  // can't keep putting off the rest. A new view starts the idling over.
  if (fAnimationEnabled() && (!m_delayerRest || view != viewBefore)) setFrame(kFrameIdle);
  return view;
}

void PersonPartCar::setFrame(int frame) {
  using namespace specialParts_cpp;
  // The command is stored even if no clip is there yet. Repeated commands from 100 up are dropped:
  // 101, 101 gets one sound through, but 101, 1, 101 gets two. Idle may be repeated, which starts
  // its rest period again.
  if (std::exchange(m_frameCommanded, frame) == frame && frame >= kFrameDrive) return;
  platform::Clip* clip = vehicleClip();
  if (!clip || fDisposed()) return;
  if (frame == kFrameSound1 || frame == kFrameSound2) (frame == kFrameSound1 ? kSound1 : kSound2)->play(this);
  // Sounds leave the movement and both delayed calls as they are.
  if (frame != kFrameIdle && frame != kFrameDrive) return;

  cancelAndClear(m_delayerRest);
  cancelAndClear(m_delayerDrive);
  m_delayerRest = Delayer::call(kDtickIdle, {this, &PersonPartCar::rest});
  platform::FlipbookHelper::playRecursive(clip);
  // Idling holds the outer clip on its first frame, and must do so after the recursive start or
  // that would set it going again. Driving lets it run under `watchDrive`.
  frame == kFrameIdle ? clip->gotoAndStop(1) : watchDrive();
}

// Looks at the clip once a frame until it reaches its last frame, then puts it back on the first.
// The watch also ends if the clip has gone or was stopped by something else, such as `rest`.
void PersonPartCar::watchDrive() {
  platform::Clip* clip = vehicleClip();
  m_delayerDrive = nullptr;
  if (!clip || !clip->fPlaying()) return;
  if (clip->currentFrame() == clip->totalFrames()) return clip->gotoAndStop(1);
  m_delayerDrive = Delayer::nextFrame({this, &PersonPartCar::watchDrive});
}

void PersonPartCar::rest() {
  // The cleared reference tells `setView` that no rest is pending, so its next call may start the
  // idling again.
  m_delayerRest = nullptr;
  platform::FlipbookHelper::stopRecursive(vehicleClip(), 1);
}

void PersonPartCrewLogo::constructPart(platform::Clip* movie) {
  MoviePart::constructPart(movie);
  m_loadLogo = Qloadmgr::addFile(text(URLs::urlGameImage(), specialParts_cpp::kDefaultLogo, "/image.png"),
                                 {this, &PersonPartCrewLogo::onLogo});
}

void PersonPartCrewLogo::onDispose() {
  if (m_loadLogo) m_loadLogo->cancel();
  MoviePart::onDispose();
}

void PersonPartCrewLogo::onLogo(const platform::Picture& picture) {
  m_loadLogo = nullptr;
  platform::Group* back = viewOf(PersonPartView::kViewBack);
  // The logo goes into the second child of the back view's last child.
  platform::Node* holder = back ? back->children().back()->asGroup()->childAt(1) : nullptr;
  if (picture.fEmpty() || !holder || !holder->asGroup()) return;
  auto logo = make<platform::PictureNode>(picture);
  logo->setSize(m_size, m_size);
  // Centres the logo on the holder's origin: a size of 40 puts its corner at (-20, -20).
  logo->setPosition({-m_size / 2.0, -m_size / 2.0});
  holder->asGroup()->addChild(logo);
  artChanged();
}

PersonPartDynamic::PersonPartDynamic(platform::Node* node, const PersonPart& part, Point ptPart)
    : MoviePart(specialParts_cpp::describeDynamic(part.marker)) {
  fStationary = false;
  fDisableAngleInterpolation = true;
  pivotShift = part.getPivot();
  // The node is wrapped in two clips, the inner one named "front_", so that `constructPart` can
  // take it like a loaded movie with a single view.
  auto movie = make<platform::Clip>(), front = make<platform::Clip>("front_");
  node->setPosition(ptPart);
  front->addChild(node);
  movie->addChild(front);
  MoviePart::constructPart(movie);
}

PersonPartFx::PersonPartFx(const std::string& url, std::string regpoint)
    : m_regpoint(std::move(regpoint)),
      m_load(make<MovieLoad>(url, MovieLoad::Complete{this, &PersonPartFx::onMovie})) {}

void PersonPartFx::onDispose() {
  m_load = nullptr;
  if (m_mc) m_mc->removeFromParent();
}

// The part may come before or after the movie. It is tried at once, and remembered so that
// `onMovie` can try it again.
void PersonPartFx::attach(MoviePart* part) {
  m_rgpart.push_back(part);
  placeOn(part);
}

void PersonPartFx::onMovie(platform::Clip* movie) {
  if (!movie) return;
  m_mc = movie;
  m_size = {std::trunc(movie->width()), std::trunc(movie->height())};
  for (MoviePart* part : m_rgpart)
    if (part) placeOn(part);
}

void PersonPartFx::placeOn(MoviePart* part) {
  platform::Group* container = part->shownContainer();
  platform::Node* point = m_mc && container ? container->childByName(m_regpoint) : nullptr;
  if (!point) return;
  // Half the size is taken off the point: a 40 by 20 movie on a point at (100, 50) is put at (80,
  // 40).
  m_mc->setPosition(point->position() - m_size * 0.5);
  container->addChild(m_mc);
  platform::FlipbookHelper::playRecursive(m_mc);
  // There is one clip for all the parts, so the part that it leaves has changed as well as the one
  // that it joins.
  for (MoviePart* other : m_rgpart)
    if (other && other->isLoaded()) other->artChanged();
}

}  // namespace avatar
