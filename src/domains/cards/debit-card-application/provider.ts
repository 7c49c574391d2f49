/*
 * Holds the state of one card order and gives the pages their data and actions. findOffer begins a
 * state with the offer, the consent box updates it, and navigateToDebitSuccess sends the order
 * through the state's Submission. The keys that these calls return are what the pages map to the
 * next page.
 */
import { inject } from '@angular/core';
import type { FormReply } from '#base/flow';
import { accountLabel } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { BoxTap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { DebitCardApplications, endOf, type Offer } from './application';
import { errorText, text } from './texts';

/**
 * Filled in along the way: order exists from the start, offer comes with findOffer, and hasAgreed
 * with a ticked box.
 */
interface Application {
  readonly order: Submission<FormReply>;
  readonly offer?: Offer;
  readonly hasAgreed?: true;
}

export class DebitCardActivationFdm extends LumoraProviderBase {
  private readonly applications = inject(DebitCardApplications);
  private readonly text = this.texts(text);
  private readonly errorText = this.texts(errorText);
  private readonly application = this.pageRoad((scope): Application => ({ order: new Submission(scope) }));

  hasAgreed = () => this.application.has('hasAgreed');
  isOrdered = () => this.application.live(({ order }) => order.isDone);

  findOffer() {
    return this.load(this.applications.initiateDebitCard(), {
      ok: (offer) => {
        this.application.begin({ offer });
        return 'offered';
      },
      failed: (why) => refused(why, this.errorText),
    });
  }

  /**
   * Needs an offer, and falls back to a general text when the account's label is empty.
   */
  summary = () => [
    { title: this.text.Lbl_Card, value: this.text.Txt_Card },
    {
      title: this.text.Lbl_Account,
      value: accountLabel(this.application.need('offer')) || this.text.Txt_Account,
    },
  ];

  getDebitCardCondition() {
    return this.application.live(({ hasAgreed = false }) =>
      consentView(this.text.Txt_Terms_and_condition, hasAgreed),
    );
  }

  agree({ payload: { checked } }: BoxTap): void {
    // An unticked box is stored as undefined, since the type knows only true or absence;
    // getDebitCardCondition reads that as false.
    this.application.set({ hasAgreed: checked || undefined });
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_apply_debit_card_tc, docUrl: this.text.Lnk_Terms });
  }

  navigateToDebitSuccess() {
    const plan = this.applications.SuccessDebitCardActivation(this.text.Txt_WhereToLook);
    // On failure the key from endOf replaces the one that refused may give, so a status of null
    // leads to 'server_unavailable_error'.
    return this.send(plan, {
      once: this.application.state.order,
      ok: () => 'success-page',
      failed: (why) => ({ ...refused(why, this.errorText), key: endOf(why) }),
    });
  }
}
