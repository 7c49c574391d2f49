/*
 * Covers the cheque camera and the bill scanner, with a recorded phone and mocks as the page's
 * receivers. Requests are collected afresh for each test, which answers them through their success
 * callbacks or compares their arguments.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals } from './cameras';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

it.each([
  ['front', ['photo', 'front']],
  ['back', ['photo', 'back']],
  ['retaken', ['photo', 'back']],
])('shows the side of the cheque that was taken: %s', (action, shown) => {
  const mcdRenderImage = vi.fn();
  // Answers the latest request, as the list already holds the first capture when this runs again.
  const capture = () => {
    globals.mcdCaptureImage('front', 30, 5, {}, {});
    asked.at(-1)?.success?.([{ action }, { image: 'photo' }]);
  };
  // Only the receiver under KT can be reached here; the bare name is undefined.
  Object.assign(globalThis, { KT: { mcd: { mcdRenderImage } }, mcdRenderImage: undefined });
  capture();
  // Now KT lacks mcd, so the same two values must arrive through the bare name instead.
  Object.assign(globalThis, { KT: {}, mcdRenderImage });
  capture();
  expect(mcdRenderImage.mock.calls).toEqual([shown, shown]);
});

it('shows nothing of a cancelled capture, and frees the page when nothing comes', () => {
  const [unblockUI, mcdRenderImage] = [vi.fn(), vi.fn()];
  Object.assign(globalThis, { KT: {}, mcdRenderImage, unblockUI });
  globals.mcdCaptureImage('back', 30, 5, {}, {});
  asked[0]?.success?.([{ action: 'Cancelled' }]);
  expect(unblockUI).not.toHaveBeenCalled();
  // Answers the same request again, this time with nothing at all: unlike a cancelled capture,
  // that has to unblock the page.
  asked[0]?.success?.(null);
  expect(unblockUI).toHaveBeenCalledOnce();
  expect(mcdRenderImage).not.toHaveBeenCalled();
});

it('tells the camera who the customer is, as far as the pages know', () => {
  // What is sent before the page has set SiteCatalystAPI or appMode; the two modes then fall back
  // to 'Standard'.
  const nobody = { userId: '', loginStaus: '', cyotaId: '', custType: '', lob: '' };
  globals.initferrandi('bill');
  sessionStorage.setItem('appMode', '3');
  // The names shift on the way: brandType arrives as custType, custType as lob, and entryMethod
  // fills dashMode too.
  const SiteCatalystAPI = { customerID: 'C-1', brandType: 'GOLD', entryMethod: 'tindrel', custType: 'cards' };
  Object.assign(globalThis, { SiteCatalystAPI });
  globals.initferrandi('bill');
  expect(asked.map(({ args }) => args)).toEqual([
    ['bill', { ...nobody, dashMode: 'Standard', entryMethod: 'Standard' }],
    [
      'bill',
      {
        userId: 'C-1',
        loginStaus: '3',
        cyotaId: '',
        custType: 'GOLD',
        dashMode: 'tindrel',
        entryMethod: 'tindrel',
        lob: 'cards',
      },
    ],
  ]);
});
