#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/lists/ListRows.h"
#include "game/world/marches/MarchDetailInfo.h"

/// How many there are of one type of soldiers or monsters, beside its picture. Two stand in a line.
class TroopArmyCell : public ListRow {
public:
    TroopArmyCell() : TroopArmyCell("TroopArmyCell", 90) {}
    void setData(const std::string& id, int64_t count, bool hasBackground = true);

protected:
    TroopArmyCell(std::string_view layout, float iconSize);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    Sheets m_sheets{Sheet::common(200), Sheet::common(204)};
    float m_iconSize;
    CCSafeObject<engine::Label> m_nameTxt, m_numTxt;
    CCSafeObject<engine::Node> m_iconNode, m_background;
};

/// How many there are of one type of soldiers or monsters, below its picture. Three stand in a line.
class TroopArmyCellSec : public TroopArmyCell {
public:
    TroopArmyCellSec() : TroopArmyCell("TroopArmyCellSec", 100) {}
};

/// The soldiers of marches, by who has brought them. It is 530 wide, and hangs from the middle of its upper edge.
class TroopInformation : public engine::Node {
public:
    struct Look {
        bool showTitle = true;   // a bar with name and total above each member's soldiers
        bool fixedView = false;  // as high as all it holds, for a list of the caller's; else it scrolls
        bool gridMode = false;   // of `TroopArmyCellSec`
        bool background = false;
    };

    using Details = std::vector<const engine::Dictionary*>;  // as the server tells them, one for each march

    static TroopInformation* create(const Details& marches, const Look& look) {
        return engine::make<TroopInformation>(marches, look);
    }
    TroopInformation(const Details& marches, const Look& look);
};

/// The soldiers or monsters who defend a place, from a text such as "107000;200|107100;50".
class MonstersInformation : public engine::Node {
public:
    static MonstersInformation* create(std::string_view defenders, float height = 500) {
        return engine::make<MonstersInformation>(defenders, height);
    }
    MonstersInformation(std::string_view defenders, float height);
};
