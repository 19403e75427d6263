#pragma once

#include "game/ui/controls/CountSlider.h"
#include "game/ui/lists/ListRows.h"

/// Base of the rows in which the player chooses how much of a resource a caravan is to carry.
class CaravanCell : public ListRow {
public:
    CaravanCell();

protected:
    /// Shows the resource with its slider, or with the objection in its place.
    void showResource(int resource, const std::string& objection);
    void showChoice(int64_t amount, int64_t most);

    /// Hears how much the player wants.
    virtual void choose(int64_t wanted) = 0;
    /// Shows the amounts: after each choice and each second, also before the row is filled.
    virtual void showAmounts() = 0;

    int m_resource = 0;
    CCSafeObject<engine::Node> m_resNode;
    CCSafeObject<engine::Label> m_heldTxt, m_valueTxt;

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<CountSlider> m_slider;
    CCSafeObject<engine::Node> m_sliderNode;
    CCSafeObject<engine::Label> m_nameTxt, m_coverTxt;
};
