#pragma once

#include "engine/widgets/EditBox.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/model/TreasureMaps.h"

class NetResult;

/// The player's treasure maps of one colour, one at a time. Those that still are rolled up in his bag are asked for.
class TreasureMapView : public PopupBaseView, public engine::EditBoxDelegate {
public:
    static TreasureMapView* create(int colour, int itemId) { return engine::makeInitialised<TreasureMapView>(colour, itemId); }
    bool init(int colour, int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxBegan(engine::EditBox* box) override;
    void editBoxReturned(engine::EditBox* box) override;

    void unrollMaps();
    void unroll();
    void onNotUnrolled(NetResult* result);
    void takeMaps();
    void refreshData();
    void onItemsChanged();
    void turnTo(int index);
    void addTreasureNode();
    void showDrawing(engine::Vec2 target);
    void showMarch();

    void onCloseBtnClick() { closeSelf(); }
    void onInfoBtnClick();
    void onPreBtnClick() { turnTo(m_index == 0 ? count() - 1 : m_index - 1); }
    void onNextBtnClick() { turnTo(m_index + 1 == count() ? 0 : m_index + 1); }
    void onPointBtnClick();
    void onDestroyBtnClick();

    int count() const { return int(m_maps.size()); }
    const TreasureInfo& shown() const { return m_maps[size_t(m_index)]; }

    int held() const;

    int m_colour = 0, m_itemId = 0, m_index = 0;
    int m_knownHeld = 0;  // in the bag, when the maps were last taken or asked for
    std::vector<TreasureInfo> m_maps;
    Sheets m_sheets{Sheet::newUI(2), Sheet::common(306)};
    CCSafeObject<engine::NineSlice> m_nodeTouch;
    CCSafeObject<engine::Node> m_stars, m_nodeItem;
    CCSafeObject<engine::Sprite> m_circle, m_sprPos, m_marchIcon;
    CCSafeObject<engine::ControlButton> m_preBtn, m_nextBtn, m_btnPoint, m_btnDestroy;
    CCSafeObject<engine::EditBox> m_page;
};
