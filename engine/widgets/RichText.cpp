/*
 * Keeps a list of styled runs, turns them into one text block for layout, and maps a touched place
 * back to its run. Changes to the list go through textChanged.
 */
#include "engine/widgets/RichText.h"

namespace engine {

void RichText::addRun(Run run) {
    m_runs.push_back(std::move(run));
    textChanged();
}

void RichText::addLineBreak() {
    Run lineBreak = m_runs.empty() ? Run() : m_runs.back();
    // The break copies the look of the run before it, its tag and link included.
    lineBreak.text = std::string(1, '\n');
    addRun(std::move(lineBreak));
}

void RichText::removeAllRuns() {
    if (m_runs.empty()) return;
    m_runs.clear();
    textChanged();
}

void RichText::setLetters(TextBlock& block) const {
    std::vector<TextRun> runs;
    for (auto& run : m_runs) {
        TextStyle style{&Fonts::shared().get(run.font),
                        run.fontSize,
                        {run.color, uint8_t(std::clamp(run.opacity, 0, 255))},
                        run.outlineColor,
                        run.outline,
                        run.shadowColor,
                        run.shadowOffset,
                        run.underlined || !run.link.empty()};
        // One entry for each run, empty ones too, keeps the block's indices equal to those of
        // m_runs, on which runAt relies.
        runs.push_back({run.text, style});
    }
    TextBox box = m_box;
    box.wrapWidth = box.size.width;
    block.set(runs, box);
}

void RichText::setRunHandler(std::function<void(const Run&)> handler) {
    m_runHandler = std::move(handler);
    setTouchEnabled(m_runHandler != nullptr);
}

const RichText::Run* RichText::runAt(Vec2 place) const {
    int run = getBlock().runAt(place);
    return run < 0 ? nullptr : &m_runs[run];
}

bool RichText::hitTest(Vec2 world) const { return runAt(toNode(world)) != nullptr; }

void RichText::onTouch(TouchEvent event, Touch* touch) {
    if (event != TouchEvent::Ended || !m_runHandler) return;
    const Run* began = runAt(toNode(touch->getStartLocation()));
    // Finger down and finger up must hit the same run; sliding from one link to another calls
    // nothing.
    if (!began || began != runAt(toNode(touch->getLocation()))) return;
    // The handler may exchange the runs, and itself.
    auto handler = m_runHandler;
    // A copy, because began points into m_runs and would dangle once the handler changes them.
    Run tapped = *began;
    handler(tapped);
}

}  // namespace engine
