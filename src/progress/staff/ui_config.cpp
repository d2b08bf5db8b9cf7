/*
 * Shows the staff of one kind against its places, while a human is dragged or for a second after a
 * hire.
 */
#include "progress/staff/ui_config.h"

#include "restaurant/floor/registries.h"
#include "restaurant/people/human.h"
#include "save/datasave_manager.h"
#include "save/staff/humans_save.h"

void UIConfig::OnCreate() {
    evtDragHuman.AddListener({this, &UIConfig::OnDragHuman});
    evtDeselectHuman.AddListener({this, &UIConfig::Hide});
    evtBuyHumanSuccess.AddListener({this, &UIConfig::OnBuyHumanSuccess});
    Hide();
}

void UIConfig::Fill(HumanType type) {
    const HumansSave& staff = *DataManager::Save->Human;
    const int* room = staff.Slot.Find(type);
    // A hide left over from an earlier hire would otherwise close the panel in the middle of a
    // drag.
    handle.Kill();
    imgIcon->Set("Upgrade", EnumName(type));
    // A kind without an entry in Slot shows 0 places.
    txtCount->Set(std::to_string(staff.CountHuman(type)) + "/" + std::to_string(room ? *room : 0));
    txtCount->SetColor(staff.CheckFull(type) ? Theme::Red.Bottom : Theme::Ink);
    SetActive(true);
}

void UIConfig::OnDragHuman(Human* human) {
    Fill(human->Data.Type);
}

void UIConfig::OnBuyHumanSuccess(HumanType type) {
    Fill(type);
    // Fill has stopped the former countdown, so hires at 0 and 0.6 seconds hide the panel at 1.6.
    handle = Routines::StartFor(this, HideLater());
}

Routine UIConfig::HideLater() {
    co_yield Seconds(1);
    Hide();
}

void UIConfig::Hide() {
    SetActive(false);
}

void UIConfig::Draw(Painter& painter) {
    Vec2 size = Host().Size;
    painter.Fill({}, Theme::SmallShadow(
                         Shape::Box(size, size.y / 2, Theme::Panel).WithBorder(Theme::Border, Theme::Line)));
}
