/*
 * Keeps the uid and name of one member from `init` on, because they are needed only later: the
 * name for the question after a tap, the uid for the command after the yes.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The six orders that an officer can send to a member.
class AllianceOrderView : public PopupBaseView {
public:
    static AllianceOrderView* create(const std::string& uid, const std::string& name) {
        return engine::makeInitialised<AllianceOrderView>(uid, name);
    }
    bool init(const std::string& uid, const std::string& name);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickBtn(engine::Object* button, engine::ControlEvent);
    void onSendOrder(int order);

    std::string m_uid, m_name;
    CCSafeObject<engine::Node> m_touchNode;
};
