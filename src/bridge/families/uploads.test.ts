import { expect, it, vi } from 'vitest';
import { recordPhone } from '../testing/phone';
import { globals } from './uploads';

it('reads what the customer picked, and tells of an answer that it cannot read', () => {
  const asked = recordPhone();
  const [succeed, fail] = [vi.fn(), vi.fn()];
  globals.uploadDocumentFromNative(0, succeed, fail);
  globals.uploadDocumentFromNative(5000, succeed, fail, null, 'Letters');
  expect(asked.map(({ args }) => args)).toEqual([
    [0, 'DocumentUpload', 'DocumentUpload_100'],
    [5000, null, 'Letters'],
  ]);
  asked[0]?.success?.('{"documentSize":"0.0"}');
  asked[1]?.success?.('{');
  expect(succeed.mock.calls).toEqual([[{ documentSize: '0.0' }]]);
  expect(fail.mock.calls).toEqual([[expect.any(SyntaxError)]]);
});
