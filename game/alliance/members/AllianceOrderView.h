#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The six orders that an officer can send to a member.
class AllianceOrderView : public PopupBaseView {
public:
    static AllianceOrderView* create(const std::string& uid) { return engine::makeInitialised<AllianceOrderView>(uid); }
    bool init(const std::string& uid);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickBtn(engine::Object* button, engine::ControlEvent);
    void onSendOrder(int order);

    std::string m_uid;
    CCSafeObject<engine::Node> m_touchNode;
};
