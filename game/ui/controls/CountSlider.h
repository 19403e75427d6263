#pragma once

#include "engine/widgets/EditBox.h"
#include "engine/widgets/Slider.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// Asks how many: a slider between minus and plus, and a box to type the number into.
class CountSlider : public CCAniNode, public engine::EditBoxDelegate {
public:
    /// Fills a node of a layout, some 60 high and at least 400 wide.
    static CountSlider* create(engine::Node* place);

    /// Names what is counted. When that changes, as in a list's rows, the keyboard closes: its digits were meant for the former.
    void setSubject(std::string_view subject);
    // The count is held within the range. Neither tells the handler, which may call them to correct the player.
    void setRange(int64_t least, int64_t most);
    void setCount(int64_t count);
    int64_t getCount() const { return m_count; }
    /// Hears of each count that the player chooses. It belongs to the screen that holds the slider.
    void onChange(std::function<void(int64_t count)> handler) { m_onChange = std::move(handler); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox* box, const std::string& text) override;
    void editBoxEnded(engine::EditBox*) override { setCount(m_count); }

    void onSlide();
    void onSubClick() { choose(m_count - 1); }
    void onAddClick() { choose(m_count + 1); }
    void choose(int64_t count);

    std::string m_subject;
    int64_t m_least = 0, m_most = 0, m_count = 0;
    bool m_isShowing = false;  // the slider is being set: what it tells is no choice of the player's
    std::function<void(int64_t)> m_onChange;
    CCSafeObject<engine::Slider> m_slider;
    CCSafeObject<engine::EditBox> m_editBox;
};
