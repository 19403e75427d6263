#pragma once

#include <functional>
#include <string>
#include <vector>

/// Notices that the tutorial's pupil does not get on, and says what helps him. It looks at nothing itself: whoever shows the
/// steps tells it at each tick what there is to see.
class PupilWatch {
public:
    /// What the step points at. It is lost when it has been there before.
    enum class Target { None, Shown, Sought, Lost };

    struct Sight {
        Target target = Target::None;
        float patience = 15;       // the seconds for which the target may be sought
        bool isTimeUp = false;     // the step ends as soon as nothing is open any more
        bool isReading = false;    // something lies over the step, which the player has to close first
        int tapsInVain = 0;        // since the step began
        bool hasLine = true;       // to the server
        bool isAnswerDue = false;  // to something that this step has sent
        std::string chapter;       // the step at which a new start would go on; empty for none
        std::function<bool(const std::string& stepId)> isInReach = [](auto&) { return false; };
    };

    struct Advice {
        enum Kind { GoOn, Wait, GoBack, BeginAnew, LetGo } kind;
        std::string stepId = {};  // to go back to, or to begin with
    };

    void beginChapter();
    void beginStep(const std::string& id, bool pointsAtSomething);
    Advice advise(const Sight& sight, float seconds);
    /// Notes that an order may have been lost, and not refused: the next one may get through.
    void hearOfLoss() { m_hasLost = true; }

private:
    bool isInVain(const Sight& sight) const;
    bool waitForAnswer(const Sight& sight, float seconds);
    Advice wayBack(const Sight& sight) const;
    Advice help(const std::string& chapter);

    std::vector<std::string> m_way;  // the steps of this chapter that have pointed at something
    int m_rounds = 0;                // how often the chapter has led back to one of them
    float m_soughtSeconds = 0;       // for which the step has had nothing to point at
    float m_awaitedSeconds = 0;      // for which answers have been awaited since the last new step
    int m_forgivenTaps = 0;
    std::string m_begunAnew;  // the chapter that was begun anew last
    int m_beginnings = 0;     // how often that was begun anew
    bool m_hasLost = false;
};
