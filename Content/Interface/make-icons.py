#!/usr/bin/env python3
"""Draws the icons of the interface: white shapes of 96 x 96 pixels, coloured by the layouts that show them."""
from shapes import (arc, both, box, circle, coverage, either, line, mirrored, moved, path, polygon, ring, star, turned,
                    without, write)

W = 9  # a stroke


def arrow(x, y, size):
    """Points to the right."""
    return path([(x - size / 2, y - size), (x + size / 2, y), (x - size / 2, y + size)], W + 2)


def person(x, y, size):
    return either(circle(x, y - size * 0.55, size * 0.36),
                  both(circle(x, y + size * 0.75, size * 0.8), box(x, y + size * 0.35, size * 2, size * 0.9)))


def wheel(x, y):
    return without(circle(x, y, 10), circle(x, y, 4))


def face(smile):
    """From -1, unhappy, to 1."""
    mouth = [(30 + 6 * i, 64 + smile * 11 * (1 - ((i - 3) / 3) ** 2) - smile * 4) for i in range(7)]
    return without(circle(48, 48, 38), circle(35, 38, 6), circle(61, 38, 6), path(mouth, 7))


heart = either(turned(box(48, 48, 38, 38), 45, 48, 48), circle(34.5, 34.5, 19), circle(61.5, 34.5, 19))
shield = both(polygon([(48, 10), (80, 21), (80, 50), (48, 88), (16, 50), (16, 21)], 2), circle(48, 38, 50))
speaker = polygon([(14, 38), (28, 38), (46, 22), (46, 74), (28, 58), (14, 58)], 3)
phone = either(arc(48, 76, 42, -42, 42, 16), turned(box(48, 31, 17, 25, 5), -42, 48, 76), turned(box(48, 31, 17, 25, 5), 42, 48, 76))
car_side = either(polygon([(10, 52), (22, 48), (32, 33), (62, 33), (74, 48), (86, 52), (86, 66), (10, 66)], 3))
car_holes = [circle(28, 66, 14), circle(69, 66, 14), polygon([(36, 39), (46, 39), (46, 48), (30, 48)]),
             polygon([(51, 39), (60, 39), (67, 48), (51, 48)])]
note = either(circle(30, 70, 11), circle(70, 62, 11), line(38, 70, 38, 24, 7), line(78, 62, 78, 16, 7),
              polygon([(36, 24), (80, 14), (80, 28), (36, 38)], 1))
pistol = polygon([(12, 28), (82, 28), (82, 44), (56, 44), (52, 56), (38, 56), (34, 76), (16, 76), (22, 46), (12, 44)], 3)
rotor = either(line(14, 24, 72, 24, 6), line(43, 24, 43, 36, 6))
gear = without(either(circle(48, 48, 26), *(turned(box(48, 17, 14, 18, 3), 45 * i) for i in range(8))), circle(48, 48, 11))
pin = without(either(circle(48, 38, 25), polygon([(26, 49), (70, 49), (48, 86)], 1)), circle(48, 38, 10))
skull = without(either(circle(48, 40, 29), box(48, 70, 32, 24, 5)), circle(37, 43, 8), circle(59, 43, 8),
                polygon([(48, 52), (52, 60), (44, 60)]), line(42, 74, 42, 84, 3), line(54, 74, 54, 84, 3))

