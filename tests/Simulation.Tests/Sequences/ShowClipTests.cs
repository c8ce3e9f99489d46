/*
 * Checks what the presentation clips ask of the view, and when, without a real view. EffectTest is
 * given a RecordingView proxy as its presenter, which logs method names into the static Shown and
 * answers from the flags Visible and Loaded. The tests set the flags, run sequences inside Calls
 * and compare the logged names in order. Objects handed out by the proxy write to the same log, so
 * calls on different interfaces form one list.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class ShowClipTests() : EffectTest(RecordingView.Create<IBattlePresenter>(Shown = new ViewLog()))
{
    /// <summary>
    /// Static because an argument to the base constructor cannot use instance members. The class
    /// header assigns a new log before EffectTest's constructor runs, and xUnit runs the tests of
    /// one class one after another, so they do not mix.
    /// </summary>
    private static ViewLog Shown { get; set; }

    [Fact]
    public void NothingIsMadeOrHeardOnAHiddenBoard()
    {
        Shown.Visible = false;
        Type[] clips =
        [
            typeof(FcPlayEffect), typeof(FcPlayLineEffect), typeof(FcCreateGameObject), typeof(FcCreateLineGameObject),
            typeof(FcPlayAduio), typeof(FcPlayAduioLoop),
        ];
        Assert.Empty(Calls(() =>
        {
            Run([.. clips.Select(clip => Clip(clip, 0, 150))]);
            // Three frames go past the clips' end at 150, so their stopping is covered as well.
            Board.Step(3);
        }));
    }

    [Fact]
    public void AnObjectWaitsForTheBoardAndItsTemplateAndGoesWithItsClip()
    {
        Shown.Visible = Shown.Loaded = false;
        FunctionSeq sequence = Run(Clip(new FcCreateGameObjectMeta { StoreIndex = 0 }, 0, -1));
        Shown.Visible = true;
        Assert.Equal(["PrepareEffect"], Calls(() => Board.Step()));
        Shown.Loaded = true;
        // Three frames log a single creation: once the object exists, it is neither prepared nor
        // made again.
        Assert.Equal(["PrepareEffect", "CreateEffect", "SetFacing"], Calls(() => Board.Step(3)));
        Assert.NotNull(sequence.Param.GetGameObject(0));

        // Hidden before the stop, because the release must not depend on a visible board.
        Shown.Visible = false;

        Assert.Equal(["Release"], Calls(sequence.Stop));
        Assert.Null(sequence.Param.GetGameObject(0));
    }

    [Fact]
    public void ALoopedSoundStartsOverWhenTheBoardIsShownAgain()
    {
        Assert.Equal(["PlaySound", "StopSound", "PlaySound", "StopSound"], Calls(() =>
        {
            Run(Clip(typeof(FcPlayAduioLoop), 0, 450));
            // These are the frames 75 to 450. The sound stops at 150, starts over at 300 and ends
            // with its clip at 450; the second hidden frame asks for no further stop.
            foreach (bool visible in new[] { true, false, false, true, true, true })
            {
                Shown.Visible = visible;
                Board.Step();
            }
        }));
    }

    [Fact]
    public void ModelAndAnimationRequestsReachAHiddenEntityAndAreWithdrawn()
    {
        Shown.Visible = false;
        Assert.Equal(
            ["ChangePerformerRes", "PlayAnim", "DetachModel", "RevertPerformerRes", "StopAnim"],
            Calls(() => Run(Clip(new FcChangeModelMeta { Detach = true }, 0, -1), Clip(typeof(FcPlayAnimLoop), 0, -1)).Stop()));
    }

    [Fact]
    public void AGlideCoversTheSameWayAtAnyFrameRate()
    {
        FunctionSeq sequence = Run(Clip(new FcCreateGameObjectMeta { StoreIndex = 0 }, 0, -1), Clip(typeof(FcMoveGameObject), 0, 300));
        var glide = (IPresentationUpdator)sequence.ClipLines[1].Current;
        Board.Step();
        (Vector2d Goal, float GapLeft) Move(float seconds)
        {
            glide.UpdatePresentation(seconds);
            return ((Vector2d)Shown.LastArguments[0], 1 - (float)Shown.LastArguments[1]);
        }

        // After 75 of 300 ms the goal is a quarter of the way from Hero to Foe, measured between
        // cell centres: 1.5 + 4 / 4 = 2.5.
        Assert.Equal(Vec(2.5, 1.5), Move(0).Goal);
        Assert.Equal(0.7, Move(1 / 30f).GapLeft, 4);
        // The shares of the gap that the frames leave multiply, so four frames of 1/120 s must
        // leave the same 0.7 as one of 1/30 s.
        Assert.Equal(0.7, Math.Pow(Move(1 / 120f).GapLeft, 4), 4);
    }

    private static List<string> Calls(Action action)
    {
        Shown.Calls.Clear();
        action();
        // This is the live list and not a copy, so the next Calls empties an earlier result.
        return Shown.Calls;
    }

    public sealed class ViewLog
    {
        public readonly List<string> Calls = [];
        public object[] LastArguments;
        public bool Visible = true;
        public bool Loaded = true;
    }

    /// <summary>Stands for any of the presentation's interfaces and notes what is asked of it.</summary>
    public class RecordingView : System.Reflection.DispatchProxy
    {
        private ViewLog _log;

        public static T Create<T>(ViewLog log) => (T)Create(typeof(T), log);

        protected override object Invoke(System.Reflection.MethodInfo method, object[] args)
        {
            // Visibility queries stay out of the log; otherwise they would appear between the
            // expected requests and overwrite LastArguments.
            if (method.Name == "get_Visible")
            {
                return _log.Visible;
            }

            _log.Calls.Add(method.Name);
            _log.LastArguments = args;
            Type result = method.ReturnType;
            // An interface result is a new proxy on the same log, which is how the Release of a
            // created object gets recorded.
            return result == typeof(bool) ? _log.Loaded
                : result == typeof(uint) ? 1u
                : result.IsInterface && !result.IsGenericType ? Create(result, _log)
                : null;
        }

        private static object Create(Type type, ViewLog log)
        {
            var view = (RecordingView)Create(type, typeof(RecordingView));
            // Set after creation, because DispatchProxy builds the proxy through a parameterless
            // constructor.
            view._log = log;
            return view;
        }
    }
}
