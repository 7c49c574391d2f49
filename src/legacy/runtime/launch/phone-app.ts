/** The phone's own app, where the legacy pages are only one of its features, and what it hears of them. */
import { screenOwner } from '#base/screen-owner';
import { bridge } from '#bridge/bridge';
import { commonLogger } from '../log/log';
import { unblockUI } from '../page/loader';
import { onceRead } from '../page/popup';

/** The app owns sign-on and navigation: the legacy pages have a web view in it. */
export const getIsT58App = (): boolean => window.nativeValues?.isCoreApp === true;

/** Closes the web view of the legacy pages: the app takes the customer back, once he has read what he has to. */
export function closeWebViewInT58(): void {
  // The page must take taps again: now for what he has to read, and when the phone next shows it.
  unblockUI();
  const owner = screenOwner.current;
  onceRead(() => {
    // A link may have led him on meanwhile.
    if (screenOwner.current !== owner) return;
    screenOwner.giveTo('phone');
    tell(() => bridge.nativePlugin?.closeView?.());
  });
}

/** Notes when a hand-over starts and when it ends. */
export const nativeCustomLogInT58 = (name: string, message: string, phase: 'Start' | 'End'): void =>
  tell(() =>
    phase === 'Start'
      ? bridge.nativePlugin?.logStartCustomEvent?.(name)
      : bridge.nativePlugin?.logEndCustomEvent?.(name, message, '', 'success'),
  );

/** For calls that nothing depends on: a phone that can't be called is only noted. */
export function tell(call: () => void): void {
  try {
    call();
  } catch (error) {
    commonLogger(error);
  }
}
