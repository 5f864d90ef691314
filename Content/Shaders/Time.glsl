// For all that moves by itself. What goes whole rounds in an hour doesn't jump when the next one begins.
uniform float _PartOfHour; // that has passed, 0..1
const float Round = 6.2831853;
