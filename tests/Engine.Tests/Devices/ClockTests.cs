namespace Engine.Tests.Devices;

public sealed class ClockTests
{
    [Fact]
    public void A_frame_that_hung_moves_the_play_on_by_one_step_and_the_real_time_by_all()
    {
        var clock = new Clock { LongestStep = 0.25f };
        clock.Advance(0.125f);
        clock.Advance(4);
        Assert.Equal((0.375, 4.125), (clock.Time, clock.RealTime));
    }
}
