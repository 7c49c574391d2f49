import { buildSite } from '../../tools/build';

/** Journeys always walk through what the sources say now. */
export const setup = (): Promise<void> => buildSite();
