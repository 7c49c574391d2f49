/*
 * Draws the payments pages, with the trial variable set before the imports.
 */
import { vi } from 'vitest';
import { drawPagesOf } from '../support/every-page';

vi.hoisted(() => vi.stubEnv('QUENLO_TRIAL', 'true'));

await drawPagesOf((area) => area === 'payments');
