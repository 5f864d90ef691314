"""The metro: its entrances in the streets, and the platform and the train that its cutscenes show."""
from plan import *
from scene import Group, write_template
from shapes import Mesh, darker, lighter

BLUE, CREAM, STEEL = "#2f7f9f", "#f4ecd8", "#59616e"

# x, z and direction of each entrance, and the name over it.
STATIONS = [
    ("Beach", -163.6, -128, 90),
    ("Park", 96, -35, 0),
    ("City Hall", 44, 76, 0),
    ("Works", 135, -96, 90),
]

LETTERS = {
    "A": "010 101 111 101 101",
    "B": "110 101 110 101 110",
    "C": "111 100 100 100 111",
    "E": "111 100 110 100 111",
    "H": "101 101 111 101 101",
    "I": "1 1 1 1 1",
    "K": "1001 1010 1100 1010 1001",
    "L": "100 100 100 100 111",
    "M": "10001 11011 10101 10001 10001",
    "O": "111 101 101 101 111",
    "P": "111 101 111 100 100",
    "R": "110 101 110 101 101",
    "S": "111 100 111 001 111",
    "T": "111 010 010 010 010",
    "W": "10001 10001 10101 11011 10001",
    "Y": "101 101 111 010 010",
    " ": "00 00 00 00 00",
}


def write_word(mesh, word, size, at, colour):
    """Letters of small squares, to be read from -z. `at` is the middle of the lower edge."""
    middle, bottom, z = at
    rows = [LETTERS[letter].split() for letter in word.upper()]
    width = sum(len(letter[0]) + 1 for letter in rows) - 1
    left = middle - width * size / 2
    for letter in rows:
        for row, dots in enumerate(letter):
            for column, dot in enumerate(dots):
                if dot == "1":
                    mesh.panel(size, size, [left + (column + 0.5) * size, bottom + (4 - row) * size, z], colour, surface="Lamp")
        left += (len(letter[0]) + 1) * size


def entrance():
    """A pavilion of glass, open to -z."""
    mesh = Mesh()
    mesh.box([6.6, 0.12, 6.0], [0, 0, 0], "#cfc6b4", surface="Tiles")
    for x in (-3, 3):
        mesh.box([0.16, 3.2, 5.2], [x, 0.12, 0.2], "#9fc4cf", surface="Glass")
        for z in (-2.4, 0.2, 2.8):
            mesh.box([0.26, 3.2, 0.26], [x, 0.12, z], STEEL, bevel=0.03)
    mesh.box([6.1, 3.2, 0.3], [0, 0.12, 2.75], CREAM)
    mesh.box([6.1, 0.5, 0.1], [0, 0.12, 2.56], BLUE)
    # The doors of the lifts.
    for x in (-1.6, 1.6):
        mesh.box([1.9, 2.4, 0.12], [x, 0.12, 2.56], STEEL)
        for half in (-0.42, 0.42):
            mesh.box([0.8, 2.25, 0.1], [x + half, 0.12, 2.5], "#b9c2c8", surface="Metal")
        mesh.panel(0.5, 0.16, [x, 2.62, 2.48], "#ffc860", surface="Lamp")
    mesh.box([7.2, 0.3, 6.6], [0, 3.32, 0], BLUE, bevel=0.1)
    mesh.box([6.6, 0.16, 6.0], [0, 3.62, 0], lighter(BLUE), bevel=0.06)
    for x in (-1.5, 1.5):
        mesh.box([1.0, 0.04, 3.6], [x, 3.28, 0.2], "#fff2d0", surface="Lamp")
    # The sign over the way in, and one to be seen from afar.
    mesh.box([5.4, 0.95, 0.2], [0, 3.3, -3.36], darker(BLUE, 0.3), bevel=0.04)
    mesh.cylinder([0.16, 4.6, 0.16], [3.9, 0, -3.0], STEEL, sides=8)
    mesh.cylinder([1.3, 0.22, 1.3], [3.9, 5.0, -2.89], BLUE, sides=24, turn=[-90, 0, 0])
    write_word(mesh, "M", 0.15, [3.9, 4.63, -3.13], "#fff8e8")
    return mesh


