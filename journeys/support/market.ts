import type { Page } from 'playwright-core';

/** Lets the legacy pages run in a market that has some rules of its own. */
export async function changeRules(page: Page, rules: Readonly<Record<string, string>>): Promise<void> {
  await page.route('**/globalData_Env.json', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...((await response.json()) as object), ...rules } });
  });
}
