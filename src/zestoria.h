#pragma once
// The whole game, put together from its folders: the one place that knows them all. The program and the tests
// that play it start it here.
namespace Zestoria {
// Reads all content, and lets each folder add what it has to offer. Throws one clear sentence when something
// is missing.
void Load();
// Opens the player's progress, and the title; again after Engine::Reset, as if the program were started anew.
void Start();
}  // namespace Zestoria
