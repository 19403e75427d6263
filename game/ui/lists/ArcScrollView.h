#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ScrollTableView.h"

#include <functional>
#include <string>
#include <vector>

/// What one row of an arc list shows.
struct ArcInfo : engine::Object {
    ArcInfo(int id, std::string name, std::string picture, bool locked, int iconSize, int sheet = -1, std::string level = {})
        : id(id),
          name(std::move(name)),
          picture(std::move(picture)),
          locked(locked),
          iconSize(iconSize),
          sheet(sheet),
          level(std::move(level)) {}

    int id;
    std::string name, picture;
    bool locked;
    int iconSize;       // at most
    int sheet;          // the common sheet with the picture; -1 for one that is there anyway
    std::string level;  // ends with the number of the numeral to show, counted from 0; empty for none
};

/// Nothing asks for a `Menu`.
enum class ArcScrollType : int {
    Menu = 1,    // all rows alike, to be tapped
    Picker = 2,  // the row in the middle is the chosen one
};

/// A row of an arc list: a round button that stays on the arc wherever the row goes, and pales away from the middle.
class ArcScrollCell : public engine::Node, public engine::LayoutOwner {
public:
    /// The frame is where taps count in a picker; it may be missing in a menu.
    static ArcScrollCell* create(ArcInfo* entry, engine::Node* frame, engine::Vec2 arcCentre, ArcScrollType type);
    ArcScrollCell();

    /// Shows another entry.
    void setData(ArcInfo* entry, engine::Node* frame, engine::Vec2 arcCentre);
    ArcInfo* getEntry() const { return m_entry; }
    engine::Node* getShowArea() const { return m_showArea; }

    /// Whether the row stands in the middle.
    bool checkValide() const;
    int getWorldGapY() const;

    void visit(engine::Canvas& canvas, const engine::Transform& parent) override;

    // Nothing in the game calls these.
    /// The button's lower and upper end on the screen.
    engine::Vec2 getBottomPoint() const;
    engine::Vec2 getUpPoint() const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addPicture(engine::Sprite* picture, engine::Vec2 place, float size);
    engine::Vec2 middle() const;
    void followArc();
    void onTap(const engine::Touch* touch);

    CCSafeObject<ArcInfo> m_entry;
    ArcScrollType m_type = ArcScrollType::Picker;
    CCSafeObject<engine::NineSlice> m_button, m_txtBg;
    CCSafeObject<engine::Label> m_buttonTxt;
    CCSafeObject<engine::Node> m_buttonNode, m_txtNode, m_showArea;
    std::vector<CCSafeObject<engine::Sprite>> m_pictures;
    CCSafeObject<engine::Node> m_frame;
    engine::Vec2 m_arcCentre;
};

/// A list of round buttons along an arc, to choose what to build or to train. It stands in the middle of the window; the first
/// entry is the uppermost.
class ArcScrollView : public engine::Node, public engine::ScrollViewDelegate {
public:
    using Entries = std::vector<CCSafeObject<ArcInfo>>;

    static ArcScrollView* create(Entries entries, ArcScrollType type, int startIndex);

    /// Sets what is called when another entry is chosen. The target is not kept alive.
    template <class Target, class Class>
    void setCallback(Target* target, void (Class::*method)()) {
        m_callback = [=, weak = engine::Weak<engine::Object>(target)] {
            if (auto kept = weak.keep()) (static_cast<Class*>(target)->*method)();
        };
    }
    /// The id of the chosen entry.
    int getSelectedId() const { return m_selectedId; }

    /// Whether the list is at rest.
    bool getAniState() const { return !m_list || m_list->isIdle(); }
    /// Whether the player's last touch began inside, as `News::arcTouched` tells.
    bool isTouchedInside() const { return m_touchInside; }

    // Nothing in the game calls these.
    void setShowPos(int index);
    void moveOneCell(bool up) { m_list->moveOneCell(up); }
    /// Where the button of an entry is, for those who point at it; null when there is no such entry.
    engine::Node* getShowAreaByPos(int id) const;

protected:
    void onEnter() override;
    void onExit() override;

private:
    void addList();
    void addCircle();
    void buildCells();
    void animateIn(ArcScrollCell* cell, int row);
    int rowOf(int index) const;
    void select(int id);

    void scrollViewDidScroll(engine::ScrollView* view) override;
    void onCellClick(int id);
    void onTouchArcView(engine::Value* inside);

    Entries m_entries;  // from the lowest to the uppermost
    ArcScrollType m_type = ArcScrollType::Picker;
    int m_showRow = 0;
    int m_selectedId = -1;
    bool m_touchInside = false;
    CCSafeObject<ScrollTableView> m_list;
    CCSafeObject<engine::NineSlice> m_frame;
    std::vector<CCSafeObject<ArcScrollCell>> m_cells;
    std::function<void()> m_callback;
};
