#pragma once
// How windows are opened from everywhere. To open one, include its topic's requests, never the window:
//
//     #include "app/screens/requests/shop.h"
//     MainGameScene::S()->Show<UIShop>({ShopStatus::Gem});
//
// A new window takes three things:
//
//   1. What it must be told, in the header of its topic in this folder. This also declares the window. The
//      braces stay empty when there is nothing to tell; if only its own feature opens it, it needs none:
//
//          template <>
//          struct Request<class UIShop> {
//              ShopStatus Page;
//          };
//
//   2. The window itself, in the folder of its feature. It finds what it was told in `Asked`; see ui_view.h:
//
//          class UIShop : public UIView, public IPopup {
//            public:
//              SHOWS(Text, txtTitle)
//              Request<UIShop> Asked;
//
//            protected:
//              void Fill() override;  // txtTitle->SetTerm(Asked.Page == ShopStatus::Gem ? ...
//          };
//
//   3. A line in the function with which its feature plugs in (they are called in zestoria.cpp):
//
//          MainGameScene::Offer<UIShop>();
//
// Windows that are alike, but for an event or a slot, are one with several names: see Named in ui_view.h.
template <class V>
struct Request;
