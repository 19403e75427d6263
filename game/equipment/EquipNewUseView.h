#pragma once

#include "game/equipment/EquipmentLook.h"
#include "game/equipment/EquipmentScreen.h"

class ListView;

/// The wardrobe: what is worn at a place of the body, and what could be.
class EquipNewUseView : public EquipmentScreen {
public:
    enum Mode {
        Wearing = 0,
        LookingOn = 1,  // a tap on a piece only leads back; nothing in the game opens the wardrobe so
    };

    static EquipNewUseView* create(int site, Mode mode = Wearing) { return engine::makeInitialised<EquipNewUseView>(site, mode); }
    bool init(int site, Mode mode);
    int getSite() const { return m_site; }
    /// The button of the last piece in sight.
    engine::Node* getGuideNode(std::string_view) const;
    /// Puts a piece on. Its picture flies there from a place in the window.
    void choose(const std::string& uuid, engine::Vec2 place);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refresh();
    void showWorn();
    /// Lets the list drop into view.
    void onPlayDropTable();
    void onPlayPutOnEquip(int itemId, engine::Vec2 start);
    void onTakeOffClick();
    /// Leads to where pieces for this place are forged, or sold for crystals.
    void onGoToClick();
    void leave();

    int m_site = 0;
    Mode m_mode = Wearing;
    bool m_canTouch = false;  // not while the list drops in, nor from a change until it is shown
    PropertyLines m_properties;
    engine::Weak<ListView> m_list;
    CCSafeObject<engine::Label> m_noEquipLabel, m_nameLabel, m_lvLabel;
    CCSafeObject<engine::Node> m_equipNode, m_iconNode, m_particle, m_infoList, m_playNode;
    CCSafeObject<engine::ControlButton> m_takeOffBtn;
};