def save_entrance():
    station = Group("MetroStation").component("MeshRenderer", mesh=save_mesh("MetroEntrance", entrance()))
    station.component("MetroStation", exitPoint="./Exit", enterToStationBounds="./Inside")
    station.collider([6.6, 0.12, 6.0], [0, 0.06, 0])
    for x in (-3, 3):
        station.collider([0.26, 3.3, 5.5], [x, 1.65, 0.2])
    station.collider([6.2, 3.3, 0.5], [0, 1.65, 2.75])
    station.collider([7.2, 0.46, 6.6], [0, 3.55, 0])
    station.collider([0.16, 4.6, 0.16], [3.9, 2.3, -3.0])
    station.add(Group("Inside").component("EnterMetroStationBounds", center=[0, 1.6, 1.0], size=[5.4, 3.2, 3.0]))
    station.add(Group("Exit", (0, 0.05, -5.0), 180))
    write_template(f"{CONTENT}/City/MetroStation.json", station)


def stations(scene):
    save_entrance()
    group = Group("Metro")
    for name, x, z, yaw in STATIONS:
        key = name.replace(" ", "")
        sign = Mesh()
        write_word(sign, name, 0.12, [0, 3.48, -3.48], "#fff8e8")
        station = Group(key, (x, KERB + 0.06, z), yaw, template="/City/MetroStation", MetroStation={"stationName": "Station/" + key})
        station.add(Group("Name").component("MeshRenderer", mesh=save_mesh(f"MetroName{key}", sign)))
        group.add(station)
        light.lamp(x, z, 9, 0.9, "#ffe6b8")
    scene.append(group.component("MetroStationsHelper", metroStations=[f"./{child['name']}" for child in group["children"]]))
    save_mesh("MetroPlatform", platform())
    save_mesh("MetroStairs", escalator())
    for name, make in (("MetroCar", car), ("MetroDoor", door)):
        body, panes = make()
        save_mesh(name, body)
        save_mesh(name + "Glass", panes)


def platform():
    """The hall: one waits at x < 0, the train runs along z at x > 0."""
    mesh, wall, tile = Mesh(), "#fdf4e0", "#b7aa94"
    mesh.box([5.4, 1.4, 72], [-2.7, -1.4, 0], tile, surface="Tiles")
    mesh.box([0.5, 0.04, 72], [-0.45, 0, 0], "#f0c850")
    mesh.box([4.4, 0.2, 160], [2.2, -1.4, 0], "#55504c")
    for x in (1.0, 2.5):
        mesh.box([0.12, 0.14, 160], [x, -1.2, 0], "#9a9690", surface="Metal")
    mesh.box([2, 6.2, 72], [-6.3, 0, 0], wall)
    mesh.box([2, 7.6, 72], [5.3, -1.4, 0], wall)
    mesh.box([0.1, 0.7, 72], [-5.26, 1.9, 0], BLUE)
    mesh.box([0.1, 0.7, 72], [4.26, 1.9, 0], BLUE)
    mesh.box([14, 1.6, 72], [-0.5, 4.6, 0], "#fffaf0")
    for x in (-3.2, 1.8):
        mesh.box([0.35, 0.08, 3.4], [x, 4.5, -32], "#fff4d8", surface="Lamp", repeat=[1, 1, 13], step=[0, 0, 5.3])
    # Pictures on both walls.
    colours = ["#e8a05c", "#6fb3a8", "#d8705c", "#e8c860", "#8f9fd0"]
    for i in range(9):
        z = -28 + i * 7
        mesh.box([0.08, 1.5, 2.2], [4.25, 0.1, z], darker(wall, 0.35))
        mesh.box([0.1, 1.3, 2.0], [4.22, 0.2, z], colours[i % 5])
        mesh.box([0.1, 0.5, 0.8], [4.18, 0.4, z + 0.4], lighter(colours[(i + 2) % 5]))
    for z in (-22, -8, 6, 20):
        mesh.cylinder([0.6, 4.6, 0.6], [-4.3, 0, z], BLUE, sides=12)
        mesh.box([0.5, 0.08, 2.4], [-4.7, 0.45, z + 5], WOODEN)
        for end in (-0.9, 0.9):
            mesh.box([0.4, 0.45, 0.1], [-4.7, 0, z + 5 + end], STEEL)
    # The tunnel goes on into the dark.
    for side in (-1, 1):
        z = side * 58
        mesh.box([0.4, 6.4, 44], [-0.3, -1.4, z], "#2c2a2e")
        mesh.box([0.4, 6.4, 44], [4.5, -1.4, z], "#2c2a2e")
        mesh.box([5, 0.4, 44], [2.1, 4.0, z], "#242226")
        mesh.box([5.2, 6.2, 0.4], [-2.9, 0, side * 36], wall)
        mesh.box([5, 6.4, 0.4], [2.1, -1.4, side * 80], "#101014")
    return mesh


