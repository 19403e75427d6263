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

    /// What the chosen player is to get.
    struct Purpose {
        Mode mode;
        int posId = 0;        // the office
        std::string itemId;   // the king's present or the pack
        std::string nameKey;  // of the present's name
        int presentsLeft = 1;
    };

    static AllianceInviteView* create(const Purpose& purpose) { return engine::makeInitialised<AllianceInviteView>(purpose); }
    bool init(const Purpose& purpose);

    /// Sets where leaving leads, see `LuaController::backToExchange`.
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
    void forgetFound();
    void onSearchClick();
    bool mayHaveMore() const;
    int pageOfOthers() const;
    void loadNextPage();
    void search(int page);
    void load(CommandBase* command, int page);
    void updateData(NetResult* result, int page);
    void refresh();
    const char* whyEmpty() const;
    void removeOneData(const std::string& uid);

    void confirm(const std::string& question, const Lord& lord, void (AllianceInviteView::*onYes)(AllianceInfoMember*));
    void sendInvitation(AllianceInfoMember* lord);
    void askToAppoint(const Lord& lord);
    void appoint(AllianceInfoMember* lord);
    void givePresent(AllianceInfoMember* lord);
    void askToDonate(AllianceInfoMember* lord);
    /// Buys the pack for this lord.
    void sureToDonate(AllianceInfoMember* lord);
    void onInviteClick();
    /// Calls for members in the chat.
    void inviteFun();

    Sheets m_sheets{Sheet::common(4), Sheet::common(7)};
    Purpose m_purpose{Invite};
    int m_backTo = 0;

    std::string m_searchText;
    bool m_searchesKingdom = false;  // else among those whom the server recommends
    int m_page = 0;                  // the last that has come for this text
    int m_total = 0;                 // of those whom the server recommends or has found; 0 where it does not say
    bool m_isGrowing = false;        // the last page has brought somebody new
    bool m_hasInvited = false;       // any of those whom a search has found
    int m_lastRequest = 0;           // only its reply counts
    std::vector<Lord> m_players;
    std::set<std::string> m_loadedUids;  // also of those who have been invited since
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_titleTxt, m_goldTxt, m_tipTxt;
    CCSafeObject<engine::Node> m_inviteNode, m_infoList, m_waitNode;
    CCSafeObject<engine::EditBox> m_searchNode;
    CCSafeObject<engine::ControlButton> m_searchBtn;
};
