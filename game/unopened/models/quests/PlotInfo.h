#pragma once

#include "engine/base/Values.h"

/// A scene of the tutorial's story: who stands where and what they say.
class PlotInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* item);

    std::string id;
    int order = 0;
    int cover = 0;
    std::vector<std::string> seats;     // "seat"
    std::vector<std::string> figures;   // "figure"
    std::vector<std::string> contents;  // "content"
    std::vector<std::string> names;     // "name"
};
