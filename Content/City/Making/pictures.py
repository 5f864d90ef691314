"""Where each sign, shop window and door lies in City/Pictures.png, which City/make-pictures.py draws."""

WIDTH, HEIGHT = 2048, 1024

SIGNS = [
    "WaterBen", "Osola", "Tivara", "Louma", "Nini", "Caldo", "Surf", "Oysters",  # by the sea
    "Bakery", "Books", "Flowers", "Grocer", "Records", "Tailor", "Shoes", "Radio",  # where people shop
    "Bank", "Insurance", "Notary", "Lunch", "Trips", "Paper", "Theatre", "Cellar",  # where clerks go
    "Pawn", "Tattoo", "Garage", "Noodles", "Boxing", "Open", "Scrap", "Club",  # by the works
]
WINDOWS = ["Bread", "Clothes", "Library", "Plants", "Fruit", "Cafe", "Devices", "Footwear", "Bar", "Lobby", "Wall", "Crown"]
DOORS = ["Wood", "Panels", "Shop", "Entrance", "Shutter", "Steel", "Concert", "Timetable"]


def cells(names, width, height, columns, left, top):
    return {name: (left + i % columns * width, top + i // columns * height, width, height) for i, name in enumerate(names)}


# Left and upper edge, width and height of each, in pixels.
PLACES = {
    **cells(SIGNS, 512, 72, 4, 0, 0),
    **cells(WINDOWS, 256, 224, 8, 0, 576),
    **cells(DOORS, 128, 224, 8, 1024, 800),
}


def part(name):
    """Left and lower edge, width and height as fractions; without the outermost pixels, which mix with their neighbours."""
    left, top, width, height = PLACES[name]
    return [(left + 2) / WIDTH, 1 - (top + height - 2) / HEIGHT, (width - 4) / WIDTH, (height - 4) / HEIGHT]
