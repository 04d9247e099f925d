/*
 * Dresses persons with made-up items and checks what they show, where each part lies and how it is
 * coloured. The tests register item files, add the items to a person and let settle finish the
 * loading. Results are then read back as names, as the order of groups, as matrices or as pixels,
 * either from person->draw or from a stage on which a SpritePersonGpu stands. The last test feeds
 * in damaged files and checks that loading still comes to an end.
 */
#include "avatar/person/Person.h"

#include <gtest/gtest.h>

#include <random>

#include "avatar/bitmap/Person.h"
#include "avatar/loading/AvatarItemAtlas.h"
#include "avatar/views/SpritePersonGpu.h"
#include "platform/picture/Canvas.h"
#include "testing/Calls.h"
#include "testing/Dressing.h"

namespace avatar {

class PersonTest : public testing::Test, public testing::Dressing {
 protected:
  using Names = std::set<std::string>;
  static constexpr uint32_t kGrey = 0xFF808080;

  // The suffix is added here: on("head", 50) gives category="head_marker" layer="50". stMore holds
  // further attributes of the same part.
  static Part on(std::string_view stMarker, int layer, std::string stSource = "part.cask",
                 std::string_view stMore = "") {
    return {.stAttributes = text("category=\"", stMarker, "_marker\" layer=\"", layer, "\" ", stMore),
            .stSource = stSource};
  }
  // All items are added before the one settle, so a test that needs to see loading in progress
  // calls addItem itself.
  void wear(std::initializer_list<const char*> rgpath) {
    for (const char* path : rgpath) person->addItem(url(path));
    settle();
  }
  // The pixel at an offset from where a marker is seen.
  uint32_t pixelAt(Marker marker, Point from = {}) {
    // Height counts upwards and y downwards, hence the minus. The canvas is a single pixel, so the
    // drawing is moved until the wanted point lies on it.
    Point at = from + Point{0, -person->animations().active()->getHeight(marker)};
    platform::Canvas canvas(1, 1);
    canvas.transform(Matrix::translation(-at.x, -at.y));
    person->draw(canvas);
    return canvas.finish().pixel(0, 0);
  }
  std::string order() const {
    std::string st;
    for (const PersonPartGroup* group : person->groups())
      if (!group->rgpart.empty()) st += text(group->fLoose ? "loose" : group->name, " ");
    return st;
  }
  // Shows a person with its pelvis in the middle of the stage.
  Ref<SpritePersonGpu> show(Person* shown) {
    auto mirror = make<SpritePersonGpu>(shown);
    mirror->setPosition(400, 200 + 284);
    textures.engine->stage().addChild(mirror);
    return mirror;
  }
  // The show helper aims at stage point (400, 200), which is captured at pixel (200, 100): one
  // pixel covers two stage units.
  uint32_t pixelOnStage() { return textures.engine->capture().pixel(200, 100); }
  void putAtlas(std::string_view path) {
    // The page has half the size that atlas.xml declares, 40 by 20 against 80 by 40. The region at
    // x = 40 thus starts at page pixel 20, and the blue stripe of 4 pixels counts as 8 units.
    platform::Picture page(40, 20);
    page.fill({0, 0, 20, 20}, 0xFFFFFFFF);
    page.fill({20, 0, 20, 4}, 0xFF0000FF);
    auto& files = textures.mp_path_file;
    files[url(path) + "/item.xml"] = document("", {Part()});
    files[url(path) + "/textures/png/atlas.png"] = writePng(page);
    files[url(path) + "/textures/atlas.xml"] = R"(<TextureAtlas width="80" height="40">
        <SubTexture name="front_part__mask" x="0" y="0" width="40" height="40"/>
        <SubTexture name="front_part" x="40" y="0" width="40" height="40" rotated="true"/></TextureAtlas>)";
    files[url(path) + "/textures/coords.json"] = R"json({"front_part": {"dx": 0, "dy": 0, "masked": true,
        "pivot-dx": 20, "pivot-dy": 20, "regs": {"front_reg1": "(a=1, b=0, c=0, d=1, tx=12.5, ty=-3)"}}})json";
  }
};

TEST_F(PersonTest, isNeverSeenHalfDressed) {
  wear({"shirt", "hat"});
  person->removeItem(url("shirt"), false);
  // Without settle the dress is still loading, and the old shirt has to stay in sight until it can
  // be replaced.
  person->addItem(url("dress"));
  textures.frames.pass(100);
  EXPECT_EQ(shown(), (Names{"shirt", "hat"}));
  EXPECT_EQ(person->getPercentLoaded(), 50);
  settle();
  EXPECT_EQ(shown(), (Names{"dress", "hat"}));
}

