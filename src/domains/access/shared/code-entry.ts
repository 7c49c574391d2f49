import type { CodeOffer } from './code-offer';
import type { CodeGroup, ScreenId } from './sign-on-server';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The title of the road that leads to the code's page. */
    MODULE_HEADER: string;
    /** New terms are to be accepted after a new password or a code, and not after the password of a sign-on. */
    TNC_REDIRECT_FROM: 'reset' | 'code';
    /** What the page can offer; missing while no code is wanted. */
    CODE_ENTRY: CodeOffer & {
      readonly group: CodeGroup;
      /** The page behind the code, unless the bank wants another first. */
      readonly leadsTo: ScreenId;
    };
  }
}
