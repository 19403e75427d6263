/*
 * Draws small scenes in a real window and checks the pixels, the cost of a frame and what survives
 * a lost graphics context. It also covers shader uniforms, painting into a RenderTexture and the
 * shapes of DrawNode. Most tests put up a scene with shown, change something, and call
 * window().capture() for a new picture of the same scene. Caches, paths and the log listener are
 * shared by the process, so tests that change them put them back.
 */
#include "engine/base/Events.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/DrawNode.h"
#include "engine/draw/NarrowIndices.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/ShaderState.h"
#include "engine/draw/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "tests/engine/draw/Screen.h"

#include <filesystem>

using namespace engine;
using namespace tests;

namespace {

Sprite* sprite(Color4 color, Vec2 place = {100, 100}) {
    auto* sprite = Sprite::create(picture(1, {color}));
    // One pixel becomes a square of 50 by 50 around its place, reaching 25 to each side.
    sprite->setScale(50);
    sprite->setPosition(place);
    return sprite;
}

TEST(Renderer, JoinsWhatSharesItsMaterial) {
    auto* texture = picture(1, {red});
    auto* root = Node::create();
    // The sprites share one texture, so 500 of them with 4 corners each should end up as 2000
    // vertices in a single draw call.
    for (int i = 0; i < 500; ++i) {
        auto* sprite = Sprite::create(texture);
        sprite->setPosition(float(i % 20), float(i / 20));
        root->addChild(sprite);
    }
    shown(root);
    EXPECT_EQ(window().renderer().lastFrame().drawCalls, 1u);
    EXPECT_EQ(window().renderer().lastFrame().vertices, 2000u);
}

TEST(Renderer, KeepsTheLatestPictureOnTheScreen) {
    auto* node = sprite(red);
    EXPECT_EQ(colorAt(shown(node), 100, 100), red);
    // Nothing changed since the last picture, so presenting again must not lose it. Once the node
    // moves, its old place has to be cleared as well.
    window().present();
    EXPECT_EQ(colorAt(window().capture(), 100, 100), red);
    node->setPosition(300, 300);
    Image image = window().capture();
    EXPECT_EQ(colorAt(image, 100, 100), dark);
    EXPECT_EQ(colorAt(image, 300, 300), red);
}

TEST(Renderer, SplitsIndicesForChipsThatKnowOnly16Bits) {
    Canvas canvas;
    canvas.begin({640, 480});
    Material plain, additive{nullptr, nullptr, Blend::additive()};
    // 16 bits reach 65,536 corners, or 16,384 quads, so these need two runs. The additive quads
    // add a third, which belongs to call 1.
    canvas.quads(plain, 20000);  // 80,000 corners
    canvas.quads(additive, 10);

    std::vector<uint16_t> narrow;
    auto runs = narrowIndices(canvas, narrow);
    auto wide = canvas.indices();
    size_t next = 0;
    for (auto& run : runs) {
        ASSERT_EQ(run.firstIndex, next);
        // Runs follow each other without gaps, and adding a run's firstVertex to its narrow index
        // must give back the wide one.
        for (; next < run.firstIndex + run.indexCount; ++next) ASSERT_EQ(run.firstVertex + narrow[next], wide[next]) << next;
    }
    EXPECT_EQ(next, wide.size());
    ASSERT_EQ(runs.size(), 3u);
    EXPECT_EQ(runs[2].call, 1u);
}

TEST(Renderer, BringsEverythingBackAfterTheContextWasLost) {
    auto file = std::filesystem::temp_directory_path() / "renderer-test.png";
    ASSERT_TRUE((Image{1, 1, {0, 255, 0, 255}}.savePng(file)));
    auto* fromFile = Sprite::create(file.string());
    ASSERT_TRUE(fromFile);
    fromFile->setScale(50);
    fromFile->setPosition(200, 100);
    auto* greyed = sprite(green, {300, 100});
    greyed->setGrey(true);
    Image before = shown({sprite(red), fromFile, greyed});

    int told = 0;
    Ref<Object> observer = make<Object>();
    Events::shared().add("event_renderer_recreated", observer, [&](Object*) { ++told; });
    std::filesystem::remove(file);  // as a phone does that needs room
    // With the file gone, the green texture cannot be read from its path again. The red one was
    // made in memory and has no path at all.
    ASSERT_TRUE(window().renewContext());
    EXPECT_EQ(told, 1);
    Image after = window().capture();
    EXPECT_EQ(colorAt(after, 200, 100), green);
    // Compares the whole picture byte by byte, so the grey sprite has to come back exactly too.
    EXPECT_EQ(after.pixels, before.pixels);
    TextureCache::shared().remove(file.string());
}

TEST(Renderer, ADownloadLeavesThePictureOnTheScreenAsItWas) {
    auto usualPath = Files::shared().getWritablePath();
    Files::shared().setWritablePath(testing::TempDir() + "renderer-test");
    auto file = Files::shared().getWritablePath() + "downloaded.png";
    auto download = [&](const Image& image) {
        ASSERT_TRUE(writeFile(file + ".new", ""));
        ASSERT_TRUE(image.savePng(file + ".new"));
        // The finished file takes over the name in one step; the bytes of the earlier file are not
        // written over.
        std::filesystem::rename(file + ".new", file);
    };
    auto show = [&](Vec2 place) {
        auto* sprite = Sprite::create(file);
        sprite->setScale(50);
        sprite->setPosition(place);
        return sprite;
    };
    download({1, 1, {0, 255, 0, 255}});
    auto* older = show({100, 100});
    shown(older);
    download({1, 1, {255, 0, 0, 255}});
    // Two sprites now share a path but not a picture: the older was made when it held green, this
    // one after it changed to red.
    older->getParent()->addChild(show({300, 100}));
    window().capture();
    // Reading the path again for both would turn the older sprite red, so what it showed has to be
    // kept apart from the present file.
    ASSERT_TRUE(window().renewContext());
    Image after = window().capture();
    EXPECT_EQ(colorAt(after, 100, 100), green);
    EXPECT_EQ(colorAt(after, 300, 100), red);
    TextureCache::shared().remove(file);
    // Has to come before the path is set back, because it asks for the writable path to know what
    // to delete.
    std::filesystem::remove_all(Files::shared().getWritablePath());
    Files::shared().setWritablePath(usualPath);
}

TEST(ShaderState, TakesUniformsTexturesAndTimeWithoutANewPicture) {
    auto* shader = ShaderState::fromSource("test", {}, R"(
        precision mediump float;
        varying vec2 v_texCoord;
        uniform sampler2D u_texture, u_other;
        uniform mat3 u_matrix;
        uniform float u_time;
        void main() {
            vec3 color = u_matrix * texture2D(u_texture, v_texCoord).rgb + texture2D(u_other, v_texCoord).rgb;
            gl_FragColor = vec4(color * step(1.0, u_time), 1.0);
        })");
    // GLSL reads matrices column by column. The first column (0, 1, 0) turns red into green, and
    // u_other adds blue, which gives (0, 255, 255).
    const float redToGreen[] = {0, 1, 0, 0, 0, 0, 0, 0, 0};
    shader->setUniform("u_matrix", redToGreen);
    shader->setTexture("u_other", picture(1, {blue}));
    auto* node = sprite(red);
    node->setShader(shader);

    shown(node);
    auto number = Director::shared().pictureNumber();
    // Moves the time to where step(1.0, u_time) becomes 1. The colour has to appear although
    // pictureNumber stays the same, so time alone does not count as a new picture.
    Scheduler::shared().step(1);
    EXPECT_EQ(colorAt(window().capture(), 100, 100), (Color4{0, 255, 255}));
    EXPECT_EQ(Director::shared().pictureNumber(), number);
}

TEST(ShaderState, APictureWhoseShaderIsBrokenIsStillSeen) {
    // Static, so that the listener can count without capturing anything.
    static int errors = 0;
    setLogListener([](LogLevel level, std::string_view) { errors += level == LogLevel::Error; });
    auto* node = sprite(red);
    node->setShader(ShaderState::fromSource("broken", {}, "this is no shader"));
    EXPECT_EQ(colorAt(shown(node), 100, 100), red);
    // A second frame with the same broken shader must not log its errors again.
    window().capture();
    setLogListener(nullptr);
    EXPECT_EQ(errors, 2) << "one line for the shader and one for the program, not more in every frame";
    EXPECT_EQ(ShaderState::create("missing.vsh", "missing.fsh"), nullptr);
}

TEST(RenderTexture, KeepsWhatWasPaintedOntoIt) {
    auto* texture = make<RenderTexture>(Size{100, 80});
    // With its middle here, the 100 by 80 texture covers 150 to 250 by 160 to 240, so (155, 165)
    // on the screen is (5, 5) inside it.
    texture->setPosition(200, 200);
    texture->clear({0, 0, 255, 255});
    auto* painted = sprite(red, {0, 0});  // its upper right quarter lies in the texture's lower left corner
    texture->paint(painted);
    painted->setPosition(50, 50);  // too late to be seen

    // A white layer that takes away what is under it.
    auto* hole = ColorLayer::create({255, 255, 255}, {10, 10});
    hole->setPosition(90, 70);
    // The source adds nothing, and what is underneath is multiplied by 1 - alpha, which is 0 for
    // an opaque layer. The corner from (90, 70) on becomes transparent.
    hole->setBlend({BlendFactor::Zero, BlendFactor::OneMinusSourceAlpha});
    texture->paint(hole);

    Image onScreen = shown(texture);
    EXPECT_EQ(colorAt(onScreen, 155, 165), red);
    EXPECT_EQ(colorAt(onScreen, 200, 200), blue);
    EXPECT_EQ(colorAt(onScreen, 245, 235), dark);
    Image image = texture->read();
    ASSERT_EQ(image.width, 100);
    ASSERT_EQ(image.height, 80);
    EXPECT_EQ(colorAt(image, 5, 5), red);
    EXPECT_EQ(colorAt(image, 50, 50), blue);
    EXPECT_EQ(colorAt(image, 95, 75), nothing);
}

TEST(RenderTexture, HoldsTheOldSceneWhenTheNextOneRuns) {
    shown(sprite(red));
    Ref<RenderTexture> snapshot = RenderTexture::create(Director::shared().getWinSize());
    snapshot->clear({0, 0, 0, 255});
    // Has to happen while the scene still runs. Afterwards the scene is let go, and the snapshot
    // lives on through its Ref.
    snapshot->paintRunningScene();
    Director::shared().runScene(nullptr);
    releaseFrameObjects();

    snapshot->setPosition(320, 240);
    EXPECT_EQ(colorAt(shown(snapshot), 100, 100), red);
}

TEST(DrawNode, DrawsLinesPolygonsAndCircles) {
    auto* node = DrawNode::create();
    const Vec2 square[] = {{100, 100}, {200, 100}, {200, 200}, {100, 200}};
    // The border of 20 lies half on each side of the edge: at the left it covers x from 90 to 110,
    // so 95 is blue and 85 dark.
    node->drawPolygon(square, red, 20, blue);
    node->drawCircle({300, 150}, 50, green);
    node->drawLine({400, 100}, {500, 200}, 10, yellow);
    Image image = shown(node);
    // (340, 190) is about 57 from the circle's middle, beyond its radius of 50. (465, 150) is
    // about 10.6 from the line, which reaches 5 to each side.
    const std::tuple<float, float, Color4> cases[] = {{150, 150, red},  {95, 150, blue},    {105, 105, blue},
                                                      {205, 205, blue}, {85, 150, dark},    {345, 150, green},
                                                      {340, 190, dark}, {450, 150, yellow}, {465, 150, dark}};
    for (auto [x, y, color] : cases) EXPECT_EQ(colorAt(image, x, y), color) << x << ", " << y;
}

}  // namespace
