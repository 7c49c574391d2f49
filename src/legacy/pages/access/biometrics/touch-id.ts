/** What the pages around signing on with a finger share, and others read. */
import { KT } from '#legacy/record/record';
import { isAndroid } from '#legacy/record/page-helpers';
import { commonTexts } from '#legacy/runtime/texts';

export const touchID = {
  /** The customer signed on with a finger. What is risky needs more of him. */
  userLoggedInWithTouchID: false,
  /** The sign-on under way is one with a finger. */
  touchIdLoginInitiated: false,

  /** Whose finger this phone knows; empty: nobody's. */
  existingTouchIDEnabledUser: '',
  /** What the phone is asked about a user for: to let him in, or to find the one above. */
  retrieveTouchIDUserCallbackScenarioID: 'defaultlogin' as 'defaultlogin' | 'findExistingEnabledUser',

  /** "signoff": the customer is leaving. A token that still comes lets nobody in. */
  retrieveTouchIDItemCallbackScenaroID: '',

  /** The sign-on page began with a user id that it remembered. */
  rememberedUserFlag: false,
  /** The customer himself turned it off. */
  touchIDRemovedManually: false,
};

export const isEligible = (): boolean =>
  (isAndroid() ? KT.isSamsungFPEligible() : KT.isTouchIDEligible()) === 'true';

type Texts = ReturnType<typeof KT.tidContent.getContent>;
type Name = keyof Texts extends infer Key ? (Key extends `VAZTouchID_${infer Rest}` ? Rest : never) : never;

/** Markets write their own texts under either prefix. */
const find = (texts: Readonly<Record<string, string | undefined>>, name: string) =>
  texts[`RZKTouchID_${name}`] ?? texts[`VAZTouchID_${name}`];

export const text = (name: Name): string => find(KT.tidContent.getContent(), name) ?? '';

/** Of the button that leaves things as they are. */
export const cancelLabel = (): string =>
  find(KT.tidHrtContent.getContent() ?? {}, 'CNL') ?? commonTexts.cancel;
