#pragma once

#include "engine/base/Values.h"

/// A step of the tutorial: on which screen, where the arrow points and what may be touched.
struct GuideInfo {
    void parse(const engine::Dictionary* item);

    std::string id;
    std::string interface;
    int order = 0;
    int plot = 0;
    int arrow = 0;
    std::string area;
    int operate = 0;
    int hide = 0;
    std::string fly;
    std::string display;
    std::string bling;
    bool enforce = false;
    std::string mark;
    std::string decide;
    std::string step;
    std::string transition;
    std::string open;
};
