#pragma once

class ListRows;

/// A row with the buttons of the formations, for a player who has soldiers and formations.
void addFormationButtons(ListRows& rows);
