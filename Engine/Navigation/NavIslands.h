#pragma once

class dtNavMesh;

// Closes all parts of a mesh from which one gets to less than so many square metres. Nobody finds them any more, so
// whoever strays there is led back to where he can go on.
void CloseIslands(dtNavMesh& mesh, float smallestArea);
