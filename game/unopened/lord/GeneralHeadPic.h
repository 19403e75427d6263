#pragma once

/// The picture of a general, an item or a resource in a frame of its quality's colour. Its middle is its origin.
class GeneralHeadPic : public engine::Node {
public:
    /// `type` is that of a reward; only items and generals have an `id`.
    static GeneralHeadPic* create(const std::string& id, int color, int type) {
        return engine::make<GeneralHeadPic>(id, color, type);
    }
    GeneralHeadPic(const std::string& id, int color, int type);
};
