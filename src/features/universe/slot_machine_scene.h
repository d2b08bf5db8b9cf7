#pragma once
// How the slot machine looks: a robot who cooks. Its reels run to symbols that are drawn already.
#include <array>
#include <vector>

#include "core/rewards.h"
#include "platform/screen/widgets.h"

// A reel on its way from one symbol of the pay table to another.
struct SlotMachineController {
    int From = 0, To = 0;
    float At(float part, int turns) const;  // the reel's place, in symbols, after that part
};

// The robot sells tickets over a counter.
class UITicketBooth : public Widget {
  public:
    void Draw(Painter& painter) override;

  private:
    void DrawBooth(Painter& painter) const;
};

class UIMachineScene : public Widget {
  public:
    static constexpr float Length = 5.2f;  // of a run, in seconds
    void Run(const std::array<int, 3>& symbols, float newLength = Length);
    void Receive();                                       // a strip of tickets flies into the purse
    void Pay(std::vector<LootData> newWon, int newLine);  // shows what the pull has brought

    void Draw(Painter& painter) override;
    void DrawOver(Painter& painter) override;
    std::string Says() const override;
    int Times = 1;
    double Tickets = 0;  // that the player has

  private:
    friend UITicketBooth;
    bool Runs() const;
    void DrawWorld(Painter& painter) const;
    void DrawTickets(Painter& painter) const;
    void DrawLever(Painter& painter) const;
    static void DrawHead(Painter& painter);
    void DrawFace(Painter& painter, bool glad) const;
    void DrawBody(Painter& painter) const;
    void DrawReels(Painter& painter) const;
    void DrawTimes(Painter& painter) const;
    float At(size_t reel) const;

    std::array<SlotMachineController, 3> reels{};
    double began = -100, received = -100;  // real time
    float length = Length;
    int line = -1;
    std::vector<LootData> won;
};
