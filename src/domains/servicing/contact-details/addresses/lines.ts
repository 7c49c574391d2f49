import type { Address } from '../records';

/** As it stands on a letter. */
export const linesOf = (address: Address): readonly string[] =>
  [
    [address.addressline1],
    [address.addressline2],
    [address.addressline3, address.addressline4],
    [[address.town, address.state].filter(Boolean).join(', ')],
    [address.countryName, address.postalCode],
  ]
    .map((line) => line.filter(Boolean).join(' '))
    .filter(Boolean);
