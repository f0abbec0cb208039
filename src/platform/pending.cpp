/*
 * Gives the news and sharing calls bodies that do nothing.
 */
#include "platform/platform.h"

void news_window_ctrl(gameSystem&) {}
void news_window_release(gameSystem&) {}
void twitter_req(gameSystem&, int) {}
void twitter_ctrl(gameSystem&) {}
void twitter_draw(gameSystem&) {}
