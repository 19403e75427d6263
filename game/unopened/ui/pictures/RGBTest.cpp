/*
 * Shows a filtered picture, the plain one below it, and a row of sliders for the filter's values.
 * A slider's tag is its row's number, which is also the index into `rows` and `m_values`. Moving a
 * slider leads to `valueChange`, which converts its place with `getVaue`, stores and shows the
 * result, and has `refreshView` build the filtered picture anew from all the values.
 */
#include "game/unopened/ui/pictures/RGBTest.h"

#include "engine/widgets/Label.h"
#include "game/base/WindowSize.h"
#include "game/ui/controls/CCSliderBar.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

// `start` is a slider's place from 0 to 1, not the value it stands for: 0.5 for brightness means
// 0, and 0.1 for contrast or saturation means 1.
struct RowLook {
    const char* name;
    float start;
};
// Must stand in the order of `Row`, whose numbers pick the entries.
constexpr RowLook rows[] = {{"H", 0}, {"S", 1}, {"B", 1}, {"亮度", 0.5f}, {"对比度", 0.1f}, {"饱和度", 0.1f}};
// Sliders have the tags 0 to 5 and their value labels 10 to 15. With more than ten rows the two
// would overlap.
constexpr int labelTag = 10;  // added to the row's number

std::string shown(float value) { return fmt::format("{:.2f}", value); }

}  // namespace

RGBTest::RGBTest(const std::string& filteredPicture, const std::string& originalPicture) : m_filteredPicture(filteredPicture) {
    float top = windowSize().height;
    auto* original = Node::create();
    m_filteredLayer->setPosition(320, top - 200);
    original->setPosition(320, top - 360);
    m_sliders->setPosition(320, top - 460);
    for (Node* layer : {m_filteredLayer.get(), original, m_sliders.get()}) addChild(layer);

    for (int row = 0; row < RowCount; ++row) {
        // The value has to be there before `addRow`, which writes it into the row's label.
        m_values[size_t(row)] = getVaue(rows[row].start, row);
        addRow(row);
    }
    original->addChild(CCLoadSprite::createSprite(originalPicture));
    refreshView();
}

void RGBTest::addRow(int row) {
    float y = -60.f * float(row);
    auto* track = CCLoadSprite::createScale9Sprite("huadongtiao_di.png");
    track->setInsets({5, 5, 5, 5});
    track->setContentSize({252, 18});
    track->setPosition(126, 25);
    auto* progress = CCLoadSprite::createSprite("huadongtiao_small.png");
    auto* slider = CCSliderBar::createSlider(track, progress, CCLoadSprite::createSprite("btn_huadongtiao.png"),
                                             CCLoadSprite::createSprite("btn_huadongtiao.png"));
    // Stretches the progress picture to a width of 248: one that is 8 wide is scaled by 31. The
    // lower bound of 1 avoids a division by zero.
    slider->setProgressScaleX(248 / std::max(progress->getContentSize().width, 1.f));
    slider->setRange(0, 1);
    slider->setValue(rows[row].start);
    slider->setAnchorPoint({0, 0.5f});
    slider->setPosition(-50, y);
    // Added after the start value is set, so that setting it does not call `valueChange` while
    // later rows still have no value.
    slider->addHandler(ControlEvent::ValueChanged, this,
                       [this](Object* sender, ControlEvent event) { valueChange(sender, event); });
    // The tag given here is what `getValueByType` and `valueChange` read as the row.
    m_sliders->addChild(slider, 0, row);

    auto* value = Label::create(shown(m_values[size_t(row)]));
    value->setAnchorPoint({1, 0.5f});
    value->setPosition(300, y);
    m_sliders->addChild(value, 0, row + labelTag);

    auto* name = Label::create(rows[row].name);
    name->setAnchorPoint({1, 0.5f});
    name->setPosition(-80, y);
    m_sliders->addChild(name);
}

// Hue becomes whole degrees, so 0.25 gives 90. Brightness runs from -1 to 1, so 0.75 gives 0.5.
// Contrast and saturation run from 0 to 10, and the two values of the tint stay as they are.
float RGBTest::getVaue(float sliderValue, int row) {
    switch (row) {
        case Hue: return std::floor(sliderValue * 360);
        case Brightness: return 2 * sliderValue - 1;
        case Contrast:
        case Saturation: return 10 * sliderValue;
        default: return sliderValue;
    }
}

float RGBTest::getValueByType(Object* sender) {
    auto* slider = dynamic_cast<Slider*>(sender);
    return slider ? getVaue(slider->getValue(), slider->getTag()) : 0;
}

void RGBTest::valueChange(Object* sender, ControlEvent) {
    auto* slider = dynamic_cast<Slider*>(sender);
    // The tag becomes an index into `m_values`, so anything outside the rows is turned away first.
    if (!slider || slider->getTag() < 0 || slider->getTag() >= RowCount) return;
    float value = m_values[size_t(slider->getTag())] = getValueByType(slider);
    if (auto* label = dynamic_cast<Label*>(m_sliders->getChildByTag(slider->getTag() + labelTag))) label->setString(shown(value));
    refreshView();
}

void RGBTest::refreshView() {
    using namespace CCCommonUtils;
    // Takes away the former picture, or they would pile up with every move of a slider.
    m_filteredLayer->removeAllChildren();
    auto tint = covertHSBToRGB(std::floor(m_values[Hue]), m_values[TintSaturation], m_values[TintBrightness]);
    m_filteredLayer->addChild(
        addFilterSprite(m_filteredPicture, tint, m_values[Brightness], m_values[Contrast], m_values[Saturation]));
}
