import type { Position } from '#base/maps/map';
import type { Scope } from '#base/scope';
import { holdPage } from '../page/loader';
import { getCurrLatLng } from './position';

/** Milliseconds. Some customers never answer when their phone asks whether it may tell. */
const longestWait = 15_000;

/** Where the customer is, if his phone tells. It is for the road that asks, and goes to nobody else. */
export function findCustomer(road: Scope): Promise<Position | undefined> {
  const wait = road.child();
  holdPage(wait);
  const answer = new Promise<Position | undefined>((resolve) => {
    wait.after(longestWait, () => resolve(undefined));
    void getCurrLatLng((latitude, longitude) =>
      resolve(latitude && longitude ? { lat: Number(latitude), lng: Number(longitude) } : undefined),
    );
  });
  return road.during(answer).finally(() => wait.end());
}
