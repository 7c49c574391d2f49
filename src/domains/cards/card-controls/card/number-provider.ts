import { inject } from '@angular/core';
import { filter, map, type Observable, switchMap } from 'rxjs';
import { daysBetween, readDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { type CardPrint, CardPrintService } from '#business/cards/card-print-service';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { Lasts } from '#core/session/lasts';
import { CardInHand } from '#domains/cards/manage-cards/public';
import { DebitCardChecks } from '#domains/cards/shared/debit-card-checks';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused, secretView } from '#lumora/providers/views';
import { numberClick } from '../tags';
import { cardText, digitalCardText } from '../texts';
import { CardVisit, isUsable } from './visit';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers no longer see the security code of a debit card once they have had it for some time. */
    isFlashDcHideCVVEnabled: boolean;
    /** Who wants to see it again learns for which of his cards. */
    PhysicalDCActivationWithoutDigital: boolean;
  }
}

const cvvLength = 3;

/** The whole number of a card, and its security code. */
export class CardNumberFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly prints = inject(CardPrintService);
  private readonly checks = inject(DebitCardChecks);
  private readonly secrets = inject(E2EThinService);
  private readonly text = this.texts(cardText);
  private readonly digitalCard = this.texts(digitalCardText);
  private readonly visit = inject(CardVisit);
  /** Debit cards whose security code the customer sees again, as he has them in his hands. */
  @Lasts('session') private activated?: readonly string[] = undefined;

  hasNumber = () => this.visit.is((card) => isUsable(card) && this.visit.showsNumber(card));

  /** A closed step-up shows nothing. */
  performMultipleInterdictionFlashdc(): Observable<'shown'> {
    return this.stepUp('flashDigitalCard').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.printOf(this.visit.shown.cardId))),
      map(({ accountnoplain, securityCode }) => {
        this.visit.set({ print: { accountnoplain, ...(!this.hidesCode && { securityCode }) } });
        return 'shown';
      }),
    );
  }

  private printOf(cardId: string): Observable<CardPrint> {
    return this.isDesktop ? this.prints.getAccountNumber(cardId) : this.prints.getCardPrint(cardId);
  }

  isNumberShown = () => this.visit.has('print');

  fullNumber = () =>
    this.visit.live(
      ({ print }) =>
        print && [
          { title: this.text.Lbl_CardNumber, value: print.accountnoplain },
          { title: this.text.Lbl_SecurityCode, value: print.securityCode ?? this.text.Txt_CodeOnCard },
        ],
    );

  dropNumber(): void {
    this.visit.set({ print: undefined });
  }

  // The security code of a card that the customer has had for some time

  /** Where the bank keeps it back by itself, nothing that the customer types brings it. */
  checkForceDcUpgrade = () =>
    this.visit.live(({ print }) => print !== undefined && this.hidesCode && !this.isDesktop);

  canActivateCode = () => this.inHand.isTaken && this.hidesCode;

  codeQuestion = () => {
    const isNamed = this.rule('PhysicalDCActivationWithoutDigital');
    return fillIn(this.text.Txt_Code, { card: isNamed ? this.visit.shown.title : this.text.Txt_YourCard });
  };

  codeField = () =>
    this.visit.live(({ cvvError: error }) =>
      secretView({ hint: this.text.Txt_CodeHint, error, isNumeric: true, isWiped: error !== undefined }),
    );

  hasCode = () => this.visit.has('typedCvv');

  validateCvv({ payload: cvv }: Tap<string>): void {
    const typedCvv = cvv.length === cvvLength ? this.secrets.encryptCVV2(cvv) : undefined;
    this.visit.set({ typedCvv, cvvError: undefined });
  }

  leaveCode(): void {
    this.visit.set({ typedCvv: undefined, cvvError: undefined });
  }

  ConfirmationCvv() {
    const { cardId } = this.visit.shown;
    const cvv = this.visit.need('typedCvv');
    this.visit.set({ typedCvv: undefined });
    return this.load(this.checks.getVerifyCvvJwsCall(cardId, cvv), {
      ok: () => {
        this.activated = [...(this.activated ?? []), cardId];
        this.toast(this.text.Txt_CodeShows, { variation: 'positive' });
        return 'activate';
      },
      failed: (why) => {
        this.visit.set({ cvvError: refused(why, this.text, this.text.Err_Code).args?.reason });
        return 'wrong';
      },
    });
  }

  /** Whoever has had the plastic for so long reads the code there. */
  private get hidesCode(): boolean {
    const { cardId, creditCard } = this.visit.shown;
    const card = this.profile?.activeZorvCardDetails?.find((one) => one.cloakedZorvCardNo === cardId);
    if (creditCard || !card?.zorvCardLastIssueDate || !this.rule('isFlashDcHideCVVEnabled')) return false;
    if (this.activated?.includes(cardId)) return false;
    const issued = readDay(card.zorvCardLastIssueDate);
    const isOld =
      !issued || daysBetween(issued, today()) >= Number(this.digitalCard.Configuration_DcHideCVV_MinDays);
    return card.plasticActivationIndicator === 'Y' && isOld;
  }

  getSitecatalystActionForShowButton = () => numberClick(this.visit.shown);
}
