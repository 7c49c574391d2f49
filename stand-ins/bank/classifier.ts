/** All addresses that the state knows, each with a code that begins like the one of the place that it lies in. */
import type { Address } from './books/contact-details';

/**
 * Codes have 13 digits for regions and cities, 17 for streets, 19 for buildings and postal codes.
 * A text alone names no place: Sovetskaya Street lies in Kasimov and in Tver.
 */
interface Entry {
  readonly level: string;
  readonly text: string;
  readonly code: string;
}

/** By the number of the region: its cities with their streets. */
const regions = {
  '77': { name: 'Moscow', cities: { Moscow: ['Arbat Street', 'Sadovaya Street', 'Tverskaya Street'] } },
  '78': { name: 'Saint Petersburg', cities: { 'Saint Petersburg': ['Liteyny Avenue', 'Nevsky Avenue'] } },
  '62': {
    name: 'Ryazan Region',
    cities: { Ryazan: ['Lenina Street', 'Pochtovaya Street'], Kasimov: ['Sovetskaya Street'] },
  },
  '69': { name: 'Tver Region', cities: { Tver: ['Sovetskaya Street', 'Volga Embankment'] } },
} satisfies Readonly<
  Record<string, { readonly name: string; readonly cities: Readonly<Record<string, readonly string[]>> }>
>;

const buildings = ['3', '5', '12', '18/2', '24'];

/**
 * Counts from 1, so the second city, at place 1, gets 002. A name put in before others therefore
 * changes their codes.
 */
const numbered = (place: number, digits: number) => String(place + 1).padStart(digits, '0');

/**
 * Keys that are whole numbers come in rising order, so region 62 leads the list, not 77.
 */
const entries: readonly Entry[] = Object.entries(regions).flatMap(([region, { name, cities }]) => [
  { level: 'Region', text: name, code: region.padEnd(13, '0') },
  ...Object.entries<readonly string[]>(cities).flatMap(([city, streets], cityPlace) => {
    const inCity = `${region}000${numbered(cityPlace, 3)}000`;
    return [
      { level: 'City', text: city, code: `${inCity}00` },
      ...streets.flatMap((street, place) => {
        const inStreet = inCity + numbered(place, 4);
        return [
          { level: 'Street', text: street, code: `${inStreet}00` },
          ...buildings.flatMap((text, building) => {
            const code = inStreet + numbered(building, 4);
            // Takes the street's last digit and the building's four: Sadovaya Street 12 has the
            // code 7700000100000020003, hence 120003.
            const postalCode = `${region === '77' ? '1' : '3'}${code.slice(-5)}`;
            return [
              { level: 'Building', text, code },
              { level: 'PostalCode', text: postalCode, code },
            ];
          }),
        ];
      }),
    ];
  }),
]);

/** Digits of a code that say where the entries of a level lie. */
const digits: Readonly<Record<string, number>> = {
  Region: 0,
  City: 2,
  Street: 11,
  Building: 15,
  PostalCode: 19,
};

export function entriesIn(level: string, parent: string, text: string): readonly Entry[] {
  // Keeps the digits that the parent settles: for streets, 7700000100000 becomes 77000001000.
  // Regions keep none, so they are found under whatever parent.
  const place = parent.slice(0, digits[level]);
  return entries.filter(
    (entry) =>
      entry.level === level &&
      entry.code.startsWith(place) &&
      entry.text.toLowerCase().includes(text.toLowerCase()),
  );
}

/** Every part of it is where its code says. */
export function isClassified(address: Address): boolean {
  const { kladrCode = '' } = address;
  const wanted = {
    Region: address.provinceCode,
    City: address.town,
    Street: address.streetName,
    Building: address.blockNumber,
    PostalCode: address.postalCode,
  };
  return Object.entries(wanted).every(([level, text]) => {
    // These are the digits of the entry itself, not of its parent as above. They tie the parts
    // together: Sovetskaya Street with a code in Tver does not match the one in Kasimov. A missing
    // part or code matches nothing.
    const length = { Region: 2, City: 11, Street: 15 }[level] ?? 19;
    return entries.some(
      (entry) =>
        entry.level === level &&
        entry.text === text &&
        entry.code.slice(0, length) === kladrCode.slice(0, length),
    );
  });
}
