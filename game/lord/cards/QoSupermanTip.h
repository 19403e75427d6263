/*
 * Declares the box that shows, translates and edits a player's words about himself. Whether it is
 * the player's own is fixed at creation and decides which controls appear; as the delegate of its
 * edit box, it hears of each change to the text and keeps it as a draft.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// What a verified player says of himself, in a box over his card. Others can have it translated; he can change it.
class QoSupermanTip : public PopupBaseView, public engine::EditBoxDelegate {
public:
    static QoSupermanTip* create(bool isOwn, const std::string& description) {
        return engine::makeInitialised<QoSupermanTip>(isOwn, description);
    }
    bool init(bool isOwn, const std::string& description);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox*, const std::string& text) override;
    void showWords();
    void showEditor(bool isEditing);
    void onTranslateTap();
    void askForTranslation();
    void translateBack(const std::string& translation);
    void onEditClick();
    void onSaveClick();

    // Whether the translation is shown now, not whether there is one.
    bool m_isOwn = false, m_isTranslated = false;
    // The translation stays empty until one has come, which is how a tap knows whether to ask for
    // it.
    std::string m_description, m_translation;
    Sheets m_sheets{Sheet::common(503)};
    CCSafeObject<engine::NineSlice> m_bgNode;
    CCSafeObject<engine::Sprite> m_translateSp;
    CCSafeObject<engine::Label> m_editLb;
    CCSafeObject<engine::EditBox> m_editBox;
    CCSafeObject<engine::Node> m_btnNode;
    CCSafeObject<engine::ControlButton> m_editBtn, m_saveBtn;
};
