import type { Received } from '#bank/fields';
import type { callTime } from '#bank/records/insurance';
import { type Day, readDay, showDay } from '#base/days';

/** Where customers ask for a call, about the product that `contentId` names. They know it by its `productName`. */
export const talk = 'LUMORA_INSURANCETALK';

/** The page from which customers ask for a call, unless a link's `pageName` says otherwise. */
export const getInTouch = 'Get in touch';

/** The link's `pageName` for whoever could not deny all that the insurer has asked. */
export const healthDeclaration = 'Health Declaration';

/** When somebody can call. */
export interface CallTime {
  readonly day: Day;
  /** Such as "9:00–12:00". */
  readonly time: string;
}

export const inWords = ({ day, time }: CallTime): string => `${showDay(day, 'ddd, D MMM')}, ${time}`;

/** Nothing of one that lacks its day or its hours. */
export function callTimeIn({ day: told, time }: Received<typeof callTime> = {}): CallTime | undefined {
  const day = readDay(told);
  return day && time ? { day, time } : undefined;
}
