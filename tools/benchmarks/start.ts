/** From opening the app to its first screen, and on until a user id can be typed. The middle one of three runs counts. */
import { line, onSlowPhone, type SlowPhone } from '../slow-phone';

/** As a phone opens them. It knows the address: nothing leads it there first. */
const ways = {
  'the app': 'QVRWEB/ktcoreindex?locale=en&ruleVer=V2',
  'the container alone': 'r47/index.r47.html',
  'the legacy sign-on': 'QVRWEB/ktcoreindex#signon',
};

/** Entry pages are script, nearly all. The stand-in phone's is waited for too, but a real phone brings its own. */
const isScript = (url: string) =>
  /\.js(\?|$)|ktcoreindex|\.html/.test(url) && !url.endsWith('/widgets/shell.js');

/** Runs in the page: taps "Sign on" as soon as it shows, and answers when that was, and when the field showed. */
const watch = `window.seen = new Promise((resolve) => {
  const shown = (selector) => [...document.querySelectorAll(selector)].filter((it) => it.offsetParent);
  let first;
  (function look() {
    const now = performance.now();
    if (shown('#username, [autocomplete="username"]').length > 0) return resolve([first ?? now, now]);
    const button = first ? undefined : shown('app button').find((it) => it.textContent.trim() === 'Sign on');
    if (button) { first = now; button.click(); }
    requestAnimationFrame(look);
  })();
})`;

async function start({ page, bank, requests }: SlowPhone, way: string) {
  await page.goto('about:blank');
  requests.length = 0;
  await page.goto(bank.address + way, { waitUntil: 'commit' });
  const [first, field] = await page.evaluate<[number, number]>('seen');
  const sum = (counts: (url: string) => boolean) =>
    requests.reduce((total, { url, bytes }) => total + (counts(url) ? bytes : 0), 0);
  const all = sum(() => true);
  return {
    requests: requests.length,
    'script, KB': Math.round(sum(isScript) / 1000),
    'all, KB': Math.round(all / 1000),
    'bytes alone, s': seconds((all / line.bytesPerSecond) * 1000),
    'first screen, s': seconds(first),
    'user id, s': seconds(field),
  };
}

const seconds = (milliseconds: number) => Math.round(milliseconds / 100) / 10;

type Figures = Awaited<ReturnType<typeof start>>;
const middle = (runs: Figures[]) => runs.sort((a, b) => a['user id, s'] - b['user id, s'])[1];

const table: Record<string, Figures | undefined> = {};
for (const [name, way] of Object.entries(ways)) {
  const [fresh, again]: [Figures[], Figures[]] = [[], []];
  while (fresh.length < 3) {
    await onSlowPhone(async (phone) => {
      await phone.page.addInitScript(watch);
      fresh.push(await start(phone, way));
      again.push(await start(phone, way));
    });
  }
  table[name] = middle(fresh);
  table[`${name}, again`] = middle(again);
}
console.log(
  `${(line.bytesPerSecond * 8) / 1e6} Mbit/s, ${line.latency} ms, processor slowed ${line.slowdown} times`,
);
console.table(table);
