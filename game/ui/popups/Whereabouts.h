#pragma once

#include <functional>

/// Where the player is when he asks for something that takes its time. A late reply may lead him on only from there: what he
/// has opened since, such as a letter half written, is not closed, and nobody is fetched from another scene.
class Whereabouts {
public:
    Whereabouts();
    bool hasGoneOn() const;
    /// Lets a function open the next view in place of all others. Has the player gone on, it opens above what he has opened.
    void replaceViews(const std::function<void()>& openNext) const;

private:
    int m_scene;
    int m_frontView;
};
