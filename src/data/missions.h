// The 50 small goals of the mission panels: five pages of ten. The tenth of each page counts the others.
#pragma once

#include <array>

struct PanelMission {
    short item, count, goal; // items 530, 532 and 533 are stones, tickets and guild coins
};
extern const std::array<PanelMission, 50> panelMissionData;
