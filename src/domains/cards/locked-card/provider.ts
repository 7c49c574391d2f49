/*
 * Answers what the page about a locked card asks, straight from the customer profile and with no
 * state of its own.
 */
import { fillInName } from '#base/text';
import { lockedCardIn } from '#core/stores/customer-profile';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { text } from './texts';

/** The card that the customer has locked himself. */
export class LockedCardFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);

  hasLocked = (): boolean => this.card !== undefined;
  /**
   * The negative is needed by unlessLocked: onlyIf keeps a page open while its condition holds.
   */
  hasNone = (): boolean => !this.hasLocked();
  title = (): string => fillInName(this.text.Hdr_Locked, { card: this.card?.accountName });
  settings = () => ({ cardListcloakedNo: this.card?.cloakedAccountNo });

  /**
   * Looked up at each use rather than kept.
   */
  private get card() {
    return lockedCardIn(this.profile);
  }
}
