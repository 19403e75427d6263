/*
 * Fills two scrolling panels with paragraphs and closes once both buttons are pressed. The
 * buttons' enabled state is the only record of a half-given consent, so whoever leaves after one
 * press starts anew.
 */
#include "game/login/KoreaPermitPopUPView.h"

#include "engine/widgets/TableView.h"
#include "game/base/DeviceStore.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// One paragraph.
class KoreaTextCell : public TableViewCell {
public:
    KoreaTextCell() : m_label(Label::create({}, 22)) {
        constexpr float width = 500;
        m_label->setAnchorPoint({});
        // With height 0 the label grows with its wrapped lines, and `setData` can take the row's
        // height from it.
        m_label->setDimensions({width, 0});
        addChild(m_label);
    }
    void setData(const std::string& text) {
        m_label->setString(text);
        setContentSize(m_label->getContentSize());
    }

private:
    CCSafeObject<Label> m_label;
};

/// Paragraphs below each other, which scroll within a node.
class KoreaTextTab : public Node, public TableViewDataSource {
public:
    KoreaTextTab(const KoreaPermitPopUPView::Lines& lines, Size size) : m_lines(lines) {
        // This cell is never shown: it measures each paragraph beforehand, as the table asks for
        // sizes by index alone.
        CCSafeObject<KoreaTextCell> pattern = make<KoreaTextCell>();
        for (auto& line : lines) {
            pattern->setData(line);
            m_rowSizes.push_back(pattern->getContentSize());
        }
        addChild(TableView::create(this, size));
    }

private:
    ssize_t numberOfCellsInTableView(TableView*) override { return ssize_t(m_lines.size()); }
    Size tableCellSizeForIndex(TableView*, ssize_t index) override { return m_rowSizes[size_t(index)]; }
    TableViewCell* tableCellAtIndex(TableView* table, ssize_t index) override {
        auto* cell = static_cast<KoreaTextCell*>(table->dequeueCell());
        if (!cell) cell = make<KoreaTextCell>();
        // A reused cell still holds another paragraph, so the text is set in either case.
        cell->setData(m_lines[size_t(index)]);
        return cell;
    }

    // A copy, because rows are still asked for while scrolling, when the caller's list may be
    // gone.
    const KoreaPermitPopUPView::Lines m_lines;
    std::vector<Size> m_rowSizes;
};

}  // namespace

bool KoreaPermitPopUPView::init(std::string_view title, const Lines& terms, const Lines& privacy) {
    if (!setLayout("permit")) return false;
    state().isLeavingForExternal = true;  // an absence is no pause while the player reads
    m_viewContainer1->addChild(make<KoreaTextTab>(terms, m_viewContainer1->getContentSize()));
    m_viewContainer2->addChild(make<KoreaTextTab>(privacy, m_viewContainer2->getContentSize()));
    m_title->setString(title);
    return true;
}

void KoreaPermitPopUPView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_title, m_viewContainer1, m_viewContainer2, m_btn1, m_btn2));
    layout.handler("onBtn1Click", this, &KoreaPermitPopUPView::onBtn1Click);
    layout.handler("onBtn2Click", this, &KoreaPermitPopUPView::onBtn2Click);
}

// Otherwise later absences would not count as pauses either.
void KoreaPermitPopUPView::onExit() { state().isLeavingForExternal = false; }

void KoreaPermitPopUPView::agree(ControlButton* button) {
    button->setEnabled(false);
    // After the first press the other button is still enabled and the popup stays; the second
    // press, in either order, finds both disabled.
    if (m_btn1->isEnabled() || m_btn2->isEnabled()) return;
    // `LoadingScene::showServiceTerms` only tests whether this text is empty.
    remember("service_terms_check", "ok");
    closeSelf();
}
