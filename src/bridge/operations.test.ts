import { expect, it, vi } from 'vitest';
import { globals, members } from './operations';
import { recordPhone } from './testing/phone';

it.each([
  [() => globals.callVascoGenerateOtpForTransactionSignOn('c', null), ['c', 'NA']],
  [() => globals.CFCACMRStatus('d', null), ['d', 'NA']],
  [() => globals.removeVascoDetails(null), ['true']],
  [
    () => members.showCNIbpsCfca(null, vi.fn()),
    [expect.objectContaining({ pinFieldText: 'Enter CFCA PIN' })],
  ],
])('sends the default in place of null, %#', (call, args) => {
  const asked = recordPhone();
  call();
  expect(asked).toMatchObject([{ args }]);
});
