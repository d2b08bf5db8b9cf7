#include "save/tutorial_save.h"

#include <algorithm>

#include "core/record.h"
#include "save/datasave_manager.h"

RECORD(TutorialSave)

void TutorialSave::Add(std::initializer_list<int> tutorials) {
    for (int tut : tutorials)
        if (!std::ranges::count(Complete, tut)) Complete.push_back(tut);
}
void TutorialSave::Forget(std::initializer_list<int> tutorials) {
    std::erase_if(Complete, [&](int tut) { return std::ranges::count(tutorials, tut) > 0; });
}

void TutorialSave::Fix() {
    CurTut = CurStep = 0;
    const int zone = DataManager::Save->Map.Zone, level = DataManager::Save->Map.Level;
    Add({61, 62, 7});
    if (zone == 0) {
        if (level >= 1) Add({1, 2, 3, 4, 5, 31, 32, 41, 42});
        if (level >= 2) Add({8, 611, 11, 15, 33});
        if (level >= 3) Add({10, 101, 102, 12, 19, 91, 92, 93, 94});
        if (level >= 4) Add({13, 131, 132, 14, 133, 95});
        if (level >= 5) Add({16, 161});
    } else {
        if (zone == 1 && level >= 1) Add({20});
        Add({15, 1,  2,  3,  4,  41, 42, 5,  6,   7,  8,   9,   91,  10,  11,  12,  13,  14,
             16, 19, 92, 93, 94, 95, 31, 61, 611, 62, 101, 102, 131, 132, 161, 111, 133, 33});
        if (zone >= 2) Add({20});
    }
}

void TutorialSave::NextMap() {
    Fix();
}

void TutorialSave::NextUniverse() {
    Forget({1001, 1002, 1003, 1004, 1005});
}
void TutorialSave::ClearUniverse() {
    Forget({23, 24, 25, 26, 27});
    NextUniverse();
    Save();
}
void TutorialSave::NextUniverseSpecial() {
    Forget({1011, 1012, 1013, 1014, 1015});
}
void TutorialSave::ClearUniverseSpecial() {
    Forget({203, 204, 205, 206, 27});
    NextUniverseSpecial();
    Save();
}

void TutorialSave::ClearTutMiniGamePoint(bool eventSpecial) {
    if (eventSpecial)
        Forget({281, 291, 301});
    else
        Forget({28, 29, 30});
}
