#pragma once

#include "engine/widgets/EditBox.h"
#include "game/alliance/settings/SettingEditor.h"
#include "game/base/CCSafeObject.h"
#include "game/chat/KeptWords.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// The most characters of an announcement or an introduction, wherever it is written.
inline constexpr int longestAllianceText = 469;

/// Where a text of the player's alliance is rewritten, which its attribute names.
WordsBox boxForAllianceText(const std::string& attribute, const std::string& text);

/// The announcement or the introduction. What is not saved yet stays in its box.
class AllianceTextEditor : public SettingEditor {
public:
    /// The attribute is the text's name in requests.
    AllianceTextEditor(const char* attribute, std::string AllianceInfo::*text);
    void open() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void setEditing(bool isEditing);
    void onEditClick();
    void onSaveClick();
    void saveSuccess(const engine::Dictionary* params, const std::string& sent);

    const char* m_attribute;
    std::string AllianceInfo::*m_text;
    WordsBox m_box;
    CCSafeObject<engine::Node> m_introField;
    CCSafeObject<engine::Label> m_introTxt;
    CCSafeObject<InputFieldMultiLine> m_introEditBox;
    CCSafeObject<engine::ControlButton> m_btnEdit, m_btnSave;
};

/// The name or the tag, which must be free: the server is asked while the player types.
class AllianceNameEditor : public SettingEditor, public engine::EditBoxDelegate {
public:
    enum Subject { Name, Tag };

    explicit AllianceNameEditor(Subject subject);
    void open() override;
    void followRecord() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    int price() const;
    std::string& present() const;
    void editBoxChanged(engine::EditBox* box, const std::string& text) override;
    void modifyNameClick();

    bool m_isTag;
    /// What to type, and the rule for it.
    CCSafeObject<engine::Label> m_nameTip1, m_nameTip2, m_goldTxt;
    CCSafeObject<engine::EditBox> m_nameEditBox;
    CCSafeObject<engine::Node> m_nameOKNode;
    CCSafeObject<engine::ControlButton> m_modifyBtn;
};
