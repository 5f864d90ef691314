#include "App/Options.h"

#include <fmt/format.h>

#include <charconv>

namespace
{
constexpr int LargestWindow = 16384; // pixels; without one, letters for much more would outgrow their atlas

template <class Number>
Number ParseNumber(const std::string& option, const std::string& text, Number most = Number(1e9))
{
    Number number{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end || !(number > Number{}) || number > most)
        throw OptionError(fmt::format("{} needs a number above 0 and up to {}, not '{}'", option, most, text));
    return number;
}
}

Options Options::Parse(const std::vector<std::string>& arguments)
{
    Options options;
    for (size_t i = 0; i < arguments.size(); ++i)
    {
        const std::string& option = arguments[i];
        const auto value = [&]() -> const std::string&
        {
            if (i + 1 == arguments.size())
                throw OptionError(option + " needs a value");
            return arguments[++i];
        };

        if (option == "--headless")
            options.isHeadless = true;
        else if (option == "--log-analytics")
            options.logsAnalytics = true;
        else if (option == "--log-sounds")
            options.logsSounds = true;
        else if (option == "--record-sound")
            options.recording = value();
        else if (option == "--check-content")
            options.checksContent = options.isHeadless = true;
        else if (option == "--show")
            options.show = value();
        else if (option == "--help")
            options.isHelp = true;
        else if (option == "--seconds")
            options.seconds = ParseNumber<double>(option, value());
        else if (option == "--seed")
            options.seed = ParseNumber<uint64_t>(option, value());
        else if (option == "--frame-rate")
            options.frameRate = ParseNumber<double>(option, value());
        else if (option == "--screenshot")
            options.screenshot = value();
        else if (option == "--demo")
            options.demo = value();
        else if (option == "--scene")
            options.scene = value();
        else if (option == "--size")
        {
            const std::string& size = value();
            const size_t middle = std::min(size.find('x'), size.size());
            options.width = ParseNumber(option, size.substr(0, middle), LargestWindow);
            options.height = ParseNumber(option, size.substr(std::min(middle + 1, size.size())), LargestWindow);
        }
        else if (option == "--save-folder")
            options.saveFolder = value();
        else
            throw OptionError("There is no option " + option);
    }
    return options;
}

const char* Options::Help()
{
    return "Usage: ./play [OPTION...]\n"
           "  --headless            no window and no sound, as fast as possible, always the same\n"
           "  --seconds N           end after N seconds of play (headless: 10 if not given)\n"
           "  --scene NAME          begin in Content/Scenes/NAME.json\n"
           "  --demo NAME           play the script Demos/NAME.json\n"
           "  --screenshot FILE     save the last picture as a PNG file\n"
           "  --size 1280x720       of the window and the picture, in pixels\n"
           "  --seed N              the seed of all chance\n"
           "  --frame-rate N        frames a second of headless runs and demos (60 if not given)\n"
           "  --save-folder FOLDER  where saved games lie (headless and demos: nowhere if not given)\n"
           "  --log-analytics       show in the log what analytics are told; Config/AnalyticsService.json says\n"
           "                        where that goes with the player's consent, if anywhere\n"
           "  --log-sounds          show in the log what is heard when, and how loud\n"
           "  --record-sound FILE   save what is heard as a .wav file, headless too\n"
           "  --check-content       load everything in Content/ and tell what is wrong with it\n"
           "  --show NAME           a look at one thing of the catalogue in use, such as Weapon/Rifle/TF9\n"
           "  --help                show this\n";
}
