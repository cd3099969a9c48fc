using Engine;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Stage.Tests;

public sealed class DeathPanelTests
{
    const int Rucksack = 2810;

    [GameFact]
    public void The_dog_that_fetches_the_bag_is_shown_with_it_and_leaves_with_the_panel()
    {
        using var game = new GameDriver();
        game.Enter();
        NetData.Instance.MainPlayerData!.WearEquip(new NetBagpackItem(Rucksack, NetEquipmentSlot.extraBag));
        Bus.Post(UIMsg.MsgCode.PlayerDead, new PlayerDeadData([], 61, true));
        game.Until(() => game.Seen("HomePet/BagLocation/*") is not null, "the bag in the dog's mouth");
        var dog = game.Seen("HomePet")!.Get<HomePetDisplay>()!;
        Assert.NotNull(game.Seen("DeathPanel/DogRT")!.Get<Picture>()!.Texture);
        Assert.Null(game.Seen("DeathPanel/DropItem"));

        Bus.Post(FieldSceneMsg.MsgCode.ReviveMainPlayer);
        game.Run(0.1);
        Assert.Null(SceneUnitContainer.GetUnit(dog.Srl));
        Assert.Null(game.Seen("DeathPanel"));
        Assert.NotNull(game.Seen("MainMenuPanel"));
    }
}
