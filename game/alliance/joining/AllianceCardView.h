#pragma once

#include "game/alliance/joining/AllianceFacts.h"
#include "game/base/CCSafeObject.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the pages that show an alliance to outsiders, and let them apply, join or take an application back.
class AllianceCardView : public PopupBaseView {
protected:
    bool setUp(std::string_view layout, AllianceInfo* alliance);
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { showAlliance(); }

    virtual std::string introduction() const { return readable(m_alliance->intro); }
    virtual void showButtons();
    /// Whether the player may not turn to the alliance now; he is told why.
    virtual bool tellIfHindered() const { return false; }
    /// Hears that the server has taken an application, or given it back: the record's `applied` tells which.
    virtual void onApplicationChanged() = 0;

    virtual void applyAlliacne() { joinAlliacne(); }
    void joinAlliacne();

    CCSafeObject<AllianceInfo> m_alliance;
    CCSafeObject<engine::ControlButton> m_applyBtn, m_joinAlliance, m_btnMail;

private:
    void showAlliance();
    void askAnew();
    void askWhetherApplied(int page);
    bool isOwn() const;
    void revokeAlliacne();
    void onMailClick();
    void onMemberClick();
    void onCommentClick();
    /// Opens the alliance's board, unless the player is banned from it.
    void checkComment(NetResult* result);
    void openBoard();

    AllianceFacts m_facts;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_funList, m_bottomNode;
    CCSafeObject<engine::ControlButton> m_rovkeBtn, m_btnMember, m_btnComment;
};

/// Gives a list the room of the bar below it, which members of an alliance do not see.
void extendOverBottomBar(engine::Node* place);
