/*
 * Names the analytics pages of the FPS registration and reports them. Screens pick a tag by the
 * kind of proxy from delinkTags and hand it to tellPage, which looks up the page and opens it on
 * the engine.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import type { ProxyKind } from './proxies';

/**
 * The name becomes the last part: 'Deregister Mobile' gives 'MobileApp|R47|FPS
 * Registration|Deregister Mobile'. A bar within the name adds one more level, as in 'Deregister
 * Mobile|No'.
 */
const page = (name: string) => ({ pageName: `MobileApp|R47|FPS Registration|${name}` });

const tags = addTags({
  fpsRegActUncheckDefault: page('Uncheck Default Bank'),
  fpsRegDegisterMobile: page('Deregister Mobile'),
  fpsRegDegisterEmail: page('Deregister Email'),
  fpsRegDegisterFps: page('Deregister FPS'),
  fpsRegDegisterMobileNo: page('Deregister Mobile|No'),
  fpsRegDegisterEmailNo: page('Deregister Email|No'),
});

/** Of the question whether a link is to go, and of a no to it. */
export const delinkTags: Readonly<Record<ProxyKind, readonly [asked: TagName, kept: TagName]>> = {
  MobileNo: ['fpsRegDegisterMobile', 'fpsRegDegisterMobileNo'],
  emailAddress: ['fpsRegDegisterEmail', 'fpsRegDegisterEmailNo'],
  HKID: ['fpsRegDegisterFps', 'fpsRegDegisterEmailNo'],
  fpsIdentifier: ['fpsRegDegisterFps', 'fpsRegDegisterEmailNo'],
};

type TagName = keyof typeof tags;

export function tellPage(analytics: AnalyticsEngine, name: TagName): void {
  analytics.openPage(tags[name]);
}
