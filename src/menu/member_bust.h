// The portrait of the member that a screen shows, and the faces beside it by which one turns to the others.
#pragma once

#include "state/game.h"

constexpr int first_face_key = 20; // soft keys of the faces

void show_member(gameSystem& game, int place); // in the formation; loads the portrait
void release_member_bust(gameSystem& game);
void draw_member_bust(gameSystem& game);
void draw_member_faces(gameSystem& game, bool with_keys);
void draw_member_page(gameSystem& game, bool with_keys); // both, and the window for what the screen tells
bool step_member(gameSystem& game); // a face was tapped, or the pad's button pressed
