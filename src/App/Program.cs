using App;
using Engine.Desktop;

Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException mistake)
{
    Console.Error.WriteLine($"{mistake.Message}\n\n{Options.Usage}");
    return 2;
}

if (options.Answer is { } answer)
{
    Console.WriteLine(answer);
    return 0;
}

if (!Display.Exists)
{
    Console.Error.WriteLine("The game needs a display, and there is none.");
    return 1;
}

DesktopGame.Run(options);
return 0;
