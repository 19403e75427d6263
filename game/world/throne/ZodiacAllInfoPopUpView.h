#pragma once

#include "game/world/throne/WarBoard.h"

class NetResult;

/// The palaces of the kingdom with their holders; a tap leads to one. As an activity's explanation it tells of the war instead,
/// for the palaces or for the throne.
class ZodiacAllInfoPopUpView : public WarBoard {
public:
    static ZodiacAllInfoPopUpView* create(bool activityMode = false, bool throneVariant = false) {
        return engine::makeInitialised<ZodiacAllInfoPopUpView>(activityMode, throneVariant);
    }
    bool init(bool activityMode, bool throneVariant);

private:
    void onHistoryClick() override;
    void showExplanation();
    void askForOverview();
    void dataBack(NetResult* result);
    void showPalaces(const engine::Array* palaces);
    void countDown();

    bool m_explains = false, m_isOfThrone = false;
    bool m_showsPrizes = false;
    double m_start = 0, m_end = 0;
};
