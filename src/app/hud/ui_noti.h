#pragma once
// Badges tell that something behind a button, a tab or an icon can be claimed or done. Each stands on what it
// marks and is described by one line, what lights it and when to look again; it also looks whenever it is
// switched on. That may be the first it hears of the restaurant: a button that comes late brings its badge
// along, long after StartGameSuccess. It never changes a record.
//
//     UINotiOperation::UINotiOperation()
//         : UINoti([] { return HatIsReady(); }, {evtClickHat, evtReadyHat}) {}
//
// A button of the main screen says the same as its News.
#include <functional>
#include <vector>

#include "app/screens/moment.h"
#include "platform/screen/widget.h"

class UINoti : public Component {
  public:
    explicit UINoti(std::function<bool()> lit = {}, std::vector<Moment> looks = {})
        : lit(std::move(lit)), looks(std::move(looks)) {}

    std::vector<Callback<bool>> OnChange;  // told at every look, changed or not
    bool IsNoti = false;
    bool IsEnable = true;  // false: only its events make it look
    // Shown while it is lit: by default a mark at the upper right corner, but none where somebody listens.
    Ref<Object> content;

    void UpdateNoti();
    void Light();  // for what can light it but never put it out, also for ticks that wait for a moment

  protected:
    virtual bool HasNoti() { return lit(); }
    void OnCreate() override;  // overriding ones call it
    void OnEnable() override;

  private:
    std::function<bool()> lit;
    std::vector<Moment> looks;
};

// One mark for several badges: lit while any of them is.
class UINotiLink : public Component {
  public:
    Ref<Object> content;
    std::vector<Ref<UINoti>> childs;  // given before it is created

  protected:
    void OnCreate() override;
    void OnEnable() override;

  private:
    void UpdateNoti(bool isNoti);
    bool lit = false;
};

// A button that brings its badge along: SHOWS(With<UINotiDailyLotto>, btnDaily).
template <std::derived_from<UINoti> Badge>
class With : public Button {
  protected:
    void Creating() override {
        Button::Creating();
        Object* place = Object::New("noti", &Host(), false);
        place->Add<Badge>()->OnChange.push_back({this, &With::Mark});
        place->SetActive(true);
    }

  private:
    void Mark(bool lit) { SetBadge(lit ? "!" : ""); }
};
// In a window with a name of its own, for a button of the common one: SHOWS_WITH(UINotiAdsCarrot, btnShop).
#define SHOWS_WITH(Badge, name) [[maybe_unused]] bool name##Calls = name.template As<With<Badge>>(this);

// Lights the mark on an object, which is made when it is first needed.
void ShowMark(Ref<Object>& content, Object& on, bool lit);
