import type { Answers } from '#stand-ins/bank/answer';
import { cityOf, mainBranch } from '#stand-ins/bank/books/branches';

/** With its distance from there. The machine of a branch stands in its hall. */
const places = [
  ['BRANCH', mainBranch.name, `${mainBranch.address},<br> Mondays to Fridays, 9 to 17`, 0, 0],
  ['ATM', `${mainBranch.name}, hall`, `${mainBranch.address},<br> at any hour`, 0, 0],
  ['ATM', 'Station Road', '3 Station Road,<br> at any hour', 0.0061, -0.0087],
  ['BRANCH', 'Old Market branch', '41 Old Market,<br> Mondays to Saturdays, 10 to 18', -0.0074, 0.0052],
  ['ATM', 'University library', '8 College Lane,<br> 7 to 22', 0.0098, 0.0104],
] as const;

const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Kilometres along the ground. */
function distance([lat1, lng1]: readonly [number, number], [lat2, lng2]: readonly [number, number]): number {
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2;
  const arc = half(lat1, lat2) + Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * half(lng1, lng2);
  return 2 * 6371 * Math.asin(Math.sqrt(arc));
}

/** Cash machines and branches, the nearest first. */
export const locator: Answers = {
  ways: [
    {
      group: 'Help',
      label: 'Cash machines and branches',
      key: 'LUMORA_ATMLOCATOR',
      shows: 'ATM/Branch\u00a0Locations',
    },
    { group: 'Help', label: 'Help in the UK', key: 'LUMORA_UKHELP', shows: 'Get In Touch', markets: ['RU'] },
  ],
  services: {
    'atmLocator/getLocations': ({ market, body: { latitude, longitude } }) => {
      const { latitude: lat, longitude: lng } = cityOf(market);
      const isKnown = typeof latitude === 'string' && typeof longitude === 'string';
      const locations = places.map(([kind, title, address, north, east]) => {
        const own = [lat + north, lng + east] as const;
        return {
          kind,
          title,
          address,
          pos: {
            latitude: own[0].toFixed(4),
            longitude: own[1].toFixed(4),
            distance: isKnown ? distance([Number(latitude), Number(longitude)], own) : undefined,
          },
        };
      });
      return { locations: locations.sort((a, b) => (a.pos.distance ?? 0) - (b.pos.distance ?? 0)) };
    },
  },
};