WOODEN = "#b9814f"


def escalator():
    """From the lower end at the origin up along z, 30 degrees steep."""
    mesh, wall = Mesh(), "#fdf4e0"
    length, rise = 16.0, 9.24
    steps = 40
    mesh.box([1.3, 0.3, 0.42], [0, -0.3, 0], "#6a7078", surface="Metal", repeat=[1, 1, 1])
    for i in range(steps):
        mesh.box([1.3, 0.3, 0.42], [0, rise * i / steps - 0.3, length * i / steps], "#7b828a" if i % 2 else "#6a7078")
    slope, tilt = (length**2 + rise**2) ** 0.5, -30

    def along(size, side, up, colour, **more):
        """Something that runs up beside the steps."""
        mesh.box([size[0], size[1], slope + 2], [side, rise / 2 + up, length / 2], colour, turn=[tilt, 0, 0], **more)

    for side in (-0.72, 0.72):
        along([0.16, 0.9], side, -0.1, "#c9d0d4")
        along([0.2, 0.08], side, 0.85, "#26262c")
    along([1.5, 0.1], -1.6, -0.35, "#b7aa94")
    along([1.5, 0.1], 1.6, -0.35, "#b7aa94")
    along([1.5, 5.6], -3.0, -0.6, wall)  # thick enough to keep the sun out
    along([1.5, 5.6], 3.0, -0.6, wall)
    along([0.06, 0.5], -2.22, 1.2, BLUE)
    along([0.06, 0.5], 2.22, 1.2, BLUE)
    along([8, 1.5], 0, 3.6, "#fffaf0")
    for i in range(7):
        up, z = rise * (i + 0.5) / 7, length * (i + 0.5) / 7
        mesh.box([0.9, 0.06, 0.35], [0, up + 3.5, z], "#fff4d8", surface="Lamp", turn=[tilt, 0, 0])
        for side, colour in ((-2.2, "#e8a05c"), (2.2, "#6fb3a8")):
            mesh.box([0.08, 1.0, 0.75], [side, up + 0.55, z], colour if i % 2 else "#d8705c", turn=[-20, 0, 0])
    # Daylight above, the glow of the hall below.
    mesh.box([9, 9, 0.2], [0, rise - 3, length + 1.6], "#eaf6ff", surface="Lamp")
    mesh.box([5, 0.3, 3], [0, rise - 0.35, length + 1.2], "#b7aa94", surface="Tiles")
    mesh.box([5, 0.3, 5], [0, -0.35, -2.2], "#b7aa94", surface="Tiles")
    mesh.box([5, 5, 0.2], [0, -0.5, -4.7], "#f2d9a4", surface="Lamp")
    for side in (-3, 3):
        mesh.box([1.5, 5, 5], [side, -0.5, -2.2], wall)
    mesh.box([8, 1.5, 5], [0, 3.3, -2.2], "#fffaf0")
    return mesh


