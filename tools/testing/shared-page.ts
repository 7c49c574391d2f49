/** Test files that share a thread share its page, too: each finds it as the first one did. */
import './page';
import { vi } from 'vitest';
import { bankTime } from '#base/bank-time';

vi.useRealTimers();
vi.unstubAllGlobals();
vi.unstubAllEnvs();
Object.assign(bankTime, { told: undefined, at: 0 });
// Some tests need Node alone.
if (typeof document !== 'undefined') {
  localStorage.clear();
  sessionStorage.clear();
  history.replaceState(null, '', '/');
  document.head.replaceChildren();
  document.body.replaceChildren();
}
