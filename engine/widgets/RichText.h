#pragma once

#include "engine/draw/text/TextBlock.h"
#include "engine/widgets/Widget.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {

/// A text of several runs, each with its own look. A tap tells which run it hit.
class RichText : public Widget {
public:
    struct Run {
        int tag = 0;
        std::string text = {};
        Color3 color = white;
        int opacity = 255;
        std::string font = "Helvetica";
        float fontSize = 24;
        bool underlined = false;
        std::string link = {};  // a run with a link is underlined
        Color4 outlineColor{0, 0, 0};
        float outline = 0;
        Color4 shadowColor{0, 0, 0, 0};
        Vec2 shadowOffset = {};
    };

    static RichText* create() { return make<RichText>(); }

    void addRun(Run run);
    /// What follows starts on a new line.
    void addLineBreak();
    void removeAllRuns();
    const std::vector<Run>& getRuns() const { return m_runs; }

    /// The box the text is set in. A width of 0 never wraps; a height of 0 grows with the text.
    void setDimensions(Size box);
    void setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical = VerticalAlignment::Top);
    /// The distance of two lines; 0 for that of the fonts.
    void setLineHeight(float height);
    int getLineCount() const;
    Size getContentSize() const override;
    void setContentSize(Size size) override { setDimensions(size); }

    /// Called with the run that was tapped. Touches beside the text fall through.
    void setRunHandler(std::function<void(const Run& run)> handler);
    /// The run at a place in the node's space, or null.
    const Run* runAt(Vec2 place) const;
    bool hitTest(Vec2 world) const override;

protected:
    void draw(Canvas& canvas, const Transform& world) override;
    void onTouch(TouchEvent event, Touch* touch) override;

private:
    void changed();
    TextBlock& block() const;

    std::vector<Run> m_runs;
    TextBox m_box;
    std::function<void(const Run&)> m_runHandler;

    mutable TextBlock m_block;  // set when someone asks for the size or the picture
    mutable bool m_blockStale = true;
};

}  // namespace engine
