#pragma once

/// An alliance's flag with the sparks that belong to it. Its middle is its origin.
class AllianceFlagPar : public engine::Node {
public:
    static AllianceFlagPar* create(std::string_view picture) { return engine::make<AllianceFlagPar>(picture); }
    explicit AllianceFlagPar(std::string_view picture);
};

/// Shows a flag in the middle of a layout's node, in place of all that it held, with its longer side as long as `size`.
void showAllianceFlag(engine::Node* holder, std::string_view picture, float size);
