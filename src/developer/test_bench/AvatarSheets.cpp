#include "avatar/animation/AnimationManager.h"
#include "avatar/animation/ChangeAnimation.h"
#include "avatar/bitmap/Person.h"
#include "avatar/clothing/ClothingManager.h"
#include "avatar/views/SpritePersonGpu.h"
#include "core/helpers/Delayer.h"
#include "developer/test_bench/Benchsheet.h"
#include "display/buttons/ButtonText.h"
#include "display/display3d/Camera3D.h"
#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "platform/formats/Json.h"
#include "platform/glaze/Shapes.h"
#include "platform/movie/Drawing.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace developer {

namespace avatarSheets_cpp {

using platform::Json;
using Renderer = ClothingManager::Renderer;

// An avatar without a player, as an entry of the stand-in's list describes it. Its origin is between its feet.
class Figure : public Container {
 public:
  explicit Figure(const Json& json, Renderer renderer = Renderer::Main)
      : person(renderer == Renderer::Main ? make<Person>(json["male"].flag() ? kMale2 : kFemale)
                                          : Ref<Person>(make<bitmap::Person>(json["male"].flag() ? kMale2 : kFemale))),
        clothes(make<ClothingManager>(person, renderer)),
        moves(make<AnimationManager>(person)) {
    auto camera = make<Camera3D>();
    camera->setPosition({0, -1000, 0});
    person->setCamera(camera);
    for (std::size_t icolor = 0; icolor < 4; ++icolor)
      person->setColor(Kavatarcolor(icolor), json["colors"][icolor].whole());
    for (const Json& item : json["items"].elements()) wear(item);
    addChild(make<SpritePersonGpu>(person));
  }

  void wear(const Json& item) { wear(item["path"].text(), item["location"].text()); }
  void wear(const std::string& stPath, const std::string& location) {
    clothes->wear(URLs::urlImage() + stPath, location, {.replaceWithUnderwearUntilLoads = false, .isTryingOn = true});
  }
  void whenDressed(void (*function)(Figure*)) {
    if (fDisposed()) return;
    if (person->isGlaze()) return function(this);
    Delayer::nextFrame({this, &Figure::whenDressed, function});
  }

  const Ref<Person> person;
  const Ref<ClothingManager> clothes;
  const Ref<AnimationManager> moves;

 protected:
  void onDispose() override {
    Container::onDispose();
    for (Object* part : std::initializer_list<Object*>{moves, clothes, person}) part->dispose();
  }
};

// A page of a sheet, below buttons that lead to the other pages.
class Page : public SpriteX {
 public:
  using Fill = void (*)(Page& page, const Json& json, int ipage);
  using Count = std::size_t (*)(const Json& json);

  static void show(Benchsheet& sheet, Fill fill, Count count = nullptr) {
    auto page = make<Page>(sheet.owner(), sheet.txman());
    sheet.addChild(page);
    Qloadmgr::addFile(URLs::urlImage() + "i/bench/avatars.json", {page.get(), &Page::turnTo, fill, count, 0});
  }
  using SpriteX::SpriteX;

  Figure* stand(Ref<Figure> figure, double x, double y, double scale, std::string_view stCaption = {}) {
    figure->setPosition(x, y);
    figure->setScale(scale);
    addChild(figure);
    caption(stCaption, x, y + 14, 420 * scale);
    return figure;
  }
  void caption(std::string_view st, double x, double y, double widthMost) {
    if (st.empty()) return;
    Ref<LabelString> label = mkLabelString(st, KstyleGame::Note);
    HelperDob::shrinkToFit(label, widthMost, -1);
    label->setPosition(x - label->width() / 2, y);
    addChild(label);
  }

 private:
  void turnTo(Fill fill, Count count, int ipage, const Json& json) {
    if (fDisposed() || json.fNone()) return;
    removeChildren(true);
    for (int i = 0; count && i < int(count(json)); ++i) {
      Ref<ButtonText> tab =
          mkButtonText(KstyleGame::Tab, FS(text(i + 1)), 130, 70, {this, &Page::turnTo, fill, count, i, json});
      tab->setSelected(i == ipage);
      tab->setPosition(40 + i * 136, 2080);
      addChild(tab);
    }
    fill(*this, json, ipage);
  }
};

// Each page shows a woman and a man, in both renderers.
void fillViews(Page& page, const Json& json, int ipage) {
  for (int isex = 0; isex < 2; ++isex) {
    for (Renderer renderer : {Renderer::Main, Renderer::Bitmap}) {
      double xLeft = renderer == Renderer::Main ? 0 : 1440, y = 1020 + isex * 950;
      for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
        auto figure = make<Figure>(json["people"][std::size_t(2 * ipage + isex)], renderer);
        page.stand(figure, xLeft - 40 + view * 218, y, 1.25)->person->setView(view);
      }
      page.caption(renderer == Renderer::Main ? "Main renderer" : "Bitmap renderer", xLeft + 720, y + 30, 600);
    }
  }
}

