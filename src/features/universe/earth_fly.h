#pragma once
// In the world of magic, something flies up now and then.
class MainGameScene;

void SpawnEarthFly(MainGameScene& scene);
