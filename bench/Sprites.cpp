/*
 * Moves and turns 10,000 sprites a frame and draws them, once with the engine's scene, director
 * and renderer and once with SDL's renderer. Both sides take a sprite's place and picture from the
 * same two functions, which depend on nothing but the numbers passed in, so they have the same
 * work. Window, texture and sprites are made before the measured loop, and neither loop presents
 * its frame.
 */
#include "bench/Comparison.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/system/Window.h"

#include <SDL.h>

using namespace engine;

namespace {

constexpr int spriteCount = 10000;
constexpr int sheetSide = 256, pictureSide = 16;

struct Placed {
    float x, y, degrees;
};

/// Where a sprite is in a frame: each goes its own way, all the time.
Placed placeOf(int sprite, int frame) {
    // Sprite 1 in frame 10 is at x = 37 + 10 * 2 = 57 and y = 91 + 10 * 2 = 111, turned by 31
    // degrees. The remainders wrap it round at 640 and 480.
    return {float((sprite * 37 + frame * (1 + sprite % 3)) % 640), float((sprite * 91 + frame * (1 + sprite % 5)) % 480),
            float((sprite + frame * 3) % 360)};
}

Rect pictureOf(int sprite) {
    constexpr int perRow = sheetSide / pictureSide;
    // The sheet holds 16 * 16 = 256 pictures, which repeat: sprite 300 gets picture 44, in column
    // 12 and row 2, at (192, 32).
    int picture = sprite % (perRow * perRow);
    return {float(picture % perRow * pictureSide), float(picture / perRow * pictureSide), pictureSide, pictureSide};
}

/// From moving the sprites to the draw calls handed over.
void ours(benchmark::State& state) {
    auto window = Window::open({.title = "sprites", .width = 640, .height = 480, .headless = true});
    if (!window) return state.SkipWithError("no window");
    auto* texture = Texture::create({sheetSide, sheetSide, std::vector<uint8_t>(sheetSide * sheetSide * 4, 255)});
    auto& director = Director::shared();
    auto* scene = Scene::create();
    std::vector<Sprite*> sprites;
    for (int i = 0; i < spriteCount; ++i) {
        sprites.push_back(Sprite::create(SpriteFrame::create(texture, pictureOf(i))));
        scene->addChild(sprites.back());
    }
    director.runScene(scene);
    releaseFrameObjects();

    Renderer renderer;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < spriteCount; ++i) {
            Placed placed = placeOf(i, frame);
            sprites[size_t(i)]->setPosition(placed.x, placed.y);
            sprites[size_t(i)]->setRotation(placed.degrees);
        }
        auto& picture = director.picture();
        renderer.draw(picture, {640, 480}, Rect({}, {640, 480}), director.pictureNumber());
    }
    director.runScene(nullptr);
    releaseFrameObjects();
}

/// The same sprites, moved and drawn by SDL's own renderer, which joins draw calls, too.
void sdl(benchmark::State& state) {
    // SDL reads these hints when video starts and when the renderer is created, so they have to be
    // set before both.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    auto* window = SDL_CreateWindow("sprites", 0, 0, 640, 480, SDL_WINDOW_OPENGL);
    auto* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) return state.SkipWithError(SDL_GetError());
    auto* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheetSide, sheetSide);
    std::vector<uint8_t> pixels(sheetSide * sheetSide * 4, 255);
    SDL_UpdateTexture(texture, nullptr, pixels.data(), sheetSide * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);

    int frame = 0;
    for (auto _ : state) {
        ++frame;
        SDL_RenderClear(renderer);
        for (int i = 0; i < spriteCount; ++i) {
            Placed placed = placeOf(i, frame);
            Rect part = pictureOf(i);
            SDL_Rect source{int(part.origin.x), int(part.origin.y), pictureSide, pictureSide};
            // SDL wants the top left corner, while the place is taken as the sprite's middle: an x
            // of 57 becomes 57 - 8 = 49.
            SDL_FRect target{placed.x - pictureSide / 2, placed.y - pictureSide / 2, pictureSide, pictureSide};
            SDL_RenderCopyExF(renderer, texture, &source, &target, placed.degrees, nullptr, SDL_FLIP_NONE);
        }
        // With batching, the copies only queue up; the flush hands them to the driver within the
        // measured frame.
        SDL_RenderFlush(renderer);
    }
    SDL_DestroyTexture(texture);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

const bool registered = bench::compare("sprites", ours, sdl);

}  // namespace
