#pragma once

#include "engine/widgets/TextWidget.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {

/// A text of several runs, each with its own look. A tap tells which run it hit.
class RichText : public TextWidget {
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
    /// Starts a new line for what follows.
    void addLineBreak();
    void removeAllRuns();
    const std::vector<Run>& getRuns() const { return m_runs; }

    /// Sets what is called with the run that was tapped. Touches beside the text fall through.
    void setRunHandler(std::function<void(const Run& run)> handler);
    /// The run at a place in the node's space, or null.
    const Run* runAt(Vec2 place) const;
    bool hitTest(Vec2 world) const override;

protected:
    void onTouch(TouchEvent event, Touch* touch) override;

private:
    void setLetters(TextBlock& block) const override;

    std::vector<Run> m_runs;
    std::function<void(const Run&)> m_runHandler;
};

}  // namespace engine
