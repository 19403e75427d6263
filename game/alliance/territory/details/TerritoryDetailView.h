#pragma once

#include "game/alliance/territory/details/TerritoryBuilding.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// Base of the screens that show one of an alliance's buildings: they ask the server about it, sum it up above a list, and let
/// officers remove it.
class TerritoryDetailView : public PopupBaseView {
public:
    /// `sound` is that of its buttons, if they have one.
    explicit TerritoryDetailView(const WorldCityInfo& tile, const char* sound = nullptr) : m_building(tile), m_sound(sound) {}

    HudTitle hudTitle() const override { return HudTitle::Building; }
    /// Asks the server for the building's detail, but not in another kingdom, nor while an answer is awaited.
    void requestDetail();

protected:
    struct Figure {
        std::string caption, value;
    };
    /// What stands above the list.
    struct Summary {
        std::string state, tip;
        std::array<Figure, 3> figures;
        std::string bonus;  // behind the second figure
    };

    template <class View>
    static View* createFor(const WorldCityInfo& tile) {
        auto* view = engine::make<View>(tile);
        return view->init() ? view : nullptr;
    }
    bool init();

    /// Takes from a reply what the building's record does not hold.
    virtual void readDetail(const engine::Dictionary& detail) = 0;
    /// What the screen says of the building's state; nothing where there is nothing to say.
    virtual std::optional<Summary> summary() const = 0;
    virtual void showRows() = 0;

    void showSummary();
    /// A figure that only the server's answer tells. Before, and in another kingdom, nobody knows it.
    std::string told(const std::string& figure) const;
    Figure durabilityFigure() const;
    /// The time until the work ends, under the name of that work.
    Figure countdownFigure(const std::string& work) const;

    void bindLayout(engine::LayoutBinder& layout) override;

    TerritoryBuilding m_building;
    CCSafeObject<ListView> m_list;

private:
    bool onTouchBegan(engine::Touch*) override { return true; }

    void onDetailCallback(NetResult* result);
    void refreshView();
    /// Asks whether to tear the building down.
    void onWithdrawClick();
    void onTipBtnClick();
    void onDefBuffBtnClick();

    Sheets m_sheets{Sheet::common(7), Sheet::common(206), Sheet::common(504)};
    const char* m_sound;
    bool m_isRequestPending = false, m_hasDetail = false;
    CCSafeObject<engine::Node> m_picNode, m_infoList, m_fireNode1, m_fireNode2;
    CCSafeObject<engine::Label> m_titleTxt, m_statLabel, m_tipsLabel, m_speedAddText;
    std::array<CCSafeObject<engine::Label>, 3> m_captions, m_values;
    CCSafeObject<engine::ControlButton> m_withdrawBtn;
};
