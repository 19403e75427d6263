#pragma once

#include "engine/base/Values.h"

namespace engine {
class Label;
}

/// The wheel of fortune and the card lottery.
class LotteryController : public engine::Object {
public:
    static LotteryController* shared();

    /// Takes the state of the wheel.
    void parseLotteryData(const engine::Dictionary* data);
    /// Takes the prices of the cards from the server's settings.
    void parseLotteryData2(const engine::Dictionary* settings);

    // Whether they are offered: 0 for no
    int getOpenFlag() const { return m_openFlag; }
    void setOpenFlag(int flag) { m_openFlag = flag; }
    int getOpenFlag2() const { return m_openFlag2; }
    void setOpenFlag2(int flag) { m_openFlag2 = flag; }
    int getOpenFlag2_ko() const { return m_openFlag2Korea; }
    void setOpenFlag2_ko(int flag) { m_openFlag2Korea = flag; }

    /// The number that a prize multiplies by, in large letters; prizes 200 to 205 have one.
    engine::Label* getLabelBMfont(int prize);

    int kind = 0;  // 2 for the cards

private:
    int m_openFlag = 0;
    int m_openFlag2 = 0;
    int m_openFlag2Korea = 0;  // on the Korean store
};
