#pragma once

#include "engine/widgets/EditBox.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <set>

class CommandBase;

/// Lets the player search for another player and choose him: to invite, to appoint, to give to or to write to.
class AllianceInviteView : public PopupBaseView {
public:
    enum Mode { Invite, Office, KingsGift, MailReceiver, GiftPack };

    /// `posId` is the office. `itemId` is the king's present or the pack, `nameKey` the key of the present's name.
    static AllianceInviteView* create(int posId, Mode mode, const std::string& itemId, const std::string& nameKey) {
        return engine::makeInitialised<AllianceInviteView>(posId, mode, itemId, nameKey);
    }
    bool init(int posId, Mode mode, const std::string& itemId, const std::string& nameKey);

    /// Where leaving leads, see `LuaController::backToExchange`.
    void setBackTo(int backTo) { m_backTo = backTo; }
    void goBack() override;
    HudTitle hudTitle() const override { return HudTitle::Building; }

    // For its rows
    bool hasHadPack(const AllianceInfoMember& lord) const;
    void choose(AllianceInfoMember* lord);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    using Lord = CCSafeObject<AllianceInfoMember>;

    std::string title() const;
    void recommend();
    void onSearchClick();
    void loadNextPage();
    void search(int page);
    void load(CommandBase* command, int page);
    void updateData(NetResult* result, int page);
    void refresh();
    void removeOneData(const std::string& uid);

    void confirm(const std::string& question, const Lord& lord, void (AllianceInviteView::*onYes)(AllianceInfoMember*));
    void sendInvitation(AllianceInfoMember* lord);
    void appoint(AllianceInfoMember* lord);
    void givePresent(AllianceInfoMember* lord);
    void askToDonate(AllianceInfoMember* lord);
    void sureToDonate(AllianceInfoMember* lord);
    void onInviteClick();
    void inviteFun();

    Sheets m_sheets{Sheet::common(4), Sheet::common(7)};
    Mode m_mode = Invite;
    int m_posId = 0, m_backTo = 0;
    std::string m_itemId, m_nameKey;

    std::string m_searchText;
    bool m_searchesKingdom = false;  // else among those whom the server recommends
    int m_page = 0;                  // the last that has come for this text
    int m_total = 0;                 // of those whom the server recommends or has found; 0 where it does not say
    int m_lastRequest = 0;           // only its reply counts
    std::vector<Lord> m_players;
    std::set<std::string> m_loadedUids;  // also of those who have been invited since
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_titleTxt, m_goldTxt, m_tipTxt;
    CCSafeObject<engine::Node> m_inviteNode, m_infoList, m_waitNode;
    CCSafeObject<engine::EditBox> m_searchNode;
    CCSafeObject<engine::ControlButton> m_searchBtn;
};
