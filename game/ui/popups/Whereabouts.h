#pragma once

/// Where the player is when he asks for something that takes its time. A late reply may lead him on only from there: what he
/// has opened since, such as a letter half written, is not closed.
class Whereabouts {
public:
    Whereabouts();
    bool hasGoneOn() const;

private:
    int m_frontView;
};
