/*
 * Turns the start and end of an event into one line of text, measured against the game clock at
 * the moment of the call.
 */
#include "game/events/views/EventTexts.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/events/EventScreens.h"
#include "game/texts/items/Bag.h"

std::string eventTimeText(int64_t start, int64_t end) {
    int64_t now = gameTime();
    // Two zeros mean an event without times. This must be tested first, or such an event would
    // read as ended.
    if (start == 0 && end == 0) return textFor(Text::eventIsRunning);
    if (now < start) return textFor(Text::siegeBeginsIn, CC_SECTOA(start - now));
    // The last second reads as 0.
    return now < end ? textFor(Text::timeLeft, CC_SECTOA(end - now - 1)) : textFor(Text::eventHasEnded);
}
