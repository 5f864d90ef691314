/*
 * Loads scenes, templates and assets from texts that are defined as content files, and compares
 * the objects or the error messages that come of them. Toy and Pet can refer to each other and to
 * their own kind, which lets the tests build circles of references between assets and templates.
 * Zoo is the one good scene: one test reads it field by field, and the last one damages it over
 * and over. Failure is the way to the message of a scene that must not load.
 */
#include "Engine/Data/SceneReader.h"

#include "Engine/Data/Assets.h"
#include "Engine/Data/Templates.h"
#include "Engine/Maths/Random.h"
#include "Engine/Testing/WorldTest.h"

namespace
{
// The gap between the numbers shows that values go by name: 5 is refused as a mood.
NAMED_ENUM(Mood, Calm = 0, Angry = 10)

struct Meal
{
    // A record within a component, with a reference of its own that must be resolved although it
    // lies in a list.
    std::string name;
    float size = 1.0f;
    Ref<SceneObject> cook;

    void Describe(Fields& fields) { fields("name", name)("size", size)("cook", cook); }
};

class Pet;

class Toy : public Asset
{
public:
    // The keys need not match the members: "friend" is a keyword in C++, so the member is called
    // `other`.
    void Describe(Fields& fields) override { fields("friend", other)("price", price)("model", model); }
    Toy* other = nullptr;
    Ref<Pet> model;
    int price = 1;
};
const AssetClass<Toy> toyClass{"TestToy"};

// Describes what lies elsewhere.
class SceneReaderOwner final : public Component
{
public:
    void Describe(Fields& fields) override { fields("age", *age); }

private:
    // Lives on the heap, outside the bounds of the component, so describing it must be refused.
    std::unique_ptr<int> age = std::make_unique<int>(7);
};
const ComponentClass<SceneReaderOwner> ownerClass{"TestOwner"};

// Each value is a bit of its own, so that several fit into one Flags.
NAMED_ENUM(Trick, Sit = 1, Roll = 2, Jump = 4)

// Has a field of each kind.
class Pet final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("isTame", isTame)("age", age)("weight", weight)("mood", mood)("place", place)("turn", turn);
        fields("colour", colour)("growth", growth)("sees", sees)("box", box)("meals", meals)("names", names);
        fields("byDay", byDay)("friend", other)("toy", toy)("legs", legs)("sky", sky)("tricks", tricks);
    }

    bool isTame = false;
    int age = 1;
    float weight = 2.0f;
    Mood mood = Mood::Calm;
    Vector3 place;
    Quaternion turn;
    Colour colour;
    Curve growth;
    Gradient sky;
    LayerMask sees;
    Bounds box;
    Flags<Trick> tricks;
    std::vector<Meal> meals;
    std::vector<std::string> names;
    std::map<std::string, int> byDay;
    std::array<float, 2> legs{};
    Ref<Pet> other;
    Toy* toy = nullptr;
};
const ComponentClass<Pet> petClass{"TestPet"};

// Cat sets every field of Pet. Dog has a component given by name alone, and a child made from the
// Kitten template, whose inherited TestPet is changed instead of a second one being added.
constexpr const char* Zoo = R"({
    // A comment.
    "objects": [{
        "name": "Cat", "tag": "animal", "layer": "Default", "position": [1, 2, 3], "rotation": [0, 90, 0], "scale": 2,
        "components": [{
            "class": "TestPet", "isTame": true, "age": 7, "weight": 4.5, "mood": "Angry", "place": [1, 2, 3],
            "turn": [0, 90, 0], "colour": "#ff0000", "growth": [[0, 1], [1, 2, 0, 0]], "sees": ["Default"],
            "sky": [[0, "#000000"], [1, "#ffffff"]], "box": {"centre": [0, 0, 0], "size": [1, 1, 1]},
            "meals": [{"name": "fish", "size": 3, "cook": "../Dog"}, {"cook": "."}], "names": ["Tom", "Puss"], "tricks": ["Sit", "Jump"],
            "byDay": {"Monday": 1}, "friend": "Dog", "legs": [1, 2], "toy": {"class": "TestToy", "price": 5, "friend": "/Ball"}
        }]
    }, {
        "name": "Dog", "components": ["TestPet"],
        "children": [{"template": "/Kitten", "name": "Small", "components": [{"class": "TestPet", "age": 2}]}]
    }]})";

