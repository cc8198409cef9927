using System.Text.Json;

namespace GameServer.Tests;

/// <summary>
/// The process is killed again and again while players buy, take gifts and save. Whatever was answered must be there
/// afterwards; the one call in flight has happened or has not, and its resend makes it happen once.
/// </summary>
public sealed class KillTests
{
    private const int Kills = 200;
    private const int Servers = 4;

    [Fact]
    public async Task NothingAnsweredIsLostAndNothingIsHalfDone() =>
        await Task.WhenAll(Enumerable.Range(0, Servers).Select(seed => Task.Run(() => KillOneServer(new Random(seed)))));

    private static async Task KillOneServer(Random random)
    {
        using var folder = new TestFolder();
        Customer[] customers = [new Buyer(), new Payer(), new GiftTaker(), new Saver()];
        for (var kill = 0; kill < Kills / Servers; kill++)
        {
            using var server = new ServerProcess(folder.Path, "--admin", "--store", "open");
            // Some servers are killed while they start.
            if (kill % 10 == 0)
            {
                await Task.Delay(random.Next(500));
                continue;
            }
            var address = (await server.Address())!;
            var secret = Secrets.Load(folder.Path).DeviceSecret;
            var playing = customers.Select(customer => customer.Play(address, secret)).ToArray();
            await Task.WhenAll(customers.Select(customer => customer.Served));
            await Task.Delay(random.Next(20));
            server.Kill();
            await Task.WhenAll(playing);
        }
        using var last = new ServerProcess(folder.Path, "--admin", "--store", "open");
        var end = await last.Address();
        foreach (var customer in customers)
            await customer.Check(end!);
    }

    private sealed record Change(string Path, (string, object)[] Fields, string Before, string After)
    {
        public string Id { get; } = Guid.NewGuid().ToString();
    }

    /// <summary>Makes one change after the other and knows what the server must hold.</summary>
    private abstract class Customer
    {
        private string? _token;
        private string? _state;
        private Change? _open;
        private TaskCompletionSource _served = new();

        /// <summary>Completes when the server has answered a change since it was last started.</summary>
        public Task Served => _served.Task;

        public async Task Play(string address, string secret)
        {
            _served = new TaskCompletionSource();
            try
            {
                using var game = new GameClient(address, secret, GetType().Name) { Token = _token };
                if (_token == null)
                    _token = (await game.Register()).Token;
                await Check(game);
                while (true)
                {
                    _open ??= Next(_state!);
                    await Make(game, _open);
                    _served.TrySetResult();
                }
            }
            catch (Exception e) when (e is HttpRequestException or IOException)
            {
                // The test killed the server. But it does so only after a first answer: without one, the server failed by itself.
                _served.TrySetException(e);
            }
            catch (Exception e)
            {
                _served.TrySetException(e);
                throw;
            }
        }

        public async Task Check(string address)
        {
            using var game = new GameClient(address, "") { Token = _token };
            await Check(game);
        }

        protected abstract Task<string> Read(GameClient game);

        protected abstract Change Next(string state);

        /// <summary>Called once for each change, with the server's answer.</summary>
        protected virtual void Hear(JsonElement answer)
        {
        }

        private async Task Check(GameClient game)
        {
            var found = await Read(game);
            if (_open == null)
            {
                _state ??= found;
                Assert.Equal(_state, found);
                return;
            }
            Assert.Contains(found, new[] { _open.Before, _open.After });
            // The server doesn't recognise a repeated console command, so one that has worked must not be sent again.
            if (found == _open.Before || !_open.Path.StartsWith("console"))
            {
                var after = _open.After;
                await Make(game, _open);
                Assert.Equal(after, await Read(game));
            }
            else
            {
                _state = found;
                _open = null;
            }
        }

        private async Task Make(GameClient game, Change change)
        {
            game.CallId = change.Id;
            var answer = await game.Call(change.Path, change.Fields);
            Assert.NotEqual(JsonValueKind.False, answer.ValueKind);
            Assert.NotEqual(JsonValueKind.Null, answer.ValueKind);
            (_state, _open) = (change.After, null);
            Hear(answer);
        }
    }

    private sealed class Buyer : Customer
    {
        private const int Price = 30;

        protected override async Task<string> Read(GameClient game)
        {
            var items = (await game.Call("inventory/get")).GetProperty("items").EnumerateArray().ToList();
            return $"{await game.Buttons()} {(items.Count == 0 ? 0 : items[0].GetProperty("count").GetInt32())}";
        }

