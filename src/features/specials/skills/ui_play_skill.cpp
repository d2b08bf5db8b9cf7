/*
 * Shows a ribbon with the icon and name of a skill, which slides across the screen before the
 * skill plays. Two tweens drive one number, and Draw turns it into a place: 0 is one screen width
 * to the left, 1 the middle, 2 one width to the right.
 */
#include "features/specials/skills/ui_play_skill.h"

#include "app/blocks/figure.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "platform/world/tween.h"
#include "save/purse/currency_utils.h"

void UIPlaySkill::Show(int special, Callback<> play) {
    constexpr float stays = 1, slides = 0.22f;
    Object* ribbon = MainGameScene::S()->NewLayer("UIPlaySkill", Layer::Around + 1);
    auto* banner = ribbon->Add<UIPlaySkill>(special);
    AudioManager::Play("Card_Legendary");
    Tweens::Value(banner, 0, 1, slides, {banner, &UIPlaySkill::Step}).Ease(Ease::OutCubic);
    // The skill is started when the ribbon begins to leave, not when it is gone. The layer is
    // destroyed only after the slide out.
    Tweens::Value(banner, 1, 2, slides, {banner, &UIPlaySkill::Step})
        .Delay(stays)
        .Ease(Ease::InCubic)
        .OnStart(std::move(play))
        .OnComplete({ribbon, &Object::Destroy});
}

std::string UIPlaySkill::Says() const {
    return Terms::Translate("Skill_Special/" + std::to_string(special));
}

void UIPlaySkill::Draw(Painter& painter) {
    constexpr float height = 150;
    Painter::Scope place(painter, {(part - 1) * CanvasSize.x, 700 - CanvasSize.y / 2});
    painter.Fill({0, 8}, Theme::MediumShadow(Shape::Box({CanvasSize.x, height}, 0, Theme::Plum.Lip)));
    painter.Fill({0, 0}, Shape::Box({CanvasSize.x, height}, 0, Theme::Plum.Top, Theme::Plum.Bottom));
    for (float y : {-1.f, 1.f})
        painter.Fill({0, y * (height / 2 - 12)}, Shape::Box({CanvasSize.x, 4}, 0, Theme::White.Faded(0.5f)));
    TextStyle style = Theme::OnPaint(Theme::Plum, 76, 6);
    const std::string name = Says();
    const float width = Painter::Measure(name, style).x;
    // The icon's place follows from the measured name, so it stays beside short and long names
    // alike.
    Utils::SkillIcon(special)->Draw(painter, {-width / 2 - 40, 0}, 110);
    painter.Write(name, {40, 0}, style);
}
