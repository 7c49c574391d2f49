/*
 * Decides when a card counts as new, introduces it once, and activates it. Whether a card
 * qualifies follows live from CardVisit, which holds the open card for the providers of this
 * folder. The introduction asks the bank first, and the seen mark is a separate call that ignores
 * failure. Activation splits by kind: a credit card is sent from here after a step-up, a debit
 * card leaves by a CardRoads link.
 */
import { inject } from '@angular/core';
import { filter, from, switchMap, take } from 'rxjs';
import { isSet } from '#base/told';
import { CardRoads } from '#domains/cards/manage-cards/public';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { activationClick, newCardClick, newCardView, privacyClick, termsClick } from '../tags';
import { cardText } from '../texts';
import { CardVisit, quietly } from './visit';

/** A card that is new to the customer introduces itself, and is put to use. */
export class NewCardFdm extends LumoraProviderBase {
  private readonly roads = inject(CardRoads);
  private readonly text = this.texts(cardText);
  private readonly visit = inject(CardVisit);

  /**
   * A credit card qualifies as INACTIVE or REISSUE, a debit card only as INACTIVE and with its
   * activation link on offer. So a debit card in REISSUE gives false even when the link is there.
   */
  canActivate = () =>
    from(this.roads.offered()).pipe(
      switchMap((links) =>
        this.visit.is(({ state, creditCard }) =>
          creditCard
            ? state === 'INACTIVE' || state === 'REISSUE'
            : state === 'INACTIVE' && links.has('LUMORA_CARDACTIVATION'),
        ),
      ),
    );

  /** A new card introduces itself once. */
  isFlashDcAutoDrawer() {
    // The first answer settles it: take(1) stands before filter, so a card that turns activatable
    // later opens nothing on this showing. When the test fails, the stream ends empty and the bank
    // isn't asked.
    return this.canActivate().pipe(
      take(1),
      filter((canActivate) => canActivate && this.visit.showsNumber(this.visit.shown)),
      switchMap(() =>
        this.load(this.bankService.call('cards/firstSight', { body: { cardId: this.visit.shown.cardId } }), {
          // The card page opens the introduction only for this key, so undefined leaves the
          // customer where he is.
          ok: ({ value }) => (isSet(value) ? 'FlashdcAutodrawer' : undefined),
          failed: () => undefined,
        }),
      ),
    );
  }

  /** Only now: the customer may have left before its sheet could open. */
  updateDigitallySeenCard = () =>
    quietly(this.bankService.call('cards/seen', { body: { cardId: this.visit.shown.cardId } }));

  isDebitCard = () => this.visit.is(({ creditCard }) => !creditCard);

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Lnk_Terms });
  }

  openPrivacyTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Privacy, docUrl: this.text.Lnk_Privacy });
  }

  /** A credit card is activated on a sheet, a debit card on a road of its own. */
  activate(): 'creditCard' | undefined {
    const { creditCard, cardId } = this.visit.shown;
    // The key makes the activate step open the sheet. For a debit card the road does the leading,
    // and undefined leaves that step nothing to open.
    return creditCard ? 'creditCard' : this.roads.open('LUMORA_CARDACTIVATION', cardId);
  }

  activationQuestion = () => [{ title: this.visit.shown.title, value: this.visit.shown.number }];

  activateCreditCard() {
    const card = this.visit.need('creditCard');
    const plan = this.steps
      .given({ cardId: card.encodedCardNumber })
      .stepUp('CardActivation100')
      .request((body) => this.bankService.call('cards/activate', { body }), { whereToLook: 'accounts' });
    // The Submission lives in the visit's state, not in this call, so repeated attempts meet the
    // same one.
    return this.send(plan, {
      once: this.visit.state.activation,
      ok: () => 'activated',
      failed: (why) => refused(why, this.text),
    });
  }

  showActivated(): void {
    this.toast(this.text.Txt_Activated, { variation: 'positive' });
  }

  getSitecatalystActionForAutoDrawer = () => newCardView(this.commonService.dashboardName, this.visit.shown);
  getSitecatalystActionForDigitalButton = () =>
    newCardClick(this.commonService.dashboardName, this.visit.shown);
  getSitecatalystActionForTcClick = () => termsClick(this.commonService.dashboardName, this.visit.shown);
  getSitecatalystActionForDCPrivacyClick = () => privacyClick(this.commonService.dashboardName);
  getSitecatalystActionForActivateButton = () =>
    activationClick(this.commonService.dashboardName, 'Activate');
  getSitecatalystActionForSkipButton = () =>
    activationClick(this.commonService.dashboardName, 'Skip for now');
}
