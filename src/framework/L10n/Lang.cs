namespace ZelkCommons.L10n.Model;

public enum Lang
{
    UNKNOWN = 0,
    RU = 1,
    EN = 2,
    CZ = 3,
    LV = 4,
    PL = 5,
    TR = 6,
    DE = 7,
    ES = 8,
    FR = 9,
    PT = 10,
}
