/**
 * What stands on the page itself is declared once, as a member of `Window`, and read as `window.name`: so the
 * compiler holds its writer against its readers. A global that stays within one generation is declared beside
 * its writer; here are those that the phone brings and those that pass between the generations.
 */
import type { fetchFirst } from './fetch-first';
import type { LegacyRecordFacade } from './legacy-record';

/** What the phone says of itself before any script runs. */
export interface NativeValues {
  readonly platformId?: 'android' | 'ios';
  /** The app's own screens sign the customer on and lead to the container. */
  readonly isCoreApp?: boolean;
  /** The phone has a dashboard of its own. */
  readonly isCoreDashboardEnabled?: boolean;
  /** The phone knows faces, and so its screen has a notch. */
  readonly hasFaceId?: boolean;
  /** Names of what this version of the app can do, such as "MFA". */
  readonly features?: readonly string[];
}

declare global {
  interface Window {
    nativeValues?: NativeValues;
    /** Exactly true where the container has a web view to itself. */
    wkbinary?: unknown;
    /** Where the bank's services are, if the phone knows better than the rules. */
    dynamicApiUrl?: string;

    /**
     * The phone opens the screen of a key, in whichever generation; without `isPrelogin` a visitor signs on first.
     * Fails when there is no way there, and the phone then keeps the screen.
     */
    openDeeplink?: (
      key: string,
      params?: Readonly<Record<string, unknown>>,
      isPrelogin?: boolean,
    ) => Promise<void>;

    // Of both entry pages.
    /** The build puts a call of it before every `import()`. */
    fetchFirst?: typeof fetchFirst;
    /** A file that the page itself names has not come: the page can't start. */
    hasLostFile?: boolean;
    /** Begins a start anew that has lost a file. Where that has been tried, it gives up: as a rule, it tells the customer. */
    startAnew?: (giveUp?: () => void) => void;
    LUMORA_ASSETS_BASE?: string;
    LUMORA_BROWSER_VIEW?: boolean;
    LUMORA_MOCK_API?: boolean;
    WJQ_CSRF_TOKEN?: string;
    /** Only the container's entry page sets it. */
    SERVER_ENV_BASE_URL?: string;

    // Of the legacy pages.
    KT?: LegacyRecordFacade;
    unblockUI?: () => void;
    /** What they know of the customer when they tag. */
    SiteCatalystAPI?: Partial<Record<'customerID' | 'brandType' | 'entryMethod' | 'custType', string>>;
  }
}

/** Puts several globals on the page at once, each as it is declared. */
export const setGlobals = (globals: Partial<Window>): void => void Object.assign(window, globals);