constexpr int kGarmentsAcross = 12, kGarmentsOnPage = 4 * kGarmentsAcross;

void fillGarments(Page& page, const Json& json, int ipage) {
  for (int i = 0; i < kGarmentsOnPage; ++i) {
    Json garment = json["garments"][std::size_t(ipage * kGarmentsOnPage + i)];
    if (garment.fNone()) break;
    Figure* figure = page.stand(make<Figure>(json["people"][garment["male"].flag()]), 130 + i % kGarmentsAcross * 238,
                                570 + i / kGarmentsAcross * 478, 0.56, garment["name"].text());
    figure->wear(garment);
    figure->person->setView(i % 2 ? PersonPartView::kViewFrontRight : PersonPartView::kViewFront);
  }
}

constexpr int kClipsOnPage = 12, kFramesOfStrip = 7;

void drawStrip(Page* page, Figure* figure, Animation3D* clip, Point at) {
  if (figure->fDisposed()) return;
  if (!figure->person->isGlaze() || !clip->isLoadComplete())
    return void(Delayer::nextFrame({page, &drawStrip, figure, clip, at}));
  constexpr double kScale = 0.4;
  figure->person->forceEyesOpen(true);
  figure->person->startAnimation(clip->name, false, false, true);
  figure->person->setCameraAngle(PersonPartView::getAngleForView(PersonPartView::kViewFrontRight));
  for (int i = 0; i < kFramesOfStrip; ++i) {
    clip->gotoAndHold(clip->getFirstFrame() + i * (clip->getNumFrames() - 1) / kFramesOfStrip);
    figure->person->renderPerson(true);
    auto [picture, bounds] = figure->person->drawPicture(kScale);
    auto image = make<glaze::Image>(glaze::GpuTexture::fromPicture(picture).get());
    image->setPosition(at.x + i * 165 + bounds.x * kScale, at.y + bounds.y * kScale);
    page->addChild(image);
  }
  figure->removeFromParent(true);
}

// Shows clips: first the women's, then the men's.
void fillClips(Page& page, const Json& json, int ipage) {
  for (int i = 0; i < kClipsOnPage; ++i) {
    std::size_t iclip = std::size_t(ipage * kClipsOnPage + i), cclip = json["clips"].count();
    if (iclip >= 2 * cclip) break;
    bool fMale = iclip >= cclip;
    std::string stClip = json["clips"][iclip % cclip].text();
    Point at{330.0 + i % 2 * 1440, 450.0 + i / 2 * 315};
    page.caption(stClip, at.x - 205, at.y - 150, 230);
    Figure* figure = page.stand(make<Figure>(json["people"][fMale]), at.x, at.y, 0.4);
    drawStrip(&page, figure,
              figure->moves->addAnimation(text("i/avatars/animation/", fMale ? "male/" : "female/", stClip), true), at);
  }
}

// Shows effects that are drawn by the processor, and so have no display object: an image in which they are drawn again
// in every frame.
void showTree(Figure* figure, platform::Group* tree) {
  auto image = make<glaze::Image>(make<glaze::GpuTexture>(250, 400, 0.5).get());
  image->setPosition(-250, -720);
  figure->addChild(image);
  figure->onEnterFrame(
      {figure,
       [](Figure*, platform::Group* tree, glaze::Image* image) {
         static_cast<glaze::GpuTexture*>(image->texture())->upload(drawNode(*tree, {-250, -720, 500, 800}, 0.5));
         image->setTexture(image->texture());
       },
       tree, image});
}

