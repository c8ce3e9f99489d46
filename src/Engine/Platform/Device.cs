using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using SDL;

namespace Vexmoor.Engine;

/// <summary>What the machine says about itself. For its graphics see <see cref="Graphics"/>.</summary>
public static unsafe class Device
{
    private const int UsualProcessorMegahertz = 2400;
    private const double PowerSeconds = 20;

    private static (SDL_PowerState State, int Percent) _power;
    private static double _nextPower;

    /// <summary>What stands in for the machine's own answers, to see on a desktop what a phone would show.</summary>
    public static PlayedDevice Played { get; set; }

    public static string Name => Environment.MachineName;

    public static string Model => field ??= ReadSystemFile("/sys/class/dmi/id/product_name") ?? $"PC ({RuntimeInformation.OSArchitecture})";

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static RuntimePlatform Platform =>
        System.OperatingSystem.IsWindows() ? RuntimePlatform.Windows
        : System.OperatingSystem.IsMacOS() ? RuntimePlatform.MacOS
        : System.OperatingSystem.IsAndroid() ? RuntimePlatform.Android
        : System.OperatingSystem.IsIOS() ? RuntimePlatform.IOS
        : RuntimePlatform.Linux;

    /// <summary>
    /// 32 hexadecimal digits, drawn at the first start and kept with the player's files. It tells nothing about the machine.
    /// </summary>
    public static string UniqueId => field ??= LoadOrDrawId(Path.Combine(Folders.Persistent, "device-id"));

    public static int ProcessorCount => Environment.ProcessorCount;

    /// <summary>Where the system does not tell, that of an ordinary desktop.</summary>
    public static int ProcessorMegahertz =>
        int.TryParse(ReadSystemFile("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq"),
            CultureInfo.InvariantCulture, out int kilohertz)
            ? kilohertz / 1000
            : UsualProcessorMegahertz;

    public static int MemoryMegabytes => SDL3.SDL_GetSystemRAM();

    /// <summary>
    /// An estimate, as OpenGL does not tell: none for the software renderer, else the quarter of the memory that it may share.
    /// </summary>
    public static int GraphicsMemoryMegabytes => Graphics.IsAvailable && !Graphics.IsSoftware ? MemoryMegabytes / 4 : 0;

    /// <summary>From 0 to 1; full without a battery.</summary>
    public static float BatteryLevel => Played.BatteryLevel ?? (Power.Percent < 0 ? 1 : Power.Percent / 100f);

    public static bool IsCharging => Played.IsCharging ?? Power.State == SDL_PowerState.SDL_POWERSTATE_CHARGING;

    /// <summary>On Linux another program answers, and the frame waits for it, so it is asked seldom.</summary>
    private static (SDL_PowerState State, int Percent) Power
    {
        get
        {
            if (Time.Real >= _nextPower)
            {
                int percent;
                _power = (SDL3.SDL_GetPowerInfo(null, &percent), percent);
                _nextPower = Time.Real + PowerSeconds;
            }

            return _power;
        }
    }

    public static Reachability Reachability =>
        Played.Reachability ?? (NetworkWatch.IsAvailable ? Reachability.LocalNetwork : Reachability.None);

    public static SystemLanguage Language
    {
        get
        {
            using SDLPointerArray<SDL_Locale>? locales = SDL3.SDL_GetPreferredLocales();
            return locales is not { Count: > 0 }
                ? SystemLanguage.Unknown
                : SystemLanguages.FromLocale(SDL3.PtrToStringUTF8(locales[0].language), SDL3.PtrToStringUTF8(locales[0].country));
        }
    }

    internal static string LoadOrDrawId(string path)
    {
        if (Guid.TryParseExact(ReadSystemFile(path), "N", out Guid kept))
        {
            return kept.ToString("N");
        }

        string id = Guid.NewGuid().ToString("N");
        try
        {
            SafeFile.Write(path, Encoding.ASCII.GetBytes(id));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The device's id could not be kept in {path}, so the next start will have another: {exception.Message}");
        }

        return id;
    }

    private static string? ReadSystemFile(string path)
    {
        try
        {
            return File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 0 } text ? text : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}

public enum Reachability
{
    None = 0,
    Carrier = 1,
    LocalNetwork = 2,
}

/// <summary>Where a value is missing, the machine's own counts.</summary>
public readonly record struct PlayedDevice(float? BatteryLevel, bool? IsCharging, Reachability? Reachability);
