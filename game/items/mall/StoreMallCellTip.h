#pragma once

#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A bubble with a title, as large as what it tells. Whoever shows it places its lower left corner, and takes it away again.
class ItemBubble : public CCAniNode {
protected:
    bool setTitle(std::string_view title);
    /// Makes room for what hangs from the origin of `m_rewardList`.
    void enclose(engine::Size contents);

    CCSafeObject<engine::Node> m_rewardList;

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_rewardBG;
    CCSafeObject<engine::Label> m_titleName;
};

/// The bubble that shows what a chest holds.
class StoreMallCellTip : public ItemBubble {
public:
    /// `rewards` are items with their counts: "200201;2|200401;5".
    static StoreMallCellTip* create(std::string_view rewards, std::string_view title) {
        return engine::makeInitialised<StoreMallCellTip>(rewards, title);
    }
    bool init(std::string_view rewards, std::string_view title);
};

/// The bubble that explains an item or a kind of equipment.
class StoreMallCellTipNew : public ItemBubble {
public:
    static StoreMallCellTipNew* create(std::string_view itemId) { return engine::makeInitialised<StoreMallCellTipNew>(itemId); }
    bool init(std::string_view itemId);
};

/// A reward with its picture, name and count.
class StoreMallCellTipReward : public CCAniNode {
public:
    /// `type` is a `Resource`; only here, 8 is a piece of equipment. Items and pieces have an `id`. The game asks only for items.
    static StoreMallCellTipReward* create(int type, int id, int64_t count, bool grey = false) {
        return engine::makeInitialised<StoreMallCellTipReward>(type, id, count, grey);
    }
    bool init(int type, int id, int64_t count, bool grey);

    // Nothing in the game calls these.
    engine::Node* getPicNode() const { return m_picNode; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_nameText, m_numText;
};
