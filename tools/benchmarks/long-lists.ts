/** Scrolls through 2,000 transactions. No task may take so long that a finger feels it: 50 ms. */
import type { Page } from 'playwright-core';
import { addDays, today } from '#base/days';
import { serveSamples } from '../sample-page';
import { type SlowPhone, onSlowPhone } from '../slow-phone';

const length = 2_000;

const lists = {
  'account details': { way: 'Account details', kind: 'current', row: '.transaction-row' },
  'card transactions': { way: 'Card transactions', kind: 'card', row: 'transaction-details-list li' },
} as const;

/** Runs in the page: as fast as a finger can flick, ten screens a second, and whatever offers more is tapped, until all rows are there and have been seen. */
const scrollThrough = (row: string) => `new Promise((done) => {
  const { scrollingElement } = document;
  const more = document.getElementsByClassName('shows-more');
  scrollTo(0, 0);
  (function next() {
    scrollBy(0, innerHeight / 6);
    const isAtEnd = scrollingElement.scrollTop + innerHeight >= scrollingElement.scrollHeight - 1;
    if (isAtEnd && !more[0] && document.querySelectorAll('${row}').length >= ${length}) return done();
    if (isAtEnd) more[0]?.querySelector('button:not([aria-busy])')?.click();
    requestAnimationFrame(next);
  })();
})`;

/** The browser's record of a piece of work of one of its threads. */
interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** Microseconds that the thread itself was at work: a busy machine makes no task longer. */
  readonly tdur?: number;
  readonly args: { readonly name?: string };
}

/** Milliseconds that each task of the page takes while the work goes on. */
async function tasksDuring(page: Page, work: () => Promise<unknown>): Promise<number[]> {
  const tools = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  tools.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  await tools.send('Tracing.start', {
    traceConfig: { includedCategories: ['toplevel', '__metadata'], excludedCategories: ['*'] },
  });
  await work();
  const complete = new Promise((resolve) => tools.once('Tracing.tracingComplete', resolve));
  await tools.send('Tracing.end');
  await complete;
  const isPage = ({ pid, tid }: TraceEvent) => pages.some((one) => one.pid === pid && one.tid === tid);
  const pages = events.filter(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  return events
    .filter((event) => event.name.endsWith('RunTask') && isPage(event))
    .map(({ tdur = 0 }) => tdur / 1000);
}

const figuresOf = (tasks: readonly number[]) => ({
  'too long': tasks.filter((time) => time > 50).length,
  'longest, ms': Math.round(Math.max(...tasks)),
});

async function measureEngine() {
  const samples = await serveSamples('benchmark', 0, 'src/lumora/testing/benchmark');
  const figures = await onSlowPhone(async ({ page }) => {
    await page.goto(samples.address);
    await page.evaluate('drawList(5)');
    const drawn = await tasksDuring(page, () => page.evaluate(`drawList(${length})`));
    const scrolled = await tasksDuring(page, () => page.evaluate(scrollThrough('lumora-list-row')));
    return figuresOf([...drawn, ...scrolled]);
  });
  await samples.close();
  return figures;
}

async function measure({ page, bank }: SlowPhone, { way, kind, row }: (typeof lists)[keyof typeof lists]) {
  const { books } = bank.customer();
  const [account] = books.accounts(kind);
  if (!account) throw new Error(`The customer has no account of the kind "${kind}"`);
  for (let count = 0; count < length; count++)
    books.post({
      from: 'Juniper Coffee',
      to: account,
      amount: '1.00',
      description: `Refund ${count}`,
      date: addDays(today(), Math.floor((count - length) / 2)),
    });
  await page.goto(bank.address);
  await page.getByRole('button', { name: "Phone's home" }).click();
  await page.getByRole('button', { name: way, exact: true }).click();
  await page.locator(row).nth(5).waitFor();
  return figuresOf(await tasksDuring(page, () => page.evaluate(scrollThrough(row))));
}

const table: Record<string, ReturnType<typeof figuresOf>> = {};
for (const [name, list] of Object.entries(lists))
  table[name] = await onSlowPhone((phone) => measure(phone, list), { signedOn: true });
table['a design-system list'] = await measureEngine();
console.table(table);
