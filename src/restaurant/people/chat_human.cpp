/*
 * Lets people speak in bubbles. ChatHuman decides whether somebody may talk and picks the line;
 * UIChat shows it, hides it after a random time or when it covers something, and raises
 * evtHideChat. Chatter passes the checks in Show, while lines about skills go straight to the
 * bubble.
 */
#include "restaurant/people/chat_human.h"

#include <map>

#include "core/math_extension.h"
#include "platform/random.h"
#include "platform/screen/terms.h"
#include "platform/screen/theme.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/human.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
constexpr float Leaving = 0.12f;  // seconds
constexpr double Reading = 2;     // a line on one's own skill
const TextStyle Style{.Size = Theme::SmallestText, .Width = 280};
}  // namespace

void UIChat::Set(const std::string& newText, double covers) {
    // seen outlives the hiding, so this also holds for a line that has already gone.
    if (newText == seen) covers = 0;  // it has been read
    text = seen = newText;
    size = Painter::Measure(text, Style) + Vec2{44, 30};
    Grow();
    // Until then the bubble may cover others; OnFrame does not look before.
    nextLook = Time::Now() + covers;
    // The timer of the line before would cut this one short.
    hiding.Kill();
    hiding = Routines::StartFor(this, HideLater());
}

Routine UIChat::HideLater() {
    Vec2 range = DataManager::Live->GameConfig.TimeShowChat;
    co_yield Seconds(Random::Number(range));
    Hide();
}

void UIChat::Hide() {
    // A second call must not raise the event again or restart the shrinking.
    if (text.empty()) return;
    text.clear();
    hidden = Time::Now();
    hiding.Kill();
    evtHideChat.Raise();
}

void UIChat::OnFrame() {
    if (!Shown() || Time::Now() < nextLook) return;
    nextLook = Time::Now() + 0.1;  // it looks at everybody
    if (Covers()) Hide();
}

Vec2 UIChat::Room() const {
    return text.empty() ? Vec2{} : size + Vec2{0, 18};
}

void UIChat::Draw(Painter& painter) {
    // Text is empty once hidden, and the bubble shrinks from full size: 0.06 s later it is at
    // half, after 0.12 s gone. Meanwhile seen still supplies the words.
    float scale = text.empty() ? 1 - static_cast<float>(Time::Now() - hidden) / Leaving : Size();
    if (seen.empty() || scale <= 0) return;
    Painter::Scope grown(painter, {}, {scale, scale});
    // The bubble stays on the screen, and over the speaker's head.
    float x = CanvasPlace(Host()).x, half = size.x / 2 + 16, reach = size.x / 2 - 44;
    // A bubble 280 wide has half 156 and reach 96. A speaker at x = 100 gets it moved 56 to the
    // right; at x = 20 it would need 136 and gets 96, so the tail stays under the bubble.
    float aside = std::clamp(std::clamp(x, half, CanvasSize.x - half) - x, -reach, reach);
    Vec2 centre{aside, -size.y / 2 - 18};
    painter.Fill({0, -18}, Theme::SmallShadow(Shape::Ellipse({30, 30}, Theme::White)));
    painter.Fill(centre, Theme::SmallShadow(Shape::Box(size, 30, Theme::White)));
    painter.Write(seen, centre, Style);
}

void ChatHuman::Init(Object& canvas) {
    Object* object = Object::New("chat", &canvas);
    object->Place = {0, -200};
    bubble = object->Add<UIChat>();
}

namespace {
// A line that nobody has said for some minutes; "": there is none.
std::string FreshLine(ChatType type) {
    constexpr double silence = 300;
    constexpr int attempts = 5;
    static std::map<std::string, double> said;
    const ChatEntity* lines = DataManager::Base->Chat.Dictionary.Find(type);
    for (int i = 0; i < attempts; i++) {
        int line = lines ? MathExtension::RandomIndexRateArray(lines->Ratio) : 0;
        if (line < 0) break;
        std::string term = "Chat/" + std::string(EnumName(type)) + "_" + std::to_string(line);
        double now = Time::Now();
        auto [last, first] = said.try_emplace(term, now);
        // Said at 100, a line is refused at 350 and allowed at 400. The map outlives a single
        // chat, so a time later than now can turn up, and such a line counts as fresh. After five
        // refusals there is none.
        if (!first && now >= last->second && now - last->second < silence) continue;
        last->second = now;
        return Terms::Translate(term);
    }
    return "";
}
}  // namespace

void ChatHuman::Show(ChatType type) {
    // The order matters: CheckShowChat uses up the right to speak, so ChatStop is asked first.
    if (ChatStop || !CheckShowChat()) return;
    if (auto* roster = HumanManager::S(); !roster || !roster->CheckCountChat()) return;
    std::string line =
        Skill ? Terms::Translate("Chat/" + std::string(EnumName(type)) + "_100") : FreshLine(type);
    if (line.empty()) return evtHideChat.Raise();  // another may speak instead
    SetChat(line);
}

// More than a check: a yes takes the right to speak away until Cooldown gives it back. Somebody
// out of the camera's sight keeps it.
bool ChatHuman::CheckShowChat() {
    if (!mayChat || !Camera::Sees(human.Host().Position())) return false;
    mayChat = false;
    Routines::StartFor(&human, Cooldown());
    return true;
}

Routine ChatHuman::Cooldown() {
    const GameConfig& config = DataManager::Live->GameConfig;
    co_yield Seconds(Skill ? config.CDTChatBrastow : config.CDTChat);
    mayChat = true;
}

void ChatHuman::ShowChatSkill(int special, bool myself) {
    // Special 7 says "ChatSpecial/7" itself, and others answer with "ChatSpecial/7_0". Only one's
    // own line gets time to be read before it may hide for covering something.
    std::string term = "ChatSpecial/" + std::to_string(special);
    SetChat(Terms::Translate(myself ? term : term + "_0"), myself ? Reading : 0);
}

void ChatHuman::ShowChatIncreaseProfit(int special, int dish, float value) {
    std::string name = Terms::Translate("Dish/" + std::string(EnumName(static_cast<DishType>(dish))));
    // The same term as the special's own line, here with the dish's name and the value filled in.
    SetChat(Terms::Translate("ChatSpecial/" + std::to_string(special), {name, value}), Reading);
}