DOORS = (-4.2, 4.2)  # along the car, from its middle


def car():
    """16 m long, its floor at the height of the platform, its doors on the side of -x. Stands around x = 1.75."""
    mesh, panes = Mesh(), Mesh()
    length, left, right = 15.6, 0.3, 3.2
    middle, width = (left + right) / 2, right - left
    mesh.box([width - 0.3, 0.9, length - 1], [middle, -1.1, 0], "#33363e")
    mesh.box([width, 0.12, length], [middle, -0.12, 0], "#8c8478")
    mesh.box([width, 0.35, length], [middle, 2.55, 0], CREAM, bevel=0.12)
    mesh.box([width - 0.8, 0.1, length - 0.6], [middle, 2.5, 0], "#fff2d0", surface="Lamp")

    def side_wall(x, start, end):
        z, long = (start + end) / 2, end - start
        mesh.box([0.1, 0.95, long], [x, 0, z], CREAM)
        mesh.box([0.13, 0.22, long + 0.03], [x, 0.3, z], "#e07a48")
        panes.box([0.04, 0.95, long], [x, 0.95, z], "#a8c8d8")
        for place in (start + 0.08, z, end - 0.08):
            mesh.box([0.09, 0.95, 0.16], [x, 0.95, place], CREAM)
        mesh.box([0.1, 0.7, long], [x, 1.9, z], CREAM)

    half = length / 2
    side_wall(right - 0.05, -half, half)
    edges = [-half] + [edge for door_at in DOORS for edge in (door_at - 0.75, door_at + 0.75)] + [half]
    for start, end in zip(edges[::2], edges[1::2]):
        side_wall(left + 0.05, start, end)
    for door_at in DOORS:
        mesh.box([0.1, 0.5, 1.5], [left + 0.05, 2.15, door_at], CREAM)
    for end in (-1, 1):
        mesh.box([width, 0.95, 0.12], [middle, 0, end * half], CREAM)
        mesh.box([width + 0.03, 0.22, 0.15], [middle, 0.3, end * half], "#e07a48")
        mesh.box([width, 0.95, 0.06], [middle, 0.95, end * half], "#32485a", surface="Glass")
        mesh.box([width, 0.7, 0.12], [middle, 1.9, end * half], CREAM)
        for x in (left + 0.5, right - 0.5):
            mesh.ball([0.32, 0.32, 0.12], [x, 0.55, end * (half + 0.06)], "#fff6d0", sides=8, surface="Lamp")
    # Seats and poles.
    for z in (-6.6, -1.6, 1.6, 6.6):
        mesh.box([0.5, 0.45, 1.7], [right - 0.4, 0, z], BLUE, bevel=0.06)
        mesh.box([0.14, 0.6, 1.7], [right - 0.2, 0.45, z], BLUE, bevel=0.04)
    for z in DOORS:
        mesh.cylinder([0.06, 2.5, 0.06], [middle + 0.2, 0, z + 0.9], "#f0c850", sides=6)
    return mesh, panes


def door():
    """One leaf, closed at its place."""
    mesh, panes = Mesh(), Mesh()
    mesh.box([0.08, 0.95, 0.74], [0, 0, 0], lighter(CREAM))
    mesh.box([0.1, 0.22, 0.76], [0, 0.3, 0], "#e07a48")
    panes.box([0.04, 0.95, 0.6], [0, 0.95, 0], "#a8c8d8")
    mesh.box([0.08, 0.25, 0.74], [0, 1.9, 0], lighter(CREAM))
    for z in (-0.33, 0.33):
        mesh.box([0.08, 0.95, 0.08], [0, 0.95, z], lighter(CREAM))
    return mesh, panes
