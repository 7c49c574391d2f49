import { KT } from '../../record/record';
import { elementWithId } from '../../toolkit/elements';
import type { Transition } from '../../toolkit/transitions';

declare module '../../record/added-later' {
  interface AddedLater {
    deviceHelper: typeof deviceHelper;
  }
  interface Common {
    ktCommonElements: typeof ktCommonElements;
    /** The field that had the focus last. */
    focusedElement?: HTMLElement;
    transMenuOrientationScroll: typeof transMenuOrientationScroll;
  }
}

interface SoftToken {
  /** "101": Android phones that hold none. */
  zvpSerialNo?: string;
  /** How iPhones say that they hold none. */
  iszvpSerialNotPresent?: 'true';
  iszvpSerialNoPresent?: boolean;
  zvpVascoSectorVectorAvailable?: string;
  zvpVascoRegUserId?: string;
}

const { userAgent } = navigator;

/** What pages ask about the device, and what the soft-token pages know of its token. */
export const ktCommonElements: SoftToken & {
  readonly isScrollSupported: boolean;
  readonly pageHeight: number;
  readonly pageWidth: number;
  readonly userAgent: string;
} = {
  // Whatever is too long scrolls by itself; no script has to do it.
  isScrollSupported: true,
  pageHeight: innerHeight,
  pageWidth: innerWidth,
  userAgent,
};

export const deviceHelper = {
  getSlideTransition: (): Transition => 'slide',
  getFadeTransition: (): Transition => 'fade',
  isAndriodWithVersionLessThan: (version: number): boolean => systemVersion(/Android (\d+)/) < version,
  isNativeScrollRequired: (): boolean => true,
};

/** The major version, or `NaN` for another system. */
const systemVersion = (pattern: RegExp) => Number(pattern.exec(userAgent)?.[1]);

/** Zero on other devices. */
export const getIOSversion = (): number => systemVersion(/(?:iPhone|iPad).* OS (\d+)/) || 0;

/** Pixels, without what the keyboard covers. */
export const getDeviceVisibleHeight = (): number => window.visualViewport?.height ?? innerHeight;

/** Keeps the menu of a transaction within the screen when that is turned. */
export function transMenuOrientationScroll(): void {
  const menu = elementWithId('transMenuContainer', HTMLElement);
  menu?.style.setProperty('max-height', `${getDeviceVisibleHeight()}px`);
}

/** The pages run in the phone's app, not in a browser. */
export const isThick = (): boolean => KT.getIsThin() !== 'true';
