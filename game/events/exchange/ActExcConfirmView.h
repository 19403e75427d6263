#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks whether to take an offer, and takes it.
class ActExcConfirmView : public PopupBaseView {
public:
    /// Rows count from 1. Null for one that has no offer.
    static ActExcConfirmView* create(const std::string& activityId, int row) {
        return engine::makeInitialised<ActExcConfirmView>(activityId, row);
    }
    bool init(const std::string& activityId, int row);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showCosts(const std::vector<std::string>& itemIds);
    void onClickConfBtn();

    std::string m_activityId;
    int m_row = 0;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_iconNode, m_costNode;
    CCSafeObject<engine::Label> m_numLabel, m_nameLabel, m_desLabel;
};
