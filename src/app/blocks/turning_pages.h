#pragma once
// A page for each row, like the cells of Rows. The pages turn by themselves until the player does it.
#include "platform/screen/widgets.h"
#include "platform/world/routine.h"

class TurningCarousel : public Carousel {
  protected:
    void OnEnable() override;
    void OnDisable() override { turning.Kill(); }
    void Touched(bool down) override;

  private:
    void OnSelectionChange(int page);
    Routine AutoScroll();
    RoutineHandle turning;
};

template <class C>
class TurningPages : public TurningCarousel {
  public:
    void Set(const std::vector<typename C::Row>& rows) {
        while (cards.size() < rows.size()) cards.emplace_back(AddPage<C>());
        for (size_t i = 0; i < cards.size(); i++) {
            cards[i]->SetActive(i < rows.size());
            if (i < rows.size()) cards[i]->Set(rows[i]);
        }
        Collect();
    }

  private:
    std::vector<Ref<C>> cards;
};