TEST_F(PersonTest, loadsAnItemOnceForAllAndKeepsWhatItTakesOff) {
  Ref<Person> other = make<Person>(kMale);
  other->addItem(url("shirt"));
  person->cacheItem(url("shirt"));
  wear({"shirt"});
  EXPECT_TRUE(other->isAllPartsLoaded());
  other->dispose();
  // Taken off, the shirt stays in the cache, so it is complete again at once and without a second
  // request.
  person->removeItem(url("shirt"));
  person->addItem(url("shirt"));
  EXPECT_TRUE(person->isAllPartsLoaded());
  EXPECT_EQ(textures.crequest(url("shirt/package.cask")), 1);

  person->removeItem(url("shirt"));
  // Each newer item pushes the shirt back by one place. It is still cached with kCacheLimit - 1
  // newer items, and drops out with the next.
  for (std::size_t i = 0; i < Person::kCacheLimit; ++i) {
    EXPECT_TRUE(person->isCachedItem(url("shirt")));
    person->cacheItem(url(text("hat", i)));
  }
  EXPECT_FALSE(person->isCachedItem(url("shirt")));
}

TEST_F(PersonTest, withoutAPackageItsPartsLoadOneAfterTheOther) {
  putDocument("boots", document("", {on("pelvis", 1, "a.cask"), on("pelvis", 2, "b.cask")}));
  for (const char* stFile : {"a.cask", "b.cask"})
    textures.mp_path_file[url("boots/") + stFile] =
        platform::writeZip({{"movie.json", movieJson("", {Part()})}, {"item.xml", ""}});
  person->addItem(url("boots"));
  while (!textures.crequest(url("boots/a.cask"))) textures.step();
  // The loop above stops at the step in which a.cask is first requested, so a request for b.cask
  // by then would mean that both load together.
  EXPECT_EQ(textures.crequest(url("boots/b.cask")), 0);
  settle();
  EXPECT_EQ(person->partsOfItem(url("boots")).size(), 2u);
  EXPECT_TRUE(log.took("can't read"));
}

TEST_F(PersonTest, dropsWhatCannotBeLoaded) {
  // Each document fails in its own way: no parts, cut-off markup, a marker that isn't accepted, a
  // part without its art, an effect that isn't accepted. This test registers nothing at all for
  // "missing" and "null".
  putDocument("bare", "<item/>");
  putDocument("cut", "<item><part");
  putDocument("tail", document("", {on("tail", 1)}));
  putDocument("artless", document("", {Part()}));
  putDocument("spell", R"(<item><effect type="fly"/></item>)");
  Names failed;
  testing::Calls onFailed([&](const std::string& urlItem) { failed.insert(urlItem.substr(url("").size())); });
  person->loadFailed.add(onFailed);
  wear({"shirt", "missing", "null", "bare", "cut", "tail", "artless", "spell"});
  EXPECT_EQ(failed, (Names{"missing", "null", "bare", "cut", "tail", "artless", "spell"}));
  EXPECT_EQ(shown(), Names{"shirt"});
  // An item with a part that fails is tried once more, so there are two requests.
  EXPECT_EQ(textures.crequest(url("artless/item.xml")), 2);
}

TEST_F(PersonTest, ordersItsGroupsForEachView) {
  // All eight parts share layer 10, so only depth and the rules of DepthOrder::sort tell the
  // groups apart.
  std::vector<Part> rgpart;
  for (const char* stMarker : {"pelvis", "torso_upper", "leg_upper_left", "leg_upper_right", "arm_upper_left",
                               "arm_upper_right", "hand_left", "hand_right"})
    rgpart.push_back(on(stMarker, 10, text(stMarker, ".cask")));
  put("body", rgpart);
  wear({"body"});
  EXPECT_EQ(order(), "upper_left_arm lower_left_arm upper_right_arm lower_right_arm right_leg left_leg torso_head ");
  person->setView(PersonPartView::kViewLeft);
  EXPECT_EQ(order(), "upper_right_arm lower_right_arm right_leg left_leg torso_head upper_left_arm lower_left_arm ");
  person->setView(PersonPartView::kViewRight);
  EXPECT_EQ(order(), "upper_left_arm lower_left_arm left_leg right_leg torso_head upper_right_arm lower_right_arm ");

  // One part for each optional group: -150 on the pelvis goes to nomask_back, -50 to back_pelvis,
  // -1 on the head to back, 200 on the neck to front_shoulder and 250 on the hand to front.
  put("extras", {on("pelvis", -150, "a.cask"), on("pelvis", -50, "b.cask"), on("head", -1, "c.cask"),
                 on("neck", 200, "d.cask"), on("hand_left", 250, "e.cask")});
  wear({"extras"});
  EXPECT_EQ(order(),
            "nomask_back back upper_left_arm lower_left_arm back_pelvis left_leg right_leg torso_head upper_right_arm "
            "front_shoulder lower_right_arm front ");
  person->removeItem(url("extras"));
  settle();
  EXPECT_EQ(person->groups().size(), 7u);

  // Layer 260 on the head would meet the limit of 250 for the front group, but this head has to
  // stay out of it.
  put("fhead1", {on("head", 260)});
  wear({"fhead1"});
  EXPECT_FALSE(order().ends_with("front "));
}

