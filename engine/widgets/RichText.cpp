#include "engine/widgets/RichText.h"

namespace engine {

void RichText::changed() {
    m_blockStale = true;
    transformChanged();
}

void RichText::addRun(Run run) {
    m_runs.push_back(std::move(run));
    changed();
}

void RichText::addLineBreak() {
    Run lineBreak = m_runs.empty() ? Run() : m_runs.back();
    lineBreak.text = std::string(1, '\n');
    addRun(std::move(lineBreak));
}

void RichText::removeAllRuns() {
    if (m_runs.empty()) return;
    m_runs.clear();
    changed();
}

void RichText::setDimensions(Size box) {
    if (!reshape(m_box.size, box)) return;
    m_box.wrapWidth = box.width;
    m_blockStale = true;
}

void RichText::setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
    if (reshape(m_box.horizontal, horizontal)) m_blockStale = true;
    if (reshape(m_box.vertical, vertical)) m_blockStale = true;
}

void RichText::setLineHeight(float height) {
    if (reshape(m_box.lineHeight, height)) m_blockStale = true;
}

TextBlock& RichText::block() const {
    if (!std::exchange(m_blockStale, false)) return m_block;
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
        runs.push_back({run.text, style});
    }
    m_block.set(runs, m_box);
    return m_block;
}

int RichText::getLineCount() const { return block().lineCount(); }

Size RichText::getContentSize() const { return block().size(); }

void RichText::setRunHandler(std::function<void(const Run&)> handler) {
    m_runHandler = std::move(handler);
    setTouchEnabled(m_runHandler != nullptr);
}

const RichText::Run* RichText::runAt(Vec2 place) const {
    int run = block().runAt(place);
    return run < 0 ? nullptr : &m_runs[run];
}

bool RichText::hitTest(Vec2 world) const { return runAt(toNode(world)) != nullptr; }

void RichText::onTouch(TouchEvent event, Touch* touch) {
    if (event != TouchEvent::Ended || !m_runHandler) return;
    const Run* began = runAt(toNode(touch->getStartLocation()));
    if (!began || began != runAt(toNode(touch->getLocation()))) return;
    // The handler may exchange the runs, and itself.
    auto handler = m_runHandler;
    Run tapped = *began;
    handler(tapped);
}

void RichText::draw(Canvas& canvas, const Transform& world) { block().draw(canvas, world, displayedColor()); }

}  // namespace engine
