#pragma once

// Lives two seasons from each of so many seeds as a good, a fair and a bad player, and as a fair one who neither trains
// nor buys; prints how often they win and what new levels cost. False when a swipe, or training and gear, don't pay.
bool CheckBalance(int seeds);
