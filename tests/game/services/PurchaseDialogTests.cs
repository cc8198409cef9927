/*
 * Shows the dialog for a failed purchase and checks that its title tells the player's own
 * cancellation from a refund by the store.
 */
using Noxel.Tests.Shell.Ui;

namespace Noxel.Tests.Game.Services;

public class PurchaseDialogTests : UiFixture
{
    /// <summary>
    /// The first failure carries the canceled flag itself, while the second hides its reason in the
    /// inner exception with the receipt's status.
    /// </summary>
    public static TheoryData<Exception, string> Failures => new()
    {
        { new BillingPurchaseException("closed", canceled: true), "You cancelled the purchase." },
        { new BillingPurchaseException("refunded", new ServerReceiptValidateException(ReceiptValidationStatus.CANCELLED, "pack")), "The store has refunded the purchase." },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public void The_player_is_told_whether_he_or_the_store_cancelled_the_purchase(Exception failure, string title)
    {
        Get<DialogService>().ShowPurchaseFailure(failure, new NullLogger(), "");
        Assert.Equal(title, Text(Opened<AlertDialog>(), "TitleText"));
    }
}
