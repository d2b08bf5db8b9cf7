/*
 * Shows the level of the wooden chest as text and as a bar, both taken from WoodenChest whenever
 * Set is called. A tap opens the window with its chances.
 */
#include "features/rewards/ui_fill_chest_wooden.h"

#include "app/blocks/wooden_chest.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "features/rewards/ui_infor_chest.h"

void UIFillChestWooden::Set() {
    txtLevel->Set(WoodenChest::Level());
    WoodenChest::ShowLevel(*fill);
}

// The bar has a plate of its own, so that nothing behind it shines through.
void UIFillChestWooden::Draw(Painter& painter) {
    // The size is read just below, so an arrangement still due is made up first.
    if (Unarranged()) Arrange();
    const Vec2 size = Host().Size;
    painter.Fill({0, 2}, Theme::MediumShadow(Shape::Box(size, size.y / 2, Color::Hex(0x2A1710))));
    painter.Fill({}, Shape::Box(size, size.y / 2, Color::Hex(0x6A3F28), Color::Hex(0x4A2A1A))
                         .WithBorder(5, Color::Hex(0xE3A468)));
}

void UIFillChestWooden::ShowPopupInfor() {
    MainGameScene::S()->Show<UIInforChestWooden>();
}
