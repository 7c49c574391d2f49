/** From the phone's first request to the container's first screen. */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import AxeBuilder from 'axe-core';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Journey, picture, startJourney } from './support/phone';

let journey: Journey;
beforeEach(async () => {
  journey = await startJourney();
});
afterEach(() => journey.end());
