namespace Server;

/// <summary>What a building does, as the table of models numbers it.</summary>
public enum BuildingFunction
{
    None = 0,
    Box = 1,
    Bench = 2,
    FirstAid = 3,
    Pieces = 4,
    Car = 5,
    Bed = 6,
    Kennel = 7,
    Postbox = 8,
    Bike = 9,
    Couch = 10,
    Board = 11,
    Mast = 12,
    Transmitter = 13,
    Clan = 14,
    Cage = 16,
    Trap = 17,
    Mine = 18,
    RaidLog = 19,
    Fence = 20,
    Garage = 21,
}
