/*
 * Plays the opening of a gift box around a prize that is won as soon as the window shows. The
 * clips set the pace: the end of AAA_Born makes the box ready, a tap starts AAA_Atk1, its
 * text_Card event lifts the lid and shows the currency, and the end of that clip brings the
 * buttons. The flags ready and open tell Open and Back which stage has been reached.
 */
#include "features/specials/games/ui_open_chest_skill.h"

#include "app/blocks/burst.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "platform/world/clips.h"
#include "platform/world/tween.h"

// A box in the colours of the ribbon, and its lid that flies off.
class GiftFigure : public Visual {
  public:
    void SetOpen(float part) { open = part; }
    void Draw(Painter& painter) override {
        constexpr Color light = Color::Hex(0xFFE9A0);
        if (open > 0)
            painter.Fill({0, -60}, Shape::Ellipse({260, 200}, light.Faded(0.4f * open))
                                       .WithShadow(0, 200, light.Faded(0.7f * open)));
        painter.Fill({0, 190}, Shape::Box({420, 40}, 20, Theme::Ink.Faded(0.2f)));
        painter.Fill({0, 70}, Shape::Box({360, 240}, 30, Theme::Red.Top, Theme::Red.Bottom));
        painter.Fill({0, 70}, Shape::Box({70, 240}, 4, Theme::Yellow.Top, Theme::Yellow.Bottom));
        // At open 0.5 the lid sits at x 35, y -210, turned by 17. What is drawn from here on, the
        // bow included, moves with it.
        Painter::Scope lid(painter, {70 * open, -80 - 260 * open}, {1, 1}, 34 * open, 1 - 0.6f * open);
        painter.Fill({0, 8}, Shape::Box({410, 90}, 26, Theme::Red.Lip));
        painter.Fill({0, 0}, Shape::Box({410, 84}, 26, Theme::Red.Top, Theme::Red.Bottom));
        painter.Fill({0, 0}, Shape::Box({70, 84}, 4, Theme::Yellow.Top, Theme::Yellow.Bottom));
        painter.Glyph("🎀", {0, -70}, 190);
    }

  private:
    float open = 0;
};

void UIOpenChestSkill::Init() {
    content->Size = CanvasSize;
    content->Add<Veil>(0.8f);
    ::Object* box = ::Object::New("box", content);
    box->Place = {0, 160};
    box->SetFirst();
    figure = box->Add<GiftFigure>();
    clips = box->Add<ClipPlayer>("Chest");
    // The tweens in OnEvent run in real time too, so the lid keeps step with the clip.
    clips->SetRealTime(true);
    clips->OnEvent.push_back({this, &UIOpenChestSkill::OnEvent});
    clips->OnEnd.push_back({this, &UIOpenChestSkill::OnEnd});
    btnTriple->SellForAd("R_SpecialSkillWatchAd", {this, &UIOpenChestSkill::Triple});
    source = &uiCurrency->Host();
}

void UIOpenChestSkill::OnShow() {
    // Begin has to come before Win, as it empties the list to which Win adds the prize.
    Begin(Asked.Special);
    Win(Asked.Prize);
    ready = open = false;
    figure->SetOpen(0);
    clips->Play("AAA_Born");
    for (Widget* later : std::initializer_list<Widget*>{txtHint, uiCurrency, btnClaim, btnTriple})
        later->SetActive(false);
}

void UIOpenChestSkill::Fill() {
    uiCurrency->Set(Asked.Prize.Type);
    uiCurrency->Set(Asked.Prize.Value);
    btnTriple->SetLabel(Terms::Translate("Claim") + " X3");
}

void UIOpenChestSkill::Open() {
    if (open) return OffersAds() ? void() : Back();  // an impatient tap must not pass over the offer
    // The tap uses up ready, so another one during AAA_Atk1 can't start the clip again.
    if (!std::exchange(ready, false)) return;
    txtHint->SetActive(false);
    clips->Play("AAA_Atk1");
    AudioManager::Play("Chest_Open");
}

void UIOpenChestSkill::OnEvent(const std::string& name) {
    if (name != "text_Card") return;
    // OutBack runs a little past 1 before it settles, so SetOpen must bear values above 1.
    Tweens::Value(figure, 0.01f, 1, 0.3f, {figure.Get(), &GiftFigure::SetOpen})
        .Ease(Ease::OutBack)
        .RealTime();
    uiCurrency->SetActive(true);
    Tweens::Scale(&uiCurrency->Host(), {1.6f, 1.6f}, 0.35f).From({0.2f, 0.2f}).Ease(Ease::OutBack).RealTime();
    Burst(figure->Host());
}

// Only the two clips that play once lead on to a new stage; the idle ones are started here as
// loops.
void UIOpenChestSkill::OnEnd(const std::string& clip) {
    if (clip == "AAA_Born") {
        ready = true;
        txtHint->SetTerm("Tap to open");
        txtHint->SetActive(true);
        clips->Play("AAA_Idle", true);
    } else if (clip.starts_with("AAA_Atk")) {
        open = true;
        btnClaim->SetActive(true);
        // Without the offer of an ad, the next tap on the box closes the window, just as the claim
        // button does.
        btnTriple->SetActive(OffersAds());
        clips->Play("AAA_Idle_Open", true);
    }
}

void UIOpenChestSkill::Claim() {
    Hide();
}
// A box that is still closed can't be passed over.
void UIOpenChestSkill::Back() {
    if (open) Hide();
}
