/*
 * The popup in which the player names, introduces and founds an alliance. `create` runs `init`,
 * `bindLayout` ties the widgets below to the layout, and the view is itself the delegate that
 * hears of changes in an edit box. `onCreated` takes a `NetResult`, the form in which an answer
 * arrives.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// Founds an alliance of a name and an introduction.
class CreateAllianceView : public PopupBaseView, public engine::EditBoxDelegate {
public:
    static CreateAllianceView* create() { return engine::makeInitialised<CreateAllianceView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox* box, const std::string& name) override;
    void ontClickCreate();
    void onCreated(NetResult* result);
    void leaveAsMember();

    bool m_isFounding = false;
    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2, m_nameOkNode;
    CCSafeObject<engine::EditBox> m_nameBox;
    CCSafeObject<InputFieldMultiLine> m_introBox;
    CCSafeObject<engine::Sprite> m_iconGold;
    CCSafeObject<engine::Label> m_createBtnCost;
};
