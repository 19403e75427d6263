/*
 * Base for the button rings: it binds the layout, fills and places buttons, and runs the fades. A
 * subclass fills the buttons it needs, passes their numbers to `arrange`, and calls `fadeIn`;
 * clicks come back to it through `onButton`. `m_shown` becomes true only when the fade in has
 * ended, and falls as soon as either fade begins.
 */
#include "game/legacy/buildings/ActionRing.h"

#include "game/legacy/buildings/BuildingScene.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

ActionRing::ActionRing() {
    setLayout("BuildBtnView");
    getAnimationManager()->setCompletion([this] { animationFunc(); });
    for (auto& strip : {m_spdNode, m_IncreasedNode}) strip->setVisible(false);
    setVisible(false);
}

void ActionRing::bindLayout(LayoutBinder& layout) {
    for (int number = 1; number <= 5; ++number) {
        layout.member(fmt::format("m_btn{}", number), button(number).control);
        layout.member(fmt::format("m_btn{}Node", number), button(number).holder);
        layout.member(fmt::format("m_icon{}Node", number), button(number).icon);
        // The layout names the first two captions crosswise: button 1 takes `m_name2` and button 2
        // `m_name1`. From 3 on the numbers agree.
        layout.member(fmt::format("m_name{}", number <= 2 ? 3 - number : number), button(number).caption);
    }
    layout.members(BY_NAME(m_toolNode, m_spdNode, m_goldLabel, m_nameNode, m_nameLabel, m_msg5, m_msgV5, m_IncreasedNode,
                           m_IncreasedGold, m_IncreasedGlodTxt, m_IncreasedTime));
    layout.handler("onBtn1Click", this, &ActionRing::onBtnClick<1>);
    layout.handler("onBtn2Click", this, &ActionRing::onBtnClick<2>);
    layout.handler("onBtn3Click", this, &ActionRing::onBtnClick<3>);
    layout.handler("onBtn4Click", this, &ActionRing::onBtnClick<4>);
    layout.handler("onBtn5Click", this, &ActionRing::onBtnClick<5>);
}

Sprite* ActionRing::fill(int number, std::string_view icon, std::string_view caption) {
    auto& filled = button(number);
    filled.caption->setString(caption);
    // Buttons are reused from one building to the next, so what an earlier use disabled or faded
    // is restored here.
    filled.control->setEnabled(true);
    filled.control->setOpacity(255);
    filled.icon->removeAllChildren();
    return icon.empty() ? nullptr : showIcon(filled.icon, icon, 64);
}

void ActionRing::arrange(const std::vector<int>& numbers) {
    // Indexed by the count of buttons, so `numbers` may hold at most five. Order decides the
    // place: {3, 1} puts button 3 at x = -52 and button 1 at x = 52.
    static const std::vector<Vec2> patterns[] = {
        {},
        {{0, -16}},
        {{-52, -10}, {52, -10}},
        {{-107, 6}, {0, -16}, {107, 6}},
        {{-156, 30}, {-52, -10}, {52, -10}, {156, 30}},
        {{-200, 60}, {-107, 6}, {0, -16}, {107, 6}, {200, 60}},
    };
    for (auto& each : m_buttons) each.holder->setVisible(false);
    for (size_t slot = 0; slot < numbers.size(); ++slot) {
        button(numbers[slot]).holder->setVisible(true);
        button(numbers[slot]).holder->setPosition(patterns[numbers.size()][slot]);
    }
}

void ActionRing::fadeIn() {
    m_shown = false;
    setVisible(true);
    getAnimationManager()->play("FadeIn");
}

void ActionRing::onHide() {
    m_shown = false;
    getAnimationManager()->play("FadeOut");
}

void ActionRing::animationFunc() {
    // Both fades end here. The ring stays visible during a fade out and is hidden only now.
    m_shown = getAnimationManager()->current() == "FadeIn";
    if (!m_shown) setVisible(false);
}

void ActionRing::onHideShadow(bool resetLast) {
    setVisible(false);
    auto* scene = BuildingScene::shown();
    // The ring is hidden even when no scene is on the screen; only the scene's part is then left
    // out.
    if (!scene) return;
    scene->stopShadow(m_buildKey);
    if (resetLast) scene->onResetLastBuildId();
}