TEST_F(PersonTest, aPartIsSplitWhereItsViewsLieOnOtherLayers) {
  // Layer -5 puts the cape in the back group, and 250 for the back view puts it in the front
  // group. One part can't lie in both, so it is split.
  put("cape", {on("torso_upper", -5, "part.cask", R"(back_layer="250")")});
  put("skirt", {on("pelvis", 35, "skirt_gap.cask")});
  wear({"cape", "skirt"});
  auto places = [&](int view) {
    person->setView(view);
    std::string st;
    for (const PersonPartGroup* group : person->groups())
      for (PersonPart* part : group->rgpart) st += part->viewArt() ? text(group->name, " ") : "";
    return st;
  };
  EXPECT_EQ(places(PersonPartView::kViewFront), "back torso_head ");
  EXPECT_EQ(places(PersonPartView::kViewBack), "torso_head front ");
  EXPECT_EQ(places(PersonPartView::kViewFrontLeft), "back left_leg ");

  // A body without legs hangs from the base, with all parts that were split off.
  put("pixi", {{R"(category="pelvis_marker" layer="10" back_layer="-50")",
                R"({"name": "pivot", "shape": "square", "at": [0, -40]}, {"shape": "square"})"}});
  wear({"pixi"});
  ASSERT_EQ(person->partsOfItem(url("pixi")).size(), 2u);
  for (PersonPart* part : person->partsOfItem(url("pixi"))) EXPECT_EQ(part->marker, Marker::Base);
}

