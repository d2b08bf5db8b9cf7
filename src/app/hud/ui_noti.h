#pragma once
// Badges tell that something behind a button, a tab or an icon can be claimed or done. Each stands on what it
// marks and is described by one line, what lights it and when to look again; it also looks whenever it is
// switched on. That may be the first it hears of the restaurant: a button that comes late brings its badge
// along, long after StartGameSuccess. It never changes a record.
//
//     UINotiOperation::UINotiOperation()
//         : UINoti([] { return HatIsReady(); }, {evtClickHat, evtReadyHat}) {}
#include <functional>
#include <vector>

#include "app/hud/moment.h"
#include "platform/drawing/visual.h"

class UINoti : public Component {
  public:
    explicit UINoti(std::function<bool()> lit = {}, std::vector<Moment> looks = {})
        : lit(std::move(lit)), looks(std::move(looks)) {}

    std::vector<Callback<bool>> OnChange;  // told at every look, changed or not
    bool IsNoti = false;
    bool IsEnable = true;  // false: only its events make it look
    Ref<Object> content;   // shown while it is lit; by default a mark at the upper right corner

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

// Lights the mark on an object, which is made when it is first needed.
void ShowMark(Ref<Object>& content, Object& on, bool lit);
