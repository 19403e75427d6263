#pragma once

/// Whether the player comes back as a moderator; the next log-in tells the server and forgets it.
class GmController {
public:
    static GmController* getInstance() {
        static GmController controller;
        return &controller;
    }

    int gmLogin = 0;
};

inline GmController& moderatorLogin() { return *GmController::getInstance(); }
