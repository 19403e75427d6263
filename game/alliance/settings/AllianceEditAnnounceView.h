/*
 * A popup that moves from reading to editing: create() fills the label, a tap brings the input
 * field, and the save button sends what is in it. Editing exists only when init() was told that
 * the text is editable.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/chat/KeptWords.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// An alliance's announcement. Whoever may, taps it to rewrite it.
class AllianceEditAnnounceView : public PopupBaseView {
public:
    static AllianceEditAnnounceView* create(const std::string& text, bool editable) {
        return engine::makeInitialised<AllianceEditAnnounceView>(text, editable);
    }
    bool init(const std::string& text, bool editable);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;

    void beginEditing();
    void onSaveClick();
    void onSaved(const engine::Dictionary* params, const std::string& sent);

    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<InputFieldMultiLine> m_inputBox;  // null until the text is tapped
    // Set together with m_inputBox in beginEditing(). onSaved() may rely on it, because nothing is
    // sent while the input field is null.
    WordsBox m_box;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Node> m_textNode;
    CCSafeObject<engine::Label> m_announceTxt;
    CCSafeObject<engine::ControlButton> m_btnSave;
};
