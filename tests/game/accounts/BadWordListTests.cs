/*
 * Loads the shipped word lists into the bad word service and asks it about names that merely
 * contain a bad word and names that must be refused.
 */
namespace Noxel.Tests.Game.Accounts;

/// <summary>Tests the word lists that are shipped with the game.</summary>
public class BadWordListTests : ServerFixture
{
    /// <summary>
    /// The pairs mark the border: Dickens passes but "dick" doesn't, Slutsky passes but "sluts"
    /// doesn't, and Kate1988 passes although "Max 88" is refused. D1ckhead_7 shows that a digit in
    /// place of a letter doesn't hide a word.
    /// </summary>
    [Theory]
    [InlineData("Nazir", false)]
    [InlineData("Kate1988", false)]
    [InlineData("Slutsky", false)]
    [InlineData("Мудрый Хуан", false)]
    [InlineData("Dr. Cockburn", false)]
    [InlineData("Pussycat", false)]
    [InlineData("Dickens", false)]
    [InlineData("Felix Wankel", false)]
    [InlineData("Matsushita", false)]
    [InlineData("Scunthorpe 7175", false)]
    [InlineData("Херсон", false)]
    [InlineData("Педро Лебедь", false)]
    [InlineData("Мандарин", false)]
    [InlineData("Жидков", false)]
    [InlineData("Лох Несс", false)]
    [InlineData("Небо Худеет", false)]
    [InlineData("dick", true)]
    [InlineData("D1ckhead_7", true)]
    [InlineData("pussy", true)]
    [InlineData("motherfucker", true)]
    [InlineData("урод", true)]
    [InlineData("долбоёб", true)]
    [InlineData("Говно", true)]
    [InlineData("педик", true)]
    [InlineData("ЧМО", true)]
    [InlineData("a n4zi", true)]
    [InlineData("Max 88", true)]
    [InlineData("sluts", true)]
    [InlineData("сука", true)]
    [InlineData("ann . com", true)]
    public void Bad_words_are_refused_but_not_names_that_contain_them(string name, bool refused)
    {
        var service = Get<BadWordService>();
        service.Configure("Configs/BadWordConfig");
        // Null means that the promise ended without an error.
        Assert.Null(Outcome(Get<BadWordLoader>().Load()));
        Assert.Equal(refused, service.Contains(name));
    }
}
