#pragma once
// Speaks short lines at the moments of somebody's work: not often, not off the screen, and not all at once.
#include <string>

#include "core/enums.h"
#include "platform/world/routine.h"
#include "restaurant/floor/bubble.h"

class Human;

// What somebody says; it goes by itself, and earlier when it would cover others.
class UIChat : public Bubble {
  public:
    // Translated. It may cover others for some seconds, so that it can be read.
    void Set(const std::string& newText, double covers = 0);
    void Hide();
    bool Shown() const { return !text.empty(); }
    Vec2 Room() const override;
    void Draw(Painter& painter) override;
    std::string Says() const override { return text; }

  protected:
    void OnFrame() override;
    void OnDisable() override { Hide(); }

  private:
    Routine HideLater();
    std::string text, seen;  // what is on its way out is still seen
    Vec2 size;
    double hidden = 0;    // since when
    double nextLook = 0;  // whether it covers others
    RoutineHandle hiding;
};

class ChatHuman : public Owner {
  public:
    explicit ChatHuman(Human& human) : human(human) {}

    bool Skill = false;     // speaks of the skill, and more often
    bool ChatStop = false;  // is silent

    void Init(Object& canvas);
    void Show(ChatType type);
    bool CheckShowChat();
    void SetChat(const std::string& text, double covers = 0) { bubble->Set(text, covers); }
    // Lines of a special's skill: those of the special, or what others say to it.
    void ShowChatSkill(int special, bool myself);
    void ShowChatIncreaseProfit(int special, int dish, float value);
    void Hide() { bubble->Hide(); }

  private:
    Routine Cooldown();
    Human& human;
    UIChat* bubble = nullptr;
    bool mayChat = true;
};
