/*
 * Runs a camera rig in a small test world and checks where it settles, how it glides and what may
 * disturb it. The constructor builds a target, a rig and a camera below the rig; the tests then
 * change the rig directly or post a CameraMsg, let frames pass and read the result. The frame
 * counts belong to the expectations: a few frames catch a movement under way, many show where it
 * ends. Left alone, the rig keeps 8 away from a point one above the target, at 35 degrees.
 */
using System.Numerics;
using CSV;
using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Game.Tests.Scene;

public sealed class CameraTests : IDisposable
{
    readonly TestWorld world = new();
    readonly SceneObject target;
    readonly CameraDriven rig;
    readonly Camera camera;

    public CameraTests()
    {
        // The bus is static, so it is replaced before the rig is added: Post and the components
        // made here then meet on the same bus.
        WyxGameService.messageBus = new WyxBasicMessageBus();
        target = new SceneObject("target");
        var item = new SceneObject("rig");
        camera = new SceneObject("camera", item).Add<Camera>();
        camera.Object.Tag = "MainCamera";
        rig = item.Add<CameraDriven>();
        rig.SetViewTarget(target.Transform);
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void It_looks_at_the_target_from_behind_and_above()
    {
        world.Frames(2);
        // With distance 8 and angle 35 the rig stands at about (0, 5.59, -6.55): 8 * sin 35 is
        // 4.59 above the point it looks at, 8 * cos 35 is 6.55 behind it.
        const float Angle = 35 * Rotation.ToRadians;
        Near(new Vector3(0, 1 + 8 * MathF.Sin(Angle), -8 * MathF.Cos(Angle)), rig.Transform.Position);
        Near(Vector3.Normalize(Vector3.UnitY - rig.Transform.Position), rig.Transform.Forward);

        // A change glides and arrives.
        rig.ViewDistance = 4;
        world.Frames();
        // One frame must start the way from 8 to 4 without jumping there.
        Assert.InRange(Distance, 7, 7.999f);
        world.Frames(1500);
        Assert.Equal(4, Distance, 0.01f);
    }

    [GameFact]
    public void A_free_turn_lasts_until_the_player_walks()
    {
        world.Frames();
        // The 500 sideways become 90 degrees and the -30 shortens 8 to 7.2. One frame is enough
        // for the rig to be there, so a free turn doesn't glide.
        rig.FreeRotate(new Vector2(500, -30));
        world.Frames();
        Assert.Equal((90f, 7.2f), (rig.ViewDegree, rig.ViewDistance));
        Assert.Equal(7.2f, Distance, 0.01f);

        // At the farthest and the nearest the camera tilts, within its limits.
        rig.FreeRotate(new Vector2(0, 1000));
        // From 7.2 the distance can only grow to 8; the drag then tilts the camera from 35 degrees
        // up to the limit of 60.
        Assert.Equal((60f, 8f), (rig.ViewAngle, rig.ViewDistance));
        rig.EnableFreeRotate(false);
        // Switching the free turn off doesn't end its view. Only the player's move brings the
        // angle back to 35, and even then the degree stays at 90.
        world.Frames(120);
        Assert.Equal(60, rig.ViewAngle);
        rig.OnPlayerMoved();
        world.Frames(70);
        Assert.Equal((35f, 8f, 90f), (rig.ViewAngle, rig.ViewDistance, rig.ViewDegree));
    }

    [GameFact]
    public void Wheel_and_right_button_move_the_camera_until_they_are_let_go()
    {
        rig.Object.Add<CameraControls>();
        Input.Current.Scroll(2);
        // Given as a share of the screen height, so that the test asks for the same gesture at any
        // screen size.
        Input.Current.DragRight(new Vector2(Screen.Current.Height / 3f, 0));
        world.Frames(30);
        Assert.InRange(rig.ViewDistance, 5.5f, 6.9f);
        Assert.InRange(rig.ViewDegree, 55, 70);
        world.Frames(2);
        Assert.False(rig.IsFreeRotating);
    }

    [GameFact]
    public void A_push_comes_nearer_and_goes_back()
    {
        world.Frames();
        // The push takes 2 from the distance of 8, so it stands at 6 in frame 12. The three
        // durations add up to 0.4 seconds, and by frame 32 the rig is back.
        rig.OnDepthEvent(2, [0.1f, 0.2f, 0.1f]);
        world.Frames(12);
        Assert.Equal(6, Distance, 0.01f);
        world.Frames(20);
        Assert.Equal((8f, 8f), (rig.ViewDistance, MathF.Round(Distance, 2)));

        rig.OnDepthEvent(2, [0.1f, 0.2f, 0.1f]);
        world.Frames(12);
        // A zoom in the middle of a push must win: once the push would be over, the distance is 15
        // and hasn't been put back to 8.
        Post(CameraMsg.MsgCode.Zoom, -4f);
        world.Frames(60);
        Assert.Equal(15, rig.ViewDistance);
    }

    [GameFact]
    public void The_locked_view_moves_over_the_ground_and_returns_at_once()
    {
        target.Transform.Position = new Vector3(5, 0, 5);
        world.Frames();
        Post(CameraMsg.MsgCode.LockView, true);
        world.Frames();
        // The locked view looks at the ground point itself, not at the point one above the target.
        Assert.Equal(new Vector3(5, 0, 5), rig.LookAtPos);
        Assert.Equal(30, camera.FieldOfView);
        Post(CameraMsg.MsgCode.LockViewMove, new Vector3(1, 0, 0));
        Post(CameraMsg.MsgCode.Zoom, 100f);
        // Read without a frame in between: the messages take effect inside Post. The distance is
        // held between 15 and 40, so zooming by 100 either way ends at a limit.
        Assert.Equal((new Vector3(6, 0, 5), 15f), (rig.LookAtPos, rig.ViewDistance));
        Post(CameraMsg.MsgCode.Zoom, -100f);
        Assert.Equal(40, rig.ViewDistance);
        // A collider's view parameters must not get through while the view is locked.
        rig.ChangeParameterByCollider(3, 20, 0, 1, 0.3f, true);
        Assert.Equal(40, rig.ViewDistance);

        Post(CameraMsg.MsgCode.LockView, false);
        rig.SetViewTarget(target.Transform);
        world.Frames();
        // A single frame restores the distance, whereas an ordinary change of ViewDistance would
        // still be gliding.
        Assert.Equal((8f, 8f), (rig.ViewDistance, MathF.Round(Distance, 2)));
    }

    [GameTheory]
    [InlineData(60)]
    [InlineData(10)]
    public void The_locked_view_glides_as_fast_on_any_machine(int framesPerSecond)
    {
        Post(CameraMsg.MsgCode.LockView, true);
        Post(CameraMsg.MsgCode.LockViewMove2, new Vector3(10, 0, 0));
        // Both cases last 0.2 seconds, as 12 frames of 1/60 or 2 of 1/10, and must cover the same
        // 7.18 of the 10 units. A glide by a fixed share per frame would fail here.
        world.Frames(framesPerSecond / 5, 1f / framesPerSecond);
        Assert.Equal(7.18f, rig.Transform.Position.X, 0.01f);
    }

    [GameFact]
    public void A_screen_opens_around_the_player_and_sails_and_a_house_sink_while_they_hide_him()
    {
        var screen = new SceneObject("screen").Add<MeshRenderer>();
        // A flat triangle at z = -1, between the player at 0 and the camera at about z = -6.55. It
        // is 9 high in the middle, where the line of sight passes at about 1.7.
        screen.Mesh = new Mesh([Corner(-9, 0, -1), Corner(0, 9, -1), Corner(9, 0, -1)]);
        var sails = new SceneObject("Sails").Add<MeshRenderer>();
        // The same mesh as the screen, so the object's name is all that differs, yet it sinks
        // instead of opening.
        sails.Mesh = screen.Mesh;
        var house = new SceneObject("house").Add<MeshRenderer>();
        house.Mesh = new Mesh([.. screen.Mesh.Vertices, Corner(-9, 0, -4), Corner(0, 9, -4), Corner(9, 0, -4)]);
        world.Frames(60);
        Assert.True(screen.Opens);
        Assert.InRange(RenderState.Current.Sights[0].W, 1.5f, 3);
        // The house is cut below the line of sight, which rises towards the camera: about 1.7 high
        // at z = -1 and 3.8 at z = -4. The stump may therefore be taller at the back.
        Assert.InRange(HeightAt(-1), 0.5f, 1);
        Assert.InRange(HeightAt(-4), 2, 2.5f);
        Assert.True(house.Top < 0);
        Assert.True(sails.Top < 0);

        // The player now stands on the camera's side of all three meshes, so nothing hides him and
        // they must be whole again.
        target.Transform.Position = new Vector3(0, 0, -9);
        world.Frames(150);
        Assert.False(screen.Opens);
        Assert.Equal(0, RenderState.Current.Sights[0].W);
        Assert.Null(house.Stump);
        Assert.Null(sails.Stump);

        // Needs a stump, so it can be called only while the house is sunk. The exact comparison
        // works because cutting leaves the north coordinate of the corners as it was.
        float HeightAt(float north) => house.Stump!.Vertices.Where(corner => corner.Position.Z == north).Max(static corner => corner.Position.Y);

        static Vertex Corner(float x, float y, float z) => Vertex.Textured(new Vector3(x, y, z), 0, 0, Color.White);
    }

    [GameFact]
    public void Shakes_add_up_and_end_where_the_camera_rests()
    {
        var shake = new CSVEvtCameraShake
        {
            fArrShakeStrength = [0.5f, 0],
            iShakeCount = 2,
            fInterval = 0.2f,
            fArrMoveInDuration = [0, 0, 0]
        };
        Post(CameraMsg.MsgCode.Shake, shake);
        Post(CameraMsg.MsgCode.Shake, shake);
        world.Frames(5);
        // Each shake has a strength of 0.5 along X, so a value near 1 shows that the second is
        // added and doesn't replace the first.
        Assert.InRange(camera.Transform.LocalPosition.X, 0.9f, 1.2f);
        Assert.Equal(0, camera.Transform.LocalPosition.Y);
        // Still moving after 34 frames, at rest by 39. The end must be exactly zero, or repeated
        // shakes would shift the camera on its rig.
        world.Frames(29);
        Assert.NotEqual(0, camera.Transform.LocalPosition.X);
        world.Frames(5);
        Assert.Equal(Vector3.Zero, camera.Transform.LocalPosition);
    }

    [GameFact]
    public void A_zone_has_a_view_for_each_side()
    {
        var zone = new SceneObject("zone").Add<CameraCollider>();
        zone.ViewDistance = 5;
        zone.ViewDegree = 10;
        zone.ReverseViewDegree = 200;
        zone.ForbidFreeCamera = true;
        zone.RestoreGlobal = true;
        // The box reaches from -2 to 2 around the origin: z = 1 and z = -1 lie inside on opposite
        // sides, z = 9 lies outside.
        zone.Object.Add<BoxCollider>().Size = new Vector3(4);
        zone.Object.Get<BoxCollider>()!.IsTrigger = true;
        target.Tag = "Player";
        target.Add<BoxCollider>();
        target.Add<RigidBody>().IsKinematic = true;
        rig.EnableFollowDir(true);

        Walk(1);
        Assert.Equal((5f, 10f, false), (rig.ViewDistance, rig.ViewDegree, rig.IsFollowTargetDir));
        rig.FreeRotate(Vector2.One);
        Assert.False(rig.IsFreeRotating);
        Walk(9);
        // RestoreGlobal gives back the distance of 8 and the following that the zone had switched
        // off.
        Assert.Equal((8f, true), (rig.ViewDistance, rig.IsFollowTargetDir));
        Walk(-1);
        Assert.Equal(200, rig.ViewDegree);

        void Walk(float z)
        {
            target.Transform.Position = new Vector3(0, 0, z);
            world.Frames(3);
        }
    }

    [GameFact]
    public void Only_the_highest_quality_has_ambient_occlusion()
    {
        var effect = camera.Object.Add<AmbientOcclusion>();
        world.Frames();
        Assert.False(effect.Enabled);

        var options = NetData.Instance.Options = new NetOptions(null);
        // High comes twice to show that the effect also returns after being switched off. No frame
        // runs in the loop, so RefreshGQuality itself must reach the effect.
        foreach (var quality in new[] { NetOptions.GraphicQuality.High, NetOptions.GraphicQuality.Medium, NetOptions.GraphicQuality.High,
            NetOptions.GraphicQuality.Low })
        {
            options.RefreshGQuality(quality);
            Assert.Equal(quality == NetOptions.GraphicQuality.High, effect.Enabled);
        }
    }

    /// <summary>
    /// Measured from the point the unlocked rig looks at, so it equals ViewDistance once the rig
    /// has arrived.
    /// </summary>
    float Distance => Vector3.Distance(rig.Transform.Position, target.Transform.Position + Vector3.UnitY);

    static void Post(CameraMsg.MsgCode code, object? data) => WyxGameService.messageBus.Post(new CameraMsg(code, data));

    static void Near(Vector3 expected, Vector3 actual) => Assert.InRange(Vector3.Distance(expected, actual), 0, 0.001f);
}
