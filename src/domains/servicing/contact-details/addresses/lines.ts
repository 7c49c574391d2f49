import { fillIn } from '#base/text';
import type { Address } from '../records';
import type { Names } from '../texts';

/** As it stands on a letter: from the door to the country. */
export function linesOf(address: Address, { parts }: Names, isPolish = false): readonly string[] {
  // Where the building or house has a number of its own, the unit is a flat in it.
  const isFlat = Boolean(address.blockNumber || address.houseNumber);
  const wordFor = (name: keyof typeof parts) => parts[isFlat && name === 'unitNumber' ? 'flat' : name];
  const named = (...names: readonly (keyof typeof parts & keyof Address)[]) =>
    names.map((name) => address[name] && fillIn(wordFor(name), { value: address[name] }));
  const joined = (texts: readonly (string | undefined)[], separator = ', ') =>
    texts.filter(Boolean).join(separator);
  // A city can be a region by itself.
  const place = joined([...new Set([address.town, address.state, address.provinceCode])]);
  return [
    joined([address.addressline1]),
    joined([address.addressline2]),
    joined([address.addressline3, address.addressline4], ' '),
    joined(named('room', 'floorNumber', 'unitNumber', 'blockNumber')),
    joined([...named('alleyName', 'lane'), joined([address.houseNumber, address.streetName], ' ')]),
    // In Poland, the postal code belongs to the town.
    ...(isPolish
      ? [joined([address.postalCode, place], ' '), joined([address.countryName])]
      : [place, joined([address.countryName, address.postalCode], ' ')]),
  ].filter(Boolean);
}
