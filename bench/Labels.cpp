/*
 * Measures the label widget beside plainer work on as many texts. Unchanged labels stand beside
 * string comparisons, changing labels beside painting with SDL_ttf alone. The label side builds
 * its scene before the timed loop and leaves it afterwards. Two namespace-scope constants register
 * the pairs before main starts.
 */
#include "bench/Comparison.h"
#include "engine/scene/Director.h"
#include "engine/widgets/Label.h"

#include <SDL_ttf.h>

using namespace engine;

namespace {

constexpr int labelCount = 1000;
constexpr int changingCount = 100;

std::vector<Label*> showLabels(int count) {
    auto* scene = Scene::create();
    std::vector<Label*> labels;
    for (int i = 0; i < count; ++i) {
        labels.push_back(Label::create("Level " + std::to_string(i), 20));
        // Label 700 lands at (100, 700); the remainders keep all within 600 by 900.
        labels.back()->setPosition(float(i % 600), float(i % 900));
        scene->addChild(labels.back());
    }
    Director::shared().runScene(scene);
    // The first frame is stepped here, outside the timed loops.
    Director::shared().step();
    return labels;
}

void leaveScene() {
    Director::shared().runScene(nullptr);
    Director::shared().step();
}

/// Labels that a screen sets anew in each frame although nothing is new.
void unchangedLabels(benchmark::State& state) {
    auto labels = showLabels(labelCount);
    std::vector<std::string> texts;
    for (auto* label : labels) texts.push_back(label->getString());
    for (auto _ : state) {
        for (int i = 0; i < labelCount; ++i) labels[i]->setString(texts[i]);
        Director::shared().step();
    }
    leaveScene();
}

void comparedTexts(benchmark::State& state) {
    std::vector<std::string> shown, texts;
    for (int i = 0; i < labelCount; ++i) texts.push_back("Level " + std::to_string(i));
    // A copy, so that equal texts lie in different memory and their characters really get
    // compared.
    shown = texts;
    for (auto _ : state)
        for (int i = 0; i < labelCount; ++i) benchmark::DoNotOptimize(shown[i] == texts[i]);
}
const bool labels = bench::compare("labels", unchangedLabels, comparedTexts);

// Frame 1 uses the numbers 100 to 199, frame 2 those from 200 to 299, so each label's text differs
// from its last.
std::string freshText(int label, int frame) { return "Wood " + std::to_string(frame * changingCount + label); }

/// Labels that get a new text in every frame. What counts is the whole way to the frame's picture.
void changingLabels(benchmark::State& state) {
    auto labels = showLabels(changingCount);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < changingCount; ++i) labels[i]->setString(freshText(i, frame));
        Director::shared().step();
    }
    leaveScene();
}

void paintedTexts(benchmark::State& state) {
    // Starting the library and opening the font stay outside the timed loop.
    TTF_Init();
    TTF_Font* font = TTF_OpenFont("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", 20);
    if (!font) return state.SkipWithError("no font");
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        // Each painted surface belongs to the caller, so freeing it is part of the timed work.
        for (int i = 0; i < changingCount; ++i)
            SDL_FreeSurface(TTF_RenderUTF8_Blended(font, freshText(i, frame).c_str(), {255, 255, 255, 255}));
    }
    TTF_CloseFont(font);
    TTF_Quit();
}
const bool texts = bench::compare("texts", changingLabels, paintedTexts);

}  // namespace
