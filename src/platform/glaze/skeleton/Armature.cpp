#include "platform/glaze/skeleton/Armature.h"

#include <algorithm>

#include "platform/glaze/Painter.h"
#include "platform/glaze/Texture.h"

namespace glaze {

namespace armature_cpp {

// The last key before this moment, and the interpolated pose between it and the next.
const BoneKey& keyAt(const std::vector<BoneKey>& rgkey, double second, BonePose& pose) {
  auto next = std::upper_bound(rgkey.begin(), rgkey.end(), second,
                               [](double second, const BoneKey& key) { return second < key.second; });
  const BoneKey& key = next == rgkey.begin() ? *next : next[-1];
  pose = key.pose;
  if (next != rgkey.begin() && next != rgkey.end()) {
    double pct = (second - key.second) / (next->second - key.second);
    pct += (pct * pct * (3 - 2 * pct) - pct) * key.softness;
    pose = key.pose.towards(next->pose, pct);
  }
  return key;
}

}  // namespace armature_cpp

Armature::Armature(SkeletonData* skeleton, int iarmature, SkeletonSkin* skin)
    : m_skeleton(skeleton),
      m_skin(skin),
      m_data(skeleton->rgarmature[std::size_t(iarmature)]),
      m_rgbone(m_data.rgbone.size()) {
  for (std::size_t i = 0; i < m_rgbone.size(); ++i) {
    m_rgibone.push_back(uint16_t(i));
    int iarmatureShown = m_data.rgbone[i].iarmature;
    if (iarmatureShown < 0) continue;
    m_rgshown.push_back(make<Armature>(skeleton, iarmatureShown, skin));
    m_rgbone[i].object = m_rgshown.back();
    addChild(m_rgbone[i].object);
  }
  takePose();
}

void Armature::onDispose() {
  m_fPlaying = false;
  Container::onDispose();
}

const SkeletonSkin::Picture* Armature::picture(const Bone& bone) const {
  if (bone.ipicture < 0 || bone.object) return nullptr;
  const SkeletonSkin::Picture& picture = m_skin->rgpicture[std::size_t(bone.ipicture)];
  return picture.texture ? &picture : nullptr;
}

bool Armature::start(std::string_view stAnimation, double secondsFadeIn) {
  const SkeletonAnimation* animation = m_data.animation(stAnimation);
  if (!animation || fDisposed()) return false;
  m_animation = animation;
  m_second = 0;
  m_secondsPass = animation->seconds;
  m_times = std::max(animation->times, 0.);
  m_secondsFadeIn = secondsFadeIn >= 0 ? secondsFadeIn : animation->secondsFadeIn;
  for (Bone& bone : m_rgbone) bone.poseBefore = bone.pose;
  return true;
}

std::optional<double> Armature::play(std::string_view stAnimation, double secondsFadeIn, double seconds, double times) {
  if (!start(stAnimation, secondsFadeIn)) return {};
  if (seconds >= 0) m_secondsPass = seconds;
  if (times >= 0) m_times = times;
  m_fPlaying = true;
  // Armatures inside this one play the animation with the same name, or else their first.
  for (Armature* shown : m_rgshown) {
    if (!shown->play(stAnimation, secondsFadeIn) && !shown->m_data.rganimation.empty()) {
      shown->play(shown->m_data.rganimation[0].name, secondsFadeIn);
    }
  }
  takePose();
  return m_secondsPass * std::max(m_times, 1.);
}

void Armature::stop() {
  m_fPlaying = false;
  for (Armature* shown : m_rgshown) shown->stop();
}

bool Armature::gotoAndStop(std::string_view stAnimation, double second) {
  if (!start(stAnimation, 0)) return false;
  m_fPlaying = false;
  m_second = std::clamp(second, 0., m_secondsPass);
  for (Armature* shown : m_rgshown) {
    if (!shown->gotoAndStop(stAnimation, second) && !shown->m_data.rganimation.empty()) {
      shown->gotoAndStop(shown->m_data.rganimation[0].name, second);
    }
  }
  takePose();
  return true;
}

void Armature::advance(double dsecond) {
  if (!m_fPlaying) return;
  m_second += dsecond;
  for (Armature* shown : m_rgshown) shown->advance(dsecond);
  if (m_times > 0 && m_second >= m_secondsPass * m_times) {
    stop();
    m_second = m_secondsPass;
    m_secondsFadeIn = 0;
  }
  takePose();
}

void Armature::takePose() {
  double pctFadeIn = m_second < m_secondsFadeIn ? m_second / m_secondsFadeIn : 1;
  double pctPass = m_secondsPass > 0 ? m_second / m_secondsPass : m_fPlaying ? 0 : 1;
  if (pctPass > 1) pctPass -= std::floor(pctPass);
  double second = m_animation ? pctPass * m_animation->seconds : 0;
  bool fSorted = true;
  for (std::size_t i = 0; i < m_rgbone.size(); ++i) {
    const SkeletonBone& data = m_data.rgbone[i];
    Bone& bone = m_rgbone[i];
    double orderBefore = bone.order;
    bone.pose = BonePose();
    bone.ipicture = data.ipicture;
    bone.order = data.order;
    bone.fVisible = true;
    if (m_animation && !m_animation->rgtrack[i].empty()) {
      const BoneKey& key = armature_cpp::keyAt(m_animation->rgtrack[i], second, bone.pose);
      bone.ipicture = key.ipicture;
      bone.order = key.order;
      bone.fVisible = key.fVisible;
    }
    if (pctFadeIn < 1) bone.pose = bone.poseBefore.towards(bone.pose, pctFadeIn);
    bone.shown = data.rest.moved(bone.pose);
    bone.matrix = bone.shown.matrix();
    if (data.iparent >= 0) {
      const Bone& parent = m_rgbone[std::size_t(data.iparent)];
      bone.matrix = bone.matrix.then(parent.matrix);
      bone.fVisible = bone.fVisible && parent.fVisible;
      bone.shown.red *= parent.shown.red;
      bone.shown.green *= parent.shown.green;
      bone.shown.blue *= parent.shown.blue;
      bone.shown.alpha *= parent.shown.alpha;
    }
    if (bone.object) {
      bone.object->setMatrix(bone.matrix);
      bone.object->setVisible(bone.fVisible);
      bone.object->setAlpha(bone.shown.alpha);
    }
    fSorted = fSorted && bone.order == orderBefore;
  }
  if (!fSorted) sortBones();
  changed();
}

// Insertion sort, since the bones are usually in order already.
void Armature::sortBones() {
  auto fAbove = [this](uint16_t a, uint16_t b) {
    double aOrder = m_rgbone[a].order, bOrder = m_rgbone[b].order;
    return aOrder > bOrder || (aOrder == bOrder && a > b);
  };
  for (std::size_t i = 1; i < m_rgibone.size(); ++i) {
    uint16_t ibone = m_rgibone[i];
    std::size_t to = i;
    for (; to > 0 && fAbove(m_rgibone[to - 1], ibone); --to) m_rgibone[to] = m_rgibone[to - 1];
    m_rgibone[to] = ibone;
  }
}

bool Armature::setBoneObject(std::string_view stBone, DisplayObject* object) {
  for (std::size_t i = 0; i < m_rgbone.size(); ++i) {
    if (m_data.rgbone[i].name != stBone) continue;
    Ref<DisplayObject> before = std::exchange(m_rgbone[i].object, object);
    if (before == object) return true;
    if (before) {
      std::erase_if(m_rgshown, [&](const Ref<Armature>& shown) { return shown == before; });
      removeChild(before, true);
    }
    addChild(object);
    takePose();
    return true;
  }
  return false;
}

Rect Armature::boundsThrough(const Matrix& matrix) const {
  Rect bounds{matrix.tx, matrix.ty, 0, 0};
  for (const Bone& bone : m_rgbone) {
    if (bone.object) bounds = bounds.united(bone.object->boundsThrough(bone.matrix.then(matrix)));
    if (const auto* picture = this->picture(bone)) {
      bounds = bounds.united(bone.matrix.then(matrix).apply(picture->rect));
    }
  }
  return clipRect() ? bounds.intersection(matrix.apply(*clipRect())) : bounds;
}

DisplayObject* Armature::hitTest(Point point, bool fForTouch) {
  if (!DisplayObject::hitTest(point, fForTouch)) return nullptr;
  for (auto ibone = m_rgibone.rbegin(); ibone != m_rgibone.rend(); ++ibone) {
    const Bone& bone = m_rgbone[*ibone];
    if (!bone.fVisible || !bone.matrix.fInvertible()) continue;
    Point local = bone.matrix.inverse().apply(point);
    const auto* picture = this->picture(bone);
    if (picture && picture->rect.contains(local)) return this;
    if (bone.object && bone.object->hitTest(local, fForTouch)) return this;
  }
  return nullptr;
}

void Armature::drawInside(Painter& painter) {
  const Painter::State before = painter.state();
  Painter::State state = before;
  for (std::size_t i = 0; i < m_rgibone.size(); ++i) {
    const Bone& bone = m_rgbone[m_rgibone[i]];
    if (!bone.fVisible) continue;
    if (bone.object) {
      painter.setState(before);
      Ref<DisplayObject>(bone.object)->render(painter);
    } else if (const auto* picture = this->picture(bone)) {
      const BonePose& shown = bone.shown;
      auto channel = [](double value) { return uint32_t(std::clamp(value, 0., 1.) * 255 + 0.5); };
      uint32_t rgb = channel(shown.red) << 16 | channel(shown.green) << 8 | channel(shown.blue);
      state.matrix = bone.matrix.then(before.matrix);
      painter.setState(state);
      painter.quad(picture->rect, picture->texture, rgb, std::clamp(shown.alpha, 0., 1.));
    }
  }
}

}  // namespace glaze
