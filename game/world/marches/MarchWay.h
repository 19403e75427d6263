#pragma once

#include <optional>
#include <string>
#include <utility>

struct MarchInfo;

/// The way on which a march is when this is made: to its target, or home. What is offered for one way is not for the next, which
/// may have begun by the time that the player accepts.
class MarchWay {
public:
    explicit MarchWay(std::string uuid);

    /// Whether the march has come to its end, and stays there or has set out anew. Of one that the map doesn't know, nobody can
    /// tell.
    bool isOver() const;
    double secondsLeft() const;

private:
    using Course = std::pair<int, int>;  // its `stateType` and its `targetIndex`

    static Course courseOf(const MarchInfo& march);

    std::string m_uuid;
    std::optional<Course> m_course;
};
