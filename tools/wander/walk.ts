import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import type { Browser, Page, Request } from 'playwright-core';
import { type Bank, startBank } from '#stand-ins/bank/bank';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import type { MarketName } from '#stand-ins/bank/markets';
import type { Way } from '#stand-ins/way';
import { siteFolder } from '../site';
import type { Dice } from './dice';
import { countStir, fault, findTargets, keepErrorsAudible, type Target } from './in-page';
import { textFor } from './typed';

const stepsPerWay = 40;
/** Milliseconds without any news after which a page counts as one that no longer answers. */
const patience = 15_000;
/** What leaves a page: there are other ways for that, and more to see on it. */
const leaves = /^(?:back|cancel|close|home|menu|sign off)\b/i;

/** What the app has caught and written down is still a mistake in its code. */
const broken = /\b(?:Type|Reference|Range|Syntax)Error\b[^"\\]*/;

/** One customer who takes a way and then wanders. */
export class Walk {
  readonly steps: string[] = [];
  readonly faults: string[] = [];
  /** What went wrong since the last step. */
  private heard: string[] = [];
  /** Requests without an answer. */
  private readonly asked = new Set<Request>();
  private lastNews = 0;
  private readonly taps = new Map<string, number>();

  constructor(
    private readonly way: Way,
    private readonly market: MarketName,
    private readonly dice: Dice,
    private readonly pictures: string,
  ) {}

  async take(browser: Browser): Promise<void> {
    const { way, market } = this;
    const customer = way.visitor === 'only' ? undefined : (way.customer ?? 'demo');
    const bank = await startBank({ port: 0, siteFolder, market, customer });
    const context = await browser.newContext({
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      reducedMotion: 'reduce',
    });
    // The compiler of the tools wraps each named function in this.
    await context.addInitScript('globalThis.__name = (one) => one');
    await context.addInitScript(countStir);
    await context.addInitScript(keepErrorsAudible);
    // Other sites are none of the app's.
    await context.route(
      (url) => !url.href.startsWith(bank.address),
      (route) => route.abort(),
    );
    try {
      const page = await context.newPage();
      page.setDefaultTimeout(patience);
      context.on('page', (other) => void other.close().catch(() => undefined));
      const hear = (request: Request) => {
        this.asked.delete(request);
        this.lastNews = Date.now();
      };
      page.on('request', (request) => {
        // Images and fonts may wait.
        if (!['image', 'font'].includes(request.resourceType())) this.asked.add(request);
        const logged = request.url().endsWith('KTLlog.logger') && broken.exec(request.postData() ?? '');
        if (logged) this.heard.push(`It logs "${logged[0]}"`);
      });
      page.on('requestfinished', hear);
      page.on('requestfailed', hear);
      page.on('pageerror', (error) => this.heard.push(String(error)));
      // The screens' framework catches errors, and only writes them down. Of requests and refusals, the answers tell.
      page.on('console', (line) => {
        if (line.type() === 'error' && !/^Failed to load resource|CallFailure/.test(line.text()))
          this.heard.push(firstLine(line.text()));
      });
      page.on('response', (response) => {
        const { pathname } = new URL(response.url());
        // A visitor is asked for his name, and the app asks who is signed on. Legacy pages ask for texts in his
        // language, and take the English ones where there are none.
        if (
          response.status() >= 400 &&
          response.status() !== 401 &&
          !pathname.includes('/globalData_Content_')
        )
          this.heard.push(`The bank answers ${response.status()} to ${pathname}`);
      });
      await this.wander(page, bank);
    } catch (error) {
      this.faults.push(this.tell(firstLine(error)));
    } finally {
      await context.close();
      await bank.close();
    }
  }

  private async wander(page: Page, bank: Bank): Promise<void> {
    const signOff = page.locator('.phone-home').getByRole('button', { name: 'Sign off' });
    while (this.steps.length < stepsPerWay) {
      // Who has signed on meanwhile finds no more ways for visitors.
      if (this.way.visitor === 'only' && (await signOff.isVisible())) return;
      if (!(await isInApp(page)))
        await this.enter(page, bank).catch((error: unknown) => {
          if (!isOnItsWay(error)) throw error;
        });
      const found = await this.settle(page);
      if (!(await isInApp(page))) continue;
      for (const one of new Set([...this.heard, ...(found ? [found] : [])])) await this.report(page, one);
      this.heard = [];
      if (found?.endsWith('busy')) return;
      await this.step(page).catch((error: unknown) => {
        if (!isOnItsWay(error)) this.heard.push(firstLine(error));
      });
    }
  }

  private async enter(page: Page, bank: Bank): Promise<void> {
    const home = page.locator('.phone-home');
    if (!(await home.isVisible())) {
      await page.goto(bank.address);
      await page.getByRole('button', { name: "Phone's home" }).click();
    }
    await home.getByRole('button', { name: this.way.label, exact: true }).click();
    await home.waitFor({ state: 'hidden' });
    this.steps.push(`the way "${this.way.label}"`);
  }

  /** Waits until all has been answered and the page stands still, and answers what is wrong with it. */
  private async settle(page: Page): Promise<string | undefined> {
    const begin = Date.now();
    let found: string | undefined;
    let stir: number | undefined;
    do {
      const before = stir;
      await pause(200);
      // A page that is on its way to another has nothing to say.
      [found, stir] = await page
        .evaluate(fault)
        .then(async (one) => [one, await stirOf(page)] as const)
        .catch(() => ['It is still busy', undefined] as const);
      if (!found && this.asked.size === 0 && stir === before) return undefined;
    } while (Date.now() < Math.max(begin, this.lastNews) + patience && (await isInApp(page)));
    return found;
  }

  private async step(page: Page): Promise<void> {
    const { dice, steps } = this;
    const codeSheet = page.getByRole('dialog', { name: 'Enter your one-time code' });
    const key = (digit: string) => codeSheet.getByRole('button', { name: digit, exact: true });
    if ((await key('0').isVisible()) && dice.below(4) > 0) {
      steps.push('the code');
      for (const digit of codeByMessage)
        await key(digit)
          .tap({ timeout: 1000 })
          .catch(() => undefined);
      // It goes to the bank a moment after the last digit, which may have been there before.
      return codeSheet.waitFor({ state: 'hidden', timeout: 5000 }).catch(() => undefined);
    }
    const chance = dice.below(24);
    if (chance < 2) {
      steps.push("the phone's back");
      await page.keyboard.press('F2');
    } else if (chance === 2) {
      steps.push("the browser's back");
      await page.evaluate(() => history.back());
    } else if (chance === 3 && dice.below(3) === 0) {
      steps.push('reload');
      await page.reload();
    } else if (chance === 4) {
      // Where no sheet covers the button, the way is then taken once more.
      const home = page.getByRole('button', { name: "Phone's home" });
      await home.click({ timeout: 1000 }).catch(() => undefined);
    } else await this.tap(page, chance < 7 ? 2 : 1);
  }

  private async tap(page: Page, clickCount: number): Promise<void> {
    const target = this.choose(await page.evaluate(findTargets).catch(() => []));
    if (!target) return void this.steps.push('nothing');
    const { x, y, name, takesText, isPromise } = target;
    this.taps.set(name, (this.taps.get(name) ?? 0) + 1);
    // What it promises may be there since the tap before.
    const isAgain = this.steps.at(-1)?.startsWith(`"${name}"`) === true;
    const before = await stirOf(page);
    await page.mouse.click(x, y, { clickCount: takesText ? 3 : clickCount });
    if (takesText) {
      const text = textFor(name, this.dice);
      this.steps.push(`"${name}" ${text}`);
      await page.keyboard.type(text);
      return;
    }
    this.steps.push(clickCount === 2 ? `"${name}" twice` : `"${name}"`);
    if (!isPromise || isAgain) return;
    for (
      const end = Date.now() + 3000;
      this.asked.size === 0 && (await stirOf(page)) === before;
      await pause(100)
    )
      if (Date.now() > end) return void this.heard.push(`"${name}" does nothing`);
  }

  /** Mostly what he has tapped least. */
  private choose(targets: readonly Target[]): Target | undefined {
    if (this.dice.below(5) === 0) return this.dice.oneOf(targets);
    const countOf = ({ name }: Target) => (this.taps.get(name) ?? 0) + (leaves.test(name) ? 3 : 0);
    const least = Math.min(...targets.map(countOf));
    return this.dice.oneOf(targets.filter((one) => countOf(one) === least));
  }

  private async report(page: Page, found: string): Promise<void> {
    if (this.faults.some((one) => one.includes(found))) return;
    this.faults.push(this.tell(found));
    const name = `${this.market}, ${this.way.label}, ${this.faults.length}.png`;
    await page.screenshot({ path: join(this.pictures, name) }).catch(() => undefined);
  }

  private tell(found: string): string {
    return `${this.market}, ${this.way.label}: ${found}\n    after ${this.steps.slice(-12).join(', ')}`;
  }
}

/** A page may leave for another in the middle of a step. */
const isOnItsWay = (error: unknown) => /context was destroyed|interrupted/.test(String(error));

const firstLine = (error: unknown) => String(error).replace(/\n.*/s, '');

/** Nothing while the page is on its way to another. */
const stirOf = (page: Page) => page.evaluate(() => window.stir).catch(() => undefined);

/** Some links lead to pages of the bank's site, back from the first page leaves the app, and others lead to the phone. */
const isInApp = (page: Page) =>
  page
    .evaluate(
      () => ('KT' in window || 'openDeeplink' in window) && !document.querySelector('.phone-home[open]'),
    )
    .catch(() => false);
