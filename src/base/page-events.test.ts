/*
 * Sends one event before and one after the listener is taken off, on a bare `EventTarget` in place
 * of the document.
 */
import { expect, it } from 'vitest';
import { onPageEvent, sendPageEvent } from './page-events';

it('hands the detail to the listener until it stops listening', () => {
  const page = new EventTarget();
  const heard: unknown[] = [];
  const stop = onPageEvent(page, 'container:KTCommunication', (news) => heard.push(news));
  // Listeners run before the dispatch returns, so nothing has to be awaited.
  sendPageEvent(page, 'container:KTCommunication', { type: 'lumoraToKtLoaded' });
  stop();
  sendPageEvent(page, 'container:KTCommunication', { type: 'updateKTE2EDetails' });
  expect(heard).toEqual([{ type: 'lumoraToKtLoaded' }]);
});
