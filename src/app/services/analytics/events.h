/*
 * Declares each analytics event as a plain record. IEventData takes the type's name as the event's
 * name and each described member as a parameter under the member's own name, so renaming either
 * changes what analytics receive. Senders fill the records by position, so the order of members
 * matters as well.
 */
#pragma once
// What analytics are told, under exactly these names. Levels are a zone and its level: 3_12, in lessons 3.12.
#include <string>

#include "platform/describe.h"

namespace FirebaseTracking {
// --- Ads.
struct ads_click {
    std::string source;  // the placement, here and below
};
MEMBERS(ads_click, source)
struct ads_reward {
    std::string source;
};
MEMBERS(ads_reward, source)
struct ad_impression {
    std::string ad_platform, ad_source, ad_unit_name, ad_format, ad_placement, currency;
    float value;
};
MEMBERS(ad_impression, ad_platform, ad_source, ad_unit_name, ad_format, ad_placement, currency, value)

// --- What comes and goes.
struct Resource {
    // For currencies, item_name is the name of the enum value and item_id its number as text;
    // source and source_id say where it came from or went.
    std::string item_category, item_name, item_id, source, source_id;
    // Both are rounded up to whole numbers by the listener; remaining_value is the balance when
    // the event is built.
    int value, remaining_value;
};
MEMBERS(Resource, item_category, item_name, item_id, source, source_id, value, remaining_value)
struct buy_resource : Resource {};
// The empty type is needed because its name becomes the event's name; the members come from
// Resource.
MEMBERS_OF(buy_resource, Resource)
struct earn_resource : Resource {};
MEMBERS_OF(earn_resource, Resource)
struct spend_resource : Resource {
    // Follows the members of Resource, so it is given after them when the record is filled.
    std::string event_universe;
};
MEMBERS_OF(spend_resource, Resource, event_universe)
struct in_app_purchase {
    std::string product_id;
};
MEMBERS(in_app_purchase, product_id)
struct open_special {
    int id_special;
    std::string source, source_id;
    // The number of cards, then the milestone star and the star that the record holds for this
    // card when the event is sent.
    int value, milestone, star;
};
MEMBERS(open_special, id_special, source, source_id, value, milestone, star)

// --- How far players come.
struct start_level {
    std::string level;
};
MEMBERS(start_level, level)
struct level_period {
    // The time is a text here, but a number in play_minigame_merge.
    std::string level, engagement_msec;
};
MEMBERS(level_period, level, engagement_msec)
struct start_tutorial {
    std::string tutorial_name, level;
};
MEMBERS(start_tutorial, tutorial_name, level)
struct complete_tutorial {
    std::string tutorial_name, level;
};
MEMBERS(complete_tutorial, tutorial_name, level)
struct complete_tutorial_special {
    int id_special;
};
MEMBERS(complete_tutorial_special, id_special)
struct play_minigame_merge {
    int engagement_msec;
    std::string ga_session_id;
};
MEMBERS(play_minigame_merge, engagement_msec, ga_session_id)

// --- Events. Milestones and days count from 1.
struct map_universe {
    std::string name, level;
};
MEMBERS(map_universe, name, level)
struct end_event_universe {
    std::string universe, map, id_star;
};
MEMBERS(end_event_universe, universe, map, id_star)
struct thanksgiving {
    std::string thanksgiving_event;
};
MEMBERS(thanksgiving, thanksgiving_event)
struct holly_jolly_reward {
    // The parameter is sent with this very spelling, as in valentine_reward; the later rewards
    // send reward_milestone.
    int reward_milstone;
};
MEMBERS(holly_jolly_reward, reward_milstone)
struct valentine_reward {
    int reward_milstone;
};
MEMBERS(valentine_reward, reward_milstone)
struct easter_reward {
    int reward_milestone;
};
MEMBERS(easter_reward, reward_milestone)
struct happy_easter {
    int day;
};
MEMBERS(happy_easter, day)
struct easter_egg_reward {
    int digging_milestone;
};
MEMBERS(easter_egg_reward, digging_milestone)
struct summer_reward {
    int reward_milestone;
};
MEMBERS(summer_reward, reward_milestone)
struct happy_summer {
    int day;
};
MEMBERS(happy_summer, day)
struct summer_sand_reward {
    int digging_milestone;
};
MEMBERS(summer_sand_reward, digging_milestone)
}  // namespace FirebaseTracking
