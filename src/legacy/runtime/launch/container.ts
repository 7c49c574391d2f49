/** The container, which shares the web view with the legacy pages or has one of its own. */
import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { tab } from '#base/storage';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { getIsT58App, tell } from './phone-app';

declare module '../../record/added-later' {
  interface AddedLater {
    /** The container has a web view of its own. */
    isWKbinary?: boolean;
    /** What the container knows of the record, when it can't read the record itself. */
    containerKTvariable?: Values;
    deepCloneKtToContainerVariable: typeof deepCloneKtToContainerVariable;
  }
}

type Values = Record<string, unknown>;

/** Shows the container at one of its routes, which may start a payment there. */
export function leaveForContainer(route: string, redirectionModule?: string): void {
  if (redirectionModule) {
    sendPageEvent(document, 'container:KTCommunication', {
      type: 'customerStore',
      key: 'redirectionModule',
      value: redirectionModule,
    });
  }
  if (KT.isWKbinary) {
    wkSettingKtToContainer();
    screenOwner.giveTo('container');
    tell(() => bridge.switch2R47?.());
  } else KT.containerSwitch.redirectToContainerPage(route);
}

/** Leaves the legacy state where the container's web view can read it. */
export function wkSettingKtToContainer(): void {
  tell(() => {
    const copy = (KT.containerKTvariable ??= {});
    deepCloneKtToContainerVariable(KT, copy);
    bridge.nativePlugin?.setStoreValue?.('KTVALUES', JSON.stringify(copy));
    bridge.nativePlugin?.setStoreValue?.('SESSIONSTORAGE', JSON.stringify(tab));
  });
}

// The phone's store would show the last customer's state to the container's web view.
session.onEveryEnd(() => KT.isWKbinary && wkSettingKtToContainer());

/** Copies plain values only: what lies deeper may be a key, a code or someone who waits for one. */
export function deepCloneKtToContainerVariable(record: object, copy: Values): void {
  for (const [name, value] of Object.entries(record)) {
    if (['string', 'number', 'boolean'].includes(typeof value)) copy[name] = value;
  }
}

/** The legacy pages show again. The phone has to bring up their web view, if it isn't the only one. */
export function showWebViewT58(): void {
  screenOwner.giveTo('legacy');
  const isFeature = getIsT58App() && !KT.presignon.isLumoraApp;
  if (isFeature || KT.isWKbinary) tell(() => bridge.nativePlugin?.showWebView?.());
  if (!isFeature) sendPageEvent(document, 'container:KTCommunication', { type: 'lumoraToKtLoaded' });
}
