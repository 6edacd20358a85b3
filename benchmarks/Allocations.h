#pragma once

// How often this program took memory so far.
long Allocations();
