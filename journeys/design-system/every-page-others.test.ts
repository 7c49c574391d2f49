import { vi } from 'vitest';
import { drawPagesOf } from '../support/every-page';

vi.hoisted(() => vi.stubEnv('QUENLO_TRIAL', 'true'));

/** These have a file of their own, so that they are walked side by side. */
const large = ['cards', 'servicing', 'accounts', 'payments'];

await drawPagesOf((area) => !large.includes(area));
