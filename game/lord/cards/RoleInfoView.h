#pragma once

#include "game/lord/cards/Honours.h"
#include "game/lord/profile/PlayerStats.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A player's card. On his own he can change name and portrait; from another's he reaches that one's alliance, or writes to him.
class RoleInfoView : public PopupBaseView, public RoleCellDelegate {
public:
    /// `alliance` is the record of his alliance that the opener shows, and may have changed since the player was fetched.
    static RoleInfoView* create(PlayerInfo* player, const Honours& honours = {}, AllianceInfo* alliance = nullptr) {
        return engine::makeInitialised<RoleInfoView>(player, honours, alliance);
    }
    /// Opens the lord's profile of any player, which is fetched if need be.
    static void createInfoByUid(const std::string& uid);
    bool init(PlayerInfo* player, const Honours& honours, AllianceInfo* alliance);

    void showTipNode(const std::string& title, const std::string& body, engine::Touch* touch) override;
    void hideTipNode() override { m_tipNode->setVisible(false); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    bool isOwn() const { return !m_other; }
    PlayerInfo& shown() const;
    int homeOfShown() const;
    void initOwn();
    void showPlayer();
    void askForPowers();
    void updatePlayerInfo();
    void showName();
    void showHead();
    void showFigures();
    void showHonours();
    void initPlayerStats();
    void showOffice();
    void showAllianceButton();
    void showDescription(const std::string& description);

    void onMedalTap();
    void onBadgeTap();
    void onAllianceClick();
    void onMessageClick();

    CCSafeObject<PlayerInfo> m_other;            // null on the player's own card
    CCSafeObject<AllianceInfo> m_otherAlliance;  // for its page, which may outlive this view and `m_other`
    Honours m_honours;
    bool m_hasFigures = true;  // the player's own come later
    CCSafeObject<ListView> m_list;
    Sheets m_sheets{Sheet::common(310), Sheet::common(503)};
    CCSafeObject<engine::Node> m_bgSpr, m_tipNode, m_head, m_flgNode, m_infoList, m_otherNode, m_superManTipNode;
    CCSafeObject<engine::Sprite> m_changPicSpr, m_nameSpr, m_renzhengSp;
    CCSafeObject<engine::Label> m_desName, m_desLabel, m_playId, m_serverTxt, m_nameTxt, m_levelTxt, m_powerTxt, m_killTxt,
        m_name, m_achieveTTF, m_medalTTF;
    CCSafeObject<engine::ControlButton> m_btnAlliance;
};
