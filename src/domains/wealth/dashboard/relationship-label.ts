import { spellDigitsForScreenReader } from '#base/text';

/** A name of so many letters stands as it is; of a longer one, only the first few do. */
const most = 16;
const kept = 13;

interface Signs {
  /** Before the last digits of an account. */
  readonly Txt_maskedAccountNumber: string;
  /** In place of the rest of a name. */
  readonly Txt_maskedAccountName: string;
}

/** Tells people apart with whom the customer invests, by name and account: as it stands there, or as it is said. */
export function trimString(
  name: string,
  accountNumber: string,
  { Txt_maskedAccountNumber: hidden, Txt_maskedAccountName: rest }: Signs,
  isSpoken = false,
): string {
  const shown = name.length > most ? name.slice(0, kept).trimEnd() + rest : name;
  const end = accountNumber.slice(-4);
  return end ? `${shown} ${hidden}${isSpoken ? spellDigitsForScreenReader(end) : end}` : shown;
}
