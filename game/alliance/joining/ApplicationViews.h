#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// Offers the player to add some words to the application that he has just made.
class AllianceApplyInfoView : public PopupBaseView {
public:
    static AllianceApplyInfoView* create(const std::string& allianceId) {
        return engine::makeInitialised<AllianceApplyInfoView>(allianceId);
    }
    bool init(const std::string& allianceId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onSendClick();
    void onSent();
    void onNoSendClick();
    void onCloseClick() { closeSelf(); }

    std::string m_allianceId;
    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2;
    CCSafeObject<InputFieldMultiLine> m_messageBox;
};

/// Shows an officer what an applicant has added to his application.
class AllianceApplyMessageView : public PopupBaseView {
public:
    static AllianceApplyMessageView* create(const std::string& message) {
        return engine::makeInitialised<AllianceApplyMessageView>(message);
    }
    bool init(const std::string& message);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::NineSlice> m_bgNode;
    CCSafeObject<engine::Label> m_messageLabel;
};
