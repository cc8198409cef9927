using Noxel.Tests.Shell.Ui;

namespace Noxel.Tests.Game.Services;

public class PurchaseDialogTests : UiFixture
{
    public static TheoryData<Exception, string> Failures => new()
    {
        { new BillingPurchaseException("closed", canceled: true), "You cancelled the purchase." },
        { new BillingPurchaseException("refunded", new ServerReceiptValidateException(ReceiptValidationStatus.CANCELLED, "pack")), "The store has refunded the purchase." },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public void Whoever_pays_hears_who_ended_the_purchase(Exception failure, string title)
    {
        Get<DialogService>().ShowPurchaseFailure(failure, new NullLogger(), "");
        Assert.Equal(title, Text(Opened<AlertDialog>(), "TitleText"));
    }
}