constexpr struct {
  const char* stName;
  void (*apply)(Figure* figure);
} kOddities[] = {
    {"Head only", [](Figure* figure) { figure->person->setDisplayMode(Person::kModeHeadOnly); }},
    {"Sign",
     [](Figure* figure) {
       figure->clothes->enableNPCMarkers(
           true, URLs::urlImage() + ClothingHelper::getNPCMarkerURL(true, ClothingHelper::kQuest));
     }},
    {"Joints", [](Figure* figure) { figure->person->fAnimationDebug = true; }},
    {"Underwear", [](Figure* figure) { figure->clothes->wearUnderwear(); }},
    {"Tattoo",
     [](Figure* figure) {
       figure->clothes->wearUnderwear("skindeep");
       figure->wear("i/zv/avatars/attire/outfit_001/ftattoo1", "ta01");
     }},
    {"Pattern",
     [](Figure* figure) {
       platform::Picture stripes(16, 16, 0xFFF0A030);
       stripes.fill({0, 0, 16, 5}, 0xFF503020);
       figure->person->setBitmapFill(stripes, "skin");
     }},
    {"Made at run time",
     [](Figure* figure) {
       auto spot = std::make_shared<platform::Drawing>();
       spot->fill(platform::Path::ellipse({-26, -26, 52, 52}), 0xE03050);
       if (PersonPart* hand = figure->person->getPartAtPoint({60, -255}))
         figure->person->makePersonPart(make<platform::Shape>(spot).get(), *hand, {70, -240}, -1);
       figure->moves->startWalkAnimation();
     }},
    {"Part effect",
     [](Figure* figure) {
       figure->person->addFxToItem(URLs::urlImage() + "i/bench/glint.cask", figure->person->getHeadPart()->getUrl(),
                                   "front_reg6");
     }},
    {"Small and wide", [](Figure* figure) { figure->person->setScale(0.85, 0.85, 0.9, 0.9, 0.9, 1.2); }},
    {"Tall, large eyes",
     [](Figure* figure) {
       figure->person->setScale(1.15, 1.15, 1.1, 1.1, 1.05, 0.9);
       figure->person->setEyeScale(1.3);
     }},
    {"Car",
     [](Figure* figure) {
       figure->wear("i/zv/avatars/boardwalk/ministores_vehicles/car/fcar1", "vehi");
       figure->person->setView(PersonPartView::kViewFrontRight);
     }},
    {"Board",
     [](Figure* figure) {
       figure->wear("i/zv/avatars/boardwalk/ministores_vehicles/skateboard/mboard1", "boar");
       figure->person->setView(PersonPartView::kViewRight);
       figure->moves->startWalkAnimation();
     }},
    {"Seated", [](Figure* figure) { figure->moves->stopWalkAnimation(true); }},
    {"From pictures",
     [](Figure* figure) {
       figure->moves->addAnimation("i/avatars/animation/male/dance_001", true);
       figure->person->startAnimation("dance_001", false, true, true, true);
     }},
    {"Sequence",
     [](Figure* figure) {
       figure->moves->addAnimationSequence("i/bench/sequence.xml", true);
       Delayer::call(500, {figure, [](Figure* figure) { figure->person->startAnimation("bench"); }});
     }},
    {"Changing",
     [](Figure* figure) {
       auto sparkles = [] {
         Ref<platform::Clip> clip = makeSparkles(300, 600);
         clip->setPosition({-150, -600});
         return clip;
       };
       auto tree = make<platform::Group>();
       tree->addChild(figure->clothes->changeAnimation = make<ChangeAnimation>(600, sparkles(), sparkles(), 400));
       showTree(figure, tree);
       figure->wear("i/zv/avatars/attire/outfit_002/mcoat1", "coat");
     }},
    {"Loading",
     [](Figure* figure) {
       auto tree = make<platform::Group>();
       auto loading = make<LoadAnimation>(figure->person);
       tree->addChild(loading);
       showTree(figure, tree);
       loading->start();
       loading->setProgress(0.6);
       Delayer::call(3000, {loading.get(), &LoadAnimation::setProgress, 1.0});
     }},
    {"Potion", [](Figure* figure) { figure->wear("i/zv/avatars/potions/mpotion1", "potg"); }},
};

// Shows features that no screen of the game uses, or that are seldom seen.
void fillOddities(Page& page, const Json& json, int) {
  for (std::size_t i = 0; i < std::size(kOddities); ++i) {
    page.stand(make<Figure>(json["people"][i]), 260 + i % 6 * 470.0, 740 + i / 6 * 660.0, 0.78, kOddities[i].stName)
        ->whenDressed(kOddities[i].apply);
  }
}

}  // namespace avatarSheets_cpp

void sheetAvatars(Benchsheet& sheet) {
  using namespace avatarSheets_cpp;
  Page::show(sheet, &fillViews, [](const Json& json) { return json["people"].count() / 2; });
}

void sheetGarments(Benchsheet& sheet) {
  using namespace avatarSheets_cpp;
  Page::show(sheet, &fillGarments,
             [](const Json& json) { return (json["garments"].count() + kGarmentsOnPage - 1) / kGarmentsOnPage; });
}

void sheetClips(Benchsheet& sheet) {
  using namespace avatarSheets_cpp;
  Page::show(sheet, &fillClips,
             [](const Json& json) { return (2 * json["clips"].count() + kClipsOnPage - 1) / kClipsOnPage; });
}

void sheetOddities(Benchsheet& sheet) {
  avatarSheets_cpp::Page::show(sheet, &avatarSheets_cpp::fillOddities);
}

}  // namespace developer
