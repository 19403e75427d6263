#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

#include <climits>

class AllianceDonateInfo;

/// What the player can do about another.
class PlayerInfoBtnPopUpView : public PopupBaseView {
public:
    /// Nobody writes to somebody who no longer has the `expectedName`.
    static PlayerInfoBtnPopUpView* create(const std::string& name, const std::string& uid, bool withMail,
                                          const std::string& expectedName = {}) {
        return engine::makeInitialised<PlayerInfoBtnPopUpView>(name, uid, withMail, expectedName);
    }
    bool init(const std::string& name, const std::string& uid, bool withMail, const std::string& expectedName);

    // Nothing in the game calls these.
    /// Makes the menu for an ally, whom those of a higher rank may remove.
    static PlayerInfoBtnPopUpView* createForAlly(const AllianceDonateInfo* member, const std::string& expectedName = {});

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void InitBtns();
    void InitCommonBtns();
    void append(engine::Node* button, bool isOffered = true);
    bool isRenamed() const { return !m_expectedName.empty() && m_expectedName != m_name; }
    void onMailClick();
    void onViewClick();
    void onBlockClick();
    void block();
    void onKickClick();
    void kick();

    std::string m_uid, m_name, m_expectedName;
    bool m_hasMail = false;
    int m_rank = INT_MAX;  // of an ally; others can't be removed
    float m_cursor = 0;    // where the next button stands
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Label> m_nameLabel;
    CCSafeObject<engine::ControlButton> m_mailBtn, m_viewBtn, m_blockBtn, m_kickBtn;
};