class SceneReaderTest : public WorldTest
{
protected:
    SceneReaderTest()
    {
        // Refers to itself, which works only if an asset can be found while it is still being
        // read.
        ContentFiles::Define("Ball", R"({"class": "TestToy", "friend": "/Ball"})");
        // The meal's cook is "." so that a copy has a reference to turn to itself. The two
        // children share a name to test the order in which they are matched.
        ContentFiles::Define("Kitten",
                             R"({"name": "Kitten", "components": [{"class": "TestPet", "meals": [{"cook": "."}]}],
            "children": [{"name": "Tail"}, {"name": "Tail"}]})");
    }

    // The message of a load that must fail.
    std::string Failure(const std::string& text)
    {
        // Stays empty when the load succeeds. As no expected message is empty, the caller's search
        // then fails.
        std::string message;
        try
        {
            LoadScene(text, "Broken");
        }
        catch (const DataError& error)
        {
            message = error.what();
        }
        // What one case leaves in the list must not show up in the next.
        errors.clear();
        // A refused scene must not be left behind half loaded.
        EXPECT_FALSE(Scenes::Find("Broken"));
        return message;
    }
};
}

TEST_F(SceneReaderTest, ReadsEachKindOfField)
{
    Scene& scene = LoadScene(Zoo);
    const SceneObject& cat = *scene.Find("Cat");
    const Pet& pet = *cat.Get<Pet>();
    // A quarter turn about the vertical axis turns forward to the right.
    EXPECT_EQ(cat.Forward(), Vector3::Right);
    EXPECT_TRUE(pet.isTame);
    EXPECT_EQ(pet.mood, Mood::Angry);
    // Sit is 1 and Jump is 4, together 5.
    EXPECT_EQ(pet.tricks.bits, 5);
    EXPECT_EQ(pet.turn, Quaternion::Euler(0, 90, 0));
    // Time 1 is that of the last key, [1, 2, 0, 0], whose value is 2.
    EXPECT_EQ(pet.growth.Evaluate(1), 2.0f);
    EXPECT_EQ(pet.meals[0].cook, scene.Find("Dog"));
    EXPECT_EQ(pet.meals[1].cook, &cat);
    // The second meal names just its cook, so the size keeps its default.
    EXPECT_EQ(pet.meals[1].size, 1.0f);
    EXPECT_EQ(pet.other, scene.Find("Dog")->Get<Pet>());
    EXPECT_EQ(pet.toy->price, 5);
    // The toy described on the spot is a separate object, but its friend is the shared asset,
    // which in turn has itself as friend.
    EXPECT_EQ(pet.toy->other, &Assets::Get<Toy>("Ball"));
    EXPECT_EQ(pet.toy->other->other, pet.toy->other);

    const SceneObject& small = *scene.Find("Dog/Small");
    EXPECT_EQ(small.Get<Pet>()->age, 2);
    // The reference was read in the template and must point to the copy, not to Kitten. The meals
    // are still there although the entry names nothing but the age.
    EXPECT_EQ(small.Get<Pet>()->meals[0].cook, &small);
}

TEST_F(SceneReaderTest, ChildrenOfOneNameAreChangedInOrder)
{
    // Kitten brings two children named Tail. The first two entries move those, and the third finds
    // none left and adds one.
    Scene& scene = LoadScene(R"({"objects": [{"template": "/Kitten", "children": [
        {"name": "Tail", "position": [1, 0, 0]}, {"name": "Tail", "position": [2, 0, 0]}, {"name": "Tail"}]}]})");
    const SceneObject& kitten = *scene.Roots()[0];
    ASSERT_EQ(kitten.ChildCount(), 3);
    // The expected places are 1, 2 and 0: the added child stays at the origin.
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(kitten.Child(i).LocalPosition().x, static_cast<float>((i + 1) % 3));
}

TEST_F(SceneReaderTest, AssetsAndTemplatesMayNameEachOther)
{
    // A circle through both kinds of file: Ball needs Dog, and Dog needs the Ball that is still
    // being read. Both must end up with the same ball.
    ContentFiles::Define("Ball", R"({"class": "TestToy", "model": "/Dog"})");
    ContentFiles::Define("Dog", R"({"name": "Dog", "components": [{"class": "TestPet", "toy": "/Ball"}]})");
    Toy& ball = Assets::Get<Toy>("Ball");
    ASSERT_TRUE(ball.model);
    EXPECT_EQ(ball.model->toy, &ball);

    // No file defines Wolf, so Rope fails. Ball was loaded before and must survive that as the
    // same object.
    ContentFiles::Define("Rope", R"({"class": "TestToy", "model": "/Wolf"})");
    EXPECT_THROW(Assets::Get("Rope"), DataError);
    EXPECT_EQ(&Assets::Get<Toy>("Ball"), &ball);
}

