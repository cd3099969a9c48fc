namespace Engine;

/// <summary>Archives hold a template as markup with the path that it was written for.</summary>
sealed class TemplateCodec : AssetCodec<Template>
{
    public override bool ReadsOnWorker => false;

    protected override Template Read(AssetReader reader) => World.Current.Get<TemplateMarkup>().Build(reader.ReadText(), reader.ReadText());

    protected override void Write(AssetWriter writer, Template asset) =>
        throw new NotSupportedException("A template is written as its markup: first its path, then the text.");
}
