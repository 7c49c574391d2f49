/** How the drawer over the cards follows the finger, and where it comes to rest. It moves pixel by pixel. */

/** Its offset is 0 while it is closed, and below zero while it is up. */
const DrawerConstants = {
  /** Let go from here on, it opens by itself. */
  AUTODRAGLIMIT: -41,
  /** Pixels of a pull for one step of the offset. */
  PANSLOWMODIFIER: 7,
} as const;

/** Pixels by which it can be pulled down at the top of its list without closing. */
const slack = 10;

const offsetOf = (pulled: number): number => -pulled / DrawerConstants.PANSLOWMODIFIER;

/** Whether it is up once the customer has let go. `pulled` says how many pixels of its `way` it has come. */
export function restsOpen(pulled: number, way: number, wasOpen: boolean): boolean {
  // A small phone has less room than such a pull.
  if (pulled >= way) return true;
  return wasOpen ? way - pulled < slack : offsetOf(pulled) <= DrawerConstants.AUTODRAGLIMIT;
}

/** How much the cards behind it are covered, from 0 to 1. */
export const overlayOpacity = (pulled: number): number =>
  Math.min(1, Math.max(0, (Math.abs(offsetOf(pulled)) - 27) / 10));
