#pragma once

#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"

#include <cstdint>

class UIComponentGold;

/// The counters at the top: gold, crystals, goods, silver and militia. What comes and goes rises and sinks below them.
class HudResources : public engine::Object {
public:
    explicit HudResources(const HudNodes& nodes);
    ~HudResources() override;

    void updateResStatus();
    /// Shows that the player has more or less of something. News that carry a switch only refresh the counters.
    void onCityResoureceUpdate(const engine::BoolValue* onlyRefreshes);
    void onUpdateMilitiaMan();

    void showResBar();
    void onChangeShowRes(int bars);
    /// Takes the gold's animation away.
    void showFlygold();
    void playIconByType(int type);

private:
    /// What the counters show.
    struct Amounts {
        int64_t militia = 0, wood = 0, food = 0, silver = 0, badges = 0;
    };

    static Amounts currentAmounts();
    void showChanges();
    /// Lets a change rise or sink below a counter, if the area that it lies in is seen.
    void floatChange(int64_t change, std::string_view counter, std::string_view area = "m_UserNode");
    void floatText(std::string_view text, bool isGain, std::string_view counter);

    const HudNodes& m_nodes;
    CCSafeObject<engine::Label> m_wood, m_food, m_iron /* food, too */, m_stone /* militia */;
    CCSafeObject<engine::Label> m_silver, m_dragonFood, m_dragonGold, m_dragonvillage /* veteran's badges */;
    CCSafeObject<UIComponentGold> m_goldCounter, m_crystalCounter;
    CCSafeObject<engine::Node> m_floatingTexts;
    Amounts m_shown;
};
