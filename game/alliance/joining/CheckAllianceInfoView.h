/*
 * Specialises the common alliance card for players who may have to meet a castle level or a power
 * before they apply.
 */
#pragma once

#include "game/alliance/joining/AllianceCardView.h"
#include "game/base/CCSafeObject.h"

/// The card of an alliance, with what it asks of applicants.
class CheckAllianceInfoView : public AllianceCardView {
public:
    static CheckAllianceInfoView* create(AllianceInfo* alliance) {
        return engine::makeInitialised<CheckAllianceInfoView>(alliance);
    }
    bool init(AllianceInfo* alliance) { return setUp("AllianceCard", alliance); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    std::string introduction() const override;
    void showButtons() override;
    bool tellIfHindered() const override;
    void applyAlliacne() override;
    void onApplicationChanged() override;

    // Shown only together with `m_applyBtn`, when the player falls short of what the alliance
    // asks.
    CCSafeObject<engine::Node> m_RestrictApply;
};
