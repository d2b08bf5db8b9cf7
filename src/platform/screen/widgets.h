#pragma once
// Screens from little data. A component says what it shows and which of its operations can be tapped; all of
// it is made, named, arranged and bound by itself. Everything stands in the order in which it is declared:
//
//     class UIItemDay : public Cell<DayEntity> {       // icon and two short texts make a tile
//       public:
//         SHOWS(Image, imgIcon)
//         SHOWS(Text, txtDay, txtAmount)
//         void Set(const DayEntity& day) override;     // fills the cell with its row
//     };
//
//     class UIDaily : public Screen {
//       public:
//         SHOWS(Text, txtTitle, txtCountdown, txtHint)   // Shown<Text> txtTitle ... used like a Ref<Text>
//         SHOWS(Rows<UIItemDay>, listDays)               // listDays->Set(days)
//         SHOWS(ProgressBar, barMonth)
//         SHOWS(Object, objNone)                         // a group or mark: objNone->SetActive(false)
//         SHOWS(UICurrency, price)                       // any other Panel
//         TAPS(Claim, ClaimAd)                           // declares void Claim() ... and ClaimButton ...
//         TAPS_ALSO(Show)                                // those that are declared elsewhere
//     };
//
// Bases declare their own. Whoever derives may make a part of another kind, or a list with other cells:
// SHOWS_AS(UIEasterDay, listDays). A declared Button is bound to the operation of its name: btnClaim or
// buttonClaim to Claim or OnClickClaim, btnMap to OpenMap when no other ends so; an operation without a
// button gets one of its own, called like it. ClaimButton is the button that runs Claim, wherever the layout
// file puts it. Click or OnClick of a cell is a tap on the whole cell. Tests find all of them by these names.
//
// content/views/UIDaily.yaml may say more, all of it optional; texts are terms:
//
//     width: 1020                             # and margin, and the most height that it takes
//     title: Daily Reward                     # else txtTitle or txtName, else the words of the type's name
//     rows: [txtHint, [imgLeft, imgRight], listDays]  # first these, in this order; some side by side
//     txtHint: Come back every day for more!
//     txtNews: {text: Now with more pizza, as: Countdown, size: 32}  # a Sort of widget.h
//     btnClaim: {label: Claim, icon: Currency/Diamond, paint: green, tap: Claim}
//     listDays: {columns: 4, bare: yes}       # bare: tiles without a ground in common
//     objNone: {hidden: yes, holds: [txtEmpty, btnShop]}   # switched on and off together
//
// What is not declared is made: txt..., img..., btn..., obj.... A screen of its own design gives places, from
// the upper left corner, and what is not named still finds its own:
//
//     window: none
//     btnShop: {at: [1012, 228], box: [116, 116], shape: round, icon: "🛍️"}
//
// A mark's name tells what a cell is like while it is shown: objTick, objLock, objSelect, objSpecial. In a
// cell, price or txtPrice stands on its button. The rules of arrangement are in arrange.cpp.
#include "platform/screen/panel.h"
#include "platform/screen/rows.h"
#include "platform/screen/scroll.h"