TEST_F(SceneReaderTest, TemplatesCanBeDescribedOnTheSpot)
{
    // The model is written inside the asset, without a file of its own, and still counts as a
    // template. Its component finds "Second" among the children of the top object.
    ContentFiles::Define("Basket", R"({"class": "TestToy", "model": {
        "name": "Litter", "components": [{"class": "TestPet", "friend": "Second"}],
        "children": [{"name": "Second", "position": [1, 2, 3], "TestPet": {"age": 9}}]}})");
    const Pet& first = *Assets::Get<Toy>("Basket").model;
    EXPECT_TRUE(first.Object().IsTemplate());
    EXPECT_EQ(first.other->age, 9);

    // The top object has no name and is called "Object" in messages. Both errors must come in one
    // go, although the wrong age is noticed while reading and the missing "Third" when references
    // are resolved.
    ContentFiles::Define("Bag", R"({"class": "TestToy", "model": {
        "children": [{"name": "Second", "TestPet": {"age": "old", "friend": "Third"}}]}})");
    try
    {
        Assets::Get("Bag");
        FAIL();
    }
    catch (const DataError& error)
    {
        EXPECT_STREQ(error.what(), "Bag: model.Object.Second.TestPet.age: must be a whole number\n"
                                   "Bag: model.Object.Second.TestPet.friend: there is no object 'Third'");
    }
}

