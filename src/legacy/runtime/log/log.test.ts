/*
 * Drives the log as a page does, from a logger through the appender and its buffer in the local
 * storage to `fetch`, and reads the results from the bodies of the requests. The modules read the
 * market's rules while they load, so each test loads them afresh through `openLog`, with rules of
 * its own.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';

const fetch = vi.fn((_address: string, _init: { readonly body: string }) => Promise.resolve(new Response()));
const batches = () =>
  fetch.mock.calls.map(([, { body }]) => JSON.parse(body) as { lg: { message: string }[]; tm: object[] });
const messages = () => batches().map(({ lg }) => lg.map(({ message }) => message));

/** Loads the log as a page with these rules does. */
async function openLog(rules: object = {}) {
  // Loggers, quota and timings live in the modules and start anew here. The local storage stays,
  // so a second call within a test acts like the next page.
  vi.resetModules();
  loadRecord({ loggerFlag: 'true', dLogConfig: { bufferSize: '5', batchSize: 3 }, ...rules });
  const { KTLAjaxAppender } = await import('./server-log');
  return { ...(await import('./log')), ...(await import('./loggers')), appender: KTLAjaxAppender };
}

// Lines left waiting by one test would otherwise join the first batch of the next.
beforeEach(() => {
  localStorage.clear();
  fetch.mockClear();
  vi.stubGlobal('fetch', fetch);
});

it('sends lines in batches, with the timings since the last one', async () => {
  const { callTiming, commonLogger } = await openLog();
  vi.useFakeTimers({ now: 1000 });
  const end = callTiming.startCall('/signon');
  vi.advanceTimersByTime(250);
  end();
  vi.useRealTimers();
  // The third line fills a batch, as the smaller of `batchSize` 3 and `bufferSize` 5 counts. The
  // first batch takes the timing along and forgets it, so the second has none.
  for (const line of ['one', 'two', 'three', 'four', 'five', 'six']) commonLogger(line);
  expect(messages()).toEqual([
    ['one', 'two', 'three'],
    ['four', 'five', 'six'],
  ]);
  const [first, second] = batches();
  expect(first?.tm).toEqual([
    {
      call_url: '/signon',
      start_call_time: 1000,
      end_call_time: 1250,
      total_call_time: 250,
      template_url: '',
      start_template_time: '',
      end_template_time: '',
      total_template_time: '',
    },
  ]);
  expect(second?.tm).toEqual([]);
});

// One line waits from the first page. With the two of the second page it makes the batch of three.
it('sends what a page that has gone left behind', async () => {
  (await openLog()).commonLogger('before');
  const { commonLogger } = await openLog();
  commonLogger('after');
  commonLogger('later');
  expect(messages()).toEqual([['before', 'after', 'later']]);
});

// Without sizes in the rules the buffer holds 0 lines, so a line that passes the logger's level is
// sent at once.
it.each([
  [{ loggerFlag: 'false', loggerErrorFlag: 'true' }, [['broken']]],
  [{ loggerFlag: 'false', loggerErrorFlag: 'false' }, []],
])('sends with the rules %j only %j', async (rules, sent) => {
  const { commonLogger, KTLLogger } = await openLog({ ...rules, dLogConfig: {} });
  commonLogger('fine');
  KTLLogger.log('broken', 'error');
  expect(messages()).toEqual(sent);
});

// Weights are 1 for the trace, 3 for the line and 5 for the failure. With `level` 4 the first two
// are kept but can't start a batch; the failure takes them along. With `storeInBufferLevel` 3 the
// trace isn't even kept.
it.each<[options: object, sent: readonly string[][]]>([
  [{ sendWithBufferLevel: 5 }, [['a detail', 'a line', 'a failure']]],
  [{ level: 4, batchSize: 1 }, [['a detail', 'a line', 'a failure']]],
  [{ level: 4, storeInBufferLevel: 3, batchSize: 1 }, [['a line', 'a failure']]],
  [{ disallow: '^a line$', batchSize: 1 }, [['a detail'], ['a failure']]],
  [{ userAgentRegex: 'No such browser', batchSize: 1 }, []],
  [{ ipRegex: '^10\\.', batchSize: 1 }, []],
])('collects with %j what it sends as %j', async (dLogConfig, sent) => {
  const { KTLLogger } = await openLog({ dLogConfig: { bufferSize: 5, batchSize: 5, ...dLogConfig } });
  KTLLogger.log('a detail', 'trace');
  KTLLogger.log('a line');
  KTLLogger.log('a failure', 'error');
  expect(messages()).toEqual(sent);
});

// The quota is checked before a batch, not for each line: 2 lets three lines go and falls to -1.
// Then 4 to 8 fill the buffer and 9 is dropped. Shrinking the buffer to 2 leaves 4 and 5.
it('sends no more than the quota lets begin, and then keeps the oldest lines', async () => {
  const { appender, commonLogger, KTL } = await openLog();
  KTL.maxMessages = 2;
  for (const line of ['1', '2', '3', '4', '5', '6', '7', '8', '9']) commonLogger(line);
  expect(messages()).toEqual([['1', '2', '3']]);
  expect(KTL.maxMessages).toBe(-1);
  appender.setOptions({ bufferSize: 2 });
  KTL.maxMessages = undefined;
  appender.sendBatch();
  appender.sendBatch();
  expect(messages().slice(1)).toEqual([['4', '5']]);
});

// The broken pattern throws inside the appender, and the logger swallows it. A buffer that isn't
// JSON counts as empty.
it('never fails for those who log', async () => {
  const { commonLogger } = await openLog({ dLogConfig: { disallow: '(' } });
  expect(() => commonLogger('line')).not.toThrow();
  localStorage.setItem('KTLLogBuffer', 'no list');
  const healed = await openLog({ dLogConfig: {} });
  healed.commonLogger('line');
  expect(messages()).toEqual([['line']]);
});

// The refusal is logged while the module loads, which works only because level and appender are
// set before the stores are examined.
it('says when the browser refuses to keep anything', async () => {
  vi.stubGlobal('sessionStorage', undefined);
  const { record } = await openLog({ dLogConfig: {} });
  expect(messages()).toEqual([
    [expect.stringMatching(/^Session Storage is not available\. ReferenceError: /)],
  ]);
  record.sessionStorage.setItem('appMode', '1');
  expect(record.sessionStorage.getItem('appMode')).toBe('1');
  vi.unstubAllGlobals();
});

// Loggers inherit through their prototypes, so a level set on "a" later shows in "a.b" too, but
// not in "c".
it('has one logger for each name, which does as its parent does', async () => {
  const { KTL } = await openLog();
  const child = KTL('a.b');
  expect(KTL('a.b')).toBe(child);
  expect(KTL('')).toBe(KTL());
  KTL('a').level = 5;
  expect([child.level, KTL('c').level]).toEqual([5, KTL().level]);
});
