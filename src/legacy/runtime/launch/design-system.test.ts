import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type LegacyNews, onPageEvent } from '#base/page-events';
import { lumoraDeepLinkFromKT } from './design-system';

const heard = vi.fn<(news: LegacyNews) => void>();
onPageEvent(document, 'container:KTCommunication', heard);

const refusing = () => {
  throw new Error('no phone');
};
const showing = (callback: (error: unknown) => void) => callback(null);
const failing = (callback: (error: unknown) => void) => callback('no picture');

beforeEach(() => heard.mockClear());
afterEach(() => vi.unstubAllGlobals());

const link = { type: 'lumoraDeeplinkFromKT', deepLinkKey: 'CARDS' };

it.each([
  ['a picture', showing, { id: 5 }, { id: 5, isHideScreenShotFromKT: true }],
  ['a picture that fails', failing, { id: 5 }, { id: 5, isHideScreenShotFromKT: false }],
  ['no phone', refusing, { id: 5 }, { id: 5, isHideScreenShotFromKT: false }],
  ['a text in place of a record', showing, 'five', {}],
  ['a record with other plans', showing, { type: 'x', deepLinkKey: 'y' }, { isHideScreenShotFromKT: true }],
])('opens a page of the design system with %s', (_, showScreenshotWithLoader, extra, detail) => {
  vi.stubGlobal('nativePlugin', { showScreenshotWithLoader, setWebViewAsFullScreen: refusing });
  lumoraDeepLinkFromKT('CARDS', extra, true);
  expect(heard.mock.calls).toEqual([[{ ...detail, ...link }]]);
});

it('notes where one hand-over ends and the next begins', () => {
  const [logStartCustomEvent, logEndCustomEvent] = [vi.fn(), vi.fn()];
  vi.stubGlobal('nativePlugin', { logStartCustomEvent, logEndCustomEvent });
  lumoraDeepLinkFromKT('CARDS');
  lumoraDeepLinkFromKT('CARDS');
  expect(logStartCustomEvent).toHaveBeenCalledTimes(2);
  expect(logEndCustomEvent).toHaveBeenLastCalledWith(
    'KTLinkout',
    'Back to Lumora from KT in Deeplink triggered',
    '',
    'success',
  );
});
