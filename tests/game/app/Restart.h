#pragma once

class PlayedGame;

/// The player ends the app, and opens it again when some time has passed. Only the server and the device's files remember him.
void restartApp(PlayedGame& played, double secondsAway);

/// The phone ends the app while he has another one in front. What it stored when he left it is all that remains.
void loseApp(PlayedGame& played, double secondsAway);

/// The app ends from one moment to the next. Only what is on the device's disk by now is left.
void crashApp(PlayedGame& played, double secondsAway);

/// He has another app in front for so long. Nothing runs meanwhile but the clock.
void lookAway(PlayedGame& played, double seconds);
