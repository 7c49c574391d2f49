import { KT } from '../../record/record';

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

/** The major version, or `NaN` for another system. */
const systemVersion = (pattern: RegExp) => Number(pattern.exec(userAgent)?.[1]);

/** Zero on other devices. */
export const getIOSversion = (): number => systemVersion(/(?:iPhone|iPad).* OS (\d+)/) || 0;

/** The pages run in the phone's app, not in a browser. */
export const isThick = (): boolean => KT.getIsThin() !== 'true';
