#pragma once

#include "game/equipment/EquipmentLook.h"
#include "game/models/lord/EquipInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// The card of a piece of equipment, with what can be done with it.
class EquipInfoView : public PopupBaseView {
public:
    /// One of the player's pieces: he may wear it, take it off, break it up or sell it.
    static EquipInfoView* create(const std::string& uuid);
    /// A kind, only to be looked at.
    static EquipInfoView* createWithEquipId(int itemId);
    bool init(int itemId);

    // Nothing in the game calls these.
    /// A kind of which the player has some to combine or to break up.
    static EquipInfoView* createWithBrokenEquip(int itemId, int count);

protected:
    const EquipmentInfo& kind() const;
    bool isOfBestColour() const;
    bool isPieceGone() const;
    void openCombining();

    // Only the card that `createWithBrokenEquip` makes does these in ways of its own.
    virtual void showState();
    /// Puts the piece on, or takes it off.
    virtual void onClickMateBtn();
    /// Breaks the piece up; a crystal is sold.
    virtual void onYesDestroy();

    int m_itemId = 0;
    std::string m_uuid;  // empty for a kind
    CCSafeObject<engine::Label> m_msg1Label, m_msg2Label, m_desLabel;
    CCSafeObject<engine::ControlButton> m_mateBtn;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    bool isCrystal() const;
    bool isWorn() const;
    void showProperties(const EquipmentInfo& piece);
    void showOwnPiece(const std::string& uuid);
    void showKind();
    void onClickDestroyBtn();
    void onPiecesGone(engine::Object* brokenMark);

    PropertyLines m_properties;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_picNode, m_particle, m_starsNode;
    CCSafeObject<engine::Label> m_name1Label, m_levelLabel;
    CCSafeObject<engine::ControlButton> m_destroyBtn, m_combineBtn;
};
