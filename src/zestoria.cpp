/*
 * Puts the game together and starts it. Load reads the content, lets every feature add its part,
 * and fills the vendor slots with local services; Start then runs the program on what was
 * gathered. The program asks for its scenes by name, through a function given to it here.
 */
#include "zestoria.h"

#include "app/boot/program.h"
#include "app/services/analytics/firebase_tracking_listener.h"
#include "app/services/servers.h"
#include "features/accounts/accounts.h"
#include "features/board/board.h"
#include "features/developer/developer.h"
#include "features/events/events.h"
#include "features/guests/guests.h"
#include "features/rewards/rewards.h"
#include "features/rookie/rookie.h"
#include "features/settings/settings.h"
#include "features/shop/shop.h"
#include "features/specials/specials.h"
#include "features/universe/universe.h"
#include "platform/devices/vendors.h"
#include "progress/progression.h"
#include "restaurant/scenery/zone_scene.h"
#include "stand_ins/local_ads.h"
#include "stand_ins/local_analytics.h"
#include "stand_ins/local_notifications.h"
#include "stand_ins/local_remote_values.h"
#include "stand_ins/local_sign_in.h"
#include "stand_ins/local_store.h"
#include "stand_ins/local_updates.h"
#include "tutorial/tutorial_manager.h"

void Zestoria::Load() {
    Program::LoadContent();
    ZoneScene::Load();
    // What each feature brings, be it a window, a button with its badge, or a service, is said by one
    // function in its own folder.
    OfferEvents();  // the calendar turns before anybody looks at it
    OfferUniverses();
    OfferProgression();
    OfferSettings();
    OfferRewards();
    OfferSpecials();
    OfferGuests();
    OfferShop();
    OfferBoard();
    OfferRookie();
    OfferAccounts();
    OfferDeveloper();
    Vendors::Get().Ads = std::make_shared<LocalAds>();
    Vendors::Get().Store = std::make_shared<LocalStore>();
    Vendors::Get().SignIn = std::make_shared<LocalSignIn>();
    Vendors::Get().Notifications = std::make_shared<LocalNotifications>();
    // These two are set only when there is something configured for them. Otherwise the slot is
    // left as it was, so whoever uses it must be ready to find it empty.
    if (!Servers::Get().Values.empty())
        Vendors::Get().RemoteValues = std::make_shared<LocalRemoteValues>(Servers::Get().Values);
    if (!Servers::Get().Updates.empty())
        Vendors::Get().Updates = std::make_shared<LocalUpdates>(Servers::Get().Updates);
    LocalAnalytics::Offer();
    OfferAnalytics();
}

void Zestoria::Start() {
    Program::Start([](const std::string& name) {
        // Boards are asked first, so a board wins over a zone of the same name, and a zone is
        // looked for only when no board answers. The result is moved out, because choosing between
        // the two would otherwise copy it.
        auto board = FindBoard(name);
        return board ? std::move(board) : ZoneScene::Find(name);
    });
    TutorialManager::S();  // before anybody registers a lesson
}