icons = {
    # Menus
    "Play": polygon([(32, 22), (74, 48), (32, 74)], 6),
    "Pause": either(box(34, 48, 14, 52, 4), box(62, 48, 14, 52, 4)),
    "Back": either(path([(52, 20), (24, 48), (52, 76)], W + 2), line(26, 48, 78, 48, W + 2)),
    "Close": either(line(24, 24, 72, 72, W + 3), line(72, 24, 24, 72, W + 3)),
    "Check": path([(20, 50), (40, 70), (76, 28)], W + 3),
    "Plus": either(line(48, 20, 48, 76, W + 3), line(20, 48, 76, 48, W + 3)),
    "Minus": line(20, 48, 76, 48, W + 3),
    "Left": turned(arrow(50, 48, 24), 180),
    "Right": arrow(50, 48, 24),
    "Up": turned(arrow(50, 48, 24), -90),
    "Down": turned(arrow(50, 48, 24), 90),
    "Settings": gear,
    "Shop": either(path([(12, 20), (24, 20), (34, 60), (74, 60), (82, 30), (28, 30)], 8), circle(40, 76, 8), circle(68, 76, 8)),
    "Map": without(polygon([(12, 26), (36, 16), (60, 26), (84, 16), (84, 70), (60, 80), (36, 70), (12, 80)], 2),
                   line(36, 20, 36, 68, 4), line(60, 28, 60, 76, 4)),
    "Home": without(either(polygon([(48, 14), (86, 48), (10, 48)], 2), box(48, 62, 52, 38, 3)), box(48, 70, 14, 24, 1)),
    "Exit": either(path([(54, 18), (20, 18), (20, 78), (54, 78)], W), line(42, 48, 80, 48, W), path([(66, 33), (81, 48), (66, 63)], W)),
    "Repeat": either(arc(48, 50, 28, 50, 330, W), polygon([(28, 10), (34, 38), (8, 30)], 1)),
    "Info": without(circle(48, 48, 37), circle(48, 29, 6), line(48, 45, 48, 68, 10)),
    "Lock": either(without(box(48, 62, 54, 42, 7), circle(48, 59, 6), line(48, 60, 48, 70, 5)), arc(48, 36, 17, -90, 90, W),
                   line(31, 36, 31, 44, W), line(65, 36, 65, 44, W)),
    "Sound": either(speaker, arc(48, 48, 15, 45, 135, 7), arc(48, 48, 30, 45, 135, 7)),
    "Music": note,
    "Gift": without(either(box(48, 62, 58, 44, 4), box(48, 38, 70, 16, 3), ring(36, 22, 9, 7), ring(60, 22, 9, 7)),
                    box(48, 60, 6, 60)),
    "Trophy": either(both(circle(48, 22, 34), box(48, 38, 48, 44, 3)), line(48, 50, 48, 74, 9), box(48, 80, 38, 10, 3),
                     mirrored(arc(24, 30, 12, 180, 360, 6))),
    "Calendar": without(either(box(48, 52, 66, 60, 7), line(32, 16, 32, 30, 8), line(64, 16, 64, 30, 8)), box(48, 58, 50, 32, 2)),
    "Film": without(box(48, 48, 72, 52, 6), polygon([(40, 35), (62, 48), (40, 61)], 2)),
    "Star": star(48, 50, 36, 16, 5, 3),
    "Coin": without(circle(48, 48, 36), ring(48, 48, 26, 4), star(48, 49, 15, 7, 5, 1)),
    "Gem": without(polygon([(28, 20), (68, 20), (86, 42), (48, 82), (10, 42)], 2), path([(10, 42), (86, 42)], 4),
                   path([(36, 42), (48, 80), (60, 42), (48, 20), (36, 42)], 4)),
    "LevelUp": either(polygon([(48, 14), (82, 48), (14, 48)], 2), box(48, 57, 30, 24, 2), box(48, 80, 30, 9, 2)),
    "Person": person(48, 50, 38),
    "Flag": either(line(24, 14, 24, 84, 8), polygon([(30, 18), (80, 18), (68, 34), (80, 50), (30, 50)], 2)),
    "Pin": pin,
    "Clock": either(ring(48, 48, 34, 8), path([(48, 28), (48, 50), (63, 58)], 7)),
    "Camera": without(either(box(48, 54, 72, 46, 7), box(48, 28, 30, 16, 4)), ring(48, 54, 14, 6)),
    "Phone": turned(phone, -45),
    "PhoneEnd": moved(turned(phone, 0), 0, 8),
    "Radio": either(without(box(48, 60, 70, 42, 6), circle(34, 60, 12), line(56, 52, 74, 52, 5), line(56, 66, 74, 66, 5)),
                    line(24, 38, 70, 16, 6)),
    "Wheel": either(ring(48, 48, 33, 8), circle(48, 48, 8), *(turned(line(48, 48, 48, 18, 5), 45 * i) for i in range(8))),
    # Mission
    "Heart": moved(heart, 0, 3),
    "Shield": shield,
    "Medkit": without(either(box(48, 56, 72, 52, 7), without(box(48, 30, 34, 22, 6), box(48, 32, 20, 12))),
                      box(48, 56, 10, 34, 1), box(48, 56, 34, 10, 1)),
    "Wrench": turned(either(line(48, 36, 48, 80, 14), without(circle(48, 26, 19), box(48, 14, 13, 30))), 45),
    "Punch": without(either(box(48, 42, 60, 38, 12), box(52, 68, 40, 26, 6)), *(line(x, 24, x, 40, 3.5) for x in (34, 48, 62)),
                     line(24, 50, 56, 50, 3.5)),
    "Pistol": pistol,
    "Ammo": either(*(either(box(x, 64, 15, 34, 2), both(circle(x - 8, 42, 15), circle(x + 8, 42, 15), box(x, 32, 20, 24)))
                     for x in (26, 48, 70))),
    "Aim": either(ring(48, 48, 27, 7), circle(48, 48, 5), *(turned(line(48, 10, 48, 26, 7), 90 * i) for i in range(4))),
    "Reload": either(arc(48, 48, 30, 20, 160, W), arc(48, 48, 30, 200, 340, W), polygon([(46, 8), (46, 32), (64, 19)], 1),
                     polygon([(50, 88), (50, 64), (32, 77)], 1)),
    "Run": either(circle(60, 18, 9), path([(54, 32), (44, 54), (60, 66), (56, 86)], 10), path([(44, 54), (32, 68), (14, 68)], 10),
                  path([(52, 34), (34, 36), (26, 50)], 8), path([(54, 34), (66, 48), (80, 46)], 8)),
    "Jump": either(circle(48, 18, 9), line(48, 34, 48, 54, 12), mirrored(path([(48, 34), (66, 26), (74, 12)], 8)),
                   mirrored(path([(48, 54), (60, 64), (56, 76)], 9)), line(30, 88, 66, 88, 6)),
    "Fly": mirrored(polygon([(50, 30), (58, 44), (90, 22), (84, 48), (72, 50), (74, 60), (60, 60), (50, 78)], 2)),
    "Climb": either(line(78, 10, 78, 86, 10), circle(44, 20, 9), path([(42, 34), (38, 58), (62, 66), (62, 82)], 10),
                    path([(42, 34), (58, 34), (68, 20)], 8), path([(38, 58), (26, 72), (32, 86)], 9)),
    "Rope": either(path([(14, 14), (40, 40)], 6), circle(56, 56, 8), *(turned(line(56, 56, 56, 32, 6), 45 * i, 56, 56) for i in range(8)),
                   ring(56, 56, 18, 5)),
    "Lightning": polygon([(54, 10), (22, 54), (44, 54), (38, 86), (74, 40), (52, 40)], 2),
    "Fire": without(either(circle(48, 60, 26), polygon([(52, 8), (73, 52), (23, 52), (33, 30), (42, 38)], 1)),
                    circle(48, 68, 11), polygon([(50, 46), (58, 65), (38, 65)], 1)),
    "Car": either(without(car_side, *car_holes), wheel(28, 66), wheel(69, 66)),
    "Motorbike": either(wheel(22, 64), ring(22, 64, 14, 6), ring(74, 64, 14, 6), path([(22, 64), (40, 44), (62, 44), (74, 64)], 8),
                        path([(58, 46), (54, 28), (66, 28)], 6), line(26, 40, 44, 42, 8)),
    "Skateboard": either(path([(8, 40), (20, 50), (76, 50), (88, 40)], 9), wheel(28, 66), wheel(68, 66)),
    "Boat": either(polygon([(10, 56), (86, 56), (74, 76), (22, 76)], 2), polygon([(46, 12), (46, 50), (18, 50)], 1),
                   polygon([(52, 20), (52, 50), (74, 50)], 1)),
    "Plane": turned(either(line(48, 14, 48, 82, 11), polygon([(48, 36), (88, 58), (88, 66), (48, 56), (8, 66), (8, 58)], 1),
                           polygon([(48, 72), (64, 84), (32, 84)], 1)), 45),
    "Helicopter": either(rotor, box(42, 50, 44, 30, 14), line(60, 46, 86, 40, 8), line(86, 30, 86, 50, 6), line(24, 76, 62, 76, 6),
                         line(34, 62, 34, 76, 5), line(52, 62, 52, 76, 5)),
    "Tank": either(without(box(48, 66, 76, 24, 12), circle(26, 66, 5), circle(48, 66, 5), circle(70, 66, 5)), box(44, 44, 36, 18, 5),
                   line(60, 42, 88, 36, 7)),
    "Metro": either(without(box(48, 43, 54, 62, 12), box(48, 34, 38, 22, 4), circle(34, 61, 5), circle(62, 61, 5)), mirrored(line(62, 76, 72, 88, 7))),
    "Parachute": either(both(circle(48, 46, 38), box(48, 24, 80, 44)), mirrored(path([(14, 46), (48, 80)], 4)), line(48, 46, 48, 80, 4),
                        circle(48, 82, 7)),
    "Door": either(without(box(50, 48, 44, 70, 4), circle(62, 50, 4)), line(16, 84, 80, 84, 6)),
    "Gas": without(polygon([(38, 16), (58, 16), (66, 80), (30, 80)], 6), *(line(38, y, 58, y, 4) for y in (32, 46, 60))),
    "Brake": without(box(48, 50, 64, 46, 8), *(line(x, 34, x, 66, 4) for x in (32, 48, 64))),
    "Skull": skull,
    # Abilities
    "Kick": either(circle(30, 18, 9), path([(34, 34), (38, 56), (28, 70), (30, 88)], 10), path([(38, 54), (58, 48), (80, 34)], 11),
                   line(80, 34, 74, 22, 9), path([(34, 34), (18, 44), (14, 58)], 7), path([(34, 34), (50, 34), (56, 24)], 7)),
    "Telekinesis": either(box(48, 24, 30, 26, 3), arc(48, 26, 24, 140, 220, 5), arc(48, 26, 34, 145, 215, 5),
                          path([(22, 84), (36, 74), (60, 74), (74, 84)], 9), line(40, 74, 38, 62, 7), line(56, 74, 58, 62, 7)),
    "EyeLaser": either(without(both(circle(34, 66, 40), circle(34, 20, 40)), circle(34, 43, 10)), circle(34, 43, 5),
                       line(48, 43, 90, 43, 6), line(84, 34, 76, 26, 5), line(84, 52, 76, 60, 5)),
    "Drone": either(box(48, 52, 28, 16, 6), line(20, 40, 76, 40, 6), line(20, 30, 20, 44, 5), line(76, 30, 76, 44, 5),
                    line(6, 28, 34, 28, 6), line(62, 28, 90, 28, 6), circle(48, 66, 7), line(48, 40, 48, 52, 8)),
    # Things to collect
    "Bomb": either(circle(44, 56, 30), turned(box(44, 24, 18, 12, 2), 32, 44, 56), arc(78, 34, 14, 230, 330, 6), circle(84, 20, 6)),
    "Cigar": either(without(turned(box(48, 54, 72, 17, 7), -25), turned(box(62, 54, 5, 20), -25)), path([(80, 30), (74, 20), (82, 10)], 5)),
    "Book": without(either(polygon([(46, 24), (14, 18), (14, 72), (46, 80)], 3), polygon([(50, 24), (82, 18), (82, 72), (50, 80)], 3)),
                    *(line(22, y, 38, y + 3, 4) for y in (34, 46)), *(line(58, y + 3, 74, y, 4) for y in (34, 46))),
    **{f"Face{stars}": face((stars - 3) / 2) for stars in range(1, 6)},  # for so many stars
    "Badge": without(star(48, 48, 38, 25, 6, 3), star(48, 49, 16, 7, 5, 1)),
}

for name, shape in icons.items():
    write(f"Icons/{name}.png", 96, 96, lambda x, y: (1.0, coverage(shape, x, y)))

# Among other things that the player gets
for name, tint in {"Coin": "#ffd76a", "Gem": "#e5a8ff", "LevelUp": "#ffb52e"}.items():
    write(f"Icons/Got{name}.png", 96, 96, lambda x, y: (1.0, coverage(icons[name], x, y)), tint)
