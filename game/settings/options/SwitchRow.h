#pragma once

#include "engine/widgets/CheckBox.h"
#include "game/ui/lists/ListRows.h"

/// Something that the player can turn on and off.
struct Switch {
    std::string title, description;
    std::function<bool()> isOn;
    std::function<void(bool on)> turn;
};

/// A switch that the device remembers under a key, and that is on at first. Its hints are keys of texts.
Switch storedSwitch(std::string title, std::string description, const char* key, const char* hintOn = nullptr,
                    const char* hintOff = nullptr);
Switch musicSwitch();
Switch effectsSwitch();

/// Shows a switch as it really stands: one that the server must agree to moves when it has.
class SwitchRow : public ListRow {
public:
    SwitchRow();
    void setData(const Switch& shown);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void update(float seconds) override;
    void onSwitch();

    Switch m_switch;
    CCSafeObject<engine::Label> m_titleText, m_desText, m_stateText;
    CCSafeObject<engine::CheckBox> m_box;
};
