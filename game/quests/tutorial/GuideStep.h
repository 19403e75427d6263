#pragma once

#include <string>
#include <vector>

/// What a step points at, such as "BU_401000_workBtn". The same text is told when the player uses the thing.
struct GuideArea {
    explicit GuideArea(std::string code);

    /// Empty beyond the last.
    std::string piece(size_t index) const { return index < pieces.size() ? pieces[index] : std::string(); }
    std::string prefix() const { return piece(0); }
    /// The second piece of the code, as a number.
    int number() const;
    bool isRoom() const { return pieces.size() == 2 && (prefix() == "MC" || prefix() == "SMC"); }
    /// Whether the world map has to glide there.
    bool isTile() const;
    /// Whether it is a button that leaves a view, as the back key does.
    bool isWayOut() const;

    std::string whole;
    std::vector<std::string> pieces;
};

/// A row of the group "guide"; `assets/database/quests/tutorial.xml` explains them. An unknown id is a step without anything.
struct GuideStep {
    explicit GuideStep(const std::string& id);
    /// The one that the player is at; one without anything outside the tutorial.
    static GuideStep current();

    bool isEndedBy(const std::string& key) const;
    /// Whether what it leads up to has happened already, so that the tutorial goes on at `then`.
    bool isOvertaken() const;

    std::string number;  // "step"
    std::string next, then;
    std::string lag, plot, explanation, cartoon;
    GuideArea area{""};
    int arrow = 0;
    bool mark = false, enforce = false;
    std::string finishedQuest, claimedQuest, busyQueue;  // "finished", "claimed", "busy"
    std::string reports;                                 // the name of a command
    std::string skip;
    std::string about;         // "portrait", "resource" or "battle"
    int plays = 0;             // in seconds; 0 where the player taps from line to line
    bool ignoresTaps = false;  // "taps"
    bool explains = false;     // the player only has to read: any tap leads on
};
