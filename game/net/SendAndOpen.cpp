/*
 * Opens a view with a command's answer, unless the player has moved on since the wheel's time ran
 * out.
 */
#include "game/net/SendAndOpen.h"

#include "engine/system/Clock.h"
#include "game/net/SendAndThen.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/ui/popups/Whereabouts.h"

using engine::Clock;

void sendAndOpen(CommandBase* command, std::function<void(engine::Dictionary* answer)> open) {
    command->waitOver();
    // Reckoned at the sending, like the place below, to compare with when the answer comes.
    double endOfWheel = Clock::shared().frameTime() + WaitInterface::longestOverScreen;
    sendAndThen(command, [=, place = Whereabouts()](engine::Dictionary* answer) {
        // What has come up under the wheel came by itself.
        bool couldGoOn = Clock::shared().frameTime() >= endOfWheel;
        if (!couldGoOn || !place.hasGoneOn()) open(answer);
    });
}
