#pragma once

#include "engine/draw/Label.h"

/// The lottery's wheel and its prizes.
class LotteryController : public engine::Object {
public:
    static LotteryController* shared();

    /// The number that a prize multiplies by, in large letters; prizes 200 to 205 have one.
    engine::Label* getLabelBMfont(int prize);
};
