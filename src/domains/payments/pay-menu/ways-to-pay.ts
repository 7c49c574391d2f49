import { inject, Injectable } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { catchError, defer, forkJoin, map, type Observable, of } from 'rxjs';
import { DomainRegistry } from '#core/domains/registry';
import type { IconName } from '#core/controls/line-icon';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { PayByCardEntry } from '#domains/payments/pay-by-card/public';
import { CardPaymentApiService } from '#domains/payments/pay-to-card/public';
import { paysBillsByCard } from './bills-by-card';
import type { Texts } from './texts';
import { screens } from './tiles';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Most ways to pay are still legacy pages: the landing leads to them. */
    isKTPayment?: boolean;
    /** Customers pay by scanning the codes of others. */
    enableScanAndPay?: boolean;
    /** Cards can be paid by a code that others scan. */
    isBarcodeAndQREligible?: boolean;
  }
}

export interface WayToPay {
  readonly text: keyof Texts['Payment_100'];
  readonly description?: keyof Texts['Payment_100'];
  readonly icon: IconName;
  readonly begin: () => void;
}

/** The ways to pay that are screens of the container. Each returns to where the customer has begun it. */
@Injectable({ providedIn: 'root' })
export class WaysToPay {
  private readonly store = inject(AppStore);
  private readonly router = inject(Router);
  private readonly registry = inject(DomainRegistry);
  private readonly animation = inject(AnimationService);
  private readonly cards = inject(CardPaymentApiService);
  private readonly payByCard = inject(PayByCardEntry);

  /** Those that the market has, and the app. */
  offered(): Observable<readonly WayToPay[]> {
    return forkJoin({
      cards: this.knowsCards ? of(undefined) : this.learnCards(),
      paysBills: defer(() => this.registry.has('links', 'PAYBILL')).pipe(catchError(() => of(false))),
    }).pipe(
      map(({ paysBills }) => {
        const { rules } = this;
        const ways: readonly (WayToPay & { readonly isOffered: boolean })[] = [
          {
            isOffered: rules.enableScanAndPay === true,
            text: 'Txt_FooterMenuScanAndPayBill',
            icon: 'scan',
            begin: () => this.open('pnt/scanandpay_100'),
          },
          {
            isOffered: paysBillsByCard(rules),
            text: 'Txt_FooterMenuTollway',
            description: 'Txt_FooterMenuTollway_Desc',
            icon: 'offer',
            begin: () => this.payBillByCard(),
          },
          {
            isOffered: rules.isBarcodeAndQREligible === true && this.cardIds.length > 0,
            text: 'Txt_FooterMenuPayWithBarOrQRCode',
            icon: 'qrCode',
            begin: () => this.open('pnt/codegenerator_100', { type: 'Pay To Card Via Bar/QR Code' }),
          },
          {
            isOffered: this.canPayCards && rules.enablePayToCard !== false,
            text: 'Txt_FooterMenuPayToMyCard',
            icon: 'card',
            begin: () => this.payToCard(),
          },
          {
            isOffered: rules.isKTPayment === true || paysBills,
            text: 'Txt_FooterMenuPayMyBill',
            icon: 'document',
            begin: () => this.open(rules.isKTPayment === true ? 'pnt/Payment_101' : 'pnt/paybill_200'),
          },
        ];
        return ways.filter(({ isOffered }) => isOffered);
      }),
    );
  }

  /** The addresses to which the landing's tiles lead, without those that the app doesn't have. */
  async knownScreens(): Promise<readonly string[]> {
    const addresses = Object.keys(screens);
    const isThere = await Promise.all(addresses.map((address) => this.registry.hasScreen(address)));
    return addresses.filter((_, index) => isThere[index]);
  }

  /** Asks which cards can be paid. */
  learnCards(): Observable<unknown> {
    return this.cards.loadCards().pipe(catchError(() => of(undefined)));
  }

  /** As long as the bank hasn't said, whoever has cards may try: the road tells him what is wrong. */
  get canPayCards(): boolean {
    const canPay = this.store.getCustStore('showPaytoCard') ?? this.cardIds.length > 0;
    return canPay && this.payableIds?.length !== 0;
  }

  /** With a single card there is nothing to choose. */
  payToCard(): void {
    const [selectedCardId, ...others] = this.payableIds ?? this.cardIds;
    if (selectedCardId && others.length === 0)
      this.open('pnt/paytocard_300', { singleCardFlow: true, selectedCardId });
    else this.open('pnt/paytocard_100');
  }

  /** Whoever has set up a bill before begins with the list of his bills. */
  payBillByCard(): void {
    this.payByCard.open(this.router.url);
  }

  /** A card that couldn't be paid when the bank was asked may have been activated since. */
  private get knowsCards(): boolean {
    const { payableIds } = this;
    return payableIds !== undefined && this.cardIds.every((id) => payableIds.includes(id));
  }

  /** Nothing until the bank has said which. */
  private get payableIds(): readonly string[] | undefined {
    return this.store.getCustStore('CardPaymentDestAccounts')?.map(({ cardId }) => cardId);
  }

  private get cardIds(): readonly string[] {
    const cards = accountsIn(this.store.getCustomerProfile(), categories.cards);
    return cards.map(({ cloakedAccountNo }) => cloakedAccountNo);
  }

  private get rules() {
    return this.store.getGlobalConfig().functionsEligible;
  }

  open(route: string, queryParams?: Params): void {
    this.store.addCustStore('paymentOriginUrl', this.router.url);
    this.animation.routingService('upward', '', route, { queryParams });
  }
}
