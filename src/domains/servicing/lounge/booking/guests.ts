import { fillInName } from '#base/text';
import type { Guest } from '../bookings';
import type { Line } from '#lumora/providers/views';

/** How long a mobile number can be, as the content says: in Singapore, and anywhere else. */
interface Lengths {
  readonly Txt_SG_MobileLenght: string;
  readonly Txt_Non_SG_MobileLenght: string;
}

/** One for each seat but the customer's own. Who has been named keeps his place. */
export const guestsFor = (seatsCount: number, named: readonly Guest[], nobody: Guest): readonly Guest[] =>
  Array.from({ length: seatsCount - 1 }, (_, place) => named[place] ?? nobody);

export const lengthOf = ({ countryCode }: Guest, lengths: Lengths): number =>
  Number(countryCode === '+65' ? lengths.Txt_SG_MobileLenght : lengths.Txt_Non_SG_MobileLenght);

/**
 * What is wrong with a guest, by its text. The number stays a text: as a figure it would lose its zeros, and eighteen
 * digits their end.
 */
export function faultOf(guest: Guest, lengths: Lengths) {
  const { countryCode, mobileNumber } = guest;
  if (!mobileNumber) return 'Err_Missing';
  if (!/^\d+$/.test(mobileNumber) || mobileNumber.length > lengthOf(guest, lengths)) return 'Err_Wrong';
  return countryCode ? undefined : 'Err_NoCountry';
}

/** The seats, and who takes those beside the customer's own. */
export const seatRows = (
  text: Readonly<Record<'Lbl_EventBooking_NofSeats' | 'Lbl_Guest', string>>,
  seatsCount: number | undefined,
  guests: readonly Guest[],
): Line[] => [
  ...(seatsCount ? [{ title: text.Lbl_EventBooking_NofSeats, value: String(seatsCount) }] : []),
  ...guests.map(({ countryCode, mobileNumber }, place) => ({
    title: fillInName(text.Lbl_Guest, { number: place + 1 }),
    value: `${countryCode} ${mobileNumber}`,
  })),
];
