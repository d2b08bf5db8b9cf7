/*
 * Shows a waiting window from the moment a purchase is sent to the store until an answer about
 * that product comes or 60 seconds pass. Each of these endings goes through Stop, which forgets
 * the product, so a late answer closes nothing.
 */
#include "app/services/purchases/purchase_waiting.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"

void PurchaseWaiting::OnCreate() {
    auto* service = GetService<IPurchaseService>();
    if (!service) return;
    service->PurchaseProcessing.AddListener({this, &PurchaseWaiting::OnProcessing});
    service->PurchaseDeferred.AddListener({this, &PurchaseWaiting::OnDeferred});
    service->PurchaseFailed.AddListener({this, &PurchaseWaiting::OnFailed});
    service->PurchaseCompleted.AddListener({this, &PurchaseWaiting::OnCompleted});
}

void PurchaseWaiting::OnProcessing(const PurchaseProcess& order) {
    product = order.ProductId;
    MainGameScene::S()->Show<UIWaitting>();
    // A new purchase gets its full minute; the old routine would close its window too early.
    patience.Kill();
    patience = Routines::StartFor(this, LosePatience(), Segment::Real);
}

void PurchaseWaiting::OnDeferred(const PurchaseProcess& order) {
    // The window closes for its own product alone, but the message appears for any, even long
    // after the wait.
    if (order.ProductId == product) Stop();
    Toast("It is yours as soon as it is paid.");
}

void PurchaseWaiting::OnFailed(const PurchaseError& error) {
    if (error.ProductId == product) Stop();
    Toast("Purchase Failed");
}

void PurchaseWaiting::OnCompleted(const PurchaseComplete& paid) {
    if (paid.ProductId == product) Stop();
}

void PurchaseWaiting::Stop() {
    product.clear();
    patience.Kill();
    MainGameScene::S()->Hide<UIWaitting>();
}

Routine PurchaseWaiting::LosePatience() {
    co_yield Seconds(60);
    Stop();
}
