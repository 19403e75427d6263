#pragma once

#include "game/world/tiles/NewBaseTileInfo.h"

class NetResult;

/// A ring menu whose buttons are told apart by what they do, and that may ask the server for more about its tile.
class TileMenu : public NewBaseTileInfo {
public:
    using NewBaseTileInfo::NewBaseTileInfo;

protected:
    struct Choice {
        TileButtonState action;
        std::string_view labelKey;
        bool isOffered = true;
        bool operator==(const Choice&) const = default;
    };

    /// Shows buttons, in another kingdom only those that work there. Nothing changes when they are shown already.
    void showButtons(std::vector<Choice> choices);
    /// Does what a button is for. True when the menu has done its part: then it closes.
    virtual bool onClickButton(TileButtonState action) = 0;
    /// Whether a button can't do its work before the detail has come. A tap on it waits for that.
    virtual bool needsDetail(TileButtonState action) const { return action == TileButtonState::Profile; }

    /// Shows the name of the place on the menu's board while that is open: on the map the buttons would cover it. For
    /// `onTileDrawn` of menus that don't word the name themselves.
    void takeNameFromMap();
    /// Hides the name of the place on the map, for a menu that words the name itself.
    void hideNameOnMap();
    /// Shows a level in the menu; on the map it stands beside the name.
    static void showLevel(engine::Node* holder, int level);

    bool isAtHome() const;
    bool hasDetail() const { return m_hasDetail; }
    bool isWaiting() const { return m_isWaiting; }
    void requestDetail();
    /// Asks for the detail again, unless an answer is awaited or has just come: then it returns false. So it may be called in
    /// each frame.
    bool requestDetailAgain();
    /// Takes the tile's detail, null when the request has failed. Not called for a menu that is closing.
    virtual void onDetailCallback(const engine::Dictionary* detail) {}
    /// The uid of whoever holds the tile, as the detail names him.
    const std::string& holderUid() const { return m_holderUid; }
    /// Opens the profile of whoever holds the tile.
    void showHolder() const;

private:
    void onExit() override;
    std::vector<engine::Node*> nameOnMap() const;
    void click(TileButtonState action);
    void awaitDetailFor(TileButtonState action);
    void onAnswer(const NetResult& result);
    void takeDetail(const engine::Dictionary* detail);

    std::vector<Choice> m_choices;
    std::string m_holderUid;
    std::optional<TileButtonState> m_awaiting;  // the button that waits for the detail
    CCSafeObject<engine::Object> m_wheel;       // turns while a button waits
    bool m_hasDetail = false, m_isWaiting = false;
    double m_askedAt = 0;
};
