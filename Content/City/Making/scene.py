"""Objects of a scene file."""
import json

from shapes import clean


class Group(dict):
    """An object, with children below it."""

    def __init__(self, name, position=(0, 0, 0), yaw=0, **more):
        super().__init__(name=name)
        self.set(position=list(position), rotation=[0, yaw % 360, 0])
        self.update(more)

    def set(self, **fields):
        self.update({key: clean(value) for key, value in fields.items() if value != [0, 0, 0]})

    def add(self, child):
        self.setdefault("children", []).append(child)
        return child

    def component(self, name, **fields):
        entry = {"class": name, **{key: clean(value) for key, value in fields.items()}} if fields else name
        self.setdefault("components", []).append(entry)
        return self

    def collider(self, size, centre, ground=None):
        """`ground` says how smooth it is and what feet on it sound like: a file of City/Ground, none for stone."""
        more = {"material": f"/City/Ground/{ground}"} if ground else {}
        return self.component("BoxCollider", centre=centre, size=size, **more)

    def house(self, size, foot):
        """A building with `foot` in the middle of its base. It reaches far into the ground: whoever got into it is pushed out at
        a side, while the way down would lead him through the street, out of the world."""
        width, height, depth = size
        deep = 20
        return self.collider([width, height + deep, depth], [foot[0], foot[1] + (height - deep) / 2, foot[2]])

    def floor(self, size, centre, street=False, ground=None):
        """Something to walk on, which AI drivers don't take for an obstacle though they prefer the street."""
        if not any(child["name"] == "Floor" for child in self.get("children", [])):
            self.add(Group("Floor", layer="Terrain", components=[] if street else ["NavRough"]))
        next(child for child in self["children"] if child["name"] == "Floor").collider(size, centre, ground)
        return self


def text(value, indent=0):
    """Objects with children over several lines, all else on one."""
    children = value.get("children")
    rest = {key: part for key, part in value.items() if key != "children"}
    line = json.dumps(rest)
    if not children:
        return " " * indent + line
    inner = ",\n".join(text(child, indent + 2) for child in children)
    return f'{" " * indent}{line[:-1]}, "children": [\n{inner}]}}'


def write(path, objects, comment):
    with open(path, "w") as file:
        file.write(f"// {comment}\n" + '{"objects": [\n' + ",\n".join(text(item, 2) for item in objects) + "\n]}\n")


def write_template(path, value):
    with open(path, "w") as file:
        file.write(text(value) + "\n")
