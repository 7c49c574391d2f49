/*
 * Gathers what a call needs and sends it: the preferred time and the product come from the visit,
 * the phone number and the possible times from the loaded content. chooseTime stores the time,
 * sendContactForm sends it and puts the promised call into the content, and promise shows that
 * call.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type CallTime, DiscoveryApi } from './discovery';
import { text } from './texts';
import { DiscoveryVisit } from './visit';

const inWords = ({ day, time }: CallTime) => `${showDay(day, 'ddd, D MMM')}, ${time}`;

/** Somebody calls the customer, at a time that he prefers. */
export class SpeakWithUsFdm extends LumoraProviderBase {
  private readonly api = inject(DiscoveryApi);
  private readonly visit = inject(DiscoveryVisit);
  private readonly text = this.texts(text);

  hasTime = () => this.visit.has('callTime');
  isPromised = () => this.visit.live(({ content }) => content?.promisedCall !== undefined);

  details = () => [
    { title: this.text.Lbl_About, value: this.visit.state.product?.offerTitle ?? this.text.Lbl_InGeneral },
    { title: this.text.Lbl_Phone, value: this.visit.need('content').phone },
  ];

  preferredTime = () => this.visit.live(({ callTime }) => ({ chosen: callTime && inWords(callTime) }));

  /**
   * The chosen time is recognised by identity, not by its day and time: the payload is the very
   * object from callTimes that chooseTime stores. A copy with the same values wouldn't be marked.
   */
  timeOptions = () =>
    this.visit.need('content').callTimes.map((time) => ({
      title: inWords(time),
      isChosen: time === this.visit.state.callTime,
      payload: time,
    }));

  chooseTime({ payload: callTime }: Tap<CallTime>): void {
    this.visit.set({ callTime });
  }

  sendContactForm() {
    const { product } = this.visit.state;
    const { day, time } = this.visit.need('callTime');
    return this.send(this.api.sendContactForm({ day, time, contentId: product?.contentId }), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      // The content is copied with the promised call added, so the landing can show it too, and
      // the chosen time is cleared, so hasTime turns false and a second request needs a new
      // choice. Both come before the answer, since the promised page checks for the call on entry.
      ok: (promisedCall) => {
        this.visit.set({
          content: { ...this.visit.need('content'), promisedCall },
          callTime: undefined,
        });
        return 'promised';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  promise = () => {
    const { promisedCall } = this.visit.need('content');
    return [
      ...this.details(),
      ...(promisedCall ? [{ title: this.text.Lbl_PreferredTime, value: inWords(promisedCall) }] : []),
    ];
  };
}
