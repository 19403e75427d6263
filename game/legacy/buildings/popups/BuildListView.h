#pragma once

#include "game/legacy/buildings/BuildingGround.h"
#include "game/ui/lists/ArcScrollView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

/// Offers what can be built on a free place of the old city, and shows the chosen building there.
class BuildListView : public ArcPopupBaseView {
public:
    static BuildListView* create(int pos) { return engine::makeInitialised<BuildListView>(pos); }
    bool init(int pos);

    /// How many of a type may stand at a level of the castle, by its "num" and "level_control"; 0 for any number.
    static int limitOf(int num, std::string_view levelControl, int castleLevel);
    void goBack() override { onCloseView(); }

    // Nothing in the game calls these.
    /// Finds a node for the tutorial: "build" is the button. A type's number chooses that type, and finds nothing.
    engine::Node* getGuideNode(std::string_view name);

protected:
    struct Offer {
        int type, limit, built;
        std::string lockText;
    };

    /// The types of building that are offered for a place, joined by ";", the most fitting first.
    virtual std::string typesAt(int pos) const;
    virtual Offer offerOf(int type) const;
    virtual void openUpgrade(int type, int pos);
    static std::string lockTextOf(int type);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;

    void updateInfo();
    /// The row of a type of building; -1 when it is not offered.
    int indexOf(int type) const;
    int selectedType() const { return m_selected < 0 ? 0 : m_offers[size_t(m_selected)].type; }
    void refeash(int index);
    void onInitEnd(float);
    void followQuest();
    void showHand();
    void hideHand();
    void arcButtonClick();
    void onCreateOrUpClick();
    void onCloseView();

    Sheets m_sheets{buildingSheet};
    int m_pos = 0;
    std::vector<Offer> m_offers;
    int m_selected = -1;
    int m_questType = 0;    // what a quest wants built here
    int m_guideTarget = 0;  // what the tutorial has asked for
    bool m_isReady = false, m_hasEntered = false;
    CCSafeObject<ArcScrollView> m_arc;
    CCSafeObject<engine::Node> m_arcNode, m_titleLvNode, m_btnNode1, m_handBg, m_handParNode, m_npcNode;
    CCSafeObject<engine::NineSlice> m_titleLvBG;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel, m_lockLabel, m_numLabel, m_contentText;
    CCSafeObject<engine::ControlButton> m_upBtn;
};
