#pragma once
// Badges tell that something behind a button, a tab or an icon can be claimed or done. Each stands on what it
// marks and decides for itself: whenever it is switched on, and when one of its own events arrives. It never
// changes a record.
//
//     class UINotiOperation : public UINoti {
//       protected:
//         void OnCreate() override { evtReadyHat.AddListener({this, &UINoti::UpdateNoti}); }
//         bool HasNoti() override { return ...; }
//     };
#include <vector>

#include "platform/drawing/visual.h"

class UINoti : public Component {
  public:
    std::vector<Callback<bool>> OnChange;  // told at every look, changed or not
    bool IsNoti = false;
    bool IsEnable = true;  // false: only its events make it look
    Ref<Object> content;   // shown while it is lit; by default a mark at the upper right corner

    void UpdateNoti();
    void Light();  // for events that can light it but never put it out

  protected:
    virtual bool HasNoti() = 0;
    void OnEnable() override;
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
