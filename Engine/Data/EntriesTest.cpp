#include "Engine/Data/Assets.h"
#include "Engine/Testing/WorldTest.h"

namespace
{
// Dishes whose names begin with "Good".
class DishNames final : public NameKind
{
public:
    bool IsKnown() const override { return isKnown; }
    bool Has(std::string_view name) const override { return name.starts_with("Good"); }
    std::string Title() const override { return "dish"; }
    bool isKnown = true;
};
DishNames dishNames;

class EntryThing final : public Asset
{
public:
    void Describe(Fields& fields) override
    {
        fields("name", name)("weight", weight)("place", place)("dishes", dishes, dishNames);
    }

    std::string name;
    int weight = 0;
    Ref<SceneObject> place;
    std::vector<std::string> dishes;
};
const AssetClass<EntryThing> thingClass{"EntryThing"};

struct EntryRecord
{
    std::string name;
    EntryThing* thing = nullptr;
    void Describe(Fields& fields) { fields("name", name)("thing", thing); }
};

class EntryShelf final : public Asset
{
public:
    void Describe(Fields& fields) override { fields.Entries("things", things).Entries("records", records); }

    std::vector<EntryThing*> things;
    std::vector<EntryRecord> records;
};
const AssetClass<EntryShelf> shelfClass{"EntryShelf"};

class EntriesTest : public WorldTest
{
protected:
    static const EntryShelf& Read(const std::string& things)
    {
        ContentFiles::Define("Shelf", R"({"class": "EntryShelf", "things": [)" + things + "]}");
        return Assets::Get<EntryShelf>("Shelf");
    }
};

TEST_F(EntriesTest, AWrongOneCostsNoOther)
{
    ContentFiles::Define("Thing", R"({"class": "EntryThing", "name": "File", "place": "/Nowhere"})");
    ContentFiles::Define("Place", R"({"name": "Place"})");
    ContentFiles::Define("Shelf", R"({"class": "EntryShelf", "things": [
        {"class": "EntryThing", "name": "Light", "weight": "light"}, "/Thing", "/Missing", {"class": "EntryTing"},
        {"class": "EntryShelf"}, {"class": "EntryThing", "name": "Hungry", "dishes": ["GoodSoup", "BadSoup"]},
        {"class": "EntryThing", "name": "Right", "place": "/Place", "dishes": ["GoodSoup", ""]}],
        "records": [{"name": "Wrong", "thing": "/Thing"}, {"name": "Right"}]})");
    const auto& shelf = Assets::Get<EntryShelf>("Shelf");
    ExpectError("Shelf: things.Light.weight: must be a whole number");
    ExpectError("Thing: place: cannot be used:\nThere is no file 'Nowhere'");
    ExpectError("There is no file 'Missing'");
    ExpectError("there is no asset class 'EntryTing'");
    ExpectError("the asset is not a");
    ExpectError("Shelf: things.Hungry.dishes.[1]: there is no dish 'BadSoup'");
    ExpectError("Shelf: records.Wrong.thing: cannot be used:");
    ASSERT_EQ(shelf.things.size(), 1u);
    EXPECT_EQ(shelf.things[0]->name, "Right");
    EXPECT_EQ(shelf.things[0]->place->Name(), "Place");
    ASSERT_EQ(shelf.records.size(), 1u);
    EXPECT_EQ(shelf.records[0].name, "Right");
}

TEST_F(EntriesTest, NamesAreCheckedOnceTheyAreKnown)
{
    dishNames.isKnown = false;
    const auto& shelf = Read(R"({"class": "EntryThing", "name": "Early", "dishes": ["BadSoup", "GoodSoup"]})");
    LoadScene(R"({"objects": []})");
    EXPECT_TRUE(errors.empty());
    dishNames.isKnown = true;
    LoadScene(R"({"objects": []})");
    ExpectError("Shelf: things.Early.dishes.[0]: there is no dish 'BadSoup'");
    LoadScene(R"({"objects": []})");
    EXPECT_EQ(shelf.things.size(), 1u);
}
}
