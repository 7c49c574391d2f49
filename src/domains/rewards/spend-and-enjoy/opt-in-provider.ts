/*
 * Holds the customer's choice of email and SMS from loading to confirmation. getCurrentToggle has
 * to succeed first: it begins the road with the bank's answer, and the toggles, saveToggle and
 * getConfirmContent all need `wanted` from there. Toggles change only this state; saveToggle sends
 * it whole.
 */
import { inject } from '@angular/core';
import { joined } from '#base/text';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { type OptIn, optInFrom, SpendAndGetApi } from './offers';
import { confirmText, optInText } from './texts';

interface Choosing {
  /**
   * Missing until the consents have loaded.
   */
  readonly wanted?: OptIn;
  /** An offer has led him here. */
  readonly isAfterOffer?: boolean;
}

/** Whether the bank may tell the customer of offers, and by which ways. */
export class MarketingOptInFdm extends LumoraProviderBase {
  private readonly api = inject(SpendAndGetApi);
  private readonly text = this.texts(optInText);
  private readonly confirmText = this.texts(confirmText);
  private readonly road = this.pageRoad((): Choosing => ({}));

  getCurrentToggle({ params: { OptInFlowName } }: Entry) {
    return this.load(this.api.getOptIn(), {
      ok: (promotions) => {
        this.road.begin({ wanted: optInFrom(promotions), isAfterOffer: OptInFlowName === 'NBO' });
        return 'known';
      },
      failed: () => 'error',
    });
  }

  byEmail = () => this.switchFor(({ byEmail }) => byEmail);
  bySMS = () => this.switchFor(({ bySMS }) => bySMS);
  /**
   * On only if both ways are: with email on and SMS off it shows off, and switching it on then
   * sets both.
   */
  byAll = () => this.switchFor(({ byEmail, bySMS }) => byEmail && bySMS);

  toggleEmail = ({ payload: byEmail }: Tap<boolean>): void => this.want({ byEmail });
  toggleSMS = ({ payload: bySMS }: Tap<boolean>): void => this.want({ bySMS });
  toggleAll = ({ payload: isOn }: Tap<boolean>): void => this.want({ byEmail: isOn, bySMS: isOn });

  /**
   * Both ways go out together, email first: email on and SMS off is sent as "Y,N".
   */
  saveToggle() {
    return this.send(this.api.optInPreferences(this.road.need('wanted')), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => 'saved',
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  getConfirmContent() {
    const { byEmail, bySMS } = this.road.need('wanted');
    // One way is enough for the text of having agreed; the other is for both being off.
    return joined(
      ' ',
      this.confirmText.Txt_Tag,
      byEmail || bySMS ? this.text.Txt_SavedOn : this.text.Txt_SavedOff,
    );
  }

  /** What the way out is called. */
  getConfirmButton() {
    const wanted = this.road.state.isAfterOffer ? 'Continue' : 'Cancel';
    // Found by its English value, whatever the language of the title. Without a match the label is
    // empty.
    return this.confirmText.Txt_Button.find(({ engValue }) => engValue === wanted)?.title ?? '';
  }

  isKnown = () => this.road.has('wanted');

  /**
   * Merged over the present choice, so that a single switch leaves the other way as it was.
   */
  private want(change: Partial<OptIn>): void {
    this.road.set({ wanted: { ...this.road.need('wanted'), ...change } });
  }

  /**
   * Gives no switch value while `wanted` is missing, rather than showing a switch as off.
   */
  private switchFor = (isOn: (wanted: OptIn) => boolean) =>
    this.road.live(({ wanted }) => wanted && { switchValue: isOn(wanted) });
}