TEST_F(PersonTest, theFaceLaysItsFeaturesOnTheHead) {
  put("fhead1",
      {{R"(category="head_marker" layer="50")",
        R"({"shape": "square"}, {"name": "front_reg1", "at": [-19, -48]}, {"name": "front_reg2", "at": [19, -48]},
                     {"name": "left_reg2", "at": [-30, -48]}, {"name": "front_reg5", "at": [0, -28]})"}});
  put("feye1", {{R"(animation="eyes_blink")", R"({"clip": "frames"})"}});
  put("fnose1", {{"", R"({"shape": "square", "at": [100, 100]})"}});
  wear({"fhead1", "feye1", "feyebrow1", "fnose1"});
  person->setEyeScale(1.2);
  person->setEyeOffset({3, 2});
  auto layout = [&](int view) {
    person->setView(view);
    std::string st;
    Point head;
    person->forEachShownPart([&](PersonPart& part, const Matrix& matrix) {
      if (part.isHead()) head = {matrix.tx, matrix.ty};
      st += text(part.getUrl().substr(url("").size()), ":", std::lround(matrix.a * 10), ",",
                 std::lround(matrix.tx - head.x), ",", std::lround(matrix.ty - head.y), " ");
    });
    return st;
  };
  // The first eye's point (-19, -48) moves 3 outwards and 2 down to (-22, -46), mirrored at scale
  // 1.2. The nose is drawn around (100, 100), so its shift is the point (0, -28) minus that, which
  // gives (-100, -128).
  EXPECT_EQ(
      layout(PersonPartView::kViewFront),
      "fhead1:10,0,0 fnose1:10,-100,-128 feyebrow1:-10,-22,-58 feyebrow1:10,22,-58 feye1:-12,-22,-46 feye1:12,22,-46 ");
  // From the side one eye is left, at half width: 1.2 / 2 = 0.6. Its point at x = -30 plus 3 gives
  // -27.
  EXPECT_EQ(layout(PersonPartView::kViewLeft), "fhead1:10,0,0 fnose1:10,0,0 feyebrow1:5,-27,-58 feye1:6,-27,-46 ");

  PersonPart* eye = person->partsOfItem(url("feye1"))[0];
  auto fBlinks = [&] {
    bool fShut = false;
    for (int i = 0; i < 800; ++i) textures.frames.next(10), fShut |= eye->currentFrame() > 1;
    return fShut;
  };
  person->forceEyesOpen(true);
  EXPECT_FALSE(fBlinks());
  person->forceEyesOpen(false);
  EXPECT_TRUE(fBlinks());

  wear({"fnose2"});
  EXPECT_TRUE(person->isCachedItem(url("fnose1")));
}

TEST_F(PersonTest, coloursTattoosAndMasksComeAndGo) {
  put("ink", {{Part().stAttributes, R"({"shape": "square", "matrix": [0.4, 0, 0, 0.4, 5, 0]})"}}, "tattoo");
  put("hair", {{R"(category="head_marker" layer="100")", R"({"name": "hair_fill", "shape": "square"})"}});
  put("hat", {{R"(category="head_marker" layer="130" type="erase")",
               R"({"shape": "square", "matrix": [2, 0, 0, 0.1, 0, 0]})"}});
  putDocument("potion", R"(<item><effect type="color" fill="skin" color="0x00FF00"/></item>)");
  wear({"shirt", "hair"});
  EXPECT_EQ(pixelAt(Marker::Pelvis), kGrey);
  person->setColor(Kavatarcolor::Skin, 0xFF0000);
  person->setColor(Kavatarcolor::Hair, 0x0000FF);

  wear({"ink", "hat", "potion"});
  // The potion's green overrules the red that was set for the skin, while the tattoo on the right
  // keeps its own grey.
  EXPECT_EQ(pixelAt(Marker::Pelvis, {-5, 0}), 0xFF00FF00);
  EXPECT_EQ(pixelAt(Marker::Pelvis, {5, 0}), kGrey);
  // The hat empties the hair at 7 above the marker and leaves it at 7 below.
  EXPECT_EQ(pixelAt(Marker::Head, {0, -7}), 0u);
  EXPECT_EQ(pixelAt(Marker::Head, {0, 7}), 0xFF0000FF);

  for (const char* path : {"ink", "hat", "potion"}) person->removeItem(url(path));
  settle();
  EXPECT_EQ(pixelAt(Marker::Pelvis, {5, 0}), 0xFFFF0000);
  EXPECT_EQ(pixelAt(Marker::Head, {0, -7}), 0xFF0000FF);
}

TEST_F(PersonTest, aTattooIsNotLaidOnItself) {
  // The tattoo has a skin fill of its own; laid on each skin without exception, it would be drawn
  // within itself without end.
  put("fhead1", {{R"(category="head_marker" layer="50")", R"({"name": "skin", "shape": "square"})"}}, "tattoo");
  wear({"fhead1"});
  EXPECT_NO_THROW(person->drawPicture(0.1));
}

TEST_F(PersonTest, heelsAndCarsLiftItAndAPotionMakesItGrow) {
  put("heels", {{R"(category="shoe_lower_right_marker")", R"({"shape": "square", "at": [0, 30]})"}});
  put("car", {on("pelvis", 250)}, "car");
  putDocument("potion", R"(<item><effect type="scale" scale="1.5"/></item>)");
  wear({"heels"});
  EXPECT_EQ(person->getAdjustedBasePosition().c, 15);

  wear({"car", "potion"});
  EXPECT_EQ(shown(), Names{"car"});
  // The car reaches 10 below its pivot and has a shoe offset of -1; the potion scales only the 10.
  EXPECT_EQ(person->getAdjustedBasePosition().c, 10 * 1.5 - 1);
  EXPECT_EQ(person->getWidthScale(false), 1.5);
  EXPECT_EQ(person->getOverallScale(), 1);
  person->hideCar(true);
  EXPECT_EQ(shown(), Names{"heels"});
  EXPECT_EQ(person->getAnimationMode(), 0);
  person->removeAllEffects();
  EXPECT_EQ(person->getOverallScale(false), 1);
}

TEST_F(PersonTest, itsMirrorDrawsOnlyWhatIsNewAndSurvivesALostContext) {
  glaze::Gpu& gpu = textures.engine->gpu();
  // Compared at the end, to show that no texture outlives the person and its sprite.
  int ctextureBefore = gpu.ctexture();
  wear({"shirt"});
  show(person);
  EXPECT_EQ(pixelOnStage(), kGrey);
  person->setView(PersonPartView::kViewLeft);
  pixelOnStage();
  // Both views have been drawn by now, so turning back must not upload anything.
  uint32_t cupload = gpu.cupload();
  person->setView(PersonPartView::kViewFront);
  pixelOnStage();
  EXPECT_EQ(gpu.cupload(), cupload);

  person->setColor(Kavatarcolor::Skin, 0xFF0000);
  EXPECT_EQ(pixelOnStage(), 0xFFFF0000);
  gpu.contextLost();
  gpu.contextMade();
  EXPECT_EQ(pixelOnStage(), 0xFFFF0000);

  put("lamp", {{R"(category="pelvis_marker" layer="20")", R"({"clip": "frames"})"}});
  wear({"lamp"});
  uint32_t first = pixelOnStage(), version = textures.engine->stage().version();
  textures.frames.next();
  EXPECT_NE(textures.engine->stage().version(), version);
  // The two captures must show the two colours of the clip. A set leaves open which of them came
  // first.
  EXPECT_EQ((std::set{first, pixelOnStage()}), (std::set{kGrey, 0xFFFF0000}));

  person->dispose();
  textures.engine->stage().removeChildren(true);
  EXPECT_EQ(gpu.ctexture(), ctextureBefore);
}

TEST_F(PersonTest, theBitmapRendererShowsAndDrawsAnAtlasAlike) {
  putAtlas("shirt");
  // The helpers work on the person member, so the bitmap person takes its place. The camera is
  // handed over before the old person is disposed.
  Ref<Person> before = std::exchange(person, make<bitmap::Person>(kFemale));
  person->setCamera(before->getCamera());
  before->dispose();
  make<AnimationManager>(person)->dispose();
  person->setColor(Kavatarcolor::Skin, 0xFF0000);
  wear({"shirt", "hat"});
  EXPECT_EQ(shown(), Names{"shirt"});
  EXPECT_EQ(person->partsOfItem(url("shirt"))[0]->registration("front_reg1"), (Point{12.5, -3}));

  // The stripe lies along the top of the atlas page. The picture is rotated there, so that it shows at the left side.
  Ref<SpritePersonGpu> mirror = show(person);
  platform::Picture stage = textures.engine->capture();
  EXPECT_EQ(stage.pixel(200, 100), 0xFFFF0000);
  EXPECT_EQ(stage.pixel(192, 100), 0xFF0000FF);
  // At this size the sprite uses a coarser picture.
  mirror->setScale(0.25);
  mirror->setPosition(400, 200 + 284 / 4);
  stage = textures.engine->capture();
  EXPECT_EQ(stage.pixel(200, 100), 0xFFFF0000);
  // At scale 0.25 the stripe reaches from -5 to -3 units, or -2.5 to -1.5 pixels, so pixel 198 is
  // only partly blue and 196 lies outside the person.
  EXPECT_GT(stage.pixel(198, 100) & 0xFF, 100u);
  EXPECT_EQ(stage.pixel(196, 100), stage.pixel(0, 0));
  EXPECT_EQ(pixelAt(Marker::Pelvis), 0xFFFF0000);
  // The picture is 40 wide around its pivot at 20, and the stripe takes the 8 units from -20 to
  // -12.
  EXPECT_EQ(pixelAt(Marker::Pelvis, {-16, 0}), 0xFF0000FF);
}

TEST(AvatarItemAtlas, readsOnlyExactNames) {
  // Near misses of the accepted form: no spaces, an exponent, no digit before the point, a space
  // at the end, nothing at all.
  for (const char* st : {"(a=1,b=0,c=0,d=1,tx=1,ty=2)", "(a=1, b=0, c=0, d=1, tx=1e3, ty=2)",
                         "(a=1, b=0, c=0, d=1, tx=.5, ty=2)", "(a=1, b=0, c=0, d=1, tx=1, ty=2) ", ""})
    EXPECT_FALSE(AvatarItemAtlas::parseMatrixPoint(st)) << st;
  for (auto [url, stType] : {std::pair{"i/underwear/fglove8", "glove"},
                             {"i/outfit_001/mhold1/left", "hold"},
                             {"i/attire/underwear", "unknown"},
                             {"i/fhair1/", "unknown"},
                             {"i/f1", "unknown"}})
    EXPECT_EQ(HelperAvatarAtlases::deriveType(url), stType) << url;
}

// Inputs that are nearly valid get furthest. ROUNDS=50000 searches for some minutes.
TEST_F(PersonTest, canBeTurnedThoughTheLastItemFailed) {
  // The shirt is ready beforehand, so the failing item is the last one to finish.
  person->cacheItem(url("shirt"));
  settle();
  wear({"missing", "shirt"});
  moves->rotateTo(1);
  textures.frames.pass(1000);
  EXPECT_NEAR(person->getView().angle(), 1, 1e-9);
}

TEST_F(PersonTest, survivesDamagedItems) {
  // Values at or past common limits: 2147483647 is the largest int32_t, and 251 lies just past the
  // 250 of the front group.
  const std::string_view kWords[] = {"0",     "-1",         "99999",       "-99999", "1e-9",
                                     "1e308", "2147483647", "-2147483648", "0.001",  "251"};
  const char* kNames[] = {"fhead1", "feye1", "fgoatee1", "fhair1", "pixi", "vehicle", "hatmask"};
  const char* kKinds[] = {"", "", "car", "tattoo", "hairdec"};
  const char* kAttributes[] = {R"(type="erase")",
                               R"(type="mask" minlayer="5")",
                               R"(mask="true")",
                               R"(custom="crew" size="50")",
                               R"(drawUnderLeg="true")",
                               R"(group="false")",
                               R"(left_layer="7" animation="eyes_blink")"};
  std::mt19937 random(1);
  auto any = [&](auto& values) { return values[random() % std::size(values)]; };
  auto damaged = [&](std::string st) {
    for (auto cfault = random() % 4; cfault > 0 && !st.empty(); --cfault) {
      // A run of digits is replaced as a whole from where it is found, so layer="50" can become
      // layer="-99999" and the markup stays readable. The loop's check for an empty string keeps
      // the remainder from dividing by zero.
      std::size_t at = st.find_first_of("0123456789", random() % st.size());
      if (at != st.npos) st.replace(at, st.find_first_not_of("0123456789", at) - at, any(kWords));
      if (random() % 20 == 0) st.erase(random() % st.size(), random() % 30);
    }
    return st;
  };
  Ref<Person> other = make<bitmap::Person>(kFemale);
  make<AnimationManager>(other)->dispose();
  other->setCamera(person->getCamera());
  show(person);
  show(other);
  person->setBitmapFill(platform::Picture(3, 3, 0xFF102030), "skin");
  for (int round = 0, cround = getenv("ROUNDS") ? atoi(getenv("ROUNDS")) : 60; round < cround; ++round) {
    std::string path = text(round, "/", any(kNames));
    std::vector<Part> rgpart;
    for (const char* stSource : {"part.cask", "a_gap.cask"}) {
      rgpart.push_back(on(random() % 2   ? "head"
                          : random() % 2 ? "pelvis"
                                         : "shoe_lower_right",
                          int(random() % 140), stSource, any(kAttributes)));
      rgpart.back().stChildren =
          R"({"clip": "frames"}, {"name": "skin", "shape": "square", "matrix": [1, 0, 0, 1, 2, 3]},
          {"name": "pivot", "at": [1, -2]}, {"name": "pupil", "at": [1, 2]}, {"name": "front_reg1", "at": [4, 5]})";
    }
    textures.mp_path_file.clear();
    putAtlas(path);
    // Pictures stay whole. The package is added after this loop, so that its archive can be opened
    // and only the texts in it are damaged.
    for (auto& [urlFile, bytes] : textures.mp_path_file) bytes = urlFile.ends_with("png") ? bytes : damaged(bytes);
    textures.mp_path_file[url(path) + "/package.cask"] =
        platform::writeZip({{"movie.json", damaged(movieJson(url(path), rgpart))},
                            {"item.xml", damaged(text("<items>", document(any(kKinds), rgpart), "</items>"))}});
    for (Person* wearer : {person.get(), other.get()}) {
      if (wearer->getWornItems().size() > 5) wearer->removeItem(wearer->getWornItems()[0], false);
      wearer->addItem(url(path));
      settle();
      wearer->setView(int(1 + random() % 6));
      wearer->drawPicture(0.1);
      // Items that fail have to count as finished too, or the person would wait for them without
      // end.
      ASSERT_TRUE(wearer->isAllWornItemsLoaded()) << round;
    }
    textures.engine->rehearse();
  }
  other->dispose();
}

}  // namespace avatar
