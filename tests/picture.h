#pragma once
// For a look at the screens that a test drives: PICTURES=/tmp ./test -R Loot
#include <cstdlib>
#include <string>

#include "platform/devices/display.h"

inline void OpenPictures() {
    if (std::getenv("PICTURES")) Display::OpenHidden(720, 1280);
}
inline void Picture(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    Display::Draw();
    Display::SavePicture(std::string(folder) + "/" + name + ".png");
}
