#pragma once

/// Where the player is when he asks for something that takes its time. A late reply may lead him on only from there: what he
/// has opened since, such as a letter half written, is neither closed nor covered, and nobody is fetched from another scene.
class Whereabouts {
public:
    Whereabouts();
    bool hasGoneOn() const;

private:
    int m_scene;
    int m_frontView;
};

/// What a reply does that leads the player on, for instance to the view that he has asked for. Has he gone on by himself when it
/// comes, nothing happens:
///
///     sendAndThen(command, unlessGoneOn([](Dictionary* reply) { openFullView(ProfileView::create(reply)); }));
template <class LeadOn>
auto unlessGoneOn(LeadOn leadOn) {
    return [leadOn, place = Whereabouts()](auto* reply) {
        if (!place.hasGoneOn()) leadOn(reply);
    };
}
