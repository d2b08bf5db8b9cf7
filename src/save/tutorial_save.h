#pragma once
// Which tutorials the player has seen, and which one runs.
#include "save/base_data_save.h"

class TutorialSave : public BaseDataSave, public INextMap {
  public:
    int CurTut = 0;             // 0: none
    int CurStep = 0;            // from 1
    std::vector<int> Complete;  // in the order in which they were done

    // Forgets the running one, and counts the lessons of maps that lie behind the player as seen.
    void Fix() override;
    void NextMap() override;

    // Those of the universes begin anew with every event, some with every map of it.
    void ClearUniverse();
    void NextUniverse();
    void ClearUniverseSpecial();
    void NextUniverseSpecial();
    void ClearTutMiniGamePoint(bool eventSpecial);

  private:
    void Add(std::initializer_list<int> tutorials);
    void FixTutorialEventPoint();
    void Forget(std::initializer_list<int> tutorials);
};
MEMBERS(TutorialSave, CurTut, CurStep, Complete, key)
