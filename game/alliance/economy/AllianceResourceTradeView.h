#pragma once

#include "game/alliance/economy/Caravan.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

class PlayerInfo;

/// Resources to send to an ally.
class AllianceResourceTradeView : public PopupBaseView {
public:
    struct Partner {
        std::string uid;
        int pointId, castleLevel;
    };
    /// Asks the server about the ally, and opens if he can receive any.
    static void createResurceTradeByUid(const Partner& partner);
    static AllianceResourceTradeView* create(const PlayerInfo* ally) {
        return engine::makeInitialised<AllianceResourceTradeView>(ally);
    }
    bool init(const PlayerInfo* ally);

    const Caravan& getCaravan() const { return m_caravan; }
    /// Loads what fits of the amount that the player has chosen.
    void updateTradeValue(int resource, int64_t wanted);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showState();
    void updateTradeData();
    void onBtnTradeClick();
    /// Empties the caravan.
    void unload();
    void tradeSuccess();

    int m_pointId = 0;
    Caravan m_caravan;
    CCSafeObject<engine::Label> m_tradePlayerTxt, m_loadTxt, m_rateTxt, m_timeTxt;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::ControlButton> m_btnTrade;
};
