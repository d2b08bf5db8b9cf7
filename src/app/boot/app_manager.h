#pragma once
// The managers that go with the player's records. They start behind the title, when the records are there.

namespace AppManager {
void Init();
}