TEST_F(SceneReaderTest, RefusesWhatIsWrongOrAbsurd)
{
    ContentFiles::Define("Loop", R"({"children": [{"template": "/Loop"}]})");
    // Many0 is one object, and each further file holds one more than twice the file before it: 1,
    // 3, 7 and so on. Many17 would have 262143, over the limit of 200000, so Many29 must be
    // refused long before it is built.
    ContentFiles::Define("Many0", R"({"name": "Many"})");
    for (int i = 1; i < 30; ++i)
        ContentFiles::Define(
            "Many" + std::to_string(i),
            fmt::format(R"({{"children": [{{"template": "/Many{0}"}}, {{"template": "/Many{0}"}}]}})", i - 1));
    // The mistake is in Deep0 alone, but each file names the one below it twice. If every mention
    // repeated the message, Deep39 would have 2^39 copies of it.
    ContentFiles::Define("Deep0", R"({"colour": 1})");
    for (int i = 1; i < 40; ++i)
        ContentFiles::Define(
            "Deep" + std::to_string(i),
            fmt::format(R"({{"children": [{{"template": "/Deep{0}"}}, {{"template": "/Deep{0}"}}]}})", i - 1));

    // Reading this by plain recursion could exhaust the stack, so the depth must be limited.
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    // Puts one field into a TestPet on an object named A, which is why the messages below begin
    // with "A.TestPet".
    const auto withField = [](const std::string& field)
    { return R"({"objects": [{"name": "A", "components": [{"class": "TestPet", )" + field + "}]}]}"; };
    // Each text comes with a part of the message it must cause. The two large ages differ:
    // 3000000000 is a whole number beyond the range of int, while 18446744073709551615, which is
    // 2^64 - 1, doesn't even fit a signed 64-bit integer.
    const std::pair<std::string, const char*> cases[] = {
        {"", "Broken: "},
        {"{\"objects\": [{\"name\": \"A\"", "Broken: "},
        {"[]", "must have a list of \"objects\""},
        {deep, "nested deeper than 64 levels"},
        {R"({"objects": [{"template": "/Loop"}]})", "Loop: contains itself"},
        {R"({"objects": [{"template": "/Many29"}]})", "has more than 200000 objects"},
        {R"({"objects": [{"template": "/Deep39"}]})", "Deep0: Object.colour: objects have no such field"},
        {R"({"objects": [{"template": "../../etc/passwd"}]})", "leads out of the content"},
        {withField(R"("age": 3000000000)"), "A.TestPet.age: is out of range"},
        {withField(R"("age": 18446744073709551615)"), "A.TestPet.age: must be a whole number"},
        {withField(R"("place": [1e300, 0, 0])"), "A.TestPet.place: is out of range"},
        {withField(R"("mood": "Sad")"), "A.TestPet.mood: must be one of Calm, Angry"},
        {withField(R"("mood": 5)"), "A.TestPet.mood: must be one of Calm, Angry"},
        {withField(R"("tricks": ["Sit", "Fly"])"), "A.TestPet.tricks.[1]: must be one of Sit, Roll, Jump"},
        {R"({"objects": [{}, {"children": [{"depth": 1}]}]})", "objects[1].children[0].depth: objects have no"},
        {R"({"objects": [{"components": ["TestOwner"]}]})", "Owner: the field \"age\" lies outside of its objects"},
        {withField(R"("meals": [{}, {"size": "big"}])"), "A.TestPet.meals.[1].size: must be a number"},
        {withField(R"("growth": [[0, 1], [2, 3], [1, 5, 0, 0]])"), "A.TestPet.growth.[2]: its time must not be before"},
        {withField(R"("sky": [[1, "#000000"], [0, "#ffffff"]])"), "A.TestPet.sky.[1]: its time must not be before"},
        {withField(R"("toy": "/Kitten")"), "A.TestPet.toy: cannot be used"},
        {withField(R"("toy": {"class": "TestToy", "friend": {"class": "TestToy", "cost": 2}})"),
         "toy.friend.cost: there is no such field"},
    };
    for (const auto& [text, message] : cases)
    {
        const std::string failure = Failure(text);
        EXPECT_NE(failure.find(message), std::string::npos) << text.substr(0, 200) << "\n" << failure.substr(0, 2000);
        // Keeps messages readable, and catches errors that multiply through nested templates.
        EXPECT_LT(failure.size(), 10'000u);
    }
}

TEST_F(SceneReaderTest, WhatRefersToABrokenFileIsNotKept)
{
    // Left is wrong in itself; Right is wrong just because it refers to Left. Right is read on the
    // way, so neither may stay loaded when Left fails.
    ContentFiles::Define("Left", R"({"class": "TestToy", "friend": "/Right", "price": "high"})");
    ContentFiles::Define("Right", R"({"class": "TestToy", "friend": "/Left"})");
    EXPECT_THROW(Assets::Get("Left"), DataError);
    EXPECT_FALSE(Assets::FindLoaded<Toy>());
    EXPECT_THROW(Assets::Get("Right"), DataError);

    // Once Left is mended both must load, in either order of asking, so the earlier failure must
    // not be remembered.
    ContentFiles::Define("Left", R"({"class": "TestToy", "friend": "/Right", "price": 3})");
    EXPECT_EQ(Assets::Get<Toy>("Right").other->price, 3);
    EXPECT_EQ(Assets::Get<Toy>("Left").other, &Assets::Get("Right"));
}

// Damages a good file in many ways: each must load or be refused with a message.
TEST_F(SceneReaderTest, SurvivesDamagedFiles)
{
    // Values that are fine in some places and wrong in others, beside some that no file may
    // contain, such as a lone byte 0xff.
    const std::string pieces[] = {
        "\"Dog\"",       "\".\"",         "[]",       "{}",          "null",        "-1",     "1e999", "\"\"",
        "true",          "[[1,2],[3]]",   ",",        "\"/Kitten\"", "\"TestPet\"", "\"..\"", "\xff",  "99999999999",
        "\"children\":", "\"template\":", "\"name\":"};
    const std::string zoo = Zoo;
    // The fixed seed makes each run try the same texts, so a failure can be repeated.
    RandomGenerator random(5);
    int loaded = 0, refused = 0;
    while (loaded + refused < 3000)
    {
        std::string text = zoo;
        // The upper end of Range is left out, so a text suffers one to three damages.
        for (int i = random.Range(1, 4); i > 0; --i)
        {
            const int size = static_cast<int>(text.size());
            // The length is kept within the rest of the text, and below 40, so that most of the
            // scene survives each cut.
            const int from = random.Range(0, size), length = random.Range(0, std::min(40, size - from));
            switch (random.Range(0, 4))
            {
            case 0:
                text.erase(from, length);
                break;
            case 1:
                text.insert(random.Range(0, size), text.substr(from, length));
                break;
            case 2:
                // Any byte may come, also one that makes the text invalid as UTF-8.
                text[from] = static_cast<char>(random.Range(0, 256));
                break;
            default:
                // Puts another value in the place of one.
                const size_t start = text.find_first_of(":[,", from);
                // Replaces what lies between the character found and the next comma or closing
                // bracket: from the colon on, "age": 7, becomes "age":null, for instance. When
                // nothing closes it, the count gets huge and replace stops at the end of the text.
                if (start != std::string::npos)
                    text.replace(start + 1, text.find_first_of(",]}", start + 1) - start - 1,
                                 pieces[random.Range(0, static_cast<int>(std::size(pieces)))]);
            }
        }
        ContentFiles::Define("Scenes/Damaged", text);
        try
        {
            // The scene is dropped at once; what counts is that reading ends in a scene or a
            // DataError. Any other exception fails the test.
            SceneReader::ReadScene("Damaged", "Scenes/Damaged");
            ++loaded;
        }
        catch (const DataError& error)
        {
            EXPECT_GT(std::string_view(error.what()).size(), 10u);
            ++refused;
        }
        // The exchange empties the list for the next round. A scene may load with some things left
        // out, and each of those must be told with the name of the file.
        for (const std::string& error : std::exchange(errors, {})) // of what was left out
            EXPECT_TRUE(error.starts_with("Scenes/Damaged: ")) << error;
    }
    // If either count were 0, the damage would be too slight or too heavy to test both outcomes.
    EXPECT_GT(loaded, 0);
    EXPECT_GT(refused, 0);
}
