#pragma once

#include "engine/widgets/Control.h"
#include "game/base/CCSafeObject.h"

#include <array>
#include <string>

/// For artists: tries out how a colour filter changes a picture, beside the same picture without it.
class RGBTest : public engine::Node {
public:
    static RGBTest* create(const std::string& filteredPicture, const std::string& originalPicture) {
        return engine::make<RGBTest>(filteredPicture, originalPicture);
    }
    RGBTest(const std::string& filteredPicture, const std::string& originalPicture);

    void refreshView();
    /// What a slider's place from 0 to 1 means in its row.
    static float getVaue(float sliderValue, int row);
    static float getValueByType(engine::Object* slider);
    void valueChange(engine::Object* sender, engine::ControlEvent event);

private:
    enum Row : int { Hue, TintSaturation, TintBrightness, Brightness, Contrast, Saturation, RowCount };

    void addRow(int row);

    const std::string m_filteredPicture;
    std::array<float, RowCount> m_values;
    CCSafeObject<engine::Node> m_filteredLayer = engine::Node::create();
    CCSafeObject<engine::Node> m_sliders = engine::Node::create();
};
