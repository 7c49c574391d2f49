/** A name of so many letters stands as it is; of a longer one, only the first few do. */
const most = 16;
const kept = 13;

interface Signs {
  /** Before the last digits of an account. */
  readonly Txt_maskedAccountNumber: string;
  /** In place of the rest of a name. */
  readonly Txt_maskedAccountName: string;
}

/** Tells people apart with whom the customer invests, by name and account. */
export function trimString(
  name: string,
  accountNumber: string,
  { Txt_maskedAccountNumber: hidden, Txt_maskedAccountName: rest }: Signs,
): string {
  const shown = name.length > most ? name.slice(0, kept).trimEnd() + rest : name;
  return accountNumber ? `${shown} ${hidden}${accountNumber.slice(-4)}` : shown;
}
