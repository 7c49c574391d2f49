/** The companies that send bills. */
import type { DescribedField } from '#base/described-field';
import { textField } from '../described';
import { countryOf, type Market } from '../markets';
import { Refusal } from '../refusal';

export interface Biller {
  /** With these digits its codes begin. */
  readonly id: string;
  readonly name: string;
  readonly group: string;
  /** By which it knows its customers. */
  readonly reference: DescribedField;
}

const digits = (fieldKey: string, fieldLabel: string) =>
  textField(fieldKey, fieldLabel, { MinLength: '7', MaxLength: '10', ValidChars: '0-9' });
const phone = { group: 'Telephone and internet', reference: digits('MOBILENUMBER', 'Telephone number') };
export const house = {
  group: 'Water, heating and power',
  reference: digits('WATERNUMBER', 'Your customer number'),
};

/** Whose bills bear a bar code. */
export const billers: readonly Biller[] = [
  { id: '2026', name: 'Northside Heating', ...house },
  { id: '2031', name: 'Bluebell Internet', ...phone },
  { id: '2040', name: 'Riverside Water', ...house },
  { id: '2044', name: 'City Power', ...house },
  { id: '2052', name: 'Clearline Telecom', ...phone },
];

const towns =
  'Alderbrook Birchmere Cedarholm Dunvale Eastwick Fernhollow Glenmoor Hartsford ' +
  'Ivystone Juniperton Kestrelby Larkswood Maplecross Northmere Oakhampton Pinefield';
const services =
  'Water Power Gas Heating Waste Parking Library School Nursery Clinic Pool Museum Ferry Market';
/** Each town has its own. */
const publicServices = towns.split(' ').flatMap((town, place) =>
  services.split(' ').map((service, number): Biller => {
    const id = String(3000 + place * 20 + number);
    return { id, name: `${town} ${service}`, ...house, group: 'Public services' };
  }),
);

/** All that take payments. In some markets they are too many for a list. */
export const companiesIn = (market: Market): readonly Biller[] =>
  countryOf(market) === 'HK' ? [...billers, ...publicServices] : billers;

/** The kinds of bill that a company tells apart, by their codes. */
export const billTypesOf = ({ group }: Biller): readonly (readonly [code: string, name: string])[] =>
  ({
    [house.group]: [
      ['Metered', 'What the meter says'],
      ['Advance', 'An advance payment'],
    ] as const,
    [phone.group]: [['Telephone', 'The telephone bill']] as const,
  })[group] ?? [];

/** Behind the company the code has the amount, in the smallest coins, and the customer's number there. */
const layout = /^(?<id>\d{4})(?<amount>\d{13})(?<number>\d{10})\d*$/;

/** Whose bill it is, and how the company knows the customer. */
export function billerIn(barcode: string) {
  const { id, amount = '', number = '' } = layout.exec(barcode)?.groups ?? {};
  const biller = billers.find((one) => one.id === id);
  if (!biller) throw new Refusal('UNKNOWN_BILL', 'We know no bill with this number. Please check it.');
  return { name: biller.name, number: number.replace(/^0+/, ''), amount };
}

export const barcodeOf = (name: string, amount: string, number: string): string =>
  `${billers.find((one) => one.name === name)?.id}${amount.padStart(13, '0')}${number.padStart(10, '0')}`;
