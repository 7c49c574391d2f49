import type { CDPSession, Page } from 'playwright-core';

const opened = new WeakMap<Page, Promise<CDPSession>>();

/** The browser's own tools, past the driver: for what is done so often that its care would take half of the time. */
export function toolsOf(page: Page): Promise<CDPSession> {
  const tools = opened.get(page) ?? page.context().newCDPSession(page);
  opened.set(page, tools);
  return tools;
}
