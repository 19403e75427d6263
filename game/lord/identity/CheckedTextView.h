#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/net/CommandBase.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the popups whose one line the server checks while it is typed. It can be confirmed once the server has had its say.
class CheckedTextView : public PopupBaseView, protected engine::EditBoxDelegate {
protected:
    struct Look {
        const char *titleKey, *tooLongKey, *buttonKey;
        const char* pricedButtonKey = nullptr;  // for a player without the item that renames; null where it takes none
        int mostCounted, mostTyped;             // the first by `lengthOf`, the second in characters
    };

    bool initEditor(const Look& look);
    /// Puts a text into the line as if the player had typed it.
    void write(const std::string& text);

    /// Null for a text that is not worth asking about.
    virtual CommandBase* createCheck(const std::string& text) const = 0;
    virtual int lengthOf(const std::string& text) const;
    virtual bool isTooShort(int length) const { return false; }
    virtual void onOkBtnClick() = 0;
    virtual void onDiceClick() {}

    CCSafeObject<engine::EditBox> m_editBox;
    CCSafeObject<engine::ControlButton> m_okBtn, m_diceBtn;

private:
    /// Of the server, on the text as it stands. When no answer comes, nobody is kept from trying: the change is checked again.
    enum class Verdict { Awaited, Missed, Free, Refused };

    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox*, const std::string& text) override { check(text); }
    void showCost();
    void check(const std::string& text);
    void takeVerdict(const NetResult& result);
    /// Says what is wrong with the typed text; empty for nothing.
    std::string refusalOf(const std::string& text) const;
    void showVerdict();

    Look m_look{};
    Verdict m_verdict = Verdict::Awaited;
    std::string m_refusal;  // what the server has against the text
    Sheets m_sheets{Sheet::newUI(6)};
    CCSafeObject<engine::Node> m_bg, m_costNode, m_goldNode, m_itemNode, m_refusedMark, m_acceptedMark;
    CCSafeObject<engine::Label> m_nameLabel, m_msgLabel, m_btnText, m_goldNum;
};
