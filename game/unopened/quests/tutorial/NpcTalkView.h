#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string_view>

/// One of the city's people says a line. Any tap ends it.
class NpcTalkView : public PopupBaseView {
public:
    static NpcTalkView* create(std::string_view text);
    bool init(std::string_view text);
    void onClose();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch*) override { onClose(); }

    CCSafeObject<engine::Label> m_contentText;
    CCSafeObject<engine::Node> m_iconNode, m_txtNode;
};
