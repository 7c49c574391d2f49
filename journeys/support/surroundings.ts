/** Where the market or the phone is not as the stand-ins have it. */
import { page } from './start';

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
