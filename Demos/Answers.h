#pragma once

// Reads on, and closes what has been read: a dialog, an advertisement, a prize, a question. False when nothing asks.
bool AnswerGame();

// The parts of it that also serve in menus.
bool CloseAdvertisement();
bool DeclineOffer();
