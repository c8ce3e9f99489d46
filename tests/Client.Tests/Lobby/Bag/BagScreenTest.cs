/*
 * Lets tests of bag screens log in with chosen goods, reach a row of the hall's list and compare
 * what client and server count.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A test of the screens in the list under the player's card.</summary>
public abstract class BagScreenTest(TestServerOptions? options = null) : HallTest(options)
{
    protected static BagDataMgr Bag => BagDataMgr.Instance;

    protected void LogInWith(params (uint Id, uint Count)[] goods) =>
        Game.LogIn(prepare: player => player.Grant(goods.Select(stack => new Award { Id = stack.Id, Count = stack.Count })));

    protected void Open(string row)
    {
        Driver.WaitFor("UIHallMain/PlayButton");
        // The rows lie in a list that a tap on the player's name brings out, so the name is tapped
        // only while the list is hidden.
        if (!Driver.IsShown("UIHallMain/DropList"))
        {
            Driver.Tap("UIHallMain/CityMainPlayerButton/TextName");
        }

        Driver.Tap($"UIHallMain/UICityBtn{row}");
    }

    protected void AssertOwns(uint id, int count) =>
        Assert.Equal((count, count),
            (Bag.AllGoods.Where(goods => goods.ID == id).Sum(goods => goods.Count), Server.CountOf(Game.Id, $"{id}")));
}
