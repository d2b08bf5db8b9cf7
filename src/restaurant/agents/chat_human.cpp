/*
 * Puts short spoken lines into a bubble over a person and takes them away again. Show passes a
 * cooldown, the camera and the roster's count of open bubbles before it picks a translated line,
 * while the two skill methods go straight to SetChat. A closing bubble raises evtHideChat, by
 * which HumanManager lowers its count again.
 */
#include "restaurant/agents/chat_human.h"

#include "core/math_extension.h"
#include "platform/random.h"
#include "platform/terms.h"
#include "platform/theme.h"
#include "restaurant/agents/human.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void UIChat::Set(const std::string& newText) {
    text = newText;
    // The timer of the former text has to go, or it would close the new one too early.
    hiding.Kill();
    hiding = Routines::StartFor(this, HideLater());
}

Routine UIChat::HideLater() {
    Vec2 range = DataManager::Live->GameConfig.TimeShowChat;
    co_yield Seconds(Random::Number(range.x, range.y));
    Hide();
}

void UIChat::Hide() {
    // An empty text stands for a hidden bubble, so a second call raises no second event and the
    // roster's count is not lowered twice.
    if (text.empty()) return;
    text.clear();
    hiding.Kill();
    evtHideChat.Raise();
}

void UIChat::Draw(Painter& painter) {
    if (text.empty()) return;
    TextStyle style{.Size = Theme::SmallestText, .Width = 280};
    Vec2 size = Painter::Measure(text, style) + Vec2{44, 30};
    // The box grows upwards from a fixed lower edge: a height of 50 puts the centre at -43 and the
    // edge at -18, where the small ellipse sits.
    Vec2 centre{0, -size.y / 2 - 18};
    painter.Fill({0, -18}, Theme::SmallShadow(Shape::Ellipse({30, 30}, Theme::White)));
    painter.Fill(centre, Theme::SmallShadow(Shape::Box(size, 30, Theme::White)));
    painter.Write(text, centre, style);
}

void ChatHuman::Init(Object& canvas) {
    Object* object = Object::New("chat", &canvas);
    object->Place = {0, -200};
    bubble = object->Add<UIChat>();
}

void ChatHuman::Show(ChatType type) {
    if (ChatStop || !CheckShowChat()) return;
    if (auto* roster = HumanManager::S(); !roster || !roster->CheckCountChat()) return;
    const ChatEntity* lines = DataManager::Base->Chat.Dictionary.Find(type);
    int line = Skill ? 100 : lines ? MathExtension::RandomIndexRateArray(lines->Ratio) : 0;
    SetChat(Terms::Translate("Chat/" + std::string(EnumName(type)) + "_" + std::to_string(line)));
}

bool ChatHuman::CheckShowChat() {
    // Being out of view is tested before the cooldown starts, so an unseen person does not use up
    // his turn.
    if (!mayChat || !Camera::Sees(human.Host().Position())) return false;
    mayChat = false;
    cooldown.Kill();
    cooldown = Routines::StartFor(this, Cooldown());
    return true;
}

Routine ChatHuman::Cooldown() {
    const GameConfig& config = DataManager::Live->GameConfig;
    co_yield Seconds(Skill ? config.CDTChatBrastow : config.CDTChat);
    mayChat = true;
}

void ChatHuman::StopChat() {
    cooldown.Kill();
    // The killed routine can no longer set this, and without it he would stay silent.
    mayChat = true;
    Hide();
}

void ChatHuman::ShowChatSkill(int special, bool myself) {
    std::string term = "ChatSpecial/" + std::to_string(special);
    SetChat(Terms::Translate(myself ? term : term + "_0"));
}

void ChatHuman::ShowChatIncreaseProfit(int special, int dish, float value) {
    std::string name = Terms::Translate("Dish/" + std::string(EnumName(static_cast<DishType>(dish))));
    SetChat(Terms::Translate("ChatSpecial/" + std::to_string(special), {name, value}));
}
