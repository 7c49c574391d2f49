import { type Day, showDay } from '#base/days';

/** Where customers ask for a call, about the product that `contentId` names. */
export const talk = 'LUMORA_INSURANCETALK';

/** The link's `pageName` for whoever could not deny all that the insurer has asked. */
export const healthDeclaration = 'Health Declaration';

/** When somebody can call. */
export interface CallTime {
  readonly day: Day;
  /** Such as "9:00–12:00". */
  readonly time: string;
}

export const inWords = ({ day, time }: CallTime): string => `${showDay(day, 'ddd, D MMM')}, ${time}`;
