/** Where the market, the phone or the line is not as the stand-ins have it. */
import type { Route } from 'playwright-core';
import type { AppSource } from '#core/market/common-service';
import { Refusal, usualNo } from '#stand-ins/bank/refusal';
import { bank, page } from './start';

/**
 * Answers the first request for such an address, or the first few, in the bank's place. With the driver's own `times`
 * the last of them ends all routing, and what is under way at that moment may never arrive.
 */
export async function answerFirst(
  address: string | RegExp,
  reply: (route: Route) => unknown,
  times = 1,
): Promise<void> {
  let left = times;
  await page.route(address, (route) => (left-- > 0 ? reply(route) : route.continue()));
}

/** The line breaks when the bank has done what it was asked. The browser asks again, and the bank says no to that. */
export function refuseRepeat(service: string, code = usualNo): void {
  bank.trouble(service, 'cut');
  bank.trouble(service, new Refusal(code, ''));
}

/** The bank doesn't tell this in its next answer from there. */
export const leaveOut = (address: string | RegExp, field: string) =>
  answerFirst(address, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll(`"${field}"`, '"_"') });
  });

/** The next request for such an address waits on its way to the bank until it is let through. */
export async function holdUp(address: string | RegExp) {
  let letThrough = () => {};
  const isFree = new Promise<void>((done) => (letThrough = done));
  await answerFirst(address, (route) => isFree.then(() => route.continue()));
  return { isUnderWay: page.waitForRequest(address), letThrough };
}

/** Lets the legacy pages run in a market that has some rules of its own. */
export async function changeRules(rules: Readonly<Record<string, string>>): Promise<void> {
  await page.route('**/globalData_Env.json', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...((await response.json()) as object), ...rules } });
  });
}

/** From now on the phone answers these actions differently. */
export const teachPhone = (answers: Readonly<Record<string, unknown>>) =>
  page.evaluate((known) => {
    const phone = window.nativeShell;
    window.nativeShell = {
      exec(success, failure, service, action, args) {
        if (action in known) setTimeout(() => success?.(known[action]));
        else phone?.exec(success, failure, service, action, args);
      },
    };
  }, answers);

/** Lets the container run in a market whose rules are these, group by group, where they say anything. */
export async function changeContainerRules(changes: Readonly<Record<string, object>>): Promise<void> {
  await page.route('**/rules/*/common.json', async (route) => {
    const response = await route.fetch();
    const rules = (await response.json()) as Record<string, object>;
    for (const [group, changed] of Object.entries(changes)) rules[group] = { ...rules[group], ...changed };
    await route.fulfill({ response, json: rules });
  });
}

/** Hosts the pages that are opened from now on as that mode says: in either app, or in a browser. */
export async function hostAs(mode: AppSource): Promise<void> {
  await changeContainerRules({ globalConfig: { isQJVFlow: mode.startsWith('QJV') } });
  await page.route('**/widgets/shell.js', async (route) => {
    const response = await route.fetch();
    const isNative = mode.endsWith('_NATIVE');
    const phone = `${await response.text()};nativeValues.isCoreApp = ${isNative};nativeValues.isCoreDashboardEnabled &&= ${isNative};`;
    await route.fulfill({ response, body: mode.endsWith('_BROWSER') ? '' : phone });
  });
}

/** From now on, the fields of each form that the legacy pages send, as they are before the phone encrypts them. */
export async function overhearForms(): Promise<readonly Record<string, string>[]> {
  const forms: Record<string, string>[] = [];
  const hear = (form: string) => forms.push(Object.fromEntries(new URLSearchParams(form)));
  page.on('request', (request) => hear(request.postData() ?? ''));
  await page.exposeFunction('hearForm', hear);
  await page.evaluate(`{
    const phone = nativeShell;
    nativeShell = {
      exec(success, failure, service, action, args) {
        if (action === 'encryptFormdata') hearForm(atob(args[0]));
        phone.exec(success, failure, service, action, args);
      },
    };
  }`);
  return forms;
}

/** The phone answers this action with an error, once. */
export const troublePhone = (failing: string) =>
  page.evaluate((name) => {
    const phone = window.nativeShell;
    window.nativeShell = {
      exec(success, failure, service, action, args) {
        if (action !== name) return phone?.exec(success, failure, service, action, args);
        window.nativeShell = phone;
        setTimeout(() => failure?.('error'));
      },
    };
  }, failing);
