/*
 * Builds a text of one "label:value" line per property when the component starts, and puts it into
 * messageText. OnStart reads Device and Graphics once, so later changes do not show.
 */
using System.Globalization;
using System.Text;

namespace Vexmoor.Client;

/// <summary>Lists the device's hardware and system in a text, for developers.</summary>
public sealed class DeviceInfo : Component
{
    // OpenGL tells no numbers for the card and its maker.
    private const int UnknownId = 0;

    public Text messageText = null!;

    private readonly StringBuilder _info = new();

    protected override void OnStart()
    {
        _info.Append("设备与系统信息:\n");
        Add("设备模型", Device.Model);
        Add("设备名称", Device.Name);
        // Every platform other than Android and iOS counts as a desktop.
        Add("设备类型（PC电脑，掌上型）", Device.Platform is RuntimePlatform.Android or RuntimePlatform.IOS ? "Handheld" : "Desktop");
        Add("系统内存大小MB", Device.MemoryMegabytes);
        Add("操作系统", Device.OperatingSystem);
        Add("设备唯一标识符", Device.UniqueId);
        Add("显卡ID", UnknownId);
        Add("显卡名称", Graphics.DeviceName);
        Add("显卡类型", Graphics.IsAvailable ? "OpenGLCore" : "Null");
        Add("显卡供应商", Graphics.DeviceVendor);
        Add("显卡供应唯一ID", UnknownId);
        Add("显卡版本号", Graphics.DeviceVersion);
        Add("显存大小MB", Device.GraphicsMemoryMegabytes);
        // A fixed answer, not asked of the graphics driver.
        Add("显卡是否支持多线程渲染", false);
        Add("支持的渲染目标数量", Graphics.MaxRenderTargets);
        // Each line ends with a break, so the last one is trimmed off.
        messageText.Value = _info.ToString().TrimEnd();
    }

    /// <summary>
    /// The invariant culture keeps numbers in the same form under every system language.
    /// </summary>
    private void Add(string label, object value) => _info.Append(CultureInfo.InvariantCulture, $"{label}:{value}\n");
}
