#pragma once

#include "game/world/Kingdoms.h"
#include "game/world/tiles/menus/TileMenu.h"

/// The menu of a march. It stands still, and the map keeps the march below it.
class TroopInfoPanel : public TileMenu {
public:
    /// Null for a march that is not known, or has arrived.
    static TroopInfoPanel* create(const std::string& marchUuid) { return engine::makeInitialised<TroopInfoPanel>(marchUuid); }
    TroopInfoPanel() : TileMenu({.serverId = ownKingdom(), .cityPos = {-1, -1}}) {}  // marches take orders only there
    bool init(const std::string& marchUuid);

private:
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch*) override { return !isClosing(); }
    void onTouchEnded(engine::Touch*) override { closeThis(); }

    /// The march that the panel is about; null once it has arrived.
    const MarchInfo* march() const;
    static std::vector<Choice> choicesFor(const MarchInfo& march);
    /// Keeps the texts and buttons up to date, and closes the menu when the march has arrived.
    void timeCount(float = 0);

    bool onClickButton(TileButtonState action) override;
    /// Calls the march home.
    void onCallBackClick(const MarchInfo& march);

    std::string m_uuid;
};
