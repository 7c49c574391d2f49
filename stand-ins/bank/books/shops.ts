/** Where the shops stand that have offers for customers. */
import type { Market } from '../markets';
import { cityOf } from './places';

/** By name: the address, and the degrees from the middle of the city to the north and the east. */
const shops: Readonly<Record<string, readonly [address: string, north: number, east: number]>> = {
  'Green Bowl': ['11 College Lane', 0.0081, 0.0067],
  'Harbour Grill': ['20 Harbour Road', 0.0019, -0.0021],
  'Juniper Coffee': ['5 Station Road', 0.0055, -0.0079],
  'Night Owl Tea House': ['2 Mill Street', -0.0031, -0.0074],
  'Oak & Pine': ['9 Mill Street', -0.0046, -0.0058],
  'Page One Books': ['4 College Lane', 0.0066, 0.0039],
  'Starlight Cinema': ['30 College Lane', 0.0102, 0.0093],
  'Summit Sports': ['18 Harbour Road', 0.0011, 0.0016],
  'The Corner Bakery': ['33 Old Market', -0.0052, 0.0074],
  'Trattoria Sole': ['7 Old Market', -0.0068, 0.0041],
};

/** Others are in the network only. */
export const hasShop = (merchant: string): boolean => Object.hasOwn(shops, merchant);

export function shopOf(merchant: string, market: Pick<Market, 'name'>) {
  const shop = hasShop(merchant) ? shops[merchant] : undefined;
  if (!shop) return undefined;
  const [address, north, east] = shop;
  const { latitude, longitude } = cityOf(market);
  return {
    address,
    latitude: (latitude + north).toFixed(5),
    longitude: (longitude + east).toFixed(5),
  };
}
