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

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    const EquipmentInfo& kind() const;
    bool isCrystal() const;
    bool isOfBestColour() const;
    bool isWorn() const;
    const std::string& ownedPiece() const { return m_uuid.empty() ? m_sparePiece : m_uuid; }
    bool isPieceGone() const;
    void showProperties(const EquipmentInfo& piece);
    void showOwnPiece(const std::string& uuid);
    void showKind();
    void showBrokenKind(int count);
    void showState();

    void openCombining();
    void onClickMateBtn();
    void onClickDestroyBtn();
    void onYesDestroy();
    void onPiecesGone(engine::Object* brokenMark);

    int m_itemId = 0;
    std::string m_uuid;        // empty for a kind
    std::string m_sparePiece;  // of a kind: what is broken up
    PropertyLines m_properties;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_picNode, m_particle, m_starsNode;
    CCSafeObject<engine::Label> m_name1Label, m_levelLabel, m_msg2Label, m_desLabel, m_msg1Label;
    CCSafeObject<engine::ControlButton> m_mateBtn, m_destroyBtn, m_combineBtn;
};
