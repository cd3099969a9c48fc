using CSV;
using Rules;

namespace Server;

/// <summary>The GM words that build a home for nothing. Cells are counted from 0 to 17, from the south-west.</summary>
sealed class HomeWords : Feature
{
    protected override void Listen()
    {
        // build:ID:X:Z[:SIDE]
        OnBuildWord("build", (plot, words) =>
        {
            var model = ModelOf(plot, words);
            var spot = new Spot(words.Int(1), words.Int(2), words.Int(3, 1));
            _ = plot.Fits(model, spot) && plot.FindReplaced(model, spot) is null ? plot.Add(model, spot) : throw new GmException(
                $"{model.iBuildID} doesn't fit on {spot}. It needs {Ground(model)}, with room on it");
        });

        // buildMany:ID:COUNT
        OnBuildWord("buildMany", (plot, words) =>
        {
            for (var i = 0; i < words.Int(1); i++)
                _ = plot.AddNear(ModelOf(plot, words), HomeRules.Cells / 2, HomeRules.Cells / 2) ?? throw new GmException($"only {i} fit");
        });

        // room:X:Z:WIDTH:DEPTH[:GRADE]
        OnBuildWord("room", (plot, words) =>
            plot.AddRoom(words.Int(0), words.Int(1), Side(words.Int(2)), Side(words.Int(3)), Side(words.Int(4, 0))));

        // furnish:LEVEL[:SEED]
        OnBuildWord("furnish", (plot, words) => plot.Furnish(words.Int(0), words.Int(1, 1)));
    }

    static string Ground(CSVHomeBuildModel model)
    {
        var isOutdoors = HomeRules.IsFloor(model) || (!HomeRules.IsWall(model) && model.iListCondition.Contains(0));
        return isOutdoors ? "bare ground" : "a floor, such as room lays";
    }

    static int Side(int cells) => Math.Clamp(cells, 0, HomeRules.Cells);

    static CSVHomeBuildModel ModelOf(HomePlot plot, GmWords words) =>
        plot.Model(words.Int(0)) ?? throw new GmException($"there is no building {words[0]}");

    void OnBuildWord(string word, Action<HomePlot, GmWords> build) => OnWord(word, (player, words) =>
    {
        var home = player.Get<HomeState>();
        var before = home.Buildings.Count;
        try
        {
            build(new HomePlot(Server.Tables, home), words);
        }
        finally
        {
            Construction.Show(player, home.Buildings.Skip(before));
        }
    });
}
