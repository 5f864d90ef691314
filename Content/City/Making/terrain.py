"""Land with hills and hollows, on a grid whose lines lie close together where one comes near."""
import bisect

from scene import Group
from shapes import Mesh


class Terrain:
    def __init__(self, xs, zs, height):
        """height: how high the land lies at x, z."""
        self.xs, self.zs = list(xs), list(zs)
        self.heights = [[round(height(x, z), 2) for x in xs] for z in zs]

    def ground(self, x, z):
        """Where the land really is: its triangles run straight between the points of the grid."""
        i = max(0, min(bisect.bisect(self.xs, x) - 1, len(self.xs) - 2))
        j = max(0, min(bisect.bisect(self.zs, z) - 1, len(self.zs) - 2))
        u, v = (x - self.xs[i]) / (self.xs[i + 1] - self.xs[i]), (z - self.zs[j]) / (self.zs[j + 1] - self.zs[j])
        a, b, c, d = self.heights[j][i], self.heights[j][i + 1], self.heights[j + 1][i], self.heights[j + 1][i + 1]
        return a + (b - a) * u + (d - b) * v if u > v else a + (d - c) * u + (c - a) * v

    def mesh(self, colour, surface=None):
        """colour: of the land at x, z, which lies so high."""
        heights = [up for row in self.heights for up in row]
        places = [(x, z) for z in self.zs for x in self.xs]
        colours = [colour(x, z, up) for (x, z), up in zip(places, heights)]
        palette = sorted(set(colours))
        mesh = Mesh()
        mesh.add(
            "Terrain", [1, 1, 1], [0, 0, 0], "#ffffff", xs=self.xs, zs=self.zs, heights=heights, palette=palette,
            colours=[palette.index(tone) for tone in colours], surface=surface,
        )
        return mesh

    def lay(self, location, scene, colour, kind):
        """kind: what feet sound like at x, z, where it lies so high: a file of City/Ground. Nobody falls off the edge."""
        thing = Group("Land", layer="Terrain")
        points = [[x, up, z] for z, row in zip(self.zs, self.heights) for x, up in zip(self.xs, row)]
        kinds, row = {}, len(self.xs)
        for j in range(len(self.zs) - 1):
            for i in range(row - 1):
                a = j * row + i
                x, up, z = (sum(points[corner][axis] for corner in (a, a + row + 1)) / 2 for axis in range(3))
                kinds.setdefault(kind(x, z, up), []).extend([a, a + row + 1, a + 1, a, a + row, a + row + 1])
        mesh = self.mesh(colour, surface="Grass" if "Grass" in kinds else None)
        thing.component("MeshRenderer", mesh=location.save_mesh("Land", mesh), materials=["/City/Land"])
        for ground, triangles in kinds.items():
            corners = sorted(set(triangles))
            place = {corner: i for i, corner in enumerate(corners)}
            thing.component("MeshCollider", points=[points[corner] for corner in corners],
                            triangles=[place[corner] for corner in triangles], material=f"/City/Ground/{ground}")
        scene.append(thing)

        west, east, south, north = self.xs[0], self.xs[-1], self.zs[0], self.zs[-1]
        ends = Group("Ends", layer="Ends")  # higher than anybody has the patience to fly: from outside no way leads back
        for x in (west, east):
            ends.collider([20, 6000, north - south], [x, 2800, (south + north) / 2], ground="Air")
        for z in (south, north):
            ends.collider([east - west, 6000, 20], [(west + east) / 2, 2800, z], ground="Air")
        scene.append(ends)
