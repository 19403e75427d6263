/*
 * Declares a question with two closures as its answers, of which at most one is called, after the
 * dialog has closed.
 */
#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Asks before a step that can't be taken back. A tap beside it says no.
class WarningView : public PopupBaseView {
public:
    using Closure = std::function<void()>;

    static WarningView* create(std::string_view title, std::string_view text, Closure onYes, Closure onNo = {}) {
        return engine::makeInitialised<WarningView>(title, text, std::move(onYes), std::move(onNo));
    }
    bool init(std::string_view title, std::string_view text, Closure onYes, Closure onNo);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onOKClick() { closeWith(m_onYes); }
    void onCancelClick() { closeWith(m_onNo); }
    void closeWith(Closure answer);

    // `m_onNo` is empty when the caller gave none; saying no then only closes the dialog.
    Closure m_onYes, m_onNo;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_titleLabel, m_infoLabel;
};
