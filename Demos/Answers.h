#pragma once

// Reads on, and closes what has been read: a dialog, an advertisement, a prize, a question. False when nothing asks.
bool AnswerGame();

// The part of it that also serves in menus.
bool CloseAdvertisement();