        protected override Change Next(string state)
        {
            var (buttons, traps) = (int.Parse(state.Split(' ')[0]), int.Parse(state.Split(' ')[1]));
            return buttons < Price
                ? new Change("buttons/add", [("buttonCount", 100)], state, $"{buttons + 100} {traps}")
                : new Change("shop/buyBoost", [("itemId", "boostTrap")], state, $"{buttons - Price} {traps + 1}");
        }
    }

    /// <summary>Pays in the store, has the receipt booked, ends the order.</summary>
    private sealed class Payer : Customer
    {
        private const string Product = "noxel.buttons100";

        private JsonElement _order;
        private int _step;

        private string Transaction => _order.GetProperty("transactionId").GetString()!;

        protected override async Task<string> Read(GameClient game)
        {
            var shelf = (await game.Call("store/products", ("language", "en"))).EnumerateArray();
            return State(await game.Buttons(), shelf.Any(product => product.TryGetProperty("transactionId", out _)));
        }

        protected override Change Next(string state)
        {
            var buttons = int.Parse(state.Split(' ')[0]);
            return _step switch
            {
                0 => new Change("store/pay", [("productId", Product)], state, State(buttons, true)),
                1 => new Change("purchase/validate", [("receiptDto", Receipt())], state, State(buttons + 100, true)),
                _ => new Change("store/finish", [("transactionId", Transaction)], state, State(buttons, false)),
            };
        }

        protected override void Hear(JsonElement answer)
        {
            if (_step == 0) _order = answer;
            if (_step == 1) Assert.Equal(1, answer.GetInt32());
            _step = (_step + 1) % 3;
        }

        private static string State(int buttons, bool isOrderOpen) => $"{buttons} {isOrderOpen}";

        private string Receipt() => JsonSerializer.Serialize(new
        {
            storeProductId = Product, transactionId = Transaction, storeType = 0,
            receipt = JsonSerializer.Serialize(new { Payload = _order.GetProperty("receipt").GetString() }),
        });
    }

    private sealed class GiftTaker : Customer
    {
        private static readonly int[] _gifts = [10, 15, 20, 25, 30, 40, 100];

        protected override async Task<string> Read(GameClient game)
        {
            var gift = await game.Call("dailyGift/get");
            var isOpen = DateTimeOffset.FromUnixTimeSeconds(gift.GetProperty("takeTime").GetInt64()).LocalDateTime.Date < DateTime.Now.Date;
            return State(gift.GetProperty("day").GetInt32(), gift.GetProperty("dailyGiftStatus").GetInt32() == 0, isOpen, await game.Buttons());
        }

        protected override Change Next(string state)
        {
            var words = state.Split(' ');
            var (day, rowIsOver, isOpen, buttons) = (int.Parse(words[0]), bool.Parse(words[1]), bool.Parse(words[2]), int.Parse(words[3]));
            var isLast = day == _gifts.Length;
            return isOpen
                ? new Change("dailyGift/take", [], state, State(isLast ? day : day + 1, isLast, false, buttons + _gifts[day - 1]))
                : new Change("consoleCommand/execute", [("command", "hoursDaily"), ("hours", -25)], state, State(rowIsOver ? 1 : day, false, true, buttons));
        }

        private static string State(int day, bool rowIsOver, bool isOpen, int buttons) => $"{day} {rowIsOver} {isOpen} {buttons}";
    }

    private sealed class Saver : Customer
    {
        private const int Size = 65536;

        protected override async Task<string> Read(GameClient game)
        {
            if (!await game.Agrees("snapshot/hasSaved"))
                return "0";
            var data = (await game.Call("snapshot/load")).GetProperty("object").GetBytesFromBase64();
            Assert.Equal(Size, data.Length);
            var number = BitConverter.ToInt32(data);
            Assert.Equal(Game(number), data);
            return number.ToString();
        }

        protected override Change Next(string state)
        {
            var number = int.Parse(state) + 1;
            return new Change("snapshot/save", [("gameSnapshotDto", JsonSerializer.Serialize(new { @object = Game(number) }))], state, number.ToString());
        }

        private static byte[] Game(int number)
        {
            var data = new byte[Size];
            new Random(number).NextBytes(data);
            BitConverter.TryWriteBytes(data, number);
            return data;
        }
    }
}
