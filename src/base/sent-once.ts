/**
 * Whether the bank has had a request once. Where the line closes without a byte of an answer, browsers send it again by
 * themselves, and the bank may refuse what it has just done. The browser's record of the request tells: what is repeated
 * goes out only after the first try has ended, and that has taken at least as long as a quick answer.
 */
import { settings } from './settings';

interface Sent {
  /** The end of its address, without the query. */
  readonly path: string;
  /** By `performance.now()`. */
  readonly at: number;
}

/** In less than that, no bank has booked anything and closed the line. Busy phones hold single requests back so long. */
const quickestDeed = 60;

/** The record comes a little after the answer, if the browser keeps one. */
const longestWait = 1000;

/** The browser keeps 250 records, and then none of those that follow. */
globalThis.performance?.addEventListener?.('resourcetimingbufferfull', () => {
  performance.clearResourceTimings();
});

/** In a browser that keeps no records, each request goes out once. */
export const sentOnce = (sent: Sent): boolean | Promise<boolean> => recordsNow().length === 0 || lookUp(sent);

async function lookUp({ path, at }: Sent): Promise<boolean> {
  for (const end = performance.now() + longestWait; performance.now() < end; await aMoment()) {
    const answers = recordsNow().filter(isOfTheBank);
    const own = answers.filter(({ name, startTime }) => startTime >= at && name.includes(path));
    const shortestTry = Math.max(quickestDeed, Math.min(...answers.map(answerTime)) / 2);
    if (own.length > 0) return own.every((record) => waitOf(record) < shortestTry);
  }
  return true;
}

const recordsNow = () => performance.getEntriesByType('resource') as PerformanceResourceTiming[];

const isOfTheBank = ({ name }: PerformanceResourceTiming) =>
  /\.(action|jws)\b/.test(name) || name.includes(`${settings.services.api}/`);

const answerTime = ({ requestStart, responseStart }: PerformanceResourceTiming) =>
  responseStart - requestStart;

/** From the call until the request went out: on a line of its own, or on one that was open. */
function waitOf(record: PerformanceResourceTiming): number {
  const { fetchStart, domainLookupStart, connectStart, connectEnd, requestStart } = record;
  // A server elsewhere has to allow this look, by `Timing-Allow-Origin`.
  if (requestStart === 0) return Infinity;
  return (connectEnd > connectStart ? domainLookupStart : requestStart) - fetchStart;
}

const aMoment = () => new Promise((go) => setTimeout(go, 10));
