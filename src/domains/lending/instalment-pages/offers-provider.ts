/*
 * Supplies the ways on from a booked plan: the customer's list of instalments, another conversion
 * of the statement, or a cash loan. `furtherOffers` turns what the card still allows into rows,
 * each with a payload; a tap hands that row to `takeOffer`, which returns the payload as the
 * outcome. Opening the instalments or the loan goes through feature links. The card comes from the
 * road shared with the booking pages, so the offers depend on a conversion being there.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { FurtherOffers } from '#domains/lending/card-instalments/public';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { EppRoad } from './road';
import { offerText, text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has booked a plan can convert what is left of his statement in design-system pages, too. */
    seppLVQ: { readonly enabled: boolean };
  }
}

type FurtherOffer = 'statement' | 'loan';

const instalments = 'LUMORA_INSTALMENTS';
const cashLoan = 'LUMORA_CASHLOAN';

/** Where a customer goes on once his plan is booked: to all his plans, or to what else the bank offers on the card. */
export class EppOffersFdm extends LumoraProviderBase {
  private readonly features = inject(FeatureLinks);
  private readonly further = inject(FurtherOffers);
  private readonly text = this.texts(text);
  private readonly offers = this.texts(offerText);
  private readonly road = inject(EppRoad);

  hasInstalments = () => this.features.isOffered(instalments);

  openInstalments = () => this.features.open(instalments);

  /**
   * The card is read from the conversion, so the offers concern the card whose plan was booked.
   */
  furtherOffers = () => {
    const { cardId } = this.road.need('conversion');
    const money = this.appUtils.formatCurrencyHelper;
    // A missing rule, or one without `enabled`, counts as off, and the statement row is then left
    // out even if the bank offers it.
    const { enabled: takesStatements = false } = this.rule('seppLVQ') || {};
    return this.further.on(cardId).pipe(
      map(({ fromStatement, loan }) => {
        const rows: (Line & Tap<FurtherOffer>)[] = [];
        if (fromStatement && takesStatements)
          rows.push({
            title: this.offers.Lbl_Statement,
            note: fillIn(this.text.Txt_From, {
              amount: money(fromStatement.currencyCode, fromStatement.fromAmount),
            }),
            imageIcon: 'c-statement',
            payload: 'statement',
          });
        if (loan)
          rows.push({
            title: this.offers.Lbl_Loan,
            note: fillIn(this.text.Txt_Loan, {
              most: money(loan.currencyCode, loan.most),
              amount: money(loan.currencyCode, loan.instalment),
            }),
            imageIcon: 'c-cash',
            payload: 'loan',
          });
        // Only the first row carries the section heading, so it appears once whichever offers
        // remain: with a loan alone, the loan row has it. With no offers the list is empty and so
        // is the heading.
        return rows.map((row, index) => ({
          ...row,
          sectionTitle: index === 0 ? this.offers.Hdr_Offers : undefined,
        }));
      }),
    );
  };

  takeOffer = ({ payload: offer }: Tap<FurtherOffer>) => offer;

  openLoan = () => this.features.open(cashLoan, this.cardInHand());

  /**
   * Without a card in the road, `cardId` is undefined and the loan link opens with no card named.
   */
  cardInHand = () => ({ cardId: this.road.state.card?.encodedCardNumber });
}
