#pragma once
// One mark for several badges: lit while any of them is.
#include <algorithm>

#include "app/hud/ui_noti.h"

class UINotiLink : public Component {
  public:
    Ref<Object> content;
    std::vector<Ref<UINoti>> childs;  // given before it is created

  protected:
    void OnCreate() override {
        for (auto& child : childs) child->OnChange.push_back({this, &UINotiLink::UpdateNoti});
    }
    void OnEnable() override {
        for (auto& child : childs)
            if (child) child->UpdateNoti();
    }

  private:
    void UpdateNoti(bool isNoti) {
        const bool any = std::ranges::any_of(childs, [](auto& child) { return child && child->IsNoti; });
        if (isNoti == lit || (!isNoti && any)) return;
        lit = isNoti;
        ShowMark(content, Host(), lit);
    }
    bool lit = false;
};
