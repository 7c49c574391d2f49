import { settings } from './settings';

/** Bytes that even a slow line carries in a millisecond. */
const slowLine = 25;

/** Milliseconds that a call may take. What is large, as photos are, first has to leave the phone. */
export const callTimeFor = (body: unknown = ''): number =>
  settings.services.callTimeout + Math.round(String(body).length / slowLine);
