#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Puts one of eight texts on a city that has fallen to the player.
class FallChangeView : public PopupBaseView {
public:
    static FallChangeView* create(const std::string& ownerUid) { return engine::makeInitialised<FallChangeView>(ownerUid); }
    bool init(const std::string& ownerUid);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showPresets();
    void choose(int preset);
    void onConfirm();
    void onClose();

    std::string m_ownerUid;
    int m_selected = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_presets;
};
